// The game's A/B values, and what each variant means. A variant is -1 while it is unset.
#pragma once
#include <span>
#include <vector>

#include "games/blocks/block_burst/model/basic_generator.h"
#include "games/blocks/block_burst/search/deal_odds.h"
#include "models/experiment.h"
#include "models/minigame_settings.h"

namespace lumidor::block_burst {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, PowerButtonLayout, HammerMode, EarlyGameEasy, EarlyGameMedium, EarlyGameHard,
             LateGameEasy, LateGameMedium, LateGameHard, GroupDistributionEasy, GroupDistributionMedium,
             GroupDistributionHard, BlockSelectionLogic, PowerButtons, GeneralLeniencyThreshold,
             BottomOfBoardLeniencyThreshold, BestProbProgSpeed, FitProbProgSpeed, BestProbLimit, FitProbLimit,
             BestProbStart, FitProbStart, BestProbPhase3Limit, AvoidDupesOdds, AvoidDoubleDupesOddsInc,
             NumSetsToConsiderWhenABitCrowded, SmallPiecesOdds, ApplyReviveLogicToRefresh, UseAllBlockOnHint,
             AlternateSoundScaling, ExplainPowerButtonsInTutorial, GiveFreeHintOnRestart, ForceShowTutorial,
             GeneralLeniencyThresholdNEW, BestProbStartNew, BestProbStartNewDiffMul, BestProbLimitNew);

enum class PowerButtonsLayout { Nornal, OnTop };
enum class HammerMode { singleSquare, color };
enum class BlockSelectionLogic { basic, thandrel };  // the second one searches

class Variants {
public:
    static const ExperimentSet experiments;
    static void Adjust(AbSettings& set);  // once it is made from them
    // For developers: the values of an easy dealer, and the unset ones.
    static void SetEasy(AbSettings& set);
    static void SetDefault(AbSettings& set);
    // One of the A/B values for buttons, dealers and leniency. False, with an error, for any other index and
    // for a variant that may not be set by hand.
    static bool SetVariant(AbSettings& set, ExperimentIndex index, int variant);

    Variants() = default;                                                    // without a set
    explicit Variants(const std::vector<int>& values) : values_(&values) {}  // as they are at each moment
    explicit Variants(const std::vector<int>&&) = delete;

    // --- dealing ---
    BlockSelectionLogic BlockSelectionLogicABValue() const;
    DifficultyParameters GetGameDifficultyParameters(Difficulty difficulty) const;
    GroupDistribution GetGroupDistributionABForDifficulty(Difficulty difficulty) const;
    ScoreRange GetRangeForEarlyGameCheckABForDifficulty(Difficulty difficulty) const;
    ScoreRange GetRangeForLateGameCheckABForDifficulty(Difficulty difficulty) const;
    // The stored variants behind those three; -1, with a log line, beyond Hard.
    int GetGroupDistributionABValueForDifficulty(Difficulty difficulty) const;
    int GetEarlyGameCheckABValueForDifficulty(Difficulty difficulty) const;
    int GetLateGameCheckABValueForDifficulty(Difficulty difficulty) const;
    DealTuning Tuning(Difficulty difficulty) const;

    // --- dragging, in squares ---
    float GeneralLeniencyThresholdValue() const;   // from a block to the farthest place that still takes it
    float BottomOfBoardLeniencyThreshold() const;  // below the board's centre: there a block shows no preview

    // --- powers and sound ---
    PowerButtonsAvailable PowerButtons() const;
    PowerButtonsLayout PowerButtonLayoutAB() const;
    HammerMode HammerModeAB() const;
    bool UseAllBlockOnHint() const;
    bool GiveFreeHintOnRestart() const;
    bool AlternateSoundScaling() const;

private:
    std::span<const int> Values() const { return values_ ? std::span(*values_) : std::span<const int>(); }

    const std::vector<int>* values_ = nullptr;
};

}  // namespace lumidor::block_burst
