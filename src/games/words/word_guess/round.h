// A hidden word, the guesses at it, and all that the player has learned about its letters.
#pragma once
#include <array>
#include <string>
#include <string_view>

namespace lumidor::word_guess {

constexpr int wordLength = 5, numRows = 6;

// Of a letter on the board or on its key. More informative states have higher values.
enum class LetterState { Empty, Occupied, Incorrect, WrongSpot, Correct };
using Marks = std::array<LetterState, wordLength>;

// Each letter of the word serves one letter of the guess: first those in the right place, then from the left.
Marks MarkGuess(std::string_view word, std::string_view guess);

struct Round {
    std::string word;                       // as all that is typed, in capital letters
    std::string incorrectHints;             // not in the word: shown when it was new
    std::string correctButUnknownPosHints;  // in the word: shown when the player asked
    int hintsUsed = 0;
    std::array<std::string, numRows> rows;  // the guesses, and below them what is being typed
    int rowIndex = 0, columnIndex = 0;      // where the next letter goes

    const std::string& Typed() const { return rows[rowIndex]; }
    bool IsRowFull() const { return columnIndex == wordLength; }
    bool EnterLetter(char letter);  // large or small; false where it has no place
    bool DeleteLetter();
    Marks Submit();  // the full row, and goes on to the next one

    bool IsUnderway() const { return rowIndex > 0 || columnIndex > 0; }
    bool IsWon() const { return rowIndex > 0 && rows[rowIndex - 1] == word; }
    bool IsLost() const { return rowIndex == numRows && !IsWon(); }
    bool IsSound() const;  // as a game in progress: what was saved may have been damaged

    // The state of a letter's key. The latest guess with the letter counts, and in it the best place.
    LetterState KeyState(char letter) const;
    bool StateIsSet(char letter) const { return KeyState(letter) != LetterState::Empty; }
    std::string LettersToHint() const;  // of the word, with repeats, whose keys tell nothing yet
    // How much the player could use a hint: 1 a lot, -1 not at all.
    float Stuckness() const;
};

}  // namespace lumidor::word_guess
