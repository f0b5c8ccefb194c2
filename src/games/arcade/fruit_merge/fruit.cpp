#include "games/arcade/fruit_merge/fruit.h"

#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float gravity = 2, weightReductionSeconds = 1;
// The art comes in three sizes, each twice the last. Eleven heights would need more shelves than the texture
// atlas has.
constexpr float pictureToFruit = 1.4f;

SceneObject& AddWarningCircle(SceneObject& fruit, float radius)
{
    auto& circle = fruit.Add("Warning", {.size = Vec2{2, 2} * radius, .active = false});
    auto& glow = circle.With<Shape>(Palette::coral, radius);
    glow.alpha = 0.15f;
    VespinTween::Alpha(glow, 0.75f, 0.25f).SetLoops(-1, true);
    return circle;
}

}  // namespace

SceneObject& AddFruitPicture(SceneObject& parent, int kind, float diameter, Vec2 at)
{
    auto& picture =
        parent.Add(kinds[kind].name, {.at = at, .size = Vec2{diameter, diameter} * pictureToFruit});
    picture.With<Image>(std::string("fruit_merge/") + kinds[kind].name);
    return picture;
}

Fruit::Fruit(const FruitRecord& record, const Settings& settings)
    : FruitState(record.state),
      radius(settings.fruitSizes[index] / 2),
      rigidBody(object.With<Body>()),
      picture(AddFruitPicture(object, index, 2 * radius)),
      warningCircle_(AddWarningCircle(object, radius)),
      normalWeight_(settings.CalcFruitWeight(index))
{
    object.SetAt(record.pos);
    object.SetTurn(record.turn);
    object.With<CircleCollider>(radius).material.friction = settings.fruitFriction;
    rigidBody.simulated = false;
    rigidBody.mass = normalWeight_;
    rigidBody.gravityScale = gravity;
    rigidBody.drag = settings.linearDrag;
    rigidBody.spinDrag = settings.angularDrag;
    rigidBody.SetVelocity(record.velocity);
    rigidBody.SetSpin(record.angularVelocity);
}

FruitRecord Fruit::Record() const
{
    return {*this, Pos(), object.Turn(), Velocity(), rigidBody.Spin()};
}

void Fruit::MakeHeavier(float mass)
{
    rigidBody.mass = mass;
    weightLossPerSecond_ = 0;
}

void Fruit::CheckFruitWeight()
{
    if (weightLossPerSecond_ == 0)
        weightLossPerSecond_ = (rigidBody.mass - normalWeight_) / weightReductionSeconds;
}

void Fruit::SetAlpha(float alpha)
{
    picture.Get<Image>()->alpha = alpha;
}

void Fruit::StopTweens()
{
    GameTween::CompleteBelow(picture);
    GameTween::Cancel(object);
}

void Fruit::Step(float seconds)
{
    rigidBody.mass = std::max(normalWeight_, rigidBody.mass - weightLossPerSecond_ * seconds);
    if (timeOutOfBounds) *timeOutOfBounds += seconds;
    if (timeSinceDropped) *timeSinceDropped += seconds;
    if (!timeToPhysics) return;
    MoveFruit(Velocity() * seconds);
    if ((*timeToPhysics -= seconds) > 0) return;
    timeToPhysics.reset();
    physicsEnabled = true;
}

}  // namespace lumidor::fruit_merge
