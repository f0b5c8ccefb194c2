#include "games/words/word_guess/developer_menus.h"

#include <algorithm>

#include "foundation/application_util.h"
#include "foundation/text/format.h"
#include "gameframework/game_info.h"
#include "gameframework/host/game_menu.h"
#include "models/rate_app.h"
#include "services/ads/ads_manager.h"

namespace lumidor::word_guess {
namespace {

std::string BuildInfo()
{
    std::string text =
        "Version " + ApplicationUtil::versionWithBuildNumber() + "\n" + GameMenu::GetBuildFlags();
    for (auto& game : GameCatalog::All())
        if (!game.scene) text += "\nNo scene: " + game.info.id;
    return Format("{0}\n{1} games", text, GameCatalog::All().size());
}

std::string AdInfo()
{
    return Format("RateApp AskedCount: {0}\n{1}", RateApp::instance().askedCount,
                  AdsManager::instance().DumpLastShownAds());
}

struct Menu {
    std::string_view word;
    std::string (*text)();
};
constexpr Menu menus[] = {{"BRUNK", BuildInfo}, {"BRUNT", BuildInfo}, {"FLEMO", AdInfo}, {"TRAVY", AdInfo}};

}  // namespace

bool DeveloperMenus::IsMenuWord(std::string_view word)
{
    return std::ranges::find(menus, word, &Menu::word) != std::end(menus);
}

std::optional<std::string> DeveloperMenus::Submit(std::string_view word)
{
    auto fifthBefore = recentSubmitTimes_.Add({});
    if (!fifthBefore || fifthBefore->Ms() >= 2500) return {};
    return std::ranges::find(menus, word, &Menu::word)->text();
}

}  // namespace lumidor::word_guess
