// Klondike: build the four suits from ace to king, out of seven columns and a stock.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::klondike {

Game TheGame();

}  // namespace lumidor::klondike
