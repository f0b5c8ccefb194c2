/*
 * Keeps the rules of one word, without any display. Guess sorts a letter into the right or the
 * wrong ones, and the wrong ones advance the stage; winning is read from the right letters and
 * losing from the stage. GiveLetter merely reserves a letter, which counts once it goes through
 * Guess.
 */
#include "games/words/hangman/round.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/base/random.h"

namespace lumidor::hangman {

std::vector<int> Round::Guess(char letter)
{
    std::vector<int> places;
    for (int i = 0; i < int(word.size()); ++i)
        if (word[i] == letter) places.push_back(i);
    if (places.empty()) {
        incorrectGuesses.insert(letter);
        // Advances even if the letter is already in the set, so callers have to ask WasGuessed
        // first.
        ++stageN;
    } else {
        correctGuesses.insert(letter);
    }
    return places;
}

void Round::TakeExtraLife()
{
    // From stage 7 back to 6, so IsLost no longer holds. The wrong letters stay known and still
    // count in NumWrongGuesses.
    --stageN;
    ++extraLifesUsed;
}

std::optional<char> Round::GiveLetter(Random& random)
{
    constexpr int lastTry = 60;
    auto isTaken = [this](char letter) { return WasGuessed(letter) || givenLetters.contains(letter); };
    // Also true of an empty word, so the random pick below has at least one letter to choose from.
    if (std::ranges::all_of(word, isTaken)) return {};

    auto tooMany = [this](int tries) {
        return Format("Too many repeats ({0}) to pick a char from '{1}' (correctGuesses:{2})", tries, word,
                      std::string(correctGuesses.begin(), correctGuesses.end()));
    };
    // How often the letter may occur in the word: once for the first 20 tries, twice for the next
    // 10, then three times.
    int maxN = 1;
    for (int tries = 0; tries <= lastTry; ++tries) {
        if (tries == 20 || tries == 30)
            Log::Warning(tooMany(tries) + Format(" - increasing maxN by one from {0}!?", maxN++));
        char letter = word[random.Int(0, int(word.size()))];
        if (isTaken(letter) || std::ranges::count(word, letter) > maxN) continue;
        // Reserved at once, so a second hint before the guess lands picks another letter.
        givenLetters.insert(letter);
        return letter;
    }
    Log::Error(tooMany(lastTry) + Format(" even with maxN {0}!?!? Giving up.", maxN));
    return {};
}

bool Round::WasGuessed(char letter) const
{
    return correctGuesses.contains(letter) || incorrectGuesses.contains(letter);
}

bool Round::IsWon() const
{
    return Shown() == word;
}

std::string Round::Shown() const
{
    std::string shown = word;
    for (char& letter : shown)
        if (!correctGuesses.contains(letter)) letter = '_';
    return shown;
}

}  // namespace lumidor::hangman
