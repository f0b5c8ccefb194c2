// The dealer that doesn't search: a mix of light, regular and heavy blocks, of which one fits.
#pragma once
#include "foundation/difficulty.h"
#include "games/blocks/block_burst/model/grid.h"

namespace lumidor::block_burst {

using BlockIds = std::array<int, 3>;

// A score inside the range counts as below or above it at random.
struct ScoreRange {
    int lower, upper;
    friend bool operator==(ScoreRange, ScoreRange) = default;
};

struct GroupDistribution {
    float light, regular;  // heavy blocks take the rest
};

struct DifficultyParameters {
    GroupDistribution prob;
    ScoreRange rangeForEarlyGameCheck;  // until here only easy shapes come
    ScoreRange rangeForLateGameCheck;   // until here one block can complete a line, where any can
};

std::string GroupDistributionToString(GroupDistribution probs);

// For a game without an A/B set, as in the tutorial.
namespace BlocksConfigData {

GroupDistribution GetGroupDistributionForDifficulty(Difficulty difficulty);
ScoreRange GetEarlyGameThreasholdsForDifficulty(Difficulty difficulty);
ScoreRange GetLateGameThreasholdsForDifficulty(Difficulty difficulty);

}  // namespace BlocksConfigData

BlockIds GetNewBlocksForDificulty(const BlockBurstGrid& grid, std::int64_t score,
                                  const DifficultyParameters& parameters);
// After a refresh or a revive: blocks that complete a line, or else merely fit.
BlockIds GetRandomDropableBlocks(const BlockBurstGrid& grid, bool forceRowOrColMakers = true);

}  // namespace lumidor::block_burst
