// Where ring sort and water sort behave differently, or differently for each player. A game fills it from its
// A/B values.
#pragma once
#include <optional>
#include <string>
#include <vector>

namespace lumidor::sorting {

struct HintGifts {
    std::optional<int> longestWait;  // in levels; the settings have another
    bool isForRevealing = false;     // one comes after each level in which a hidden colour was revealed

    static const HintGifts byVariant[5];
};
inline constexpr HintGifts HintGifts::byVariant[] = {{5}, {6}, {6}, {7}, {.isForRevealing = true}};

struct Behaviour {
    int difficultyCurve = 0;
    bool usePennickColors = false;  // the second palette
    bool toastsConsiderLevel = true;
    bool showRestartButton = true, greyRestartButton = true;

    bool showUnlockConfirmation = true;
    bool partialUnlock = true;  // one slot at a time
    std::string unlockConfirmationTextEnding = "!";

    bool hapticOnButtons = false, hapticOnSelect = true;
    std::vector<float> levelCompleteHaptics;  // seconds after the win
    std::optional<float> inBetweenAdsDelay;   // asks for the interstitial so long after the win

    HintGifts hintGifts;
    bool useStoredFirstMoveHint = true;
    std::optional<int> solverApproach;  // where the game has a choice of solvers
    // While a hint takes moves back because there is no solution:
    bool spinWhileUndoingForHint = false, undoingToastCanBeHidden = true;
    float secondsPerFruitlessUndo = 1.1f, undoForHintWait = 0;
    bool hidesToastBeforeHintWait = false;
};

}  // namespace lumidor::sorting
