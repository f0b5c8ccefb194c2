// One level in play: its crossword, the words that were found and the letters that hints have shown.
#pragma once
#include <optional>

#include "games/words/word_connect/crossword.h"

namespace lumidor::word_connect {

struct PlacedHint {
    int x = 0, y = 0;
    char letter = 0;
    LUMIDOR_RECORD(x, y, letter)
};

// The functions need a crossword that is set up.
struct Round {
    std::optional<Crossword> currentLevel;
    std::vector<WordPlacement> placedWords;
    std::vector<PlacedHint> placedHints;

    const WordPlacement* Find(std::string_view word) const;  // in the crossword, ignoring case
    bool IsPlaced(const WordPlacement& placement) const;
    std::vector<WordPlacement> RemainingWords() const;
    // The cells that neither a word nor a hint has filled. The level is complete when there are none.
    std::vector<LetterAndPos> AllNotGuessedTiles() const;

    std::optional<PlacedHint> AddRandomHint();
    // After loading: matches the found words with the crossword's, and drops what doesn't belong to it.
    void MapToCurrentLevel();

    std::string ToString() const;  // the grid, with small letters for those that are still hidden
};

// The letters in an order that differs visibly from `shown`, unless there is no such order.
std::string ShuffledDifferently(std::string letters, std::string_view shown);

}  // namespace lumidor::word_connect
