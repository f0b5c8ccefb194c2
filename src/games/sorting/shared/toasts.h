// The toasts that ring sort and water sort both have.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "ui/smart_toast.h"

namespace lumidor::sorting {

// Those that speak of bolts or of bottles.
struct ToastTexts {
    const char *dontDrag, *onlySameColor, *emptyBottle, *bottleFull, *bottleCompleteAlready;
};

struct Toasts {
    Toasts(LevelControllerExt& game, const ToastTexts& texts, bool considerLevel);

    // A tap that did nothing. Players on higher levels get the toast less readily.
    void OnConfused(SmartToast& toast, int minN = -1);

    SmartToast &dontDragToast, &onlySameColorToast, &emptyBottleToast, &bottleFullToast,
        &bottleCompleteAlreadyToast;
    SmartToast &restartToast, &undoToast;
    Toast& hintUndoingToast;

private:
    LevelControllerExt& game_;
    bool considerLevel_;
};

}  // namespace lumidor::sorting
