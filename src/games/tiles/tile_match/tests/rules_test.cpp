/*
 * Checks the rules on the model alone, without a running game. Small levels with forced icons are
 * built from tile lists to test covering, stacking, touch and completing, while the loader and the
 * dealer are tested on the level files. A deal counts as good when WinsInReverseOrder can play it
 * to the end.
 */
#include <gmock/gmock.h>

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"
#include "foundation/tests/report_lines.h"
#include "games/tiles/tile_match/making/proof.h"
#include "games/tiles/tile_match/model/level_loader.h"
#include "games/tiles/tile_match/view/tile_set_view.h"
#include "platform/store/resources.h"

namespace lumidor::tile_match {
namespace {

using testing::ElementsAre;

std::unique_ptr<Level> LevelOf(std::vector<UsefulTileData> tiles)
{
    return GetLevelFromUsefulLevelData({.tilesData = std::move(tiles)});
}

// Side by side, of which the first so many are taken.
std::unique_ptr<Level> Row(const std::vector<int>& icons, int taken)
{
    // Tiles are 2 cells wide, so at x = 0, 2, 4 they touch without overlapping, and all of them
    // are accessible from the start.
    auto level = LevelOf(Map(icons, [](int icon, int i) { return UsefulTileData{0, 2 * i, 0, icon}; }));
    while (taken-- > 0) level->MoveToStack(*level->remainingTiles.front(), false);
    return level;
}

// Copies the icons, so the result can outlive the level that owns the tiles.
std::vector<int> IconsOf(const Tiles& tiles)
{
    return Map(tiles, [](Tile* tile, int) { return tile->iconNumber; });
}

LevelInitializer Dealer()
{
    return LevelInitializer(TileSetsView::GetTileSetView(nullptr).tileSet());
}

TEST(TileCovering, ACornerBlocksAndOneWholeLayerHides)
{
    struct Case {
        std::vector<UsefulTileData> tiles;
        bool accessible, fullyCovered;
    };
    // The lower tile covers columns and rows 2 to 3. A tile at x 4 only touches it, one at (3, 3)
    // covers a single cell, and those at x 1 and 3 cover columns 1 to 4 together, which hides it
    // only if they share a layer.
    for (auto& [tiles, accessible, fullyCovered] : {Case{{{0, 2, 2}, {1, 4, 2}}, true, false},
                                                    {{{0, 2, 2}, {1, 3, 3}}, false, false},
                                                    {{{0, 2, 2}, {1, 1, 2}, {1, 3, 2}}, false, true},
                                                    {{{0, 2, 2}, {1, 1, 2}, {2, 3, 2}}, false, false}}) {
        auto level = LevelOf(tiles);
        EXPECT_EQ(level->remainingTiles[0]->isAccessible(), accessible);
        EXPECT_EQ(level->remainingTiles[0]->isFullyCovered(), fullyCovered);
    }
    // A tile at x 23 would also need column 24. In the next line both tiles claim the cell (3, 3).
    EXPECT_ANY_THROW(LevelOf({{0, 23, 0}}));
    EXPECT_ANY_THROW(LevelOf({{0, 2, 2}, {0, 3, 3}}));
}

TEST(TileStack, GroupsIconsAndATripleInTheLastSlotSavesTheLevel)
{
    // The third 5 comes seventh and goes into the third slot. The solved tiles are still listed,
    // but only 8, 1, 2 and 3 count, so the stack isn't full. The 5 came last but is solved, so the
    // 3 is the one to take back.
    auto level = Row({5, 8, 5, 1, 2, 3, 5, 9}, 7);
    EXPECT_THAT(IconsOf(level->stack.tiles()), ElementsAre(5, 5, 5, 8, 1, 2, 3));
    level->CheckFinished();
    EXPECT_FALSE(level->finished);
    EXPECT_EQ(level->stack.RemoveLastEntry()->tile->iconNumber, 3);

    // Now seven unsolved tiles wait and a 5 is left on the board. The refused move must leave it
    // there, because the next line moves the same tile as an eighth and solves the triple.
    level = Row({5, 8, 5, 1, 2, 3, 4, 5}, 7);
    level->CheckFinished();
    EXPECT_EQ(level->finishReason, Level::FinishReason::StackIsFull);
    EXPECT_ANY_THROW(level->MoveToStack(*level->remainingTiles[0], false));
    EXPECT_EQ(level->MoveToStack(*level->remainingTiles[0], true).size(), 3u);
}

TEST(TileTouch, TakesTheNearestFreeTileWithinReach)
{
    // The tiles have their centres at (3, 3) and (5, 3). A touch at x 1.5 is half a cell outside
    // the first and still takes it, one at 1.35 is too far off, and x 4 is equally near to both,
    // where the first one wins.
    auto level = LevelOf({{0, 2, 2}, {0, 4, 2}});
    EXPECT_EQ(level->FindClosestAccessibleTile({1.5f, 3}), level->remainingTiles[0]);
    EXPECT_EQ(level->FindClosestAccessibleTile({4, 3}), level->remainingTiles[0]);
    EXPECT_EQ(level->FindClosestAccessibleTile({1.35f, 3}), nullptr);
}

TEST(TileComplete, FinishesTheLargestGroupThatStillWaits)
{
    // Two 4s and one 7 wait, so a single 4 is missing. In the next case the three 4s are solved
    // and no longer count, so the one waiting 7 needs two more.
    EXPECT_THAT(IconsOf(Row({4, 7, 4, 7, 4, 7}, 3)->ChooseTilesToComplete()), ElementsAre(4));
    EXPECT_THAT(IconsOf(Row({4, 4, 4, 7, 7, 7}, 4)->ChooseTilesToComplete()), ElementsAre(7, 7));
    EXPECT_THAT(IconsOf(Row({4, 4, 4}, 3)->ChooseTilesToComplete()), ElementsAre());
}

TEST(TileFiles, WordsHoldLayerPlaceAndForcedIcon)
{
    BinaryReader reader({0x4F, 1, 0x47, 0x0A, 1, 0x46, 0x0A});
    auto data = UsefulLevelData::LoadFromBytes(reader);
    EXPECT_EQ(data.iconsCount, 9);
    EXPECT_EQ(data.initializeStackSize, 8);
    EXPECT_EQ(data.tilesData, (std::vector<UsefulTileData>{{2, 19, 3, 2}}));

    // "c" is given first but is number 3, as the entries are ordered by their two numbers. Three
    // entries leave no path for a number 4.
    LevelConfigs configs({{2, 3, "c"}, {2, 1, "b"}, {1, 1, "a"}});
    EXPECT_EQ(configs.GetLevelNumber("c"), 3);
    EXPECT_EQ(configs.GetTrackingName("c"), "02-03");
    EXPECT_ANY_THROW(configs.GetLevelPath(4));
}

TEST(TileFiles, AMissingOrDamagedOneStillGivesALevel)
{
    // An empty file, one of nonsense, and a readable one whose levels have no tiles or a single
    // tile, which can't make a triple.
    for (Bytes levels :
         {Bytes{}, Bytes(3000, 0xFF), LevelLoader2::ToBytes({{}, {.tilesData = {{0, 0, 0}}}})}) {
        Resources::Provide(LevelLoader2::binConfigFileFromResourcesPath, {9});
        Resources::Provide(LevelLoader2::binLevelsFileFromResourcesPath, levels);
        ReportLines log;
        auto dealer = Dealer();
        // A new loader each time, because a loader keeps what it has read and would not see the
        // next file.
        EXPECT_TRUE(WinsInReverseOrder(*LevelLoader2().LoadLevelOrNextBest(1, dealer)));
        EXPECT_FALSE(log.empty());
    }
    // Otherwise the tests that follow would read the damaged files.
    Resources::ForgetProvided();
}

TEST(TileDealer, EveryDealCanBeWonBackwards)
{
    LevelLoader2 loader;
    auto dealer = Dealer();
    // Level 1 is dealt three times by the same loader and dealer, so nothing left over from one
    // deal may spoil the next.
    for (int number : {1, 1, 1, 2, 3, 5, 9, 12, 50, 51, 137, 300, 520})
        EXPECT_TRUE(WinsInReverseOrder(*loader.LoadLevel(number, dealer))) << number;
    // 520 is the last level. The loader doesn't start over by itself; TapMatchUser folds the
    // number before loading.
    EXPECT_ANY_THROW(loader.LoadLevel(521, dealer));
}

TEST(TileDealer, ReshuffleKeepsTheIconsAndLeavesAWayToWin)
{
    LevelLoader2 loader;
    for (int number = 12; number < 22; ++number) {
        auto dealer = Dealer();
        auto level = loader.LoadLevel(number, dealer);
        // number % 6 makes 0 to 5 tiles wait, so the stack never fills up. A triple made by chance
        // lowers the count, and the loop takes more.
        while (int(level->stack.unsolvedTiles().size()) < number % 6)
            level->MoveToStack(*GetRandomElement(level->accessibleTiles), false);
        // tiles() returns a copy, so entries can be removed during the loop.
        for (auto* tile : level->stack.tiles())
            if (tile->solved) level->stack.Remove(*tile);
        auto before = IconsOf(level->remainingTiles);
        // Gets no level, so it works on the one that this dealer has dealt; hence a new dealer for
        // each level.
        dealer.Reshuffle();
        EXPECT_NE(IconsOf(level->remainingTiles), before);
        EXPECT_TRUE(std::ranges::is_permutation(IconsOf(level->remainingTiles), before));
        EXPECT_TRUE(WinsInReverseOrder(*level)) << number;
    }
}

}  // namespace
}  // namespace lumidor::tile_match
