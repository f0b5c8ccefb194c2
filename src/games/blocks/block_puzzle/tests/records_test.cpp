/*
 * Checks which record is to be beaten next, first on Records alone and then through the panel in a
 * running game. The highscores in the cases run from the shortest period to the longest.
 */
#include "games/blocks/block_puzzle/records.h"

#include "gameframework/tests/host_test.h"
#include "games/blocks/block_puzzle/controller.h"
#include "games/blocks/block_puzzle/game.h"
#include "games/blocks/block_puzzle/score_controller.h"
#include "models/temporal_highscores.h"

namespace lumidor::block_puzzle {
namespace {

using enum ScoreType;

TEST(BlockRecords, TheLongestOfEqualPeriodsIsToBeBeaten)
{
    struct Case {
        Records::Highscores highscores;
        ScoreType first;
        int score;
        ScoreType next;
        std::optional<ScoreType> beaten;
    };
    // A score equal to the record doesn't beat it: 5 against 5 changes nothing, 6 does. The week
    // is then passed over, as its 9 is also the month's.
    for (auto [highscores, first, score, next, beaten] :
         {Case{{0, 0, 0, 0}, ALLTIME, 1, NEWRECORD, ALLTIME}, Case{{5, 9, 9, 20}, DAILY, 5, DAILY, {}},
          Case{{5, 9, 9, 20}, DAILY, 6, MONTHLY, DAILY},
          Case{{0, 9, 9, 20}, MONTHLY, 10, ALLTIME, MONTHLY}}) {
        Records records(highscores);
        EXPECT_EQ(records.current, first) << score;
        records.score = score;
        records.ChangeHighscore();
        EXPECT_EQ(records.current, next) << score;
        EXPECT_EQ(records.HasNewRecord(), beaten) << score;
    }
}

using BlockRecordPanel = HostTest;

TEST_F(BlockRecordPanel, ShowsTheRecordAndKeepsANewOne)
{
    GameCatalog::Add(TheGame());
    Start("114_BLOCKPUZZLE");
    app->RunFor(1);
    auto& best = TemporalHighscores::FindOrInitialize("panel", int(Difficulty::Medium));
    best.TrackScore(17);
    auto& panel = *Game<BlockPuzzleController>().scoreController;
    panel.Initialize("panel", Difficulty::Medium);
    // The opening takes 1.6 seconds, and only then does the record stand still.
    app->RunFor(2);
    EXPECT_TRUE(IsSeen("All time") && IsSeen("17"));

    // 2 placed blocks and 29 points for the 9 destroyed ones make 31, above the 17.
    panel.AddScore(1, 9, 2);
    app->RunFor(1);
    EXPECT_FALSE(IsSeen("17"));
    EXPECT_EQ(best.GetAllTime(), 31);
    EXPECT_EQ(panel.HasNewRecord(), ALLTIME);

    Game<BlockPuzzleController>().ReturnToMenu();
    EXPECT_TRUE(Game().gameWon());
}

}  // namespace
}  // namespace lumidor::block_puzzle
