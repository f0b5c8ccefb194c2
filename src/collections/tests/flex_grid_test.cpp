/*
 * Builds boards of rows and tiles in a scene and checks how FlexGrid resizes, arranges and walks
 * them. GridOf makes the scene objects, SetNumTiles then adjusts them, and the expectations
 * compare the grid's own lists with what the scene shows. The boards belong to the fixture's app,
 * so a grid reference must not outlive the test.
 */
#include "collections/flex_grid.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/app/app.h"

namespace lumidor {
namespace {

struct Tile : Component {};

struct FlexGridTest : testing::Test {
    FlexGrid<Tile>& GridOf(int rows, int tiles)
    {
        auto& board = app.Scene().Build("Board", [=](SceneObject& board) {
            board.With<FlexGrid<Tile>>();
            for (int y = 0; y < rows; ++y) {
                board.Build("Row", [=](SceneObject& row) {
                    row.With<Row>();
                    for (int x = 0; x < tiles; ++x)
                        row.Build("Tile", [](SceneObject& tile) { tile.With<Tile>(); }, {.size = {100, 100}});
                });
            }
        });
        return *board.Get<FlexGrid<Tile>>();
    }
    // Counts from the scene rather than from Rows, so that hidden tiles which the grid has dropped
    // are still looked at.
    static int Shown(const FlexGrid<Tile>& grid)
    {
        int shown = 0;
        for (auto* tile : grid.object.FindAll<Tile>()) shown += tile->object.IsActive();
        return shown;
    }

    App app;
};

TEST_F(FlexGridTest, ShowsAsManyTilesAsAsked)
{
    struct Case {
        int width, height;
        bool removeInactive;
        std::size_t rows, tiles;
    };
    // Each case starts from a new board of 4 rows with 5 tiles. Without removal the hidden ones
    // stay listed: asking for 7 x 1 widens all four rows, giving 28 tiles of which 7 show.
    for (auto [width, height, removeInactive, rows, tiles] :
         {Case{3, 2, true, 2, 6}, {3, 2, false, 4, 20}, {5, 6, true, 6, 30}, {7, 1, false, 4, 28}}) {
        auto& grid = GridOf(4, 5);
        grid.SetNumTiles(width, height, removeInactive);
        EXPECT_EQ(grid.Rows().size(), rows);
        EXPECT_EQ(grid.AllTiles().size(), tiles);
        EXPECT_EQ(Shown(grid), width * height);
    }
}

TEST_F(FlexGridTest, GrowsFromOneTileAndLaysItselfOut)
{
    auto& grid = GridOf(1, 1);
    // Until SetNumTiles is called the size is the default 5 x 5, whatever the scene holds.
    EXPECT_TRUE(grid.InBounds(4, 4));
    grid.SetNumTiles(3, 2, true);
    EXPECT_EQ(grid.GetTile(2, 1)->object.Position().x - grid.GetTile(0, 1)->object.Position().x, 200);

    grid.SetNumTiles(2, 2, true);
    EXPECT_THROW(grid.GetTile(2, 0), std::out_of_range);
    EXPECT_THROW(grid.GetTile(-1, 0), std::out_of_range);
    // The bounds test comes first, so GetTile, which would throw here, isn't reached.
    EXPECT_EQ(grid.GetOrDefault(2, 0), nullptr);
}

TEST_F(FlexGridTest, WalksInItsOwnOrder)
{
    auto& grid = GridOf(3, 3);
    grid.SetNumTiles(3, 3, true);
    auto places = [&](auto walk) {
        std::vector<int> places;
        for (auto [tile, x, y] : walk) {
            EXPECT_EQ(tile, grid.GetTile(x, y));
            // Row and column as one number: 21 is x = 1, y = 2.
            places.push_back(10 * y + x);
        }
        return places;
    };
    using testing::ElementsAre;
    EXPECT_THAT(places(grid.AllTilesWithPos()), ElementsAre(0, 1, 2, 10, 11, 12, 20, 21, 22));
    EXPECT_THAT(places(grid.AllNeighbours({1, 1})), ElementsAre(0, 1, 2, 10, 12, 20, 21, 22));
    EXPECT_THAT(places(grid.AllNonDiagonalNeighbours({1, 1})), ElementsAre(1, 10, 12, 21));
    // At the corner the steps to y = -1 and x = -1 are skipped, leaving right and below.
    EXPECT_THAT(places(grid.AllNonDiagonalNeighbours({0, 0})), ElementsAre(1, 10));
}

}  // namespace
}  // namespace lumidor
