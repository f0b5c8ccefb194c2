#include "games/arcade/fruit_merge/settings.h"

#include "foundation/log/enforce.h"
#include "games/arcade/fruit_merge/jar.h"

namespace lumidor::fruit_merge {
namespace {

// What each variant of an index makes of a setting.
struct Experiment {
    float Settings::*setting;
    int index;
    std::vector<float> variants;
};

// Where several indexes rule one setting, the last one that holds a value wins.
const std::vector<Experiment> experiments{
    {&Settings::extraWeightFirstDropMultiplier, 28, {1, 1.025, 1.05, 1.05, 1.05, 1.075, 1.1, 1.15, 1.2}},
    {&Settings::extraWeightFirstDropMultiplier, 24, {1.05, 1.1, 1.15, 1.2, 1.3, 1.4, 1.6}},
    {&Settings::extraWeightFirstDropMultiplier, 0, {1.1, 1.4, 1.6, 1.75, 1.75, 1.75, 1.9, 2.1, 2.4, 2.7}},
    {&Settings::extraWeightFirstDropAdd, 1, {0, 0.1, 0.2, 0.2, 0.2, 0.3, 0.4, 0.5}},
    {&Settings::outOfBoundsBaseTimeLimit,
     26,
     {1400, 1500, 1600, 1700, 1800, 1800, 1800, 1800, 1800, 1900, 2000, 2100, 2200}},
    {&Settings::outOfBoundsBaseTimeLimit, 4, {1800, 2000, 2200, 2200, 2200, 2400, 2600, 2800, 3000, 3200}},
    {&Settings::mergePointX, 11, {0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.85, 0.9, 0.9, 0.9, 0.9, 0.95, 1}},
    {&Settings::mergePointY, 12, {0.3, 0.4, 0.5, 0.6, 0.6, 0.6, 0.7, 0.8}},
    {&Settings::outOfBoundsLeniency, 14, {0.15, 0.17, 0.17, 0.17, 0.19, 0.21, 0.23, 0.25}},
    {&Settings::weightIncreasePower, 15, {1.2, 1.25, 1.3, 1.3, 1.3, 1.35, 1.4, 1.45}},
    {&Settings::baseWeight, 16, {0.75, 1, 1, 1, 1.25, 1.5, 1.75}},
    {&Settings::linearDrag, 17, {0.1, 0.1, 0.1, 0.1, 0.15, 0.1, 0.2}},
    {&Settings::angularDrag, 17, {0.5, 0.6, 0.6, 0.6, 0.8, 1, 1}},
    {&Settings::fruitFriction,
     31,
     {0.225, 0.2325, 0.24, 0.25, 0.26, 0.27, 0.27, 0.27, 0.27, 0.27, 0.27, 0.275, 0.28, 0.285, 0.29, 0.295,
      0.3}},
    {&Settings::fruitFriction,
     23,
     {0.12, 0.15, 0.165, 0.18, 0.18, 0.18, 0.18, 0.195, 0.21, 0.225, 0.24, 0.27}},
    {&Settings::fruitFriction, 18, {0.09, 0.12, 0.12, 0.12, 0.12, 0.15, 0.18, 0.21}},
    {&Settings::wallFriction, 19, {0.3, 0.4, 0.4, 0.4, 0.4, 0.5, 0.6, 0.7}},
    {&Settings::minTimeBetweenMoves, 21, {0.45, 0.5, 0.55, 0.6, 0.65, 0.7, 0.7, 0.7, 0.7}},
};

struct SizeFactors {
    float small = 1, large = 1;  // up to the plum, and beyond it
    float Of(int kind) const { return kind <= 5 ? small : large; }
};

struct ForDifficulty {
    int numPreviewFruits;
    SizeFactors sizes;
    int sizeIndex;
    std::vector<SizeFactors> sizeVariants;
    int dangerLineIndex;
};

const ForDifficulty easySettings{3, {0.98, 0.98 * 0.99}, 5, {{}, {}, {0.99, 0.99}, {0.98, 0.98}}, 8};
const ForDifficulty mediumSettings{2, {}, 6, {{}, {}, {1, 0.99}, {0.99, 0.99}}, 9};
const ForDifficulty hardSettings{
    1, {1.0135 * 1.01, 1.0135}, 7, {{1.02, 1.02}, {1.01, 1.01}, {}, {}, {0.99, 0.99}}, 10};

const ForDifficulty& GetSettings(Difficulty difficulty)
{
    if (difficulty == Difficulty::Medium) return mediumSettings;
    if (difficulty == Difficulty::Hard) return hardSettings;
    if (difficulty != Difficulty::Easy) Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return easySettings;
}

int NumPreviewFruits(Difficulty difficulty, const AbValues& values)
{
    int own = GetSettings(difficulty).numPreviewFruits;
    int moreOnMedium = difficulty == Difficulty::Medium ? 3 : own;
    if (auto variant = values(13)) return std::array{own, own, 1, moreOnMedium}.at(*variant);
    if (auto variant = values(27))
        return std::array{own, moreOnMedium, moreOnMedium, moreOnMedium, 3}.at(*variant);
    return 3;
}

std::array<float, numKinds> FruitSizes(const ForDifficulty& own, const AbValues& values)
{
    auto variant = values(own.sizeIndex);
    SizeFactors tried = variant ? own.sizeVariants.at(*variant) : SizeFactors();
    std::array<float, numKinds> sizes;
    for (int kind = 0; kind < numKinds; ++kind)
        sizes[kind] =
            jar::width / jar::modelGameArea.x * kinds[kind].modelSize * own.sizes.Of(kind) * tried.Of(kind);
    return sizes;
}

}  // namespace

float Settings::CalcFruitWeight(int kind) const
{
    return baseWeight * std::pow(fruitSizes[kind], weightIncreasePower);
}

bool Settings::MayUseOutline(int kind) const
{
    return !useOnlyCircleColliders && !(kind == raspberry && alwaysUseCircleForRaspberry) &&
           !(kind == peach && alwaysUseCircleForPeach);
}

Settings ApplyAbSettings(Difficulty difficulty, const AbValues& stored)
{
    AbValues values = [&](int index) {
        auto variant = stored(index);
        auto confusion = [&] {
            return Format("Confused about ab-setting for index {0}: {1}", index, *variant);
        };
        return variant && Enforce::InRange(*variant, 0, abRanges[index], confusion) ? variant : std::nullopt;
    };
    auto& own = GetSettings(difficulty);
    Settings settings{.fruitSizes = FruitSizes(own, values),
                      .numPreviewFruits = NumPreviewFruits(difficulty, values)};
    for (auto& [setting, index, variants] : experiments)
        if (auto variant = values(index)) settings.*setting = variants.at(*variant);
    if (auto variant = values(own.dangerLineIndex))
        settings.outOfBoundsOffset = std::array{0.1f, 0.f, 0.f, -0.1f}[*variant];
    settings.limitUndosToOne = values(3) == 2;
    settings.mergePointOnlyForDroppedFruit = values(20) == 1;
    settings.doSecondaryMergeEffect = values(29) > 0;
    if (auto variant = values(abCelebration); variant > 0)
        settings.celebration = variant == 3 ? Celebration::EveryWatermelon : Celebration::FirstWatermelon;
    return settings;
}

}  // namespace lumidor::fruit_merge
