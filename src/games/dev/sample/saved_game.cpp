/*
 * Turns a round into JSON and back, and throws when the text gives no round that can be played on.
 */
#include "games/dev/sample/saved_game.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/save/json.h"

namespace lumidor::sample {

std::string SerializeState(const Round& round)
{
    return ToJson(round);
}

Round DeserializeState(const std::string& text)
{
    constexpr std::array numbers{1, 2, 3, 4, 5, 6, 7, 8, 9};
    auto round = FromJson<Round>(text);
    // With each number there exactly once and next from 1 to 9, TileToTap is sure to find a tile.
    bool isSound = std::ranges::is_permutation(round.tiles, numbers) && round.next >= 1 &&
                   !round.IsSolved() && !round.IsLost() && round.hearts <= Round::heartsAtStart;
    if (!isSound) throw std::runtime_error("The saved round is damaged");
    return round;
}

}  // namespace lumidor::sample
