/*
 * Checks the rules of number sums by exact results: how levels are made, stored, read and
 * described, what a tap does, and how a game is saved. Most tests start from the same level,
 * `SolvedLevel(4, 0)`, so its digits and targets recur in the expected strings. Board positions
 * are (x, y) from the lower left, with the row targets at x = 0 and the column targets at the
 * highest y.
 */
#include <gtest/gtest.h>

#include "foundation/save/brotli.h"
#include "foundation/save/resource_loaders.h"
#include "games/numbers/number_sums/making/solution_counter.h"
#include "games/numbers/number_sums/saved_game.h"
#include "games/numbers/number_sums/toolbox/grids.h"

namespace lumidor::number_sums {
namespace {

using enum NumberSumsAction;

TEST(NumberSumsLevel, ASeedAlwaysGivesTheSameDigitsAndTargets)
{
    // The first line holds the column targets, and each later line starts with the target of its
    // row. The top row reaches 22 as 7 + 8 + 7, without its 6.
    EXPECT_EQ(NumberSums(NumberSumsLevel::GetRandomPuzzle(4, 4, 1, 9, 0)).ToString(),
              "# 24 17 19 5\n22 7 8 7 6\n17 2 6 9 4\n20 9 3 3 5\n6 6 5 9 1\n");
}

TEST(NumberSumsLevel, ComesBackFromBothBitForms)
{
    auto level = SolvedLevel(4, 0).value();
    for (bool isCompacted : {true, false}) {
        BitWriter writer;
        level.Save(writer, isCompacted);
        Bytes bytes = writer.Finish();
        EXPECT_EQ(bytes.size(), isCompacted ? 4u : 20u);
        BitReader reader(bytes);
        auto read = ReadLevel(reader, false, isCompacted);
        // The level read has no solution and still counts as equal, while one changed digit breaks
        // that: `Equals` goes by the digits, not by the solution.
        EXPECT_TRUE(read.Equals(level));
        EXPECT_EQ(read.SolutionString(), "No solution is stored.");
        ++read.grid[3][3];
        EXPECT_FALSE(read.Equals(level));
    }
    EXPECT_EQ(
        level.SolutionString(),
        " 7  8  7    | 22\n 2  6  9    | 17\n 9  3  3  5 | 20\n 6          | 6\n-- -- -- -- \n24 17 19  5 ");
    // The digits left out are 6, 4, 5, 9 and 1. The average takes in all sixteen: 28 + 21 + 20 +
    // 21 = 90.
    EXPECT_EQ(std::pair(level.NMissing(), level.AvValue()), std::pair(5, 90 / 16.0));
}

TEST(NumberSumsLevel, AListOfThemIsReadAndDescribed)
{
    auto level = SolvedLevel(4, 0).value();
    BitWriter writer;
    // The number of levels comes first, then the levels one after another.
    writer.WriteInt32(2);
    for (int i = 0; i < 2; ++i) level.Save(writer, false);
    Resources::Provide("list", BrotliPack(writer.Finish()));
    auto levels = LoadLevels("list", false, false);
    // This comes before the ASSERT, which leaves the test at once when it fails and would keep the
    // list for later tests.
    Resources::ForgetProvided();
    ASSERT_EQ(levels.size(), 2u);
    EXPECT_EQ(
        levels[1].ToString(),
        " 7  8  7  6 | 22\n 2  6  9  4 | 17\n 9  3  3  5 | 20\n 6  5  9  1 | 6\n-- -- -- -- \n24 17 19  5 ");
    EXPECT_TRUE(levels[1].ToShortString().starts_with("id:0, size:4x4, diff:0, seed:0, hash:"));

    levels[1].strategies = 1 << COMPLETE_ROW | 1 << FIX_ODD;
    EXPECT_EQ(levels[1].ExtraInfoString(),
              "removeBeg:0, removeSteps:0, strats:10001000000, dp1:0.00, dp2:0.00, dp3:0.00");
    EXPECT_STREQ(levels[1].HardestStrategyShortName(), "FixOdd");
}

TEST(NumberSumsLevel, OneWithTwoSolutionsIsNotSolvedByReasoning)
{
    // Either diagonal pair of twos meets every target, so no single digit can be proved right or
    // wrong.
    NumberSumsLevel level{
        .n_rows = 2, .n_cols = 2, .grid = {{2, 2}, {2, 2}}, .row_targets = {2, 2}, .col_targets = {2, 2}};
    EXPECT_EQ(SolutionCounter(level).Count(), 2);
    EXPECT_FALSE(Puzzle(level).NextDeduction());
}

TEST(NumberSumsBoard, OnlyARightActionOnAnOpenDigitChangesIt)
{
    NumberSums board(SolvedLevel(4, 0).value());
    std::string before = board.ToString();
    // (4, 3) is the 6 at the end of the top row, which has to be erased.
    EXPECT_EQ(board.TapAt({4, 3}, Mark), NumberSums::Tap::Wrong);
    // A row target, a column target, the corner and two places outside the grid.
    for (Vec2i at : {Vec2i{0, 1}, {2, 4}, {0, 4}, {5, 0}, {1, -1}})
        EXPECT_EQ(board.TapAt(at, Erase), NumberSums::Tap::Ignored);
    EXPECT_EQ(board.ToString(), before);
    EXPECT_FALSE(board.HasPerformedValidAction());
    EXPECT_EQ(board.TapAt({4, 3}, Erase), NumberSums::Tap::Right);
    EXPECT_TRUE(board.HasPerformedValidAction());
    // The same row, the same column, and neither of them.
    for (auto [at, crossesIt] : {std::pair{Vec2i{1, 3}, true}, {{4, 0}, true}, {{1, 0}, false}})
        EXPECT_EQ(std::pair(board.HasRowOrColCellErased(at), board.HasRowOrColCellMarked(at)),
                  std::pair(crossesIt, false));
    EXPECT_EQ(board.TapAt({4, 3}, Mark), NumberSums::Tap::Ignored);
}

TEST(NumberSumsBoard, ToolsCanGoThroughItByColumnsAndCompareSolutions)
{
    auto level = SolvedLevel(4, 0).value(), other = level;
    auto positions = GridPositions(NumberSums(level));
    ASSERT_EQ(positions.size(), 25u);
    EXPECT_EQ(positions[4], Vec2i(0, 4));
    EXPECT_EQ(positions[5], Vec2i(1, 0));

    ++other.grid[3][3];
    EXPECT_TRUE(IsEqual(level, other));
    other.solution[3][3] = State::NOT_SOLVED;
    EXPECT_FALSE(IsEqual(level, other));
}

TEST(NumberSumsSavedGame, ComesBackWholeOrNotAtAll)
{
    SavedGame game{41, 1234, -987654321012345, 5000, 2, NumberSums(SolvedLevel(4, 0).value()), 1, 7};
    // One digit is erased first, so that the text has to carry the state of play and not just the
    // level.
    game.board.TapAt({4, 3}, Erase);
    std::string text = game.Serialize();
    auto read = SavedGame::Deserialize(text);
    EXPECT_EQ(std::tuple(read.currentLevel, read.currentLevelHash, read.lives, read.hintsRemaining,
                         read.board.ToString()),
              std::tuple(41, game.currentLevelHash, 1, 7, game.board.ToString()));
    EXPECT_ANY_THROW(SavedGame::Deserialize(text.substr(0, 60)));
    // `replace` changes `text` itself, so this check has to stay the last.
    EXPECT_ANY_THROW(SavedGame::Deserialize(text.replace(50, 3, "///")));
}

}  // namespace
}  // namespace lumidor::number_sums
