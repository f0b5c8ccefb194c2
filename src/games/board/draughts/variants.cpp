/*
 * Holds the tables of A/B options for draughts and turns a player's stored values into settings.
 * Each table is tied to one index of AbIndexes, and the methods of Variants look up their answer
 * in it with the player's values. The rule for free undos stands apart: it works on its own
 * counters and is given its threshold by the caller.
 */
#include "games/board/draughts/variants.h"

namespace lumidor::draughts {
namespace {

using enum AbIndexes;

// How likely a move comes from the engine. On Medium the old variant wins where a player still holds one, on
// Hard the new one.
constexpr Experiment<std::optional<float>, 6> oldMediumStrength{
    OldMediumStrength, {}, {0, 0.15, 0.3, 0.4, 0.5, 0.6}, "Unexpected abValue: {0}, diff:Medium"};
constexpr Experiment<float, 8> mediumStrength{MediumStrength,
                                              0.5,
                                              {0.3, 0.4, 0.45, 0.5, 0.55, 0.6, 0.65, 0.7},
                                              "Unexpected abValue2: {0}, diff:Medium"};
constexpr Experiment<float, 6> oldHardStrength{
    OldHardStrength, 0.925, {0.7, 0.8, 0.9, 0.925, 0.95, 0.975}, "Unexpected abValue: {0}, diff:Hard"};
// 0.975 stands twice, so two of the eight options play alike.
constexpr Experiment<std::optional<float>, 8> hardStrength{
    HardStrength,
    {},
    {0.925, 0.95, 0.975, 0.975, 0.98, 0.985, 0.99, 0.995},
    "Unexpected abValue2: {0}, diff:Hard"};

constexpr NumberExperiment takesForced{TakesForced, 2};  // holds the option's own value

constexpr Experiment<Variants::ToastHeights, 4> toastOffsets{
    ToastOffsets, {-140, -140}, {{-140, -140}, {-170, -170}, {-180, -180}, {-180, -190}}};

// Whether a player who hesitates in a chain is told that it goes on, and after how many milliseconds.
struct Reminder {
    bool againstComputer, forTwo;
    int after;
};
// The last option switches the reminder off in both modes; the two before it keep it against the
// computer and drop it for two players.
constexpr Experiment<Reminder, 5> keepTakingHint{
    KeepTakingHint,
    {true, true, 4500},
    {{true, true, 4500}, {true, true, 5500}, {true, false, 4500}, {true, false, 5500}, {false, false, 4500}},
    "Unexpected ab-setting value for setting #6 - {0}"};
constexpr NumberExperiment emptySquareHint{EmptySquareHint, 3};

constexpr Experiment drawThreshold{DrawThreshold,
                                   25,
                                   {15, 17, 19, 21, 23, 25, 25, 25, 27, 29, 31, 33, 35},
                                   "Unexpected abVal for drawMovesThreshold:{0}"};
constexpr auto endInADraw = "End in a draw", claimDraw = "Claim Draw";
constexpr Experiment drawLabel{
    DrawLabel, endInADraw, {endInADraw, endInADraw, endInADraw, claimDraw, claimDraw}};

constexpr NumberExperiment old{Old, 6};
// With -1 the count of moves, which starts at 0, is never below the threshold, so a restart grants
// an undo as soon as none is left.
constexpr Experiment undoThreshold{UndoThreshold, 75, {75, 75, 60, 45, 30, 20, -1, -1, -1, 75}};

}  // namespace

// Follows the order of AbIndexes, with the retired experiments still in their places;
// Variants::values takes its length from this set.
const ExperimentSet Variants::experiments{oldMediumStrength.Retired(),
                                          oldHardStrength.Retired(),
                                          mediumStrength,
                                          hardStrength,
                                          takesForced,
                                          toastOffsets,
                                          keepTakingHint,
                                          emptySquareHint,
                                          drawThreshold,
                                          drawLabel,
                                          old.Retired(),
                                          undoThreshold};

float Variants::EngineMoveProbability(Difficulty difficulty) const
{
    // If a player holds 0.3 from the old variant and 0.6 from the new one, Medium gives 0.3; on
    // Hard, 0.98 from the new one beats 0.9 from the old.
    if (difficulty == Difficulty::Medium)
        return oldMediumStrength.In(values).value_or(mediumStrength.In(values));
    if (difficulty == Difficulty::Hard) return hardStrength.In(values).value_or(oldHardStrength.In(values));
    return 0;
}

int Variants::DrawMovesThreshold() const
{
    return drawThreshold.In(values);
}

const char* Variants::DrawButtonLabel() const
{
    return drawLabel.In(values);
}

int Variants::MovesForFreeUndo() const
{
    return undoThreshold.In(values);
}

Variants::ToastHeights Variants::ToastYOffsets() const
{
    return toastOffsets.In(values);
}

bool Variants::ShowHaveToKeepTakingToastWhenThinking(bool isVsComputer) const
{
    auto reminder = keepTakingHint.In(values);
    return isVsComputer ? reminder.againstComputer : reminder.forTwo;
}

int Variants::HaveToKeepTakingToastThinkingLimit() const
{
    return keepTakingHint.In(values).after;
}

int Variants::EmptySquareHint() const
{
    return emptySquareHint.In(values);
}

bool OverallProgressStateInf::ConsiderGrantingUndo(int movesForFreeUndo)
{
    constexpr int worthOfARestart = 7;
    // A refused restart counts as seven moves, even while an undo is still in hand. With a
    // threshold of 75, no undo left and no moves counted, eleven restarts raise the count to 77
    // and the twelfth grants the undo.
    if (numMovesSinceLastUndoGranted < movesForFreeUndo || numUndosRemaining > 0) {
        numMovesSinceLastUndoGranted += worthOfARestart;
        return false;
    }
    *this = {};
    // The reset has put back the defaults, one undo and a count of 0.
    return true;
}

}  // namespace lumidor::draughts
