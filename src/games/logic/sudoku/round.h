// One game in progress: the board, and everything that the player can do to it.
#pragma once
#include <optional>
#include <vector>

#include "games/logic/sudoku/board.h"

namespace lumidor {
class Random;
}

namespace lumidor::sudoku {

struct SudokuPuzzle;

class Round {
public:
    static constexpr int livesAtStart = 2;

    Board board;
    int lives = livesAtStart;  // further wrong digits allowed; below 0 the game is lost
    bool isInNotesMode = false;
    std::optional<Vec2i> selected;
    std::vector<Move> moves;  // the board before each change, the oldest first

    struct Range {
        int min, max;
    };
    // Shows so many squares more than the puzzle's own givens.
    static Round Deal(const SudokuPuzzle& puzzle, Range extraGivens, Random& random);

    void Select(Vec2i at);  // another square leaves notes mode
    // Whether the selected square still waits for its digit. Only then it takes digits, notes and hints.
    bool CanSolve() const { return selected && !board[*selected].HasCorrectValue(); }
    bool CanErase() const;
    bool CanUndo() const { return !moves.empty() && !board.IsFinished(); }

    enum class Entry { Nothing, Note, Right, Wrong };
    // A digit on the selected square, or a note in notes mode. Each wrong digit costs a life.
    Entry SetValue(int digit);
    void Erase();
    void Undo();    // gives no life back
    void Reveal();  // the right digit, as a hint

    // What the keypad offers for the selected square. With `helpWithNotes` only notes that are possible.
    Digits GetOfferedDigits(bool helpWithNotes) const;

private:
    void Remember() { moves.push_back(board.GetSudokuState()); }
    void Solve();
};

}  // namespace lumidor::sudoku
