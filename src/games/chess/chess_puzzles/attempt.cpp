/*
 * Compares the moves played with the solution and keeps a board for each position, so that taking
 * a move back only drops the last entry of both lists.
 */
#include "games/chess/chess_puzzles/attempt.h"

#include <algorithm>

namespace lumidor::chess_puzzles {

std::optional<PuzzleMove> Attempt::NextMove() const
{
    // With one move played of a solution of two, the comparison stops at the end of played_ and
    // expected points to the second.
    auto [made, expected] = std::ranges::mismatch(played_, solution_);
    if (made != played_.end() || expected == solution_.end()) return {};
    return *expected;
}

bool Attempt::IsCorrect(PuzzleMove move) const
{
    auto expected = NextMove();
    return (expected && *expected == move) || After(move).IsCheckmated();
}

void Attempt::Play(PuzzleMove move)
{
    boardStates_.push_back(After(move));
    played_.push_back(move);
}

void Attempt::TakeBack()
{
    boardStates_.pop_back();
    played_.pop_back();
}

}  // namespace lumidor::chess_puzzles
