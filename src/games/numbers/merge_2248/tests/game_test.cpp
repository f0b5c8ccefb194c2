/*
 * Checks the rules on bare boards, the refusal of damaged records, and whole games played through
 * the host. The game tests store a record first, start the game on it, drag and tap objects by
 * name, and then read back what was saved. Tile names count cells row by row in 5 columns, so
 * Tile25 is the first tile of the sixth row.
 */
#include "games/numbers/merge_2248/game.h"

#include "foundation/save/model.h"
#include "gameframework/tests/host_test.h"
#include "games/numbers/merge_2248/saved_game.h"

namespace lumidor::merge_2248 {
namespace {

// Takes powers, not values, row by row from the top left; 0 stands for an empty cell.
Board BoardOf(const std::vector<int>& powers, Settings settings = {})
{
    Board board(settings);
    for (int i = 0; i < std::ssize(powers); ++i) board.Put({i % columns, i / columns}, powers[i]);
    return board;
}

TEST(Z248Board, AChainStartsWithAPairAndMayThenDouble)
{
    using Case = std::pair<std::vector<int>, int>;  // 0: its last tile is refused
    // The result is the sum rounded up to a power of two: 2 + 2 + 4 + 8 + 8 = 24 becomes 32, which
    // is power 5.
    for (auto [powers, merged] : {Case{{1, 1}, 2},
                                  {{1, 1, 1}, 3},
                                  {{1, 1, 2}, 3},
                                  {{1, 1, 2, 3, 3}, 5},
                                  {{1, 1, 1, 1, 1}, 4},
                                  {{1, 2}, 0},
                                  {{1, 1, 3}, 0},
                                  {{2, 2, 1}, 0}}) {
        Board board = BoardOf(powers);
        Chain chain;
        // Stops at the first tile refused, so a chain shorter than the list counts as 0.
        for (int x = 0; x < std::ssize(powers) && board.CanJoin(chain, {x, 0}); ++x) chain.push_back({x, 0});
        EXPECT_EQ(chain.size() == powers.size() ? std::log2(board.GetNewTileValue(chain)) : 0, merged)
            << board.ToString();
    }
    // The top row is 1, 2, 1 and the second 3, 1. The lower 1 touches both upper ones diagonally,
    // but those two are too far apart to join. With a 4 in its place no equal tiles touch.
    Board board = BoardOf({1, 2, 1, 0, 0, 3, 1});
    EXPECT_TRUE(board.CanJoin({{0, 0}}, {1, 1}));
    EXPECT_FALSE(board.CanJoin({{0, 0}}, {2, 0}));
    EXPECT_FALSE(board.AreWeStuck());
    EXPECT_TRUE(BoardOf({1, 2, 1, 0, 0, 3, 4}).AreWeStuck());
}

TEST(Z248Board, ANewHighRaisesTheMinimumAndSweepsWhatIsBelow)
{
    for (auto [high, minimum] : {std::pair{11, 1}, {12, 2}, {15, 3}, {20, 6}, {21, 7}, {22, 8}}) {
        // Merging the pair gives exactly the new high. Of the other two, only the 1 can be swept:
        // even at a minimum of 8 the 8 stays, as it isn't below it.
        Board board = BoardOf({high - 1, high - 1, 1, 8});
        board.Merge({{0, 0}, {1, 0}});
        EXPECT_EQ(board.CheckForNewHigh().value().raisedMinimum, minimum > 1);
        EXPECT_EQ(board.minPower, minimum);
        EXPECT_EQ(std::ssize(board.RemoveBlocksWithValue()), minimum > 1);
    }
}

TEST(Z248Board, TheMinimumCanKeepPaceWithEveryNewHigh)
{
    Board board = BoardOf({1, 6, 7}, {.eliminateEveryNewHigh = true});
    // Times 8 adds 3 to each power, so 1, 6, 7 become 4, 9, 10.
    board.MultiplyAllBlocksBy(8);
    EXPECT_EQ(std::pair(board.minPower, board.highestPower), std::pair(4, 10));
}

TEST(Z248SavedGame, RefusesTilesAndPointsThatCannotBe)
{
    // In turn: a column too far right, a row too low, a negative column, no power of two, zero, a
    // cell already taken, and a value beyond the limit.
    for (BlockInf bad :
         {BlockInf{2, 5, 0}, {2, 0, 7}, {2, -1, 0}, {6, 1, 1}, {0, 1, 1}, {2, 0, 0}, {0x1p200, 1, 1}}) {
        StateForDiff state{.blocks = {{2, 0, 0}, bad}};
        EXPECT_ANY_THROW(state.ToBoard({}));
    }
    EXPECT_ANY_THROW((StateForDiff{.score = 1e300, .blocks = {{2, 0, 0}}}.ToBoard({})));
}

struct Z248Game : HostTest {
    // The only equal neighbours are the first two tiles; none is small enough to meet a new one.
    void Begin(int firstPower)
    {
        // The filler runs from 22 to 49 without repeats. Begin(21) merges to 22 beside the
        // filler's 22, so play goes on; Begin(10) merges to 11, which matches nothing, so the
        // board is stuck.
        std::vector<int> powers{firstPower, firstPower};
        while (powers.size() < 30) powers.push_back(20 + int(powers.size()));
        BeginWith(powers);
    }
    void BeginWith(const std::vector<int>& powers) { BeginWith(BoardOf(powers)); }
    void BeginWith(const Board& board) { BeginWith(StateForDiff::Of(board, 1)); }
    void BeginWith(const StateForDiff& state)
    {
        // Stored before the start, so that the game loads it.
        Model("2248").Set("medium", state);
        GameCatalog::Add(TheGame());
        Start("83_2248");
        app->RunFor(1);
    }
    static StateForDiff Stored() { return Model("2248").TryGet<StateForDiff>("medium").value(); }
};

TEST_F(Z248Game, AMergeIsUndoneOnce)
{
    Begin(21);
    DragOn("Tile0", "Tile1");
    app->RunFor(1);
    EXPECT_EQ(Stored().score, 1 << 22);
    // The cell left empty by the merge has been refilled.
    EXPECT_EQ(Stored().blocks.size(), 30u);
    TapOn("Undo");
    EXPECT_EQ(std::tuple(Stored().score, Stored().numUndosRemaining, Stored().prev.has_value()),
              std::tuple(0, 0, false));
    EXPECT_EQ(Stored().blocks[1].value, 1 << 21);
}

TEST_F(Z248Game, AnUndoThatASweepKeepsWaitingIsDroppedAndCostsNothing)
{
    // The first column is all 9s and the last all 1s. Six 512s make 3072, rounded up to 4096, a
    // new high that raises the minimum to 4 and sweeps the last column.
    std::vector<int> powers(30, 5);
    for (int row = 0; row < 6; ++row) {
        powers[row * columns] = 9;
        powers[row * columns + 4] = 1;
    }
    BeginWith(powers);
    ReportLines log;
    DragOn("Tile0", "Tile25");
    // The board settles after about 0.5 + 0.8 + 0.9 + 0.6 + 0.96 = 3.76 s of pauses and falls,
    // longer than the 3 s an undo waits.
    TapOn("Undo");
    app->RunFor(6);
    EXPECT_EQ(std::tuple(Stored().score, Stored().minBlockNumber, Stored().numUndosRemaining),
              std::tuple(4096, 4, 1));
    EXPECT_THAT(log, testing::Contains(testing::HasSubstr("so aborting undo!")));
    EXPECT_TRUE(Game().canTap());
}

TEST_F(Z248Game, AGameSavedJustAfterARecordMergeStillSweepsItsSmallestTiles)
{
    std::vector<int> powers(30, 5);
    powers[0] = powers[1] = 11;
    powers[29] = 1;
    Board board = BoardOf(powers);
    // Makes a 12 without checking for the new high, as if the game had been left at that moment.
    // Writing the record raises its minimum to 4 but keeps the 2 in the last cell, which is swept
    // after loading.
    board.Merge({{0, 0}, {1, 0}});
    BeginWith(board);
    TapOn("Continue");
    app->RunFor(3);
    EXPECT_EQ(Stored().minBlockNumber, 4);
    EXPECT_EQ(std::ranges::count(Stored().blocks, 2, &BlockInf::value), 0);
}

TEST_F(Z248Game, ADamagedUndoIsLostWithoutTheGame)
{
    StateForDiff state = StateForDiff::Of(BoardOf({1, 2}), 1);
    state.score = 8;
    // Holds no blocks, so no board can be made from it.
    state.prev = "{}";
    ReportLines log;
    BeginWith(state);
    EXPECT_EQ(Stored().score, 8);
    EXPECT_THAT(log, testing::Contains(testing::HasSubstr("Loading the undo")));
}

TEST_F(Z248Game, AForcedExtraHardStartsOnSixRows)
{
    Begin(21);
    ReportLines log;
    Game()._forceDifficulty = Difficulty::ExtraHard;
    app->RunFor(3);
    // 6 rows of 5, from the default variant; the table by difficulty alone would give 25.
    EXPECT_EQ(Model("2248").TryGet<StateForDiff>("extrahard").value().blocks.size(), 30u);
    // The medium game is still stored as it was.
    EXPECT_EQ(Stored().blocks[0].value, 1 << 21);
}

TEST_F(Z248Game, AStuckBoardEndsItAndNoUndoBringsItBack)
{
    Begin(10);
    DragOn("Tile0", "Tile1");
    app->RunFor(4);
    EXPECT_TRUE(Stored().gameIsFinished);
    TapOn("Play again");
    app->RunFor(3);
    // Does nothing, since the loss and the new game have both cleared the copy; the free undo is
    // still there.
    TapOn("Undo");
    EXPECT_EQ(std::tuple(Stored().score, Stored().gameIsFinished, Stored().numUndosRemaining),
              std::tuple(0, false, 1));
}

}  // namespace
}  // namespace lumidor::merge_2248
