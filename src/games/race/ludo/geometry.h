// Where things lie on the board, in canvas pixels around its middle. BLUE's places lie opposite RED's.
#pragma once
#include "games/race/ludo/board.h"
#include "platform/base/math.h"

namespace lumidor::ludo {

constexpr float cellSize = 64, boardSize = 1000, cornerSize = 6 * cellSize - 8;

Vec2 PlaceOf(Slot slot);
Vec2 PlaceOfYard(Player player);
Vec2 PlaceInYard(Piece piece);
Vec2 GetDicePosition(Player player);  // the corner beside its yard
inline Vec2 PlaceOf(const Board& board, Piece piece)
{
    return board.SlotOf(piece) ? PlaceOf(*board.SlotOf(piece)) : PlaceInYard(piece);
}

}  // namespace lumidor::ludo
