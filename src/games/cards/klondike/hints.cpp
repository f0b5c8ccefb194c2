/*
 * Creates klondike's toasts through the game and sets two flags from the A/B values. The toasts
 * are held by reference only, so they have to live as long as this object.
 */
#include "games/cards/klondike/hints.h"

#include "games/cards/klondike/variants.h"

namespace lumidor::klondike {

// Both flags are read once, here; a later change in `ab` doesn't reach them.
Hints::Hints(LevelControllerExt& game, std::span<const int> ab)
    : onlyAcesToast(
          game.CreateSmartToast("onlyAces", "Only **Aces** can be placed on an empty top square!", 5)),
      onlyKingsToast(game.CreateSmartToast("onlyKings", "Only **Kings** can be placed in empty columns!", 5)),
      moveAcesToTarget(
          game.CreateSmartToast("moveAcesToTarget",
                                "Move Aces to the top squares (and then follow with 2,3,4,etc of the same "
                                "suit). Win by getting all the cards to the top!",
                                10, {.extendHeight = 60, .yOffset = -80})),
      cantMoveCard(
          game.CreateSmartToast("cantMoveCard", "This card can't be moved anywhere!", 6, {.yOffset = -60})),
      showingMoveAcesToTarget(showsAcesToast.In(ab)),
      showingCantMoveCard(showsCantMoveToast.In(ab))
{}

}  // namespace lumidor::klondike
