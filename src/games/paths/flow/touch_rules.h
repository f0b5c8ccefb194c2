// Which tile a finger counts on. Margins let a sloppy drag reach the next cell, and keep it from backing up
// or cutting another line by accident.
#pragma once
#include "games/paths/flow/round.h"

namespace lumidor::flow {

struct TouchRules {
    float overwriteMargin = 0.4f;  // how far the finger must leave the last cell to cut another line

    enum class Verdict {
        Missed,    // the finger isn't there, or the line can't go there from where it is
        WrongDot,  // one of another colour
        Guarded,   // the finger has to go further first
        Counts,
    };
    struct Answer {
        Verdict verdict;
        Path inBetween = {};  // cells that join the line before the tile
    };
    // `selection` is the line being dragged, and empty when a touch begins. `finger` is in cells.
    Answer IsTouching(const Round& round, const Path& selection, Vec2i tile, Vec2 finger) const;
};

}  // namespace lumidor::flow
