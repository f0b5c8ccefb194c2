/*
 * Checks that the simulated seeds end up where the rules put them, by sowing the same pit in a
 * SeedField and in a Board and comparing the counts hole by hole.
 */
#include "games/board/mancala/seed_field.h"

#include <gtest/gtest.h>

namespace lumidor::mancala {
namespace {

void Simulate(SeedField& field, float seconds, float frame)
{
    // At a frame of 0.25, three seconds take 12 steps.
    for (; seconds > 0; seconds -= frame) field.Step(frame);
}

TEST(MancalaSeeds, ComeToRestWhereTheRulesHaveThemAtAnyFrameRate)
{
    for (float frame : {1 / 120.f, 1 / 30.f, 0.25f}) {
        Board board{{2, 14, 0, 1, 0, 0, 20, 0, 0, 9, 0, 0, 2, 0}};
        SeedField field;
        field.Deal(board);
        // The range is evaluated once, so Gather has emptied the pit before the first Sow.
        // Fourteen seeds are more than the 13 other holes, so this sowing goes right round the
        // board.
        for (int hole : GetNextHoles(1, field.Gather(1))) field.Sow(hole);
        board.Move(1);
        Simulate(field, 3, frame);

        EXPECT_TRUE(field.IsAsleep());
        EXPECT_EQ(field.FastestSpeed(), 0);
        for (int hole = 0; hole < numHoles; ++hole) EXPECT_EQ(field.CountInside(hole), board.holes[hole]);
        for (auto& ball : field.Balls())
            EXPECT_LT(std::abs(ball.position.y - PlaceOf(*ball.currentHole).y), 70);
    }
}

}  // namespace
}  // namespace lumidor::mancala
