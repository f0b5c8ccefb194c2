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

struct Board;

// A line of three cells. Cells are numbered row by row from the upper left.
struct Tripletta {
    std::array<int, 3> celle;

    bool IsVinto(const Board& board, TipoTris mark) const;  // all three hold the mark
    // The empty cell with which this mark completes the line, and the one with which it stops the other.
    std::optional<int> PuoVincere(const Board& board, TipoTris mark) const;
    std::optional<int> PuoBloccare(const Board& board, TipoTris mark) const;
};
inline constexpr Tripletta tripletteDaControllare[]{{{0, 1, 2}}, {{3, 4, 5}}, {{6, 7, 8}}, {{0, 3, 6}},
                                                    {{1, 4, 7}}, {{2, 5, 8}}, {{0, 4, 8}}, {{2, 4, 6}}};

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
    bool ControllaSePareggio() const { return IsGrigliaPiena(); }  // where nobody has won, it is a draw

    // What the computer, which plays O, looks for.
    bool BotCanPlayOnCenterAtTheStart() const;
    std::optional<int> ControllaSePuoiVincereCPU() const;  // a cell that wins
    std::optional<int> ControllaSePuoiBloccare() const;    // one that stops X
    int MettilaDoveVuoi(Random& random) const;             // any empty one; -1 when there is none

    // As it looks: "X . O" for each row.
    std::string ToString() const;
    static Board Of(std::string_view text);
};

// Where the computer puts its O, on a board that is not full. `botDifficulty` is how likely it sees lines of
// two, its own or the player's; otherwise it plays anywhere.
int ChooseCell(const Board& board, float botDifficulty, Random& random);

}  // namespace lumidor::tic_tac_toe
