/*
 * Changes settings through the same controls a player uses and checks their effect on the models,
 * the sound, the drawing and the saved progress. Each test starts in the menu that MenuTest leaves
 * open, with its made-up games. Several tests run a short step between taps, because popups need
 * time to open and a quick second tap on a switch is ignored.
 */
#include "framework/haptic.h"
#include "gameframework/statistics/statistics.h"
#include "models/minigame_settings.h"
#include "models/user.h"
#include "platform/draw/renderer.h"
#include "platform/draw/screen.h"
#include "platform/scene/time.h"
#include "platform/sound/mixer.h"
#include "shell/settings/game_settings_popup.h"
#include "shell/settings/settings_manager.h"
#include "shell/settings/settings_popup.h"
#include "shell/tests/menu_test.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

struct SettingsScreens : MenuTest {};

TEST_F(SettingsScreens, CountAtOnceAndAfterARestart)
{
    // The Vibration switch needs a device. The restart happens with one in place, and the switch
    // tapped below remains although the device is gone by then.
    Haptic::device = [](auto) {};
    Do("restart");
    Do("step 1");
    Haptic::device = nullptr;
    Do("tap Settings");
    Do("step 1");
    Do("tap Music");
    Do("tap Vibration");
    Do("tap \"Dark mode\"");
    SettingsManager::Instance->SetVolume(0.25f, true);
    Do("tap Sharpness");
    SettingsManager::Instance->SetFrameRateStep(0.5f, true);
    // Round 0 checks that the changes work at once, round 1 that they survived the restart at the
    // end of round 0.
    for (int run = 0; run < 2; ++run) {
        EXPECT_FALSE(SettingsModel::instance().musicEnabled || User::instance().haptic) << run;
        EXPECT_TRUE(App::Current().IsDark()) << run;
        EXPECT_EQ(Mixer::MasterVolume(), 0.25f) << run;
        EXPECT_EQ(Time::FrameRate(), 45) << run;
        EXPECT_NEAR(App::Current().Drawing().scale, 0.75f, 0.01f) << run;
        Do("restart");
        Do("step 1");
    }
}

TEST_F(SettingsScreens, FullVolumeIsTurnedDownByEitherHalfOfTheKnob)
{
    Do("tap Settings");
    Do("step 1");
    // The two points lie 25 to either side of x = 950. Dragging from either to the same place must
    // give 0.5, so it can't matter where the knob is held.
    for (const char* half : {"925,331", "975,331"}) {
        // Back to full volume, as the drag before left it at half.
        SettingsManager::Instance->SetVolume(1, true);
        Popup<SettingsPopupView>().Open();
        Do("step 0.5");
        Do("drag " + std::string(half) + " 774,331");
        EXPECT_NEAR(SettingsModel::instance().volume, 0.5f, 0.01f) << half;
    }
}

TEST_F(SettingsScreens, OfNumberSumsShowOneSumAtMost)
{
    auto& settings = MinigameSettings::Instance();
    // The taps below rely on this starting point: the upward sum on, the downward one off.
    ASSERT_TRUE(settings.NumberSumsMiniSumModeUp && !settings.NumberSumsMiniSumModeDown);
    Do("tap Three");
    Do("step 1");
    Do("tap Settings");
    Do("step 1");
    Do("tap \"Count down\"");
    EXPECT_TRUE(!settings.NumberSumsMiniSumModeUp && settings.NumberSumsMiniSumModeDown);
    Do("tap \"Count down\"");
    EXPECT_TRUE(settings.NumberSumsMiniSumModeDown) << "a double-click doesn't turn it back";
    // After half a second the tap counts again. It turns the last sum off, so having neither is
    // allowed.
    Do("step 0.5");
    Do("tap \"Count down\"");
    EXPECT_FALSE(settings.NumberSumsMiniSumModeUp || settings.NumberSumsMiniSumModeDown);
}

TEST_F(SettingsScreens, LeadBackToTheFirstLevel)
{
    // The second game has no options: nothing is left to show then.
    for (auto [title, id, open] : {std::tuple{"Three", "111_NUMBERSUMS", 2}, {"Four", "108_FILL", 1}}) {
        MinigameSettings::Instance().HasPendingProgressReset(id, Difficulty::Medium, true);
        // Gives the game a level to lose: 5 is shown before the reset, and -1 is read afterwards.
        Statistics::NoteLevel(id, Difficulty::Medium, 5);
        Do(std::string("tap ") + title);
        Do("step 1");
        Do("expect \"Level 5\"");
        Do("tap Settings");
        Do("step 1");
        Do("tap Reset");
        Do("step 1");
        Do("key return");  // no answer to this question
        Do("step 1");
        Do("tap Yes");
        Do("step 0.5");
        Do("expect \"Progress reset for difficulty MEDIUM!\"");
        Do("expect-not \"Back to level 1\"");
        // The one extra is the menu's list. For "Three" that makes 3 popups, and two taps on Close
        // leave the list alone.
        EXPECT_EQ(Open().size(), open + 1) << title;
        EXPECT_EQ(Statistics::GetLevel(id, Difficulty::Medium), -1);
        EXPECT_TRUE(MinigameSettings::Instance().HasPendingProgressReset(id, Difficulty::Medium, false));
        // The message doesn't keep the player from the next game.
        for (int i = 0; i < open; ++i) {
            Do("tap Close");
            Do("step 1");
        }
        EXPECT_THAT(Open(), ElementsAre("GamesListPopupView"));
    }
}

}  // namespace
}  // namespace lumidor
