// What stands on the squares: digits, right or wrong, and the player's notes.
#pragma once
#include <string>
#include <vector>

#include "games/logic/sudoku/grid.h"

namespace lumidor::sudoku {

// What a player can change about a square. It shows either a digit or notes.
struct Information {
    int value = 0;  // 0 when it shows no digit
    Digits notes;

    bool hasActiveNotes() const { return notes.any(); }
    std::vector<int> GetCurrentNotes() const;  // counted from 0
    friend bool operator==(const Information&, const Information&) = default;
};
using Move = Squares<Information>;  // the board before a change, to go back to

struct Square : Information {
    int correctValue = 0;
    bool isGiven = false;  // shown from the start, never changed

    void SetAsGiven(int digit) { *this = {{.value = digit}, digit, true}; }
    void SetAsHole() { *this = {{}, correctValue, false}; }
    const Information& GetCellInformation() const { return *this; }
    bool HasCorrectValue() const { return value == correctValue; }
    bool IsWrong() const { return value != 0 && !HasCorrectValue(); }
    friend bool operator==(const Square&, const Square&) = default;
};

class Board : public Squares<Square> {
public:
    Board() = default;
    // Shows the squares whose digit in `givens` is not 0.
    Board(const Grid& solution, const Grid& givens);

    void SetValue(Vec2i at, int digit);  // in place of the notes
    void SetNote(Vec2i at, int digit);   // in place of the digit
    void Erase(Vec2i at);

    // The digits that no other square of the same row, column or box shows.
    Digits GetAvailableNotesValues(Vec2i at) const;
    void RemoveInvalidNotes();
    void RemoveNotesOfValue(Vec2i at, int digit);  // from row, column and box

    int GetIncorrectCellCount() const;  // empty ones as well
    int GetEmptyCellCountInRow(Vec2i at) const { return CountEmpty(GetRow(at)); }
    int GetEmptyCellCountInColumn(Vec2i at) const { return CountEmpty(GetColumn(at)); }
    int GetEmptyCellCountIn3x3(Vec2i at) const { return CountEmpty(Get3x3(at)); }
    bool IsFinished() const { return GetIncorrectCellCount() == 0; }
    Digits GetAvailableNumbers() const;  // those of which fewer than nine stand in their place
    // The squares of the row, column and box of `at` that are solved completely, each square once.
    std::vector<Vec2i> GetCompleted(Vec2i at) const;

    Move GetSudokuState() const;
    void Restore(const Move& sudokuState);

    // As it looks, for scripts: rows from the top, "." for an empty square, "!" behind a wrong digit.
    std::string ToString() const;

private:
    int CountEmpty(const House& house) const;
};

}  // namespace lumidor::sudoku
