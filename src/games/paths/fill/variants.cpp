#include "games/paths/fill/variants.h"

#include "models/by_variant.h"

namespace lumidor::fill {
namespace {

constexpr int variantsOfCurve0 = 5, numCurves = 25;

}  // namespace

const std::vector<int> Variants::counts = {4, 14, 3, 8,  9,  11, 14, 14, 15, 12, 5, 10, 9, 5, 2,
                                           2, 10, 3, 29, 29, 29, 29, 9,  5,  15, 2, 13, 4, 3};
const std::vector<int> Variants::deprecated = {PreferLessMissing,
                                               NumMovesPerHint,
                                               Melodies,
                                               MelodyResetPos,
                                               OldAltDiff,
                                               PreventChangesOnceFilled,
                                               PreferLessMissingWeighted,
                                               PreferLessMissingUseWeighted,
                                               UseNewStuckCheckAlways};

void Variants::Restrict()
{
    values_.ReduceRange(PreferLessMissingNew, 9, AbSettings::UserSet::OnlyNewUsers);
}

// --- levels -----------------------------------------------------------------------------------------

int Variants::DifficultyCurve() const
{
    int value = Get(CurveIndex());
    return Enforce::InRange(value, -1, counts[CurveIndex()]) ? std::max(0, value - (variantsOfCurve0 - 1))
                                                             : 0;
}

void Variants::SetDifficultyCurve(int curve)
{
    if (curve != DifficultyCurve() && Enforce::InRange(curve, 0, numCurves))
        values_.OverrideValue(CurveIndex(), curve + variantsOfCurve0 - 1);
}

int Variants::AltDiffN() const
{
    int value = values_.TryGetAbSetting(AltDiff).value_or(Get(OldAltDiff));
    return Enforce::InRange(value, -1, 4) && value > 0 ? value : -1;
}

void Variants::SetAltDiff(int value)
{
    values_.OverrideValue(OldAltDiff, -1);
    values_.OverrideValue(AltDiff, value);
}

std::optional<int> Variants::LevelCountLimit() const
{
    if (difficulty_ == Difficulty::ExtraHard) return {};
    return ByVariant<std::optional<int>>(Get(LevelCountLimitAbValue),
                                         {std::nullopt, 1300, 1200, 1100, 1000, 900, 800, 700, 600},
                                         std::nullopt, "Fill - Unexpected levelCountLimit abVal:{0}");
}

FillLevelLoader::Options Variants::LoaderOptions() const
{
    return {.difficultyCurve = DifficultyCurve(),
            .difficulty = difficulty_,
            .limitLevelCount = LevelCountLimit(),
            .prevChosenSizeAbValue = Get(PrevChosenSize),
            .altDiffN = AltDiffN()};
}

LevelPreferences Variants::Preferences() const
{
    return {.maxCandidatesLimit = Get(MaxCandidatesLimit),
            .preferLowerProb = Get(PreferLowerProb),
            .preferLessMissing = Get(PreferLessMissing),
            .preferLessMissingNew = Get(PreferLessMissingNew),
            .preferSmaller = Get(PreferSmaller),
            .varyZigRatio = Get(VaryZigRatio),
            .preferLessMissingWeighted = Get(PreferLessMissingWeighted),
            .preferLessMissingUseWeighted = Get(PreferLessMissingUseWeighted) == 1};
}

// --- playing ----------------------------------------------------------------------------------------

TouchRules Variants::Touch() const
{
    return {.backUpMargin = ByVariant(
                Get(TouchAvoidOverwrite),
                {0.26f, 0.28f, 0.30f, 0.33f, 0.36f, 0.38f, 0.38f, 0.39f, 0.40f, 0.41f, 0.43f, 0.45f}, 0.38f,
                "Unexpected abVal for TouchAvoidOverwrite:{0}"),
            .preventChangesOnceFilled = Get(PreventChangesOnceFilled) != 0};
}

void Variants::SetHintEveryMaxAdd(bool on)
{
    values_.OverrideValue(HintEveryMaxAdd, on ? 2 : 0);
}

void Variants::SetUseNewStuckCheckAlways(bool on)
{
    values_.OverrideValue(UseNewStuckCheckAlways, on ? 2 : 0);
}

int Variants::MovesPerHint() const
{
    int value = Get(NumMovesPerHint);
    return value == 4 ? 4 : value == 2 || value == 3 ? 3 : 2;
}

float Variants::SecondsPerUndoneCell(int count) const
{
    return ByVariant(Get(UndoForHintSpeed),
                     {0.22f, 0.21f, 0.2f, 0.2f, 0.19f, 0.18f, 0.17f, 0.16f, 0.15f, 0.14f}, 0.2f,
                     "Unexpected abVal for UndoForHintSpeed: {0}") /
           (float(count) * 0.025f + 1);
}

// --- sound ------------------------------------------------------------------------------------------

MelodyRules Variants::MelodyChoice() const
{
    return {.melodies = MelodiesOf(Get(Melodies)),
            .changesEvery = ByVariant(Get(MelodyChangesEvery), {1, 1, 2, 3, 4}, 1,
                                      "PickMelody() - unexpected abVal for melodyChangesEvery:{0}"),
            .avoidLastTwo = Get(MelodyAvoidLastTwo) != 0,
            .resetPos = Get(MelodyResetPos) == 1};
}

float Variants::MinTimeBetweenNotesAsSeconds() const
{
    return 0.115f * ByVariant<float>(Get(MinTimeBetweenNotes),
                                     {0.75f, 0.8f, 0.85f, 0.9f, 0.95f, 1, 1, 1, 1.05f, 1.1f}, 1,
                                     "Unexpected abVal for MinTimeBetweenNotes: {0}");
}

float Variants::Volume() const
{
    return ByVariant(Get(NoteVolume), {0.4f, 0.4333f, 0.4666f, 0.5f, 0.5f, 0.5f, 0.5333f, 0.5666f, 0.6f},
                     0.5f, "PlayPianoSound - unexpected abVal for NoteVolume: {0}");
}

}  // namespace lumidor::fill
