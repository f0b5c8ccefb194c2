// Which tile a finger counts on. Margins let a sloppy drag reach the next cell, and keep it from backing up
// by accident.
#pragma once
#include "games/paths/fill/round.h"

namespace lumidor::fill {

struct TouchRules {
    float backUpMargin = 0.38f;            // how far the finger must leave the last cell to go back
    bool preventChangesOnceFilled = true;  // a finger that overshoots the last cell spoils nothing

    enum class Verdict {
        Missed,   // the finger isn't there, or the board takes no more touches
        Hinted,   // a hinted move, where no gesture may start
        Refused,  // the line can't go there from where it is
        Counts,
    };
    struct Answer {
        Verdict verdict;
        Path inBetween = {};  // cells that join the line before the tile
    };
    // `selection` is the line being dragged, and empty when a touch begins. `finger` is in cells.
    Answer IsTouching(const Round& round, const Path& selection, Vec2i tile, Vec2 finger) const;
};

}  // namespace lumidor::fill
