// The 64 squares of reversi: which moves are legal, and which discs a move turns over.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/enum_names.h"

namespace lumidor::reversi {

constexpr int Rows = 8, Cols = 8;

LUMIDOR_ENUM(ReversiPlayer, None, Black, White);
ReversiPlayer Opponent(ReversiPlayer player);  // None has none

// A square from the upper left, or a step between squares.
struct Position {
    int Row = 0, Col = 0;

    constexpr int Index() const { return Row * Cols + Col; }
    constexpr Position operator+(Position step) const { return {Row + step.Row, Col + step.Col}; }
    friend bool operator==(Position, Position) = default;
};

// Row by row.
inline constexpr auto allSquares = [] {
    std::array<Position, Rows * Cols> squares;
    for (int i = 0; i < Rows * Cols; ++i) squares[i] = {i / Cols, i % Cols};
    return squares;
}();
inline constexpr Position Directions[] = {{-1, -1}, {-1, 0}, {-1, 1}, {0, -1},
                                          {0, 1},   {1, -1}, {1, 0},  {1, 1}};

constexpr bool IsInsideBoard(Position pos)
{
    return pos.Row >= 0 && pos.Row < Rows && pos.Col >= 0 && pos.Col < Cols;
}

class Squares {
public:
    static Squares Opening();
    static Squares Of(std::string_view text);  // row by row: X is black, O white, a dot empty
    std::string ToString() const;

    ReversiPlayer& operator[](Position pos) { return owners_[pos.Index()]; }
    ReversiPlayer operator[](Position pos) const { return owners_[pos.Index()]; }
    bool Holds(Position pos, ReversiPlayer player) const
    {
        return IsInsideBoard(pos) && (*this)[pos] == player;
    }
    int DiscCount(ReversiPlayer player) const;
    std::vector<Position> OccupiedPositions() const;

    // What a disc of the player on `pos` closes, whatever stands there: how many discs in one direction,
    // whether any at all, and which, nearest first in each direction.
    int OutflankedInDir(Position pos, ReversiPlayer player, Position step) const;
    bool OutflanksAny(Position pos, ReversiPlayer player) const;
    std::vector<Position> Outflanked(Position pos, ReversiPlayer player) const;

    bool IsMoveLegal(Position pos, ReversiPlayer player) const;
    bool HaveValidMoves(ReversiPlayer player) const;
    std::vector<Position> FindLegalMoves(ReversiPlayer player) const;  // row by row
    void Place(Position pos, ReversiPlayer player);                    // and turns over what it outflanks

    friend bool operator==(const Squares&, const Squares&) = default;

private:
    std::array<ReversiPlayer, Rows * Cols> owners_{};
};

}  // namespace lumidor::reversi
