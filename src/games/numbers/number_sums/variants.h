// The game's A/B values: which levels come, and when the coach speaks.
#pragma once
#include "games/numbers/number_sums/level_loader.h"
#include "models/ab_settings.h"
#include "models/experiment.h"

namespace lumidor::number_sums {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, PreferLarger, PreferVaryingSize, PreferLargerAdj, MaxCandidates, LimitHardestStart,
             MiniSumModeCopy, AutoFinishCopy, LevelLimit, LevelLimitXHard, NumCycling, NumCyclingXHard,
             Exclude5x5InXHard, Limit8x8Medium, Limit8x8Hard, OldCurveEasy, CurveMedium, CurveHard,
             OldCurveXHard, PrevChosen, FinishBothDirs, MarkToCompleteToast, StrategyToastTimeThreshold,
             ShowingCurrentStratToast, ShowingStratToastsInThisDiff, ToastsDurationAdj, ForcedTutorialCopy,
             PreferLessHardestStrat, PreferLargerNew, CurveEasy, CurveXHard);

// When the coach shows its toasts.
struct Coaching {
    bool tellsToCircle = false, tellsToErase = false;  // once nothing else is left
    float finishToastSeconds = 7;
    float secondsUntilStuck = 10;
    int strategies = 0;  // bits of those that are explained
};

class Variants {
public:
    static const ExperimentSet experiments;

    Variants(AbSettings& set, Difficulty difficulty) : set_(set), difficulty_(difficulty) {}
    void Adjust();  // once, when the set has been made

    LevelLoaderOptions LoaderOptions() const;
    LevelChoice Choice() const;
    Coaching CoachingRules() const;
    bool AutoFinishBothDirs() const;  // also when only erasing is left

    // These override the player's variants, for trying others out.
    void SetDiffCurve(int curve);
    void SetLimitHardestStart(int variant);
    void SetExcludingHardestStrat(bool excludes) { SetLimitHardestStart(excludes ? 12 : 6); }
    void SetAutoFinishBothDirs(bool isOn);

private:
    const std::vector<int>& Values() const { return set_.Values(); }
    int DiffCurve() const;

    AbSettings& set_;
    Difficulty difficulty_;
};

}  // namespace lumidor::number_sums
