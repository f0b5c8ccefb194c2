#include "games/tiles/tile_match/making/player.h"

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"

namespace lumidor::tile_match {
namespace {

constexpr float oversight = 0.1f;  // how often any free tile is taken

// A triple that can be completed comes first, then one that fits into the stack, then a pair. Among equals it
// is the tile with the most others beneath it.
Tile* ChooseTile(const Level& level, const Tiles& waiting)
{
    if (Random::Current().Value() < oversight) return GetRandomElement(level.accessibleTiles);
    return MaxElement(level.accessibleTiles, [&](Tile* tile) {
        int stacked = int(std::ranges::count(waiting, tile->iconNumber, &Tile::iconNumber));
        int free = int(std::ranges::count(level.accessibleTiles, tile->iconNumber, &Tile::iconNumber));
        int missing = triple - stacked;
        bool completes = free >= missing && int(waiting.size()) + missing <= LevelStack::SIZE;
        return (completes ? 100 - 10 * missing : 10 * stacked) + int(tile->GetTilesBelow().size());
    });
}

// The share of the tiles that are left when the stack is full.
float Play(Level& level)
{
    auto numTiles = float(level.remainingTiles.size());
    while (!level.remainingTiles.empty()) {
        for (auto* solved : level.MoveToStack(*ChooseTile(level, level.stack.tiles()), false))
            level.stack.Remove(*solved);
        if (level.stack.isFull()) return float(level.TilesLeft()) / numTiles;
    }
    return 0;
}

}  // namespace

float HardnessOf(const UsefulLevelData& data, LevelInitializer& dealer, int deals)
{
    float sum = 0;
    for (int i = 0; i < deals; ++i) {
        auto level = GetLevelFromUsefulLevelData(data);
        dealer.Initialize(*level);
        sum += Play(*level);
    }
    return sum / float(deals);
}

}  // namespace lumidor::tile_match
