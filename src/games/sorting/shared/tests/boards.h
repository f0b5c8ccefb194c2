// Boards for tests, and a search that is too plain to be wrong.
#pragma once
#include <algorithm>
#include <set>

#include "foundation/random_pick.h"
#include "games/sorting/shared/pile.h"
#include "games/sorting/shared/solvers/solution_inf.h"

namespace lumidor::sorting {

inline std::vector<MoveInf> LegalMoves(const Board& board)
{
    std::vector<MoveInf> moves;
    for (auto& src : board)
        for (auto& dst : board)
            if (src.id != dst.id && !src.IsEmpty() && dst.CanPourIntoBottle(src.TopColorId()))
                moves.push_back({src.id, dst.id});
    return moves;
}

inline Board After(Board board, MoveInf move)
{
    Pour(board[move.from], board[move.to]);
    return board;
}

// Three colours, none or one empty pile, any number of slots open on the extra one, and a few moves made.
inline Board SmallBoard(int seed, int numPerBottle = 4)
{
    SeededRandom random(seed);
    std::string colors;
    for (char color : {'0', '1', '2'}) colors.append(numPerBottle, color);
    Shuffle(colors, random);
    for (int i = 3; i > 0; --i) colors.insert(i * numPerBottle, " ");
    Board board = BoardOf(colors + (seed % 3 ? "- -" : "-"), random.Next(numPerBottle + 1), numPerBottle);
    for (int left = random.Next(4); left > 0 && !LegalMoves(board).empty(); --left)
        board = After(board, GetRandomElement(LegalMoves(board), random));
    return board;
}

// Moves + 1 of a shortest solution, breadth first by the game's own rules.
inline int PlainDepth(const Board& start)
{
    auto keyOf = [](const Board& board) {
        std::vector<int> key;
        for (auto& pile : board) {
            key.push_back(0);
            for (int color : pile.bottleColorIds) key.back() = key.back() * 16 + color + 1;
        }
        std::sort(key.begin(), key.end() - 1);
        return key;
    };
    std::set seen = {keyOf(start)};
    std::vector<Board> layer = {start};
    for (int depth = 1; !layer.empty(); ++depth) {
        for (auto& board : std::exchange(layer, {})) {
            if (IsSolved(board)) return depth;
            for (MoveInf move : LegalMoves(board))
                if (Board next = After(board, move); seen.insert(keyOf(next)).second) layer.push_back(next);
        }
    }
    return SolutionInf::noSolution;
}

// Plays what `solve` advises until the board is solved; false when it gives no legal move or goes in circles.
inline bool IsSolvedByHints(Board board, auto solve)
{
    for (int moves = 0; moves < 200 && !IsSolved(board); ++moves) {
        SolutionInf hint = solve(board);
        MoveInf move{hint.bestFirstMoveFrom, hint.bestFirstMoveTo};
        if (std::ranges::count(LegalMoves(board), move) == 0) return false;
        board = After(board, move);
    }
    return IsSolved(board);
}

}  // namespace lumidor::sorting
