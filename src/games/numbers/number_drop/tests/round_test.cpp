/*
 * Checks the rules of a round without a view: boards are built from exponents, blocks are dropped
 * by hand, and the chain is run step by step to its end. The helper Drop stands in for the
 * controller and can send the round through its saved text in the middle of a chain, so the same
 * cases also test the save. Later tests cover progress, losing, sideways moves and damaged saves.
 * The last one plays seeded random games and recomputes their score from the logged merges.
 */
#include <gtest/gtest.h>

#include "games/numbers/number_drop/saved_game.h"
#include "games/numbers/shared/powers.h"

namespace lumidor::number_drop {
namespace {

using namespace numbers;

// Rows of exponents, from the top.
Round RoundOf(const std::vector<std::vector<int>>& rows, Settings settings = {})
{
    // The number of rows given overrides the one in the settings. Rows may be shorter than the
    // board; the cells left out stay empty. An exponent of 1 stands for a 2, and 11 for 2048.
    settings.rows = int(rows.size());
    Round round(settings);
    for (int y = 0; y < settings.rows; ++y)
        for (int x = 0; x < std::ssize(rows[y]); ++x) round[{x, y}] = rows[y][x];
    return round;
}

// Returns the values that the merges made. With `reloads`, the round is saved and read again after each.
std::vector<double> Drop(Round& round, int power, int column, bool reloads = false)
{
    std::vector<double> log;
    round.currentBlockThatDropping = power;
    round.lastDropCol = column;
    round.Land();
    while (auto merge = round.FindMerge()) {
        round.Apply(*merge);
        // The value is read before DropBlocks, which may move the merged block away from the
        // centre.
        log.push_back(ValueOf(round[merge->centre]));
        // At this point the board can still have the gaps that the merge left, so the text must
        // carry an unfinished chain.
        if (reloads)
            round = SavedGame::DeserializeState(SavedGame{round}.SerializeState(), round.settings).round;
        round.CheckForNewHigh();
        round.DropBlocks();
    }
    round.EndChain();
    return log;
}

TEST(NumberDropRound, MergesAroundTheBlockWithTheMostPartners)
{
    // In the second case the dropped 2 lies on a 2 that has another beside it. The lower block has
    // two partners and becomes the centre, so all three make 8; around the dropped block just two
    // would join. The last case makes 8, 16, 32 and 64, which is 120, and a chain of four adds a
    // tenth of that, 12, plus its length, 4.
    struct Case {
        std::vector<std::vector<int>> rows;
        int power, column;
        const char* after;
        double score;
    };
    for (auto [rows, power, column, after, score] : {
             Case{{{}, {1, 0, 1}}, 1, 1, ". . . . .\n. 8 . . .\n", 8},
             {{{}, {1, 1}}, 1, 1, ". . . . .\n. 8 . . .\n", 8},
             {{{2}, {5}}, 2, 0, "8 . . . .\n32 . . . .\n", 8},  // onto a full column
             {{{2}, {3}, {4}, {5}}, 2, 0, ". . . . .\n. . . . .\n. . . . .\n64 . . . .\n", 120 + 16},
         }) {
        for (bool reloads : {false, true}) {
            Round round = RoundOf(rows);
            Drop(round, power, column, reloads);
            EXPECT_EQ(round.ToString(), after);
            EXPECT_EQ(round.score, score);
        }
    }
}

TEST(NumberDropRound, The4096SweepsTheTwosOrWidensTheRange)
{
    Random random(1);
    // Two blocks of 2048 make the 4096. The sweep then takes the 2 and leaves the 4.
    Round sweeping = RoundOf({{}, {11, 1, 2}}, {.progressionType = ProgressionType::IncreaseMinAndMax});
    Drop(sweeping, 11, 0);
    sweeping.RemoveBlocksWithPower(random);
    EXPECT_EQ(sweeping.ToString(), ". . . . .\n4096 . 4 . .\n");

    Round widening = RoundOf({{}, {11, 1, 2}});
    Drop(widening, 11, 0);
    EXPECT_EQ(std::pair(widening.minBlockPower, widening.rangeAdd), std::pair(1, 1));

    // Multiplying by 16 adds 4 to the exponents, so 1 and 3 become 5 and 7.
    Round keepingPace = RoundOf({{1, 3}}, {.eliminateEveryNewHigh = true});
    keepingPace.MultiplyAllBlocksBy(16);
    keepingPace.CheckForNewHigh();
    EXPECT_EQ(std::pair(keepingPace.minBlockPower, keepingPace.highestBlockPower), std::pair(3, 7));
    // With the 7 replaced by a 6, the highest number has to come down: it is counted anew from the
    // board, not just raised.
    keepingPace[{1, 0}] = 6;
    keepingPace.UpdateHighestBlockNumber();
    EXPECT_EQ(keepingPace.highestBlockPower, 6);
}

TEST(NumberDropRound, IsLostOnlyWhenTheNextBlockCannotMergeAtTheTop)
{
    // The one row is full, so the next block can go on only by merging with its equal, the 5 in
    // the last column.
    Round waiting = RoundOf({{1, 2, 3, 4, 5}});
    EXPECT_FALSE(waiting.AreWeStuck(5));
    EXPECT_TRUE(waiting.AreWeStuck(6));

    // A falling block is judged by the column it is over. Column 1 is full, so a 3 is stuck there
    // although other columns are empty.
    Round falling = RoundOf({{0, 2}}, {.autoFall = true});
    falling.lastDropCol = 1;
    EXPECT_FALSE(falling.AreWeStuck(2));
    EXPECT_TRUE(falling.AreWeStuck(3));
}

TEST(NumberDropRound, ASinkingBlockCannotPassAStack)
{
    // The stack in column 1 reaches up to row 1. Above row 0 the block clears it; at 0.1 its lower
    // edge is already below the top of the stack, which blocks the way to column 0 but not to
    // column 4.
    Round round = RoundOf({{}, {0, 1}, {0, 2}}, {.autoFall = true});
    round.lastDropCol = 2;
    round.flightRow = -0.1f;
    EXPECT_TRUE(round.CanMoveTo(0));
    round.flightRow = 0.1f;
    EXPECT_FALSE(round.CanMoveTo(0));
    EXPECT_TRUE(round.CanMoveTo(4));
}

TEST(NumberDropSavedGame, RefusesBlocksAndPointsThatNoGameReaches)
{
    Random random(1);
    SavedGame sound{Round()};
    sound.round.StartNewDrop(random);
    // The undamaged round must load, or the refusals below would prove nothing. Each damage is
    // done to a fresh copy.
    EXPECT_NO_THROW(SavedGame::DeserializeState(sound.SerializeState(), {}));
    auto isRefused = [&sound](auto damage) {
        SavedGame game = sound;
        damage(game.round);
        EXPECT_ANY_THROW(SavedGame::DeserializeState(game.SerializeState(), {}));
    };
    isRefused([](Round& round) { round.minBlockPower = 961; });
    isRefused([](Round& round) { round.minBlockPower = round.highestBlockPower + 1; });
    isRefused([](Round& round) { round[{0, 6}] = 900; });
    isRefused([](Round& round) { round.score = 1e300; });
}

TEST(NumberDropRound, TheScoreOfRandomGamesIsThatOfTheirMerges)
{
    for (int seed = 0; seed < 20; ++seed) {
        Random random(seed);
        Round round;
        double score = 0;
        for (round.StartNewDrop(random); round.state != GameState::Lose; round.StartNewDrop(random)) {
            int column = random.Int(0, columns);
            while (!round.CanDropInto(column)) column = (column + 1) % columns;
            auto log = Drop(round, round.currentBlockThatDropping, column);
            double sum = 0;
            for (double value : log) sum += value;
            score +=
                sum + (log.size() > 3 ? std::trunc(sum * (float(log.size() - 3) * 0.1f)) + log.size() : 0);
        }
        EXPECT_EQ(round.score, score);
        // FindMerge looks among the blocks to consider, so the whole board is handed to it to show
        // that no chain stopped early.
        round.blocksToConsiderForMerging = round.Blocks();
        EXPECT_FALSE(round.FindMerge()) << round.ToString();
    }
}

}  // namespace
}  // namespace lumidor::number_drop
