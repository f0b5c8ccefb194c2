// One level in play: the committed line, and how much of it came from hints.
//
// During a drag the line is the sequencer's selection, and `line` is empty.
#pragma once
#include "games/paths/fill/level.h"

namespace lumidor::fill {

struct Round {
    FillLevel level;
    Path line;
    int hintedUpToMove = 0;  // index of the last cell that a hint placed; the line stays up to there

    bool IsComplete() const { return std::ssize(line) == level.NumEmpty(); }
    bool HaveAnyLinesReally() const { return line.size() > 1; }
    bool HasHints() const { return hintedUpToMove > 0; }

    // A drag begins on the start or on the line: removes the line and returns it up to that tile.
    Path TakeLineAt(Vec2i tile);
    void Restart();  // hinted moves stay

    // --- hints; these need the level's solution -----------------------------------------------------
    int NumRight() const;  // cells from the start that agree with the solution
    bool LacksHintedMoves() const { return std::ssize(line) < hintedUpToMove; }
    void GrantMoves(int count);  // beyond the line's end
    void LayHintedMoves();       // lengthens a right line to the last hinted move

    // How stuck the player seems, about -0.25 to 1.45. Without a solution it counts dead ends and split
    // regions.
    float Stuckness(bool mayUseSolution) const;
};

}  // namespace lumidor::fill
