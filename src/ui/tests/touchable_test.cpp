/*
 * Moves fingers over a board and compares the names of the events it sends, in their order, with
 * the expected sequence. The fixture hooks a listener to the events, and each of them adds its
 * name to one string that the tests read and empty. Put and Lift give the app time after each
 * step, so the order in the string is the order in which the board noticed things. The tests go
 * from one finger through two to touches that are cancelled, blocked, lost or made by code.
 */
#include "ui/touch/older_touchable.h"

#include "platform/input/pointer.h"
#include "platform/physics/body.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

using testing::HasSubstr;

// A board of 400 x 400 pixels in the middle of the screen. Positions are pixels from its centre.
struct Touchables : UiTest {
    Touchables() : board(&canvas->Add("Board", {.size = {400, 400}})), touchable(&board->With<Touchable>())
    {
        auto& events = touchable->touchEvents;
        Note(events.onPress, "press");
        Note(events.onEnter, "enter");
        Note(events.onExit, "exit");
        Note(events.onRelease, "release");
        Note(events.onBeginDrag, "begin-drag");
        Note(events.onTap, "tap");
        Note(events.onLongPress, "long");
        Note(events.onSwipe, "swipe");
        Note(events.onCancel, "cancel");
        auto& gestures = touchable->gestureEvents;
        Note(gestures.onGestureBegin, "two");
        Note(gestures.onPinchBegin, "pinch");
        Note(gestures.onPanBegin, "pan");
        Note(gestures.onRotateBegin, "rotate");
        Note(gestures.onGestureEnd, "one");
        Note(gestures.onGestureCancel, "two-cancelled");
    }
    // The app has to go before the members do: the listeners still write to seen while the touches
    // are cancelled, and a base class is destroyed only after the members of the derived one.
    ~Touchables() override { app.reset(); }  // which cancels what is still down
    template<class T>
    void Note(Event<T>& event, std::string name)
    {
        event.Add([this, name](T) { seen += name + " "; });
    }
    void Put(int finger, Vec2 at, double seconds = 0.05)
    {
        Vec2 screen = Screen::Size() * 0.5f + at;
        // A finger that is already down is moved, any other is pressed.
        Input::Find(finger) ? Input::Move(finger, screen) : Input::Press(finger, screen);
        app->RunFor(seconds);
    }
    void Lift(int finger)
    {
        Input::Lift(finger);
        app->RunFor(0.05);
    }
    // Through the points, 0.05 s each.
    std::string Draw(const std::vector<Vec2>& way, double hold = 0)
    {
        for (Vec2 at : way) Put(0, at);
        app->RunFor(hold);
        Lift(0);
        // A rest, so that the next drawing isn't taken for the second half of a double tap.
        app->RunFor(1);
        return std::exchange(seen, "");
    }

    SceneObject* board;
    Touchable* touchable;
    std::string seen;
};

TEST_F(Touchables, OneFinger)
{
    struct Case {
        std::vector<Vec2> way;
        double hold;
        std::string expected;
    };
    // The board reaches 200 from its centre, so 300 is beside it. A finger that lands there and
    // slides in only enters, without a press. A drag that rests before the lift is no swipe, and
    // one that has moved is no long press.
    std::vector<Case> cases{
        {{{0, 0}}, 0, "enter press release tap "},
        {{{0, 0}}, 0.6, "enter press long release "},
        {{{0, 0}, {100, 0}}, 0.6, "enter press begin-drag release "},
        {{{0, 0}, {100, 0}}, 0, "enter press begin-drag swipe release "},
        {{{0, 0}, {300, 0}, {0, 0}}, 0.5, "enter press exit begin-drag enter release "},
        {{{300, 0}, {0, 0}}, 0, "enter "},
        {{{300, 0}}, 0, ""},
    };
    // The table has to hold both for the plain widget and for one with a collider.
    for (bool collider : {false, true}) {
        if (collider) board->With<BoxCollider>(Vec2(400, 400));
        for (auto& [way, hold, expected] : cases) EXPECT_EQ(Draw(way, hold), expected);
    }
    // The switches add up: none is set back before the next expectation.
    touchable->onPressNotCallOnEnter = true;
    EXPECT_EQ(Draw({{0, 0}}), "press release tap ");
    touchable->onEnterCountsAsPressed = true;
    EXPECT_EQ(Draw({{300, 0}, {0, 0}}, 0.5), "enter begin-drag release ");
    touchable->dontRequirePressesToBeOnSceneObject = true;
    EXPECT_EQ(Draw({{300, 0}}), "press release tap ");
}

TEST_F(Touchables, WhereTheFingerIs)
{
    // Turned by 90 degrees, the board sees the screen offset (x, y) as (y, -x), so {100, 50}
    // becomes {50, -100}.
    board->SetTurn(90);
    Vec3 first, last, released;
    touchable->touchEvents.onPress.Add([&](WTouch& touch) { first = board->ToLocal(touch.positionWorld); });
    touchable->touchEvents.onKeep.Add([&](WTouch& touch) { last = board->ToLocal(touch.positionWorld); });
    touchable->touchEvents.onRelease.Add(
        [&](WTouch& touch) { released = board->ToLocal(touch.positionWorld); });
    Put(0, {100, 50});
    EXPECT_NEAR(Distance(first, {50, -100, 0}), 0, 0.1);
    Put(0, {150, 50});
    Put(0, {500, 50});
    EXPECT_NEAR(Distance(last, {50, -150, 0}), 0, 0.1) << "it stays where the finger left the board";
    // Move and lift without a frame between them, so the release itself has to take up the new
    // position.
    Input::Move(0, Screen::Size() * 0.5f + Vec2{100, 0});
    Lift(0);
    EXPECT_NEAR(Distance(released, {0, -100, 0}), 0, 0.1) << "a quick finger lifts in the frame of its move";

    touchable->runOnPhysicsStep = true;
    for (int frame = 0; frame < 6; ++frame) {  // one of them has no physics step
        Put(0, {0, 0});
        Input::Move(0, Screen::Size() * 0.5f + Vec2{100, 0});
        app->RunFrame();
        // Filled with the expected value beforehand: a release that never comes passes, one at a
        // wrong place fails.
        released = {0, -100, 0};  // a release can be missed
        Lift(0);
        EXPECT_NEAR(Distance(released, {0, -100, 0}), 0, 0.1) << frame;
    }
}

TEST_F(Touchables, ASecondTapIsADoubleTapForWhoListens)
{
    auto tapTwice = [&] {
        for (int i = 0; i < 2; ++i) {
            Put(0, {0, 0});
            Lift(0);
        }
        app->RunFor(1);
        return std::exchange(seen, "");
    };
    EXPECT_EQ(tapTwice(), "enter press release tap enter press release tap ");
    // Merely having a listener changes the result: the second tap is now reported as double
    // instead of tap.
    Note(touchable->touchEvents.onDoubleTap, "double");
    EXPECT_EQ(tapTwice(), "enter press release tap enter press release double ");
    // Repeated to show that a finished double tap leaves nothing behind.
    EXPECT_EQ(tapTwice(), "enter press release tap enter press release double ");
}

TEST_F(Touchables, TwoFingers)
{
    for (bool onlyOne : {false, true}) {
        touchable->allowOnlyOneGestureAtATime = onlyOne;
        Put(0, {-50, 0});
        Put(1, {50, 0});
        Put(2, {0, 50});
        EXPECT_EQ(std::exchange(seen, ""), "enter press enter press two ") << "a third finger is ignored";
        // The distance between the two fingers grows from 100 to 200, which is a pinch.
        Put(1, {150, 0});
        EXPECT_THAT(seen, HasSubstr("pinch "));
        // The line between the fingers turns by about 37 degrees. This counts as a rotation only
        // if it may run beside the pinch.
        Put(1, {150, 150});
        EXPECT_EQ(seen.find("rotate") == std::string::npos, onlyOne) << seen;
        for (int finger : {2, 1, 0}) Lift(finger);
        EXPECT_THAT(seen, HasSubstr("one "));
        app->RunFor(1);
        seen.clear();
    }
}

TEST_F(Touchables, SwitchingOffCancels)
{
    Put(0, {-50, 0});
    Put(1, {50, 0});
    seen.clear();
    board->SetActive(false);
    // The fingers end one after the other: the first cancel leaves one finger and so ends the
    // gesture, the second cancels what remains.
    EXPECT_EQ(seen, "cancel one cancel two-cancelled ");
}

TEST_F(Touchables, AListenerMayEndTheTouchOrTheObject)
{
    // The touch ends inside its own event, and the finger's later moves and its lift bring nothing
    // more.
    auto id = touchable->touchEvents.onKeep.Add([&](WTouch& touch) { touchable->CancellaTocco(&touch); });
    EXPECT_EQ(Draw({{0, 0}, {100, 0}}), "enter press cancel ");
    touchable->touchEvents.onKeep.Remove(id);
    // Comes last because board and touchable refer to destroyed objects afterwards. The listeners
    // still hear the cancel.
    touchable->touchEvents.onBeginDrag.Add([&](WTouch&) { board->Destroy(); });
    EXPECT_EQ(Draw({{0, 0}, {100, 0}}), "enter press begin-drag cancel ");
}

TEST_F(Touchables, WidgetsAboveTakeTheTouch)
{
    // Covers 50 to each side of the centre, so a finger at 100 is beside it and still on the
    // board.
    canvas->Add("Popup", {.size = {100, 100}}).With<TouchBlocker>();
    EXPECT_EQ(Draw({{0, 0}}), "");
    EXPECT_EQ(Draw({{100, 0}}), "enter press release tap ");
    touchable->canPassThroughUI = true;
    EXPECT_EQ(Draw({{0, 0}}), "enter press release tap ");
}

// It is switched off while the finger lifts: two such fingers would make it ignore all touches.
TEST_F(Touchables, LostFingersDontHoldTheirPlace)
{
    Put(0, {0, 0});
    Put(1, {50, 0});
    touchable->SetEnabled(false);
    Lift(0);
    Lift(1);
    touchable->SetEnabled(true);
    app->RunFor(0.1);
    // Drops what the lost fingers caused; only the new touch is to be judged.
    seen.clear();
    EXPECT_EQ(Draw({{0, 0}}), "enter press release tap ");
}

TEST_F(Touchables, AFingerMadeByCode)
{
    // Real fingers are ignored from here on, which the next line proves, so the later events come
    // from the finger made by code.
    touchable->allowOnlyVirtualTouches = true;
    EXPECT_EQ(Draw({{0, 0}}), "");
    auto& finger = canvas->Add("Finger", {.at = {50, 0}}).With<ToccoVirtuale>();
    finger.Tap();
    finger.Tap();  // ignored: one is under way
    app->RunFor(0.3);
    EXPECT_EQ(std::exchange(seen, ""), "enter press release tap ");
    finger.Press();
    // 300 is outside the board, hence the exit and the drag. Cancelling then ends the touch
    // without a release.
    finger.object.SetAt({300, 0, 0});
    app->RunFor(0.1);
    finger.Cancel();
    EXPECT_EQ(seen, "enter press exit begin-drag cancel ");
}

}  // namespace
}  // namespace lumidor
