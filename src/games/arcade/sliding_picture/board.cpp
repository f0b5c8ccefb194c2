#include "games/arcade/sliding_picture/board.h"

#include <numeric>

namespace lumidor::sliding_picture {

Board::Board(int side) : side_(side), pieces_(side * side)
{
    std::iota(pieces_.begin(), pieces_.end(), 0);
}

Vec2i Board::PositionInGrid(int piece) const
{
    int cell = int(std::ranges::find(pieces_, piece) - pieces_.begin());
    return {cell % side_, cell / side_};
}

bool Board::Slide(int piece)
{
    Vec2i gap = PositionInGrid(GhostPiece()), goal = PositionInGrid(piece), way = goal - gap;
    if ((way.x == 0) == (way.y == 0)) return false;
    MoveMultiplePieces(gap, goal);
    return true;
}

// Moves the empty slot along its row or column to `goal`.
void Board::MoveMultiplePieces(Vec2i gap, Vec2i goal)
{
    Vec2i step{std::clamp(goal.x - gap.x, -1, 1), std::clamp(goal.y - gap.y, -1, 1)};
    for (; gap != goal; gap += step) std::swap(At(gap), At(gap + step));
}

void Board::InsertIntoLastButtons(int piece)
{
    std::shift_left(lastButtons_.begin(), lastButtons_.end(), 1);
    lastButtons_.back() = piece;
}

void Board::ShuffleOnce(Random& random)
{
    constexpr Vec2i directions[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    constexpr int choosyAttempts = 8;
    for (int attempts = 0;; ++attempts) {
        Vec2i cell = PositionInGrid(GhostPiece()) + directions[random.Int(0, 4)];
        if (std::min(cell.x, cell.y) < 0 || std::max(cell.x, cell.y) >= side_) continue;
        int piece = At(cell);
        if (attempts < choosyAttempts && CheckIfInLastButtons(piece)) continue;
        InsertIntoLastButtons(piece);
        Slide(piece);
        return;
    }
}

}  // namespace lumidor::sliding_picture
