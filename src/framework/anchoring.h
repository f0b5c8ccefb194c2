// Fits objects of a board to the screen.
#pragma once
#include <vector>

#include "framework/tween/ease.h"
#include "framework/vespin_framework.h"
#include "platform/draw/camera.h"

namespace lumidor {

// Stands at an edge (or in a corner) of what a camera shows, whatever the shape of the screen.
class AncoraAiBordi : public Component {
public:
    Ref<Camera> telecamera;  // the main camera when none is set
    bool up = false, down = false, right = false, left = false;
    Vec3 offset;            // from the edge, in the world
    bool onUpdate = false;  // every frame, for cameras that move

    struct Edges {
        bool up = false, down = false, right = false, left = false;
    };
    explicit AncoraAiBordi(Edges edges, Vec3 offset = {})
        : up(edges.up), down(edges.down), right(edges.right), left(edges.left), offset(offset)
    {}
    void Posiziona();
    void OnCreate() override { Posiziona(); }
    void OnFrame() override;
};

// Grows and shrinks with its place along an axis, as with the distance from the ground.
class ScalaInBaseAdAltezza : public Component {
public:
    struct IntervalloScala {
        float coordinataA = 0, scalaA = 1, coordinataB = 10, scalaB = 2;
        Ease curvaScala;
    };
    Asse asse = Asse::Y;
    std::vector<IntervalloScala> intervalli;  // where several hold, the last one counts

    explicit ScalaInBaseAdAltezza(std::vector<IntervalloScala> intervalli) : intervalli(std::move(intervalli))
    {}
    void OnLateFrame() override;
};

// As wide as the way between two others.
class SpriteStretcher : public Component {
public:
    Ref<SceneObject> vincoloA, vincoloB;
    float modificatoreScala = 1, offset = 0;  // a factor on the distance, and what is then taken off

    SpriteStretcher(SceneObject& a, SceneObject& b) : vincoloA(a), vincoloB(b) {}
    void OnFrame() override;
};

}  // namespace lumidor
