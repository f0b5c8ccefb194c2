// Decides whether a mistake makes a puzzle: each move of its refutation must be the only good one.
#pragma once
#include <optional>

#include "games/chess/chess_puzzles/making/analyser.h"

namespace lumidor::chess_puzzles {

struct Line {
    Board start;  // before the mistake
    // The mistake, the player's first move, the reply, ... the player's last move.
    std::vector<MoveCode> moves;

    int PlayerMoves() const { return int(moves.size()) / 2; }
    Board Before(int move) const;
    Board End() const { return Before(int(moves.size())); }

    // "FEN;e2e4 e7e5", and back.
    std::string ToString() const;
    static Line Parse(std::string_view text);
};

constexpr int winningScore = 240;

// The line ends with the mate, or as soon as the gain is safe. Nothing where two moves would do, or none.
std::optional<Line> FindSolution(Analyser& analyser, const Board& board, MoveCode mistake, int depth);

}  // namespace lumidor::chess_puzzles
