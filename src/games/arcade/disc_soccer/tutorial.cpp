/*
 * Builds a small pitch in the tutorial's area and plays two fixed shots on it, one to a page, with
 * tweens in place of physics. BuildTutorial places the pieces once, and both pages use the same
 * disc, ball and arrows, so each shot begins by putting them back where it needs them. The finger
 * moves in the area's coordinates and the pieces in the pitch's own; they keep together because
 * they share one scale and one pull time.
 */
#include "games/arcade/disc_soccer/tutorial.h"

#include "framework/tween/tween.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/arcade/disc_soccer/aim_view.h"
#include "games/arcade/disc_soccer/pitch_view.h"

namespace lumidor::disc_soccer {
namespace {

constexpr float unit = 0.44f / pixel;  // so that the pitch with its goals fits the board
constexpr float pullLength = 3.6f, pullSeconds = 0.8f, runSeconds = 0.14f, rollSeconds = 0.9f;

// The pieces that a shot moves; the other discs on the pitch are scenery. The steps of a shot run
// later, so they hold copies of this.
struct SmallPitch {
    Ref<SceneObject> disc, ball;
    Ref<AimView> aim;
};

SceneObject& AddDisc(SceneObject& world, Player side, Vec2 at)
{
    auto& disc = world.Add("Disc", {.at = at});
    disc.With<DiscView>(side).SetColor(PlayerMethods::GetColor(side));
    return disc;
}

SmallPitch AddPitch(SceneObject& area)
{
    auto& world = area.Add("Small", {.at = TutorialBuilder::boardAt, .scale = unit});
    world.With<SortingGroup>();
    DrawPitch(world);
    for (auto side : PLAYERS_ORDER)
        DrawGoal(world, IsBottom(side)).tint = NetTint(PlayerMethods::GetColor(side));
    for (Vec2 at : {Vec2{-3.4f, 7.6f}, Vec2{4.6f, 6.4f}, Vec2{-4.4f, 2.4f}}) AddDisc(world, Player::BLUE, at);
    for (Vec2 at : {Vec2{0, -8.4f}, Vec2{-4.8f, -3.6f}}) AddDisc(world, Player::RED, at);
    auto& ball = world.Add("Ball");
    ball.With<BallView>();
    return {AddDisc(world, Player::RED, {}), ball, world.Add("Aim").With<AimView>()};
}

// A disc that stands behind the ball sends it straight to the target.
void Shoot(TutorialBuilder& tutorial, SmallPitch pitch, Vec2 ball, Vec2 target)
{
    // The disc starts 4 behind the ball, and the pull points away from the target. On the first
    // page the way is about {0.30, 0.96}, which puts the disc near {-0.79, -1.22}.
    Vec2 way = (target - ball).Normalized(), disc = ball - way * 4, pull = way * -pullLength;
    // Where the disc first touches the ball: their centres are then one radius of each apart.
    Vec2 spot = ball - way * (discRadius + ballRadius);
    // The finger is no child of the pitch, so its points need the pitch's place and scale; the
    // pieces take pitch coordinates as they are.
    auto place = [](Vec2 onPitch) { return TutorialBuilder::boardAt + onPitch * unit; };
    auto setUp = [=] {
        pitch.disc->SetAt(disc);
        pitch.ball->SetAt(ball);
        pitch.aim->DisableArrows();
    };
    auto aim = [=] {
        GameTween::Value(*pitch.aim, Vec2{}, pull, pullSeconds)
            .SetCurve(Ease::InOutCubic)
            .SetOnUpdate([=](Vec2 now) { pitch.aim->Show(disc, now); });
    };
    auto roll = [](SceneObject& piece, Vec2 to) {
        GameTween::Move(piece, to, rollSeconds).SetLocalCoordinate().SetCurve(Ease::OutCubic);
    };
    auto release = [=] {
        pitch.aim->DisableArrows();
        // The ball may only start once the disc has reached it, so both rolls begin when the run
        // is complete. The disc then follows for 0.4 of the way while the ball goes all of it.
        GameTween::Move(*pitch.disc, spot, runSeconds).SetLocalCoordinate().SetOnComplete([=] {
            roll(*pitch.disc, Lerp(spot, target, 0.4f));
            roll(*pitch.ball, target);
        });
    };
    tutorial.Start(setUp).Wait(0.4).Press(place(disc)).Call(aim).MoveTo(place(disc + pull), pullSeconds);
    // The run and the roll take 0.14 + 0.9 = 1.04 seconds, so waiting 1.6 leaves the result in
    // view for about half a second.
    tutorial.Wait(0.3).Call(release).Lift().Wait(1.6);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    SmallPitch pitch = AddPitch(area);
    TutorialBuilder tutorial(area);
    tutorial.Page("Pull a disc back and let go!", "Each side has one shot a turn.");
    Shoot(tutorial, pitch, {0.4f, 2.6f}, {2.2f, 8.4f});
    tutorial.Page("Knock the ball into the goal.", "Three goals win the match!");
    // The ball's centre stops one radius short of the goal's back, so its edge just touches it.
    Shoot(tutorial, pitch, {1.8f, 3}, {0, halfPitch.y + goalDepth - ballRadius});
}

}  // namespace lumidor::disc_soccer
