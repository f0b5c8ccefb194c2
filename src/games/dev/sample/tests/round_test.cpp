/*
 * Tests the rules of a round and its way through the saved text, without a scene: one test plays
 * to both ends, the other saves and reads.
 */
#include <gtest/gtest.h>

#include "games/dev/sample/saved_game.h"

namespace lumidor::sample {
namespace {

TEST(SampleRound, RightTapsSolveItAndThreeWrongOnesLoseIt)
{
    Random random(1);
    Round won = Round::Shuffled(random), lost = won;
    for (int i = 0; i < Round::size; ++i) EXPECT_TRUE(won.Tap(won.TileToTap()));
    EXPECT_TRUE(won.IsSolved());

    // The place after the right one holds another number, and the remainder wraps 8 to 0. A wrong
    // tap leaves next alone, so this hits the same tile three times.
    for (int i = 0; i < Round::heartsAtStart; ++i)
        EXPECT_FALSE(lost.Tap((lost.TileToTap() + 1) % Round::size));
    EXPECT_TRUE(lost.IsLost());
}

TEST(SampleRound, ComesBackAsItWasSavedUnlessItIsDamaged)
{
    std::vector tiles{4, 1, 7, 2, 9, 3, 8, 5, 6};
    Round read = DeserializeState(SerializeState({.tiles = tiles, .next = 3, .hearts = 2}));
    EXPECT_EQ(std::tie(read.tiles, read.next, read.hearts), std::make_tuple(tiles, 3, 2));

    // Each breaks one rule: too few tiles, a repeated number, next below 1, more than three
    // hearts.
    for (const Round& damaged : {Round{.tiles = {1, 2, 3}}, Round{.tiles = std::vector(9, 1)},
                                 Round{.tiles = tiles, .next = 0}, Round{.tiles = tiles, .hearts = 4}})
        EXPECT_ANY_THROW(DeserializeState(SerializeState(damaged))) << SerializeState(damaged);
}

}  // namespace
}  // namespace lumidor::sample
