/*
 * Builds a fruit of one kind once, with body, collider, picture and warning circle, and then lets
 * Reset give it a new life each time it is used. Step drives what changes with time: the sinking
 * mass, the clocks, and the countdown after which a fruit takes part in physics. Position and
 * speed live in the scene object and the body, so Record gathers them from there for saving.
 */
#include "games/arcade/fruit_merge/fruit.h"

#include "foundation/text/format.h"
#include "framework/tween/tween.h"
#include "games/arcade/fruit_merge/jar.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float gravity = 2, weightReductionSeconds = 1;
// The art comes in three sizes, each twice the last. Eleven heights would need more shelves than the texture
// atlas has.
constexpr float pictureToFruit = 1.4f;

// In radii. Without it, fruits that fall in one place would stand on each other like a pillar.
constexpr float offCentre = 0.008f;

constexpr Tint warningRed = Color::Hex(0x9E1B32);  // darker than the red fruits, on which coral can't be seen

constexpr float lemonLength = 1.14f;  // from tip to tip, in diameters of its round middle

// The corners of a fruit of radius 1 that isn't round; none for the others.
std::vector<Vec2> OutlineOf(int kind)
{
    if (kind != lemon) return {};
    std::vector<Vec2> corners;
    // Each side gives two corners at its tip and seven from 36 to 144 degrees, 18 in all. The
    // second side is the first turned by half a circle, so the corners follow each other round the
    // outline.
    for (float side : {1.f, -1.f}) {
        corners.push_back(Vec2{1, -0.1f} * side);
        corners.push_back(Vec2{1, 0.1f} * side);
        for (float degrees = 36; degrees <= 144; degrees += 18)
            corners.push_back(Vec2{side / lemonLength, 0}.Rotated(degrees));
    }
    return corners;
}

// Hangs on the fruit and not on its picture, so it keeps its full size while the picture grows or
// shrinks.
SceneObject& AddWarningCircle(SceneObject& fruit, float radius)
{
    auto& circle = fruit.Add("Warning", {.size = Vec2{2, 2} * radius, .active = false});
    auto& glow = circle.With<Shape>(warningRed, radius);
    glow.alpha = 0.15f;
    VespinTween::Alpha(glow, 0.75f, 0.25f).SetLoops(-1, true);
    return circle;
}

}  // namespace

SceneObject& AddFruitPicture(SceneObject& parent, int kind, float diameter, Vec2 at)
{
    // The diameter means the longer side: a lemon 1.14 long has a round middle of 1, and the
    // picture is sized from that.
    if (kind == lemon) diameter /= lemonLength;
    auto& picture =
        parent.Add(kinds[kind].name, {.at = at, .size = Vec2{diameter, diameter} * pictureToFruit});
    picture.With<Image>(std::string("fruit_merge/") + kinds[kind].name);
    return picture;
}

std::string PointText(Vec2 point)
{
    return Format("({0:F2}, {1:F2})", point.x, point.y);
}

// Members are initialised in the order of their declaration, and SetupCollider and the picture
// read radius, so radius must stay declared before them.
Fruit::Fruit(int kind, const Settings& settings)
    : radius(settings.fruitSizes[kind] / 2),
      rigidBody(object.With<Body>()),
      activeCollider(SetupCollider(kind, settings)),
      picture(AddFruitPicture(object, kind, 2 * radius)),
      warningCircle_(AddWarningCircle(object, radius)),
      normalWeight_(settings.CalcFruitWeight(kind))
{
    SetupPhysics(settings);
}

Collider& Fruit::SetupCollider(int kind, const Settings& settings)
{
    auto outline = OutlineOf(kind);
    if (outline.empty() || !settings.MayUseOutline(kind)) {
        auto& circle = object.With<CircleCollider>(radius);
        // Even kinds lean to one side and odd ones to the other, by 0.008 for a radius of 1.
        circle.offset.x = (kind % 2 == 0 ? offCentre : -offCentre) * radius;
        return circle;
    }
    for (Vec2& corner : outline) corner = corner * radius;
    return object.With<OutlineCollider>(std::move(outline));
}

void Fruit::SetupPhysics(const Settings& settings)
{
    activeCollider.material.friction = settings.fruitFriction;
    rigidBody.gravityScale = gravity;
    rigidBody.drag = settings.linearDrag;
    rigidBody.spinDrag = settings.angularDrag;
}

void Fruit::Reset(const FruitRecord& record)
{
    static_cast<FruitState&>(*this) = record.state;
    // Puts every field back to its default, so no deleted mark, countdown or wall count survives
    // from the previous life.
    static_cast<FruitLife&>(*this) = {};
    object.SetAt(record.pos);
    object.SetTurn(record.turn);
    picture.SetScale(1.f);
    ResetAlpha();
    ShowWarning(false);
    rigidBody.simulated = rigidBody.fast = false;
    // The last life may have ended while the mass was still raised.
    rigidBody.mass = normalWeight_;
    rigidBody.SetVelocity(record.velocity);
    rigidBody.SetSpin(record.angularVelocity);
}

FruitRecord Fruit::Record() const
{
    // Only the FruitState part of the object is copied; FruitLife is left out.
    return {*this, Pos(), object.Turn(), Velocity(), rigidBody.Spin()};
}

std::string Fruit::ToString() const
{
    return Format("[id:{0}, idx:{1}, pos:{2}, ", ballId, index, PointText(Pos())) +
           Format("nSinceSpawn:{0}, nInARowNeighbours:{1}, ", framesSinceSpawn,
                  framesInARowThatPushedNeighbours) +
           Format("nInARowWall:{0},g:{1:F2},a:{2} ", framesInARowThatPushedFromWall,
                  framesInARowThatPushedFromWallGradual, framesInARowThatActuallyPushedFromWall) +
           Format("(bot:{0},g:{1:F2},a:{2}), ", framesInARowThatPushedFromBottomWall,
                  framesInARowThatPushedFromBottomWallGradual, framesInARowThatActuallyPushedFromBottomWall) +
           Format("phys:{0}, rbk:{1}, del:{2}, ", physicsEnabled, !rigidBody.simulated, deleted) +
           Format("vel:{0}, prevVel:{1}, mass:{2}]", PointText(Velocity()), PointText(PreviousVelocity()),
                  rigidBody.mass);
}

Vec2 Fruit::ClampedPos(Vec2 pos) const
{
    // The collider's centre can lie beside the object's position, so the centre is clamped and the
    // offset taken off again. Otherwise a fruit could reach slightly into one wall and stop short
    // of the other.
    Vec2 offset = Centre() - Pos();
    return jar::GetClampedPos(pos + offset, Extents()) - offset;
}

void Fruit::DisablePhysics()
{
    physicsEnabled = rigidBody.simulated = false;
    // Without this, Step would finish the countdown of a fruit that was still growing and enable
    // its physics again.
    timeToPhysics.reset();
}

void Fruit::MakeHeavier(float mass)
{
    rigidBody.mass = mass;
    // Stops a reduction under way, so the new mass holds until CheckFruitWeight is called.
    weightIsReduced = false;
}

void Fruit::CheckFruitWeight()
{
    if (weightIsReduced || rigidBody.mass == normalWeight_) return;
    // The rate is fixed once: from 5 down to a normal 2 it is 3 per second, so 3.5 is left after
    // half a second. Step stops exactly at the normal weight, which is why the comparison above
    // can be exact.
    weightLossPerSecond_ = (rigidBody.mass - normalWeight_) / weightReductionSeconds;
    weightIsReduced = true;
}

void Fruit::SetAlpha(float alpha)
{
    picture.Get<Image>()->alpha = alpha;
}

// Scale and alpha jump to their final values, but a move stops where it is, so callers that need a
// certain place set it afterwards.
void Fruit::StopTweens()
{
    GameTween::CompleteBelow(picture);
    GameTween::Cancel(object);
}

void Fruit::Step(float seconds)
{
    if (weightIsReduced)
        rigidBody.mass = std::max(normalWeight_, rigidBody.mass - weightLossPerSecond_ * seconds);
    // These clocks run only once something has set them; an empty one stays empty.
    if (timeOutOfBounds) *timeOutOfBounds += seconds;
    if (timeSinceDropped) *timeSinceDropped += seconds;
    if (!timeToPhysics) return;
    // During the countdown the fruit is carried along by its velocity here. With 0.05 seconds left
    // and steps of 0.02, the third step enables physics.
    MoveFruit(Velocity() * seconds);
    if ((*timeToPhysics -= seconds) > 0) return;
    timeToPhysics.reset();
    EnablePhysics();
}

void Fruit::OnContactBegin(const Contact& contact)
{
    // A fruit marked deleted may still touch others, and must not merge again. onCollision has to
    // be set before the first contact, as calling an empty std::function throws.
    if (!deleted) onCollision(*this, contact);
}

}  // namespace lumidor::fruit_merge
