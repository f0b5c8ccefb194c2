/*
 * Opens hidden menus for whoever submits one of a few set words in quick succession. The
 * controller asks IsMenuWord first and passes only such words to Submit, which records the time
 * and returns a function once the pace is high enough. That function gathers its report and shows
 * it as a toast over the game, or opens the debugger of the ad SDK. Loading failures that are
 * foreseen become text in the report, so the menu still opens.
 */
#include "games/words/word_guess/developer_menus.h"

#include <algorithm>

#include "foundation/application_util.h"
#include "foundation/log/log.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/text/format.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/host/game_menu.h"
#include "models/rate_app.h"
#include "models/user.h"
#include "platform/os/clipboard.h"
#include "services/ads/ads_manager.h"
#include "services/ads/mediation_wrapper.h"
#include "ui/toast_model.h"

namespace lumidor::word_guess {
namespace {

// This number itself still counts as too few: 27 games are the least that pass.
constexpr std::size_t tooFewGames = 26;

// Only looks whether each game has a scene function; none is built. The count and the time appear
// only if no error was found.
std::string CheckGames()
{
    Timer timer;
    auto& games = GameCatalog::All();
    std::string errors;
    for (auto& game : games)
        if (!game.scene) errors += Format("ERROR: {0} doesn't load\n", game.info.id);
    if (games.size() <= tooFewGames) errors += Format("ERROR: only {0} games\n", games.size());
    return errors.empty() ? Format("All {0} games load ({1} ms)\n", games.size(), timer.Ms()) : errors;
}

std::string CommitInfo()
{
    try {
        return LoadFromBrotliFile("CommitInfo");
    } catch (const std::exception& error) {
        Log::Warning(std::string("Error loading commit info: ") + error.what());
        return "missing";
    }
}

int RatingAskedCount()
{
    try {
        return RateApp::instance().askedCount;
    } catch (const std::logic_error&) {
        // Stands for "no prompt" in the report, as a real count starts at 0. Other kinds of
        // exception are passed on.
        return -1;  // the app has registered no rating prompt
    }
}

void Show(LevelControllerExt& game, const char* key, const std::string& text, float seconds,
          float extendHeight)
{
    // The menu opens during a burst of quick taps, so for the first 1.2 seconds a touch can't
    // close it.
    game.ShowToast(key, text, seconds,
                   {.extendHeight = extendHeight,
                    .minTimeBeforeCanCloseWithTouchMs = 1200,
                    .preventAutoTranslate = true});
}

void ShowBuildInfoMenu(LevelControllerExt& game)
{
    Log::Info("Secret password entered - showing build-info menu!");
    std::string text =
        Format("{0}\n{1}User: {2}\nVersion: {3}\nCommit: {4}", GameMenu::GetBuildFlags(), CheckGames(),
               User::instance().id(), ApplicationUtil::versionWithBuildNumber(), CommitInfo());
    Log::Info(text);
    CopyToClipboard(text);
    Show(game, "buildInfo", text, 40, 460);
}

void ShowAdInfoMenu(LevelControllerExt& game)
{
    Log::Info("Secret password entered - showing ad-info menu!");
    std::string text =
        Format("RateApp AskedCount: {0}\n{1}", RatingAskedCount(), AdsManager::instance().DumpLastShownAds());
    Show(game, "AdInfo", text, 30, 300);
}

void ShowMediationDebugger(LevelControllerExt&)
{
    // Does nothing if there is no SDK. The game parameter is there only to fit ShowMenu.
    if (auto& sdk = MediationWrapper::instance().sdk) sdk->ShowMediationDebugger();
}

struct Menu {
    std::string_view word;
    DeveloperMenus::ShowMenu show;
};
// A new entry needs nothing else: both the test and the lookup search this table.
constexpr Menu menus[] = {{"BRUNK", ShowBuildInfoMenu},
                          {"BRUNT", ShowBuildInfoMenu},
                          {"FLEMO", ShowAdInfoMenu},
                          {"TRAVY", ShowMediationDebugger}};

}  // namespace

bool DeveloperMenus::IsMenuWord(std::string_view word)
{
    return std::ranges::find(menus, word, &Menu::word) != std::end(menus);
}

DeveloperMenus::ShowMenu DeveloperMenus::Submit(std::string_view menuWord)
{
    // Null until five earlier submissions are known. Six that come 400 ms apart put the fifth
    // before at 2000 ms, and the menu opens; at 500 ms apart it is 2500 and doesn't. The times are
    // shared by all the words, and the last one submitted picks the menu.
    auto fifthBefore = recentSubmitTimes_.Add({});
    if (!fifthBefore || fifthBefore->Ms() >= 2500) return nullptr;
    // The result of the search is used unchecked, so the word must have passed IsMenuWord.
    return std::ranges::find(menus, menuWord, &Menu::word)->show;
}

}  // namespace lumidor::word_guess
