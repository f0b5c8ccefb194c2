/*
 * Deals the next hand of three blocks. GetNextBlocks draws many random hands, has each one tried
 * on the board by the search and scored, sorts them and then picks one, with better odds near the
 * top of the list. The difficulty, the turns since a revive and the tuning decide how long it
 * looks and whether the hand should fit. The hands stay in candidatesResultsList until the next
 * deal.
 */
#include "games/blocks/block_burst/search/block_burst_logic.h"

#include <algorithm>
#include <cmath>

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"

namespace lumidor::block_burst {
namespace {

int MinSets(int crowd, float whenCrowded)
{
    constexpr int usual = 9, aBitCrowded = 21;
    if (whenCrowded <= 1 || crowd < aBitCrowded) return usual;
    // At a factor of 1.24 and a crowd of 41, growth is 0.003 * 1.08 * 20 = 0.0648, and 9 * 1.24 *
    // 1.0648 = 11.88 is rounded up to 12.
    float growth = 0.003f * (2 * (whenCrowded - 1) + 0.6f) * float(crowd - aBitCrowded);
    return int(std::ceil(usual * whenCrowded * (1 + growth)));
}

// Easier settings look longer for a good hand.
int ExtraSets(const DealSituation& situation, bool anyFits)
{
    int patience = situation.difficulty == Difficulty::Easy     ? 4
                   : situation.difficulty == Difficulty::Medium ? 2
                                                                : 0;
    // Easy with an extra life and no fit yet gets 4 + 6 = 10 more.
    return (anyFits ? 0 : patience) + (situation.doingExtraLife ? patience + 2 : 0);
}

}  // namespace

const Block& BlockBurstLogic::GetCandidate(const ShapeWeights& weights)
{
    // With weights of 2, 3 and 5, a draw of 0.4 gives 4: group 0 takes 2 of it, and the other 2
    // fall in group 1.
    float rest = weights.totalProb() * float(rand.NextDouble());
    int group = 0;
    // What rounding leaves over goes to the last group.
    while (group < R9 && rest > weights[group]) rest -= weights[group++];
    return *GetRandomElement(BlockGroups()[group].blocks, rand);
}

// Every test draws its chance, also when an earlier one has refused already.
bool BlockBurstLogic::Refuses(const Block& shape, PlacementSearch::Blocks hand, int numPieces,
                              const DealTuning& tuning)
{
    bool isTooSmall = numPieces < 4 && shape.points.size() < 4;

    auto copies = std::ranges::count(hand, &shape);
    // With factors of 1 and 1.4, one copy in the hand is refused at odds of 0.5 and two at 0.7.
    float dupeOdds = tuning.avoidDupesOdds * 0.5f * (copies > 1 ? tuning.avoidDoubleDupesOddsInc : 1);
    bool isDupe = copies > 0 && rand.NextDouble() < dupeOdds;

    auto isParallel = [&](const Block* other) {
        return (shape.IsStraightHorizontal() && other->IsStraightHorizontal()) ||
               (shape.IsStraightVertical() && other->IsStraightVertical());
    };
    bool isSecondStraight = rand.NextDouble() < 0.3f && std::ranges::any_of(hand, isParallel);
    return isTooSmall || isDupe || isSecondStraight;
}

std::vector<const Block*> BlockBurstLogic::GetCandidates(int numPieces, const ShapeWeights& weights,
                                                         const DealTuning& tuning)
{
    constexpr int mostDraws = 101;
    std::vector<const Block*> hand;
    for (int draws = 1; hand.size() < 3; ++draws) {
        auto& shape = GetCandidate(weights);
        bool isRefused = Refuses(shape, hand, numPieces, tuning);
        // At draw 101 for a place the check fails and the shape is taken though refused, so the
        // loop can't go on forever.
        if (Enforce::True(draws < mostDraws, "Too many repeats!?") && isRefused) continue;
        hand.push_back(&shape);
        draws = 0;
    }
    return hand;
}

void BlockBurstLogic::CollectCandidates(Board board, const DealSituation& situation, const DealTuning& tuning,
                                        bool mustFit)
{
    int minFits = situation.doingExtraLife ? 4 : situation.turnsSinceRevive == 1 ? 2 : 1;
    int maxSets = (mustFit ? 40 : 20) + (situation.doingExtraLife ? 10 : 0);
    // An empty region weighs as much as seven squares: 20 squares and 2 regions make 34.
    int crowd = board.NumSet() + 7 * board.CountEmptyRegions();
    int minSets = MinSets(crowd, tuning.numSetsToConsiderWhenABitCrowded);
    ShapeWeights weights;
    weights.BoostSmallPieces(tuning.smallPiecesOdds, crowd);

    candidatesResultsList.clear();
    for (int i = 0, withFits = 0; i < maxSets; ++i) {
        // The boosts stay in weights and so act on the later hands too.
        if (situation.doingExtraLife && i == 6) weights.BoostTinyPieces(1);
        if (i == 21) weights.BoostTinyPieces(2);
        auto blocks = GetCandidates(board.NumSet(), weights, tuning);
        candidatesResultsList.push_back({blocks, search_.EvaluateCandidates(board, blocks)});
        ScoreCandidate(candidatesResultsList.back(), false);
        withFits += candidatesResultsList.back().Fits();
        // Missing fits keep the loop going past minSets, but only up to maxSets, so the list may
        // still lack a hand that fits.
        bool needsMoreFits = mustFit && withFits < minFits;
        if (!needsMoreFits && i >= minSets + ExtraSets(situation, withFits > 0)) break;
    }
    std::ranges::stable_sort(candidatesResultsList, std::greater(), &CandidatesResultInf::score);
}

// Goes down the list and takes each with the same chance.
const CandidatesResultInf& BlockBurstLogic::Choose(float bestProb, bool mustFit)
{
    constexpr int passes = 4, blindPicks = 20;
    auto& list = candidatesResultsList;
    // When no hand in the list fits, the demand is dropped, or no pass could pick one.
    bool allowNoFit = !mustFit || std::ranges::none_of(list, &CandidatesResultInf::Fits);
    // With a bestProb of 0.5 and hands that may be taken, the first has a chance of 0.5 in the
    // first pass and the second 0.25.
    for (int pass = 0; pass < passes; ++pass) {
        for (auto& candidate : list) {
            bool isWorst = &candidate == &list.back() && list.size() >= 10 && !candidate.Fits();
            bool isDrawn = rand.NextDouble() < (isWorst ? bestProb * 0.5f : bestProb);
            if (isDrawn && (allowNoFit || candidate.Fits())) return candidate;
        }
    }
    // After 20 blind picks any hand will do, which bounds the loop.
    for (int picks = 1;; ++picks) {
        auto& candidate = list[GetRandomIndex(list, rand)];
        if (allowNoFit || candidate.Fits() || picks == blindPicks) return candidate;
    }
}

CandidatesResultInf BlockBurstLogic::GetNextBlocks(Board board, const DealSituation& situation,
                                                   DealTuning tuning)
{
    PrefixedLogWithTimer timer("GetNextBlocks()", {.logTimeTakenAsInfo = true});
    tuning = Checked(tuning);
    // An extra life or a recent revive settles this without a random draw.
    bool mustFit = situation.doingExtraLife || situation.turnsSinceRevive < 3 ||
                   rand.NextDouble() < FitProbability(situation, tuning);
    CollectCandidates(board, situation, tuning, mustFit);
    prevBestProb = BestProbability(situation, tuning);
    // The result is a copy, since the next deal clears the list that Choose refers to.
    return Choose(prevBestProb, mustFit);
}

}  // namespace lumidor::block_burst
