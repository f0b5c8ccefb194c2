// One fruit: its picture, its body, and its mass, which rises for a while to calm the pile.
#pragma once
#include "games/arcade/fruit_merge/saved_game.h"
#include "games/arcade/fruit_merge/settings.h"
#include "platform/physics/body.h"
#include "platform/scene/object.h"

namespace lumidor::fruit_merge {

// The picture alone. Its stalk and leaves reach beyond the diameter.
SceneObject& AddFruitPicture(SceneObject& parent, int kind, float diameter, Vec2 at = {});
std::string PointText(Vec2 point);  // for the log

// All that begins anew when a fruit comes from its pool, and is not saved.
struct FruitLife {
    bool physicsEnabled = false, deleted = false;
    bool weightIsReduced = false;  // the mass has been sinking since it was last raised
    Stopwatch timeToPhysics;       // counts down while a merged fruit grows
    float framesInARowThatPushedFromWallGradual = 0, framesInARowThatPushedFromBottomWallGradual = 0;
    int framesInARowThatActuallyPushedFromWall = 0, framesInARowThatActuallyPushedFromBottomWall = 0;
    std::optional<Vec2> previousFramePos, previousFrameVelocity;
};

class Fruit : public Component, public FruitState, public FruitLife {
public:
    const float radius;  // half of its longer side
    Body& rigidBody;
    Collider& activeCollider;
    SceneObject& picture;  // grows and fades; the body always has its full size
    std::function<void(Fruit&, const Contact&)> onCollision;

    Fruit(int kind, const Settings& settings);
    void Reset(const FruitRecord& record);
    FruitRecord Record() const;
    std::string ToString() const;

    Vec2 Pos() const { return object.At().xy(); }
    Vec2 Centre() const { return activeCollider.Bounds().Centre(); }     // of what others touch
    Vec2 Extents() const { return activeCollider.Bounds().Size() / 2; }  // as it is turned now
    Vec2 ClampedPos(Vec2 pos) const;
    float Top() const { return activeCollider.Bounds().max.y; }
    Vec2 Velocity() const { return rigidBody.Velocity(); }
    Vec2 PreviousVelocity() const { return previousFrameVelocity.value_or(Velocity()); }
    void MoveFruit(Vec2 by) { object.SetAt(Pos() + by); }
    void EnablePhysics() { physicsEnabled = true; }  // from the pile's next step on
    void DisablePhysics();

    float NormalWeight() const { return normalWeight_; }
    void MakeHeavier(float mass);  // until the next CheckFruitWeight
    void CheckFruitWeight();       // back to the normal weight within a second

    void SetAlpha(float alpha);
    void ResetAlpha() { SetAlpha(1); }
    void StopTweens();
    void ShowWarning(bool shown) { warningCircle_.SetActive(shown); }

    void Step(float seconds);
    void OnContactBegin(const Contact& contact) override;

private:
    Collider& SetupCollider(int kind, const Settings& settings);
    void SetupPhysics(const Settings& settings);

    SceneObject& warningCircle_;
    const float normalWeight_;
    float weightLossPerSecond_ = 0;
};

}  // namespace lumidor::fruit_merge
