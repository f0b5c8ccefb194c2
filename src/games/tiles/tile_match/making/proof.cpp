/*
 * Plays a dealt level in the reverse of its dealing order and stops at the first tile that is
 * covered or leaves the stack full. The level is used up by this.
 */
#include "games/tiles/tile_match/making/proof.h"

#include "collections/list_extensions.h"

namespace lumidor::tile_match {

Tiles InReverseOrderOfDealing(const Level& level)
{
    Tiles tiles = level.remainingTiles;
    // False sorts before true, so negative indexes lead and the rest go down: -1, 2, 1, 0.
    Sort(tiles, [](Tile* tile) { return std::pair{tile->initialzeIndex >= 0, -tile->initialzeIndex}; });
    return tiles;
}

bool WinsInReverseOrder(Level& level)
{
    for (auto* tile : InReverseOrderOfDealing(level)) {
        if (!tile->isAccessible()) return false;
        for (auto* solved : level.MoveToStack(*tile, false)) level.stack.Remove(*solved);
        if (level.stack.isFull()) return false;
    }
    return level.TilesLeft() == 0;
}

}  // namespace lumidor::tile_match
