/*
 * Plays a scripted hop in which a formula, not physics, moves the ball. PlayOn queues the steps on
 * the tutorial: Start puts ball and hoop back, and Fly flaps the wings and tweens the ball along
 * PlaceAt.
 */
#include "games/arcade/shared/hoops/demonstration.h"

#include "platform/base/palette.h"

namespace lumidor::hoops {
namespace {

constexpr float unit = 105;  // in canvas pixels
constexpr Vec2 start{-1.9f, 0.9f}, velocity{2.3f, 5.25f};
constexpr float gravity = -11.8f, secondsToHoop = 1.15f, seconds = 1.34f;

constexpr Vec2 PlaceAt(float time)
{
    return start + velocity * time + Vec2{0, gravity * time * time / 2};
}

}  // namespace

Demonstration& Demonstration::AddTo(SceneObject& area, Tint sky, Tint skin, Tint seams)
{
    TutorialBuilder::AddGround(area, sky);
    return area.Add("Small", {.at = TutorialBuilder::boardAt, .scale = unit})
        .With<Demonstration>(skin, seams);
}

// The hoop hangs on the ball's own path: at 1.15 s PlaceAt gives about (0.75, -0.87), with the
// ball on its way down.
Demonstration::Demonstration(Tint skin, Tint seams)
    : ring_(object.Add("Hoop", {.at = PlaceAt(secondsToHoop), .scale = 1.2f}).With<Ring>()),
      ball_(object.Add("Ball", {.at = start}).With<WingedBall>(0.f, skin, seams))
{
    object.With<SortingGroup>();
    ring_.Paint(Palette::honey);
    ball_.trailDefault.emitting = false;
}

void Demonstration::PlayOn(TutorialBuilder& tutorial, float tilt)
{
    tutorial.Start([this, tilt] { Start(tilt); })
        .Wait(0.5)
        .Press(TutorialBuilder::boardAt + Vec2{-220, -180})
        .Call([this] { Fly(); })
        .Lift()
        .Wait(seconds);
}

void Demonstration::Start(float tilt)
{
    ball_.ResetBall();
    // Has to follow ResetBall, which keeps x but sets the height to 0.
    ball_.object.SetAt(start);
    ball_.PlaySpawnAnimation();
    ring_.object.SetTurn(tilt);
}

void Demonstration::Fly()
{
    ball_.object.Find<BallWings>()->Animate();
    // The value runs from 0 to 1.34 in as many seconds, so it is the time that PlaceAt expects.
    GameTween::Value(ball_, 0.f, seconds, seconds).SetOnUpdate([this](float time) {
        ball_.object.SetAt(PlaceAt(time));
        ball_.object.SetTurn(-70 * time);
    });
}

}  // namespace lumidor::hoops
