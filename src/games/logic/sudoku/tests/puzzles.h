// A solved grid and a round on it, for tests.
#pragma once
#include <vector>

#include "games/logic/sudoku/round.h"

namespace lumidor::sudoku {

inline const Grid solved = GridOf(R"(534678912
                                     672195348
                                     198342567
                                     859761423
                                     426853791
                                     713924856
                                     961537284
                                     287419635
                                     345286179)");

// Everything is given but these squares.
inline Round RoundWithHoles(const std::vector<Vec2i>& holes)
{
    Grid givens = solved;
    for (Vec2i at : holes) givens[at] = 0;
    Round round;
    round.board = Board(solved, givens);
    return round;
}

}  // namespace lumidor::sudoku
