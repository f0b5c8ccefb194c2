// A game in progress as one bit-packed text, with the plays of the turn, so that they can still be undone.
#pragma once
#include "games/race/backgammon/board.h"

namespace lumidor::backgammon {

struct LoadedBackgammonState {
    bool hasPerformedMoves = false;  // a roll has come to rest
    BackgammonBoard board;
    Plays undoPlaysMade;  // in this turn, the oldest first
};

std::string SerializeState(const LoadedBackgammonState& state);
// Throws when the position is damaged. Plays that don't fit it are dropped, and the position stays.
LoadedBackgammonState DeserializeState(const std::string& text);

}  // namespace lumidor::backgammon
