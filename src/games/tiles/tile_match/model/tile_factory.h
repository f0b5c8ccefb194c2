// The kinds of tiles by their short codes. So far there is one kind, known as "t" and as "s".
#pragma once
#include <memory>
#include <stdexcept>

#include "games/tiles/tile_match/model/tile.h"

namespace lumidor::tile_match::TileFactory {

inline std::unique_ptr<Tile> NewInstanceByShortType(const std::string& code, int layerIndex, int x, int y)
{
    if (code != "t" && code != "s") throw std::invalid_argument("Unknown shortType: " + code);
    return std::make_unique<Tile>(layerIndex, x, y);
}

}  // namespace lumidor::tile_match::TileFactory
