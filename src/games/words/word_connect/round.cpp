/*
 * Matches found words and hints with the crossword of the level. What is still hidden is not
 * stored but worked out from these three each time, and both hints and the text form build on
 * that. After loading, MapToCurrentLevel has to run first, since the comparisons are exact and
 * need the crossword's own spelling.
 */
#include "games/words/word_connect/round.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/random_pick.h"

namespace lumidor::word_connect {

// The result points into the crossword's list, so it is good only until that list changes.
const WordPlacement* Round::Find(std::string_view word) const
{
    for (auto& placement : currentLevel->words)
        if (ToUpperSafe(placement.word) == ToUpperSafe(word)) return &placement;
    return nullptr;
}

bool Round::IsPlaced(const WordPlacement& placement) const
{
    return std::ranges::find(placedWords, placement) != placedWords.end();
}

std::vector<WordPlacement> Round::RemainingWords() const
{
    auto remaining = currentLevel->words;
    std::erase_if(remaining, [this](auto& placement) { return IsPlaced(placement); });
    return remaining;
}

std::vector<LetterAndPos> Round::AllNotGuessedTiles() const
{
    auto cells = currentLevel->AllNonEmptyCells();
    // A crossing cell goes with the first of its two words; erasing it again does nothing.
    for (auto& placement : placedWords)
        for (auto letter : placement.AllLetters()) std::erase(cells, letter);
    for (auto [x, y, letter] : placedHints) std::erase(cells, LetterAndPos{letter, {x, y}});
    return cells;
}

std::optional<PlacedHint> Round::AddRandomHint()
{
    auto cells = AllNotGuessedTiles();
    if (cells.empty()) return {};
    auto [letter, pos] = GetRandomElement(cells);
    return placedHints.emplace_back(PlacedHint{pos.x, pos.y, letter});
}

void Round::MapToCurrentLevel()
{
    // Emptied first, so that IsPlaced sees only what was matched so far and a repeated word is
    // dropped.
    auto saved = std::exchange(placedWords, {});
    for (auto& found : saved) {
        auto* placement = Find(found.word);
        if (!placement)
            Log::Error("PlacedWords - error mapping to CurrentLevel!? - PlacedWords: " + TextOf(saved) +
                       ", CurrentLevelWords:" + TextOf(currentLevel->words));
        else if (!IsPlaced(*placement))
            placedWords.push_back(*placement);
    }
    // A hint with letter 0 is dropped before the comparison, as it could equal the default for a
    // place without a letter.
    std::erase_if(placedHints, [&grid = currentLevel->grid](auto& hint) {
        return !Enforce::True(hint.letter && grid.GetOrDefault(hint.x, hint.y) == hint.letter,
                              "Letter mismatch between cell and tile.");
    });
}

std::string Round::ToString() const
{
    Crossword shown = *currentLevel;
    for (auto [letter, pos] : shown.AllNonEmptyCells()) shown.grid.Set(pos, ToUpperSafe(letter));
    // Must follow the capitals, which would otherwise overwrite the small letters.
    for (auto [letter, pos] : AllNotGuessedTiles()) shown.grid.Set(pos, ToLowerSafe(letter));
    return shown.AsString();
}

// `shown` must be at least as long as `letters`, because both are read at the same index.
std::string ShuffledDifferently(std::string letters, std::string_view shown)
{
    constexpr int maxTries = 100;  // letters that are all the same have no other order
    int enough = letters.size() <= 3 ? 1 : 2;
    for (int tries = 0; tries < maxTries; ++tries) {
        letters = Shuffled(letters);
        int changed = 0;
        for (int i = 0; i < int(letters.size()); ++i) changed += letters[i] != shown[i];
        if (changed >= enough) break;
    }
    return letters;
}

}  // namespace lumidor::word_connect
