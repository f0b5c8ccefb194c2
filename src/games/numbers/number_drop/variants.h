// The game's A/B values: how fast it is, which blocks come, and whether there are undos.
#pragma once
#include "games/numbers/number_drop/round.h"
#include "models/experiment.h"

namespace lumidor::number_drop {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, AutoFallCopy, FallSpeed, FasterProgress, Progression, MinPowerToHighlight,
             AnimationSpeed, ReRandomizeProb, ReRandomizeProb2, Unused, ExtraRange, OneLessRowWhenNotFalling,
             OnlyEndWhenNoMergePossible, Undos);

struct Variants {
    static const ExperimentSet experiments;

    Settings rules;
    float fallSpeed = 0;  // units a second
    float animationSpeedFactor = 1;
    int minPowerToHighlight = 10;
    bool allowUndos = true, freeUndoEachGame = true;

    Variants() = default;
    Variants(std::span<const int> values, int rows, bool autoFall);
};

}  // namespace lumidor::number_drop
