// The rules: pieces on a square grid with one empty slot. A piece is the index of its home cell, counted row
// by row from the top left; the last index is the empty slot.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "platform/base/random.h"

namespace lumidor::sliding_picture {

class Board {
public:
    explicit Board(int side = 3);  // solved

    int Side() const { return side_; }
    int GhostPiece() const { return side_ * side_ - 1; }
    Vec2i PositionInGrid(int piece) const;                      // column and row
    const std::vector<int>& Pieces() const { return pieces_; }  // by cell
    std::optional<int> PieceAt(Vec2i cell) const;               // nothing beyond the board
    bool IsSolved() const { return std::ranges::is_sorted(pieces_); }

    // Moves the piece, and all between it and the empty slot, by one cell. False when they are not in line.
    bool Slide(int piece);

private:
    int& At(Vec2i cell) { return pieces_[cell.y * side_ + cell.x]; }

    void MoveMultiplePieces(Vec2i gap, Vec2i goal);

    int side_;
    std::vector<int> pieces_;
};

// Mixes a board by legal slides, so that it can always be solved.
class SlidingPuzzleShuffle {
public:
    // One random slide, which avoids the pieces that were shuffled last.
    void ShuffleOnce(Board& board, Random& random);

private:
    bool CheckIfInLastButtons(int piece) const { return std::ranges::count(lastButtons_, piece) > 0; }
    void InsertIntoLastButtons(int piece);

    std::array<int, 4> lastButtons_{-1, -1, -1, -1};
};

}  // namespace lumidor::sliding_picture
