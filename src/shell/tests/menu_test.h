// The whole shell with a few empty games, played by commands. It begins in the menu, after the welcome.
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/tests/report_lines.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/game_scene.h"
#include "gameframework/host/lumidor_game_view.h"
#include "models/minigame_settings.h"
#include "models/popups/popup_manager.h"
#include "platform/drive/driver.h"
#include "shell/shell.h"

namespace lumidor {

// Starts the app in the constructor and takes it past the welcome, so a test body begins in the
// menu. Tests steer it with the text commands of Driver and reach into popups for what commands
// can't do.
struct MenuTest : testing::Test {
    MenuTest()
    {
        Do("step 1");
        Do("tap \"Let's play\"");
        Do("step 1");
    }
    ~MenuTest() override { GameCatalog::Clear(); }

    static void StartWithGames(App& app, const Options& options)
    {
        // Clearing first keeps a repeated start from listing the games twice.
        GameCatalog::Clear();
        auto add = [](GameInfo info) {
            GameCatalog::Add({.info = std::move(info), .scene = [](SceneObject& game) {
                                  MakeStage(game);
                                  game.With<LevelControllerExt>();
                              }});
        };
        // The two options name each other's setting as their opposite, so switching one on
        // switches the other off.
        OptionOfGame up = &MinigameSettings::NumberSumsMiniSumModeUp,
                     down = &MinigameSettings::NumberSumsMiniSumModeDown;
        add({.id = "59_SUDOKU", .title = "One"});
        add({.id = "3_POOL",
             .title = "Two",
             .isTwoPlayer = true,
             .options = {{"Aiming line", "", &MinigameSettings::PoolUseGuideline}}});
        add({.id = "111_NUMBERSUMS",
             .title = "Three",
             .isLevelBased = true,
             .supportsProgressReset = true,
             .hasExtraHard = true,
             .options = {{"Count up", "", up, down}, {"Count down", "", down, up}}});
        add({.id = "108_FILL",
             .title = "Four",
             .isLevelBased = true,
             .supportsProgressReset = true,
             .hasExtraHard = true});
        StartShell(app, options);
    }
    // A failed command is reported with its text, but the test goes on, so later failures may just
    // follow from the first.
    void Do(const std::string& command) { EXPECT_EQ(driver.Do(command).error, "") << command; }
    template<class T>
    T& Popup()
    {
        return PopupManager::Instance().GetPopupView<T>();
    }
    // The names of the open popups; with nothing but the menu open that is GamesListPopupView
    // alone.
    std::vector<std::string> Open() { return PopupManager::Instance().OpenPopupNames(); }

    // Members are built before the constructor's body runs, so the app is already there for the
    // first command.
    Driver driver{StartWithGames, Options()};
};

}  // namespace lumidor
