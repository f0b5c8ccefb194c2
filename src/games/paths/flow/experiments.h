// The game's A/B experiments: what the variants of each stand for. Plain numbers are read by the chooser's
// rules.
#pragma once
#include "games/paths/shared/progress.h"
#include "models/experiment.h"

namespace lumidor::flow {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, OldCurve, AltEasy, OldShiftedCurve, Unused3, EnableXHard, PreferMorePieces,
             PreferPiecesMatchDim, PreferLargerDim, LoosenedOfEasy, LoosenedOfMedium, LoosenedOfHard,
             LoosenedOfExtraHard, MaxCandidatesLimit, PreferDimMinusPiecesSmall, LineLengthPenalty,
             PiecesLimit, CurveOfEasy, CurveOfMedium, CurveOfHard, CurveOfExtraHard, SizeLimit,
             RepeatLastSize, AltDiffAbValue, SimilarityScoreAdj, OldMinSize, Unused25, OldHintEveryMaxAdd,
             HintChoice, PrevChosenSize, RestartButtonAbValue, LevelCountLimitAbValue, PreferAlt, DoZigsAdj,
             PreferMaxZigs, PreferAvZigs, TouchAvoidOverwrite, PreferAltNew, MinSize, ShuffleColors,
             HintEveryMaxAdd);

namespace experiments {

using enum AbIndexes;

// --- which level comes next -------------------------------------------------------------------------
inline constexpr Experiment altEasy{
    AltEasy, 1, {-1, 0, 1}, "Unexpected abValue at index 1 in Flow: {0}"};  // the older list, if any
// When the value has no entry in the table, the message template is filled in with that value.
inline constexpr Experiment repeatLast{RepeatLastSize, paths::usualRepeat, paths::repeats,
                                       "Unexpected repeatLastAbVal:{0}"};

// Factors of the chooser's score.
inline constexpr Experiment<float, 17> morePieces{
    PreferMorePieces,
    0,
    {0.75, 0.5, 0.25, 0, 0, 0, -0.25, -0.5, -0.75, -1, -1.25, -1.5, -1.75, -2, -2.25, -2.5, -2.75},
    "Unexpected value for preferMorePieces: {0}"};
// Multiplies the penalty that Mismatch works out for a piece count far from the board's average
// side. Entry 0 removes the penalty, entries 3 to 7 leave it as it is, and entry 11 more than
// doubles it. An unset value is not the same as factor 1, because Mismatch then returns before it
// raises the penalty at certain distances.
inline constexpr Experiment<float, 12> piecesMatchDim{
    PreferPiecesMatchDim,
    1,
    {0, 0.333, 0.666, 1, 1, 1, 1, 1, 1.333, 1.666, 2, 2.333},
    "Unexpected value for preferPiecesMatchDim: {0}"};
// Multiplies height plus twice the width, so a negative entry favours large boards. Entries 2 and
// 3 are placeholders: GetAdjustmentForWH answers those values with the plain width before it looks
// here. Entry 5 is read, and its 0 takes the size out of the score.
inline constexpr Experiment<float, 16> largerDim{
    PreferLargerDim,
    0,
    {0.7, 0.5, 0, 0, 0.1666, 0, -0.2, -0.4, -0.6, -0.8, -1, -1.2, -1.4, -1.6, -1.8, -2},
    "preferLargerDim value of {0} outside expected range!?"};
// Scales both line terms of GetScore at once. Entries above 1 push boards with long or uneven
// lines further away.
inline constexpr Experiment<float, 8> lineLengths{LineLengthPenalty,
                                                  1,
                                                  {0.7, 0.8, 0.9, 1, 1, 1.1, 1.2, 1.3},
                                                  "Unexpected value for lineLengthPenalty: {0}"};
// The factors never rise with the index, so later entries make likeness to past levels count less
// against the other terms.
inline constexpr Experiment<float, 13> similarity{
    SimilarityScoreAdj,
    1,
    {1, 0.5, 0.3, 0.25, 0.25, 0.2, 0.2, 0.2, 0.15, 0.15, 0.125, 0.1, 0.085},
    "Unexpected similarityScoreAdj: {0}"};
// Applies only while PreferAltNew is unset. Negative entries draw the chooser towards boards with
// several solutions.
inline constexpr Experiment<float, 11> alt{
    PreferAlt, 0, {2, 1.5, 1, 0.5, 0, 0, 0, -0.5, -1, -1.5, -2}, "Unexpected value for preferAlt: {0}"};
// Takes the place of `alt` as soon as it is set. No entry is negative, so it can push such boards
// away or, at entry 11, ignore them, but not favour them.
inline constexpr Experiment<float, 12> altNew{PreferAltNew,
                                              0,
                                              {2.75, 2.5, 2.25, 2, 2, 2, 1.75, 1.5, 1.25, 1, 0.5, 0},
                                              "Unexpected value for preferAltNew: {0}"};
inline constexpr Experiment doZigsAdj{DoZigsAdj, false, {false, true}};
// The zeros at entries 5 to 8 have to stay in step with CaresForZigs, which skips the term for
// just those values. A factor put there would have no effect.
inline constexpr Experiment<float, 14> maxZigs{
    PreferMaxZigs,
    0,
    {0.5, 0.4, 0.3, 0.2, 0.1, 0, 0, 0, 0, -0.1, -0.2, -0.3, -0.4, -0.5},
    "Unexpected preferMaxZigs: {0}"};
// Entries 5 to 8 are bound to CaresForZigs in the same way as those of maxZigs.
inline constexpr Experiment<float, 14> avZigs{
    PreferAvZigs,
    0,
    {1.5, 1.2, 0.9, 0.6, 0.3, 0, 0, 0, 0, -0.3, -0.6, -0.9, -1.2, -1.5},
    "Unexpected preferAvZigs: {0}"};

// --- playing ----------------------------------------------------------------------------------------
struct Margin {
    float usual;
    int widening = 0;  // the small cells of wide boards get more room
};
// Entries 0 to 6 vary the usual margin without widening it. Entries 7 to 10 keep 0.4 and raise the
// widening from 1 to 4.
inline constexpr Experiment<Margin, 11> overwriteMargin{
    TouchAvoidOverwrite,
    {0.4},
    {{0.3333}, {0.3666}, {0.4}, {0.4}, {0.4333}, {0.4666}, {0.5}, {0.4, 1}, {0.4, 2}, {0.4, 3}, {0.4, 4}},
    "Unexpected abVal for TouchAvoidOverwrite:{0}"};

}  // namespace experiments

}  // namespace lumidor::flow
