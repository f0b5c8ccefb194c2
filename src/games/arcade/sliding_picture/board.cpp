/*
 * Keeps the pieces in one list by cell and changes it by swapping the empty slot with its
 * neighbours. Slide checks that a piece is in line and then walks the slot to it. The shuffle goes
 * through Slide as well and remembers its last four pieces.
 */
#include "games/arcade/sliding_picture/board.h"

#include <numeric>

namespace lumidor::sliding_picture {

Board::Board(int side) : side_(side), pieces_(side * side)
{
    std::iota(pieces_.begin(), pieces_.end(), 0);
}

Vec2i Board::PositionInGrid(int piece) const
{
    // The piece has to be on the board. On a solved board of side 3, piece 5 is in cell 5: column
    // 2, row 1.
    int cell = int(std::ranges::find(pieces_, piece) - pieces_.begin());
    return {cell % side_, cell / side_};
}

std::optional<int> Board::PieceAt(Vec2i cell) const
{
    if (std::min(cell.x, cell.y) < 0 || std::max(cell.x, cell.y) >= side_) return {};
    return pieces_[cell.y * side_ + cell.x];
}

bool Board::Slide(int piece)
{
    Vec2i gap = PositionInGrid(GhostPiece()), goal = PositionInGrid(piece), way = goal - gap;
    // Exactly one difference must be zero. Both are zero for the empty slot itself, neither for a
    // piece out of line.
    if ((way.x == 0) == (way.y == 0)) return false;
    MoveMultiplePieces(gap, goal);
    return true;
}

// Moves the empty slot along its row or column to `goal`.
void Board::MoveMultiplePieces(Vec2i gap, Vec2i goal)
{
    Vec2i step{std::clamp(goal.x - gap.x, -1, 1), std::clamp(goal.y - gap.y, -1, 1)};
    // With the slot before pieces a and b, sliding b gives a, slot, b and then a, b, slot.
    for (; gap != goal; gap += step) std::swap(At(gap), At(gap + step));
}

void SlidingPuzzleShuffle::InsertIntoLastButtons(int piece)
{
    std::shift_left(lastButtons_.begin(), lastButtons_.end(), 1);
    lastButtons_.back() = piece;
}

void SlidingPuzzleShuffle::ShuffleOnce(Board& board, Random& random)
{
    constexpr Vec2i directions[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    constexpr int choosyAttempts = 8;
    for (int attempts = 0;; ++attempts) {
        auto piece = board.PieceAt(board.PositionInGrid(board.GhostPiece()) + directions[random.Int(0, 4)]);
        // After eight tries recent pieces are allowed too, or the loop could never end in a corner
        // where both neighbours are recent.
        if (!piece || (attempts < choosyAttempts && CheckIfInLastButtons(*piece))) continue;
        InsertIntoLastButtons(*piece);
        board.Slide(*piece);
        return;
    }
}

}  // namespace lumidor::sliding_picture
