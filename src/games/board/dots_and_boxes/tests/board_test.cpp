/*
 * Checks the rules, the autoplay and the computer's choices on boards small enough to work out by
 * hand, and its strength over whole games. Random numbers start from fixed seeds, so each run
 * plays the same games.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "foundation/random_pick.h"
#include "games/board/dots_and_boxes/tests/duel.h"

namespace lumidor::dots_and_boxes {
namespace {

// The first three boxes of the top row, open to each other and to the right.
Board Corridor()
{
    Board board;
    for (int line : {0, 1, 2, 5, 6, 7, 30}) board.Draw(line, Player::BLUE);
    return board;
}

// Of the 60 lines, those that close nothing end a turn. With d lines closing two boxes, 25 - d
// lines close the 25 boxes, so 35 + d close none. The count starts at 1, which gives 36 + d turns.
TEST(DotsAndBoxesRules, TakeAsManyTurnsAsDotsAndDoubleCrosses)
{
    Random random(1);
    std::vector<int> lines(numLines);
    std::iota(lines.begin(), lines.end(), 0);
    for (int game = 0; game < 200; ++game) {
        Board board;
        int turns = 1, doubleCrosses = 0;
        for (int line : Shuffled(lines, random)) {
            auto closed = board.Draw(line, turns % 2 ? Player::RED : Player::BLUE);
            turns += closed.empty();
            doubleCrosses += closed.size() == 2;
        }
        ASSERT_TRUE(board.IsFull());
        ASSERT_EQ(turns, dotsPerSide * dotsPerSide + doubleCrosses);
    }
}

TEST(DotsAndBoxesAutoplay, ClosesTheWholeChainOnlyWithAutocomplete)
{
    for (bool autocomplete : {false, true}) {
        auto board = Corridor();
        DotsBoxesAutoplay autoplay;
        autoplay.StartAutoplay({31, board.Draw(31, Player::RED)}, Player::RED, autocomplete);
        int steps = 0;
        for (; autoplay.IsExecuting(); ++steps) autoplay.ExecuteAutoplay(board);
        EXPECT_EQ(board.NumberOfBoxes(Player::RED), autocomplete ? 3 : 1);
        EXPECT_EQ(autoplay.ClosedBoxes(), (autocomplete ? std::vector{0, 1, 2} : std::vector{0}));
        EXPECT_EQ(steps, autocomplete ? 5 : 1);
        EXPECT_FALSE(board.IsDrawn(34));
    }
}

TEST(DotsAndBoxesComputer, TakesABoxOrGivesOneAsItsProbabilitiesSay)
{
    Random random(1);
    DotsBoxesCPU careless{0, 0, {}};
    for (int i = 0; i < 20; ++i) {
        // Only box 0 has three sides, and 31 is its last free one.
        EXPECT_EQ(DotsBoxesCPU::Of(Difficulty::Hard).ExecuteTurnSequence(Corridor(), random), 31);
        EXPECT_TRUE(Contains(std::array{31, 32, 33}, careless.ExecuteTurnSequence(Corridor(), random)));
    }
}

// The upper middle box is the only one with one side, and each of its others gives a box away.
TEST(DotsAndBoxesComputer, OnHardGivesNoBoxAwayWhileAnEmptyOneHasASafeLine)
{
    Board board;
    for (int line : {1, 2, 3, 6, 8, 38, 39}) board.Draw(line, Player::BLUE);
    Random random(1);
    for (int i = 0; i < 50; ++i) {
        Board next = board;
        next.Draw(DotsBoxesCPU::Of(Difficulty::Hard).ExecuteTurnSequence(board, random), Player::BLUE);
        for (int box = 0; box < numBoxes; ++box)
            ASSERT_LT(next.NumberOfLinesCompleted(box), 3) << next.ToString();
    }
}

TEST(DotsAndBoxesComputer, OnHardBeatsEasy)
{
    Random random(7);
    int wins = 0;
    for (int game = 0; game < 100; ++game)
        wins += Duel(Difficulty::Easy, Difficulty::Hard, random) == Player::BLUE;
    // RED, on Easy, begins each game; the limit leaves room for games that Hard loses by chance.
    EXPECT_GE(wins, 70);
}

}  // namespace
}  // namespace lumidor::dots_and_boxes
