// When a game ends in a draw, or the player may end it in one against the computer.
#pragma once
#include "games/chess/chess/variants.h"
#include "games/chess/shared/engine/board.h"
#include "games/chess/shared/engine/move_record.h"

namespace lumidor::chess {

// After a threefold repetition, after many moves without progress, or with too few pieces for a mate.
bool ShouldOfferDraw(const Board& board, const MoveRecord& record, const Variants& variants);

// Whether neither side could ever mate: besides the kings there is at most one knight or bishop.
bool IsDeadPosition(const Board& board);

}  // namespace lumidor::chess
