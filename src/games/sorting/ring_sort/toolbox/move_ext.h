// A move or its undoing, with the time at which it was made.
#pragma once
#include "foundation/text/format.h"
#include "games/sorting/shared/pile.h"

namespace lumidor::ring_sort {

struct MoveExt {
    sorting::Move move;
    bool isUndo = false;
    float time = 0;  // seconds

    std::string ToString() const
    {
        return Format("[{0}:{1}, time:{2:N3}s]", isUndo ? "undo" : "move", move, time);
    }
};

}  // namespace lumidor::ring_sort
