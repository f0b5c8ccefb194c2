// When the player may end a game against the computer in a draw.
#pragma once
#include "games/chess/chess/variants.h"
#include "games/chess/shared/engine/board.h"
#include "games/chess/shared/engine/move_record.h"

namespace lumidor::chess {

// After a threefold repetition, after many moves without progress, or with too few pieces for a mate.
bool ShouldOfferDraw(const Board& board, const MoveRecord& record, const Variants& variants);

}  // namespace lumidor::chess
