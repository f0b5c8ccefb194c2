/*
 * Turns the stored A/B numbers of a player into the settings the game reads. Each experiment names
 * its slot, a value to use by itself and the values that the numbers select; the constructor looks
 * all four up.
 */
#include "games/logic/minesweeper/variants.h"

namespace lumidor::minesweeper {
namespace {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, SecondHints, Chording, Haptics, MediumHapticOnEmpty);

using enum SecondHint;
// Never is listed both first and last. The order is tied to the numbers, so the repeated entry
// must not be removed.
constexpr Experiment secondHints{AbIndexes::SecondHints,
                                 AfterAnyFlag,
                                 {Never, AfterRemovedFlag, AfterAnyFlag, Never},
                                 "Unexpected abValue: {0}"};

using enum ChordingSetting;
constexpr Experiment chordings{
    AbIndexes::Chording, OnTapAndRelease, {Disabled, OnTapHold, OnTapAndRelease, OnLongTapAndRelease}};

// Type and count are written out because they can't be deduced from nested braces. Each triple
// follows the member order of HapticSetting: any dig, reveal of an empty square, chord ready.
constexpr Experiment<HapticSetting, 7> haptics{AbIndexes::Haptics,
                                               {true, true, true},
                                               {{false, true, false},
                                                {true, false, false},
                                                {true, true, false},
                                                {false, false, true},
                                                {false, true, true},
                                                {true, false, true},
                                                {true, true, true}}};
constexpr Experiment mediumHapticOnEmpty{AbIndexes::MediumHapticOnEmpty, false, {false, true}};

}  // namespace

const ExperimentSet Variants::experiments{secondHints.Retired(), chordings.Retired(), haptics.Retired(),
                                          mediumHapticOnEmpty.Retired()};

Variants::Variants(std::span<const int> values)
    : chording(chordings.In(values)),
      secondHint(secondHints.In(values)),
      haptic(haptics.In(values)),
      hapticOnRevealOfEmptyIsMedium(mediumHapticOnEmpty.In(values))
{}

}  // namespace lumidor::minesweeper
