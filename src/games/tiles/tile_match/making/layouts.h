// Invents layouts: a silhouette at the bottom, and layers on it that are shifted by half a tile.
#pragma once
#include "foundation/seeded_random.h"
#include "games/tiles/tile_match/model/level_data.h"

namespace lumidor::tile_match {

// Left and right mirror each other. It fits into 7 x 8 tiles, and no tile floats.
std::vector<UsefulTileData> MakeLayout(int numTiles, SeededRandom& random);

}  // namespace lumidor::tile_match
