// What the pitch and the things on it look like, for the game and its tutorial. Nothing here has physics.
#pragma once
#include "games/arcade/disc_soccer/pitch.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::disc_soccer {

enum SortingOrder {
    GoalOrder,
    PitchOrder,
    TrailOrder,
    AimOrder,
    BallOrder,
    DiscOrder,
    EffectOrder = 5000,  // above a disc that is carried
};

Shape& AddCircle(SceneObject& parent, const char* name, float radius, Tint tint);

void DrawPitch(SceneObject& world);
Shape& DrawGoal(SceneObject& world, bool isBottom);  // gives the net
Tint NetTint(Tint side);

// These two go on an object that moves and turns; their shadows stay below them.
class DiscView : public Component {
public:
    explicit DiscView(Player side);
    void SetColor(Tint color) { face_->tint = color; }  // it is white at first
    void ChangeColor(Tint color, float seconds);
    void SetHighlight(bool isOn);  // its pulse calms down after a few seconds
    void OnLateFrame() override;

private:
    Ref<SceneObject> upright_, highlight_;
    double highlightedAt_ = 0;
    Ref<Shape> face_;
};

class BallView : public Component {
public:
    BallView();
    void OnLateFrame() override;  // rolls as far as its object has moved

private:
    Ref<SceneObject> upright_, ball3D_;
    Vec2 rolledTo_;
};

}  // namespace lumidor::disc_soccer
