// Counts the ways to join a level's dots so that the lines cover the board. It sees only the dots.
//
// It goes through the cells row by row and keeps every distinct frontier: which line ends cross the border
// between the cells done and those to come, and where they lead.
#pragma once
#include "games/paths/flow/level.h"

namespace lumidor::flow {

struct CoverCount {
    int covers = 0;     // 2 stands for more than one
    int frontiers = 0;  // that were looked at: a measure of how much is open to a player
};

// Nothing when more than `maxFrontiers` would be needed. For boards up to 11 wide with up to 15 pieces.
std::optional<CoverCount> CountCovers(const FlowLevel& level, int maxFrontiers);

}  // namespace lumidor::flow
