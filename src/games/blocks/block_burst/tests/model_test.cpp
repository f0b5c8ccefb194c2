/*
 * Checks the rules of the game on the model alone, without a view: scoring, combos, undo, paid
 * hands, the hammer and the saved form. Several tests lay out a board with Load, which takes the
 * same way as a loaded save, then drop blocks and compare the results. Position reduces a game to
 * a text, so that states before a drop and after its undo can be compared. A drop names the
 * block's lower right square: flat5 at {4, 0} covers x 0 to 4.
 */
#include <gtest/gtest.h>

#include "foundation/tests/report_lines.h"
#include "games/blocks/block_burst/model/block_burst.h"
#include "games/blocks/block_burst/tests/blocks.h"
#include "platform/base/random.h"

namespace lumidor::block_burst {
namespace {

// Each row and each column lacks one square, so there is room for single squares but not for two
// side by side.
constexpr const char* holes = ".0000000 0.000000 00.00000 000.0000 0000.000 00000.00 000000.0 0000000.";

Variants WithDealer(int variant)
{
    // Static because Variants reads this vector later and does not copy it. A new call therefore
    // changes the Variants from earlier calls too.
    static std::vector<int> values(Variants::experiments.ranges.size(), -1);
    values[int(AbIndexes::BlockSelectionLogic)] = variant;
    return Variants(values);
}

void Load(BlockBurst& game, const char* board, const std::vector<int>& hand)
{
    BlockBurstLoadedData data{.cells = CellsOf(board)};
    for (int id : hand) data.blockOptions.push_back({int(data.blockOptions.size()), id, 1});
    game.InitializeFromLoadedData(data);
}

// Leaves out the undo history, so that a game reached by undo can equal the one from before the
// drop.
std::string Position(const BlockBurst& game)
{
    std::string text =
        ToString(game.grid) + Format("{0} {1} {2}", game.score, game.CurrentComboLevel, game.DropsSinceCombo);
    for (auto [slot, id, color] : game.GetData().blockOptions)
        text += Format(" {0}:{1}/{2}", slot, id, color);
    return text;
}

TEST(BlockBurst, ScoresSquaresLinesAndAnEmptyBoard)
{
    struct Case {
        const char* board;
        int block;
        Vec2i at;
        int score;
    };
    // The last case fills row 0 and columns 0 to 4 at once: 5 for the squares and 480 for six
    // lines. The square at the top right stays, so the 300 for an empty board is not added.
    for (auto [board, block, at, score] : {
             Case{"0.......", square, {4, 4}, 4},
             {"0....... 0000000.", single, {7, 0}, 1 + 10},
             {"0000000.", single, {7, 0}, 1 + 10 + 300},
             {"00000..0 00000... 00000... 00000... 00000... 00000... 00000... .....000", flat5, {4, 0}, 485},
         }) {
        BlockBurst game;
        Load(game, board, {block, single});
        EXPECT_TRUE(game.TryDrop(0, at));
        EXPECT_EQ(game.score, score) << board;
    }
}

TEST(BurstGrid, DropsAnywhereColumnByColumn)
{
    BlockBurstGrid grid;
    grid.Restore(CellsOf(holes));
    EXPECT_FALSE(grid.TryDropAnywhere(BlocksConfigData::MakeBlock(square, 0)));
    auto drop = grid.TryDropAnywhere(BlocksConfigData::MakeBlock(single, 0)).value();
    // Column 0 is tried over its full height first. A search along the rows from y 0 would have
    // met {7, 0} instead.
    EXPECT_EQ(drop.droppedPositions, (std::vector<Vec2i>{{0, 7}}));
}

TEST(BurstGrid, PraiseStandsWhereTheLastOfTheBlocksSquaresWent)
{
    // The row goes before the column: it takes all of the first block, and the upper half of the second.
    for (auto [board, block] :
         {std::pair{"...0.... ...0.... ...0.... ...0.... ...0.... ...0.... ...0.... 000.....", flat5},
          {".......0 .......0 .......0 .......0 .......0 .......0 0000000. ........", upright2}}) {
        BlockBurstGrid grid;
        grid.Restore(CellsOf(board));
        auto drop = grid.TryDropAt({7, 0}, BlocksConfigData::MakeBlock(block, 0)).value();
        EXPECT_EQ(drop.focusPosition, Vec2i(7, 0)) << board;
    }
}

TEST(BlockBurst, ComboMultipliesAndEndsWithTheThirdIdleDrop)
{
    BlockBurst game;
    Load(game, "0....... 0000000. 0000000. 0000000.", {upright2, single, single});
    game.TryDrop(0, {7, 0});
    EXPECT_EQ(game.score, 2 + 20);
    game.TryDrop(1, {7, 2});
    // A single line brings 10 without a combo and 40 here. The square left in row 3 keeps the
    // bonus for an empty board out of both sums.
    EXPECT_EQ(game.score, 22 + 1 + 40);
    for (auto [x, combo] : {std::pair{0, 3}, {2, 3}, {4, 0}}) {
        // Slot 0 is filled by hand for each drop, so slot 2 keeps its block for the refusals
        // below: a taken square and x 8, outside the board.
        game.currentBlockOptions[0] = BlocksConfigData::MakeBlock(single, 0);
        game.TryDrop(0, {x, 7});
        EXPECT_EQ(game.CurrentComboLevel, combo);
    }
    EXPECT_FALSE(game.TryDrop(2, {0, 7}));
    EXPECT_FALSE(game.TryDrop(2, {8, 0}));
}

TEST(BlockBurst, UndoGoesBackFiveDropsAlsoInALoadedGame)
{
    for (int dealer : {0, 1}) {
        Random::SetRunSeed(3);
        BlockBurst game(Difficulty::Easy, WithDealer(dealer)), loaded;
        game.InitializeFresh();
        std::vector<std::string> positions;
        for (int drops = 0; drops < 11; ++drops) {
            positions.push_back(Position(game));
            auto hint = game.GetHintPlay().value();
            ASSERT_TRUE(game.TryDrop(hint.handIndex, hint.gridPosition));
        }
        EXPECT_GT(game.TotalRowColsEver, 0);
        loaded.InitializeFromLoadedData(DeserializeState(SerializeState(game.GetData())));
        EXPECT_EQ(Position(loaded), Position(game));
        // positions[10] is the state before the last of the 11 drops. The loop goes down to 6,
        // which makes five undos, and after them none is left.
        for (int drops = 10; drops > 5; --drops) {
            loaded.PerformUndo();
            EXPECT_EQ(Position(loaded), positions[drops]);
        }
        EXPECT_FALSE(loaded.IsUndoActive());
    }
}

TEST(BlockBurst, APaidHandAlwaysLeavesAMove)
{
    for (int dealer : {0, 1}) {
        BlockBurst game(Difficulty::Hard, WithDealer(dealer));
        for (int i = 0; i < 30; ++i) {
            // The gaps of neighbouring rows are at least two columns apart, so no two touch even
            // at a corner and only a single square fits.
            Load(game, "0.000000 000.0000 00000.00 0000000. .0000000 00.00000 0000.000 000000.0",
                 {bigSquare});
            ASSERT_FALSE(game.HasMove());
            if (i % 2)
                game.Revive();
            else
                game.Refresh();
            EXPECT_TRUE(game.HasMove());
            EXPECT_EQ(i % 2 ? game.TurnsSinceRevive : game.TurnsSinceRefresh, 1);
        }
    }
}

TEST(BlockBurst, EveryVariantDealsWithoutComplaint)
{
    ReportLines log;
    for (int variant = 0; variant < 18; ++variant) {
        auto stored = Variants::experiments.ranges;
        // Takes the variant number, or the last one an experiment has when it has fewer.
        for (int& value : stored) value = std::min(variant, value - 1);
        Variants values(stored);
        BlockBurst game(Difficulty(variant % 3), values);
        game.InitializeFromLoadedData({.cells = CellsOf(holes), .totalRowColsEver = 5 * variant});
        values.GetGameDifficultyParameters(Difficulty(variant % 3));
        EXPECT_GT(values.BottomOfBoardLeniencyThreshold(), values.GeneralLeniencyThresholdValue());
        // The loaded data has no hand, so loading itself must have dealt one.
        EXPECT_EQ(game.NumBlocksInHand(), handSize);
    }
    for (auto& line : log) EXPECT_EQ(line.find("Unexpected"), line.npos) << line;
}

TEST(BlockBurst, HammerTakesASquareOrAColourAndCannotBeUndone)
{
    for (auto [mode, left] : {std::pair{HammerMode::singleSquare, 3u}, {HammerMode::color, 2u}}) {
        BlockBurst game;
        Load(game, "2.2.3...", {single, single});
        game.TryDrop(0, {7, 7});
        EXPECT_TRUE(game.TryHammerAt({1, 0}, mode).empty());
        EXPECT_TRUE(game.IsUndoActive());
        game.TryHammerAt({0, 0}, mode);
        // Of four squares, the dropped one included, a single blow leaves 3 and taking both 2s
        // leaves 2.
        EXPECT_EQ(game.grid.GridCells().size(), left);
        EXPECT_FALSE(game.IsUndoActive());
    }
}

TEST(BlockBurst, KnowsWhenAnUndoWouldSaveTheHand)
{
    BlockBurst game;
    Load(game, "0.0.0.0. .0.0.0.0 0.0.0.0. .0.0.0.0 0.0.0.0. ...0.0.0 ...00.0. ...0.0.0",
         {single, bigSquare, single});
    game.TryDrop(0, {1, 1});
    // The big square had room only in the 3 by 3 gap at the lower left, whose middle is now
    // filled. There is no hint although the last single square still fits.
    EXPECT_FALSE(game.GetHintPlay());
    EXPECT_TRUE(game.WouldUndoHelpHint());
}

TEST(BurstSave, RefusesWhatNoGameCouldHaveWritten)
{
    EXPECT_EQ(SerializeState({}).size(), 27u);  // 159 bits
    // A full row would have been cleared, slots end at 2 and ids at 40.
    for (auto& data : std::vector<BlockBurstLoadedData>{{.cells = CellsOf("00000000")},
                                                        {.blockOptions = {{3, 0, 0}}},
                                                        {.blockOptions = {{0, 41, 0}}},
                                                        {.isComboActive = true},
                                                        {.isInHammerMode = true},
                                                        {.undoData = {{.blockId = 63}}},
                                                        {.freeHintCount = 2}})
        EXPECT_ANY_THROW(DeserializeState(SerializeState(data)));
    EXPECT_ANY_THROW(DeserializeState("AAAA"));
}

}  // namespace
}  // namespace lumidor::block_burst
