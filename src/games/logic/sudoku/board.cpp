/*
 * Holds the digits and notes of all squares and works out each answer from them anew, so no counts
 * can go stale after an edit. SetValue and SetNote write a square without looking at isGiven; only
 * Erase checks it. Going back copies just the part a player can change.
 */
#include "games/logic/sudoku/board.h"

#include <algorithm>

namespace lumidor::sudoku {

std::vector<int> Information::GetCurrentNotes() const
{
    // Notes on 1 and 9 come back as 0 and 8.
    std::vector<int> indices;
    for (int digit = 1; digit <= size; ++digit)
        if (notes[digit]) indices.push_back(digit - 1);
    return indices;
}

Board::Board(const Grid& solution, const Grid& givens)
{
    // Every square starts as a given, because SetAsHole empties the digit but keeps the
    // correctValue that SetAsGiven has stored.
    for (Vec2i at : allSquares) {
        (*this)[at].SetAsGiven(solution[at]);
        if (givens[at] == 0) (*this)[at].SetAsHole();
    }
}

void Board::SetValue(Vec2i at, int digit)
{
    (*this)[at].value = digit;
    (*this)[at].notes.reset();
}

// Flips the note, so a second call with the same digit takes it away again.
void Board::SetNote(Vec2i at, int digit)
{
    (*this)[at].value = 0;
    (*this)[at].notes.flip(digit);
}

void Board::Erase(Vec2i at)
{
    if (!(*this)[at].isGiven) SetValue(at, 0);
}

// --- notes ------------------------------------------------------------------------------------------

Digits Board::GetAvailableNotesValues(Vec2i at) const
{
    Digits shown;
    // Wrong digits on the other squares count as shown too. An empty one sets bit 0, which is no
    // digit.
    for (auto& house : HousesOf(at))
        for (Vec2i peer : house)
            if (peer != at) shown.set((*this)[peer].value);
    return allDigits & ~shown;
}

void Board::RemoveInvalidNotes()
{
    for (Vec2i at : allSquares) (*this)[at].notes &= GetAvailableNotesValues(at);
}

void Board::RemoveNotesOfValue(Vec2i at, int digit)
{
    for (auto& house : HousesOf(at))
        for (Vec2i peer : house) (*this)[peer].notes.reset(digit);
}

// --- progress ---------------------------------------------------------------------------------------

int Board::GetIncorrectCellCount() const
{
    return int(std::count_if(begin(), end(), [](auto& square) { return !square.HasCorrectValue(); }));
}

int Board::CountEmpty(const House& house) const
{
    return int(std::ranges::count_if(house, [this](Vec2i at) { return (*this)[at].value == 0; }));
}

Digits Board::GetAvailableNumbers() const
{
    Digits available;
    // A digit stays available until nine squares show it correctly; a misplaced 7 doesn't bring 7
    // any closer to its end.
    for (int digit = 1; digit <= size; ++digit) {
        auto isPlaced = [&](auto& square) { return square.value == digit && square.HasCorrectValue(); };
        available[digit] = std::count_if(begin(), end(), isPlaced) < size;
    }
    return available;
}

std::vector<Vec2i> Board::GetCompleted(Vec2i at) const
{
    std::vector<Vec2i> completed;
    for (auto& house : HousesOf(at)) {
        if (!std::all_of(house.begin(), house.end(),
                         [&](Vec2i one) { return (*this)[one].HasCorrectValue(); }))
            continue;
        // Houses overlap: a solved row and box share three squares, so together they give 9 + 9 -
        // 3 = 15.
        for (Vec2i one : house)
            if (std::find(completed.begin(), completed.end(), one) == completed.end())
                completed.push_back(one);
    }
    return completed;
}

// --- going back -------------------------------------------------------------------------------------

Move Board::GetSudokuState() const
{
    Move sudokuState;
    for (Vec2i at : allSquares) sudokuState[at] = (*this)[at].GetCellInformation();
    return sudokuState;
}

void Board::Restore(const Move& sudokuState)
{
    // Assigns only the Information part, so correctValue and isGiven stay as they are.
    for (Vec2i at : allSquares) static_cast<Information&>((*this)[at]) = sudokuState[at];
}

std::string Board::ToString() const
{
    std::string text;
    // Row y = size - 1 is at the top, so it's written first.
    for (int y = size - 1; y >= 0; --y) {
        for (int x = 0; x < size; ++x) {
            auto& square = (*this)[{x, y}];
            text += square.value ? std::to_string(square.value) : ".";
            text += square.IsWrong() ? "!" : " ";
        }
        text += "\n";
    }
    return text;
}

}  // namespace lumidor::sudoku
