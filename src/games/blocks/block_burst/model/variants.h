// The game's A/B values, and what each variant means. A variant is -1 while it is unset.
#pragma once
#include <functional>
#include <span>

#include "games/blocks/block_burst/model/basic_generator.h"
#include "games/blocks/block_burst/search/deal_odds.h"
#include "models/minigame_settings.h"

namespace lumidor::block_burst {

// Stored by number. Those "by difficulty" take three: Easy, Medium, Hard.
enum class Ab {
    PowerButtonLayout = 0,
    HammerMode = 1,
    EarlyGameByDifficulty = 2,
    LateGameByDifficulty = 5,
    GroupDistributionByDifficulty = 8,
    BlockSelectionLogic = 11,
    PowerButtons,
    GeneralLeniencyThreshold,
    BottomOfBoardLeniencyThreshold,
    BestProbProgSpeed,
    FitProbProgSpeed,
    BestProbLimit,
    FitProbLimit,
    BestProbStart,
    FitProbStart,
    BestProbPhase3Limit,
    AvoidDupesOdds,
    AvoidDoubleDupesOddsInc,
    NumSetsToConsiderWhenABitCrowded,
    SmallPiecesOdds,
    ApplyReviveLogicToRefresh,
    UseAllBlockOnHint,
    AlternateSoundScaling,
    ExplainPowerButtonsInTutorial,
    GiveFreeHintOnRestart,
    ForceShowTutorial,
    GeneralLeniencyThresholdNEW,
    BestProbStartNew,
    BestProbStartNewDiffMul,
    BestProbLimitNew,
};

enum class PowerButtonsLayout { Nornal, OnTop };
enum class HammerMode { singleSquare, color };
enum class BlockSelectionLogic { basic, thandrel };  // the second one searches

class AbValues {
public:
    static std::vector<int> Ranges();
    static std::vector<int> Deprecated();
    static void Prepare(AbSettings& set);  // once it is made from these two
    // For developers: the values of an easy dealer, and the unset ones.
    static void SetEasy(AbSettings& set);
    static void SetDefault(AbSettings& set);
    // One of the A/B values for buttons, dealers and leniency. False, with an error, for any other index and
    // for a variant that may not be set by hand.
    static bool SetVariant(AbSettings& set, AbIndex index, int variant);

    AbValues() = default;  // without a set
    explicit AbValues(std::function<int(int index)> stored) : stored_(std::move(stored)), hasSet_(true) {}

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
    HammerMode HammerModeAB() const
    {
        return Get(Ab::HammerMode) == 1 ? HammerMode::color : HammerMode::singleSquare;
    }
    bool UseAllBlockOnHint() const { return Get(Ab::UseAllBlockOnHint) != 0; }
    bool GiveFreeHintOnRestart() const { return Get(Ab::GiveFreeHintOnRestart) != 0; }
    bool AlternateSoundScaling() const { return Get(Ab::AlternateSoundScaling) == 1; }

private:
    int Get(Ab index) const { return stored_(int(index)); }
    int Get(Ab byDifficulty, Difficulty difficulty) const
    {
        return stored_(int(byDifficulty) + int(difficulty));
    }

    std::function<int(int)> stored_ = [](int) { return -1; };
    bool hasSet_ = false;
};

}  // namespace lumidor::block_burst
