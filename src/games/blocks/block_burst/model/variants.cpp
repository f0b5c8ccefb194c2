/*
 * Holds the tables that turn stored A/B variants into values for dealing, dragging, powers and
 * sound, and the methods that look them up. An experiment joins an index, a fallback and, mostly,
 * a table with one value for each variant. A Variants object only points at the stored numbers and
 * reads them on each call, so a change in them shows at the next one. Adjust, SetEasy, SetDefault
 * and SetVariant write to a set instead.
 */
#include "games/blocks/block_burst/model/variants.h"

#include <algorithm>

namespace lumidor::block_burst {
namespace {

// --- dealing ---
constexpr auto basic = BlockSelectionLogic::basic, thandrel = BlockSelectionLogic::thandrel;
// Variant 0 alone is the basic dealer. The fallback is thandrel, so it differs from variant 0.
constexpr Experiment selectionLogic{AbIndexes::BlockSelectionLogic,
                                    thandrel,
                                    {basic, thandrel, thandrel, thandrel, thandrel},
                                    "Unexpected value for BlockSelectionLogic abVal: {0}"};

// Easy, Medium and Hard.
constexpr ScoreRange earlyEasy[] = {{500, 750}, {500, 800}, {500, 875}, {500, 950}, {590, 840},
                                    {620, 870}, {650, 900}, {590, 890}, {620, 995}, {650, 1100}};
// The position in a table is the stored variant. Here 0 to 3 keep the lower bound at 200 and raise
// the upper one from 400 to 500, while 4 to 9 start at 260 or more.
constexpr ScoreRange earlyMedium[] = {{200, 400}, {200, 430}, {200, 460}, {200, 500}, {260, 460},
                                      {280, 480}, {300, 500}, {260, 490}, {280, 540}, {300, 600}};
constexpr ScoreRange earlyHard[] = {{0, 75},   {0, 105},  {0, 105},  {0, 140},  {35, 110},
                                    {45, 120}, {55, 130}, {35, 140}, {45, 170}, {55, 195}};
// In the order of Difficulty, because ForDifficulty uses its number as the position. Each
// difficulty has an A/B index of its own, so Easy may be on variant 3 while Hard is on 7.
constexpr Experiment<ScoreRange, 10> earlyGame[] = {{AbIndexes::EarlyGameEasy, earlyEasy[0], earlyEasy},
                                                    {AbIndexes::EarlyGameMedium, earlyMedium[0], earlyMedium},
                                                    {AbIndexes::EarlyGameHard, earlyHard[0], earlyHard}};

// The fifth upper bound of Easy is below its lower one on purpose.
constexpr ScoreRange lateEasy[] = {{2500, 3000}, {2500, 3150}, {2500, 3300}, {2500, 3500}, {2650, 2150},
                                   {2800, 3300}, {3000, 3500}, {2650, 3300}, {2800, 3600}, {3000, 4000}};
constexpr ScoreRange lateMedium[] = {{1500, 1750}, {1500, 1850}, {1500, 1950}, {1500, 2100}, {1650, 1900},
                                     {1750, 2000}, {1850, 2100}, {1650, 2000}, {1750, 2200}, {1850, 2450}};
constexpr ScoreRange lateHard[] = {{1000, 1200}, {1000, 1250}, {1000, 1650}, {1000, 1400}, {1100, 1300},
                                   {1200, 1400}, {1250, 1450}, {1100, 1350}, {1200, 1550}, {1250, 1650}};
constexpr Experiment<ScoreRange, 10> lateGame[] = {{AbIndexes::LateGameEasy, lateEasy[0], lateEasy},
                                                   {AbIndexes::LateGameMedium, lateMedium[0], lateMedium},
                                                   {AbIndexes::LateGameHard, lateHard[0], lateHard}};

constexpr GroupDistribution groupsEasy[] = {{0.6f, 0.35f}, {0.58f, 0.37f}, {0.55f, 0.4f}, {0.5f, 0.45f},
                                            {0.45f, 0.5f}, {0.42f, 0.53f}, {0.4f, 0.55f}};
constexpr GroupDistribution groupsMedium[] = {{0.4f, 0.34f},  {0.38f, 0.34f}, {0.36f, 0.34f}, {0.34f, 0.34f},
                                              {0.32f, 0.34f}, {0.3f, 0.34f},  {0.28f, 0.34f}};
constexpr GroupDistribution groupsHard[] = {{0.25f, 0.35f}, {0.23f, 0.36f}, {0.21f, 0.37f}, {0.19f, 0.38f},
                                            {0.17f, 0.39f}, {0.15f, 0.4f},  {0.12f, 0.41f}};
// The fallback is the middle one of seven variants, not the first as in the score ranges.
constexpr Experiment<GroupDistribution, 7> groupDistribution[] = {
    {AbIndexes::GroupDistributionEasy, groupsEasy[3], groupsEasy},
    {AbIndexes::GroupDistributionMedium, groupsMedium[3], groupsMedium},
    {AbIndexes::GroupDistributionHard, groupsHard[3], groupsHard}};

// Factors around 1. Some of these tables serve two experiments, as lowerTwoWay does for both
// speeds, so an edit reaches both. The length of a table is also the number of variants.
constexpr float twoWay[] = {0.8, 0.9, 1, 1, 1, 1, 1, 1.1, 1.2, 1.3};
constexpr float fineTwoWay[] = {0.86, 0.93, 1, 1, 1, 1, 1.07, 1.14, 1.21, 1.28, 1.35};
constexpr float lowerTwoWay[] = {0.73, 0.76, 0.83, 0.91, 1, 1, 1, 1.1, 1.2, 1.3};
constexpr float decrease[] = {1, 1, 1, 1, 1, 1, 1, 0.95, 0.9, 0.85, 0.8};
constexpr float increase[] = {1, 1, 1, 1, 1, 1, 1.08, 1.16, 1.24, 1.32, 1.4};
constexpr float fineIncrease[] = {1, 1.03, 1.03, 1.03, 1.03, 1.06, 1.12, 1.18, 1.24, 1.3, 1.36, 1.42};

constexpr Experiment bestProbProgSpeed{AbIndexes::BestProbProgSpeed, 1.f, lowerTwoWay,
                                       "GetTwoWayAdjustmentLower() - Unexpected abVal for idx:{1} - {0}"};
constexpr Experiment fitProbProgSpeed{AbIndexes::FitProbProgSpeed, 1.f, lowerTwoWay,
                                      "GetTwoWayAdjustmentLower() - Unexpected abVal for idx:{1} - {0}"};
// Tuning reads this one only while BestProbLimitNew is unset.
constexpr Experiment bestProbLimit{AbIndexes::BestProbLimit, 1.f, fineTwoWay,
                                   "GetTwoWayAdjustmentFine() - Unexpected abVal for idx:{1} - {0}"};
// Eleven of the 15 variants lie below 1; variant 11 is 1, and 12 to 14 go up to 1.14.
constexpr Experiment<float, 15> bestProbLimitNew{
    AbIndexes::BestProbLimitNew,
    1,
    {0.77, 0.8, 0.83, 0.86, 0.86, 0.86, 0.86, 0.86, 0.895, 0.93, 0.965, 1, 1.035, 1.07, 1.14},
    "Unexpected abVal for BestProbLimitNew:{0}"};
constexpr Experiment fitProbLimit{AbIndexes::FitProbLimit, 1.f, fineTwoWay,
                                  "GetTwoWayAdjustmentFine() - Unexpected abVal for idx:{1} - {0}"};
constexpr Experiment bestProbStart{AbIndexes::BestProbStart, 1.f, decrease,
                                   "GetDecreaseAdjustment() - Unexpected abVal for idx:{1} - {0}"};
constexpr Experiment fitProbStart{AbIndexes::FitProbStart, 1.f, decrease,
                                  "GetDecreaseAdjustment() - Unexpected abVal for idx:{1} - {0}"};
// Three tables behind one index, one for each difficulty: the same stored variant 4 means 1 for
// Easy, 0.85 for Medium and 0.7 for Hard.
constexpr Experiment<float, 5> bestProbStartNewDiffMul[] = {
    {AbIndexes::BestProbStartNewDiffMul, 1, {1, 1, 1, 1, 1}},
    {AbIndexes::BestProbStartNewDiffMul, 1, {1, 1, 0.95, 0.9, 0.85}},
    {AbIndexes::BestProbStartNewDiffMul, 1, {1, 1, 0.9, 0.8, 0.7}}};
constexpr Experiment avoidDupesOdds{AbIndexes::AvoidDupesOdds, 1.f, twoWay,
                                    "GetTwoWayAdjustment() - Unexpected abVal for idx:{1} - {0}"};
constexpr Experiment avoidDoubleDupesOddsInc{AbIndexes::AvoidDoubleDupesOddsInc, 1.f, increase,
                                             "GetIncreaseAdjustment() - Unexpected abVal for idx:{1} - {0}"};
// The fallback is 1.03, not the 1 of variant 0. MinSets treats 1 or less as off, so with the
// fallback a crowded board does get more sets.
constexpr Experiment numSetsWhenABitCrowded{
    AbIndexes::NumSetsToConsiderWhenABitCrowded, 1.03f, fineIncrease,
    "GetIncreaseAdjustmentFine() - Unexpected abVal for idx:{1} - {0}"};
constexpr Experiment applyReviveLogicToRefresh{AbIndexes::ApplyReviveLogicToRefresh, true, {false, true}};
constexpr NumberExperiment bestProbStartNew{AbIndexes::BestProbStartNew, 18},
    bestProbPhase3Limit{AbIndexes::BestProbPhase3Limit, 15}, smallPiecesOdds{AbIndexes::SmallPiecesOdds, 15};

// --- dragging ---
constexpr Experiment<float, 9> oldLeniency{AbIndexes::GeneralLeniencyThreshold,
                                           1.5,
                                           {1.5, 1.5, 1.5, 1.5, 1.5, 1.35, 1.2, 1.05, 0.9},
                                           "Unexpected GeneralLeniencyThreshold abVal: {0}"};
constexpr Experiment<float, 12> leniency{
    AbIndexes::GeneralLeniencyThresholdNEW,
    0.9,
    {1.2, 1.125, 1.05, 0.975, 0.9, 0.9, 0.9, 0.9, 0.825, 0.75, 0.675, 0.6},
    "Unexpected LessLeniencyGenerallyNEW abVal: {0}"};
// The board reaches 4 squares below its centre. A limit of 10, as in variants 0 and 1, therefore
// lies far below the edge, while the 4 of variant 6 is the edge itself.
constexpr Experiment<float, 7> bottomOfBoard{AbIndexes::BottomOfBoardLeniencyThreshold,
                                             10,
                                             {10, 10, 4.8, 4.6, 4.4, 4.2, 4},
                                             "Unexpected BottomOfBoardLeniencyThreshold abVal: {0}"};

// --- powers and sound ---
constexpr auto below = PowerButtonsLayout::Nornal, onTop = PowerButtonsLayout::OnTop;
constexpr Experiment buttonLayout{
    AbIndexes::PowerButtonLayout, below, {below, onTop, onTop}, "Unsupported PowerButtonsLayout abVal:{0}"};
constexpr Experiment hammerMode{
    AbIndexes::HammerMode, HammerMode::singleSquare, {HammerMode::singleSquare, HammerMode::color}};
// There is no table: the number of the variant itself goes to MinigameSettings, which turns it
// into buttons.
constexpr NumberExperiment powerButtons{AbIndexes::PowerButtons, 10};
constexpr Experiment useAllBlockOnHint{AbIndexes::UseAllBlockOnHint, true, {false, true, true, true}};
constexpr Experiment giveFreeHintOnRestart{AbIndexes::GiveFreeHintOnRestart, true, {false, true}};
constexpr Experiment alternateSoundScaling{AbIndexes::AlternateSoundScaling, false, {false, true}};

// SetEasy and SetDefault both walk this list, so an index added here is also unset again. The
// speeds become 0.83, the limits 1.14 and the factor for crowded boards 1.24. The 7 for
// BestProbLimit counts only while BestProbLimitNew is unset.
constexpr std::pair<AbIndexes, int> easyVariants[] = {
    {AbIndexes::BestProbProgSpeed, 2},
    {AbIndexes::FitProbProgSpeed, 2},
    {AbIndexes::BestProbLimit, 7},
    {AbIndexes::FitProbLimit, 7},
    {AbIndexes::NumSetsToConsiderWhenABitCrowded, 8},
    {AbIndexes::SmallPiecesOdds, 7},
};

// So many indices from `first` on may be set by hand, up to this variant.
constexpr struct {
    // With a count of 3 an entry covers Easy, Medium and Hard, which works because AbIndexes lists
    // them one after another. The highest variant may lie below the end of the table: the score
    // ranges have variants up to 9, but 4 is the limit here.
    AbIndexes first;
    int count, highest;
} settable[] = {
    {AbIndexes::PowerButtonLayout, 1, 2},
    {AbIndexes::HammerMode, 1, 1},
    {AbIndexes::EarlyGameEasy, 3, 4},
    {AbIndexes::LateGameEasy, 3, 4},
    {AbIndexes::GroupDistributionEasy, 3, 2},
    {AbIndexes::BlockSelectionLogic, 1, 4},
    {AbIndexes::PowerButtons, 1, 9},
    {AbIndexes::GeneralLeniencyThreshold, 1, 8},
    {AbIndexes::GeneralLeniencyThresholdNEW, 1, 11},
};

bool IsSupported(Difficulty difficulty, const char* caller)
{
    if (difficulty <= Difficulty::Hard) return true;
    Enforce::Fail(Format("Unsupported difficulty: {0}", difficulty), caller);
    return false;
}

// The type comes from the experiments alone: type_identity_t keeps `beyond` out of the deduction,
// so callers can pass a braced pair. The default for `caller` is evaluated where ForDifficulty is
// called, so an error names the public method.
template<class T, std::size_t count>
T ForDifficulty(const Experiment<T, count> (&experiments)[3], std::span<const int> values,
                Difficulty difficulty, std::type_identity_t<T> beyond,
                const char* caller = __builtin_FUNCTION())
{
    // The check comes first, since a difficulty beyond Hard would index past the three
    // experiments.
    return IsSupported(difficulty, caller) ? experiments[int(difficulty)].In(values, caller) : beyond;
}

// Gives the raw number, without a fallback: -1 may mean an unset variant as well as an unsupported
// difficulty.
int StoredFor(auto& experiments, std::span<const int> values, Difficulty difficulty,
              const char* caller = __builtin_FUNCTION())
{
    return IsSupported(difficulty, caller) ? experiments[int(difficulty)].index.In(values) : -1;
}

}  // namespace

// One entry for each AbIndexes value, in the order of the enum. Retired ones keep their place, and
// some, such as oldLeniency, are still read below. Of bestProbStartNewDiffMul only the first is
// listed, because the three share one index.
const ExperimentSet Variants::experiments{
    buttonLayout.Retired(),
    hammerMode.Retired(),
    earlyGame[0],
    earlyGame[1],
    earlyGame[2],
    lateGame[0],
    lateGame[1],
    lateGame[2],
    groupDistribution[0],
    groupDistribution[1],
    groupDistribution[2],
    selectionLogic,
    powerButtons,
    oldLeniency.Retired(),
    bottomOfBoard,
    bestProbProgSpeed,
    fitProbProgSpeed,
    bestProbLimit.Retired(),
    fitProbLimit,
    bestProbStart.Retired(),
    fitProbStart,
    bestProbPhase3Limit,
    avoidDupesOdds,
    avoidDoubleDupesOddsInc,
    numSetsWhenABitCrowded,
    smallPiecesOdds,
    applyReviveLogicToRefresh,
    useAllBlockOnHint,
    alternateSoundScaling.Retired(),
    NumberExperiment{AbIndexes::ExplainPowerButtonsInTutorial, 5},
    giveFreeHintOnRestart.Retired(),
    NumberExperiment{AbIndexes::ForceShowTutorial, 2}.Retired(),
    leniency,
    bestProbStartNew,
    bestProbStartNewDiffMul[0],
    bestProbLimitNew,
};

// The menu needs three of the values before the game has ever run, so they are drawn there and copied here.
void Variants::Adjust(AbSettings& set)
{
    auto& menu = MinigameSettings::Instance();
    set.OverrideValue(AbIndexes::PowerButtons, menu.BlockBurstPowerButtonsAbValue());
    set.OverrideValue(AbIndexes::ExplainPowerButtonsInTutorial,
                      menu.BlockBurstExplainPowerButtonsInTutorialAbValue());
    set.OverrideValue(AbIndexes::ForceShowTutorial, menu.ForceShowBlockBurstTutorialAbValue());
    set.ReduceRange(AbIndexes::BestProbLimitNew, 14, AbSettings::UserSet::OnlyNewUsers);
    // In the leniency table, variants 4 to 11 are the ones of 0.9 and less.
    set.ReduceRange(AbIndexes::GeneralLeniencyThresholdNEW, 4, 12, AbSettings::UserSet::OnlyNewUsers);
}

void Variants::SetEasy(AbSettings& set)
{
    for (auto [index, variant] : easyVariants) set.OverrideValue(index, variant);
}

// Unsets the variants; values that were there before SetEasy do not come back.
void Variants::SetDefault(AbSettings& set)
{
    for (auto [index, variant] : easyVariants) set.OverrideValue(index, -1);
}

bool Variants::SetVariant(AbSettings& set, ExperimentIndex index, int variant)
{
    // An index matches from first to first + count - 1: LateGameHard, two after LateGameEasy,
    // falls under that entry.
    auto entry = std::ranges::find_if(settable, [&](auto& each) {
        return index.value >= int(each.first) && index.value < int(each.first) + each.count;
    });
    // The first test keeps the second from reading an entry that was not found. A variant of -1 is
    // allowed and unsets the value.
    if (!Enforce::True(entry != std::end(settable)) || !Enforce::InRange(variant, -1, entry->highest + 1))
        return false;
    set.OverrideValue(index, variant);
    // The menu's value would replace this one at the next start.
    if (entry->first == AbIndexes::PowerButtons)
        MinigameSettings::Instance().SetPowerButtonsAvailable(
            MinigameSettings::GetPowerButtonsAvailableForAbValue(variant));
    return true;
}

// --- dealing ------------------------------------------------------------------------------------------

BlockSelectionLogic Variants::BlockSelectionLogicABValue() const
{
    return selectionLogic.In(Values());
}

DifficultyParameters Variants::GetGameDifficultyParameters(Difficulty difficulty) const
{
    using namespace BlocksConfigData;
    // Asks whether there is a set at all, not whether variants are unset. With a set, even an
    // unset variant goes through the experiments; without one, the values come from
    // BlocksConfigData.
    if (!values_)
        return {GetGroupDistributionForDifficulty(difficulty),
                GetEarlyGameThreasholdsForDifficulty(difficulty),
                GetLateGameThreasholdsForDifficulty(difficulty)};
    return {GetGroupDistributionABForDifficulty(difficulty),
            GetRangeForEarlyGameCheckABForDifficulty(difficulty),
            GetRangeForLateGameCheckABForDifficulty(difficulty)};
}

GroupDistribution Variants::GetGroupDistributionABForDifficulty(Difficulty difficulty) const
{
    // The last pair is for a difficulty beyond Hard and comes from no table, as in the next two
    // methods.
    return ForDifficulty(groupDistribution, Values(), difficulty, {0.2f, 0.4f});
}

ScoreRange Variants::GetRangeForEarlyGameCheckABForDifficulty(Difficulty difficulty) const
{
    return ForDifficulty(earlyGame, Values(), difficulty, {1000, 1500});
}

ScoreRange Variants::GetRangeForLateGameCheckABForDifficulty(Difficulty difficulty) const
{
    return ForDifficulty(lateGame, Values(), difficulty, {2500, 3000});
}

int Variants::GetGroupDistributionABValueForDifficulty(Difficulty difficulty) const
{
    return StoredFor(groupDistribution, Values(), difficulty);
}

int Variants::GetEarlyGameCheckABValueForDifficulty(Difficulty difficulty) const
{
    return StoredFor(earlyGame, Values(), difficulty);
}

int Variants::GetLateGameCheckABValueForDifficulty(Difficulty difficulty) const
{
    return StoredFor(lateGame, Values(), difficulty);
}

// Of all these values only bestProbStartNewDiffMul depends on the difficulty. One past Hard is
// clamped to Hard there, without the error that ForDifficulty logs.
DealTuning Variants::Tuning(Difficulty difficulty) const
{
    auto values = Values();
    // The new index wins as soon as it is set: its variant 0 gives 0.77, whatever BestProbLimit
    // holds. While it is unset, variant 7 of BestProbLimit gives 1.14.
    bool hasNewLimit = bestProbLimitNew.index.In(values) != -1;
    return {
        .bestProbProgSpeed = bestProbProgSpeed.In(values),
        .fitProbProgSpeed = fitProbProgSpeed.In(values),
        .bestProbLimit = hasNewLimit ? bestProbLimitNew.In(values) : bestProbLimit.In(values),
        .fitProbLimit = fitProbLimit.In(values),
        .bestProbStart = bestProbStart.In(values),
        .bestProbStartNew = bestProbStartNew.In(values),
        .bestProbStartNewDiffMul = bestProbStartNewDiffMul[std::clamp(int(difficulty), 0, 2)].In(values),
        .fitProbStart = fitProbStart.In(values),
        .bestProbPhase3Limit = bestProbPhase3Limit.In(values),
        .avoidDupesOdds = avoidDupesOdds.In(values),
        .avoidDoubleDupesOddsInc = avoidDoubleDupesOddsInc.In(values),
        .numSetsToConsiderWhenABitCrowded = numSetsWhenABitCrowded.In(values),
        .smallPiecesOdds = smallPiecesOdds.In(values),
        .applyReviveLogicToRefresh = applyReviveLogicToRefresh.In(values),
    };
}

// --- playing ------------------------------------------------------------------------------------------

float Variants::GeneralLeniencyThresholdValue() const
{
    // The older table serves until the new index is set. With both unset the result is therefore
    // the old fallback of 1.5, not the new one of 0.9.
    return leniency.index.In(Values()) == -1 ? oldLeniency.In(Values()) : leniency.In(Values());
}

float Variants::BottomOfBoardLeniencyThreshold() const
{
    return bottomOfBoard.In(Values());
}

PowerButtonsAvailable Variants::PowerButtons() const
{
    return MinigameSettings::GetPowerButtonsAvailableForAbValue(powerButtons.In(Values()));
}

PowerButtonsLayout Variants::PowerButtonLayoutAB() const
{
    return buttonLayout.In(Values());
}

HammerMode Variants::HammerModeAB() const
{
    return hammerMode.In(Values());
}

bool Variants::UseAllBlockOnHint() const
{
    return useAllBlockOnHint.In(Values());
}

bool Variants::GiveFreeHintOnRestart() const
{
    // Variant 0 turns it off. The fallback is on, unlike that of AlternateSoundScaling.
    return giveFreeHintOnRestart.In(Values());
}

bool Variants::AlternateSoundScaling() const
{
    return alternateSoundScaling.In(Values());
}

}  // namespace lumidor::block_burst
