// The grid of tic-tac-toe, and how the computer plays on it.
#pragma once
#include <algorithm>
#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "foundation/enum_names.h"
#include "platform/base/random.h"

namespace lumidor::tic_tac_toe {

LUMIDOR_ENUM(TipoTris, VUOTO, X, O);  // what a cell holds; VUOTO is nothing

// The eight lines of three cells. Cells are numbered row by row from the upper left.
using Tripletta = std::array<int, 3>;
inline constexpr std::array<Tripletta, 8> allLines{
    {{0, 1, 2}, {3, 4, 5}, {6, 7, 8}, {0, 3, 6}, {1, 4, 7}, {2, 5, 8}, {0, 4, 8}, {2, 4, 6}}};

struct Board {
    static constexpr int numCells = 9, centre = 4;
    std::array<TipoTris, numCells> cells{};

    TipoTris& operator[](int cell) { return cells[cell]; }
    TipoTris operator[](int cell) const { return cells[cell]; }
    int CountEmpty() const;
    int FirstFreeCell() const { return int(std::ranges::find(cells, TipoTris::VUOTO) - cells.begin()); }
    bool IsGrigliaPiena() const { return CountEmpty() == 0; }  // the grid is full
    // Checks for a win: the first line that holds three of these marks.
    std::optional<int> ControllaSeVinto(TipoTris mark) const;
    // The empty cell of the first line that holds two of them.
    std::optional<int> FindThird(TipoTris mark) const;

    // As it looks: "X . O" for each row.
    std::string ToString() const;
    static Board Of(std::string_view text);
};

// Where the computer puts its O, on a board that is not full. `botDifficulty` is how likely it sees lines of
// two, its own or the player's; otherwise it plays anywhere.
int ChooseCell(const Board& board, float botDifficulty, Random& random);

}  // namespace lumidor::tic_tac_toe
