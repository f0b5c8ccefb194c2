// The chances of a good hand from the searching dealer: they fall as a game goes on, and faster on harder
// settings.
#pragma once
#include <array>

#include "foundation/difficulty.h"
#include "games/blocks/block_burst/search/shapes.h"

namespace lumidor::block_burst {

constexpr int longAgo = 15;  // hands: the most that is counted

struct DealSituation {
    Difficulty difficulty = Difficulty::Medium;
    int numLinesInGame = 0;
    bool doingExtraLife = false;  // after a revive or a refresh
    int turnsSinceRevive = longAgo, turnsSinceRefresh = longAgo;
};

// "Best" is the chance to get the best of the candidate hands, "fit" the chance that the hand must fit.
struct DealTuning {
    float hardness = 1, safety = 1;
    float bestProbProgSpeed = 1, fitProbProgSpeed = 1;
    float bestProbLimit = 1, fitProbLimit = 1;
    float bestProbStart = 1;
    int bestProbStartNew = -1;
    float bestProbStartNewDiffMul = 1;
    float fitProbStart = 1;
    int bestProbPhase3Limit = -1;
    float avoidDupesOdds = 1, avoidDoubleDupesOddsInc = 1;
    float numSetsToConsiderWhenABitCrowded = 1;
    int smallPiecesOdds = -1;
    bool applyReviveLogicToRefresh = true;
};

DealTuning Checked(DealTuning tuning);  // reports what is out of range
float FitProbability(const DealSituation& situation, const DealTuning& tuning);
float BestProbability(const DealSituation& situation, const DealTuning& tuning);  // may exceed 1

// The weights with which the groups of shapes are drawn during one deal.
class ShapeWeights {
public:
    ShapeWeights();

    float operator[](int group) const { return weights_[group]; }
    float totalProb() const;
    void BoostSmallPieces(int smallPiecesOdds, int crowd);
    void BoostTinyPieces(float amount);  // for a deal that has tried many hands

private:
    void Add(ShapeName first, ShapeName last, float amount);
    void ShrinkLargePieces(float amount);

    std::array<float, numShapeGroups> weights_;
};

}  // namespace lumidor::block_burst
