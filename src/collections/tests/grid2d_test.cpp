/*
 * Pins down what a grid promises: the order of its walks, its bounds checks, its flips and its
 * search for bounds. Numbered fills a grid so that a value tells its own position, and Cells
 * flattens a walk into a list that can be compared with the expected values.
 */
#include "collections/grid2d.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Each cell holds 10 y + x.
Grid2D<int> Numbered(int width, int height)
{
    Grid2D<int> grid(width, height);
    for (auto [cell, x, y] : grid) grid.Set(x, y, 10 * y + x);
    return grid;
}

// Only for grids as Numbered makes them: after a flip the values no longer match their positions
// and the check inside would fail.
template<class Walk>
std::vector<int> Cells(const Walk& walk)
{
    std::vector<int> cells;
    for (auto [cell, x, y] : walk) {
        EXPECT_EQ(cell, 10 * y + x);
        cells.push_back(cell);
    }
    return cells;
}

TEST(Grid2D, WalksCellsAndNeighboursInTheirOrder)
{
    auto grid = Numbered(3, 3);
    EXPECT_THAT(Cells(grid.AllCells()), ElementsAre(0, 1, 2, 10, 11, 12, 20, 21, 22));
    EXPECT_THAT(Cells(grid.AllNeighbours({1, 1})), ElementsAre(0, 1, 2, 10, 12, 20, 21, 22));
    EXPECT_THAT(Cells(grid.AllNeighbours({0, 0})), ElementsAre(1, 10, 11));
    // The centre itself may lie outside. Of the eight places around (-1, 1) only those with x = 0
    // are in the grid: 0, 10 and 20.
    EXPECT_THAT(Cells(grid.AllNeighbours({-1, 1})), ElementsAre(0, 10, 20));
    // The order is y + 1, y - 1, x - 1, x + 1, and places outside are left out.
    EXPECT_THAT(Cells(grid.AllNonDiagonalNeighbours({1, 1})), ElementsAre(21, 1, 10, 12));
    EXPECT_THAT(Cells(grid.AllNonDiagonalNeighbours({0, 0})), ElementsAre(10, 1));

    Grid2D<int> empty;
    EXPECT_THAT(Cells(empty), IsEmpty());
    EXPECT_THAT(Cells(Grid2D<int>(0, 4)), IsEmpty());
    EXPECT_THAT(Cells(empty.AllNeighbours({0, 0})), IsEmpty());
}

TEST(Grid2D, ChangesMadeDuringAWalkAreSeen)
{
    Grid2D<int> grid(3, 1);
    int sum = 0;
    // Each step writes the cell that comes next: 0 leads to 1, and 1 to 2. A walk over a copy
    // would add up to 0.
    for (auto [cell, x, y] : grid) {
        sum += cell;
        if (grid.InBounds(x + 1, y)) grid.Set(x + 1, y, cell + 1);
    }
    EXPECT_EQ(sum, 0 + 1 + 2);
}

TEST(Grid2D, OnlyCheckedAccessGoesOutside)
{
    auto grid = Numbered(3, 2);
    for (Vec2i outside : {Vec2i{3, 0}, {0, 2}, {-1, 0}, {0, -1}}) {
        EXPECT_THROW(grid.Get(outside), std::out_of_range);
        EXPECT_THROW(grid.Set(outside, 1), std::out_of_range);
        EXPECT_EQ(grid.GetOrDefault(outside), 0);
    }
    // The refused calls of Set must have changed nothing.
    EXPECT_EQ(grid, Numbered(3, 2));
}

TEST(Grid2D, FlipsAndTransposes)
{
    auto grid = Numbered(4, 3);
    auto flipped = grid;
    flipped.FlipVertical();
    EXPECT_THAT(Cells(grid), ElementsAre(0, 1, 2, 3, 10, 11, 12, 13, 20, 21, 22, 23));
    // Rows 0 and 2 have changed places, so (1, 0) holds the old (1, 2); the middle row stays.
    EXPECT_EQ(flipped.Get(1, 0), 21);
    EXPECT_EQ(flipped.Get(1, 1), 11);
    flipped.FlipHorizontal();
    EXPECT_EQ(flipped.Get(0, 0), 23);
    EXPECT_EQ(flipped.Get(2, 1), 11);

    auto turned = grid.CloneWithFlippedXY();
    EXPECT_EQ(turned.width, 3);
    EXPECT_EQ(turned.height, 4);
    EXPECT_EQ(turned.Get(2, 3), grid.Get(3, 2));
    EXPECT_EQ(turned.CloneWithFlippedXY(), grid);
}

TEST(Grid2D, BoundsHoldTheCellsThatMeetTheCondition)
{
    auto grid = Numbered(4, 3);
    // 20 lies at (0, 2) and 3 at (3, 0). The box spans both, though neither of its corners (0, 0)
    // and (3, 2) meets the condition.
    auto bounds = grid.GetBounds([](int cell) { return cell == 20 || cell == 3; });
    EXPECT_EQ(bounds, std::pair(Vec2i(0, 0), Vec2i(3, 2)));
    bounds = grid.GetBounds([](int cell) { return cell == 12; });
    EXPECT_EQ(bounds, std::pair(Vec2i(2, 1), Vec2i(2, 1)));
    // Without a match the corners come back in reverse order, which is how a caller can tell.
    auto [smallest, largest] = grid.GetBounds([](int) { return false; });
    EXPECT_GT(smallest, largest);
}

TEST(Grid2D, CellsOfTruthValuesCanBeReferredTo)
{
    Grid2D<bool> seen(2, 2);
    // A bool& cannot bind to the proxy that std::vector<bool> hands out, so this compiles only
    // while each cell is a real bool.
    bool& cell = seen.Get(1, 1);
    cell = true;
    EXPECT_TRUE(seen.Get(1, 1));
    EXPECT_FALSE(seen.Get(0, 1));
}

TEST(Grid2D, ItsWalksAreSequencesLikeAnyOther)
{
    auto grid = Numbered(3, 3);
    auto value = [](auto entry) { return entry.cell; };
    EXPECT_EQ(TextOf(MaxElement(grid.AllCells(), value)), "CellInf { cell = 22, x = 2, y = 2 }");
    EXPECT_EQ(MinElement(grid.AllNeighbours(2, 2), value).cell, 11);
    EXPECT_THAT(GetRandomElement(grid.AllNonDiagonalNeighbours({0, 0})).cell, testing::AnyOf(1, 10));
    // No neighbour of (9, 9) is in the grid, so there is nothing to pick from.
    EXPECT_THROW(GetRandomElement(grid.AllNeighbours(9, 9)), std::out_of_range);
}

}  // namespace
}  // namespace lumidor
