// The game's A/B experiments: what the variants of each stand for.
#pragma once
#include <optional>

#include "games/paths/fill/melody.h"
#include "games/paths/shared/progress.h"
#include "models/experiment.h"

namespace lumidor::fill {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, MaxCandidatesLimit, RepeatLastSize, HintEveryMaxAdd, PrevChosenSize,
             LevelCountLimitAbValue, PreferLowerProb, PreferLessMissing, PreferSmaller, VaryZigRatio,
             TouchAvoidOverwrite, NumMovesPerHint, UndoForHintSpeed, Melodies, MelodyChangesEvery,
             MelodyResetPos, MelodyAvoidLastTwo, MinTimeBetweenNotes, OldAltDiff, CurveOfEasy, CurveOfMedium,
             CurveOfHard, CurveOfExtraHard, NoteVolume, PreventChangesOnceFilled, PreferLessMissingWeighted,
             PreferLessMissingUseWeighted, PreferLessMissingNew, AltDiff, UseNewStuckCheckAlways);

namespace experiments {

using enum AbIndexes;

// --- which level comes next -------------------------------------------------------------------------
inline constexpr NumberExperiment maxCandidatesLimit{MaxCandidatesLimit, 4},
    prevChosenSize{PrevChosenSize, 8};
inline constexpr NumberExperiment altDiff{AltDiff, 4}, oldAltDiff{OldAltDiff, 3};
// One entry per difficulty from easy to extra hard, so that position and difficulty go together.
inline constexpr NumberExperiment curves[] = {
    {CurveOfEasy, 29}, {CurveOfMedium, 29}, {CurveOfHard, 29}, {CurveOfExtraHard, 29}};
// Uses the values shared by the path games. ChooseLevel passes the outcome to CycledLevel together
// with the number of levels.
inline constexpr Experiment repeatLast{RepeatLastSize, paths::usualRepeat, paths::repeats,
                                       "Unexpected repeatLastAbVal:{0}"};
// An empty optional, as in the first place of the list, means no limit. Type and count are written
// out because they can't be deduced from a list that has {} in it.
inline constexpr Experiment<std::optional<int>, 9> levelCountLimit{
    LevelCountLimitAbValue,
    {},
    {{}, 1300, 1200, 1100, 1000, 900, 800, 700, 600},
    "Fill - Unexpected levelCountLimit abVal:{0}"};

// Factors of the chooser's score.
inline constexpr Experiment<float, 11> lowerProb{
    PreferLowerProb,
    3,
    {-4.5, -3, -1.5, 0, 1.5, 3, 3, 3, 4.5, 6, 7.5},
    "GetAdjustmentForProb - unexpected value for preferLowerProb:{0}"};
// A factor of 0 takes the term out of the score, which three places in the middle do. The list
// mixes whole and fractional literals, from which no single type can be deduced, so float is
// written out here and in the lists like it.
inline constexpr Experiment<float, 14> lessMissing{
    PreferLessMissing,
    0,
    {-5, -4, -3, -2, -1, -0.5, 0, 0, 0, 1, 2, 3, 4, 5},
    "GetAdjustmentForNMissing - unexpected value for preferLessMissing:{0}"};
// Five places in the middle repeat -5, the value that also stands before the list. Only the last
// place, with 0, switches the term off.
inline constexpr Experiment<float, 13> lessMissingNew{
    PreferLessMissingNew,
    -5,
    {-8, -7, -6, -5, -5, -5, -5, -5, -4, -3, -2, -1, 0},
    "GetAdjustmentForNMissing - unexpected value for preferLessMissingNew:{0}"};
// Meant for FillLevel::NMissingWeighted, where a missing cell counts between 1 and 2.03, and not
// for the plain count. The same factor therefore weighs more here than in lessMissing.
inline constexpr Experiment<float, 15> lessMissingWeighted{
    PreferLessMissingWeighted,
    0,
    {-4, -3.5, -3, -2.333, -1.666, -1, -0.5, 0, 0, 0, 0.5, 1, 1.666, 2.333, 3},
    "GetAdjustmentForNMissingWeighted - unexpected value for preferLessMissingWeighted:{0}"};
// Chooses between the plain and the weighted count of missing cells.
inline constexpr Experiment useWeighted{PreferLessMissingUseWeighted, false, {false, true}};
inline constexpr Experiment<float, 14> smaller{
    PreferSmaller,
    0,
    {-5, -4, -3, -2, -1, -0.5, 0, 0, 0, 1, 2, 3, 4, 5},
    "GetAdjustmentForSmaller - unexpected value for preferSmaller:{0}"};
// The first six places are 0 and leave turns out of the score. From there on the values only fall,
// in steps that grow from 0.08 to 0.8. They go with a ratio, not a count, so a board's size
// doesn't scale them.
inline constexpr Experiment<float, 15> zigRatio{
    VaryZigRatio,
    0,
    {0, 0, 0, 0, 0, 0, -0.08, -0.28, -0.6, -1, -1.5, -2.1, -2.7, -3.4, -4.2},
    "Unexpected varyZigRatio:{0}"};

// --- touches and hints ------------------------------------------------------------------------------
inline constexpr Experiment<float, 12> backUpMargin{
    TouchAvoidOverwrite,
    0.38,
    {0.26, 0.28, 0.30, 0.33, 0.36, 0.38, 0.38, 0.39, 0.40, 0.41, 0.43, 0.45},
    "Unexpected abVal for TouchAvoidOverwrite:{0}"};
// Only the first place allows changes; the other four are the same.
inline constexpr Experiment preventChangesOnceFilled{
    PreventChangesOnceFilled, true, {false, true, true, true, true}};
// Read at each Stuckness() call. Only the last place turns it off.
inline constexpr Experiment stuckCheckUsesSolution{UseNewStuckCheckAlways, true, {true, true, false}};
// Handed to the base class as hintEveryMaxAdd when the settings are read, so a later change needs
// DoAbSettingsInit to run again.
inline constexpr Experiment hintsComeMoreRarely{HintEveryMaxAdd, false, {false, false, true}};
// The number of moves that GrantMoves gets for each new hint. Putting back the moves of an earlier
// hint doesn't use it.
inline constexpr Experiment movesPerHint{NumMovesPerHint, 2, {2, 2, 3, 3, 4}};
// The places run from slow to fast. The routine that takes back wrong moves passes their number
// along when it asks for the time per cell.
inline constexpr Experiment<float, 10> secondsPerUndoneCell{
    UndoForHintSpeed,
    0.2,
    {0.22, 0.21, 0.2, 0.2, 0.19, 0.18, 0.17, 0.16, 0.15, 0.14},
    "Unexpected abVal for UndoForHintSpeed: {0}"};

// --- sound ------------------------------------------------------------------------------------------
using enum Melody;
// Leaves out Pentatonic2, which is the only difference from the list below.
inline constexpr Melody threePentatonics[] = {Pentatonic, Pentatonic3, Pentatonic4};
inline constexpr Melody fourPentatonics[] = {Pentatonic, Pentatonic2, Pentatonic3, Pentatonic4};
inline constexpr Melody fourPlusNon[] = {Pentatonic, Pentatonic2, Pentatonic3, Pentatonic4, NonPentatonic};
inline constexpr Melody threePentatonicsPlusToller[] = {TollerPreludeAlwaysForward, Pentatonic, Pentatonic3,
                                                        Pentatonic4};
inline constexpr Melody fourPentatonicsPlusToller[] = {TollerPreludeAlwaysForward, Pentatonic, Pentatonic2,
                                                       Pentatonic3, Pentatonic4};
inline constexpr Melody fourPlusNonPlusToller[] = {
    TollerPreludeAlwaysForward, Pentatonic, Pentatonic2, Pentatonic3, Pentatonic4, NonPentatonic};
inline constexpr Melody justToller[] = {TollerPreludeAlwaysForward};
// Holds spans, which only point at the arrays above, so those must live as long as the program, as
// namespace constants do. The first three places share one list. The value before the list is the
// one with all six melodies, which is also the last but one place.
inline constexpr Experiment<std::span<const Melody>, 9> melodies{
    Melodies,
    fourPlusNonPlusToller,
    {threePentatonics, threePentatonics, threePentatonics, fourPentatonics, fourPlusNon,
     threePentatonicsPlusToller, fourPentatonicsPlusToller, fourPlusNonPlusToller, justToller},
    "PickMelody() - unexpected abVal for melodies:{0}"};
inline constexpr Experiment melodyChangesEvery{
    MelodyChangesEvery, 1, {1, 1, 2, 3, 4}, "PickMelody() - unexpected abVal for melodyChangesEvery:{0}"};
// The value before the list is true, so it matches the second place and not the first.
inline constexpr Experiment melodyAvoidsLastTwo{MelodyAvoidLastTwo, true, {false, true}};
inline constexpr Experiment melodyResetsPos{MelodyResetPos, false, {false, true}};
// Not in seconds: the controller asks for MinTimeBetweenNotesAsSeconds() and gives that to the
// note queue.
inline constexpr Experiment<float, 10> minTimeBetweenNotes{MinTimeBetweenNotes,
                                                           1,
                                                           {0.75, 0.8, 0.85, 0.9, 0.95, 1, 1, 1, 1.05, 1.1},
                                                           "Unexpected abVal for MinTimeBetweenNotes: {0}"};
// The volume of each single piano note. A chord plays every one of its notes at this volume.
inline constexpr Experiment<float, 9> noteVolume{NoteVolume,
                                                 0.5,
                                                 {0.4, 0.4333, 0.4666, 0.5, 0.5, 0.5, 0.5333, 0.5666, 0.6},
                                                 "PlayPianoSound - unexpected abVal for NoteVolume: {0}"};

}  // namespace experiments

}  // namespace lumidor::fill
