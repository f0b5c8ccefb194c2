// Shows that a deal can be won.
#pragma once
#include "games/tiles/tile_match/model/level.h"

namespace lumidor::tile_match {

Tiles InReverseOrderOfDealing(const Level& level);  // forced tiles first
// Takes them in that order: each is free in its turn, the stack never fills, and nothing is left.
bool WinsInReverseOrder(Level& level);

}  // namespace lumidor::tile_match
