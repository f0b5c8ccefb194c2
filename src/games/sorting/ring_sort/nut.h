// A nut on the screen: a six-sided prism seen from a little above, which turns as it moves along a thread.
//
// The object stands at the middle of the nut's lower face.
#pragma once
#include <optional>

#include "framework/audio_manager.h"
#include "framework/pool.h"
#include "framework/tween/tween.h"
#include "games/sorting/shared/colors.h"
#include "games/sorting/shared/drawing.h"
#include "platform/draw/graphic.h"

namespace lumidor::ring_sort {

// A bolt's post is drawn between the back and the front of the nuts on it.
enum DrawingOrder { Foot = -1, NutBack, Post, NutFront, Lid, NutInFlight };

class Nut : public Component {
public:
    static constexpr float radius = 80, height = 78;
    static constexpr float standardRotation = 30;  // at which a side faces the player; again every 60 degrees

    Nut();
    void Reset();  // upright, at rest and at full size

    void SetColor(Tint color, int colorIndex);
    bool IsHidden() const { return colorIndex_ == sorting::hiddenColorId; }
    int ColorIndex() const { return colorIndex_; }
    float Yaw() const { return yaw_; }
    std::string ToString() const;

    // Ends whatever motion it was in. The turn goes on to the next angle of the form 60 k + `targetBaseSpin`.
    struct Motion {
        float spinDist = 0, moveDuration = 0, initialDelay = 0;
        float targetBaseSpin = standardRotation;
        std::optional<float> postTop;  // above it, or without one, the nut passes before all others
    };
    Tween MoveTo(Vec2 position, const Motion& motion);  // within its parent
    Tween Show();                                       // grows from nothing
    void StartPendolos();                               // swings until its next motion
    void StopPendolos();                                // and any other motion
    static float TargetYaw(float startYaw, float spinDist, float targetBaseSpin);

private:
    class Part;

    void DrawBack(DrawList& list) const;
    void DrawFront(DrawList& list) const;
    Vec2 Corner(int index) const;  // of the lower face

    Ref<Graphic> back_, front_;
    Tint color_;
    int colorIndex_ = sorting::hiddenColorId;
    float yaw_ = standardRotation;
    sorting::SignPainter sign_;
    PictureFinder top_, side_, collar_, hole_;
};

// The nuts of all bolts of a scene. A hidden nut is a nut like any other, with another colour.
class NutPool : public Component {
public:
    Nut& Take(SceneObject& bolt) { return nutPool.Instantiate({.parent = &bolt}); }
    void Return(Nut& nut);

private:
    Pool<Nut> nutPool{*this, [](SceneObject& made) { made.With<Nut>(); }};
};

}  // namespace lumidor::ring_sort
