// Naval battle: hide your fleet, and sink the other one first.
#pragma once
#include "gameframework/game_info.h"
#include "games/party/naval_battle/settings.h"

namespace lumidor::naval_battle {

Game TheGame();
void BuildScene(SceneObject& game, const BattleshipOptions& options);

}  // namespace lumidor::naval_battle
