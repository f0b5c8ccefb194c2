/*
 * Deals a shuffled round and applies taps to it.
 */
#include "games/dev/sample/round.h"

#include <algorithm>
#include <numeric>

namespace lumidor::sample {

Round Round::Shuffled(Random& random)
{
    Round round;
    round.tiles.resize(size);
    std::iota(round.tiles.begin(), round.tiles.end(), 1);
    // A Fisher-Yates shuffle from the end: at i = 9, place 8 swaps with one of 0 to 8, itself
    // included. It counts on Int leaving out its upper bound.
    for (int i = size; i > 1; --i) std::swap(round.tiles[i - 1], round.tiles[random.Int(0, i)]);
    return round;
}

bool Round::Tap(int tile)
{
    bool right = tiles[tile] == next;
    if (right)
        ++next;
    else
        --hearts;
    return right;
}

int Round::TileToTap() const
{
    // Once the round is solved nothing matches and this gives 9, which is no tile, so ask before
    // that.
    return int(std::find(tiles.begin(), tiles.end(), next) - tiles.begin());
}

}  // namespace lumidor::sample
