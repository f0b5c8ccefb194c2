// The toasts that explain klondike to a player who tries what can't be done.
#pragma once
#include <span>

#include "gameframework/controller/level_controller_ext.h"
#include "ui/smart_toast.h"

namespace lumidor::klondike {

struct Hints {
    Hints(LevelControllerExt& game, std::span<const int> ab);  // with the game's A/B values

    SmartToast& onlyAcesToast;
    SmartToast& onlyKingsToast;
    SmartToast& moveAcesToTarget;
    SmartToast& cantMoveCard;
    bool showingMoveAcesToTarget = false, showingCantMoveCard = false;
};

}  // namespace lumidor::klondike
