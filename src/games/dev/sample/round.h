// The rules: nine tiles with the numbers 1 to 9, to be tapped in their order. Three wrong taps lose.
#pragma once
#include <vector>

#include "foundation/save/record.h"
#include "platform/base/random.h"

namespace lumidor::sample {

struct Round {
    static constexpr int size = 9, heartsAtStart = 3;

    std::vector<int> tiles;  // the numbers as they lie on the board
    int next = 1, hearts = heartsAtStart;
    LUMIDOR_RECORD(tiles, next, hearts)

    static Round Shuffled(Random& random);
    bool Tap(int tile);  // whether it was the right one
    int TileToTap() const;
    bool IsTapped(int tile) const { return tiles[tile] < next; }
    bool HasBegun() const { return next > 1 || hearts < heartsAtStart; }
    bool IsSolved() const { return next > size; }
    bool IsLost() const { return hearts <= 0; }
};

}  // namespace lumidor::sample
