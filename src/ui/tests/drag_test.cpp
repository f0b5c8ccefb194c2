/*
 * Plays simulated fingers to a drag manager, frame by frame, and compares what it hands to its
 * callback with an expected log. Frame() runs the app for one frame and then has the manager check
 * the touches through one of its two forms, as `second` says. The callback logs finger, x and
 * phase number and answers whether it accepts the touch. Take() returns the log and empties it, so
 * that an expectation sees just what came since the last one.
 */
#include "platform/input/pointer.h"
#include "ui/tests/ui_test.h"
#include "ui/touch/drag_manager.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct Drags : UiTest {
    void Frame()
    {
        app->RunFrame();
        auto note = [this](const Touch& touch) {
            // The suffix is read while the callback runs, so the touch that starts a drag is
            // logged without it and later ones of the same drag with it.
            seen.push_back(Format("{0}:{1} {2}", touch.finger, touch.position.x, int(touch.phase)) +
                           (drags.AlreadyDragging() ? " dragged" : ""));
            // At the default of 0 this accepts finger 0 and up; at 1 it declines finger 0.
            return touch.finger >= firstAccepted;
        };
        if (second)
            drags.CheckForTouch2(note, alsoDown);
        else
            drags.CheckForTouch(note, alsoDown);
    }
    std::vector<std::string> Take() { return std::exchange(seen, {}); }

    DragManager drags;
    std::vector<std::string> seen;
    int firstAccepted = 0;
    bool second = false, alsoDown = false;
    // Collects reports while the test runs; an empty list at the end shows that the manager had
    // nothing to complain about.
    ReportLines lines;
};

TEST_F(Drags, OneFingerIsHandedOnFromPressToLift)
{
    Input::Press(0, {100, 5});
    Frame();
    Input::Move(0, {150, 5});
    Frame();
    Frame();
    Input::Lift(0);
    Frame();
    // Press, move, rest and lift come out as phases 0, 1, 2 and 3. The lift still belongs to the
    // drag, which is over once it was handed on.
    EXPECT_THAT(Take(), ElementsAre("0:100 0", "0:150 1 dragged", "0:150 2 dragged", "0:150 3 dragged"));
    EXPECT_FALSE(drags.AlreadyDragging());
    Frame();
    EXPECT_THAT(seen, IsEmpty());
    EXPECT_THAT(lines, IsEmpty());
}

TEST_F(Drags, TheFirstAcceptedOfTwoTouchesIsDragged)
{
    firstAccepted = 1;
    Input::Press(0, {100, 5});
    Input::Press(1, {900, 5});
    Frame();
    Frame();
    // Finger 0 is offered first and declined, so finger 1 is offered in the same frame. From then
    // on finger 0 is not asked about again.
    EXPECT_THAT(Take(), ElementsAre("0:100 0", "1:900 0", "1:900 2 dragged"));

    // The one that was declined starts a drag later only when fingers that are down may.
    drags.EndAnyDrag();
    // Finger 0 would be accepted now, but it is resting and not newly pressed, so nothing is
    // offered until `alsoDown` is set.
    firstAccepted = 0;
    Frame();
    EXPECT_THAT(Take(), IsEmpty());
    alsoDown = true;
    Frame();
    EXPECT_THAT(Take(), ElementsAre("0:100 2"));
    EXPECT_TRUE(drags.AlreadyDragging());
    EXPECT_THAT(lines, IsEmpty());
}

TEST_F(Drags, OtherFingersComeAndGo)
{
    Input::Press(0, {100, 5});
    Frame();
    Frame();
    Input::Press(1, {900, 5});
    Frame();
    Input::Lift(1);
    Frame();
    Frame();
    Take();
    Input::Press(1, {900, 5});
    Frame();
    // Finger 1 pressed, lifted and pressed again while finger 0 was dragged, and none of that
    // reaches the callback.
    EXPECT_THAT(Take(), ElementsAre("0:100 2 dragged"));
    Input::Lift(0);
    Frame();
    // The second frame shows that finger 1, still down, does not inherit the drag after finger 0's
    // end.
    Frame();
    EXPECT_THAT(Take(), ElementsAre("0:100 3 dragged"));
    EXPECT_FALSE(drags.AlreadyDragging());
    EXPECT_THAT(lines, IsEmpty());
}

TEST_F(Drags, ANearerFingerTakesOver)
{
    Input::Press(0, {100, 5});
    Frame();
    Frame();
    Input::Move(0, {500, 5});
    Input::Press(1, {110, 5});
    Frame();
    // The drag follows the touch nearest to its last place, x 100: finger 1 at 110 is 10 away,
    // finger 0 at 500 is 400 away. The finger's number does not decide.
    EXPECT_THAT(Take(), ElementsAre("0:100 0", "0:100 2 dragged", "1:110 0 dragged"));
}

TEST_F(Drags, APauseEndsTheDrag)
{
    for (bool form : {false, true}) {
        second = form;
        Input::Press(0, {100, 5});
        Frame();
        Frame();
        Take();
        drags.GameIsAboutToPause();
        Frame();
        // The first form repeats the last touch, the second hands on a cancelled one at x 0.
        // Either way the callback hears once more before the drag ends.
        EXPECT_THAT(Take(), ElementsAre(form ? "0:0 4 dragged" : "0:100 2 dragged"));
        EXPECT_FALSE(drags.AlreadyDragging());
        // Without the lift the second round would begin with the finger already down.
        Input::Lift(0);
        Frame();
    }
    EXPECT_THAT(lines, IsEmpty());
}

TEST_F(Drags, APauseBeforeTheFirstCheckIsNoPressInTheCorner)
{
    Input::Press(0, {100, 5});
    Frame();
    drags.GameIsAboutToPause();
    Frame();
    // No check has followed the press yet, so the press itself is repeated at its own x of 100,
    // not at 0.
    EXPECT_THAT(Take(), ElementsAre("0:100 0", "0:100 0 dragged"));
    EXPECT_FALSE(drags.AlreadyDragging());
}

// Two fingers are down and the dragged one is gone without an end, because frames were missed.
TEST_F(Drags, ALostFingerIsNoNewPress)
{
    second = true;
    Input::Press(0, {100, 5});
    Input::Press(1, {900, 5});
    Frame();
    Frame();
    Take();
    Input::Lift(0);
    // These frames pass without a check by the manager, so it does not see the lift of finger 0.
    app->RunFor(0.1);
    Frame();
    EXPECT_THAT(Take(), ElementsAre("0:0 4 dragged"));
    EXPECT_FALSE(drags.AlreadyDragging());
    EXPECT_THAT(lines, ElementsAre(HasSubstr("Missed a frame")));
}

TEST_F(Drags, ATouchCanBeIgnored)
{
    drags.IgnoreNextTouch = true;
    Input::Press(0, {100, 5});
    Frame();
    EXPECT_FALSE(drags.IgnoreNextTouch);
    Input::Press(1, {900, 5});
    Frame();
    // The ignored press used up the flag, so finger 1 is handed on. Finger 0 is still down but is
    // not offered later.
    EXPECT_THAT(Take(), ElementsAre("1:900 0"));
    drags.EndAnyDrag();

    // No new press follows here; the end of finger 0 is enough to clear the flag.
    drags.IgnoreNextTouch = true;
    Input::Lift(0);
    Frame();
    EXPECT_FALSE(drags.IgnoreNextTouch) << "the touch to be ignored is over";
}

TEST_F(Drags, CancelledByTheSystem)
{
    Input::Press(0, {100, 5});
    app->RunFrame();
    DragTracker drag(Input::Touches()[0]);
    app->RunFrame();
    Touch touch;
    EXPECT_TRUE(drag.IsStillDragging(touch));
    Input::CancelAll();
    app->RunFrame();
    // The touch is filled in even when the answer is no, so the caller can read the phase that
    // ended the drag.
    EXPECT_FALSE(drag.IsStillDragging(touch));
    EXPECT_TRUE(drag.WasCanceled());
    EXPECT_EQ(touch.phase, TouchPhase::Canceled);
    EXPECT_EQ(drag.LastPosition(), Vec2(100, 5));
}

TEST_F(Drags, WhatLiesUnderATouch)
{
    auto& panel = canvas->Add("Panel", {.size = {500, 500}});
    auto& button = panel.Add("Button", {.size = {100, 100}});
    button.With<TouchBlocker>();
    auto& veil = canvas->Add("Veil", {.at = {40, 0}, .size = {50, 50}});
    veil.With<TouchBlocker>();
    SceneObject* none = nullptr;
    app->RunFrame();

    // From the centre, the button reaches from -50 to 50 and the veil from 15 to 65. At 40 a touch
    // is on both, at 0 on the button alone.
    Touch covered{.position = Screen::Size() * 0.5f + Vec2(40, 0)}, open{.position = Screen::Size() * 0.5f};
    Touch beside{.position = Screen::Size() * 0.5f + Vec2(200, 0)};
    EXPECT_TRUE(TouchExtensions::IsOver(covered, none, panel));
    EXPECT_FALSE(TouchExtensions::IsHittingFirstly(covered, panel));
    // The button is hit first and counts as part of its panel; one match among the given objects
    // is enough, and the null one in the other calls is passed over.
    EXPECT_TRUE(TouchExtensions::IsHittingFirstly(open, veil, panel));
    EXPECT_FALSE(TouchExtensions::IsOver(open, none, veil));
    EXPECT_TRUE(TouchExtensions::IsOverUI(open));
    // At 200 the touch is on the panel, which reaches to 250, but the panel has no TouchBlocker
    // and so does not count as UI.
    EXPECT_FALSE(TouchExtensions::IsOverUI(beside));
    EXPECT_EQ(TouchExtensions::AsString({{.finger = 1, .position = {3, 4}, .phase = TouchPhase::Ended}}),
              "[finger:1, pos:[3,4], phase:Ended]");
}

}  // namespace
}  // namespace lumidor
