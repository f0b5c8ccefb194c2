/*
 * Tests the shapes, the board, the search for places, the dealer and the variants without a
 * running game. AllFit solves the same question as PlacementSearch in a slow and plain way, and
 * the two must agree on random boards. The dealer tests make up a situation and a tuning and check
 * the probabilities and the number of hands that come out. The random boards and the counted draws
 * use fixed seeds, so a failure there can be repeated.
 */
#include <gtest/gtest.h>

#include <set>

#include "foundation/tests/report_lines.h"
#include "games/blocks/block_burst/model/variants.h"
#include "games/blocks/block_burst/search/block_burst_logic.h"
#include "games/blocks/block_burst/search/debug_text.h"

namespace lumidor::block_burst {
namespace {

Board RandomBoard(SeededRandom& random, int percentFull)
{
    Board board;
    for (int i = 0; i < 64; ++i)
        if (random.Next(100) < percentFull) board.Set(i % 8, i / 8);
    // Between two drops a board has no full line, so those that came about by chance are cleared.
    board.ClearFullLines();
    return board;
}

// Place by place, without a cache.
bool AllFit(Board board, const std::vector<const Block*>& hand)
{
    // Tries each block first, at each place, and leaves the rest of the hand to the next call,
    // until an empty hand counts as fitting. The order matters, as lines cleared by one block make
    // room for another.
    for (int i = 0; i < int(hand.size()); ++i) {
        auto rest = hand;
        rest.erase(rest.begin() + i);
        for (int at = 0; at < 64; ++at) {
            Board placed = board;
            bool fits = at % 8 + hand[i]->w <= 8 && at / 8 + hand[i]->h <= 8;
            for (auto [x, y] : hand[i]->points) {
                fits = fits && !board.IsSet(at % 8 + x, at / 8 + y);
                placed.Set(at % 8 + x, at / 8 + y);
            }
            if (!fits) continue;
            // Full lines are looked for in placed and cleared in a copy. Clearing a row in the
            // same board would break up a column filled by the same drop.
            Board cleared = placed;
            for (int k = 0; k < 8; ++k) {
                if (placed.IsRowFull(k)) cleared.ClearRow(k);
                if (placed.IsColumnFull(k)) cleared.ClearColumn(k);
            }
            if (AllFit(cleared, rest)) return true;
        }
    }
    return hand.empty();
}

TEST(BurstShapes, HoldEveryDominoTrominoAndTetromino)
{
    std::map<int, std::set<std::uint64_t>> connected;
    // With the mask inverted the shape's squares are the only empty ones, so one region means that
    // they hang together; the diagonals drop out.
    for (auto& block : AllBlocks())
        if (Board{~block.SquaresAt(0)}.CountEmptyRegions() == 1)
            connected[int(block.points.size())].insert(block.SquaresAt(0));
    EXPECT_EQ(AllBlocks().size(), 41u);
    EXPECT_EQ(connected[2].size(), 2u);
    EXPECT_EQ(connected[3].size(), 6u);
    // 1 of R4, 2 of S4, 4 of T4, 8 of L4 and 4 of Z4 make 19. A rotation listed twice would count
    // once in the set and leave the sum short.
    EXPECT_EQ(connected[4].size(), 19u);
    EXPECT_EQ(std::popcount(GetBlockForIndex(10).PlacesOn({})), 48);
}

TEST(BurstBoard, CountsRegionsAndMess)
{
    auto board = Board::CreateBoardFromString(".x.....x xx.....x .......x");
    EXPECT_EQ(board.CountEmptyRegions(), 2);
    // Neighbouring pairs with one filled and one empty square: 6 side by side and 4 one above the
    // other.
    EXPECT_EQ(board.CountMessiness(), 6 + 4);
}

TEST(BurstSearch, AgreesWithAPlainSearchOnWhichHandsFit)
{
    SeededRandom random(1);
    // One object serves all 300 boards, so whatever it keeps from one must not spoil the next.
    PlacementSearch search;
    int fitting = 0;
    for (int i = 0; i < 300; ++i) {
        Board board = RandomBoard(random, 45);
        std::vector<const Block*> hand;
        while (hand.size() < 3) hand.push_back(&GetBlockForIndex(random.Next(41)));
        bool fits = AllFit(board, hand);
        fitting += fits;
        EXPECT_EQ(search.EvaluateCandidates(board, hand).NumFits > 0, fits) << board.ToString();
        EXPECT_EQ(search.GetBestMoveChoice(board, hand, random).has_value(), fits) << board.ToString();
    }
    // Both outcomes must be frequent, or the agreement would prove little.
    EXPECT_GT(fitting, 50);
    EXPECT_LT(fitting, 250);
}

CandidatesResultInf Scored(const ResultInfExt& result)
{
    CandidatesResultInf candidate{{&GetBlockForIndex(5), &GetBlockForIndex(10)}, result};
    ScoreCandidate(candidate, false);
    return candidate;
}

TEST(BurstSearch, ACandidateTellsHowItsScoreCameAbout)
{
    EXPECT_EQ(
        ToString(Scored({.NumFits = 256, .AvStuck = {50, 1}})),
        "score:26 (prefLFMAdj:64, preMaxLinesAdj:64, preStuckAdj:64, preLLSAdj:26), result:[lines:0 (max:0), "
        "fits:256, stuck:50.00%, linesFirst:0, linesLeadingToStuck:0, totalClears:0], blocks:\n"
        "  x.  xxx\n"
        "  xx     \n");
}

TEST(BurstSearch, ShapesAndMovesHaveTextsForTheLog)
{
    auto& corner = GetBlockForIndex(5);
    EXPECT_EQ(ToString(corner), "L3 (#5)\n   x.\n   xx\n");
    EXPECT_EQ(ToString(BlockGroups()[L3]), "L3:1.50");
    EXPECT_TRUE(ToString(Move{.block = &corner}).starts_with("[b:L3, pos:"));
}

TEST(BurstSearch, ScoresLinesUpAndRisksDown)
{
    ResultInfExt plain{.NumFits = 10000, .AvStuck = {0, 1}}, risky = plain, rich = plain;
    risky.AvStuck = {50, 1};
    rich.NumLines = 16, rich.MaxLines = 2, rich.NumLinesFirstMove = 1, rich.TotalClears = 1;
    // With no lines and no risk the score is NumFits to the power 3/4: 10000 gives 1000, as 256
    // gives 64 in the text above.
    EXPECT_NEAR(Scored(plain).score, 1000, 0.1);
    // Being stuck at 50 percent multiplies the score by about 0.402, which also turned 64 into 26
    // above.
    EXPECT_NEAR(Scored(risky).score, 402.2, 0.1);
    EXPECT_NEAR(Scored(rich).score, 183034, 20);
    rich.NumLinesLeadingToStuck = 1;
    // One line that leads to stuck takes away the whole gain from lines and clears.
    EXPECT_EQ(Scored(rich).score, 1000);
}

TEST(BurstDealer, DrawsGroupsByTheirWeights)
{
    BlockBurstLogic logic;
    logic.rand = SeededRandom(2);
    ShapeWeights weights;
    std::map<int, int> counts;
    // The weights add up to 99, so 19800 draws give 200 for each unit of weight; L4 with 19 should
    // come about 3800 times.
    for (int i = 0; i < 19800; ++i) ++counts[logic.GetCandidate(weights).name];
    for (int group = 0; group < numShapeGroups; ++group)
        EXPECT_NEAR(counts[group] / 200.0, weights[group], 0.8);

    weights.BoostSmallPieces(9, 30);
    EXPECT_FLOAT_EQ(weights.totalProb(), 99);
    weights.BoostSmallPieces(12, 40);
    EXPECT_FLOAT_EQ(weights.totalProb(), 104.25f);
    EXPECT_FLOAT_EQ(weights[R9], 8.5f);
}

TEST(BurstDealer, TriesMoreHandsForAPlayerWhoHasPaid)
{
    BlockBurstLogic logic;
    // The third field of the situation is set for a paid hand and raises hard from 10 hands to 12.
    for (auto [situation, hands] : {std::pair<DealSituation, int>{{Difficulty::Hard}, 10},
                                    {{Difficulty::Hard, 0, true}, 12},
                                    {{Difficulty::Easy, 0, true}, 16}}) {
        auto dealt = logic.GetNextBlocks({}, situation, {});
        EXPECT_EQ(int(logic.candidatesResultsList.size()), hands);
        EXPECT_EQ(dealt.score, logic.candidatesResultsList[0].score);
        for (auto* block : dealt.blocks) EXPECT_GE(block->points.size(), 4u);
    }
}

TEST(BurstDealer, GrowsLessKindWithTheLinesCleared)
{
    struct Case {
        DealSituation situation;
        DealTuning tuning;
        float best;
    };
    // A result may exceed 1: 0.96 * 1.7 is 1.632 just after a refresh. With
    // applyReviveLogicToRefresh off, the same situation falls back to the plain 0.76.
    for (auto& [situation, tuning, best] : {
             Case{{Difficulty::Easy, 0}, {}, 1},
             {{Difficulty::Medium, 14}, {}, 0.76f},
             {{Difficulty::Medium, 14}, {.bestProbStartNew = 2}, 0.31f * 0.45f * 0.95f},
             {{Difficulty::Medium, 14}, {.bestProbStartNew = 15}, 0.535f},
             {{Difficulty::Medium, 14, false, longAgo, 1}, {}, 0.96f * 1.7f},
             {{Difficulty::Medium, 14, false, longAgo, 1}, {.applyReviveLogicToRefresh = false}, 0.76f},
             {{Difficulty::Hard, 500}, {}, 0.2f * 0.9f * 0.96f},
             {{Difficulty::Hard, 500}, {.bestProbPhase3Limit = 14}, 0.2f * 0.9f * 0.92f},
         })
        EXPECT_NEAR(BestProbability(situation, tuning), best, 1e-4);
    EXPECT_NEAR(FitProbability({Difficulty::Hard, 30}, {}), 0.7, 1e-4);
    EXPECT_NEAR(FitProbability({Difficulty::Hard, 500}, {}), 0.58, 1e-4);
}

TEST(BurstVariants, TheBasicDealerHasParametersWithoutASetAndBeyondHard)
{
    auto withoutSet = Variants().GetGameDifficultyParameters(Difficulty::Medium);
    EXPECT_EQ(withoutSet.rangeForEarlyGameCheck, (ScoreRange{400, 600}));
    EXPECT_EQ(GroupDistributionToString(withoutSet.prob), "[l:0.34][m:0.34][h:0.32]");

    ReportLines log;
    std::vector<int> stored(Variants::experiments.ranges.size());
    auto beyond = Variants(stored).GetGameDifficultyParameters(Difficulty::ExtraHard);
    EXPECT_EQ(beyond.rangeForLateGameCheck, (ScoreRange{2500, 3000}));
    EXPECT_EQ(log.size(), 3u);
}

TEST(BurstVariants, NewerOnesFallBackToTheOlder)
{
    std::vector<int> stored(36, -1);
    // values reads stored on each call, so the changes below take effect without a new object.
    Variants values(stored);
    stored[13] = 6;
    stored[17] = 0;
    stored[5] = 4;
    EXPECT_EQ(values.GeneralLeniencyThresholdValue(), 1.2f);
    EXPECT_EQ(values.Tuning(Difficulty::Easy).bestProbLimit, 0.86f);
    EXPECT_EQ(values.Tuning(Difficulty::Easy).numSetsToConsiderWhenABitCrowded, 1.03f);
    EXPECT_EQ(values.GetGameDifficultyParameters(Difficulty::Easy).rangeForLateGameCheck,
              (ScoreRange{2650, 2150}));
    stored[32] = 11;
    stored[35] = 14;
    stored[34] = 4;
    // stored[13] is still 6, but the newer entries win and turn 1.2 into 0.6.
    EXPECT_EQ(values.GeneralLeniencyThresholdValue(), 0.6f);
    EXPECT_EQ(values.Tuning(Difficulty::Hard).bestProbLimit, 1.14f);
    EXPECT_EQ(values.Tuning(Difficulty::Hard).bestProbStartNewDiffMul, 0.7f);
}

}  // namespace
}  // namespace lumidor::block_burst
