/*
 * Turns the state of a game and the tuning into two probabilities, and keeps the weights for
 * drawing shapes. Both probabilities fall in a straight line with the cleared lines, from a start
 * set by the difficulty. The fit chance stops at a plain floor, while the best chance bends
 * through two gentler slopes to a hard one, then takes start and revive adjustments. The weights
 * start from the shape groups and are only shifted by the boosts, which add up when called
 * repeatedly.
 */
#include "games/blocks/block_burst/search/deal_odds.h"

#include <algorithm>
#include <numeric>

#include "foundation/log/enforce.h"
#include "foundation/text/format.h"

namespace lumidor::block_burst {
namespace {

struct DiffSetting {
    float startPoint, progMulFitProb, progMulBest, probBestMin, fitProbMin;
    float hardFloor;  // a share of the soft floor
};

constexpr DiffSetting diffSettings[] = {
    {2, 1.1f, 0.95f, 0.43f, 0.58f, 0.92f},  // Easy
    {7, 1.6f, 2.0f, 0.31f, 0.58f, 0.94f},   // Medium
    {14, 2.2f, 3.6f, 0.2f, 0.58f, 0.96f},   // Hard
};

const DiffSetting& SettingOf(Difficulty difficulty)
{
    // The rows are picked by numeric value, so they must keep the order of Difficulty; a value out
    // of range takes the nearest row.
    return diffSettings[std::clamp(int(difficulty), 0, 2)];
}

// Variants -1 and 3 to 5 keep the share. Variant 6 widens its distance from 1: 0.94 becomes 1 -
// 0.06 * 1.13 = 0.9322.
float HardFloor(float share, int variant)
{
    constexpr float raised[] = {0.03f, 0.02f, 0.01f}, stretched[] = {1.13f, 1.26f, 1.39f, 1.52f},
                    lowered[] = {0.008f, 0.016f, 0.024f, 0.032f, 0.04f};
    if (variant < -1 || variant > 14)
        Enforce::Fail(Format("Unexpected value for bestProbPhase3Limit: {0}", variant));
    if (variant >= 0 && variant <= 2) return share + raised[variant];
    if (variant >= 6 && variant <= 9) return 1 - (1 - share) * stretched[variant - 6];
    if (variant >= 10 && variant <= 14) return share - lowered[variant - 10];
    return share;
}

// Below `softMin` the value falls ever more slowly, and at last not at all.
float SoftMax(float softMin, float value, float hardFloor)
{
    if (value >= softMin) return value;
    // With `softMin` 0.31 and `hardFloor` 0.94, a value of 0.2 gives 0.294, still above the floor
    // of 0.279. A value of -1 gives 0.123, then 0.253 on the second slope, and ends at the hard
    // floor, 0.262.
    value = softMin - (softMin - value) / 7;
    float floor = 0.9f * softMin;
    if (value >= floor) return value;
    return std::max(floor * hardFloor, floor - (floor - value) / 6);
}

// The variants that start with a lower chance. Those up to 5 multiply, the others blend.
float AdjustStart(float bestProb, float softMin, const DealTuning& tuning)
{
    constexpr float shares[] = {0.95f, 0.9f, 0.85f, 0.8f, 0.75f, 0.7f, 0.65f, 0.6f, 0.55f, 0.5f, 0.45f, 0.4f};
    int variant = tuning.bestProbStartNew;
    float above = bestProb - softMin;
    if (above <= 0) return bestProb;
    if (variant == -1 && tuning.bestProbStart < 1) return softMin * above * tuning.bestProbStart;
    if (variant < 2) return bestProb;
    if (variant <= 5) return softMin * above * shares[variant - 2];

    // Variants 6 to 17 run through the shares from 0.95 down to 0.4, and later ones use 1. With
    // `softMin` 0.31, chance 0.8, variant 6 and multiplier 1, the result is 0.31 + 0.49 * 0.95 =
    // 0.7755.
    float share = (variant <= 17 ? shares[variant - 6] : 1) * tuning.bestProbStartNewDiffMul;
    float adjusted = softMin + above * share;
    Enforce::True(adjusted > 0.05f && adjusted <= 1,
                  [&] { return Format("probOrig:{0:N4}, v:{1}, probNew:{2}", bestProb, share, adjusted); });
    return adjusted;
}

}  // namespace

// Hardness and safety are forced into 0.1 to 10, since the probabilities divide by them. The start
// values are checked but returned unchanged.
DealTuning Checked(DealTuning tuning)
{
    for (float* value : {&tuning.hardness, &tuning.safety}) {
        if (!Enforce::GreaterThan(*value, 0.1f)) *value = 0.1f;
        if (!Enforce::LessThan(*value, 10.f)) *value = 10;
    }
    for (float start : {tuning.fitProbStart, tuning.bestProbStart}) {
        Enforce::GreaterThan(start, 0.1f);
        Enforce::LessThanOrEqual(start, 1.f);
    }
    return tuning;
}

float FitProbability(const DealSituation& situation, const DealTuning& tuning)
{
    auto& setting = SettingOf(situation.difficulty);
    // Medium with default tuning: 50 lines give a progress of 67 and a chance of 0.665. From 61
    // lines on the floor of 0.58 holds.
    float progress = setting.startPoint + setting.progMulFitProb * float(situation.numLinesInGame) - 20;
    float fitFloor = tuning.safety * setting.fitProbMin * tuning.fitProbLimit;
    float fitProb =
        std::max(fitFloor, 1 - 0.005f * tuning.fitProbProgSpeed * std::max(progress, 0.f) / tuning.safety);
    return tuning.fitProbStart < 1 ? fitFloor + (fitProb - fitFloor) * tuning.fitProbStart : fitProb;
}

float BestProbability(const DealSituation& situation, const DealTuning& tuning)
{
    if (situation.doingExtraLife) return 1;
    auto& setting = SettingOf(situation.difficulty);
    // Medium with default tuning: 20 lines give a progress of 32 and a chance of 0.616. Progress
    // below zero counts as zero, so the chance starts at 1.
    float progress = setting.startPoint + setting.progMulBest * float(situation.numLinesInGame) - 15;
    float softMin = setting.probBestMin * tuning.bestProbLimit / tuning.hardness;
    float falling = 1 - 0.012f * tuning.bestProbProgSpeed * tuning.hardness * std::max(progress, 0.f);
    float bestProb = SoftMax(softMin, falling, HardFloor(setting.hardFloor, tuning.bestProbPhase3Limit));
    bestProb = AdjustStart(bestProb, softMin, tuning);

    // The three hands after a revive get a higher chance.
    constexpr struct {
        float plus, times;
    } boosts[] = {{0.2f, 1.7f}, {0.13f, 1.45f}, {0.07f, 1.2f}};
    int turns = situation.turnsSinceRevive;
    if (tuning.applyReviveLogicToRefresh) turns = std::min(turns, situation.turnsSinceRefresh);
    // Turns count from 1, and `turns - 1` indexes the table, so zero must leave before it. A
    // chance of 0.616 on the first turn becomes 0.816 * 1.7 = 1.387.
    if (turns > 3 || !Enforce::GreaterThan(turns, 0)) return bestProb;
    return (bestProb + boosts[turns - 1].plus) * boosts[turns - 1].times;
}

ShapeWeights::ShapeWeights()
{
    // Copied by position, so the groups must stand in the order of ShapeName, which indexes the
    // weights everywhere else.
    std::ranges::transform(BlockGroups(), weights_.begin(), &ShapeGroup::prob);
}

float ShapeWeights::totalProb() const
{
    return std::accumulate(weights_.begin(), weights_.end(), 0.f);
}

void ShapeWeights::Add(ShapeName first, ShapeName last, float amount)
{
    // Both ends are included, so the ranges given to it depend on the order of ShapeName.
    for (int group = first; group <= last; ++group) weights_[group] += amount;
}

void ShapeWeights::ShrinkLargePieces(float amount)
{
    Add(S5, R9, -amount);
    weights_[R9] -= 0.25f;
}

void ShapeWeights::BoostSmallPieces(int smallPiecesOdds, int crowd)
{
    bool isCrowded = crowd >= 31;
    if (smallPiecesOdds < (isCrowded ? 7 : 10)) return;
    weights_[S2] += 0.6f;
    Add(L3, S3, 1);
    weights_[D3] += 1.5f;
    if (smallPiecesOdds > 14) {
        Enforce::Fail(Format("Unexpected value for smallPiecesOdds: {0}", smallPiecesOdds));
        return;
    }

    // Variants 10 to 12 are 7 to 9 on any board.
    int strength = smallPiecesOdds - (smallPiecesOdds < 10 ? 7 : 10);
    for (auto group : {R1, D2}) weights_[group] += 0.6f * float(std::min(strength, 2));
    if (strength == 2) ShrinkLargePieces(0.25f);
    if (strength >= 3) {
        Add(R1, Z4, 0.5f);
        ShrinkLargePieces(0.5f);
    }
    // Comes on top of the previous step: together they take 1 from each group from S5 on, and 1.5
    // from R9.
    if (strength == 4 && isCrowded) {
        Add(R1, D3, 0.5f);
        ShrinkLargePieces(0.5f);
    }
}

void ShapeWeights::BoostTinyPieces(float amount)
{
    weights_[R1] += amount;
    Add(S2, D2, amount / 2);
    Add(L3, D3, 0.5f);
}

}  // namespace lumidor::block_burst
