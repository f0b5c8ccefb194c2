// The toasts that explain freecell to a player who tries what can't be done.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/cards/freecell/round.h"
#include "ui/smart_toast.h"

namespace lumidor::freecell {

struct Hints {
    Hints(LevelControllerExt& game, int numCells);

    // A move that worked shows which rules the player has understood.
    void OnCorrectMove(PileId destination);

    SmartToast& onlyAcesToast;
    SmartToast& onlyOneCardInFreePileToast;
    SmartToast& allFreePilesFullToast;
    SmartToast& pileTooBigToast;
    SmartToast& basicLogicToast;
    SmartToast& pileNotInOrderToast;
    SmartToast& freeCellLockedToast;
    SmartToast& undoToast;
    Toast& unlockedFreePileToast;
};

}  // namespace lumidor::freecell
