#include "shell/menu/menu_popups.h"

#include "models/popup_manager.h"
#include "shell/menu/games_list.h"
#include "shell/menu/mode_popups.h"
#include "shell/settings/settings_popup.h"

namespace lumidor {

void AddMenuPopups()
{
    auto& popups = PopupManager::Instance();
    AddPopup<GamesListPopupView>(popups.object);
    AddPopup<GameDifficultyPopupView>(popups.object);
    AddPopup<GameModeAndDifficultyPopupView>(popups.object);
    AddPopup<SettingsPopupView>(popups.object);
    popups.AddPopupsContainer(popups.object);
}

}  // namespace lumidor
