// Makes levels: covers a grid with short lines, and lets their ends take over parts of other lines until few
// long ones are left.
#pragma once
#include "games/paths/flow/level.h"
#include "games/paths/shared/making/level_set.h"

namespace lumidor::flow {

// No two are the same, mirrored, turned or in other colours.
std::vector<paths::Rated<FlowLevel>> MakeLevels(const paths::Band& band, int seed);

}  // namespace lumidor::flow
