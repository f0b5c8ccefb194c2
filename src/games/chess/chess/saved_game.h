// The saved forms of a game of chess. All are JSON, and all readers throw when a text is damaged.
#pragma once
#include <string>

#include "foundation/save/record.h"
#include "games/chess/chess/variants.h"
#include "games/chess/shared/engine/board.h"
#include "games/chess/shared/engine/move_record.h"

namespace lumidor::chess {

// One position of the game: the present one, or one to which an undo returns.
struct StateInf {
    std::string fenString;
    int redPieces = 0, bluePieces = 0;
    int numMoves = 0;  // made by people
    Vec2i lastMoveFrom = MoveRecord::nowhere, lastMoveTo = MoveRecord::nowhere;
    int movesSinceCapturedOrMovedPawn = 0;
    LUMIDOR_RECORD(fenString, redPieces, bluePieces, numMoves, lastMoveFrom, lastMoveTo,
                   movesSinceCapturedOrMovedPawn)
};

std::string SerializeState(const Board& board, const MoveRecord& record, int turnsCount);
StateInf DeserializeState(const std::string& text);

// What led to the position.
struct GameHistory {
    Deque<std::uint64_t> stateHistory;
    Deque<std::string> prevStateForUndo;  // texts of SerializeState, of which only the last three are saved
};

std::string SerializeStateHistory(const GameHistory& history);
GameHistory DeserializeStateHistory(const std::string& text);

// The free undos, which outlast a game.
struct OverallProgressStateInf {
    int numUndosRemaining = 1;
    int numMovesSinceLastUndoGranted = 0;
    LUMIDOR_RECORD(numUndosRemaining, numMovesSinceLastUndoGranted)

    // At the start of a game. Tells whether an undo was given.
    bool ConsiderGrantingUndo(const Variants& variants);
};

std::string SerializeOverallProgressState(const OverallProgressStateInf& progress);
OverallProgressStateInf DeserializeOverallProgressState(const std::string& text);

}  // namespace lumidor::chess
