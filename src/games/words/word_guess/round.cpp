/*
 * Holds the rules of one hidden word: typing, marking and what the player can know so far. Letters
 * go into the row at rowIndex, and Submit closes that row and marks it. Marks aren't stored but
 * worked out again from the word and the rows, so KeyState, the hints and Stuckness can't disagree
 * with the guesses.
 */
#include "games/words/word_guess/round.h"

#include <algorithm>

#include "foundation/text/texts.h"

namespace lumidor::word_guess {
namespace {

bool Has(std::string_view letters, char letter)
{
    return letters.find(letter) != letters.npos;
}

bool AreCapitals(std::string_view letters)
{
    // True for an empty text as well, which IsSound needs for rows not yet reached.
    return std::ranges::all_of(letters, [](char c) { return c >= 'A' && c <= 'Z'; });
}

}  // namespace

// Both texts must have wordLength letters. Exact places are settled first, so that a misplaced
// letter can't take a copy that an exact one needs. For MONEY and GOOSE the second letter is exact
// and M, N, E, Y remain: the other O is wrong, and the final E is in the wrong spot.
Marks MarkGuess(std::string_view word, std::string_view guess)
{
    Marks marks;
    std::string unused;  // letters of the word that no exact place has taken
    for (int i = 0; i < wordLength; ++i) {
        bool isExact = guess[i] == word[i];
        marks[i] = isExact ? LetterState::Correct : LetterState::Incorrect;
        if (!isExact) unused += word[i];
    }
    for (int i = 0; i < wordLength; ++i) {
        auto free = unused.find(guess[i]);
        if (marks[i] == LetterState::Correct || free == unused.npos) continue;
        marks[i] = LetterState::WrongSpot;
        // Each letter of the word accounts for one mark only, so a second copy in the guess finds
        // nothing left.
        unused.erase(free, 1);
    }
    return marks;
}

// --- typing -----------------------------------------------------------------------------------------

bool Round::EnterLetter(char letter)
{
    letter = ToUpperSafe(letter);
    // The test of rowIndex comes first, as there is no row to write to after the last guess.
    if (rowIndex == numRows || IsRowFull() || !AreCapitals({&letter, 1})) return false;
    rows[rowIndex] += letter;
    ++columnIndex;
    return true;
}

bool Round::DeleteLetter()
{
    // Submit sets columnIndex to 0, so a submitted guess can't be taken back.
    if (columnIndex == 0) return false;
    rows[rowIndex].pop_back();
    --columnIndex;
    return true;
}

Marks Round::Submit()
{
    columnIndex = 0;
    // The row is picked before rowIndex moves on; after the last guess rowIndex equals numRows.
    return MarkGuess(word, rows[rowIndex++]);
}

// Holds for a game that is still being played: one that is won or out of rows fails. With rowIndex
// 2 and columnIndex 3 the rows must have 5, 5, 3, 0, 0 and 0 letters.
bool Round::IsSound() const
{
    if (word.size() != wordLength || !AreCapitals(word)) return false;
    if (rowIndex < 0 || rowIndex >= numRows || columnIndex < 0 || columnIndex > wordLength) return false;
    for (int i = 0; i < numRows; ++i) {
        int letters = i < rowIndex ? wordLength : i == rowIndex ? columnIndex : 0;
        if (int(rows[i].size()) != letters || !AreCapitals(rows[i])) return false;
        if (i < rowIndex && rows[i] == word) return false;
    }
    return true;
}

// --- what is known ----------------------------------------------------------------------------------

LetterState Round::KeyState(char letter) const
{
    // The newest guess with the letter decides. Hints count only for letters that no guess
    // contains yet.
    for (int row = rowIndex - 1; row >= 0; --row) {
        if (!Has(rows[row], letter)) continue;
        auto marks = MarkGuess(word, rows[row]);
        auto best = LetterState::Empty;
        // Takes the best mark if the letter occurs more than once, which relies on LetterState
        // being ordered from least to most known.
        for (int i = 0; i < wordLength; ++i)
            if (rows[row][i] == letter) best = std::max(best, marks[i]);
        return best;
    }
    if (Has(correctButUnknownPosHints, letter)) return LetterState::WrongSpot;
    return Has(incorrectHints, letter) ? LetterState::Incorrect : LetterState::Empty;
}

std::string Round::LettersToHint() const
{
    // A letter that the word has several times stays in as often, so a random pick favours it: in
    // GEESE, E has three chances in five.
    std::string letters = word;
    std::erase_if(letters, [this](char letter) { return StateIsSet(letter); });
    return letters;
}

float Round::Stuckness() const
{
    // Grows with each guess and shrinks with what is known. After three guesses it is 1.05 - 0.4 =
    // 0.65; one exact letter and two misplaced ones bring it to 0.25. The 5 taken off for a used
    // hint outweighs all the rows together.
    float stuckness = 0.35f * float(rowIndex) - 0.4f;
    if (rowIndex == 0) stuckness -= 1;
    if (rowIndex == 1) stuckness -= 0.3f;
    if (hintsUsed > 0) stuckness -= 5;
    for (char letter = 'A'; letter <= 'Z'; ++letter) {
        auto state = KeyState(letter);
        stuckness -= state == LetterState::Correct ? 0.2f : state == LetterState::WrongSpot ? 0.1f : 0;
    }
    return stuckness;
}

}  // namespace lumidor::word_guess
