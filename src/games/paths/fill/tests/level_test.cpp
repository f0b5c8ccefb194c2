/*
 * Checks the solver against a plain count of all paths, then the measures of a level and the
 * reading of packed ones. The count comes in two forms: with the solver's pruning tests, to show
 * that they lose no path, and without them, as an independent judge of the solver. Both change the
 * level in place and restore it.
 */
#include <gtest/gtest.h>

#include "games/paths/fill/level_pack.h"
#include "games/paths/fill/solver.h"

namespace lumidor::fill {
namespace {

using paths::ParsePath;

// Tries every way. With `prunes` it stops where the solver's two tests say so, which must lose no path.
int CountPaths(FillLevel& level, int numLeft, bool prunes)
{
    if (numLeft == 0) return 1;
    if (prunes && (!FillSolver::IsOnlyOneEndSquare(level) || FillSolver().IsGridSplit(level))) return 0;
    int count = 0;
    Vec2i head = level.curSq;
    for (auto [cell, x, y] : level.AllNonDiagonalNeighbours(head)) {
        if (cell != CellState::Empty) continue;
        // Moves the head and fills its new cell in one step. The recursion looks for neighbours
        // around curSq, so both must be set before it.
        level.Set(level.curSq = {x, y}, CellState::Filled);
        count += CountPaths(level, numLeft - 1, prunes);
        level.Set(x, y, CellState::Empty);
    }
    // The loop leaves the head on the last neighbour tried, and the caller's level must come back
    // as it was.
    level.curSq = head;
    return count;
}

TEST(FillSolver, AgreesWithThePublishedCountsOfFullGrids)
{
    struct Case {
        int side, paths, solvableStarts;
    };
    // On a board with an odd side, one colour of a chessboard has a cell more, and a full path
    // must start on it: 5 of 9 cells, or 13 of 25. With an even side each cell will do. Paths
    // count per direction, so 2 x 2 has two from each of four corners, 8 in all.
    for (auto [side, paths, solvableStarts] : {Case{2, 8, 4}, {3, 40, 5}, {4, 552, 16}, {5, 8648, 13}}) {
        FillLevel level(side, side);
        int counted = 0, solved = 0;
        for (auto [cell, x, y] : level) {
            level.startSq = {x, y};
            level.ResetStateToStartState();
            counted += CountPaths(level, side * side - 1, true);
            solved += FillSolver().Solve(level);
        }
        EXPECT_EQ(counted, paths);
        EXPECT_EQ(solved, solvableStarts);
    }
}

TEST(FillSolver, SolvesExactlyTheSmallLevelsThatHaveAPath)
{
    // Steps of 2 keep bit 0 clear, so the start at (0, 0) is never a hole. That leaves 2048
    // boards.
    for (int holes = 0; holes < 1 << 12; holes += 2) {
        FillLevel level(3, 4);
        for (auto [cell, x, y] : level)
            if (holes >> (3 * y + x) & 1) level.Set(x, y, CellState::Missing);
        level.ResetStateToStartState();
        auto before = level.Hash64(true);
        FillSolver solver;
        int result = solver.Solve(level);
        // The search has to undo its moves whether it succeeds or fails.
        ASSERT_EQ(level.Hash64(true), before);
        ASSERT_EQ(result, CountPaths(level, level.NumEmpty() - 1, false) > 0) << level.ToString();
        if (result) level.solution = solver.solution;
        // Boards without a path keep an empty solution, and must count as sound too.
        ASSERT_TRUE(level.IsSound());
    }
}

TEST(FillLevel, Measures)
{
    auto ring = FillLevel::Parse("S.. .#. ...");
    EXPECT_EQ(ring.NumEmpty(), 8);
    EXPECT_FLOAT_EQ(ring.NMissingWeighted(), 2.03f);
    EXPECT_FLOAT_EQ(FillLevel::Parse("S.. ... ..#").NMissingWeighted(), 1.28f);
    // The ring looks the same after any turn or reflection, so its images share one hash.
    EXPECT_EQ(ring.AllHashes().size(), 1u);

    auto spiral = FillLevel::Parse("S.. ... ...");
    spiral.solution = ParsePath("a1 b1 c1 c2 c3 b3 a3 a2 b2");
    // The line turns at c1, c3, a3 and a2: 4 turns at the 7 cells between its 8 moves.
    EXPECT_FLOAT_EQ(spiral.ZigsRatio(), 4.f / 7);
    EXPECT_EQ(spiral.SolutionString(), "R, R, D, D, L, L, U, R, ");
    EXPECT_EQ(spiral.NumZigsSameDir(), 0);
    auto images = FillLevel::GetAllSolutionHashes(spiral.solution).value();
    auto transposed = FillLevel::GetAllSolutionHashes(ParsePath("a1 a2 a3 b3 c3 c2 c1 b1 b2")).value();
    // Entry 5 is the image with x and y swapped, which turns b1 into a2.
    EXPECT_EQ(images[5], transposed[0]);

    auto lopsided = FillLevel::Parse("S#. ...");
    // A quarter turn clockwise takes the hole from (1, 0) to (1, 1). The start would move as well,
    // yet the hashes agree, so it plays no part in them.
    EXPECT_TRUE(lopsided.AllHashes().contains(FillLevel::Parse("S. .# ..").HashOfJustGrid()));
    // Four places for the hole on the wide board and four on the tall one.
    EXPECT_EQ(FillLevel::Parse("S#.. ....").AllHashes().size(), 8u);
}

TEST(FillPack, IsReadBitByBit)
{
    // 2 x 2, the start at (1, 0), a hole at (0, 1); the moves x - 1 and y + 1 leave a path that nobody checks
    // here.
    BitReader reader({0x22, 0x01, 0x94, 0, 0, 0x80, 0x3F, 0, 0, 0, 0x3F, 7, 0, 0, 0});
    FillLevel level = ReadLevel(reader, true, false);
    EXPECT_EQ(level.Get(0, 1), CellState::Missing);
    EXPECT_EQ(level.solution, ParsePath("b1 a1 a2"));
    EXPECT_EQ(std::tuple(level.difficulty, level.solutionProb, level.numVisited), std::tuple(1.f, 0.5f, 7u));
    // The path ends on a2, which is the hole.
    EXPECT_FALSE(level.IsSound());
}

}  // namespace
}  // namespace lumidor::fill
