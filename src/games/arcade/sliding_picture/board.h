// The rules: pieces on a square grid with one empty slot. A piece is the index of its home cell, counted row
// by row from the top left; the last index is the empty slot.
#pragma once
#include <array>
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
    bool IsSolved() const { return std::ranges::is_sorted(pieces_); }

    // Moves the piece, and all between it and the empty slot, by one cell. False when they are not in line.
    bool Slide(int piece);
    // One random slide, which avoids the pieces that were shuffled last.
    void ShuffleOnce(Random& random);

private:
    int& At(Vec2i cell) { return pieces_[cell.y * side_ + cell.x]; }

    void MoveMultiplePieces(Vec2i gap, Vec2i goal);
    bool CheckIfInLastButtons(int piece) const { return std::ranges::count(lastButtons_, piece) > 0; }
    void InsertIntoLastButtons(int piece);

    int side_;
    std::vector<int> pieces_;
    std::array<int, 4> lastButtons_{-1, -1, -1, -1};  // the pieces that were shuffled last
};

}  // namespace lumidor::sliding_picture
