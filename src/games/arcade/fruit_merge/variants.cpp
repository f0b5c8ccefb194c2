/*
 * Turns the variant numbers that a player holds into one Settings. Each experiment constant ties
 * an index to a fallback and to the values of its variants, numbered from 0. ApplyAbSettings first
 * gathers what the chosen difficulty decides, then reads the other experiments, letting an older
 * one override a newer one for the same setting. Variants::experiments lists the same constants in
 * index order; retired ones keep their place there, and some are still read.
 */
#include "games/arcade/fruit_merge/variants.h"

#include "foundation/log/enforce.h"
#include "games/arcade/fruit_merge/jar.h"

namespace lumidor::fruit_merge {
namespace {

using enum AbIndexes;

// Fallbacks written as usual.x follow the defaults in Settings, so a default changed there reaches
// these players too.
constexpr Settings usual;  // for players without a variant

// Where a player still holds a variant of an older experiment, that one wins.
template<std::size_t count>
using Older = Experiment<std::optional<float>, count>;

// The empty fallback stands for no variant held, so that value_or can keep the newer value.
constexpr Older<10> oldestDropWeight{
    OldestDropWeight, {}, {1.1, 1.4, 1.6, 1.75, 1.75, 1.75, 1.9, 2.1, 2.4, 2.7}};
constexpr Older<7> oldDropWeight{OldDropWeight, {}, {1.05, 1.1, 1.15, 1.2, 1.3, 1.4, 1.6}};
// A variant is a position in the list, so repeated values must stay: 2, 3 and 4 all give 1.05, and
// dropping one would shift the later variants.
constexpr Experiment<float, 9> dropWeight{
    DropWeight, usual.extraWeightFirstDropMultiplier, {1, 1.025, 1.05, 1.05, 1.05, 1.075, 1.1, 1.15, 1.2}};
constexpr Experiment<float, 8> dropWeightAdd{
    DropWeightAdd, usual.extraWeightFirstDropAdd, {0, 0.1, 0.2, 0.2, 0.2, 0.3, 0.4, 0.5}};

constexpr Older<10> oldTimeLimit{
    OldTimeLimit, {}, {1800, 2000, 2200, 2200, 2200, 2400, 2600, 2800, 3000, 3200}};
constexpr Experiment<float, 13> timeLimit{
    TimeLimit,
    usual.outOfBoundsBaseTimeLimit,
    {1400, 1500, 1600, 1700, 1800, 1800, 1800, 1800, 1800, 1900, 2000, 2100, 2200}};
constexpr Experiment<float, 8> leniency{
    OutOfBoundsLeniency, usual.outOfBoundsLeniency, {0.15, 0.17, 0.17, 0.17, 0.19, 0.21, 0.23, 0.25}};

constexpr Experiment<float, 13> mergePointX{
    MergePointX, usual.mergePointX, {0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.85, 0.9, 0.9, 0.9, 0.9, 0.95, 1}};
constexpr Experiment<float, 8> mergePointY{
    MergePointY, usual.mergePointY, {0.3, 0.4, 0.5, 0.6, 0.6, 0.6, 0.7, 0.8}};
constexpr Experiment mergePointOnlyForDropped{MergePointOnlyForDroppedFruit, false, {false, true}};
constexpr Experiment secondaryMergeEffect{SecondaryMergeEffect, false, {false, true, true}};
constexpr Experiment celebration{Celebrations,
                                 Celebration::None,
                                 {Celebration::None, Celebration::FirstWatermelon,
                                  Celebration::FirstWatermelon, Celebration::EveryWatermelon}};

constexpr Experiment<float, 8> weightIncreasePower{
    WeightIncreasePower, usual.weightIncreasePower, {1.2, 1.25, 1.3, 1.3, 1.3, 1.35, 1.4, 1.45}};
constexpr Experiment<float, 7> baseWeight{BaseWeight, usual.baseWeight, {0.75, 1, 1, 1, 1.25, 1.5, 1.75}};
// One variant sets both drags together: variant 6 gives 0.2 and 1. Unset, both keep their usual
// values.
struct Drags {
    float linear = usual.linearDrag, angular = usual.angularDrag;
};
constexpr Experiment<Drags, 7> drag{
    Drag, {}, {{0.1, 0.5}, {0.1, 0.6}, {0.1, 0.6}, {0.1, 0.6}, {0.15, 0.8}, {0.1, 1}, {0.2, 1}}};

// Three generations of fruit friction: this one beats oldFriction, which beats fruitFriction.
constexpr Older<8> oldestFriction{OldestFriction, {}, {0.09, 0.12, 0.12, 0.12, 0.12, 0.15, 0.18, 0.21}};
constexpr Older<12> oldFriction{
    OldFriction, {}, {0.12, 0.15, 0.165, 0.18, 0.18, 0.18, 0.18, 0.195, 0.21, 0.225, 0.24, 0.27}};
constexpr Experiment<float, 17> fruitFriction{FruitFriction,
                                              usual.fruitFriction,
                                              {0.225, 0.2325, 0.24, 0.25, 0.26, 0.27, 0.27, 0.27, 0.27, 0.27,
                                               0.27, 0.275, 0.28, 0.285, 0.29, 0.295, 0.3}};
constexpr Experiment<float, 8> wallFriction{
    WallFriction, usual.wallFriction, {0.3, 0.4, 0.4, 0.4, 0.4, 0.5, 0.6, 0.7}};

constexpr Experiment limitUndosToOne{LimitUndosToOne, false, {false, false, true}};
constexpr Experiment<float, 9> minTimeBetweenMoves{
    MinTimeBetweenMoves, usual.minTimeBetweenMoves, {0.45, 0.5, 0.55, 0.6, 0.65, 0.7, 0.7, 0.7, 0.7}};

// How many of the next fruits are shown.
enum class Previewing { AsTheDifficultySays, OneOnly, ThreeOnMedium, Three };
using enum Previewing;
// Optional, because AsTheDifficultySays is itself a choice: variants 0 and 1 override previews,
// while an unset one leaves the matter to it.
constexpr Experiment<std::optional<Previewing>, 4> oldPreviews{
    OldPreviews, {}, {AsTheDifficultySays, AsTheDifficultySays, OneOnly, ThreeOnMedium}};
constexpr Experiment previews{
    Previews, Three, {AsTheDifficultySays, ThreeOnMedium, ThreeOnMedium, ThreeOnMedium, Three}};

// Kinds 0 to 5 take small, the rest large. A factor of 1 leaves the size alone, so {} in the lists
// below means no change.
struct SizeFactors {
    float small = 1, large = 1;  // up to the plum, and beyond it
    float Of(int kind) const { return kind <= 5 ? small : large; }
};
constexpr auto confused = "Confused about ab-setting for index {1}: {0}";
constexpr Experiment<SizeFactors, 4> easySizes{EasySizes, {}, {{}, {}, {0.99, 0.99}, {0.98, 0.98}}, confused};
constexpr Experiment<SizeFactors, 4> mediumSizes{
    MediumSizes, {}, {{}, {}, {1, 0.99}, {0.99, 0.99}}, confused};
constexpr Experiment<SizeFactors, 5> hardSizes{
    HardSizes, {}, {{1.02, 1.02}, {1.01, 1.01}, {}, {}, {0.99, 0.99}}, confused};

// The three difficulties share these values but have an index each, so a variant for one doesn't
// move the line of another.
constexpr float dangerLines[] = {0.1, 0, 0, -0.1};
constexpr Experiment easyDangerLine{EasyDangerLine, 0.f, dangerLines};
constexpr Experiment mediumDangerLine{MediumDangerLine, 0.f, dangerLines};
constexpr Experiment hardDangerLine{HardDangerLine, 0.f, dangerLines};

// sizes holds the fixed factors of the difficulty and triedSizes those of its experiment;
// FruitSizes multiplies the two.
struct ForDifficulty {
    int numPreviewFruits;
    SizeFactors sizes, triedSizes;
    float dangerLine;
};

// Reads only the experiments of the given difficulty; variants held for the other two have no
// effect.
ForDifficulty GetSettings(Difficulty difficulty, const std::vector<int>& values)
{
    if (difficulty == Difficulty::Medium) return {2, {}, mediumSizes.In(values), mediumDangerLine.In(values)};
    if (difficulty == Difficulty::Hard)
        return {1, {1.0135 * 1.01, 1.0135}, hardSizes.In(values), hardDangerLine.In(values)};
    // Medium and Hard have returned by now, so Easy is the one value that passes this check.
    if (difficulty != Difficulty::Easy) Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return {3, {0.98, 0.98 * 0.99}, easySizes.In(values), easyDangerLine.In(values)};
}

// own is the difficulty's count, used only where the chosen value asks for it. With nothing held,
// previews falls back to Three, so even Hard shows 3 instead of its own 1. With oldPreviews at
// variant 2 the answer is 1, whatever previews says.
int NumPreviewFruits(Difficulty difficulty, int own, const std::vector<int>& values)
{
    switch (oldPreviews.In(values).value_or(previews.In(values))) {
        case AsTheDifficultySays: return own;
        case OneOnly: return 1;
        case ThreeOnMedium: return difficulty == Difficulty::Medium ? 3 : own;
        case Three: break;
    }
    return 3;
}

// Scales each model size to the jar's width, then applies both factors. On Hard with hardSizes at
// variant 0, kind 5 is multiplied by 1.0135 * 1.01 * 1.02, about 1.044, and kind 6 by 1.0135 *
// 1.02, about 1.034.
std::array<float, numKinds> FruitSizes(const ForDifficulty& own)
{
    std::array<float, numKinds> sizes;
    for (int kind = 0; kind < numKinds; ++kind)
        sizes[kind] = jar::width / jar::modelGameArea.x * kinds[kind].modelSize * own.sizes.Of(kind) *
                      own.triedSizes.Of(kind);
    return sizes;
}

}  // namespace

// The order must follow AbIndexes: fruitFriction is entry 31 in both. Old2, Old22 and Old30 set
// nothing in ApplyAbSettings, but they hold their places so that later entries keep their numbers.
const ExperimentSet Variants::experiments{oldestDropWeight.Retired(),
                                          dropWeightAdd,
                                          NumberExperiment(Old2, 4).Retired(),
                                          limitUndosToOne.Retired(),
                                          oldTimeLimit.Retired(),
                                          easySizes,
                                          mediumSizes,
                                          hardSizes,
                                          easyDangerLine,
                                          mediumDangerLine,
                                          hardDangerLine,
                                          mergePointX,
                                          mergePointY,
                                          oldPreviews.Retired(),
                                          leniency,
                                          weightIncreasePower,
                                          baseWeight,
                                          drag,
                                          oldestFriction.Retired(),
                                          wallFriction.Retired(),
                                          mergePointOnlyForDropped.Retired(),
                                          minTimeBetweenMoves,
                                          NumberExperiment(Old22, 4).Retired(),
                                          oldFriction.Retired(),
                                          oldDropWeight.Retired(),
                                          celebration,
                                          timeLimit,
                                          previews.Retired(),
                                          dropWeight,
                                          secondaryMergeEffect.Retired(),
                                          NumberExperiment(Old30, 5).Retired(),
                                          fruitFriction};

// The difficulty affects only the sizes, the previews and the danger line; the rest depends on the
// held variants alone.
Settings Variants::ApplyAbSettings(Difficulty difficulty) const
{
    auto own = GetSettings(difficulty, values);
    auto [linearDrag, angularDrag] = drag.In(values);
    // Arguments go from newest to oldest. The comma fold runs left to right, so the last one that
    // holds a variant wins: with dropWeight at 1, oldDropWeight at 1.05 and oldestDropWeight at
    // 2.7, the result is 2.7. It returns a float, so the bool and enum settings call In
    // themselves.
    auto in = [&](auto& newest, auto&... older) {
        float value = newest.In(values);
        ((value = older.In(values).value_or(value)), ...);
        return value;
    };
    // Designated initializers must keep the order in which Settings declares its members.
    return {
        .fruitSizes = FruitSizes(own),
        .numPreviewFruits = NumPreviewFruits(difficulty, own.numPreviewFruits, values),
        .minTimeBetweenMoves = in(minTimeBetweenMoves),
        .limitUndosToOne = limitUndosToOne.In(values),
        .outOfBoundsOffset = own.dangerLine,
        .outOfBoundsLeniency = in(leniency),
        .outOfBoundsBaseTimeLimit = in(timeLimit, oldTimeLimit),
        .mergePointX = in(mergePointX),
        .mergePointY = in(mergePointY),
        .mergePointOnlyForDroppedFruit = mergePointOnlyForDropped.In(values),
        .doSecondaryMergeEffect = secondaryMergeEffect.In(values),
        .celebration = celebration.In(values),
        .baseWeight = in(baseWeight),
        .weightIncreasePower = in(weightIncreasePower),
        .extraWeightFirstDropMultiplier = in(dropWeight, oldDropWeight, oldestDropWeight),
        .extraWeightFirstDropAdd = in(dropWeightAdd),
        .linearDrag = linearDrag,
        .angularDrag = angularDrag,
        .fruitFriction = in(fruitFriction, oldFriction, oldestFriction),
        .wallFriction = in(wallFriction),
    };
}

}  // namespace lumidor::fruit_merge
