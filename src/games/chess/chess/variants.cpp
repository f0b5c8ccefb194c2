/*
 * Turns the stored A/B numbers into rules for draws and undos and into the engine and depth of
 * Extra Hard. The constant tables map a variant to its value, and the methods look up their own
 * entry in values. For Extra Hard the looked-up variant only sets the odds, and the caller's
 * Random decides each time.
 */
#include "games/chess/chess/variants.h"

#include <algorithm>
#include <array>
#include <limits>

#include "foundation/log/enforce.h"
#include "platform/base/random.h"

namespace lumidor::chess {
namespace {

using enum AbIndexes;

constexpr Experiment drawMoves{DrawMoves,
                               25,
                               {15, 17, 19, 21, 23, 25, 25, 25, 27, 29, 31, 33, 35},
                               "Unexpected abVal for drawMovesThreshold:{0}"};
// A threshold of -1 is passed even with no idle moves, so the offer comes as soon as few enough
// pieces are left.
constexpr Experiment drawFewPiecesMoves{DrawFewPiecesMoves,
                                        -1,
                                        {-1, -1, -1, -1, -1, -1, 0, 1, 2, 3, 4, 6, 8, 10},
                                        "Unexpected abVal for drawFewPiecesMovesThreshold:{0}"};
constexpr Experiment claimsDraw{ClaimDraw, false, {false, false, false, true, true}};
constexpr Experiment multipleUndos{MultipleUndos, true, {false, true, true, true, true, true}};
constexpr int never = std::numeric_limits<int>::max();
// Here -1 grants an undo from the first count on, and never can't be reached in practice.
constexpr Experiment undoGrant{UndoGrant, 75, {75, 75, 60, 45, 30, 20, -1, -1, -1, never}};
// The 12 is the number of rows in depthWeights and has to grow with them.
constexpr NumberExperiment extraHardDifficulty{ExtraHardDifficulty, 12},
    useOldEngine{ExtraHardUseOldEngine, 15};

// How often Extra Hard searches one, two, three and four half-moves deep, by variant.
constexpr float depthWeights[][4] = {
    {0.125f, 0.125f, 0.75f, 0}, {0.1f, 0.1f, 0.8f, 0},        {0.05f, 0.1f, 0.85f, 0},
    {0.05f, 0.05f, 0.9f, 0},    {0.1f, 0.1f, 0.2f, 0.6f},     {0.1f, 0.1f, 0.1f, 0.7f},
    {0.05f, 0.05f, 0.1f, 0.8f}, {0.05f, 0.05f, 0.05f, 0.85f}, {0, 0.05f, 0.1f, 0.85f},
    {0, 0.05f, 0.05f, 0.9f},    {0, 0, 0.05f, 0.95f},         {0, 0, 0, 1},
};

constexpr int lastVariantOfNewEngineOnly = 5;

}  // namespace

// Listed in the order of AbIndexes, which also indexes values. The retired experiment keeps its
// place, so the later ones don't shift.
const ExperimentSet Variants::experiments{drawMoves,           drawFewPiecesMoves,
                                          claimsDraw,          multipleUndos.Retired(),
                                          undoGrant,           NumberExperiment{EnableXHard, 2},
                                          extraHardDifficulty, useOldEngine};

int Variants::DrawMovesThreshold() const
{
    return drawMoves.In(values);
}

int Variants::DrawFewPiecesMovesThreshold() const
{
    return drawFewPiecesMoves.In(values);
}

bool Variants::ClaimsDraw() const
{
    return claimsDraw.In(values);
}

bool Variants::AllowMultipleUndos() const
{
    return multipleUndos.In(values);
}

int Variants::UndoGrantThreshold() const
{
    return undoGrant.In(values);
}

// Has to agree with UseNewEngine: where this is false, that one returns true without a draw.
bool Variants::NeedOldEngine(Difficulty difficulty) const
{
    return difficulty != Difficulty::ExtraHard || useOldEngine.In(values) > lastVariantOfNewEngineOnly;
}

bool Variants::UseNewEngine(Difficulty difficulty, Random& random) const
{
    if (difficulty != Difficulty::ExtraHard) return false;
    int variant = useOldEngine.In(values);
    if (variant <= lastVariantOfNewEngineOnly) return true;
    // The old engine's share rises by 5% per variant, from 5% at variant 6 to 45% at variant 14.
    if (variant < useOldEngine.Count())
        return random.Value() > 0.05f * float(variant - lastVariantOfNewEngineOnly);
    Enforce::Fail(Format("Unexpected abVal for ExtraHardUseOldEngine:{0}", variant));
    return true;
}

int Variants::SearchDepth(Difficulty difficulty, Random& random) const
{
    if (difficulty != Difficulty::ExtraHard) return -1;
    // An unset, negative value takes the first row.
    int variant = std::max(extraHardDifficulty.In(values), 0);
    if (variant >= int(std::size(depthWeights))) {
        Enforce::Fail(Format("Unexpected abVal for ExtraHardDiff: {0}", variant));
        variant = 1;
    }
    auto weight = [&](int depth) { return depthWeights[variant][depth - 1]; };
    std::array depths{1, 2, 3, 4};
    // Goes from the lightest depth to the heaviest, taking each weight off the draw until one
    // covers the rest. With variant 4, a draw of 0.35 becomes 0.25 after depth 1 and 0.15 after
    // depth 2, which is within the 0.2 of depth 3.
    std::ranges::stable_sort(depths, {}, weight);
    float draw = random.Value();
    for (int depth : depths) {
        // Without the check for a positive weight, a draw of exactly 0 would pick a depth that the
        // variant rules out.
        if (weight(depth) > 0 && draw <= weight(depth)) return depth;
        draw -= weight(depth);
    }
    // Reached only if rounding leaves a rest of the draw, which then goes to the heaviest depth.
    return depths.back();
}

}  // namespace lumidor::chess
