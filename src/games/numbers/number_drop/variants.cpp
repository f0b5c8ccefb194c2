/*
 * Turns the player's A/B values into the settings of a round and the tuning of the game. Each
 * table names the index of its value and lists what the variants stand for, in order. Several
 * indexes feed two tables, whose entries at the same place belong together and have to be edited
 * as pairs. The constructor looks the values up and also takes auto fall into account, which
 * selects between tables or switches a value off.
 */
#include "games/numbers/number_drop/variants.h"

namespace lumidor::number_drop {
namespace {

using enum AbIndexes;
using enum ProgressionType;

// As a power it is out of reach, since block values are doubles, whose exponents end at 1023. It
// still fits an int.
constexpr int never = 1 << 30;

// The type is spelled out because the literals are doubles, from which float would not be deduced.
constexpr Experiment<float, 11> fallSpeeds{FallSpeed,
                                           0.25,
                                           {0.18, 0.2, 0.22, 0.235, 0.25, 0.25, 0.25, 0.25, 0.265, 0.28, 0.3},
                                           "Invalid abVal for FallSpeed: {0}"};
constexpr Experiment highlightPowers{
    MinPowerToHighlight, 10, {never, 9, 10, 10, 10, 10, 11}, "Invalid abVal for MinPowerToHighlight: {0}"};

// These two share their variants.
constexpr Experiment<float, 9> animationSpeeds{AnimationSpeed,
                                               1,
                                               {0.85, 0.9, 0.95, 1, 1, 1, 1.05, 1.1, 1.15},
                                               "Invalid abVal for AnimationSpeedFactor: {0}"};
// The ninth entries, for example, give an animation factor of 1.15 together with a progression
// speed of 2.5. This list goes on for three more entries than the one above.
constexpr Experiment lateProgressionSpeed{AnimationSpeed,
                                          2.4,
                                          {2.0, 2.1, 2.2, 2.3, 2.4, 2.4, 2.4, 2.4, 2.5, 2.6, 2.7, 2.8},
                                          "Unexpected abVal for lateProgressionSpeed: {0}"};

// Both experiments below read this list but under their own indexes, so the two chances can
// differ. The first four variants turn the redraw off; after that it rises in steps of 0.06.
constexpr float redrawChances[] = {0, 0, 0, 0, 0.06, 0.12, 0.18, 0.24, 0.3, 0.36, 0.42};
constexpr Experiment reRandomizeProb{ReRandomizeProb, 0.f, redrawChances,
                                     "Invalid abVal for ReRandomizeProb: {0}"};
constexpr Experiment reRandomizeProb2{ReRandomizeProb2, 0.f, redrawChances,
                                      "Invalid abVal for ReRandomizeProb: {0}"};

constexpr Experiment progressionType{Progression,
                                     JustIncreaseMax,
                                     {None, IncreaseMinAndMax, JustIncreaseMax},
                                     "Invalid abVal for ProgType: {0}"};
constexpr Experiment fasterProgress2x{FasterProgress, false, {false, false, true, true, true}};
// Together with the table above, the five variants give neither, only the later one, only the
// first one twice, and both.
constexpr Experiment fasterProgress2xLater{FasterProgress, false, {false, true, false, false, true}};
constexpr Experiment lastRoundOfSmallRange{
    ExtraRange, 5, {never, never, 5, 9, 13, 17, 21, -1, -1}, "Unexpected abVal for extraRange: {0}"};
// Paired with lastRoundOfSmallRange: the two variants that have -1 there are the ones that start
// from 6 instead of 5.
constexpr Experiment minHighestBlockPower{ExtraRange, 5, {5, 5, 5, 5, 5, 5, 5, 6, 6}};

constexpr Experiment oneLessRow{OneLessRowWhenNotFalling, false, {false, true, false, false}};
constexpr Experiment onlyEndWhenNoMergePossible{OnlyEndWhenNoMergePossible,
                                                true,
                                                {false, true, true},
                                                "Invalid abVal for OnlyEndWhenNoMergePossible: {0}"};
// Differs from the table above in the second variant, which applies the rule to hanging blocks but
// not to falling ones.
constexpr Experiment onlyEndWhenNoMergePossibleFalling{OnlyEndWhenNoMergePossible,
                                                       true,
                                                       {false, false, true},
                                                       "Invalid abVal for OnlyEndWhenNoMergePossible: {0}"};
constexpr Experiment undos{Undos, true, {false, true, true}};
// With undos this gives three variants: no undos, undos without a free one, and undos with a free
// one in each game.
constexpr Experiment freeUndos{Undos, true, {false, false, true}};

}  // namespace

// Listed in the order of AbIndexes, with one entry for each index. Where two tables share an
// index, just one of them stands here. The unused index keeps its entry, so those after it stay in
// place.
const ExperimentSet Variants::experiments{NumberExperiment{AutoFallCopy, 4},
                                          fallSpeeds,
                                          fasterProgress2x,
                                          progressionType.Retired(),
                                          highlightPowers,
                                          animationSpeeds,
                                          reRandomizeProb,
                                          reRandomizeProb2,
                                          NumberExperiment{Unused, 11},
                                          lastRoundOfSmallRange.Retired(),
                                          oneLessRow,
                                          onlyEndWhenNoMergePossible.Retired(),
                                          undos.Retired()};

// The flag for one row less counts as 1 in the subtraction, and auto fall cancels it: 8 rows
// become 7 with hanging blocks and stay 8 with falling ones. The rules are named in the order in
// which Settings declares them, as the language demands. Without auto fall the fall speed is 0,
// whatever the variant.
Variants::Variants(std::span<const int> values, int rows, bool autoFall)
    : rules{.rows = rows - (oneLessRow.In(values) && !autoFall),
            .autoFall = autoFall,
            .onlyEndWhenNoMergePossible =
                (autoFall ? onlyEndWhenNoMergePossibleFalling : onlyEndWhenNoMergePossible).In(values),
            .progressionType = progressionType.In(values),
            .fasterProgress2x = fasterProgress2x.In(values),
            .fasterProgress2xLater = fasterProgress2xLater.In(values),
            .lateProgressionSpeed = lateProgressionSpeed.In(values),
            .reRandomizeProb = reRandomizeProb.In(values),
            .reRandomizeProb2 = reRandomizeProb2.In(values),
            .lastRoundOfSmallRange = lastRoundOfSmallRange.In(values),
            .MinHighestBlockPower = minHighestBlockPower.In(values)},
      fallSpeed(autoFall ? fallSpeeds.In(values) : 0),
      animationSpeedFactor(animationSpeeds.In(values)),
      minPowerToHighlight(highlightPowers.In(values)),
      allowUndos(undos.In(values)),
      freeUndoEachGame(freeUndos.In(values))
{}

}  // namespace lumidor::number_drop
