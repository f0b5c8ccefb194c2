// What surrounds the boards in the battle: the line between them, the rows of ship icons, and for each side a
// panel that frames the board it fires at.
#pragma once
#include "framework/transition.h"
#include "games/party/naval_battle/settings.h"
#include "games/party/naval_battle/view/ship_icons.h"

namespace lumidor::naval_battle {

class BattleshipGameUI : public Component {
public:
    explicit BattleshipGameUI(const BattleshipDifficultySettings& boards);

    void SetActive(bool active) { object.SetActive(active); }
    void ChangePlayer(Player player);
    void HidePanels();
    void SetSeparatorEnabled(bool enabled, bool animated);

    void SetAllShipsEnabled(Player player, bool enabled) { Row(player).SetAllShipsActive(enabled); }
    void SetShipEnabled(Player player, int index, bool enabled) { Row(player).SetShipActive(index, enabled); }
    void SetAllShipsColor(Player player, Tint color) { Row(player).SetAllShipsColor(color); }
    void SetShipColor(Player player, int index, Tint color) { Row(player).SetShipColor(index, color); }
    void PlaySinkEffect(Player player, int index) { Row(player).PlaySinkEffect(index); }

private:
    UIGameplayPlayerContainer& Row(Player player) const { return *rows_[GetPlayerIndex(player)]; }

    Ref<WTransition> separator_, playerPanels_[2];
    Ref<UIGameplayPlayerContainer> rows_[2];
};

Vec2 BetweenTheBoards(const BattleshipDifficultySettings& boards);  // in canvas pixels

}  // namespace lumidor::naval_battle
