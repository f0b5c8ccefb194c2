// What a difficulty changes, and what is kept for each: the free hints and the statistics. A word in progress
// is not kept.
#pragma once
#include "foundation/difficulty.h"
#include "foundation/save/json.h"
#include "gameframework/statistics/base_statistics.h"

namespace lumidor::hangman {

struct Settings {
    int extraEasiness;  // how much more common the words are
    int maxLetters;
    int startStage;
    int numWrongLettersToGiveAtStartOfEachLevel;
    int startShowCorrectLetters;  // above 0: one is shown
    int startNumHints;            // free hints of a new player
    int extraHintEvery;           // solved words; 0 for never
};
const Settings& GetSettings(Difficulty difficulty);

// The guesses of the statistics are the wrong letters of solved words.
struct StateForDiff : WordGameStatistics {
    int numHintsRemaining = 0;
    int puzzlesTillNextHint = 0;
    LUMIDOR_RECORD(totalSuccesses, totalFails, totalGuesses, bestGuesses, numHintsRemaining,
                   puzzlesTillNextHint)

    StateForDiff() = default;
    explicit StateForDiff(const Settings& settings)
        : numHintsRemaining(settings.startNumHints), puzzlesTillNextHint(settings.extraHintEvery)
    {}

    void AddWord(bool succeeded, int numWrongGuesses);
    // After each solved word: whether it brought a free hint.
    bool GiftHint(const Settings& settings);
};

}  // namespace lumidor::hangman

// Of a damaged record the counters that can be read stay.
template<>
struct lumidor::JsonConv<lumidor::hangman::StateForDiff> {
    static Json WriteJson(const hangman::StateForDiff& state);
    static hangman::StateForDiff ReadJson(const Json& json);
};
