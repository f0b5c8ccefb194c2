// The boards of the difficulties, and how often each gives a free hint.
#pragma once
#include "foundation/difficulty.h"

namespace lumidor::minesweeper {

struct Settings {
    int width, height;
    float tilemapScale;  // canvas pixels from one square to the next
    int mineCount;
    int startNumHints = 1;
    int extraHintEveryInitial = 4, extraHintEveryMax = 5;  // wins
};

const Settings& GetSettings(Difficulty difficulty);

}  // namespace lumidor::minesweeper
