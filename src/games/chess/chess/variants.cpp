#include "games/chess/chess/variants.h"

#include <algorithm>
#include <array>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "platform/base/random.h"

namespace lumidor::chess {
namespace {

// By variant, from the unset one on.
constexpr int drawMoves[] = {25, 15, 17, 19, 21, 23, 25, 25, 25, 27, 29, 31, 33, 35};
constexpr int drawFewPiecesMoves[] = {-1, -1, -1, -1, -1, -1, -1, 0, 1, 2, 3, 4, 6, 8, 10};
constexpr int undoGrantMoves[] = {75, 75, 75, 60, 45, 30, 20, -1, -1, -1};

// How often Extra Hard searches one, two, three and four half-moves deep, by variant.
constexpr float depthWeights[][4] = {
    {0.125f, 0.125f, 0.75f, 0}, {0.1f, 0.1f, 0.8f, 0},        {0.05f, 0.1f, 0.85f, 0},
    {0.05f, 0.05f, 0.9f, 0},    {0.1f, 0.1f, 0.2f, 0.6f},     {0.1f, 0.1f, 0.1f, 0.7f},
    {0.05f, 0.05f, 0.1f, 0.8f}, {0.05f, 0.05f, 0.05f, 0.85f}, {0, 0.05f, 0.1f, 0.85f},
    {0, 0.05f, 0.05f, 0.9f},    {0, 0, 0.05f, 0.95f},         {0, 0, 0, 1},
};

constexpr int lastVariantOfNewEngineOnly = 5;

int Threshold(std::span<const int> byVariant, int variant, std::string_view unexpected)
{
    if (variant >= -1 && variant + 1 < int(byVariant.size())) return byVariant[variant + 1];
    Log::Error(Format(unexpected, variant));
    return byVariant[0];
}

}  // namespace

int Variants::DrawMovesThreshold() const
{
    return Threshold(drawMoves, values[DrawMovesIndex], "Unexpected abVal for drawMovesThreshold:{0}");
}

int Variants::DrawFewPiecesMovesThreshold() const
{
    return Threshold(drawFewPiecesMoves, values[DrawFewPiecesMovesIndex],
                     "Unexpected abVal for drawFewPiecesMovesThreshold:{0}");
}

int Variants::UndoGrantThreshold() const
{
    std::size_t row = values[UndoGrantIndex] + 1;
    return undoGrantMoves[row < std::size(undoGrantMoves) ? row : 0];
}

bool Variants::NeedOldEngine(Difficulty difficulty) const
{
    return difficulty != Difficulty::ExtraHard || values[ExtraHardUseOldEngine] > lastVariantOfNewEngineOnly;
}

bool Variants::UseNewEngine(Difficulty difficulty, Random& random) const
{
    if (difficulty != Difficulty::ExtraHard) return false;
    int variant = values[ExtraHardUseOldEngine];
    if (variant <= lastVariantOfNewEngineOnly) return true;
    if (variant < counts[ExtraHardUseOldEngine])
        return random.Value() > 0.05f * float(variant - lastVariantOfNewEngineOnly);
    Enforce::Fail(Format("Unexpected abVal for ExtraHardUseOldEngine:{0}", variant));
    return true;
}

int Variants::SearchDepth(Difficulty difficulty, Random& random) const
{
    if (difficulty != Difficulty::ExtraHard) return -1;
    int variant = std::max(values[ExtraHardDifficulty], 0);
    if (variant >= int(std::size(depthWeights))) {
        Enforce::Fail(Format("Unexpected abVal for ExtraHardDiff: {0}", variant));
        variant = 1;
    }
    auto weight = [&](int depth) { return depthWeights[variant][depth - 1]; };
    std::array depths{1, 2, 3, 4};
    std::ranges::stable_sort(depths, {}, weight);
    float draw = random.Value();
    for (int depth : depths) {
        if (weight(depth) > 0 && draw <= weight(depth)) return depth;
        draw -= weight(depth);
    }
    return depths.back();
}

}  // namespace lumidor::chess
