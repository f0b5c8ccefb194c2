#include "games/sorting/ring_sort/variants.h"

#include "games/sorting/ring_sort/level_loader.h"

namespace lumidor::ring_sort {
namespace {

constexpr int usualCurve = 12;

int GetDiffSettingFromAbValue(int value)
{
    return ByVariant(value, {0, 1, 2, 2, 2, 3, 4, 5, 6}, 2, "Unexpected value: {0}");
}

int DiffSettingToAbValue(int setting)
{
    return ByVariant(setting, {0, 1, 3, 5, 6}, 3, "Unexpected diffSetting value: {0}");
}

}  // namespace

void AbValues::DoAbSettingsInit()
{
    struct Range {
        Ab index;
        int min, maxExclusive;
    };
    constexpr Range ofNewUsers[] = {{Ab::PreferVaryingNpb, 3, 10},     {Ab::PreferLessNcwt, 4, 15},
                                    {Ab::PreferVaryingNumNuts, 4, 11}, {Ab::PreferLessNpbWeights, 0, 7},
                                    {Ab::UnlockAtBottom, 0, 2},        {Ab::Shuffle, 0, 4}};
    set_.EnsureAbSettingSet(Ab::UndoForHintWait);
    for (auto [index, min, maxExclusive] : ofNewUsers)
        set_.ReduceRange(index, min, maxExclusive, AbSettings::UserSet::OnlyNewUsers);
}

// --- the difficulty curve -----------------------------------------------------------------------------

int AbValues::IndexByDifficulty(Ab ofEasy) const
{
    return int(ofEasy) + std::min(int(difficulty_), 3);
}

int AbValues::DiffStart() const
{
    auto& ab = *this;
    if (difficulty_ == Difficulty::Easy && ab[Ab::DiffStartEasyNew] >= 0)
        return GetDiffSettingFromAbValue(ab[Ab::DiffStartEasyNew]);
    int older = GetDiffSettingFromAbValue(ab[IndexByDifficulty(Ab::DiffStart)]);
    if (difficulty_ != Difficulty::Medium) return older;
    return ByVariant(ab[Ab::DiffStartMediumNew], {2, 3, 4, 4, 4, 4, 5, 6}, older,
                     "Unexpected abVal for DiffStartMediumNEW: {0}");
}

int AbValues::DiffInitialIncrease() const
{
    return GetDiffSettingFromAbValue((*this)[IndexByDifficulty(Ab::DiffInitialIncrease)]);
}

int AbValues::DifficultyCurve() const
{
    int curve = DiffStart() * 5 + DiffInitialIncrease();
    return Enforce::InRange(curve, 0, RingSortLevelLoader::numCurves) ? curve : usualCurve;
}

void AbValues::SetDiffStart(int setting)
{
    Set(IndexByDifficulty(Ab::DiffStart), DiffSettingToAbValue(setting));
}

void AbValues::SetDiffInitialIncrease(int setting)
{
    Set(IndexByDifficulty(Ab::DiffInitialIncrease), DiffSettingToAbValue(setting));
}

std::optional<int> AbValues::LevelCountLimit() const
{
    if (difficulty_ == Difficulty::ExtraHard)
        return -ByVariant((*this)[Ab::LevelCountLimitExtraHard],
                          {50, 100, 150, 200, 250, 250, 300, 350, 400, 450, 500, 600}, 250,
                          "Unexpected abVal for LevelLimitXHard:{0}");
    return ByVariant<std::optional<int>>((*this)[Ab::LevelCountLimit], {{}, {}, {}, {}, {}, 1100, 1000, 900},
                                         {}, "Unexpected abVal for LevelLimitEasyMediumHard:{0}");
}

int AbValues::CycleAmount() const
{
    if (difficulty_ == Difficulty::ExtraHard)
        return ByVariant((*this)[Ab::CycleAmountExtraHard], {300, 350, 350, 350, 400, 450, 500}, 350,
                         "Unexpected abVal for CycleAmountXHard:{0}");
    return ByVariant((*this)[Ab::CycleAmount], {300, 350, 350, 350, 350, 400}, 350,
                     "Unexpected abVal for CycleAmount:{0}");
}

LevelPreferences AbValues::PreferredLevels() const
{
    auto& ab = *this;
    auto below = [&](Ab index, int limit) { return ab[index] < limit ? ab[index] : -1; };
    return {.preferSmallerPuzzlesMore = below(Ab::PreferSmallerPuzzlesMore, 12),
            .preferLessMoves = below(Ab::PreferLessMoves, 9),
            .preferLessOneEmpty = below(Ab::PreferLessOneEmpty, 13),
            .preferLessNpb = ab[Ab::PreferLessNpb],
            .preferLessNpbWeights = ab[Ab::PreferLessNpbWeights],
            .preferVaryingNpb = ab[Ab::PreferVaryingNpb],
            .preferVaryingNumNuts = ab[Ab::PreferVaryingNumNuts],
            .preferMoreNpb4 = ab[Ab::PreferMoreNpb4],
            .preferMoreNpb4New = ab[Ab::PreferMoreNpb4NEW],
            .preferLessNpb6 = ab[Ab::PreferLessNpb6],
            .preferLessNcwt = ab[Ab::PreferLessNcwt],
            .preferLargerLimit = ab[Ab::PreferLargerLimit],
            .hiddenLevelsDiffFactor = ab[Ab::HiddenLevelsDiffFactor],
            .sizeLimitN = ab[Ab::SizeLimitN],
            .sizeLimitTotal = ab[Ab::SizeLimitTotal],
            .sizeLimitEarly = ab[Ab::SizeLimitEarly],
            .maxCandidatesLimit = ab[Ab::MaxCandidatesLimit]};
}

// --- playing ------------------------------------------------------------------------------------------

std::optional<float> AbValues::ChanceOfOpenRows(float levelDifficulty) const
{
    constexpr float easyBelow = 80, hardAbove = 300;
    int variant = (*this)[Ab::HiddenLevelsNumHidden];
    if (variant < 7) return {};
    float chance =
        ByVariant(variant, {0.f, 0.f, 0.f, 0.f, 0.f, 0.f, 0.f, .17f, .28f, .39f, .5f, .61f, .72f, .83f, .87f},
                  0.f, "Unexpected abVal for HiddenLevelsNumHidden: {0}");
    float adjustment = ByVariant((*this)[Ab::NumHiddenDiffAdj] - 4, {.025f, .05f, .075f, .1f}, 0.f);
    if (levelDifficulty < easyBelow) return chance - adjustment;
    return levelDifficulty > hardAbove ? chance + adjustment : chance;
}

float AbValues::TouchLeniency() const
{
    return ByVariant((*this)[Ab::TouchLeniency], {1.f, 1.f, 1.f, 1.01f, 1.02f, 1.03f, 1.04f, 1.05f}, 1.f,
                     "Unexpected value for touchLeniency: {0}");
}

SoundTuning AbValues::Sounds() const
{
    auto& ab = *this;
    bool alt = ab[Ab::AltSpinSound] == -1 || ab[Ab::AltSpinSound] == 4;
    return {.AltSpinSound = alt,
            .SpinPitchAdj = ByVariant(ab[Ab::SpinPitchAdj] - 4, {.05f, .1f}, 0.f) + (alt ? 0 : .1f),
            .SpinVolAdj = ByVariant(ab[Ab::SpinVolAdj] - 3, {1.05f, 1.1f}, 1.f),
            .FillVolAdj = ByVariant(ab[Ab::FillVolAdj] - 2, {.95f, .9f, .85f}, 1.f)};
}

sorting::Behaviour AbValues::Behaviour() const
{
    auto& ab = *this;
    float undoForHintWait = ByVariant(ab[Ab::UndoForHintWait], {0.f, .35f, .4f, .45f, .5f}, 0.f);
    return {.difficultyCurve = DifficultyCurve(),
            .usePennickColors = ab[Ab::AltColors] == 0,
            .toastsConsiderLevel = ab[Ab::ToastsConsiderLevel] != 0,
            .showUnlockConfirmation = !UnlockAtBottom(),
            .levelCompleteHaptics = {1.1f, 1.95f, 2.15f},
            .inBetweenAdsDelay = 3.9f,
            .hintFrequency = ab[Ab::HintFrequency],
            .spinWhileUndoingForHint = ab[Ab::SpinWhileUndoingForHint] != 0,
            .undoForHintWait = undoForHintWait,
            .hidesToastBeforeHintWait = undoForHintWait > 0};
}

}  // namespace lumidor::ring_sort
