// What is kept of a player's words in one language and difficulty: the one in progress, the free hints and
// the statistics.
#pragma once
#include <cstdint>

#include "foundation/difficulty.h"
#include "foundation/save/json.h"
#include "gameframework/statistics/base_statistics.h"
#include "games/words/word_guess/round.h"

namespace lumidor::word_guess {

struct Settings {
    int extraEasiness;          // how much more common the words are
    int startHints;             // letters that are struck out on the keyboard of a new word
    int startNumHints;          // free hints of a new player
    int extraHintEveryInitial;  // words to solve for the first free hint...
    int extraHintEveryMax;      // ...and one more for each later one, up to this
};
const Settings& GetSettings(Difficulty difficulty);

struct StateForDiff : WordGameStatistics, Round {
    int numHintsRemaining = 0;
    bool gameIsFinished = true;  // solved or lost, or nothing was ever played
    int numSolvedSinceLastHintGift = 0;
    std::int64_t timeSoFarOnThisPuzzleMs = 0;
    int currentExtraHintEvery = 0;
    LUMIDOR_RECORD(totalSuccesses, totalFails, totalGuesses, bestGuesses, numHintsRemaining, hintsUsed, word,
                   incorrectHints, correctButUnknownPosHints, gameIsFinished, numSolvedSinceLastHintGift,
                   timeSoFarOnThisPuzzleMs, currentExtraHintEvery, rows, rowIndex, columnIndex)

    StateForDiff() = default;
    explicit StateForDiff(const Settings& settings)
        : numHintsRemaining(settings.startNumHints), currentExtraHintEvery(settings.extraHintEveryInitial)
    {}

    void StartWord(const std::string& newWord);
    void FinishWord(bool succeeded);
    // After each solved word: whether it brought a free hint.
    bool GiftHint(const Settings& settings);
};

}  // namespace lumidor::word_guess

// Written with the rows up to the current one. Of a damaged record the counters that can be read stay, and
// the word is dropped.
template<>
struct lumidor::JsonConv<lumidor::word_guess::StateForDiff> {
    static Json WriteJson(const word_guess::StateForDiff& state);
    static word_guess::StateForDiff ReadJson(const Json& json);
};
