// Fits objects of a board to the screen.
#pragma once
#include <vector>

#include "framework/toolbox/vespin_framework.h"
#include "framework/tween/ease.h"
#include "platform/base/event.h"
#include "platform/draw/camera.h"
#include "platform/scene/object.h"

namespace lumidor {

// Pins its object to an edge (or in a corner) of what a camera shows, whatever the shape of the screen.
class AncoraAiBordi : public Component {
public:
    Ref<Camera> telecamera;  // the main camera when none is set
    bool up = false, down = false, right = false, left = false;
    Vec3 offset;                              // added in the world
    bool onStart = true;                      // at its creation
    bool onUpdate = false;                    // every frame, for cameras that move
    Event<SceneObject&> callbackPosizionato;  // after the anchoring at its creation

    struct Edges {
        bool up = false, down = false, right = false, left = false;
    };
    explicit AncoraAiBordi(Edges edges, Vec3 offset = {})
        : up(edges.up), down(edges.down), right(edges.right), left(edges.left), offset(offset)
    {}
    void Posiziona();
    void OnCreate() override;
    void OnFrame() override;

private:
    Vec3 applied_;  // the offset that the position holds already
};

// Grows and shrinks with its place along an axis, as with the distance from the ground.
class ScalaInBaseAdAltezza : public Component {
public:
    struct IntervalloScala {
        float coordinataA = 0, scalaA = 1, coordinataB = 10, scalaB = 2;
        Ease curvaScala;
        std::function<void(float)> eventoOnUpdate;  // while inside: 0 at A, 1 at B
    };
    Asse asse = Asse::Y;
    std::vector<IntervalloScala> intervalli;  // where several hold, the last one counts

    float coordinataAttuale = 0;  // as read in the last frame

    explicit ScalaInBaseAdAltezza(std::vector<IntervalloScala> intervalli) : intervalli(std::move(intervalli))
    {}
    void OnLateFrame() override;
};

// As wide as the distance between two other objects.
class SpriteStretcher : public Component {
public:
    Ref<SceneObject> vincoloA, vincoloB;
    float modificatoreScala = 1, offset = 0;  // a factor on the distance, and what is then taken off

    bool onStart = true, onUpdate = false;

    SpriteStretcher(SceneObject& a, SceneObject& b) : vincoloA(a), vincoloB(b) {}
    void Allunga();
    void OnStart() override;
    void OnFrame() override;
};

}  // namespace lumidor
