/*
 * Moves a finger over a button by hand-set time and compares the events it sends, joined into one
 * string, with the expected order. The fixture builds a list on a canvas with the button in the
 * middle and lets its listeners write to `seen`. Gesture clears that string, plays a whole touch
 * and returns what was noted, so each call can be judged alone.
 */
#include "framework/button.h"

#include <gtest/gtest.h>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/draw/canvas.h"
#include "platform/draw/shape.h"
#include "platform/input/touch.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {
namespace {

struct Buttons : testing::Test {
    Buttons()
    {
        Clock::SetByHand();
        app.Scene().Add("Camera").With<Camera>();
        auto& canvas = app.Scene().Add("Canvas");
        canvas.With<Canvas>();
        list = &canvas.Add("List", {.size = {800, 1000}});
        button = &list->Add("Play", {.size = {200, 100}}).With<WButton>([this] { Note("tap"); });
        auto listen = [this](WrappedEvent& event, const char* name) {
            event.AddRuntimeListener([this, name] { Note(name); });
        };
        listen(button->callback.onPress, "press");
        listen(button->callback.onRelease, "release");
        listen(button->callback.onExit, "exit");
        app.RunFrame();
    }
    ~Buttons() override { Clock::FollowMachine(); }
    void Note(const char* what) { seen += std::string(seen.empty() ? "" : " ") + what; }
    // A finger that goes down on the button's middle, by way of all points, and up.
    std::string Gesture(std::vector<Vec2> ways, double held = 0.1, Input::Hold hold = Input::Hold::AsItComes)
    {
        seen.clear();
        Vec2 middle{540, 960};
        Input::Press(0, middle, hold);
        app.RunFor(held);
        for (Vec2 way : ways) {
            // Each way is a step from the last point, not from the middle.
            Input::Move(0, middle += way);
            app.RunFrame();
        }
        Input::Lift(0);
        app.RunFor(0.1);
        return seen;
    }
    App app;
    SceneObject* list;
    WButton* button;
    std::string seen;
};

TEST_F(Buttons, TellWhatTheFingerDoes)
{
    EXPECT_EQ(Gesture({}), "press tap release");
    // The button reaches 100 to each side, so a slip of 60 stays on it.
    EXPECT_EQ(Gesture({{60, 0}}), "press tap release");
    EXPECT_FALSE(button->HasDragged());
    EXPECT_EQ(Gesture({{0, 300}}), "press exit release");
    // Coming back doesn't revive the tap once the finger has left.
    EXPECT_EQ(Gesture({{0, 300}, {0, -300}}), "press exit release");
    button->callback.onLongPress.AddPersistentListener([this] { Note("long"); });
    // Held for 0.6 s, the long press takes the place of the tap. Hold::Long gives the same without
    // the wait.
    EXPECT_EQ(Gesture({}, 0.6), "press long release");
    EXPECT_EQ(Gesture({}, 0, Input::Hold::Long), "press long release");
    button->interactable = false;
    EXPECT_EQ(Gesture({}), "");
}

TEST_F(Buttons, GiveWayAndComeBack)
{
    Input::Press(0, {540, 960});
    app.RunFor(0.3);
    EXPECT_FLOAT_EQ(button->object.Scale().x, 0.94f);
    app.SetPaused(true);  // takes all fingers away: no tap
    app.SetPaused(false);
    app.RunFor(0.6);
    EXPECT_EQ(button->object.Scale().x, 1);
    EXPECT_EQ(seen, "press exit release");
}

TEST_F(Buttons, CopiesKeepTheSizeOfTheirOriginal)
{
    auto& original = list->Build("Key", [](SceneObject& o) { o.With<WButton>(); });
    original.SetScale(0.5f);
    auto& copy = original.Copy();
    // The copy's own size is 0.5, and a release that went back to 1 would show here. The flag
    // applies it at once, without a frame.
    copy.Get<WButton>()->DoAnimation(WButton::AnimationType::Release, true);
    EXPECT_EQ(copy.Scale().x, 0.5f);
}

TEST_F(Buttons, LetTheListScroll)
{
    auto& scroll = list->With<ScrollView>();
    scroll.content = list->Add("Content", {.size = {800, 3000}, .anchor = Anchors::Top, .pivot = {0.5f, 1}});
    // The button has to lie within the content for a drag on it to reach the list.
    button->object.SetParent(*scroll.content);
    // The scroll ends the press, so the tap is lost.
    EXPECT_EQ(Gesture({{0, 40}, {0, 40}}), "press exit release");
    EXPECT_LT(scroll.Position(), 1);

    // A lenient one takes a small slip for a tap.
    button->beLenientInCancelingDueToScrollStart = true;
    WButton::lenientVariant = [] { return true; };
    // Back to the top, because an earlier drag may have moved the button from under the finger's
    // starting point.
    scroll.SetPosition(1);
    EXPECT_EQ(Gesture({{0, 14}}), "press tap release");
    scroll.SetPosition(1);
    EXPECT_EQ(Gesture({{0, 60}}), "press exit release");
    // Static, so it would carry over into other tests.
    WButton::lenientVariant = nullptr;

    // While the list still runs, a touch only stops it.
    button->avoidTapsWhenScrolling = true;
    scroll.SetPosition(1);
    // Quick steps without a hold leave the list running when the finger lifts.
    Gesture({{0, 12}, {0, 12}, {0, 12}}, 0);
    EXPECT_GT(scroll.Velocity().Length(), 50);
    EXPECT_EQ(Gesture({}), "press exit");
}

TEST_F(Buttons, LockThemselvesForAWhile)
{
    button->lockButtonAfterInteraction = true;
    button->lockButtonDuration = 1;
    EXPECT_EQ(Gesture({}), "press tap release");
    // Falls within the second of the lock: press and tap are held back, but the release still
    // comes.
    EXPECT_EQ(Gesture({}), "release");
    app.RunFor(1);
    EXPECT_EQ(Gesture({}), "press tap release");
}

TEST_F(Buttons, GreyOutAndRecover)
{
    auto& icon = button->object.Add("Icon").With<Shape>(Palette::coral, 5.f);
    button->foregroundElements = {{}, icon};  // one that is gone must not keep the next grey
    button->SetActive(false);
    EXPECT_EQ(icon.tint, Palette::softInk);
    EXPECT_EQ(Gesture({}), "");
    // A colour given while grey doesn't last: switching on brings back the one from before, coral.
    icon.tint = Palette::azure;
    button->SetActive(true);
    EXPECT_EQ(icon.tint, Palette::coral);
    EXPECT_EQ(Gesture({}), "press tap release");
}

TEST_F(Buttons, ReturnToTheirOwnColourAndSize)
{
    auto& face = button->object.With<Shape>(Palette::coral, 0.f);
    button->object.With<Group>();
    // Leaves the element added next as the only one to animate.
    button->elements.clear();
    // The second of each pair stays empty, so the release returns to the face's own coral and 200
    // x 100. With useRectTransform the scale pair sets the size, not the scale.
    button->AddElementRuntime({.sceneObject = button->object,
                               .scale = {{{100, 50}, {}}},
                               .color = {{Palette::leaf, {}}},
                               .useRectTransform = true});
    button->DoAnimation(WButton::AnimationType::Press, true);
    EXPECT_EQ(button->object.Size(), (Vec2{100, 50}));
    button->DoAnimation(WButton::AnimationType::Release);
    // Without the flag the release takes time to arrive.
    app.RunFor(0.3);
    EXPECT_EQ(face.tint, Palette::coral);
    EXPECT_EQ(button->object.Size(), (Vec2{200, 100}));
}

}  // namespace
}  // namespace lumidor
