#include "games/board/draughts/variants.h"

namespace lumidor::draughts {

float Variants::EngineMoveProbability(Difficulty difficulty) const
{
    constexpr float oldMedium[] = {0, 0.15f, 0.3f, 0.4f, 0.5f, 0.6f};
    constexpr float oldHard[] = {0.7f, 0.8f, 0.9f, 0.925f, 0.95f, 0.975f};
    constexpr float medium[] = {0.3f, 0.4f, 0.45f, 0.5f, 0.55f, 0.6f, 0.65f, 0.7f};
    constexpr float hard[] = {0.925f, 0.95f, 0.975f, 0.975f, 0.98f, 0.985f, 0.99f, 0.995f};
    auto oldErrorText = "Unexpected abValue: {0}, diff:" + EnumName(difficulty);
    auto errorText = "Unexpected abValue2: {0}, diff:" + EnumName(difficulty);

    if (difficulty == Difficulty::Medium)
        return values.Pick(OldMediumStrength, oldMedium, oldErrorText)
            .value_or(values.Pick(MediumStrength, medium, errorText).value_or(0.5f));
    if (difficulty != Difficulty::Hard) return 0;
    if (values[HardStrength] == values.unset)
        return values.Pick(OldHardStrength, oldHard, oldErrorText).value_or(0.925f);
    return values.Pick(HardStrength, hard, errorText).value_or(0.925f);
}

int Variants::DrawMovesThreshold() const
{
    constexpr int moves[] = {15, 17, 19, 21, 23, 25, 25, 25, 27, 29, 31, 33, 35};
    return values.Pick(DrawThreshold, moves, "Unexpected abVal for drawMovesThreshold:{0}").value_or(25);
}

const char* Variants::DrawButtonLabel() const
{
    return values[DrawLabel] == 3 || values[DrawLabel] == 4 ? "Claim Draw" : "End in a draw";
}

int Variants::MovesForFreeUndo() const
{
    constexpr int moves[] = {75, 75, 60, 45, 30, 20, -1, -1, -1, 75};
    return values.Pick(UndoThreshold, moves).value_or(75);
}

Variants::ToastHeights Variants::ToastYOffsets() const
{
    constexpr ToastHeights offsets[] = {{-140, -140}, {-170, -170}, {-180, -180}, {-180, -190}};
    return values.Pick(ToastOffsets, offsets, "Unexpected ab-setting value for setting #5 - {0}")
        .value_or(offsets[0]);
}

bool Variants::ShowHaveToKeepTakingToastWhenThinking(bool isVsComputer) const
{
    const bool shows[] = {true, true, isVsComputer, isVsComputer, false};
    return values.Pick(KeepTakingHint, shows, "Unexpected ab-setting value for setting #6 - {0}")
        .value_or(true);
}

int Variants::HaveToKeepTakingToastThinkingLimit() const
{
    return values[KeepTakingHint] == 1 || values[KeepTakingHint] == 3 ? 5500 : 4500;
}

bool OverallProgressStateInf::ConsiderGrantingUndo(int movesForFreeUndo)
{
    constexpr int worthOfARestart = 7;
    if (numMovesSinceLastUndoGranted < movesForFreeUndo || numUndosRemaining > 0) {
        numMovesSinceLastUndoGranted += worthOfARestart;
        return false;
    }
    *this = {};
    return true;
}

}  // namespace lumidor::draughts
