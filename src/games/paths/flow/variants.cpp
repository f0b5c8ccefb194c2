/*
 * Turns the player's stored experiment values into level choices and play settings. Adjust fills
 * in and narrows the stored values first; the other methods then read them, often trying a newer
 * index before an older one, and the setters write them back. A reading of -1 stands for no value
 * in several places, so a setter that means "off" writes 0 instead.
 */
#include "games/paths/flow/variants.h"

#include "models/minigame_settings.h"

namespace lumidor::flow {
namespace {

using namespace experiments;

// The older index can't hold negative curves, so it stores the curve less the lowest: -2 to 2 are
// kept as 0 to 4.
constexpr int lowestCurve = -2, highestCurve = 27, usualCurveOfExtraHard = 17;

}  // namespace

// The entries stand in the order of their indices, with Unused3 at 3 and Unused25 at 25. Retired
// ones keep their places, so that those after them don't move.
const ExperimentSet Variants::experiments{NumberExperiment(OldCurve, 4).Retired(),
                                          altEasy.Retired(),
                                          NumberExperiment(OldShiftedCurve, 5),
                                          NumberExperiment(Unused3, 6).Retired(),
                                          NumberExperiment(EnableXHard, 3).Retired(),
                                          morePieces,
                                          piecesMatchDim,
                                          largerDim,
                                          NumberExperiment(LoosenedOfEasy, 6),
                                          NumberExperiment(LoosenedOfMedium, 6),
                                          NumberExperiment(LoosenedOfHard, 6),
                                          NumberExperiment(LoosenedOfExtraHard, 6),
                                          NumberExperiment(MaxCandidatesLimit, 4),
                                          NumberExperiment(PreferDimMinusPiecesSmall, 20),
                                          lineLengths,
                                          NumberExperiment(PiecesLimit, 9),
                                          NumberExperiment(CurveOfEasy, 22),
                                          NumberExperiment(CurveOfMedium, 24),
                                          NumberExperiment(CurveOfHard, 26),
                                          NumberExperiment(CurveOfExtraHard, 24).Retired(),
                                          NumberExperiment(SizeLimit, 4),
                                          repeatLast,
                                          NumberExperiment(AltDiffAbValue, 6).Retired(),
                                          similarity,
                                          NumberExperiment(OldMinSize, 9).Retired(),
                                          NumberExperiment(Unused25, 3).Retired(),
                                          NumberExperiment(OldHintEveryMaxAdd, 3).Retired(),
                                          NumberExperiment(HintChoice, 8),
                                          NumberExperiment(PrevChosenSize, 8),
                                          NumberExperiment(RestartButtonAbValue, 7),
                                          NumberExperiment(LevelCountLimitAbValue, 5).Retired(),
                                          alt.Retired(),
                                          doZigsAdj,
                                          maxZigs,
                                          avZigs,
                                          overwriteMargin,
                                          altNew,
                                          NumberExperiment(MinSize, 9),
                                          NumberExperiment(ShuffleColors, 3),
                                          NumberExperiment(HintEveryMaxAdd, 3)};

void Variants::Adjust()
{
    using enum AbSettings::UserSet;
    set_.OverrideValue(EnableXHard, MinigameSettings::Instance().FlowEnableXHardAbValue());
    if (difficulty_ == Difficulty::ExtraHard) {
        // This goes by number from the first index to the last, so an index put between them in
        // the enum is included as well.
        for (int index = int(PreferMorePieces); index <= int(PiecesLimit); ++index)
            set_.EnsureAbSettingSet(index);
        for (auto index : {SizeLimit, SimilarityScoreAdj, PrevChosenSize}) set_.EnsureAbSettingSet(index);
        // The newer preference is only made sure of for players who have no value for the older
        // one.
        if (Get(PreferAlt) == -1) set_.EnsureAbSettingSet(PreferAltNew);
    }
    // These limits run after the filling in above, so that they can also act on values set there.
    // Only the restart button's limit is for all users.
    set_.ReduceRange(SimilarityScoreAdj, 3, OnlyNewUsers);
    set_.ReduceRange(RestartButtonAbValue, 3, 7, AllUsers);
    set_.ReduceRange(PreferPiecesMatchDim, 11, OnlyNewUsers);
    set_.ReduceRange(PreferLargerDim, 14, OnlyNewUsers);
    set_.ExcludeValue(PreferMaxZigs, 0, OnlyNewUsers);
    set_.ExcludeValue(PreferAvZigs, 0, OnlyNewUsers);
    set_.ExcludeValue(SizeLimit, 3, OnlyNewUsers);
}

// --- levels -----------------------------------------------------------------------------------------

int Variants::DifficultyCurve(bool& reportedBadAbValue) const
{
    // The value for the current difficulty comes first. An extra hard player without one gets 17,
    // while a value that lands outside 0 to 27 falls through to the older indices at any
    // difficulty.
    if (auto value = set_.TryGetAbSetting(ForDiff(CurveOfEasy))) {
        int curve = *value + CurveOffset();
        if (Enforce::InRange(curve, 0, highestCurve + 1)) return curve;
    } else if (difficulty_ == Difficulty::ExtraHard) {
        return usualCurveOfExtraHard;
    }
    return OlderCurve(reportedBadAbValue);
}

int Variants::OlderCurve(bool& reportedBadAbValue) const
{
    auto checked = [&](int curve, int lowest, int highest, int fallback, std::string_view complaint) {
        if (curve >= lowest && curve <= highest) return curve;
        // The exchange tests and sets the flag in one step. Later bad values are no longer
        // reported, but still get the fallback.
        if (!std::exchange(reportedBadAbValue, true)) Enforce::Fail(Format(complaint, curve));
        return fallback;
    };
    if (auto value = set_.TryGetAbSetting(OldCurve))
        return checked(*value, 0, 3, 1, "Unexpected abValue at index 0 in Flow: {0}");
    // A stored 1 means curve -1. A stored 5 would give 3, which is out of range, so 0 is used.
    if (auto value = set_.TryGetAbSetting(OldShiftedCurve))
        return checked(*value + lowestCurve, lowestCurve, 2, 0,
                       "Unexpected adjusted value at index 2 in Flow: {0}");
    Log::Warning("DifficultyCurve - no abSetting for diffCurve, so returning default of 1!");
    return 1;
}

bool Variants::SetDifficultyCurve(int curve)
{
    SoftEnforce::InRange(curve, lowestCurve, highestCurve + 1);
    // A curve out of range is reported above and then used all the same, at the nearest end: 40
    // becomes 27 and -5 becomes -2.
    curve = std::clamp(curve, lowestCurve, highestCurve);
    // The offset taken off here is the one that DifficultyCurve adds again. A curve below 0 can't
    // be kept under this index, so it gets -1 and the curve goes to the older index below.
    set_.OverrideValue(ForDiff(CurveOfEasy), curve >= 0 ? curve - CurveOffset() : -1);
    if (curve >= 0) return false;
    // Curve -1 is stored as 1, so asking for -1 while 1 is there, and OldCurve is empty, keeps the
    // progress.
    if (Get(OldShiftedCurve) == curve - lowestCurve && Get(OldCurve) == -1) {
        Log::Info(Format("Not resetting progress, as new value of {0} is same as previous!", curve));
        return false;
    }
    set_.OverrideValue(OldShiftedCurve, curve - lowestCurve);
    // OlderCurve asks OldCurve first, so a value left there would hide the one just written.
    set_.OverrideValue(OldCurve, -1);
    Log::Info(Format("Changed value for abSetting for diffCurve to {0}, so will reset progress now!", curve));
    return true;
}

std::optional<int> Variants::LevelCountLimit() const
{
    int value = Get(LevelCountLimitAbValue);
    // The values 1 to 4 limit the list to 900, 800, 700 and 600 levels. Other values, and extra
    // hard, have no limit.
    if (difficulty_ == Difficulty::ExtraHard || value < 1 || value > 4) return {};
    return 1000 - 100 * value;
}

FlowLevelLoader::Options Variants::LoaderOptions(bool& reportedBadAbValue) const
{
    // One reading supplies both options: a negative number turns the alternative off, and 0
    // already turns it on.
    int altEasyN = In(altEasy);
    return {.difficultyCurve = DifficultyCurve(reportedBadAbValue),
            .difficulty = difficulty_,
            .limitLevelCount = LevelCountLimit(),
            .prevChosenSizeAbValue = Get(PrevChosenSize),
            .altEasy = altEasyN >= 0,
            .altEasyN = altEasyN};
}

LevelPreferences Variants::Preferences() const
{
    // Without this experiment both zig preferences are passed as -1, even if the player has values
    // for them.
    bool caresForZigs = In(doZigsAdj);
    return {.maxCandidatesLimit = Get(MaxCandidatesLimit),
            .limits = {.loosenedEarlyLimits = Get(LoosenedEarlyLimitsIndexForDiff()),
                       .piecesLimit = Get(PiecesLimit),
                       .sizeLimit = Get(SizeLimit),
                       .minSize = GetOr(MinSize, OldMinSize)},
            .preferMorePieces = Get(PreferMorePieces),
            .preferPiecesMatchDim = Get(PreferPiecesMatchDim),
            .preferLargerDim = Get(PreferLargerDim),
            .preferDimMinusPiecesSmall = Get(PreferDimMinusPiecesSmall),
            .lineLengthPenalty = Get(LineLengthPenalty),
            .similarityScoreAdj = Get(SimilarityScoreAdj),
            .preferAlt = Get(PreferAlt),
            .preferAltNew = Get(PreferAltNew),
            .preferMaxZigs = caresForZigs ? Get(PreferMaxZigs) : -1,
            .preferAvZigs = caresForZigs ? Get(PreferAvZigs) : -1};
}

void Variants::SetShuffleColors(bool on)
{
    // ShufflesColors looks for exactly 2. Off is 0 and not -1, because with no value OldMinSize
    // would decide, and a 2 there would turn shuffling on.
    set_.OverrideValue(ShuffleColors, on ? 2 : 0);
}

// Players without a value repeat the levels 250 to 499, where there are so many.
int Variants::CycledLevel(int level, int numLevels) const
{
    // Level 620 of 600 becomes 120 + 250 = 370. With only 300 levels 370 wouldn't exist, so the
    // check below leaves such short lists to the shared cycling.
    int oldWay = level % 250 + 250;
    if (level < numLevels || Get(RepeatLastSize) != -1 || oldWay >= numLevels)
        return paths::CycledLevel(level, numLevels, In(repeatLast), ", didOldWay:False");
    Log::Warning(
        Format("Passed end of levels, so cycling back through previously solved levels - "
               "level#:{0} --> l:{1} (levelsSz:{2}, repeatLast:250, didOldWay:True",
               level, oldWay, numLevels));
    return oldWay;
}

// --- playing ----------------------------------------------------------------------------------------

// How far the finger must leave the last cell before it cuts another line.
float Variants::OverwriteMargin(int boardWidth) const
{
    auto [usual, widening] = In(overwriteMargin);
    // Boards up to 8 wide keep the usual margin, and the growth stops at 11. With a widening of 5,
    // a board 10 wide adds 0.1 of a cell.
    return usual + 0.01f * float(widening * std::clamp(boardWidth - 8, 0, 3));
}

void Variants::SetHintEveryMaxAdd(bool on)
{
    set_.OverrideValue(HintEveryMaxAdd, on ? 2 : 0);
}

bool Variants::HintsComeMoreRarely() const
{
    auto value = set_.TryGetAbSetting(HintEveryMaxAdd);
    // Under the new index 1 and 2 both mean yes, under the old one only 2. A stored 0 is a value
    // too, so it keeps the old index from being asked.
    return value ? *value > 0 : Get(OldHintEveryMaxAdd) == 2;
}

}  // namespace lumidor::flow
