// The Online difficulty, which no menu offers: a computer of middling strength, and a timer on every turn.
#pragma once
#include "gameframework/controller/level_controller.h"

namespace lumidor::board {

void SetOnlineValues(LevelController& game);  // for the scene, before the game starts

// Does nothing at other difficulties. When the time is up, the host calls the game's TurnTimerCompleted.
void StartTurnTimer(LevelController& game, Player player);

}  // namespace lumidor::board
