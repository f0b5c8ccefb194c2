/*
 * Drives buttons, shortcuts, scroll views, sliders, drop-downs and layouts through a whole App
 * with simulated touches, keys and text. Each touch helper puts in its input and then runs a
 * frame, so the widgets have reacted by the time it returns. ListTest adds a scrollable list whose
 * upper edge, measured in the canvas, shows how far it has moved. Expected positions follow from
 * the sizes given here.
 */
#include <gtest/gtest.h>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "platform/input/scroll_input.h"
#include "platform/input/shortcut.h"
#include "platform/input/touch.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drop_down.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/scroll_view.h"
#include "platform/widgets/slider.h"

namespace lumidor {
namespace {

// Points are canvas pixels from the centre of the screen.
struct WidgetTest : testing::Test {
    WidgetTest() { Clock::SetByHand(); }
    ~WidgetTest() override { Clock::FollowMachine(); }

    App app;
    // Must come after app, since members are initialised in order and MakeCanvas already adds to
    // its scene.
    SceneObject& canvas = MakeCanvas();

    SceneObject& MakeCanvas()
    {
        app.Scene().Add("Camera").With<Camera>();
        auto& made = app.Scene().Add("Canvas");
        made.With<Canvas>();
        return made;
    }
    void Press(Vec2 at)
    {
        Input::Press(0, Screen::Size() * 0.5f + at);
        app.RunFrame();
    }
    void Move(Vec2 at)
    {
        Input::Move(0, Screen::Size() * 0.5f + at);
        app.RunFrame();
    }
    void Lift()
    {
        Input::Lift(0);
        app.RunFrame();
    }
    void Tap(Vec2 at)
    {
        Press(at);
        Lift();
    }
    // Leaves the finger down, so the caller decides when to Lift. Pulling from -200 to 100 in 10
    // frames moves it 30 pixels a frame.
    void Pull(Vec2 from, Vec2 to, int frames)
    {
        Press(from);
        for (int i = 1; i <= frames; ++i) Move(Lerp(from, to, float(i) / float(frames)));
    }
};

struct ListTest : WidgetTest {
    ScrollView* view = nullptr;
    SceneObject* list = nullptr;
    int taps = 0;

    // 20 rows of 100 in a view of 800.
    ListTest()
    {
        auto& frame = canvas.Add("View", {.size = {600, 800}});
        // Column replaces the height of 0 with that of the 20 rows, 2000, so 1200 of it overhang
        // the view.
        list = &frame.Add("List", {.size = {600, 0}});
        list->With<Column>();
        for (int i = 0; i < 20; ++i) list->Add("Row", {.size = {600, 100}}).With<Button>([this] { ++taps; });
        view = &frame.With<ScrollView>();
        view->content = list;
        app.RunFrame();
    }
    // Starts at 400, half the view's height, and grows by one for each canvas pixel scrolled
    // towards the end.
    float Upper() const { return canvas.ToLocal(list->ToWorld(list->LocalRect().max)).y; }
};

TEST_F(ListTest, ScrollsWhenPulledAndTapsWhenTapped)
{
    EXPECT_NEAR(Upper(), 400, 0.1f);
    Tap({0, 0});
    EXPECT_EQ(taps, 1);

    Pull({0, -200}, {0, 100}, 10);
    app.RunFor(0.3);  // held still before it is let go
    Lift();
    app.RunFor(1);
    EXPECT_EQ(taps, 1);
    EXPECT_NEAR(Upper(), 700, 35);  // less the first few pixels, which tell a pull from a tap
    EXPECT_NEAR(view->Position(), 1 - (Upper() - 400) / 1200, 1e-3f);

    view->SetPosition(0);
    EXPECT_NEAR(Upper(), 1600, 0.1f);
}

TEST_F(ListTest, FollowsWheelAndPageKeysWithinItsEndsUnlessCovered)
{
    using enum ScrollRequest::Unit;
    // Gives the whole distance from the start, not that of the latest requests; a second is enough
    // for the list to settle at its goal.
    auto scrolled = [&](std::vector<ScrollRequest> requests) {
        for (auto& request : requests) RequestScroll(request);
        app.RunFor(1);
        return std::round(Upper() - 400);
    };
    EXPECT_EQ(scrolled({{Notch, 1}, {Notch, 1, Vec2{5, 5}}}), 440);  // also with the pointer beside it
    EXPECT_EQ(scrolled({{Page, 1}}), 1120);
    // A page is 0.85 of 800, or 680, and the goal is clamped at each request: 1120 + 680 stops at
    // 1200, then one notch of 220 back gives 980.
    EXPECT_EQ(scrolled({{Page, 1}, {Notch, -1}}), 980);
    for (Key key : {Key::Up, Key::Up, Key::Down}) Input::KeyDown(key);
    EXPECT_EQ(scrolled({}), 760);
    EXPECT_EQ(scrolled({{Whole, -1}}), 0);
    canvas.Add("Popup", {.size = {1080, 1920}}).With<TouchBlocker>();
    EXPECT_EQ(scrolled({{Whole, 1}}), 0);
}

TEST_F(WidgetTest, AKeyTapsOneButtonWithinReachAndOnlyBackspaceRepeats)
{
    std::string taps;
    auto add = [&](char name, char key, float x) -> Button& {
        auto& button = canvas.Add("Button", {.at = {x, 0}, .size = {100, 100}});
        button.With<Shortcut>(key);
        return button.With<Button>([&taps, name] { taps += name; });
    };
    add('c', Shortcut::enter, 0);  // covered by the next
    add('5', '5', 0);
    add('d', Shortcut::enter, 100).interactable = false;
    add('E', Shortcut::enter, 200);
    add('e', Shortcut::enter, 300);
    add('<', Shortcut::backspace, 400);

    Input::Type("55x");
    for (Key key : {Key::Backspace, Key::Backspace, Key::Return, Key::Return}) Input::KeyDown(key);
    app.RunFrame();
    // No button takes the x. Return passes over the covered c and the disabled d, then taps E
    // alone, though e is in reach too and the key came twice.
    EXPECT_EQ(taps, "55<<E");
    EXPECT_FALSE(Input::WentDown(Key::Return));

    taps.clear();
    // Key 5 types "5", then "(", which is no digit and so falls back to the key, then "9", which
    // counts as 9 and finds no button.
    for (const char* typed : {"5", "(", "9"}) {  // by the same key, on keyboards of different countries
        Input::LetterDown('5');
        Input::Type(typed);
        app.RunFrame();
        Input::LetterUp('5');
    }
    EXPECT_EQ(taps, "55") << "what it types counts, if that is a digit";
}

TEST_F(ListTest, GlidesOnUntilAFingerStopsIt)
{
    Pull({0, -200}, {0, 100}, 6);
    Lift();
    float released = Upper();
    app.RunFor(0.2);
    EXPECT_GT(Upper(), released + 100);
    EXPECT_GT(view->Velocity().y, 100);
    Press({0, 0});
    float stopped = Upper();
    app.RunFor(0.5);
    EXPECT_EQ(Upper(), stopped);
    EXPECT_EQ(view->Velocity(), Vec2{});
}

TEST_F(ListTest, GivesWayBeyondItsEndAndReturns)
{
    Pull({0, 0}, {0, -400}, 10);
    // The list follows less beyond its end: when it is 40 pixels past, a step of 40 moves it 40 *
    // 0.5 / (1 + 4 * 40 / 800), about 17.
    EXPECT_LT(Upper(), 350);
    EXPECT_GT(Upper(), 150);
    Lift();
    app.RunFor(1);
    EXPECT_NEAR(Upper(), 400, 0.1f);

    view->SetPosition(0.05f);
    Pull({0, -200}, {0, 200}, 4);
    Lift();
    app.RunFor(2);
    EXPECT_NEAR(view->Position(), 0, 1e-4f);
}

TEST_F(WidgetTest, SlidersFollowTheFingerInSteps)
{
    auto& track = canvas.Add("Volume", {.size = {400, 100}});
    auto& slider = track.With<Slider>();
    slider.steps = 5;
    slider.knob = track.Add("Knob", {.size = {80, 80}});
    slider.bar = track.Add("Bar", {.size = {400, 20}});
    std::vector<float> told;
    slider.onChanged.Add([&](float value) { told.push_back(value); });
    Tap({110, 0});
    Press({110, 0});
    Move({900, 0});
    Move({-40, 300});
    Lift();
    // Five steps allow 0, 0.25, 0.5, 0.75 and 1. At 110 on a track from -200 to 200 the value is
    // 0.775, rounded to 0.75; the second press there changes nothing and is not told; -40 gives
    // 0.4, rounded to 0.5.
    EXPECT_EQ(told, (std::vector<float>{0.75f, 1, 0.5f}));
    EXPECT_NEAR(slider.knob->LocalPosition().x, 0, 1e-3f);
    EXPECT_NEAR(slider.bar->Size().x, 200, 1e-3f);
    EXPECT_NEAR(slider.bar->LocalPosition().x, -100, 1e-3f);
    slider.interactable = false;
    Tap({-150, 0});
    EXPECT_EQ(slider.Value(), 0.5f);
}

TEST_F(WidgetTest, AChoiceUnfoldsAndCloses)
{
    // At the lower edge, so that the list opens upwards.
    auto& object = canvas.Add("Language", {.at = {0, 60}, .size = {500, 120}, .anchor = Anchors::Bottom});
    auto& choice = object.With<DropDown>();
    choice.options = {{"English"}, {"Deutsch"}, {"Italiano"}};
    choice.build = [](SceneObject& row, const DropDown::Option& option, bool) { row.name = option.text; };
    std::vector<int> told;
    choice.onChosen.Add([&](int value) { told.push_back(value); });
    app.RunFrame();
    Vec2 face{0, -900};
    EXPECT_NE(object.Child("English"), nullptr);
    Tap(face);
    ASSERT_TRUE(choice.IsOpen());
    Tap({0, 500});
    EXPECT_FALSE(choice.IsOpen());
    Tap(face);
    // Opened upwards, the three rows reach from -832 to -472, so -660 lies in the middle one, from
    // -712 to -592.
    Tap(face + Vec2{0, 240});
    EXPECT_FALSE(choice.IsOpen());
    EXPECT_EQ(told, std::vector<int>{1});
    EXPECT_NE(object.Child("Deutsch"), nullptr);
    EXPECT_EQ(object.Child("English"), nullptr);
}

TEST_F(WidgetTest, LayoutsFollowTheirChildrenAndLetThemMove)
{
    auto& column = canvas.Add("Column", {.size = {500, 0}});
    column.With<Column>(10);
    auto& row = column.Add("Row", {.size = {500, 100}});
    row.With<Row>(20);
    for (float width : {100.f, 50.f, 200.f}) row.Add("Cell", {.size = {width, 100}});
    auto& grid = column.Add("Grid", {.size = {500, 300}});
    grid.With<Grid>(2, Vec2{40, 40}, Vec2{10, 10});
    for (int i = 0; i < 3; ++i) grid.Add("Cell");
    app.RunFrame();
    EXPECT_EQ(column.Size().y, 410);
    EXPECT_EQ(row.LocalPosition().y, 155);
    EXPECT_EQ(grid.LocalPosition().y, -55);
    auto& cells = row.Children();
    // The cells and gaps take 100 + 20 + 50 + 20 + 200 = 390, so they start at -195.
    EXPECT_EQ(cells[0]->LocalPosition().x, -145);
    EXPECT_EQ(cells[2]->LocalPosition().x, 95);
    EXPECT_EQ(grid.Children()[2]->LocalPosition(), (Vec3{-25, -25}));
    EXPECT_EQ(grid.Children()[2]->Size(), (Vec2{40, 40}));

    // Neither position nor scale enters Look, so the next frame keeps the hop. Hiding a cell does
    // count, and the other two, 320 wide with their gap, then start at -160.
    cells[0]->SetAt({-145, 30});  // a hop
    cells[0]->SetScale(0.9f);
    app.RunFrame();
    EXPECT_EQ(cells[0]->At().y, 30);
    cells[1]->SetActive(false);
    app.RunFrame();
    EXPECT_EQ(cells[0]->LocalPosition(), (Vec3{-110, 0}));
}

}  // namespace
}  // namespace lumidor
