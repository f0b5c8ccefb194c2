/*
 * Applies the rules of one round to its board. Deal sets up the squares, Select picks the one that
 * later calls work on, and SetValue, Reveal and Erase call Remember before they change it, so that
 * Undo can go back. Undo restores the board alone: a lost life stays lost.
 */
#include "games/logic/sudoku/round.h"

#include "foundation/random_pick.h"
#include "games/logic/sudoku/puzzle_list.h"

namespace lumidor::sudoku {
namespace {

void AddGivens(Grid& givens, const Grid& solution, Round::Range extraGivens, Random& random)
{
    std::vector<Vec2i> holes;
    for (Vec2i at : allSquares)
        if (givens[at] == 0) holes.push_back(at);
    Shuffle(holes, random);
    // The cap keeps the loop within the list when few holes are left.
    int extra = std::min(random.Int(extraGivens.min, extraGivens.max + 1), int(holes.size()));
    for (int i = 0; i < extra; ++i) givens[holes[i]] = solution[holes[i]];
}

}  // namespace

Round Round::Deal(const SudokuPuzzle& puzzle, Range extraGivens, Random& random)
{
    Grid solution = SudokuList::BitsToGrid(puzzle.solution), givens = solution;
    // This must come before AddGivens, which looks for squares that are 0.
    SudokuList::ApplyGivens(givens, puzzle.given);
    AddGivens(givens, solution, extraGivens, random);

    Round round;
    round.board = Board(solution, givens);
    return round;
}

void Round::Select(Vec2i at)
{
    if (selected != at) isInNotesMode = false;
    selected = at;
}

bool Round::CanErase() const
{
    return CanSolve() && board[*selected] != Information();
}

Round::Entry Round::SetValue(int digit)
{
    if (!CanSolve()) return Entry::Nothing;
    // It stands after the check, so an ignored tap leaves no move to undo.
    Remember();
    if (isInNotesMode) {
        board.SetNote(*selected, digit);
        return Entry::Note;
    }
    if (digit == board[*selected].correctValue) {
        Solve();
        return Entry::Right;
    }
    board.SetValue(*selected, digit);
    --lives;
    return Entry::Wrong;
}

void Round::Reveal()
{
    if (!CanSolve()) return;
    Remember();
    // A hint may come in notes mode, but it places a real digit.
    isInNotesMode = false;
    Solve();
}

void Round::Solve()
{
    int digit = board[*selected].correctValue;
    board.SetValue(*selected, digit);
    board.RemoveNotesOfValue(*selected, digit);
}

void Round::Erase()
{
    if (!CanErase()) return;
    Remember();
    board.Erase(*selected);
}

void Round::Undo()
{
    if (!CanUndo()) return;
    // The move is used before it is dropped, as pop_back destroys it.
    board.Restore(moves.back());
    moves.pop_back();
}

Digits Round::GetOfferedDigits(bool helpWithNotes) const
{
    if (!CanSolve()) return {};
    if (!isInNotesMode) return board.GetAvailableNumbers();
    return helpWithNotes ? board.GetAvailableNotesValues(*selected) : allDigits;
}

}  // namespace lumidor::sudoku
