// One hidden word, the letters that were tried on it, and how far the drawing has come.
#pragma once
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace lumidor {
class Random;
}

namespace lumidor::hangman {

constexpr int numStages = 7;

// Letters are capitals.
struct Round {
    std::string word;
    int stageN = 0;  // stages of the drawing that are shown
    std::set<char> correctGuesses, incorrectGuesses;
    std::set<char> givenLetters;  // chosen for a hint; they are guessed a moment later
    int nRealGuesses = 0;         // letters that the player tapped
    int hintsUsed = 0, extraLifesUsed = 0;

    // Takes a letter that wasn't guessed before. Answers its places in the word: none for a wrong one.
    std::vector<int> Guess(char letter);
    void TakeExtraLife();
    // Chooses a letter that is neither known nor given yet, if possible one that occurs only once.
    std::optional<char> GiveLetter(Random& random);

    bool WasGuessed(char letter) const;
    bool IsInWord(char letter) const { return word.find(letter) != word.npos; }
    bool IsWon() const;
    bool IsLost() const { return stageN >= numStages; }
    int NumWrongGuesses() const { return int(incorrectGuesses.size()); }
    std::string Shown() const;  // "_AIN_O_"
};

}  // namespace lumidor::hangman
