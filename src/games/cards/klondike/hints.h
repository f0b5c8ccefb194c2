// The toasts that explain klondike to a player who tries what can't be done.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "ui/smart_toast.h"

namespace lumidor::klondike {

struct Hints {
    explicit Hints(LevelControllerExt& game);

    SmartToast& onlyAcesToast;
    SmartToast& onlyKingsToast;
    SmartToast& moveAcesToTarget;
    SmartToast& cantMoveCard;
    bool showingMoveAcesToTarget = false, showingCantMoveCard = false;  // by A/B value
};

}  // namespace lumidor::klondike
