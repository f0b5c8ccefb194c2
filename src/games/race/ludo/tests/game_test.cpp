/*
 * Plays ludo through its scene: a board is stored as a saved game, continued, tapped and given
 * time to run, then checked by its log text and by what can be seen. Every test begins with
 * Resume(), which leaves RED with a roll and a piece to choose. The waits matter, as some results
 * are due at the tap and others only when the piece has arrived.
 */
#include "games/race/ludo/game.h"

#include "foundation/save/model.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"
#include "games/race/ludo/controller.h"
#include "games/race/ludo/saved_game.h"
#include "games/race/ludo/tests/match.h"
#include "models/minigame_settings.h"
#include "platform/sound/mixer.h"

namespace lumidor::ludo {
namespace {

using testing::HasSubstr;

struct LudoGame : HostTest {
    // RED has rolled.
    void Resume(Board board, int roll, bool fourToWin = true, bool isVsComputer = true)
    {
        // Settings and saved state have to be in place before the game is continued. The key is
        // made of the opponent and the rule, such as 70_LUDO_STATE_Medium_True.
        MinigameSettings::Instance().LudoFourToWin = fourToWin;
        MinigameSettings::Instance().LudoAutoRollDice = false;
        Round round{board};
        // Puts the round at the choice of a piece. The roll must be playable, or loading passes
        // the turn to BLUE.
        round.NoteRoll(roll);
        Model(Format("70_LUDO_STATE_{0}_{1}", isVsComputer ? "Medium" : "PvP", fourToWin))
            .SetString("state", SerializeState(round));
        GameCatalog::Add(TheGame());
        host->playingAgainstBot = isVsComputer;
        Start("70_LUDO");
        app->RunFor(1);
        TapOn("Continue");
    }
    std::string State() { return Game().DescribeState(); }
};

TEST_F(LudoGame, ACaptureSendsThePieceHomeAndGivesAnotherRoll)
{
    // BLUE's 30 is RED's 4: the paths start 26 squares apart on a ring of 52, and 30 + 26 - 52 =
    // 4.
    Resume(Board::Of({1, yard, yard, yard}, {30, yard, yard, yard}), 3);
    // A 3 can't bring a piece out of the yard, so this tap must change nothing.
    TapOn("Red2");
    TapOn("Red1");
    app->RunFor(2);
    EXPECT_THAT(State(), HasSubstr("RED 4 yard yard yard\nBLUE yard yard yard yard"));
    EXPECT_TRUE(IsSeen("Roll"));
}

TEST_F(LudoGame, TheFirstPieceHomeWinsOnlyUnderThatRule)
{
    Resume(Board::Of({home - 6, 9, yard, yard}, {3, yard, yard, yard}), 6, false);
    TapOn("Red1");
    EXPECT_EQ(Statistics::GetTwoPlayerStats("70_LUDO", Difficulty::Medium).wins, 1)
        << "the app may be closed while the piece moves";
    EXPECT_EQ(Model("70_LUDO_STATE_Medium_False").GetString("state", "none"), "");
    app->RunFor(3);
    EXPECT_TRUE(IsSeen("Play again"));
    EXPECT_EQ(Game().GetPlayerWithHighestScore(), Player::RED);
}

TEST_F(LudoGame, TwoPeopleCanSeeAWinningMoveAgainUntilItHasArrived)
{
    Resume(Board::Of({home - 6, 9, yard, yard}, {3, yard, yard, yard}), 6, false, false);
    auto saved = [] { return Model("70_LUDO_STATE_PvP_False").GetString("state", ""); };
    TapOn("Red1");
    // Between two people the state outlasts the tap, unlike in a game against the computer.
    EXPECT_NE(saved(), "");
    app->RunFor(3);
    EXPECT_TRUE(IsSeen("Play again"));
    EXPECT_EQ(saved(), "");
}

TEST_F(LudoGame, ASafeSquareIsExplainedAndARestartEndsTheMove)
{
    // RED's 5 + 3 = 8 is the star on which BLUE's 34 stands: 34 + 26 - 52 = 8.
    Resume(Board::Of({5, home, yard, yard}, {34, yard, yard, yard}), 3);
    EXPECT_EQ(Game().GetPlayerScore(Player::RED), 1);
    TapOn("Red1");
    app->RunFor(1);
    EXPECT_TRUE(IsSeen("This is a safe square, so no captures are possible on this square!"));
    Game().DoRestart();
    // Leaves time for a leftover step of the old move to show up in the new round.
    app->RunFor(1.3);
    EXPECT_THAT(State(), HasSubstr("lastRoll:-1, curMovingP:-1, startSlot:-1\n" + Board().ToString()));
    EXPECT_EQ(Game().GetPlayerScore(Player::RED), 0);
}

TEST_F(LudoGame, APadlockSpringsOpenOnceAndLetsThePieceIn)
{
    Resume(Board::Of({50, 9, yard, yard}, {3, yard, yard, yard}), 2);
    auto& ludo = Game<LudoController>();
    auto& padlock = *ludo.boardView->object.Child("PadlockRED");
    auto stars = [&] { return app->Scene().FindAll<Particles>().size(); };
    EXPECT_FALSE(padlock.IsActive());
    ludo.LockHomeStretch(Player::RED);
    EXPECT_TRUE(padlock.IsActive());

    // Drops earlier sounds, so that the list below holds only those made from here on.
    Mixer::TakePlayed();
    auto starsBefore = stars();
    // RED is let in twice and BLUE was never locked out here, yet just one burst of stars and one
    // sound are due.
    for (Player side : {Player::RED, Player::RED, Player::BLUE}) {
        ludo.AllowPlayerToWin(side);
        app->RunFor(0.2);
    }
    EXPECT_FALSE(padlock.IsActive());
    EXPECT_EQ(stars(), starsBefore + 1);
    EXPECT_THAT(Mixer::TakePlayed(), testing::ElementsAre(HasSubstr("unlock_padlock")));
    // From 50, a roll of 2 ends on 52, inside the home stretch.
    TapOn("Red1");
    app->RunFor(1);
    EXPECT_THAT(State(), HasSubstr("RED 52 9"));
}

// The sides begin in turn, so each second game is the computer's.
TEST_F(LudoGame, NothingOfTheComputersTurnOutlastsARestart)
{
    Resume(Board::Of({1, yard, yard, yard}, {3, yard, yard, yard}), 3);
    // Breaks into the computer's game at seven moments, from 1 to 4.6 seconds after it began.
    for (double moment = 1; moment < 5; moment += 0.6) {
        for (int tries = 0; tries == 0 || State().find("cp:BLUE") == std::string::npos; ++tries) {
            // The sides alternate, so a second restart is enough to reach a game that BLUE begins.
            ASSERT_LT(tries, 2);
            Game().DoRestart();
            app->RunFor(0.7);
        }
        // 0.7 seconds have already run since that restart.
        app->RunFor(moment - 0.7);
        Game().DoRestart();
        app->RunFor(2.5);
        // RED begins this game, and no roll or move of BLUE may have reached it in 2.5 seconds.
        EXPECT_EQ(State(), Round().CurrentTurnState() + "\n" + Board().ToString()) << moment;
        EXPECT_TRUE(IsSeen("Roll")) << moment;
    }
}

}  // namespace

}  // namespace lumidor::ludo
