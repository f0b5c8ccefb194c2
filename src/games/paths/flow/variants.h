// The game's A/B values, and what they stand for.
#pragma once
#include "games/paths/flow/level_loader.h"
#include "models/ab_settings.h"

namespace lumidor::flow {

class Variants {
public:
    // The numbers are stored and reported: never reorder them.
    enum AbIndexes {
        OldCurve,
        AltEasy,
        OldShiftedCurve,
        Unused3,
        EnableXHard,
        PreferMorePieces,
        PreferPiecesMatchDim,
        PreferLargerDim,
        LoosenedOfEasy,
        LoosenedOfMedium,
        LoosenedOfHard,
        LoosenedOfExtraHard,
        MaxCandidatesLimit,
        PreferDimMinusPiecesSmall,
        LineLengthPenalty,
        PiecesLimit,
        CurveOfEasy,
        CurveOfMedium,
        CurveOfHard,
        CurveOfExtraHard,
        SizeLimit,
        RepeatLastSize,
        AltDiffAbValue,
        SimilarityScoreAdj,
        OldMinSize,
        Unused25,
        OldHintEveryMaxAdd,
        HintChoice,
        PrevChosenSize,
        RestartButtonAbValue,
        LevelCountLimitAbValue,
        PreferAlt,
        DoZigsAdj,
        PreferMaxZigs,
        PreferAvZigs,
        TouchAvoidOverwrite,
        PreferAltNew,
        MinSize,
        ShuffleColors,
        HintEveryMaxAdd,
    };
    static const std::vector<int> counts, deprecated;

    Variants(AbSettings& values, Difficulty difficulty) : values_(values), difficulty_(difficulty) {}
    void Restrict();  // once, when the set has been made

    int Get(AbIndexes index) const { return values_.GetAbSetting(index); }

    // --- levels -------------------------------------------------------------------------------------
    // A bad value among the older ones is reported only while the flag is clear, and sets it.
    int DifficultyCurve(bool& reportedBadAbValue) const;
    // Tells whether the player's progress must be reset: a change to a curve below 0 changes the list.
    bool SetDifficultyCurve(int curve);
    std::optional<int> LevelCountLimit() const;
    FlowLevelLoader::Options LoaderOptions(bool& reportedBadAbValue) const;
    LevelPreferences Preferences() const;
    int CycledLevel(int level, int numLevels) const;
    bool ShufflesColors() const { return GetOr(ShuffleColors, OldMinSize) == 2; }
    void SetShuffleColors(bool on);

    // --- playing ------------------------------------------------------------------------------------
    bool HintsComeMoreRarely() const;
    void SetHintEveryMaxAdd(bool on);
    bool ShowRestartButton() const { return Get(RestartButtonAbValue) >= 3; }
    bool GreyRestartButton() const
    {
        return Get(RestartButtonAbValue) == 4 || Get(RestartButtonAbValue) == 6;
    }
    bool ShowRestartToastOnStart() const { return Get(RestartButtonAbValue) == 6; }

private:
    int GetOr(AbIndexes index, AbIndexes older) const
    {
        return values_.TryGetAbSetting(index).value_or(Get(older));
    }
    // Of four indices in a row, that of the difficulty.
    AbIndexes ForDiff(AbIndexes ofEasy) const { return AbIndexes(ofEasy + std::min(int(difficulty_), 3)); }
    AbIndexes LoosenedEarlyLimitsIndexForDiff() const { return ForDiff(LoosenedOfEasy); }
    int CurveOffset() const { return difficulty_ == Difficulty::ExtraHard ? LevelSet::firstCurve : 0; }
    int OlderCurve(bool& reportedBadAbValue) const;

    AbSettings& values_;
    Difficulty difficulty_;
};

}  // namespace lumidor::flow
