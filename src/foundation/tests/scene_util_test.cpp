/*
 * Exercises the scene helpers inside an app that runs on a hand-set clock: delayed calls, copies
 * of children, sorting orders, fades, effects and waits for animations. A typical test starts
 * something, lets the app run for a stretch of simulated time and then looks at the objects. The
 * stretches end clearly before or after the moment of interest, because work is done frame by
 * frame.
 */
#include "foundation/scene_util.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/animator_util.h"
#include "foundation/test_helper.h"
#include "foundation/tests/report_lines.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/particles.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

struct Dot : Component {};

// Puts the real clock back even when a test leaves early, so the hand-set time does not leak into
// other tests.
struct ClockByHand {
    ClockByHand() { Clock::SetByHand(); }
    ~ClockByHand() { Clock::FollowMachine(); }
};

// Members are destroyed in reverse order, so the app ends while the clock is still set by hand.
// root refers into the app's scene and must therefore come after it.
struct SceneUtilTest : testing::Test {
    ClockByHand clock;  // first, since the app notes the time when it starts
    App app;
    SceneObject& root = app.Scene().Add("Root");
};

TEST_F(SceneUtilTest, DelayedCallsEndWithTheirObject)
{
    auto& owner = root.With<Dot>();
    std::string calls;
    // With the final true, a delay of zero runs the call on the spot. Without it, even a zero
    // delay waits until the app runs.
    DoAfterDelay(
        owner, 0, [&] { calls += "now "; }, true);
    EXPECT_EQ(calls, "now ");
    DoAfterDelay(owner, 0, [&] { calls += "soon "; });
    DoAfterDelay(owner, 0.5, [&] { calls += "later "; });
    DoAfterDelay(owner, 1.5, [&] { calls += "never "; });
    EXPECT_EQ(calls, "now ");
    app.RunFor(0.1);
    EXPECT_EQ(calls, "now soon ");
    app.RunFor(0.9);
    // One second has passed. The call due at 1.5 is dropped because its owner's object is switched
    // off, although the app runs on to 2.0.
    root.SetActive(false);
    app.RunFor(1);
    EXPECT_EQ(calls, "now soon later ");
}

TEST_F(SceneUtilTest, SetNumChildrenSwitchesAndCopies)
{
    for (bool active : {true, false, true, false}) {
        auto& dot = root.Build("Two dots, one object", [](SceneObject& o) { o.With<Dot>(), o.With<Dot>(); });
        dot.SetActive(active);
    }
    // The result has one Dot for each child, taken in child order whether the child was active or
    // not. The second Dot on an object is not counted, and the fourth child is kept.
    auto first = SetNumChildren<Dot>(root, 3);
    EXPECT_THAT(first, ElementsAre(root.Children()[0]->Get<Dot>(), root.Children()[1]->Get<Dot>(),
                                   root.Children()[2]->Get<Dot>()));
    EXPECT_EQ(root.Children().size(), 4u);
    // Two more children are made to reach six. Asking for zero afterwards returns nothing but
    // destroys none of them.
    EXPECT_EQ(SetNumChildren<Dot>(root, 6).size(), 6u);
    EXPECT_EQ(SetNumChildren<Dot>(root, 0).size(), 0u);
    EXPECT_EQ(root.Children().size(), 6u);
    // Without a single child there is nothing to copy from, hence the exception.
    EXPECT_THROW(SetNumChildren<Dot>(root.Add("Empty"), 1), std::out_of_range);
}

TEST_F(SceneUtilTest, SortingOrderOfTheWholeSubtree)
{
    auto& canvas = root.With<Canvas>(2);
    auto& image = root.Add("Key").With<Image>("tile");
    // The amount is added to each order, not assigned: the canvas goes from 2 to 5.
    AdjustSortingOrder(root, 3);
    EXPECT_EQ(canvas.order, 5);
    EXPECT_EQ(image.order, 3);
}

TEST_F(SceneUtilTest, FadesToExactlyTheEnd)
{
    auto& runner = app.Scene().Add("Runner").With<Dot>();
    auto fade = runner.StartRoutine(CrossFadeAlphaCo(&root, 0.21f, 1, 0.4f));
    // The group is fetched only after the fade has started, since the test adds none itself. The
    // starting alpha is already applied by then.
    auto* group = root.Get<Group>();
    EXPECT_FLOAT_EQ(group->alpha, 0.21f);
    app.RunFor(0.2);
    // Halfway through 0.4 seconds the alpha is (0.21 + 1) / 2 = 0.605; the margin allows for frame
    // steps. The end value is compared exactly, so the last step must not fall short of it or
    // overshoot.
    EXPECT_NEAR(group->alpha, 0.605f, 0.05f);
    app.RunFor(0.3);
    EXPECT_EQ(group->alpha, 1);
    EXPECT_FALSE(fade.IsRunning());

    // A fade of no length reaches its end value at once, without a frame.
    runner.StartRoutine(CrossFadeAlphaCo(&root, 1, 0, 0));
    EXPECT_EQ(group->alpha, 0);
    auto interrupted = runner.StartRoutine(CrossFadeAlphaCo(&root, 0, 1, 1));
    // The routine belongs to the runner, which lives on, so it has to notice by itself that its
    // target is gone.
    root.Destroy();
    app.RunFor(0.1);
    EXPECT_FALSE(interrupted.IsRunning());
}

TEST_F(SceneUtilTest, EffectsGoWhenTheyHaveEnded)
{
    auto& effect = root.Build(
        "Stars", [](SceneObject& o) { o.With<Particles>(Burst{.seconds = 0.5f, .secondsSpread = 0}); });
    // The copy must be active although its template is not. It lasts as long as its particles, 0.5
    // seconds without spread, so it exists at 0.4 and is gone at 0.6.
    effect.SetActive(false);
    Ref<SceneObject> copy = PlayTemplate(&effect, app.Scene());
    EXPECT_TRUE(copy->IsActive());
    app.RunFor(0.4);
    EXPECT_TRUE(copy);
    app.RunFor(0.2);
    EXPECT_FALSE(copy);
    EXPECT_EQ(PlayTemplate(nullptr, root), nullptr);
}

TEST_F(SceneUtilTest, WaitsForAnimationClips)
{
    auto& animator = root.With<Animator>(std::map<std::string, Clip>{{"Solve", {.seconds = 0.5f}}});
    auto solving = animator.StartRoutine(
        AnimatorUtil::PlayUntilFinishedCo(&animator, AnimatorUtil::BASE_LAYER, "Solve"));
    app.RunFor(0.4);
    EXPECT_TRUE(solving.IsRunning());
    app.RunFor(0.2);
    EXPECT_FALSE(solving.IsRunning());
    // An unknown clip ends the wait at once; otherwise the routine would wait for a state that
    // never comes.
    EXPECT_FALSE(
        animator
            .StartRoutine(AnimatorUtil::PlayUntilFinishedCo(&animator, AnimatorUtil::BASE_LAYER, "Unknown"))
            .IsRunning());
}

TEST_F(SceneUtilTest, LayersPlayTheirClipsSideBySide)
{
    using Clips = std::map<std::string, Clip>;
    auto& animator = root.With<Animator>(Clips{{"Walk", {.seconds = 1}}});
    auto& face = root.With<AnimatorLayer>("Face", Clips{{"Blink", {.seconds = 0.25f}}});
    auto started = animator.StartRoutine(AnimatorUtil::WaitForStateCo(animator, "Face", "Blink"));
    AnimatorUtil::Play(animator, AnimatorUtil::BASE_LAYER, "Walk");
    // Nothing has played Blink yet, so the waiting routine is still running after a quarter of a
    // second, while Walk is already moving on the base layer.
    app.RunFor(0.25);
    EXPECT_TRUE(started.IsRunning());
    auto blinking = animator.StartRoutine(AnimatorUtil::PlayUntilFinishedCo(animator, "Face", "Blink"));
    app.RunFor(0.35);
    EXPECT_FALSE(started.IsRunning() || blinking.IsRunning());
    EXPECT_EQ(face.Current(), "Blink");
    // Walk has run for 0.25 + 0.35 = 0.6 of its one second, undisturbed by the clip on the other
    // layer.
    EXPECT_NEAR(animator.Progress(), 0.6f, 0.03f);

    ReportLines log;
    // A missing layer and a missing state each leave two lines, an error and a warning, and do not
    // throw.
    AnimatorUtil::Play(animator, "Arms", "Walk");
    AnimatorUtil::Play(animator, "Face", "Walk");
    EXPECT_THAT(
        log,
        ElementsAre("error: Cannot find layer Arms at " + root.Path(), "warning: Root has no layer Arms",
                    "error: No state Walk in Face at " + root.Path(), "warning: Root has no state Walk"));
}

TEST_F(SceneUtilTest, OnlyDevelopersStepThroughTestPositions)
{
    std::string played;
    // The flag is passed as a type so that it can serve as a template argument. Both helpers sit
    // on the same object and listen to the same letter.
    auto add = [&]<bool isDevelopment>(std::bool_constant<isDevelopment>) -> auto&
    {
        auto& helper = root.With<TestHelper<char, isDevelopment>>(TestHelperSet<char>{{'a', 'b'}});
        helper.Initialize([&](char position) { played += position; }, 't');
        return helper;
    };
    auto& developers = add(std::true_type());
    auto& players = add(std::false_type());
    EXPECT_EQ(developers.TryGetCurrentTestData(), nullptr);
    // Each press needs one frame with the letter down and one with it up, or it would not count as
    // a new press. Three presses play a, b and, after wrapping round, a.
    for (int i = 0; i < 3; ++i) {
        Input::LetterDown('t');
        app.RunFrame();
        Input::LetterUp('t');
        app.RunFrame();
    }
    // Setting the index from outside plays that position too, which adds the final b. The helper
    // for players adds nothing to the text and has no current data.
    developers.currentTestIndex = players.currentTestIndex = 1;
    app.RunFor(0.1);
    EXPECT_EQ(played, "abab");
    EXPECT_EQ(*developers.TryGetCurrentTestData(), 'b');
    EXPECT_EQ(players.TryGetCurrentTestData(), nullptr);
}

TEST_F(SceneUtilTest, AnEmitterGoesOnAfterAFade)
{
    auto& emitter = root.Add("Sparks").With<Particles>(Burst{.rate = 30});
    root.With<Dot>().StartRoutine(CrossFadeAlphaCo(root, 0, 1, 0.4f));
    // One second into a fade of two, the alpha is halfway from 1 to 0.5, at 0.75.
    CrossFadeAlpha(emitter, 1, 0.5f, 2);
    app.RunFor(1);
    EXPECT_TRUE(emitter.IsPlaying());
    EXPECT_NEAR(emitter.alpha, 0.75f, 0.02f);
}

TEST_F(SceneUtilTest, OnlyThePopupLayerIsLifted)
{
    root.With<Canvas>(3).layer = SortingLayer::Popups;
    auto& lifted = root.Add("Lifted").With<SortingGroup>(5, SortingLayer::Popups);
    auto& plain = root.Add("Plain").With<SortingGroup>(5);
    // The group keeps its distance to the canvas: 10 + (5 - 3) = 12, which is also the value
    // returned. The plain group is not on the popup layer and keeps its 5.
    EXPECT_EQ(UpdateLayerOrder(root, 10), 12);
    EXPECT_EQ(lifted.order, 12);
    EXPECT_EQ(plain.order, 5);
}

}  // namespace
}  // namespace lumidor
