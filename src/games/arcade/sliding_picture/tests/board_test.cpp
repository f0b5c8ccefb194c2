/*
 * Checks the rules of the board without any scene: which presses move pieces, when the board
 * counts as solved, and that shuffling never leads to a position without a solution.
 */
#include "games/arcade/sliding_picture/board.h"

#include <gtest/gtest.h>

namespace lumidor::sliding_picture {
namespace {

TEST(SlidingBoard, SlidesWholeSegmentsButNothingOutOfLine)
{
    Board board(3);
    EXPECT_FALSE(board.Slide(4));
    EXPECT_FALSE(board.Slide(board.GhostPiece()));
    // The gap starts in the last cell. Pressing 6 pushes 6 and 7 to the right, then pressing 3
    // pushes it down into the corner the gap has moved to.
    EXPECT_TRUE(board.Slide(6));
    EXPECT_TRUE(board.Slide(3));
    EXPECT_EQ(board.Pieces(), (std::vector{0, 1, 2, 8, 4, 5, 3, 6, 7}));
    board.Slide(3);
    EXPECT_FALSE(board.IsSolved()) << "the gap is not at home";
    board.Slide(7);
    EXPECT_TRUE(board.IsSolved());
}

// A board can be solved when its permutation and the gap's distance from home have the same parity.
TEST(SlidingBoard, EveryShuffleCanBeSolved)
{
    Random random(1);
    for (int side : {3, 4, 5}) {
        Board board(side);
        SlidingPuzzleShuffle shuffle;
        for (int slide = 0; slide < 500; ++slide) {
            shuffle.ShuffleOnce(board, random);
            const auto& pieces = board.Pieces();
            int inversions = 0;
            for (int i = 0; i < side * side; ++i)
                for (int j = 0; j < i; ++j) inversions += pieces[j] > pieces[i];
            // With cells counted from 0, home is (side - 1, side - 1), an even sum, so x + y has
            // the parity of the distance. A slide by one cell flips both sides of the equation.
            Vec2i gap = board.PositionInGrid(board.GhostPiece());
            ASSERT_EQ(inversions % 2, (gap.x + gap.y) % 2);
        }
        EXPECT_FALSE(board.IsSolved());
    }
}

}  // namespace
}  // namespace lumidor::sliding_picture
