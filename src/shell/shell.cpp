#include "shell/shell.h"

#include "foundation/log/log.h"
#include "foundation/text/culture.h"
#include "foundation/thread_util.h"
#include "foundation/user_settings.h"
#include "framework/button.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/host/lumidor_game_view.h"
#include "models/minigame_settings.h"
#include "platform/drive/driver.h"
#include "platform/sound/sounds.h"
#include "services/cloud_services_wrapper.h"
#include "services/services.h"
#include "shell/loader_view.h"
#include "shell/main_view.h"
#include "shell/menu/games_list.h"
#include "ui/dark_mode.h"
#include "ui/localization.h"
#include "ui/text_check.h"

namespace lumidor {
namespace {

// What the command line asks for wins, then what the player has chosen, then the machine's language.
void ApplyLanguage(const Options& options)
{
    int chosen = ThandrelSharedUserSettings::Instance().LocalizationIndex();
    if (!options.language.empty())
        LocalizationManager::PreLoad(SystemLanguageOf(options.language));
    else if (chosen >= 0)
        LocalizationManager::PreLoad(chosen);
    else
        LocalizationManager::PreLoad(DeviceLanguage());
}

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

std::string StateOfTheGame()
{
    auto* host = LumidorGameView::Instance();
    auto* controller = host ? host->GetLevelControllerExt() : nullptr;
    return controller ? controller->DescribeState() : std::string();
}

std::string WhatBlocksTheGame()
{
    auto* host = LumidorGameView::Instance();
    return host ? host->WhatBlocksPlaying() : "no game runs";
}

std::string WhatKillsTheBoard()
{
    auto* host = LumidorGameView::Instance();
    return host && host->CurrentGame() && !host->IsAnswerDue() ? host->WhatBlocksPlaying() : "";
}

}  // namespace

void StartShell(App& app, const Options& options)
{
    Driver::State() = StateOfTheGame;
    Driver::Blocked() = WhatBlocksTheGame;
    Driver::Dead() = WhatKillsTheBoard;
    Driver::TextCheck() = CheckTexts;
    GamesListPopupView::listsDevGames = options.devMenu;

    LoaderView::Plan plan;
    ConnectServices();
    plan.timer.NoteTime("reg_singletons");
    Log::Initialize();
    CloudServicesWrapper::instance().EarlyInitializeLog();
    plan.timer.NoteTime("services_early_init");
    ThreadUtil::Initialize();
    Sounds::LoadBank("shell");
    WButton::houseSound = {.onPress = "press", .onTap = "tap"};
    ApplyLanguage(options);
    if (!options.dark) ApplyDarkMode();
    plan.timer.NoteTime("start");

    const Game* game = GameCatalog::Find(options.game);
    plan.asksForConsent = !game;
    plan.buildMain = [&app] {
        LumidorGameView::Build(app.Scene());
        MainView::Build(app.Scene()).Initialize();
    };
    plan.whenReady = [game, options] {
        if (game)
            StartGame(*game, options);
        else
            MainView::Instance()->Home();
    };
    LoaderView::Build(app.Scene(), std::move(plan));
}

}  // namespace lumidor
