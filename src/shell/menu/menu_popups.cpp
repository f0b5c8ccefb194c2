/*
 * Adds the ten popups to the popup manager's object, the main menu first, and then hands that same
 * object to the manager as a container.
 */
#include "shell/menu/menu_popups.h"

#include "gameframework/tutorial/tutorial_popup_view.h"
#include "models/popups/popup_manager.h"
#include "shell/menu/games_list.h"
#include "shell/menu/house_ad_popup.h"
#include "shell/menu/mode_popups.h"
#include "shell/menu/report_word_popup.h"
#include "shell/menu/statistics_popup.h"
#include "shell/settings/game_settings_popup.h"
#include "shell/settings/settings_popup.h"

namespace lumidor {

void AddMenuPopups()
{
    auto& popups = PopupManager::Instance();
    // The menu creates its banners in its constructor, from the catalogue as it is then; a game
    // added later would get none.
    AddPopup<GamesListPopupView>(popups.object);
    AddPopup<GameDifficultyPopupView>(popups.object);
    AddPopup<GameModeAndDifficultyPopupView>(popups.object);
    AddPopup<GameModePopupView>(popups.object);
    AddPopup<SettingsPopupView>(popups.object);
    AddPopup<SettingsMiniGamePopupView>(popups.object);
    AddPopup<StatisticsPopupView>(popups.object);
    AddPopup<HouseAdPopupView>(popups.object);
    AddPopup<ReportWordPopupView>(popups.object);
    AddPopup<TutorialPopupView>(popups.object);
    // This comes last, when all the popups have been added to the object.
    popups.AddPopupsContainer(popups.object);
}

}  // namespace lumidor
