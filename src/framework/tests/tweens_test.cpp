/*
 * Drives an app by hand, frame by frame, and checks where tweens have brought their objects, which
 * callbacks ran and in what order. The fixture supplies the app, one object and frames of 1/64 s,
 * so that 0.25 s are 16 frames and expected values can be found by counting. A tween reaches its
 * end in one frame and reports completion in the next, hence the extra steps. VespinTween and
 * GameTween are separate families on the same objects, and sequences chain tweens. The test of the
 * curves alone needs no app.
 */
#include <gtest/gtest.h>

#include "framework/tween/curva_bezier.h"
#include "framework/tween/sequence.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

constexpr float frame = 1 / 64.f;  // exact in binary, so that steps can be counted

struct Tweens : testing::Test {
    Tweens() { Clock::SetByHand(); }
    ~Tweens() override { Clock::FollowMachine(); }
    void Step(int frames)
    {
        for (; frames > 0; --frames) app.RunFrame(frame);
    }
    // Runs until it holds; the number of frames that took.
    int FramesUntil(std::function<bool()> holds)
    {
        // Asks before the first frame, so what holds already gives 0. The comma runs a frame after
        // each failed question, and the limit of 1000 keeps a tween that never ends from hanging
        // the test.
        for (int frames = 0; frames < 1000; ++frames, app.RunFrame(frame))
            if (holds()) return frames;
        return -1;
    }
    App app;
    SceneObject& tile = app.Scene().Add("Tile");
};

// The delay takes 32 frames. Each of the next 64 adds 64/64 = 1, so x is 1 after frame 33, 63
// after frame 95 and 64 after frame 96; completion follows in frame 97.
TEST_F(Tweens, MoveAfterItsDelayAndCompleteOneFrameAfterTheEnd)
{
    bool complete = false;
    VespinTween::Move(tile, Vec3{64, 0}, 1).SetDelay(0.5f).SetOnComplete([&] { complete = true; });
    Step(32);
    EXPECT_EQ(tile.Position().x, 0);
    Step(1);
    EXPECT_EQ(tile.Position().x, 1);
    Step(62);
    EXPECT_LT(tile.Position().x, 64);
    Step(1);
    EXPECT_EQ(tile.Position().x, 64);
    EXPECT_FALSE(complete);
    Step(1);
    EXPECT_TRUE(complete);
    EXPECT_FALSE(VespinTween::IsTweening(tile));
}

TEST_F(Tweens, EndSilentlyWithTheirObject)
{
    bool complete = false, cancelled = false;
    auto move = VespinTween::Move(tile, Vec3{1, 0}, 0.5f);
    move.SetOnComplete([&] { complete = true; }).SetOnCancel([&] { cancelled = true; });
    VespinTween::DelayedCall(
        tile, [&] { complete = true; }, 0.1f);
    Step(2);
    // Two frames in, the move is under way and the call at 0.1 s is still due. Destroying the tile
    // cancels the one and drops the other, and neither reports completion.
    tile.Destroy();
    Step(60);
    EXPECT_TRUE(cancelled);
    EXPECT_FALSE(complete);
    EXPECT_FALSE(move.IsTweening());
    EXPECT_FALSE(VespinTween::Move(Ref<SceneObject>(), Vec3{1, 0}, 1).SetDelay(1).IsTweening());
}

TEST_F(Tweens, ADelaySetOnTheWayHoldsThemWhereTheyAre)
{
    auto move = VespinTween::MoveX(tile, 64, 1);
    Step(32);
    // Half way, a delay of 16 frames freezes x at 32, and the move then goes on from there. Taking
    // the delay away later must cause neither a jump nor a stop.
    move.SetDelay(0.25f);
    Step(16);
    EXPECT_EQ(tile.At().x, 32);
    Step(1);
    EXPECT_EQ(tile.At().x, 33);
    move.SetDelay(0);
    Step(1);
    EXPECT_EQ(tile.At().x, 34);
}

TEST_F(Tweens, ADelayedCallKeepsItsActionBesideItsCallbacks)
{
    std::string seen;
    VespinTween::DelayedCall(
        tile, [&] { seen += 'a'; }, 0.1f)
        .SetOnStart([&] { seen += 'b'; })
        .SetOnComplete([&] { seen += 'c'; });
    Step(8);
    EXPECT_EQ(seen, "abc");
}

TEST_F(Tweens, CancellingAnObjectDropsItsDelayedCallsButNotTheOtherFamily)
{
    std::string seen;
    auto& game = app.Scene().Add("Game");
    auto& piece = game.Add("Piece");
    VespinTween::DelayedCall(
        piece, [&] { seen += 'v'; }, 0.1f);
    GameTween::DelayedCall(
        piece, [&] { seen += 'g'; }, 0.1f);
    GameTween::DelayedCall(
        tile, [&] { seen += 't'; }, 0.1f);
    // Reaches only the GameTween call on piece. The VespinTween call there belongs to the other
    // family, and tile is not below game, which leaves "vt".
    GameTween::CancelBelow(game);
    Step(20);
    EXPECT_EQ(seen, "vt");
    VespinTween::DelayedCall(
        piece, [&] { seen += 'v'; }, 0.1f);
    VespinTween::Cancel(piece);
    Step(20);
    EXPECT_EQ(seen, "vt");
}

TEST_F(Tweens, CallbacksMayFailCancelAndAddWithoutDisturbingOthers)
{
    int steps = 0;
    VespinTween::Value(tile, 0, 1, 1).SetOnUpdate([](float) { throw std::runtime_error("on purpose"); });
    VespinTween::Value(tile, 0, 1, 1).SetOnStart([] { throw std::runtime_error("on purpose"); });
    VespinTween::DelayedCall(
        tile,
        [&] {
            // Changes the set of tweens while a frame is going through it. The new tween and the
            // one on the other object make the count of 2, despite the two callbacks that throw.
            VespinTween::Cancel(tile);
            VespinTween::Value(tile, 0, 1, 1).SetOnUpdate([&](float) { ++steps; });
        },
        0);
    auto& other = app.Scene().Add("Other");
    VespinTween::Value(other, 0, 1, 1).SetOnUpdate([&](float) { ++steps; });
    Step(1);
    EXPECT_EQ(steps, 2);  // the new one too, in the same frame
}

TEST_F(Tweens, HoldStillAtTimeScaleZeroUnlessTheyIgnoreIt)
{
    VespinTween::MoveX(tile, 1, 0.25f);
    VespinTween::MoveY(tile, 1, 0.25f).SetIgnoreTimeScale();
    Time::SetScale(0);
    // Both moves need 16 frames, so y is finished and x has not begun. The pause then holds x
    // although time runs again, and after Resume it still needs its full 16 frames.
    Step(20);
    EXPECT_EQ(tile.At(), (Vec3{0, 1, 0}));
    VespinTween::Pause(tile);
    Time::SetScale(1);
    Step(20);
    EXPECT_EQ(tile.At(), (Vec3{0, 1, 0}));
    VespinTween::Resume(tile);
    Step(16);
    EXPECT_EQ(tile.At(), (Vec3{1, 1, 0}));
}

TEST_F(Tweens, CanFollowThePhysicsSteps)
{
    VespinTween::MoveX(tile, 10, 0.2f).SetDelay(0.1f).SetRunOnPhysicsStep();
    app.RunFrame(0.16f);  // eight steps: five of the delay, three of ten
    EXPECT_FLOAT_EQ(tile.At().x, 3);
}

TEST_F(Tweens, ChangeEveryKindOfThing)
{
    auto& shape = tile.With<Shape>(Color(1, 0, 0), 0.f);
    auto& turned = app.Scene().Add("Turned", {.at = {10, 0}, .turn = 90});
    auto& child = turned.Add("Child");
    VespinTween::Color(tile, Color(0, 0, 1), 0.25f).SetCurve(Ease::BackOut);
    VespinTween::Alpha(tile, 0, 0.25f);
    VespinTween::Rotate(tile, {0, 0, 270}, 0.25f);
    VespinTween::Rotate(turned, {0, 180, 0}, 0.25f);
    VespinTween::Move(child, Vec3{3, 4, 0}, 0.25f);
    Color loose;
    VespinTween::Colore(turned, Color(1, 0, 0), Color(0, 0, 1), 0.25f)
        .SetCurve(Ease::BackOut)
        .SetOnUpdate([&](Color now) { loose = now; });
    // At 12 of 16 frames BackOut is above 1, so an unclamped colour would overshoot. The turn to
    // 270 goes by way of -90 and stands at 0.75 * -90 = -67.5.
    Step(12);
    EXPECT_EQ(shape.tint.light, Color(0, 0, 1));  // colours never leave their ends
    EXPECT_EQ(loose, Color(0, 0, 1));
    EXPECT_TRUE(VespinTween::IsTweening(turned, TweenKind::Color));
    EXPECT_NEAR(tile.Turn(), -67.5f, 1e-3f);  // the shorter way
    Step(4);
    EXPECT_EQ(shape.tint.dark, Color(0, 0, 1));
    EXPECT_EQ(shape.alpha, 0);
    EXPECT_EQ(tile.Turn(), 270);
    EXPECT_EQ(turned.Euler(), (Vec3{0, 180, 0}));
    EXPECT_LT(Distance(child.Position(), {3, 4, 0}), 1e-4f);
}

// Turned by 90, the tile has its own x axis along the world's y. Turning about that axis leaves x
// at {0, 1, 0} and takes y to {0, 0, 1}; a turn about the world's x would have moved x instead.
TEST_F(Tweens, AnAdditiveTurnGoesAboutTheObjectsOwnAxes)
{
    tile.SetTurn(90);
    VespinTween::Rotate(tile, {90, 0, 0}, 0.25f).SetAdditive();
    Step(20);
    EXPECT_NEAR(Distance(tile.World().x, {0, 1, 0}), 0, 1e-3f);
    EXPECT_NEAR(Distance(tile.World().y, {0, 0, 1}), 0, 1e-3f);
}

TEST_F(Tweens, PlayReadsTheStartAnew)
{
    auto move = VespinTween::MoveX(tile, 8, 0.25f).SetDelay(0.25f);
    Step(4);
    tile.SetAt({4, 0});
    // The delay already waited still counts: 12 frames of it remain, then come 8 of 16 moving
    // ones. Half way from the new start 4 to 8 is 6; from the old start 0 it would be 4.
    move.Play();
    Step(12 + 8);
    EXPECT_FLOAT_EQ(tile.At().x, 6);
}

TEST_F(Tweens, PunchJumpAndShakeReturnExactly)
{
    tile.SetAt({3, 0, 0});
    tile.SetScale(0.5f);
    VespinTween::Punch(tile, Vec3{2, 2, 2}, 0.5f);
    VespinTween::Jump(tile, {0, 1, 0}, 0.5f);
    // Half of the 32 frames is the peak, where the scale is 0.5 * 2 = 1. The peak may be off by a
    // rounding error, the return may not.
    Step(16);
    EXPECT_NEAR(tile.Scale().x, 1, 1e-4f);
    EXPECT_NEAR(tile.At().y, 1, 1e-4f);
    Step(16);
    EXPECT_EQ(tile.Scale().x, 0.5f);
    EXPECT_EQ(tile.At(), (Vec3{3, 0, 0}));

    // Of two that start in one frame the later one stays.
    VespinTween::Scale(tile, 2, 0.1f).SetReplacesSimilar();
    VespinTween::Scale(tile, 3, 0.1f).SetReplacesSimilar();
    Step(10);
    EXPECT_EQ(tile.Scale().x, 3);

    VespinTween::Shake(tile);
    Step(10);
    EXPECT_NE(tile.At(), (Vec3{3, 0, 0}));
    VespinTween::Shake(tile, 0.5f, 0.5f, {.rest = Vec3{3, 0, 0}});
    EXPECT_EQ(FramesUntil([&] { return !VespinTween::IsTweening(tile); }), 41);
    EXPECT_EQ(tile.At(), (Vec3{3, 0, 0}));

    // Also when it is stopped or started anew on the way.
    for (int i = 0; i < 2; ++i) {
        // The second round starts while the first has the tile displaced. It must not take that
        // for the place to return to, or the Cancel below would leave the tile beside {3, 0, 0}.
        VespinTween::Jiggle(tile, {1, 0, 0}, 0.5f);
        Step(10);
        EXPECT_NE(tile.At(), (Vec3{3, 0, 0}));
    }
    VespinTween::Cancel(tile);
    EXPECT_EQ(tile.At(), (Vec3{3, 0, 0}));
}

TEST_F(Tweens, SequencesKeepTheirLengthAndOrder)
{
    std::string seen;
    auto& gone = app.Scene().Add("Gone");
    Sequence(tile)
        .Wait(0.1f)
        .Append(GameTween::MoveX(tile, 1, 0.1f).SetOnStart([&] { seen += 'a'; }))
        .Join(GameTween::MoveY(gone, 1, 0.5f).SetOnComplete([&] { seen += '?'; }))
        .Call([&] { seen += tile.At().x == 1 ? 'b' : '!'; })
        .Append(GameTween::MoveX(tile, 0, 0.4f))
        .SetOnComplete([&] { seen += tile.At().x == 0 ? 'c' : '!'; });
    // The joined move of 0.5 s outlasts the appended 0.1 s and keeps its time in the sequence even
    // without its object. Only its callback is dropped, so no '?' appears.
    gone.Destroy();
    // 0.1 + 0.5 + 0.4 s, and one frame for the completion
    EXPECT_EQ(FramesUntil([&] { return seen.ends_with('c'); }), 65);
    EXPECT_EQ(seen, "abc");

    // An empty sequence still completes. Number 7 is cancelled after 2 frames, within its wait of
    // 0.1 s, so '!' is not added.
    Sequence(tile).SetOnComplete([&] { seen += 'd'; });
    Sequence(tile).Wait(0.1f).Call([&] { seen += '!'; }).SetId(7);
    Step(2);
    EXPECT_TRUE(GameTween::IsTweening(7));
    GameTween::Cancel(7);
    Step(20);
    EXPECT_EQ(seen, "abcd");
}

TEST_F(Tweens, KeepTimeInLongFramesAndStartAtTheirBeginning)
{
    GameTween::MoveY(tile, 8, 0.2f);
    app.RunFrame(0.2f);
    EXPECT_EQ(tile.At().y, 2);

    std::string seen;
    Sequence(tile).Wait(3).Call([&] { seen += 'a'; }).Wait(1).SetOnComplete([&] { seen += 'b'; });
    // The sequence lasts 4 s, which is 20 of these frames; the other five leave room for the
    // completion.
    for (int frames = 0; frames < 25; ++frames) app.RunFrame(0.2f);
    EXPECT_EQ(seen, "ab");
}

TEST_F(Tweens, LoopAndCompleteByNumber)
{
    auto pulse = GameTween::Scale(tile, 2, 0.25f).SetLoops(-1, true).SetId(3);
    Step(16);
    EXPECT_EQ(tile.Scale().x, 2);
    Step(16);
    EXPECT_EQ(tile.Scale().x, 1);
    // Number 3 is used again below, and Complete(3) would otherwise reach the pulse too.
    pulse.Cancel();
    GameTween::Move(tile, Vec3{5, 5, 0}, 9).SetDelay(9).SetId(3).SetOnComplete([] { FAIL(); });
    // Jumps to the end even from within the delay, without calling back; the two steps after it
    // show that the callback doesn't come later either.
    GameTween::Complete(3);
    EXPECT_EQ(tile.At(), (Vec3{5, 5, 0}));
    Step(2);
}

TEST_F(Tweens, FollowAPathWhosePointsMove)
{
    auto& end = app.Scene().Add("End", {.at = {8, 0}});
    CurvaBezier path(CurvaBezier::Objects{tile, tile, end, end});
    auto& ball = app.Scene().Add("Ball");
    VespinTween::MoveAlong(ball, path, 0.25f);
    Step(8);
    EXPECT_EQ(ball.At().x, 4);
    // The path reads its objects while it is followed, so moving one at half way shifts the target
    // of the remaining 8 frames.
    end.SetAt({10, 2, 0});
    Step(8);
    EXPECT_EQ(ball.At(), (Vec3{10, 2, 0}));
}

TEST_F(Tweens, CompletingOneWhoseObjectIsGoneDoesNothing)
{
    auto& card = app.Scene().Add("Card");
    GameTween::MoveX(card, 1, 1).SetId(1);
    Sequence(tile).Append(GameTween::MoveX(card, 1, 1)).Append(GameTween::MoveY(tile, 2, 1)).SetId(1);
    card.Destroy();
    // Both the lone move and the sequence bear number 1. The parts on the destroyed card are
    // passed over, and the sequence's last part still takes y to 2.
    GameTween::Complete(1);
    EXPECT_FALSE(GameTween::IsTweening(1));
    EXPECT_EQ(tile.At().y, 2);
}

// After 16 frames of delay both are at 16 of 32. VespinTween took its start 0 at once, so x is 4;
// GameTween takes it after the delay and finds 4, so y is 6.
TEST_F(Tweens, TheFamiliesReadTheStartBeforeAndAfterTheDelay)
{
    VespinTween::MuoviX(tile, 8, 0.5f).SetDelay(0.25f);
    GameTween::MoveY(tile, 8, 0.5f).SetDelay(0.25f);
    Step(1);
    tile.SetAt({4, 4});
    Step(31);
    EXPECT_EQ(tile.At(), (Vec3{4, 6}));
}

// Delay and wait make 32 + 16 = 48 frames, so x first moves in frame 49. The inner move then has
// 15 frames left, and completion takes one more.
TEST_F(Tweens, ADelayedSequenceWaitsWithAllItsParts)
{
    Tween inner = Sequence(tile).Append(GameTween::MoveX(tile, 1, 0.25f));
    Tween outer = Sequence(tile).Wait(0.25f).Append(inner);
    outer.SetDelay(0.5f);
    EXPECT_EQ(FramesUntil([&] { return tile.At().x > 0; }), 49);
    EXPECT_EQ(FramesUntil([&] { return !outer.IsTweening(); }), 16);
}

TEST_F(Tweens, ColourWhatIsBelowAnObjectWithoutAGraphic)
{
    auto& black = tile.Add("Black").With<Shape>(Color(0, 0, 0), 0.f);
    auto& clear = tile.Add("Clear").With<Shape>(Color(1, 1, 1, 0), 0.f);
    // The tile has no shape, so its children are coloured, each from its own tint: half way, black
    // has red 0.5 and clear has alpha 0.5.
    auto colour = VespinTween::Colore(tile, Color(1, 0, 0), 0.25f);
    int updates = 0;
    float progress = 0;
    colour.SetOnUpdate([&](Color) { ++updates; }).SetOnUpdate([&] { ++updates; });
    colour.SetOnComplete([&] { progress = colour.Progress(); });
    Step(8);
    EXPECT_EQ(black.tint, Tint(Color(0.5f, 0, 0)));
    EXPECT_EQ(clear.tint, Tint(Color(1, 0.5f, 0.5f, 0.5f)));
    // Eight frames times two callbacks: the one that takes a colour and the one that doesn't exist
    // side by side.
    EXPECT_EQ(updates, 16);
    Step(9);
    EXPECT_EQ(progress, 1);
    VespinTween::Alpha(tile, 0, 0.25f).SetOnChildren();
    Step(8);
    EXPECT_EQ(black.alpha, 0.5f);
    Step(8);
    EXPECT_EQ(black.alpha, 0);

    VespinTween::Color(tile, Color(0, 0, 1), 0.25f).SetFrom(Color(1, 0, 0, 0.5f)).SetDelay(0.25f);
    Step(1);
    EXPECT_EQ(black.tint, Tint(Color(1, 0, 0, 0.5f)));  // a given start shows while the delay runs
    EXPECT_EQ(tile.Get<Group>()->alpha, 0.5f);
    VespinTween::Cancel(tile);

    clear.tint = Color(1, 1, 1, 0);
    VespinTween::Alpha(clear, 1, 0.25f);
    Step(8);
    EXPECT_EQ(clear.Shown().a, 0.5f);
}

TEST_F(Tweens, CanBeKeptSparedAndCancelledQuietly)
{
    auto kept = VespinTween::Scale(tile, 2, 0).SetKeptOnComplete();
    Step(5);
    EXPECT_TRUE(kept.IsTweening());
    VespinTween::CancelCompleted();
    EXPECT_FALSE(kept.IsTweening());

    int cancelled = 0;
    auto move = [&] { return VespinTween::MoveX(tile, 1, 1).SetOnCancel([&] { ++cancelled; }); };
    move().Cancel(false);
    move();
    auto spared = move();
    VespinTween::CancelExcept(tile, spared, TweenKind::Move);
    EXPECT_EQ(VespinTween::TweensOn(tile).size(), 1u);
    EXPECT_EQ(cancelled, 0);
    // Only spared and this new move are left to cancel, and both call back, unlike those before.
    move().CancelSimilar();
    EXPECT_EQ(cancelled, 2);
    // Neither a move that can't be cancelled nor a completed one that is kept calls back when its
    // object goes.
    move().SetNotCancellable();
    move().SetDuration(0).SetKeptOnComplete();
    Step(2);
    tile.Destroy();
    Step(1);
    EXPECT_EQ(cancelled, 2);
}

TEST_F(Tweens, AimAnewInFlightAndPulseTheCamera)
{
    auto path = std::make_shared<CurvaBezier>(Vec3(), Vec3(), Vec3(), Vec3{8, 0});
    VespinTween::Muovi(tile, path, 0.25f);
    auto& camera = app.Scene().Add("Camera").With<Camera>();
    camera.fieldOfView = 60;
    VespinTween::CameraHitPOV(nullptr, 0, 0, 2, 0.25f);
    Step(8);
    EXPECT_NEAR(camera.fieldOfView, 65, 1e-3f);
    // The tween shares the path, so an end changed at half way still counts.
    path->puntoFinale.y = 3;
    Step(16);
    EXPECT_EQ(tile.At(), (Vec3{8, 3}));
    EXPECT_NEAR(camera.fieldOfView, 62.5f, 1e-3f);
    Step(16);
    EXPECT_EQ(camera.fieldOfView, 60);
}

TEST(Ease, ShapesGoThroughTheirPoints)
{
    struct Case {
        const char* name;
        Ease ease;
        float time, value;
    };
    // Smooth is 3t^2 - 2t^3, at 0.25 thus 0.1875 - 0.03125 = 0.15625, and stays at 1 past the end.
    // Back in and back out mirror each other: at 0.227 and 0.773 they are 0.1994 beyond 0 and 1.
    for (auto& [name, ease, time, value] : {
             Case{"smooth", Ease::Smooth, 0.25f, 0.15625f},
             {"smooth", Ease::Smooth, 1.5f, 1},
             {"quad", Ease::OutQuad, 0.5f, 0.75f},
             {"fading", Ease::FadingQuad, 0.5f, 0.75f},
             {"back out", Ease::BackOut, 0.773f, 1.1994f},
             {"back in", Ease::BackIn, 0.227f, -0.1994f},
             {"out back", Ease::OutBack(3), 0.5f, 1.25f},
             {"pulse", Ease::Pulse, 0.1f, 0.3125f},
             {"pulse", Ease::Pulse, 0.25f, 0.6745f},
             {"pulse", Ease::Pulse, 0.5f, 1},
         })
        EXPECT_NEAR(ease.At(time), value, 1e-3f) << name << " at " << time;
    for (auto& ease : {Ease::Linear, Ease::Smooth, Ease::InQuad, Ease::OutQuad, Ease::InOutQuad,
                       Ease::InCubic, Ease::OutCubic, Ease::InOutCubic, Ease::InSine, Ease::OutSine,
                       Ease::InOutSine, Ease::BackIn, Ease::BackOut, Ease::InBack(3), Ease::OutBack(3)}) {
        EXPECT_EQ(ease.At(0), 0);
        EXPECT_EQ(ease.At(1), 1);
    }
}

TEST_F(Tweens, CancelAllCallsBackAndSparesOtherKindsAndTheUncancellable)
{
    Tween started;
    auto move = VespinTween::MoveX(tile, 1, 1).SetOnCancel([&] { started = VespinTween::MoveZ(tile, 1, 1); });
    auto kept = VespinTween::MoveY(tile, 1, 1).SetNotCancellable();
    auto scale = VespinTween::Scale(tile, 2, 1);
    // Cancels what is there when it is called: the move along z that the callback starts meanwhile
    // survives.
    VespinTween::CancelAll(TweenKind::Move);
    EXPECT_FALSE(move.IsTweening());
    EXPECT_TRUE(started.IsTweening() && kept.IsTweening() && scale.IsTweening());
    VespinTween::CancelAll();
    EXPECT_FALSE(scale.IsTweening());
}

}  // namespace
}  // namespace lumidor
