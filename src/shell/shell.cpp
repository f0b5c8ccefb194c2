/*
 * Brings the app from its options to its first screen. StartShell() hooks the status functions
 * into the driver, sets up sound and colours, and starts the loader with a callback that opens
 * either the named game or the menu. StartGame() gives the host its difficulty and opponent before
 * the main view starts the game. The status functions look the host up afresh on each call, so
 * they can be asked while there is none.
 */
#include "shell/shell.h"

#include "framework/button.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/host/lumidor_game_view.h"
#include "models/minigame_settings.h"
#include "platform/drive/driver.h"
#include "platform/sound/sounds.h"
#include "shell/loader/lumidor_loader_view.h"
#include "shell/loader/scene_loader.h"
#include "shell/main_view.h"
#include "shell/menu/games_list.h"
#include "ui/dark_mode.h"
#include "ui/text_check.h"

namespace lumidor {
namespace {

// A difficulty that can't be parsed becomes Medium, and ExtraHard becomes Hard in a game that
// doesn't offer it. The bot plays unless the game is for two and the options ask for two players
// as well.
void StartGame(const Game& game, const Options& options)
{
    auto& host = *LumidorGameView::Instance();
    host.difficulty = EnumParse<Difficulty>(options.difficulty).value_or(Difficulty::Medium);
    if (host.difficulty == Difficulty::ExtraHard &&
        !MinigameSettings::Instance().GameHasExtraHard(game.info.id))
        host.difficulty = Difficulty::Hard;
    host.playingAgainstBot = !(game.info.isTwoPlayer && options.twoPlayers);
    MainView::Instance()->StartGame(game.info);
}

// Empty until the game is initialised: in its first frame it has no board to describe.
std::string StateOfTheGame()
{
    auto* host = LumidorGameView::Instance();
    auto* controller = host ? host->GetLevelControllerExt() : nullptr;
    return controller && controller->inited ? controller->DescribeState() : std::string();
}

std::string WhatBlocksTheGame()
{
    auto* host = LumidorGameView::Instance();
    return host ? host->WhatBlocksPlaying() : "no game runs";
}

// Names a block only while a game is there and no answer is due; otherwise it stays empty, where
// WhatBlocksTheGame() would still give its reason.
std::string WhatKillsTheBoard()
{
    auto* host = LumidorGameView::Instance();
    return host && host->CurrentGame() && !host->IsAnswerDue() ? host->WhatBlocksPlaying() : "";
}

}  // namespace

void StartShell(App& app, const Options& options)
{
    Driver::state = StateOfTheGame;
    Driver::blocked = WhatBlocksTheGame;
    Driver::dead = WhatKillsTheBoard;
    Driver::textCheck = CheckTexts;
    GamesListPopupView::listsDevGames = options.devMenu;

    Sounds::LoadBank("shell");
    WButton::houseSound = {.onPress = "press", .onTap = "tap"};
    if (!options.dark) ApplyDarkMode();

    const Game* game = GameCatalog::Find(options.game);
    // The loader may call this after StartShell() has returned, so the options are copied. The
    // game is only pointed to, so its entry in the catalogue has to stay until then.
    auto showFirstScreen = [game, options] {
        if (game)
            StartGame(*game, options);
        else
            MainView::Instance()->Home();
    };
    auto& firstScene = app.Scene().Add(EnumName(SceneName::Loader));
    firstScene.With<LumidorSceneLoader>();
    auto& loader = firstScene.With<LumidorLoaderView>(options, showFirstScreen);
    // Has to be set before Begin(). A game named in the options starts without the question for
    // consent.
    loader.asksForStartConsent = !game;
    loader.Begin();
}

}  // namespace lumidor
