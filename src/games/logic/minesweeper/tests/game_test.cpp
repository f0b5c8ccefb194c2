/*
 * Plays the game in a host with taps, holds and a clock that the tests move on, then compares what
 * the game has saved. A test either stores a state and resumes it, or begins with a covered board.
 * Begin must come after the state is stored, and time has to run before effects such as floods,
 * explosions and the win are expected to be over. Several tests look at the saved state in the
 * middle of such an effect on purpose.
 */
#include "games/logic/minesweeper/game.h"

#include "foundation/save/model.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/token_manager.h"
#include "games/logic/minesweeper/board_view.h"
#include "games/logic/minesweeper/saved_game.h"
#include "platform/draw/camera.h"

namespace lumidor::minesweeper {
namespace {

// Resume puts a board into the model before the game starts and then taps Continue. Stored reads
// the model anew on each call, so the checks see what the game has saved and not what it shows.
// The index arithmetic assumes the nine columns of the medium board.
struct MinesweeperGame : HostTest {
    // The squares count from the lower left: Square1 is a 2 whose mines are Square9 and Square11.
    void Resume(const std::vector<std::string>& rows = {"*********", "***......", ".........", ".........",
                                                        ".........", ".........", ".........", ".........",
                                                        "*.*......", ".2......."})
    {
        StateForDiff state(GetSettings(Difficulty::Medium));
        state.StartBoard(GetSettings(Difficulty::Medium));
        // The rows go from top to bottom, while squares count from the bottom. The default rows
        // hold 9 + 3 + 2 = 14 mines, as many as the medium settings ask for.
        state.boardState = Minefield::Of(rows);
        state.moveN = 1;
        Model("minesweeper").Set("medium", state);
        Begin();
        TapOn("Continue");
        app->RunFor(0.5);
    }
    void Begin()
    {
        GameCatalog::Add(TheGame());
        Start("60_MINESWEEPER");
        app->RunFor(1);
    }
    static StateForDiff Stored() { return Model("minesweeper").TryGet<StateForDiff>("medium").value(); }
    static Cell Square(int index) { return Stored().boardState.Get(index % 9, index / 9); }
    void Dig(int index) { TapOn("Square" + std::to_string(index)); }
    Vec2 PixelOf(int index)
    {
        Vec3 world = Game().object.Find<Board>()->GetWorldCoordsForCell({index % 9, index / 9});
        return Game().object.Find<Camera>()->WorldToScreen(world);
    }
    // Presses long enough to count as a hold, which flags a covered square or readies a chord on a
    // number. With liftAt the finger first slides to that square; -1 lifts it where it is.
    void Hold(int index, int liftAt = -1)
    {
        Input::Press(0, PixelOf(index));
        app->RunFor(0.6);
        if (liftAt >= 0) Input::Move(0, PixelOf(liftAt));
        app->RunFor(0.05);
        Input::Lift(0);
        app->RunFor(0.05);
    }
};

TEST_F(MinesweeperGame, IsWonByTapsAndGivesAHintEveryFourthWin)
{
    StateForDiff state(GetSettings(Difficulty::Medium));
    // With three wins counted, the next one is the fourth and reaches the first interval of 4. The
    // hints then go from 1 to 2, and the interval grows to its maximum of 5.
    state.numSolvedSinceLastHintGift = 3;
    Model("minesweeper").Set("medium", state);
    Begin();
    Dig(40);
    // Reads the saved square again before each dig, because an earlier dig may have opened it by a
    // flood, and a tap on an open number could chord.
    for (int index = 0; index < 90; ++index)
        if (Square(index).IsSafe() && !Square(index).revealed) Dig(index);
    app->RunFor(2.5);
    auto won = Stored();
    EXPECT_EQ(std::tuple(won.totalSuccesses, won.numHintsRemaining, won.currentExtraHintEvery),
              std::tuple(1, 2, 5));
    // The test sets no flags itself; the win flags all 14 mines.
    EXPECT_EQ(won.boardState.NumFlags(), 14);

    TapOn("New game");
    app->RunFor(1);
    EXPECT_EQ(Stored().boardState, Minefield::Covered(9, 10));
    EXPECT_EQ(Stored().totalFails, 0);
}

TEST_F(MinesweeperGame, ChordsWhenTheFingerLiftsOnTheNumber)
{
    Resume();
    Hold(9);
    // The second flag is set by a long press reported as such by the input, the first by the time
    // the finger stays down. Both ways must flag.
    Input::Press(0, PixelOf(11), Input::Hold::Long);
    Input::Lift(0);
    app->RunFor(0.1);
    EXPECT_TRUE(Square(9).flagged && Square(11).flagged);
    // The finger lifts on Square5 instead of the number, so the chord is dropped and Square10,
    // between the two mines, stays covered.
    Hold(1, 5);
    EXPECT_FALSE(Square(10).revealed);
    Hold(1);
    EXPECT_TRUE(Square(0).revealed && Square(2).revealed && Square(10).revealed);
    // The saved board starts at 1; two flags and one chord add three. The dropped chord counts for
    // nothing.
    EXPECT_EQ(Stored().moveN, 4);
}

TEST_F(MinesweeperGame, AWinCountsWhileTheLastSquaresAreStillOpening)
{
    std::vector<std::string> rows(10, ".........");
    // All 14 mines fill the top row and part of the next, so one dig in the lower left corner
    // floods every safe square.
    rows[0] = "*********";
    rows[1] = "*****....";
    Resume(rows);
    Input::Press(0, PixelOf(0));
    app->RunFrame();
    Input::Lift(0);
    app->RunFor(0.05);
    // The win is saved while squares are still covered, so leaving now wouldn't lose it. The check
    // further down proves that the end of the flood doesn't count it a second time.
    EXPECT_GT(Stored().boardState.NumLeftToClear(), 0);
    EXPECT_EQ(Stored().totalSuccesses, 1);
    EXPECT_TRUE(Stored().gameIsFinished);
    // Goes on frame by frame, since flags that appear before the last square is open would give
    // the mines away.
    for (; !Game().DescribeState().starts_with("to clear 0"); app->RunFrame())
        EXPECT_THAT(Game().DescribeState(), testing::HasSubstr("flags 0")) << "the mines are still a secret";
    app->RunFor(3);
    EXPECT_EQ(Stored().totalSuccesses, 1);
    EXPECT_EQ(Stored().boardState.NumFlags(), 14);
    EXPECT_TRUE(host->finished);
}

TEST_F(MinesweeperGame, IsLeftWhileAFingerHoldsANumber)
{
    Resume();
    // This finger is never lifted, so the game is closed with the hold still pending.
    Input::Press(1, PixelOf(1));
    app->RunFor(0.6);
    ReportLines log;
    TapOn("Close");
    app->RunFor(1);
    EXPECT_THAT(menu->seen, testing::Contains("home"));
    EXPECT_THAT(log, testing::Not(testing::Contains(testing::StartsWith("exception: "))));
}

TEST_F(MinesweeperGame, AChordBesideTwoWrongFlagsIsOneLossThatOneLifeTakesBack)
{
    Resume();
    TapOn("Flag");
    // In flag mode the first two taps put flags on the safe squares 0 and 2. The tap on Square1
    // then finds two flags for its 2 and digs 9, 10 and 11, two of them mines.
    for (int index : {0, 2, 1}) Dig(index);
    EXPECT_TRUE(Square(9).exploded && Square(11).exploded);
    EXPECT_EQ(Stored().totalFails, 1);

    // One token pays for the life. It has to cover both mines again and take back the single loss.
    TokenManager::Instance().SetTokenCount(1);
    app->RunFor(1.5);
    TapOn("SaveMe");
    app->RunFor(2);
    auto saved = Stored();
    EXPECT_EQ(std::tuple(saved.totalFails, saved.extraLifesUsed, saved.gameIsFinished),
              std::tuple(0, 1, false));
    EXPECT_FALSE(Square(9).revealed || Square(11).revealed);
    EXPECT_TRUE(Game().canTap());
}

TEST_F(MinesweeperGame, AChordThatDigsAMineIsLostEvenIfItsFloodClearsTheBoard)
{
    Resume({"*********", "****.....", ".........", ".........", ".........", ".........", ".........",
            "*........", ".1.......", "..f......"});
    // Square10 is a 1 whose mine is Square18, but the flag is on Square2. The chord therefore digs
    // the mine, and the flood from its other neighbours opens the rest, flag included.
    Dig(10);
    EXPECT_EQ(std::pair(Stored().totalFails, Stored().totalSuccesses), std::pair(1, 0));

    TokenManager::Instance().SetTokenCount(1);
    app->RunFor(1.5);
    TapOn("SaveMe");
    app->RunFor(3);
    // Nothing is left to clear after the life is used, so the win has to follow without another
    // dig.
    EXPECT_EQ(std::pair(Stored().totalFails, Stored().totalSuccesses), std::pair(0, 1));
    EXPECT_TRUE(host->finished);
}

TEST_F(MinesweeperGame, AHintTakesBackAWrongFlagAndBringsASecondOne)
{
    Resume();
    // Both squares are safe, so both flags are wrong. The hint takes one back at once, and the
    // second follows by itself while taps are blocked; together they cost one hint.
    Hold(0);
    Hold(2);
    TapOn("Hint");
    EXPECT_EQ(Stored().boardState.NumFlags(), 1);
    EXPECT_FALSE(Game().canTap());
    app->RunFor(1);
    auto saved = Stored();
    EXPECT_EQ(std::tuple(saved.boardState.NumFlags(), saved.numHintsRemaining, saved.hintsUsed),
              std::tuple(0, 0, 1));
    EXPECT_TRUE(Game().canTap());
}

TEST_F(MinesweeperGame, ARestartDuringAFloodOrAnExplosionLeavesTheNextBoardAlone)
{
    Resume();
    Input::Press(0, PixelOf(44));
    Input::Lift(0);
    // Short enough that the flood from the right edge is still spreading when the restart comes.
    // Steps left over from it must not open squares of the new board.
    app->RunFor(0.08);
    EXPECT_TRUE(Square(44).revealed);
    Game().DoRestart();
    app->RunFor(2);
    // Saves explicitly, so that Stored returns the board as it is now and would show any square
    // opened late.
    Game().Save();
    EXPECT_EQ(Stored().boardState, Minefield::Covered(9, 10));

    Dig(40);
    auto field = Stored().boardState;
    // The mines are placed with the first dig, so the square of a mine can only be looked up after
    // it.
    Dig(field.IndexOf(field.Where(&Cell::IsMine).front()));
    app->RunFor(1.5);
    TapOn("No, thanks");
    Game().DoRestart();
    app->RunFor(1);
    Game().Save();
    EXPECT_EQ(Stored().boardState, Minefield::Covered(9, 10));
    EXPECT_EQ(Stored().totalFails, 2);
}

}  // namespace

}  // namespace lumidor::minesweeper
