/*
 * Keeps the taken tiles in one vector, ordered by slot and not by arrival. A new tile goes behind
 * its like, and a triple is marked as solved but keeps its slots until Remove is called for it.
 * Room is therefore counted by the unsolved tiles alone.
 */
#include "games/tiles/tile_match/model/level_stack.h"

#include <algorithm>
#include <stdexcept>

#include "collections/list_extensions.h"

namespace lumidor::tile_match {

Tiles LevelStack::tiles() const
{
    return Map(entries_, [](const Entry& entry, int) { return entry.tile; });
}

Tiles LevelStack::unsolvedTiles() const
{
    Tiles unsolved = tiles();
    std::erase_if(unsolved, [](Tile* tile) { return tile->solved; });
    return unsolved;
}

int LevelStack::IndexOf(const Tile& tile) const
{
    return lumidor::IndexOf(entries_, [&](const Entry& entry) { return entry.tile == &tile; });
}

Tiles LevelStack::AddTileAndSolve(Tile& newTile, int originalLayerIndex, bool allowOverProvision)
{
    if (isFull() && !allowOverProvision) throw std::logic_error("Stack is full!");
    auto isAlike = [&](const Entry& entry) { return entry.tile->iconNumber == newTile.iconNumber; };
    // Without a like tile both searches give end(), so the newcomer goes last. With 5 8 waiting, a
    // new 5 gives 5 5 8.
    auto endOfRun = std::find_if_not(std::ranges::find_if(entries_, isAlike), entries_.end(), isAlike);
    entries_.insert(endOfRun, {&newTile, originalLayerIndex, stackedIndex_++});

    Tiles alike = unsolvedTiles();
    std::erase_if(alike, [&](Tile* tile) { return tile->iconNumber != newTile.iconNumber; });
    if (int(alike.size()) != triple) return {};
    for (auto* tile : alike) tile->solved = true;
    return alike;
}

std::optional<LevelStack::Entry> LevelStack::RemoveLastEntry()
{
    // The slots are grouped by icon, so the newest entry may lie anywhere and is found by its
    // stackedIndex.
    std::optional<Entry> last;
    for (auto& entry : entries_)
        if (!entry.tile->solved && !entry.tile->stacking &&
            (!last || entry.stackedIndex > last->stackedIndex))
            last = entry;
    if (last) Remove(*last->tile);
    return last;
}

void LevelStack::Remove(const Tile& tile)
{
    std::erase_if(entries_, [&](const Entry& entry) { return entry.tile == &tile; });
}

}  // namespace lumidor::tile_match
