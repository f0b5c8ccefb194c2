// What the three powers do. Each answers whether it did anything: only then it costs.
#pragma once
#include "games/tiles/tile_match/view/level_stack_controller.h"

namespace lumidor::tile_match {

namespace BackPowerController {
bool PerformBack(LevelStackController& stackController);  // the stack's newest tile returns to the board
}

namespace CompletePowerController {
bool PerformComplete(LevelStackController& stackController);
void Continue(LevelStackController& stackController);  // a lost level, by completing one triple
}  // namespace CompletePowerController

namespace ReshufflePowerController {
bool PerformReshuffle(LevelView& levelView, LevelInitializer& levelInitializer);
}

}  // namespace lumidor::tile_match
