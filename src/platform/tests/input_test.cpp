/*
 * Checks how presses, moves and lifts turn into touches with one phase per frame, and how these
 * reach components as pointer and drag events. Input is handed in between frames and takes effect
 * when app.RunFrame is called, so the number and place of those calls matter in every test.
 * Touching supplies the app and a clock moved by hand. Widgets adds two overlapping squares whose
 * handlers write to one shared list, and Gesture plays a whole touch and returns that list.
 */
#include <gtest/gtest.h>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "platform/input/double_click.h"
#include "platform/input/pointer.h"
#include "platform/input/touch.h"

namespace lumidor {
namespace {

using Lines = std::vector<std::string>;

struct Touching : testing::Test {
    Touching() { Clock::SetByHand(); }
    // The clock is global, so the manual setting would carry over into later tests if it were not
    // undone.
    ~Touching() override { Clock::FollowMachine(); }
    App app;
};

// Press, move and lift all arrive before the first frame, yet the touch must be seen for two: a
// quick tap may not vanish. The move gets no phase of its own, and the two extra frames show that
// nothing follows.
TEST_F(Touching, EveryFingerHasOneFrameOfBeginningAndOneOfEnd)
{
    Input::Press(7, {10, 10});
    Input::Move(7, {20, 10});
    Input::Lift(7);
    std::vector<std::pair<int, TouchPhase>> phases;
    for (int frame = 0; frame < 4; ++frame) {
        app.RunFrame();
        for (auto& touch : Input::Touches()) phases.emplace_back(touch.finger, touch.phase);
    }
    EXPECT_EQ(phases,
              (std::vector<std::pair<int, TouchPhase>>{{0, TouchPhase::Began}, {0, TouchPhase::Ended}}));
}

// No lift comes between the presses, so the second one has to end the first touch. The four phases
// take one frame each, and the surplus lift adds nothing.
TEST_F(Touching, ASecondPressEndsTheTouchBeforeIt)
{
    Input::Press(0, {10, 10});
    Input::Press(0, {20, 10});
    Input::Lift(0);
    Input::Lift(0);
    std::vector<TouchPhase> phases;
    for (int frame = 0; frame < 6; ++frame) {
        app.RunFrame();
        for (auto& touch : Input::Touches()) phases.push_back(touch.phase);
    }
    using enum TouchPhase;
    EXPECT_EQ(phases, (std::vector{Began, Ended, Began, Ended}));
}

// Device finger 5 becomes touch 0 and finger 6 becomes touch 1. Once 5 is gone, finger 9 takes
// number 0, while finger 6 keeps number 1.
TEST_F(Touching, FingersTakeTheLowestFreeNumberAndPausesCancelThem)
{
    Input::Press(5, {});
    Input::Press(6, {});
    app.RunFrame();
    Input::Lift(5);
    // One frame reports the lifted finger as Ended and the next drops it; only then is its number
    // free again.
    app.RunFrame();
    app.RunFrame();
    Input::Press(9, {});
    app.RunFrame();
    ASSERT_NE(Input::Find(0), nullptr);
    EXPECT_EQ(Input::Find(0)->phase, TouchPhase::Began);
    EXPECT_EQ(Input::Find(1)->phase, TouchPhase::Stationary);
    // Finger 6 is still down when the pause comes. It gets one frame as Canceled, so that handlers
    // can let go, and then disappears without a lift.
    app.SetPaused(true);
    app.RunFrame();
    ASSERT_NE(Input::Find(1), nullptr);
    EXPECT_EQ(Input::Find(1)->phase, TouchPhase::Canceled);
    app.RunFrame();
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(Touching, AMouseHeldWhileAnotherWindowComesToTheFrontGoesOn)
{
    // Every call runs a frame, so each expectation below stands for exactly one frame.
    auto phases = [&] {
        app.RunFrame();
        std::vector<TouchPhase> phases;
        for (auto& touch : Input::Touches()) phases.push_back(touch.phase);
        return phases;
    };
    using enum TouchPhase;
    Input::Press(Input::mouse, {});
    Input::Press(0, {});
    EXPECT_EQ(phases(), (std::vector{Began, Began}));
    Input::CancelTouchScreen();
    EXPECT_EQ(phases(), (std::vector{Stationary, Canceled}));
    // Finger 0 was cancelled, so its move is dropped and only the mouse reports Moved.
    Input::Move(0, {10, 10});
    Input::Move(Input::mouse, {10, 10});
    EXPECT_EQ(phases(), (std::vector{Moved}));
    Input::CancelMouse();
    EXPECT_EQ(phases(), (std::vector{Canceled}));
}

// Holds a reference to the caller's list, which must outlive it. Several widgets share one list,
// so the order of calls across them can be checked too.
struct Widget : Component, PressHandler {
    Lines& seen;
    explicit Widget(Lines& seen) : seen(seen) {}
    void OnPointerDown(const PointerEvent&) override { seen.push_back(object.name + " down"); }
    void OnPointerUp(const PointerEvent&) override { seen.push_back(object.name + " up"); }
    void OnPointerClick(const PointerEvent&) override { seen.push_back(object.name + " click"); }
    void OnPointerExit(const PointerEvent&) override { seen.push_back(object.name + " exit"); }
};
struct Pulled : Component, DragHandler {
    Lines& seen;
    explicit Pulled(Lines& seen) : seen(seen) {}
    void OnBeginDrag(const PointerEvent&) override { seen.push_back("drag"); }
    void OnEndDrag(const PointerEvent&) override { seen.push_back("end drag"); }
};

struct Widgets : Touching {
    Lines seen;
    SceneObject* canvas = nullptr;
    Widgets()
    {
        app.Scene().Add("Camera").With<Camera>();
        canvas = &app.Scene().Add("Canvas");
        canvas->With<Canvas>();
        canvas->Add("Lower", {.size = {300, 300}}).With<Widget>(seen);
        // Lower spans x from -150 to 150 and Upper from 50 to 350, so they overlap between 50 and
        // 150. A tap at 100 hits both and one at -100 only Lower.
        canvas->Add("Upper", {.at = {200, 0}, .size = {300, 300}}).With<Widget>(seen);
        app.RunFrame();
    }
    // Takes places relative to the middle of the screen. Press, move and lift get a frame each, so
    // the handlers see them one after the other; with equal places no move is sent at all. The
    // returned list is a copy, which the next gesture can't clear.
    Lines Gesture(Vec2 from, Vec2 to)
    {
        seen.clear();
        Vec2 centre = Screen::Size() * 0.5f;
        Input::Press(0, centre + from);
        app.RunFrame();
        if (to != from) Input::Move(0, centre + to);
        app.RunFrame();
        Input::Lift(0);
        app.RunFrame();
        return seen;
    }
};

TEST_F(Widgets, TheTopmostGetsTheTap)
{
    EXPECT_EQ(Gesture({100, 0}, {100, 0}), (Lines{"Upper down", "Upper up", "Upper click", "Upper exit"}));
    EXPECT_EQ(Gesture({-100, 0}, {-100, 0}), (Lines{"Lower down", "Lower up", "Lower click", "Lower exit"}));
    // The finger leaves the square before it lifts, so exit comes ahead of up and there is no
    // click.
    EXPECT_EQ(Gesture({-100, 0}, {-100, 600}), (Lines{"Lower down", "Lower exit", "Lower up"}));
    EXPECT_EQ(Gesture({0, 900}, {0, 900}), Lines{});

    canvas->Add("Veil", {.anchor = Anchors::Fill}).With<TouchBlocker>();
    EXPECT_EQ(Gesture({100, 0}, {100, 0}), Lines{});
}

TEST_F(Widgets, PullingWhatLiesAroundAButtonEndsItsPress)
{
    auto& list = canvas->Add("List", {.anchor = Anchors::Fill});
    list.With<Pulled>(seen);
    list.Add("Row", {.size = {900, 900}}).With<Widget>(seen);
    // Row doesn't handle drags, so its parent List takes over once the finger has moved far
    // enough: 200 is enough and 2 is not. Row is then released without a click.
    EXPECT_EQ(Gesture({0, 0}, {0, 200}), (Lines{"Row down", "drag", "Row up", "Row exit", "end drag"}));
    EXPECT_EQ(Gesture({0, 0}, {0, 2}), (Lines{"Row down", "Row up", "Row click", "Row exit"}));
}

// After EndDoubleClick, a tap close to the last one is swallowed: 104 against 100. The four lines
// expected elsewhere are down, up, click and exit, that is, a complete tap.
TEST_F(Widgets, ADoubleClickReachesNothingThatCameInBetween)
{
    Lines click{"Upper down", "Upper up", "Upper click", "Upper exit"};
    EXPECT_EQ(Gesture({100, 0}, {100, 0}), click);
    EXPECT_EQ(Gesture({100, 0}, {100, 0}), click);
    EndDoubleClick();
    EXPECT_EQ(Gesture({104, 0}, {104, 0}), Lines{});
    EXPECT_EQ(Gesture({-100, 0}, {-100, 0}).size(), 4) << "a click elsewhere is meant";
    EndDoubleClick();
    // The place is the same as that of the tap before, so only the 0.4 seconds that have passed
    // can let this one through.
    app.RunFor(0.4);
    EXPECT_EQ(Gesture({-100, 0}, {-100, 0}).size(), 4) << "and so is a later one";
}

}  // namespace
}  // namespace lumidor
