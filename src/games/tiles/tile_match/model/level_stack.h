// The row of seven slots in which taken tiles wait, those of one icon side by side, until three are alike.
#pragma once
#include <optional>

#include "games/tiles/tile_match/model/tile.h"

namespace lumidor::tile_match {

class LevelStack {
public:
    static constexpr int SIZE = 7;

    struct Entry {
        Tile* tile;
        int originalLayerIndex;
        int stackedIndex;  // the order of arrival
    };

    Tiles tiles() const;  // solved ones too, until they are removed
    Tiles unsolvedTiles() const;
    bool isFull() const { return int(unsolvedTiles().size()) >= SIZE; }
    bool isEmpty() const { return unsolvedTiles().empty(); }
    bool notYetUsed() const { return entries_.empty(); }
    int IndexOf(const Tile& tile) const;  // -1 when it isn't there

    // Returns the three tiles that it solves, if any. Throws when the stack is full, unless allowed.
    Tiles AddTileAndSolve(Tile& newTile, int originalLayerIndex, bool allowOverProvision);
    std::optional<Entry> RemoveLastEntry();  // the newest that is neither solved nor in flight
    void Remove(const Tile& tile);

private:
    std::vector<Entry> entries_;
    int stackedIndex_ = 0;
};

}  // namespace lumidor::tile_match
