// Makes levels: lets a line wander over a grid, and takes the cells that it covers as the level.
#pragma once
#include "games/paths/fill/level.h"
#include "games/paths/shared/making/level_set.h"

namespace lumidor::fill {

// No two are the same, mirrored or turned. Each has the solver's solution, so hints don't depend on the pack.
std::vector<paths::Rated<FillLevel>> MakeLevels(const paths::Band& band, int seed);

}  // namespace lumidor::fill
