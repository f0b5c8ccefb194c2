// Which levels suit a player, and how well: the chooser's filter and the terms of its score. The lowest score
// wins, so a positive term pushes a level away.
#pragma once
#include "foundation/difficulty.h"
#include "games/paths/flow/level.h"

namespace lumidor::flow {

// A/B values, -1 where unset.
struct SizeLimits {
    int loosenedEarlyLimits = -1, piecesLimit = -1, sizeLimit = -1, minSize = -1;
};
struct LevelPreferences {
    int maxCandidatesLimit = -1;
    SizeLimits limits;
    int preferMorePieces = -1, preferPiecesMatchDim = -1, preferLargerDim = -1,
        preferDimMinusPiecesSmall = -1;
    int lineLengthPenalty = -1, similarityScoreAdj = -1;
    int preferAlt = -1, preferAltNew = -1, preferMaxZigs = -1, preferAvZigs = -1;
};

// `listCount` is the level number. The older lists were made without `includeExtraHard`.
bool SizeOk(int nPieces, int height, int width, int listCount, Difficulty diff, bool includeExtraHard,
            const SizeLimits& limits);

float GetSimilarityScore(const FlowLevel& newLevel, const FlowLevel& pastLevel);  // larger is more alike
float GetScore(const FlowLevel& level, float similarityScore, const LevelPreferences& preferences);

// The terms of the score.
float AdjustSimilarityScore(float similarityScore, int similarityScoreAdj);
float GetAdjustmentForWH(int width, int height, int preferLargerDim);
float GetLineLengthFactor(int lineLengthPenalty);
float GetAdjustmentForNPieces(int nPieces, float avgDim, int preferMorePieces, int preferPiecesMatchDim,
                              int preferDimMinusPiecesSmall);
float GetAdjustmentForAlt(bool isAlt, int preferAlt, int preferAltNew);
float GetAdjustmentForMaxZigs(float maxZigs, int preferMaxZigs);
float GetAdjustmentForAvZigs(float avZigs, int preferAvZigs);

}  // namespace lumidor::flow
