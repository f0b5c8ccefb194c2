#include "games/dev/sample/round.h"

#include <algorithm>
#include <numeric>

namespace lumidor::sample {

Round Round::Shuffled(Random& random)
{
    Round round;
    round.tiles.resize(size);
    std::iota(round.tiles.begin(), round.tiles.end(), 1);
    for (int i = size; i > 1; --i)
        std::swap(round.tiles[std::size_t(i) - 1], round.tiles[std::size_t(random.Int(0, i))]);
    return round;
}

bool Round::Tap(int tile)
{
    bool right = tiles[std::size_t(tile)] == next;
    right ? ++next : --hearts;
    return right;
}

int Round::TileToTap() const
{
    return int(std::find(tiles.begin(), tiles.end(), next) - tiles.begin());
}

bool Round::IsSound() const
{
    auto sorted = tiles;
    std::sort(sorted.begin(), sorted.end());
    std::vector<int> all(size);
    std::iota(all.begin(), all.end(), 1);
    return sorted == all && next >= 1 && next <= size && hearts >= 1 && hearts <= 3;
}

}  // namespace lumidor::sample
