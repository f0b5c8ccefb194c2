/*
 * Tests the button extension, the small view helpers and the hang watcher, each with the least
 * scene it needs. The button tests collect the names of pressed buttons in one string, which Press
 * hands over and empties. Time is moved by running frames, or by advancing the clock where no
 * scene takes part. Button rules and the watchdog pointer are static, so the tests that set them
 * also take them back.
 */
#include "models/toolbox/view_utilities.h"

#include "models/container.h"
#include "models/remote_config.h"
#include "models/toolbox/button_extension.h"
#include "models/watchdog.h"
#include "platform/widgets/button.h"
#include "platform/widgets/scroll_view.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

struct ViewUtilities : UiTest {
    // Button has to be there before ButtonExtension, whose OnCreate throws without one. The
    // handler keeps the pointer to the name, so pass literals.
    SceneObject& AddButton(const char* name, Vec2 at)
    {
        auto& button = canvas->Add(name, {.at = at, .size = {200, 100}});
        button.Add("Active");
        button.Add("Inactive");
        button.With<lumidor::Button>();
        button.With<ButtonExtension>().OnPressed.Add([this, name] { pressed += name; });
        return button;
    }
    std::string Press()
    {
        Tap({0, 300});
        Tap({0, -300});
        // Longer than the 0.2 s for which a click blocks its button, so that the next Press isn't
        // swallowed.
        app->RunFor(0.3);
        return std::exchange(pressed, "");
    }
    std::string pressed;
};

TEST_F(ViewUtilities, LetOnlySomeButtonsBePressed)
{
    auto& a = AddButton("a", {0, 300});
    AddButton("b", {0, -300});
    app->RunFrame();
    EXPECT_EQ(Press(), "ab");
    ButtonExtension::DisableButtons();
    // The rules reach the buttons in OnFrame, hence a frame after each change.
    app->RunFrame();
    EXPECT_EQ(Press(), "");
    ButtonExtension::WhitelistButtons(a);
    app->RunFrame();
    EXPECT_EQ(Press(), "a");
    // Two rules are stacked, no buttons and then only a, so it takes two calls to free b as well.
    ButtonExtension::RestoreButtons();
    ButtonExtension::RestoreButtons();
    app->RunFrame();
    EXPECT_EQ(Press(), "ab");

    EXPECT_TRUE(a.Child("Active")->IsActive() && !a.Child("Inactive")->IsActive());
    a.Get<lumidor::Button>()->interactable = false;
    app->RunFrame();
    EXPECT_TRUE(!a.Child("Active")->IsActive() && a.Child("Inactive")->IsActive());
}

TEST_F(ViewUtilities, SwallowASecondClickThatComesTooSoon)
{
    auto& button = *AddButton("a", {}).Get<lumidor::Button>();
    app->RunFrame();
    button.onClick();
    app->RunFor(0.1);
    button.onClick();
    EXPECT_EQ(pressed, "a");
    // The swallowed click started the 0.2 s pause again, so this wait counts from that click and
    // not from the first.
    app->RunFor(0.2);
    button.onClick();
    EXPECT_EQ(pressed, "aa");
}

TEST_F(ViewUtilities, CountQuickClicks)
{
    MultiClickHandler clicks(3, 0.5);
    auto after = [&](double seconds) {
        Clock::Advance(seconds);
        return clicks.TriggersOnClick();
    };
    // The long gap makes this click number 1, the next is number 2, and the third below triggers.
    EXPECT_FALSE(after(1) || after(0.4));
    EXPECT_TRUE(after(0.4));
    // Counts 1 and 2, then 0.6 s exceeds the timeout of 0.5 s and the count goes 1, 2 again.
    EXPECT_FALSE(after(0.4) || after(0.4) || after(0.6) || after(0.4));
    EXPECT_TRUE(after(0.4));
}

TEST_F(ViewUtilities, ShowAScrollBarWhileTheListMoves)
{
    auto& view = canvas->Add("List", {.size = {400, 400}});
    auto& content = view.Add("Content", {.size = {400, 2000}, .anchor = Anchors::Top, .pivot = {0.5f, 1}});
    auto& bar = view.Add("Bar", {.at = {190, 0}, .size = {10, 100}});
    auto& list = view.With<ScrollView>();
    list.content = content;
    view.With<ScrollViewAutoHide>(list, bar);
    app->RunFor(0.5);
    // Hidden, the bar stands 30 to the right of its place: 190 + 30.
    EXPECT_EQ(bar.At().x, 220);
    list.SetPosition(0.5f);
    app->RunFor(0.5);
    EXPECT_EQ(bar.At().x, 190);
    // Sliding in takes 0.3 s, the delay 1 s and sliding out 0.5 s, together 1.8 s; by now about
    // 2.1 s have passed since the list moved.
    app->RunFor(1.6);
    EXPECT_EQ(bar.At().x, 220);
}

TEST_F(ViewUtilities, FitTheCameraToTheScreen)
{
    auto& camera = *Camera::Main();
    auto& scaler = camera.object.With<GameScaler>();
    // Aspects 0.5 and 0.75: 5 / 0.5 / 2 = 5, and 5 / 0.75 / 2 is about 3.33.
    for (auto [screen, size] : {std::pair(Vec2{960, 1920}, 5.f), {Vec2{1440, 1920}, 5 / 0.75f / 2}}) {
        Screen::Resize(screen);
        scaler.FitCamera();
        EXPECT_FLOAT_EQ(camera.size, size);
    }
}

TEST_F(ViewUtilities, WatchTheAppWhereThatIsPossible)
{
    struct Noted : Watchdog {
        std::pair<int, int> values;
        void Reconfigure(int timeout, int delay) override { values = {timeout, delay}; }
    } watchdog;
    ANRWatcher::watchdog = &watchdog;
    Container::Clear();
    ANRWatcher::instance().Initialize();
    // Still the initial zeros, so Reconfigure was not called: with a timeout of 0 the watcher
    // stays off.
    EXPECT_EQ(watchdog.values, std::pair(0, 0));
    // An ANRWatcher can be initialized once, so the second case needs a new one.
    Container::Clear();
    LumidorRemoteConfig::instance().anrWatcherTimeout = 10;
    ANRWatcher::instance().Initialize();
    EXPECT_EQ(watchdog.values, std::pair(10, 300));
    // The pointer is static and the watchdog a local, so it must be reset before the test returns.
    ANRWatcher::watchdog = nullptr;
    Container::Clear();
}

}  // namespace
}  // namespace lumidor
