// The game's A/B values, and what they mean.
#pragma once
#include "foundation/difficulty.h"
#include "games/numbers/number_drop/round.h"

namespace lumidor {
class LevelControllerExt;
}  // namespace lumidor

namespace lumidor::number_drop {

// Stored by number: never reorder.
enum Experiment {
    AutoFallCopy,
    FallSpeed,
    FasterProgress,
    Progression,
    MinPowerToHighlight,
    AnimationSpeed,
    ReRandomizeProb,
    ReRandomizeProb2,
    Unused,
    ExtraRange,
    OneLessRowWhenNotFalling,
    OnlyEndWhenNoMergePossible,
    Undos,
};

struct Tuning {
    Settings rules;
    float fallSpeed = 0;  // units a second
    float animationSpeedFactor = 1;
    int minPowerToHighlight = 10;
    bool allowUndos = true, freeUndoEachGame = true;

    static Tuning Of(const LevelControllerExt& game, bool autoFall);
};

}  // namespace lumidor::number_drop
