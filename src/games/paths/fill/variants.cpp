/*
 * Turns the player's stored A/B values into the settings that the loader, the touch rules and the
 * sound take. Getters read the set at each call and some replace values that are out of range,
 * while setters write overrides into the same set. The curve and altDiff need care, as their
 * stored values differ from the values handed out.
 */
#include "games/paths/fill/variants.h"

namespace lumidor::fill {
namespace {

using namespace experiments;

// The first five values from 0 up all mean curve 0, so a later curve is stored four higher than
// its number.
constexpr int variantsOfCurve0 = 5, numCurves = 25;

}  // namespace

// Retired experiments stay in this list, and methods below still read several of them, such as
// oldAltDiff and melodies. Of the curves, these four are the ones that Curve() can pick.
const ExperimentSet Variants::experiments{maxCandidatesLimit,
                                          repeatLast,
                                          hintsComeMoreRarely,
                                          prevChosenSize,
                                          levelCountLimit,
                                          lowerProb,
                                          lessMissing.Retired(),
                                          smaller,
                                          zigRatio,
                                          backUpMargin,
                                          movesPerHint.Retired(),
                                          secondsPerUndoneCell,
                                          melodies.Retired(),
                                          melodyChangesEvery,
                                          melodyResetsPos.Retired(),
                                          melodyAvoidsLastTwo,
                                          minTimeBetweenNotes,
                                          oldAltDiff.Retired(),
                                          curves[0],
                                          curves[1],
                                          curves[2],
                                          curves[3],
                                          noteVolume,
                                          preventChangesOnceFilled.Retired(),
                                          lessMissingWeighted.Retired(),
                                          useWeighted.Retired(),
                                          lessMissingNew,
                                          altDiff,
                                          stuckCheckUsesSolution.Retired()};

void Variants::Adjust()
{
    set_.ReduceRange(PreferLessMissingNew, 9, AbSettings::UserSet::OnlyNewUsers);
}

// --- levels -----------------------------------------------------------------------------------------

int Variants::DifficultyCurve() const
{
    int value = In(Curve());
    // Stored values from -1 to 4 give curve 0, 5 gives curve 1 and 10 gives curve 6. A value out
    // of range also falls back to curve 0.
    return Enforce::InRange(value, -1, Curve().count) ? std::max(0, value - (variantsOfCurve0 - 1)) : 0;
}

void Variants::SetDifficultyCurve(int curve)
{
    // The reverse of DifficultyCurve: curve 0 is stored as 4 and curve 1 as 5. An unchanged curve
    // is not written, so a player on curve 0 through a stored 2 keeps that 2.
    if (curve != DifficultyCurve() && Enforce::InRange(curve, 0, numCurves))
        set_.OverrideValue(Curve().index, curve + variantsOfCurve0 - 1);
}

int Variants::AltDiffN() const
{
    // A value of -1 in altDiff hands the choice to oldAltDiff, while 0 does not. With oldAltDiff
    // at 2, altDiff -1 gives 2, but altDiff 0 gives -1, the answer for no alternative.
    int value = In(altDiff) == -1 ? In(oldAltDiff) : In(altDiff);
    return Enforce::InRange(value, -1, 4) && value > 0 ? value : -1;
}

void Variants::SetAltDiff(int value)
{
    // Cleared first, because an altDiff of -1 would otherwise bring the old value back.
    set_.OverrideValue(OldAltDiff, -1);
    set_.OverrideValue(AltDiff, value);
}

std::optional<int> Variants::LevelCountLimit() const
{
    // ExtraHard has no limit, whatever value the player drew.
    return difficulty_ == Difficulty::ExtraHard ? std::nullopt : In(levelCountLimit);
}

FillLevelLoader::Options Variants::LoaderOptions() const
{
    return {.difficultyCurve = DifficultyCurve(),
            .difficulty = difficulty_,
            .limitLevelCount = LevelCountLimit(),
            .prevChosenSizeAbValue = In(prevChosenSize),
            .altDiffN = AltDiffN()};
}

LevelPreferences Variants::Preferences() const
{
    auto valueOf = [this](AbIndexes index) { return set_.GetAbSetting(index); };
    return {.maxCandidatesLimit = valueOf(MaxCandidatesLimit),
            .preferLowerProb = valueOf(PreferLowerProb),
            .preferLessMissing = valueOf(PreferLessMissing),
            .preferLessMissingNew = valueOf(PreferLessMissingNew),
            .preferSmaller = valueOf(PreferSmaller),
            .varyZigRatio = valueOf(VaryZigRatio),
            .preferLessMissingWeighted = valueOf(PreferLessMissingWeighted),
            .preferLessMissingUseWeighted = In(useWeighted)};
}

// --- playing ----------------------------------------------------------------------------------------

TouchRules Variants::Touch() const
{
    return {.backUpMargin = In(backUpMargin), .preventChangesOnceFilled = In(preventChangesOnceFilled)};
}

void Variants::SetHintEveryMaxAdd(bool on)
{
    set_.OverrideValue(HintEveryMaxAdd, on ? 2 : 0);
}

void Variants::SetUseNewStuckCheckAlways(bool on)
{
    set_.OverrideValue(UseNewStuckCheckAlways, on ? 2 : 0);
}

float Variants::SecondsPerUndoneCell(int count) const
{
    // Each cell gets quicker as the count grows, so a long undo doesn't drag. Ten cells divide the
    // base time by 1.25 and take 8 times the base in all; forty divide it by 2 and take 20 times.
    // The total stays below 40 times the base for any count.
    return In(secondsPerUndoneCell) / (float(count) * 0.025f + 1);
}

// --- sound ------------------------------------------------------------------------------------------

MelodyRules Variants::MelodyChoice() const
{
    return {.melodies = In(melodies),
            .changesEvery = In(melodyChangesEvery),
            .avoidLastTwo = In(melodyAvoidsLastTwo),
            .resetPos = In(melodyResetsPos)};
}

float Variants::MinTimeBetweenNotesAsSeconds() const
{
    // The stored value counts steps of 0.115 s, so 2 means 0.23 s.
    return 0.115f * In(minTimeBetweenNotes);
}

}  // namespace lumidor::fill
