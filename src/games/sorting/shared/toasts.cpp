/*
 * Has the level controller create the toasts, keeps references to them, and forwards confused taps
 * together with the current level.
 */
#include "games/sorting/shared/toasts.h"

namespace lumidor::sorting {
namespace {

// The taller look has the same offset and serves the "dontDrag" and "bottleCompleteAlready"
// toasts.
constexpr LevelControllerExt::ToastLook low{.yOffset = -150}, lowAndTall{.extendHeight = 20, .yOffset = -150};

}  // namespace

// The initialisers use the parameter `game`, since `game_` is declared after the toasts and not
// yet bound when they are created. The object must not outlive the controller, to which it keeps a
// reference.
Toasts::Toasts(LevelControllerExt& game, const ToastTexts& texts, bool considerLevel)
    : dontDragToast(game.CreateSmartToast("dontDrag", texts.dontDrag, 8, lowAndTall)),
      onlySameColorToast(game.CreateSmartToast("onlySameColor", texts.onlySameColor, 8, low)),
      emptyBottleToast(game.CreateSmartToast("emptyBottle", texts.emptyBottle, 8, low)),
      bottleFullToast(game.CreateSmartToast("bottleFull", texts.bottleFull, 8, low)),
      bottleCompleteAlreadyToast(
          game.CreateSmartToast("bottleCompleteAlready", texts.bottleCompleteAlready, 8, lowAndTall)),
      restartToast(game.CreateSmartToast(
          "restart", "Tap here to reset the puzzle back to the beginning position", 7, {.yOffset = 150})),
      undoToast(game.CreateSmartToast("undo", "Tap here to undo your moves so far", 7, {.yOffset = -130})),
      hintUndoingToast(game.CreateToast(
          "hintUndoing", "**Undoing**... we first must go back, as from this position there is no solution!",
          50, {.yOffset = -180, .opacity = 0.87f})),
      game_(game),
      considerLevel_(considerLevel)
{}

void Toasts::OnConfused(SmartToast& toast, int minN)
{
    // The level is read at each tap, so it follows the player's progress.
    toast.OnConfusedInputEventConsideringLevel(game_.Level(), considerLevel_, float(minN));
}

}  // namespace lumidor::sorting
