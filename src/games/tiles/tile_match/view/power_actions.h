// What the complete and the reshuffle power do. Both answer whether they did anything.
#pragma once
#include "games/tiles/tile_match/view/level_stack_controller.h"

namespace lumidor::tile_match {

bool PerformComplete(LevelStackController& stackController);
bool PerformReshuffle(LevelView& levelView, LevelInitializer& levelInitializer);

void ContinueLostLevel(LevelStackController& stackController);  // by completing one triple

}  // namespace lumidor::tile_match
