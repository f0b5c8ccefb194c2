// Tells how hard a layout is, by playing it as a person does who looks at the free tiles only.
#pragma once
#include "games/tiles/tile_match/model/level_data.h"
#include "games/tiles/tile_match/model/level_initializer.h"

namespace lumidor::tile_match {

// From 0, when no deal is lost, to 1, when each is lost at once. A late loss counts less than an early one.
float HardnessOf(const UsefulLevelData& data, LevelInitializer& dealer, int deals);

}  // namespace lumidor::tile_match
