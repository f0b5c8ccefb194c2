/*
 * Checks the opening and closing of a popup: where the motion starts and rests, which callbacks
 * are called, and when the object is switched off. The clock is set by hand, so a test can stop in
 * the middle of a motion. Callbacks add words to a text, count or fail the test, which shows their
 * order and which of them are dropped.
 */
#include "framework/transition.h"

#include <gtest/gtest.h>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/draw/canvas.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"
#include "platform/sound/sounds.h"

namespace lumidor {
namespace {

struct Transitions : testing::Test {
    Transitions()
    {
        Clock::SetByHand();
        Sounds::Provide("open", 0.1);
        // Empties the list of played sounds, so that the one counted later comes from the test
        // itself.
        Mixer::TakePlayed();
        popup.With<Shape>(Tint(), 20.f);
        popup.Add("Title");
    }
    ~Transitions() override
    {
        Sounds::ForgetProvided();
        Clock::FollowMachine();
    }
    App app;
    SceneObject& popup = app.Scene().Add("Popup", {.at = {10, 20}, .scale = 2, .active = false});
};

// Grows and slides in, fades away after a while.
WTransition::Look Example()
{
    // The last pairs are delay and duration: the growth ends at 0.2 s, the slide at 0.1 + 0.3 =
    // 0.4 s, and the fade at 0.6 s.
    return {.entry = {.scale = {{{1, 1, 1}, {0, 0.2f}}}, .movement = {{{0, -100}, {}, {0.1f, 0.3f}}}},
            .exit = {.opacity = {{0, {0.3f, 0.3f}}}}};
}

TEST_F(Transitions, GoToTheirRestAndAwayAgain)
{
    auto& transition = popup.With<WTransition>(Example());
    std::string seen;
    EXPECT_FLOAT_EQ(transition.entryAnimation.TotalAnimationTime(), 0.4f);
    transition.entryAnimation.sound = {{.sound = {"open"}}};
    transition.entryAnimation.animationFinishedEvent.AddRuntimeListener([&] { seen += "event "; });

    transition.Appear([&] { seen += "here "; });
    transition.Appear([&] { seen += "never "; });
    EXPECT_TRUE(popup.IsActive());
    // The rest position (10, 20) plus the starting offset (0, -100).
    EXPECT_EQ(popup.At(), (Vec3{10, -80}));
    EXPECT_EQ(popup.Scale().x, 1);
    EXPECT_EQ(Mixer::TakePlayed().size(), 1u);
    app.RunFor(0.5);
    EXPECT_EQ(popup.At(), (Vec3{10, 20}));
    EXPECT_EQ(popup.Scale().x, 2);
    EXPECT_EQ(seen, "event here ");

    Disappear(popup, [&] { seen += popup.IsActive() ? "gone" : "late"; });
    app.RunFor(0.5);
    EXPECT_LT(popup.Get<Group>()->alpha, 1);  // with all that hangs below
    EXPECT_TRUE(popup.IsActive());
    app.RunFor(0.2);
    EXPECT_FALSE(popup.IsActive());
    EXPECT_EQ(seen, "event here gone");

    Disappear(popup, [&] { seen = "never"; });
    // Reopening at once drops the closing together with its callback, so seen gains nothing but
    // the event.
    Appear(popup);
    EXPECT_EQ(popup.Get<Group>()->alpha, 1);
    app.RunFor(1);
    EXPECT_EQ(seen,
              "event here gone"
              "event ");
}

TEST_F(Transitions, ClosedWhileOpeningEndsClosed)
{
    auto& transition = popup.With<WTransition>(Looks::Pop());
    transition.Appear([] { FAIL(); });
    app.RunFor(0.1);
    transition.Disappear();
    app.RunFor(0.1);
    transition.Disappear([] { FAIL(); });
    app.RunFor(0.3);
    EXPECT_FALSE(popup.IsActive());
    transition.Appear();
    app.RunFor(0.4);
    // The first opening was cut off at 0.1 s, yet the popup comes back to its full size: the rest
    // scale must not be taken from a half-way state.
    EXPECT_EQ(popup.Scale(), (Vec3{2, 2, 2}));
    EXPECT_EQ(popup.Get<Group>()->alpha, 1);
    popup.SetActive(false);
    EXPECT_FALSE(transition.isAppearing);
}

// Without game time the motion goes on; only the older kind also comes to its end.
TEST_F(Transitions, EndInGameTimeOrWithTheMotion)
{
    auto& older = app.Scene().Add("Older");
    popup.SetActive(true);
    popup.With<WTransition>(Looks::Fade());
    older.With<Rivezuruvov>(Looks::Fade());
    Time::SetScale(0);
    Disappear(popup);
    older.Get<Rivezuruvov>()->Scompari();
    app.RunFor(1);
    EXPECT_EQ(popup.Get<Group>()->alpha, 0);
    EXPECT_TRUE(popup.IsActive());
    EXPECT_FALSE(older.IsActive());
    // Lets the end that waits for game time arrive, and leaves the scale at 1 for later tests.
    Time::SetScale(1);
    app.RunFor(0.3);
    EXPECT_FALSE(popup.IsActive());
}

TEST_F(Transitions, PlainObjectsAreSwitchedAtOnce)
{
    int called = 0;
    Appear(popup, [&] { ++called; });
    EXPECT_TRUE(popup.IsActive());
    Disappear(popup, [&] { ++called; });
    EXPECT_FALSE(popup.IsActive());
    EXPECT_EQ(called, 2);
}

}  // namespace
}  // namespace lumidor
