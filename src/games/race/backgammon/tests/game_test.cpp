/*
 * Plays the game through its host: a saved position goes into the model, the game is started and
 * continued from it, and the tests then tap objects by name and let time run. Results are read
 * from the game's description of its state and from what can be seen. The waits matter, since taps
 * and restarts are meant to fall before, during or after an animation.
 */
#include "games/race/backgammon/game.h"

#include "foundation/save/model.h"
#include "foundation/test_helper.h"
#include "gameframework/tests/host_test.h"
#include "games/race/backgammon/controller.h"

namespace lumidor::backgammon {
namespace {

using testing::HasSubstr;

struct BackgammonGame : HostTest {
    void Resume(BackgammonBoard board, DicesState dice, Plays made = {})
    {
        board.dice = dice;
        // `board` is the position before `made`. The dice have to be set first, since applying a
        // play uses them up; the saved text then holds the position after the plays.
        for (auto& play : made) board.Apply(play);
        Model("backgammon_Medium").SetString("state", SerializeState({true, board, made}));
        GameCatalog::Add(TheGame());
        host->playingAgainstBot = true;
        Start("87_BACKGAMMON");
        app->RunFor(2.5);
        TapOn("Continue");
    }
    std::string State() { return Game().DescribeState(); }
};

TEST_F(BackgammonGame, UndoesASavedPlayThatHitTwoPiecesButNoneOfAnEarlierTurn)
{
    auto board = BackgammonBoard::Of({{0, 2}, {3, -1}, {8, -1}});
    board.dice = {3, 5};
    // The last play listed takes both dice, from 0 by way of 3 to 8, and hits a single piece on
    // each landing. `Resume` works on a copy, so `board` still holds the position that Undo must
    // bring back.
    Resume(board, board.dice, {board.AllPlays().back()});
    EXPECT_THAT(State(), HasSubstr("BLUE: bar 2"));
    EXPECT_TRUE(IsSeen("Complete"));
    TapOn("Undo");
    app->RunFor(1.5);
    EXPECT_EQ(State(), "RED to play, dice 3 5, used 0, plays 0\n" + board.ToString());

    // The names count from one: Point1 is index 0 and Point9 is index 8.
    TapOn("Point1");
    TapOn("Point9");
    app->RunFor(2);
    TapOn("Complete");
    // The computer's turn has no fixed length, so this waits for the Roll button, for at most 20
    // seconds.
    for (int second = 0; second < 20 && !IsSeen("Roll"); ++second) app->RunFor(1);
    EXPECT_THAT(State(), HasSubstr("RED to play, dice 0 0, used 0, plays 0"))
        << "the computer's can't be undone";
}

TEST_F(BackgammonGame, TellsWhenAPieceCannotEnter)
{
    // A 1 enters on index 0 and a 2 on index 1, and BLUE holds both with two pieces.
    Resume(BackgammonBoard::Of({{noPilon, 1}, {0, -2}, {1, -2}}), {1, 2});
    EXPECT_TRUE(IsSeen("No free slot to put your captured piece back on the board"));
    app->RunFor(2);
    TapOn("Complete");
    EXPECT_THAT(State(), HasSubstr("BLUE to play"));
}

TEST_F(BackgammonGame, ARestartInTheMiddleOfAPlayLeavesTheNewGameAlone)
{
    Resume(BackgammonBoard::Of({{0, 2}, {3, -1}, {8, -1}}), {3, 5});
    TapOn("Point1");
    TapOn("Point9");
    // No time passes after the second tap, so the play is still under way. The wait that follows
    // gives its remaining steps a chance to spoil the new game.
    Game().DoRestart();
    app->RunFor(1.4);
    EXPECT_THAT(State(), HasSubstr("dice 0 0, used 0, plays 0\n" + BackgammonBoard::Opening().ToString()));
    EXPECT_EQ(Model("backgammon_Medium").GetString("state", "none"), "") << "nothing to resume";
}

TEST_F(BackgammonGame, TheLastPieceBorneOffWins)
{
    Resume(BackgammonBoard::Of({{22, 1}, {3, -1}}), {3, 5});
    // The piece on index 22 needs two pips, so either die bears it off.
    TapOn("Point23");
    TapOn("TrayRED");
    app->RunFor(2);
    EXPECT_TRUE(IsSeen("Play again"));
    EXPECT_EQ(Game().GetPlayerScore(Player::RED), 1);
    EXPECT_EQ(Game().GetPlayerScore(Player::BLUE), 0);
}

TEST_F(BackgammonGame, ATestPositionReplacesTheOpeningInDevelopmentBuilds)
{
    Resume(BackgammonBoard::Opening(), {});
    auto position = BackgammonBoard::Of({{0, 2}, {3, -1}});
    TestHelperSet<BackgammonTestData> positions{{{{.board = position}}}};
    Game().object.With<TestHelper<BackgammonTestData>>(positions).currentTestIndex = 0;
    Game().DoRestart();
    EXPECT_THAT(State(), HasSubstr((LUMIDOR_DEVELOPMENT ? position : BackgammonBoard::Opening()).ToString()));
}

// The sides begin in turn, so each second game is the computer's.
TEST_F(BackgammonGame, NothingOfTheComputersTurnOutlastsARestart)
{
    Resume(BackgammonBoard::Opening(), {});
    for (double moment = 0.5; moment < 6; moment += 0.8) {
        // Restarts once in any case, and a second time if RED was to begin. As the sides take
        // turns, two are enough.
        for (int tries = 0; tries == 0 || !State().starts_with("BLUE"); ++tries) {
            ASSERT_LT(tries, 2);
            Game().DoRestart();
        }
        app->RunFor(moment);
        Game().DoRestart();
        // Leaves time for anything still pending from the computer's turn to show up on RED's
        // board.
        app->RunFor(2.5);
        EXPECT_EQ(State(),
                  "RED to play, dice 0 0, used 0, plays 0\n" + BackgammonBoard::Opening().ToString());
        EXPECT_TRUE(IsSeen("Roll")) << moment;
    }
}

}  // namespace

}  // namespace lumidor::backgammon
