// One fruit: its picture, its round body, and its mass, which rises for a while to calm the pile.
#pragma once
#include "games/arcade/fruit_merge/saved_game.h"
#include "games/arcade/fruit_merge/settings.h"
#include "platform/physics/body.h"
#include "platform/scene/object.h"

namespace lumidor::fruit_merge {

// The picture alone. Its stalk and leaves reach beyond the diameter.
SceneObject& AddFruitPicture(SceneObject& parent, int kind, float diameter, Vec2 at = {});

class Fruit : public Component, public FruitState {
public:
    const float radius;
    Body& rigidBody;
    SceneObject& picture;  // grows and fades; the body always has its full size
    std::function<void(Fruit&, const Contact&)> onCollision;

    bool physicsEnabled = false;
    Stopwatch timeToPhysics;  // counts down while a merged fruit grows
    float framesInARowThatPushedFromWallGradual = 0, framesInARowThatPushedFromBottomWallGradual = 0;
    std::optional<Vec2> previousFramePos, previousFrameVelocity;

    Fruit(const FruitRecord& record, const Settings& settings);
    FruitRecord Record() const;

    Vec2 Pos() const { return object.At().xy(); }
    float Top() const { return Pos().y + radius; }
    Vec2 Velocity() const { return rigidBody.Velocity(); }
    Vec2 PreviousVelocity() const { return previousFrameVelocity.value_or(Velocity()); }
    void MoveFruit(Vec2 by) { object.SetAt(Pos() + by); }

    float NormalWeight() const { return normalWeight_; }
    void MakeHeavier(float mass);  // until the next CheckFruitWeight
    void CheckFruitWeight();       // back to the normal weight within a second

    void SetAlpha(float alpha);
    void StopTweens();
    void ShowWarning(bool shown) { warningCircle_.SetActive(shown); }

    void Step(float seconds);
    void OnContactBegin(const Contact& contact) override { onCollision(*this, contact); }

private:
    SceneObject& warningCircle_;
    const float normalWeight_;
    float weightLossPerSecond_ = 0;
};

}  // namespace lumidor::fruit_merge
