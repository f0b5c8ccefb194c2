/*
 * Joins a physics body to two groups of pictures: one turns with the body, the other is turned
 * back each late frame and carries wings and shade. The ball starts out unsimulated, and ResetBall
 * returns it to that state, shrunk to nothing until PlaySpawnAnimation scales it up. Hop sets
 * velocity and spin and starts a flap. The wings run on tweens of their own, which each new
 * movement cancels first.
 */
#include "games/arcade/shared/hoops/winged_ball.h"

#include "platform/base/palette.h"
#include "platform/base/random.h"

namespace lumidor::hoops {
namespace {

constexpr float FlapRotation = 70;
constexpr Vec2 shoulder{0.87f, 0.18f};  // in the picture of a wing

// White ones, unless the ball would be lost between them.
BallWings& AddWings(SceneObject& parent, Tint skin, Tint seams)
{
    auto& wings = parent.Add("Wings");
    if (skin == Palette::white) return wings.With<BallWings>(seams.Shaded(-0.82f), seams.Shaded(-0.65f));
    return wings.With<BallWings>(Palette::white, Color::Hex(0xDCE6EE));
}

}  // namespace

// The back wing is drawn in the wake's depth, behind the ball. Place and turn are stored with each
// wing as the rest that flaps return to and Reset restores.
BallWings::BallWings(Tint front, Tint back)
    : wings_{AddWing("BackWing", {0, 0.24f}, -36, Wake, back),
             AddWing("FrontWing", {-0.19f, 0.03f}, 0, Ball, front)}
{}

BallWings::Wing BallWings::AddWing(const char* name, Vec2 at, float rotation, Depth depth, Tint tint)
{
    auto& wing = object.Add(name, {.at = at, .turn = rotation});
    // With its pivot at the shoulder, the wing swings from there and not about its middle.
    AddPicture(wing, "hoops/wing", depth, tint).object.SetPivot(shoulder);
    return {wing, at, rotation};
}

void BallWings::Animate()
{
    for (auto& wing : wings_) {
        // A hop may come during a flap; without this, two tweens would turn the same wing.
        GameTween::Cancel(wing.object);
        auto turn = [&wing](float degrees) { wing.object.SetTurn(degrees); };
        GameTween::Value(wing.object, wing.startRotation, FlapRotation, 0.1f)
            .SetCurve(Ease::BackIn)
            .SetOnUpdate(turn)
            .SetOnComplete([&wing, turn] {
                // The way back starts only when the upstroke is done: the front wing goes from 0
                // to 70 degrees in 0.1 s and back in 0.2 s. The reference to the wing holds
                // because the array is a member that never grows.
                GameTween::Value(wing.object, FlapRotation, wing.startRotation, 0.2f)
                    .SetCurve(Ease::BackOut)
                    .SetOnUpdate(turn);
            });
    }
}

void BallWings::FallOff(SceneObject& parent)
{
    constexpr float seconds = 2.5f;
    for (auto& wing : wings_) {
        GameTween::Cancel(wing.object);
        // Below the ball the wings would keep following it.
        wing.object.SetParent(parent);
        Vec2 from = wing.object.Position().xy(), velocity{Random::Effects().Float(-2, 2), 4};
        // Value is the time in seconds. A wing rises 0.8 units in the first 0.4 s and is about 21
        // below its start after 2.5 s. The sideways speed also sets the turn: at 1 unit per second
        // it is 150 degrees per second.
        GameTween::Value(wing.object, 0.f, seconds, seconds).SetOnUpdate([&wing, from, velocity](float time) {
            wing.object.SetPosition(from + velocity * time + Vec2{0, -5 * time * time});
            wing.object.SetTurn(wing.startRotation - 150 * velocity.x * time);
        });
    }
}

void BallWings::Reset()
{
    for (auto& wing : wings_) ResetWing(wing, object);
}

void BallWings::ResetWing(Wing& wing, SceneObject& parent)
{
    // A tumble still running would carry the wing off again after it is put back.
    GameTween::Cancel(wing.object);
    wing.object.SetParent(parent, Keep::Local);
    wing.object.SetAt(wing.at);
    wing.object.SetTurn(wing.startRotation);
    wing.object.SetScale(1);
}

WingedBall::WingedBall(float gravityScale, Tint skin, Tint seams)
    : trailDefault(object.With<Trail>(Palette::white.WithAlpha(0.3f), 0.6f, 0.45f)),
      rigidbody_(object.With<Body>()),
      collider_(object.With<CircleCollider>(radius)),
      look_(object.Add("Look")),
      upright_(object.Add("Upright")),
      sprite_(AddPicture(look_, "hoops/ball", Ball, skin)),
      seams_(AddPicture(look_, "hoops/seams", Ball, seams)),
      shadowRenderer_(AddPicture(upright_, "hoops/shade", Ball)),
      wings_(AddWings(upright_, skin, seams)),
      gravityScale_(gravityScale)
{
    trailDefault.order = Wake;
    rigidbody_.simulated = false;
    rigidbody_.gravityScale = gravityScale;
    collider_.material = {.friction = 0.3f, .bounce = 0.4f};
}

// The collider changes at once, but the pictures take the new size only from the next
// PlaySpawnAnimation.
void WingedBall::SetSize(float size)
{
    size_ = size;
    collider_.radius = radius * size;
}

float WingedBall::VelocityAngle() const
{
    Vec2 velocity = rigidbody_.Velocity();
    // Falling straight down gives 0, level flight 90 and straight up 180; (3, -3) and (-3, -3)
    // both give 45. A ball at rest counts as 0.
    return velocity == Vec2{} ? 0 : std::atan2(std::abs(velocity.x), -velocity.y) * 180 / pi;
}

void WingedBall::Hop(Vec2 velocity)
{
    // A spin that is already negative is kept, so hops in quick succession don't change it.
    if (rigidbody_.Spin() >= 0) rigidbody_.SetSpin(Random::Current().Float(-90, -45));
    rigidbody_.SetVelocity(velocity);
    wings_.Animate();
}

Tween WingedBall::PlaySpawnAnimation()
{
    return GameTween::Value(look_, 0.f, 1.f, 0.5f).SetCurve(Ease::BackOut).SetOnUpdate([this](float share) {
        look_.SetTurn(Lerp(-180.f, 0.f, share));
        // The curve overshoots, so the ball swells a little beyond its size before it settles.
        for (auto* part : {&look_, &upright_}) part->SetScale(size_ * share);
    });
}

void WingedBall::ResetBall()
{
    // Comes first, as a spawn animation still running would scale the ball up again.
    GameTween::CancelBelow(object);
    rigidbody_.simulated = false;
    rigidbody_.drag = 0;
    rigidbody_.SetVelocity({});
    rigidbody_.SetSpin(0);
    object.SetAt({object.At().x, 0});
    for (auto* part : {&look_, &upright_}) part->SetScale(0);
    // The upright part has scale 0 by now, so the wings go back with local values; world values
    // couldn't be kept below it.
    wings_.Reset();
    trailDefault.Clear();
}

void WingedBall::Hold(bool holds)
{
    // Calls have to alternate: a second hold in a row would store the standstill as the speed to
    // go on with.
    if (holds) {
        heldVelocity_ = rigidbody_.Velocity();
        heldSpin_ = rigidbody_.Spin();
    }
    rigidbody_.gravityScale = holds ? 0 : gravityScale_;
    rigidbody_.SetVelocity(holds ? Vec2{} : heldVelocity_);
    rigidbody_.SetSpin(holds ? 0 : heldSpin_);
}

void WingedBall::OnLateFrame()
{
    // Done late, after the frame's turn of the body, which it cancels out.
    upright_.SetTurn(-object.Turn());
}

}  // namespace lumidor::hoops
