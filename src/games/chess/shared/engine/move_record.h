// What is remembered of the moves so far: the last one for its highlight, the others for the draw rules.
#pragma once
#include "collections/deque.h"
#include "games/chess/shared/engine/notation.h"

namespace lumidor::chess {

struct MoveRecord {
    static constexpr int longestHistory = 101;
    static constexpr Vec2i nowhere{-1, -1};

    Vec2i lastMoveFrom = nowhere, lastMoveTo = nowhere;
    Deque<std::uint64_t> stateHistory;      // the hash after each half-move, the newest last
    int movesSinceCapturedOrMovedPawn = 0;  // half-moves

    void Note(int fromSquare, int toSquare, bool capturedOrMovedPawn, std::uint64_t hashAfter)
    {
        lastMoveFrom = ConvertSquareToXY(fromSquare);
        lastMoveTo = ConvertSquareToXY(toSquare);
        if (stateHistory.Count() >= longestHistory) stateHistory.RemoveFromFront();
        stateHistory.AddToBack(hashAfter);
        movesSinceCapturedOrMovedPawn = capturedOrMovedPawn ? 0 : movesSinceCapturedOrMovedPawn + 1;
    }
};

}  // namespace lumidor::chess
