#include "games/blocks/block_burst/model/variants.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::block_burst {
namespace {

// A table of factors or distances by variant. `unexpected` is logged for a variant beyond it.
struct Family {
    float unset;
    std::vector<float> byVariant;
    float fallback;
    const char* unexpected;  // {0}: the index, {1}: the variant
};

const Family twoWay{1,
                    {0.8f, 0.9f, 1, 1, 1, 1, 1, 1.1f, 1.2f, 1.3f, 1.4f, 1.5f},
                    1,
                    "GetTwoWayAdjustment() - Unexpected abVal for idx:{0} - {1}"};
const Family fineTwoWay{1,
                        {0.86f, 0.93f, 1, 1, 1, 1, 1.07f, 1.14f, 1.21f, 1.28f, 1.35f},
                        1,
                        "GetTwoWayAdjustmentFine() - Unexpected abVal for idx:{0} - {1}"};
const Family lowerTwoWay{1,
                         {0.73f, 0.76f, 0.83f, 0.91f, 1, 1, 1, 1.1f, 1.2f, 1.3f, 1.4f, 1.5f},
                         1,
                         "GetTwoWayAdjustmentLower() - Unexpected abVal for idx:{0} - {1}"};
const Family decrease{1,
                      {1, 1, 1, 1, 1, 1, 1, 0.95f, 0.9f, 0.85f, 0.8f},
                      1,
                      "GetDecreaseAdjustment() - Unexpected abVal for idx:{0} - {1}"};
const Family increase{1,
                      {1, 1, 1, 1, 1, 1, 1.08f, 1.16f, 1.24f, 1.32f, 1.4f},
                      1,
                      "GetIncreaseAdjustment() - Unexpected abVal for idx:{0} - {1}"};
const Family fineIncrease{1.03f,
                          {1, 1.03f, 1.03f, 1.03f, 1.03f, 1.06f, 1.12f, 1.18f, 1.24f, 1.3f, 1.36f, 1.42f},
                          1,
                          "GetIncreaseAdjustmentFine() - Unexpected abVal for idx:{0} - {1}"};
const Family bestProbLimit{
    1,
    {0.77f, 0.8f, 0.83f, 0.86f, 0.86f, 0.86f, 0.86f, 0.86f, 0.895f, 0.93f, 0.965f, 1, 1.035f, 1.07f, 1.14f},
    1,
    "Unexpected abVal for BestProbLimitNew:{1}"};
const Family startByDifficulty[] = {
    {1, {1, 1, 1, 1, 1}, 1, "BestProbStartNewDiffMul - Unexpected abVal:{1}"},
    {1, {1, 1, 0.95f, 0.9f, 0.85f}, 1, "BestProbStartNewDiffMul - Unexpected abVal:{1}"},
    {1, {1, 1, 0.9f, 0.8f, 0.7f}, 1, "BestProbStartNewDiffMul - Unexpected abVal:{1}"},
};
const Family oldLeniency{1.5f,
                         {1.5f, 1.5f, 1.5f, 1.5f, 1.5f, 1.35f, 1.2f, 1.05f, 0.9f},
                         1.5f,
                         "Unexpected GeneralLeniencyThreshold abVal: {1}"};
const Family leniency{0.9f,
                      {1.2f, 1.125f, 1.05f, 0.975f, 0.9f, 0.9f, 0.9f, 0.9f, 0.825f, 0.75f, 0.675f, 0.6f},
                      0.9f,
                      "Unexpected LessLeniencyGenerallyNEW abVal: {1}"};
const Family bottomOfBoard{
    10, {10, 10, 4.8f, 4.6f, 4.4f, 4.2f, 4}, 10, "Unexpected BottomOfBoardLeniencyThreshold abVal: {1}"};

// A row for each variant: Easy, Medium, Hard.
constexpr ScoreRange earlyGame[][3] = {
    {{500, 750}, {200, 400}, {0, 75}},    //
    {{500, 800}, {200, 430}, {0, 105}},   //
    {{500, 875}, {200, 460}, {0, 105}},   //
    {{500, 950}, {200, 500}, {0, 140}},   //
    {{590, 840}, {260, 460}, {35, 110}},  //
    {{620, 870}, {280, 480}, {45, 120}},  //
    {{650, 900}, {300, 500}, {55, 130}},  //
    {{590, 890}, {260, 490}, {35, 140}},  //
    {{620, 995}, {280, 540}, {45, 170}},  //
    {{650, 1100}, {300, 600}, {55, 195}},
};
constexpr ScoreRange lateGame[][3] = {
    {{2500, 3000}, {1500, 1750}, {1000, 1200}},  //
    {{2500, 3150}, {1500, 1850}, {1000, 1250}},  //
    {{2500, 3300}, {1500, 1950}, {1000, 1650}},  //
    {{2500, 3500}, {1500, 2100}, {1000, 1400}},  //
    {{2650, 2150}, {1650, 1900}, {1100, 1300}},  // Easy's upper bound is below its lower one on purpose
    {{2800, 3300}, {1750, 2000}, {1200, 1400}},  //
    {{3000, 3500}, {1850, 2100}, {1250, 1450}},  //
    {{2650, 3300}, {1650, 2000}, {1100, 1350}},  //
    {{2800, 3600}, {1750, 2200}, {1200, 1550}},  //
    {{3000, 4000}, {1850, 2450}, {1250, 1650}},
};
constexpr GroupDistribution distributions[][3] = {
    {{0.6f, 0.35f}, {0.4f, 0.34f}, {0.25f, 0.35f}},    //
    {{0.58f, 0.37f}, {0.38f, 0.34f}, {0.23f, 0.36f}},  //
    {{0.55f, 0.4f}, {0.36f, 0.34f}, {0.21f, 0.37f}},   //
    {{0.5f, 0.45f}, {0.34f, 0.34f}, {0.19f, 0.38f}},   //
    {{0.45f, 0.5f}, {0.32f, 0.34f}, {0.17f, 0.39f}},   //
    {{0.42f, 0.53f}, {0.3f, 0.34f}, {0.15f, 0.4f}},    //
    {{0.4f, 0.55f}, {0.28f, 0.34f}, {0.12f, 0.41f}},
};

constexpr std::pair<Ab, int> easyVariants[] = {
    {Ab::BestProbProgSpeed, 2},
    {Ab::FitProbProgSpeed, 2},
    {Ab::BestProbLimit, 7},
    {Ab::FitProbLimit, 7},
    {Ab::NumSetsToConsiderWhenABitCrowded, 8},
    {Ab::SmallPiecesOdds, 7},
};

// So many indices from `first` on may be set by hand, up to this variant.
constexpr struct {
    Ab first;
    int count, highest;
} settable[] = {
    {Ab::PowerButtonLayout, 1, 2},
    {Ab::HammerMode, 1, 1},
    {Ab::EarlyGameByDifficulty, 3, 4},
    {Ab::LateGameByDifficulty, 3, 4},
    {Ab::GroupDistributionByDifficulty, 3, 2},
    {Ab::BlockSelectionLogic, 1, 4},
    {Ab::PowerButtons, 1, 9},
    {Ab::GeneralLeniencyThreshold, 1, 8},
    {Ab::GeneralLeniencyThresholdNEW, 1, 11},
};

bool IsListed(int variant, std::size_t count)
{
    return variant >= 0 && variant < int(count);
}

float Read(const std::function<int(int)>& stored, Ab index, const Family& family)
{
    int variant = stored(int(index));
    if (variant == -1) return family.unset;
    if (IsListed(variant, family.byVariant.size())) return family.byVariant[variant];
    Enforce::Fail(Format(family.unexpected, int(index), variant));
    return family.fallback;
}

// `unsupported` is logged for a difficulty that the tables have no column for.
bool IsSupported(Difficulty difficulty, const char* unsupported)
{
    return Enforce::True(difficulty <= Difficulty::Hard, [&] { return Format(unsupported, difficulty); });
}

// The `usual` row stands in for an unset variant, and for one beyond the table.
auto EntryFor(auto& table, int variant, Difficulty difficulty, int usual, const char* unexpected)
{
    if (IsListed(variant, std::size(table))) return table[variant][int(difficulty)];
    if (variant != -1) Enforce::Fail(Format(unexpected, difficulty, variant));
    return table[usual][int(difficulty)];
}

}  // namespace

std::vector<int> AbValues::Ranges()
{
    return {3,  2,  10, 10, 10, 10, 10, 10, 7, 7, 7, 5, 10, 9, 7,  10, 10, 11,
            11, 11, 11, 15, 10, 11, 12, 15, 2, 4, 2, 5, 2,  2, 12, 18, 5,  15};
}

std::vector<int> AbValues::Deprecated()
{
    return {int(Ab::PowerButtonLayout),     int(Ab::HammerMode),       int(Ab::GeneralLeniencyThreshold),
            int(Ab::BestProbLimit),         int(Ab::BestProbStart),    int(Ab::AlternateSoundScaling),
            int(Ab::GiveFreeHintOnRestart), int(Ab::ForceShowTutorial)};
}

// The menu needs three of the values before the game has ever run, so they are drawn there and copied here.
void AbValues::Prepare(AbSettings& set)
{
    auto& menu = MinigameSettings::Instance();
    set.OverrideValue(Ab::PowerButtons, menu.BlockBurstPowerButtonsAbValue());
    set.OverrideValue(Ab::ExplainPowerButtonsInTutorial,
                      menu.BlockBurstExplainPowerButtonsInTutorialAbValue());
    set.OverrideValue(Ab::ForceShowTutorial, menu.ForceShowBlockBurstTutorialAbValue());
    set.ReduceRange(Ab::BestProbLimitNew, 14, AbSettings::UserSet::OnlyNewUsers);
    set.ReduceRange(Ab::GeneralLeniencyThresholdNEW, 4, 12, AbSettings::UserSet::OnlyNewUsers);
}

void AbValues::SetEasy(AbSettings& set)
{
    for (auto [index, variant] : easyVariants) set.OverrideValue(index, variant);
}

void AbValues::SetDefault(AbSettings& set)
{
    for (auto [index, variant] : easyVariants) set.OverrideValue(index, -1);
}

bool AbValues::SetVariant(AbSettings& set, AbIndex index, int variant)
{
    auto entry = std::ranges::find_if(
        settable, [&](auto& each) { return IsListed(index.value - int(each.first), each.count); });
    if (!Enforce::True(entry != std::end(settable)) || !Enforce::InRange(variant, -1, entry->highest + 1))
        return false;
    set.OverrideValue(index, variant);
    // The menu's value would replace this one at the next start.
    if (entry->first == Ab::PowerButtons)
        MinigameSettings::Instance().SetPowerButtonsAvailable(
            MinigameSettings::GetPowerButtonsAvailableForAbValue(variant));
    return true;
}

BlockSelectionLogic AbValues::BlockSelectionLogicABValue() const
{
    int variant = Get(Ab::BlockSelectionLogic);
    if (variant < -1) Enforce::Fail(Format("Unexpected value for BlockSelectionLogic abVal: {0}", variant));
    return variant == 0 ? BlockSelectionLogic::basic : BlockSelectionLogic::thandrel;
}

DifficultyParameters AbValues::GetGameDifficultyParameters(Difficulty difficulty) const
{
    using namespace BlocksConfigData;
    if (!hasSet_)
        return {GetGroupDistributionForDifficulty(difficulty),
                GetEarlyGameThreasholdsForDifficulty(difficulty),
                GetLateGameThreasholdsForDifficulty(difficulty)};
    return {GetGroupDistributionABForDifficulty(difficulty),
            GetRangeForEarlyGameCheckABForDifficulty(difficulty),
            GetRangeForLateGameCheckABForDifficulty(difficulty)};
}

GroupDistribution AbValues::GetGroupDistributionABForDifficulty(Difficulty difficulty) const
{
    if (!IsSupported(difficulty, "Unsupported Difficulty: {0}")) return {0.2f, 0.4f};
    return EntryFor(distributions, GetGroupDistributionABValueForDifficulty(difficulty), difficulty, 3,
                    "Unexpected abVal for GroupDistribution{0}AB: {1}");
}

ScoreRange AbValues::GetRangeForEarlyGameCheckABForDifficulty(Difficulty difficulty) const
{
    if (!IsSupported(difficulty, "Unsupported difficulty: {0}")) return {1000, 1500};
    return EntryFor(earlyGame, GetEarlyGameCheckABValueForDifficulty(difficulty), difficulty, 0,
                    "Unexpected value for RangeForEarlyGameCheck{0}AB: {1}");
}

ScoreRange AbValues::GetRangeForLateGameCheckABForDifficulty(Difficulty difficulty) const
{
    if (!IsSupported(difficulty, "Unsupported Difficulty {0}")) return {2500, 3000};
    return EntryFor(lateGame, GetLateGameCheckABValueForDifficulty(difficulty), difficulty, 0,
                    "Unexpected value for RangeForLateGameCheck{0}AB: {1}");
}

int AbValues::GetGroupDistributionABValueForDifficulty(Difficulty difficulty) const
{
    if (!IsSupported(difficulty, "Unsupported Difficulty {0}")) return -1;
    return Get(Ab::GroupDistributionByDifficulty, difficulty);
}

int AbValues::GetEarlyGameCheckABValueForDifficulty(Difficulty difficulty) const
{
    if (difficulty <= Difficulty::Hard) return Get(Ab::EarlyGameByDifficulty, difficulty);
    Log::Warning(Format("Unsuported Difficulty {0}", difficulty));
    return -1;
}

int AbValues::GetLateGameCheckABValueForDifficulty(Difficulty difficulty) const
{
    if (!IsSupported(difficulty, "Unsupported Difficulty {0}")) return -1;
    return Get(Ab::LateGameByDifficulty, difficulty);
}

DealTuning AbValues::Tuning(Difficulty difficulty) const
{
    auto read = [this](Ab index, const Family& family) { return Read(stored_, index, family); };
    return {
        .bestProbProgSpeed = read(Ab::BestProbProgSpeed, lowerTwoWay),
        .fitProbProgSpeed = read(Ab::FitProbProgSpeed, lowerTwoWay),
        .bestProbLimit = Get(Ab::BestProbLimitNew) == -1 ? read(Ab::BestProbLimit, fineTwoWay)
                                                         : read(Ab::BestProbLimitNew, bestProbLimit),
        .fitProbLimit = read(Ab::FitProbLimit, fineTwoWay),
        .bestProbStart = read(Ab::BestProbStart, decrease),
        .bestProbStartNew = Get(Ab::BestProbStartNew),
        .bestProbStartNewDiffMul =
            read(Ab::BestProbStartNewDiffMul, startByDifficulty[std::clamp(int(difficulty), 0, 2)]),
        .fitProbStart = read(Ab::FitProbStart, decrease),
        .bestProbPhase3Limit = Get(Ab::BestProbPhase3Limit),
        .avoidDupesOdds = read(Ab::AvoidDupesOdds, twoWay),
        .avoidDoubleDupesOddsInc = read(Ab::AvoidDoubleDupesOddsInc, increase),
        .numSetsToConsiderWhenABitCrowded = read(Ab::NumSetsToConsiderWhenABitCrowded, fineIncrease),
        .smallPiecesOdds = Get(Ab::SmallPiecesOdds),
        .applyReviveLogicToRefresh = Get(Ab::ApplyReviveLogicToRefresh) != 0,
    };
}

float AbValues::GeneralLeniencyThresholdValue() const
{
    if (Get(Ab::GeneralLeniencyThresholdNEW) == -1)
        return Read(stored_, Ab::GeneralLeniencyThreshold, oldLeniency);
    return Read(stored_, Ab::GeneralLeniencyThresholdNEW, leniency);
}

float AbValues::BottomOfBoardLeniencyThreshold() const
{
    return Read(stored_, Ab::BottomOfBoardLeniencyThreshold, bottomOfBoard);
}

PowerButtonsAvailable AbValues::PowerButtons() const
{
    return MinigameSettings::GetPowerButtonsAvailableForAbValue(Get(Ab::PowerButtons));
}

PowerButtonsLayout AbValues::PowerButtonLayoutAB() const
{
    int variant = Get(Ab::PowerButtonLayout);
    if (variant < -1 || variant > 2)
        Enforce::Fail(Format("Unsupported PowerButtonsLayout abVal:{0}", variant));
    return variant == 1 || variant == 2 ? PowerButtonsLayout::OnTop : PowerButtonsLayout::Nornal;
}

}  // namespace lumidor::block_burst
