/*
 * Drives a controller against a host that writes results down instead of showing screens. The
 * fixture puts both into one scene, and Begin runs the first frame, after which the game counts as
 * loaded. A result goes from the controller to the host and ends up in its list, while a static
 * counter notes each time the game is told that it is about to exit or pause. The score table and
 * the turn cycle of the host are also tested by themselves, without a round being played.
 */
#include "gameframework/controller/level_controller_ext.h"
#include "models/experiment.h"

#include "models/ab_settings.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using enum Player;

// A host of two players that starts games at once and writes down how they end.
struct NotingHost : GameView {
    std::vector<std::string> seen;

    std::string gameId() const override { return "TEST"; }
    bool IsPlayerPlaying(Player player) const override { return player == RED || player == BLUE; }
    // Calling initialize at once skips the countdown, so a single frame is enough to get a game
    // that takes input.
    void ShowCountdown(float, std::function<void()> initialize) override { initialize(); }
    void ShowCloseButton(bool) override {}
    void ShowVictoryScreen() override { seen.push_back("victory"); }
    void ShowVictoryScreenSinglePlayer(GameFinishedState state) override
    {
        seen.push_back(std::string(EnumName(state)));
    }
};

struct NotingGame : LevelControllerExt {
    // Static, because it is read after the game has been destroyed. The constructor sets it back,
    // as it would otherwise keep the count of the test before.
    static inline int exits;
    NotingGame() { exits = 0; }
    void GameIsAboutToExit() override { ++exits; }
    void GameIsAboutToPause() override { ++exits; }
    using LevelControllerExt::abSettings;
};

struct Controllers : UiTest {
    NotingHost& host = app->Scene().Add("Host").With<NotingHost>();
    NotingGame& game = app->Scene().Add("Game").With<NotingGame>();
    void Begin() { app->RunFrame(); }
};

TEST_F(Controllers, StrengthOfTheComputerFollowsTheLead)
{
    Begin();
    struct Case {
        Difficulty difficulty;
        int lead;
        float strength;
    };
    // At Medium an even score gives 0.625, the middle of 0.5 to 0.75. A lead of 5 reaches the
    // upper end, a lead of 9 goes no further, and 5 points behind gives the lower end. The last
    // two cases stay within 0.1 and 1.
    for (auto [difficulty, lead, strength] : {Case{Difficulty::Medium, 0, 0.625f},
                                              {Difficulty::Medium, 5, 0.75f},
                                              {Difficulty::Medium, 9, 0.75f},
                                              {Difficulty::Medium, -5, 0.5f},
                                              {Difficulty::Easy, -7, 0.1f},
                                              {Difficulty::ExtraHard, 5, 1.f}}) {
        game.difficultySetting = difficulty;
        host.scores.Reset();
        // After the reset the other player has 0, so the whole lead is the score of one player; a
        // negative lead belongs to BLUE.
        host.scores.Set(lead > 0 ? RED : BLUE, std::abs(lead));
        game.CalculateDifficulty();
        EXPECT_NEAR(game.difficultyCalculated(), strength, 1e-5) << EnumName(difficulty) << " " << lead;
    }
}

TEST_F(Controllers, VariantsMoveTheStrengthOfTheComputer)
{
    Begin();
    game.InitAbSettings(ExperimentSet(NumberExperiment{0, 11}, NumberExperiment{1, 9}));
    game.EnableAbTestingDifficultyRange({0, 1}, {0, 1}, {0, 1});
    struct Case {
        Difficulty difficulty;
        int range, start;
        Vec2 interval;
    };
    // Experiment 0 sets the range and experiment 1 the start, and -1 for both leaves Medium at 0.5
    // to 0.75. Range 0 narrows that around the same middle, 0.625, to 0.58 to 0.67. Range 5 with
    // start 1 keeps the width of 0.25 but moves it down by 0.06.
    for (auto [difficulty, range, start, interval] : {Case{Difficulty::Medium, -1, -1, {0.5f, 0.75f}},
                                                      {Difficulty::Medium, 0, -1, {0.58f, 0.67f}},
                                                      {Difficulty::Medium, 5, 1, {0.44f, 0.69f}},
                                                      {Difficulty::Hard, 10, 8, {0.76f, 1}}}) {
        game.difficultySetting = difficulty;
        game.abSettings()->OverrideValue(0, range);
        game.abSettings()->OverrideValue(1, start);
        // The interval is cached, so without this the case would read the one before it.
        game.ResetCachedDifficultyInterval();
        EXPECT_NEAR(game.GetDifficultyInterval().x, interval.x, 1e-5) << range << " " << start;
        EXPECT_NEAR(game.GetDifficultyInterval().y, interval.y, 1e-5) << range << " " << start;
    }
}

TEST_F(Controllers, ScoresEndTheGameOnce)
{
    Begin();
    game.scoreToWin = 3;
    std::vector<Player> told;
    auto options = [&] {
        return LevelController::ScoreOptions{
            .victoryCallback = [&](Player player) { told.push_back(player); }};
    };
    EXPECT_FALSE(game.IncreasePlayerScore(RED, 2, options()));
    // 2 less 9 would be -7, but a score stops at 0.
    EXPECT_FALSE(game.IncreasePlayerScore(RED, -9, options()));
    EXPECT_EQ(game.GetPlayerScore(RED), 0);
    // Three points reach scoreToWin, which ends the game and closes input. From then on
    // IncreasePlayerScore still answers true but adds nothing, and a later GameFinished for RED
    // brings no second screen.
    EXPECT_TRUE(game.IncreasePlayerScore(BLUE, 3, options()));
    EXPECT_FALSE(game.canTap());
    EXPECT_TRUE(game.IncreasePlayerScore(BLUE, 5, options())) << "after the end nothing changes";
    EXPECT_EQ(game.GetPlayerScore(BLUE), 3);
    EXPECT_EQ(game.GetPlayerWithHighestScore(), BLUE);
    game.GameFinished(RED);
    EXPECT_THAT(host.seen, ElementsAre("victory"));
    EXPECT_THAT(told, ElementsAre(BLUE));
}

TEST_F(Controllers, LastPointLostEndsTheGame)
{
    Begin();
    game.UpdatePlayerScore(RED, 2);
    std::vector<Player> told;
    LevelController::ScoreOptions options{.victoryCallback = [&](Player player) { told.push_back(player); }};
    EXPECT_FALSE(game.DecreasePlayerScore(RED, 1, true, options));
    EXPECT_TRUE(game.DecreasePlayerScore(RED, 1, true, options));
    // The callback is given the winner, not the player whose score fell to 0.
    EXPECT_THAT(told, ElementsAre(BLUE));
}

TEST_F(Controllers, InputWaitsForTheLastReason)
{
    Begin();
    EXPECT_TRUE(game.canTap());
    // Reasons are kept by index and not counted: 27 is set twice, yet one release clears it.
    // SetCanTap is a reason of its own, so input stays closed until that is released too.
    game.SetCanTapForIndex(27, false);
    game.SetCanTapForIndex(27, false);
    game.SetCanTap(false);
    game.SetCanTapForIndex(27, true);
    EXPECT_FALSE(game.canTap());
    game.SetCanTap(true);
    EXPECT_TRUE(game.canTap());
}

TEST_F(Controllers, LeavesOnceAndThenRefusesToEnd)
{
    Begin();
    // Closing counts as the one exit. The two results after it reach no screen, and destroying the
    // game must not count a second exit.
    game.OnClosingGame();
    game.GameOverFail();
    game.GameFinished(RED);
    game.object.Destroy();
    app->RunFrame();
    EXPECT_THAT(host.seen, ElementsAre());
    EXPECT_EQ(NotingGame::exits, 1);
}

TEST_F(Controllers, SaveNothingBeforeTheyHaveLoaded)
{
    // Begin is left out on purpose here: a game that hasn't loaded has nothing worth saving.
    game.DoOnAppPause();
    game.DoOnAppQuit();
    EXPECT_EQ(NotingGame::exits, 0);
}

TEST_F(Controllers, EndIsDroppedWithTheGame)
{
    Begin();
    // The result is due in half a second, but the game is destroyed first. The full second that
    // follows shows that nothing fires afterwards.
    game.GameFinished(RED, 0.5f);
    game.object.Destroy();
    app->RunFor(1);
    EXPECT_THAT(host.seen, ElementsAre());
}

TEST_F(Controllers, PlacesOfFour)
{
    for (auto [place, red] : {std::pair{1, 1}, {3, 1}, {4, 0}, {0, 1}}) {
        Begin();
        // The host has to be reopened for each case, or it would take no further result. The point
        // for places 1 and 3 is not added up: RED has 1 after both, and 0 after places 4 and 0.
        host.finished = false;
        game.GameFinishedInPosition(place);
        EXPECT_EQ(game.GetPlayerScore(RED), red) << place;
    }
}

TEST(Scores, PlacesAreSharedWithoutGaps)
{
    Scores scores;
    for (auto [player, score] : {std::pair{RED, 10}, {BLUE, 10}, {GREEN, 5}, {YELLOW, 7}})
        scores.Set(player, score);
    // RED and BLUE share place 1 with 10 points, and YELLOW with 7 is second, not third. Among
    // equals the order of the given list holds, so BLUE comes before RED.
    EXPECT_THAT(
        scores.GetPlayersWithPosition({YELLOW, BLUE, GREEN, RED}, true),
        ElementsAre(FieldsAre(BLUE, 1), FieldsAre(RED, 1), FieldsAre(YELLOW, 2), FieldsAre(GREEN, 3)));
    // The fraction is cut off: 10 plus 2.7 gives 12. The decrease below stops at 0 instead of
    // reaching -1.
    scores.Increase(RED, 2.7);
    EXPECT_EQ(scores.Get(RED), 12);
    EXPECT_EQ(scores.Decrease(BLUE, 11), 0);

    // With Normalize overridden, RED2 and RED share one entry, so 3 and 4 add up to 7.
    struct : Scores {
        Player Normalize(Player player) const override { return PlayerMethods::Normalize(player); }
    } ofTeams;
    ofTeams.Set(RED2, 3);
    EXPECT_EQ(ofTeams.Increase(RED, 4), 7);
}

TEST_F(Controllers, TurnsGoRound)
{
    EXPECT_EQ(host.GetNextPlayerInTurnCycle(RED), BLUE);
    EXPECT_EQ(host.GetNextPlayerInTurnCycle(BLUE), RED);
    // A player alone in the cycle follows himself. If nobody in the list is playing, the search
    // throws instead of going round for ever.
    EXPECT_EQ(host.GetNextPlayerInTurnCycle({RED}, RED), RED);
    EXPECT_THROW(host.GetNextPlayerInTurnCycle({GREEN, YELLOW}, GREEN), std::runtime_error);
    host.UpdateScore(RED2, 5);
    EXPECT_EQ(host.scores.Get(RED), 5);
}

}  // namespace
}  // namespace lumidor
