// What is kept of a player's game in one language and difficulty: the level in play and the free hints.
#pragma once
#include <cstdint>

#include "foundation/difficulty.h"
#include "games/words/word_connect/round.h"

namespace lumidor::word_connect {

struct Settings {
    int startNumHints = 2;   // free hints of a new player
    int extraHintEvery = 4;  // levels for one more; 0: never, -1: each level
    int numHintsToPlaceAtStartOfEachLevel = 0;
};
const Settings& GetSettings(Difficulty difficulty);

struct StateForDiff : Round {
    int level = 0;  // shown as one more
    int numHintsRemaining = 0;
    std::int64_t timeSoFarOnThisPuzzleMs = 0;
    int hintsUsed = 0;  // on this level
    LUMIDOR_RECORD(level, numHintsRemaining, timeSoFarOnThisPuzzleMs, hintsUsed, placedWords, placedHints,
                   currentLevel)

    StateForDiff() = default;
    explicit StateForDiff(const Settings& settings) : numHintsRemaining(settings.startNumHints) {}

    void StartLevel(std::optional<Crossword> crossword);
    // Counts the level up, and tells whether that brought a free hint.
    bool Advance(const Settings& settings);
};

}  // namespace lumidor::word_connect

// Of a damaged record the counters that can be read stay, and the crossword is dropped.
template<>
struct lumidor::JsonConv<lumidor::word_connect::StateForDiff> {
    static Json WriteJson(const word_connect::StateForDiff& state);
    static word_connect::StateForDiff ReadJson(const Json& json);
};
