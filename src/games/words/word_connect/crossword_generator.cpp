/*
 * Finds a compact layout by trying many random ones. FindLayouts seeds one random source and hands
 * it to each attempt; TryLayout places all the words or gives up, and a success is kept together
 * with its transpose. CreateCrossword drops repeated words, searches with the level number as seed
 * and returns the candidate with the lowest Score. Since all draws come from one sequence, an
 * added, dropped or reordered draw changes those that follow.
 */
#include "games/words/word_connect/crossword_generator.h"

#include <algorithm>
#include <optional>

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"

namespace lumidor::word_connect {
namespace {

constexpr int maxAttempts = 2000, manyAttempts = 1000;
constexpr int enoughCandidates = 50, fewCandidates = 10;

WordList WithoutRepeats(const WordList& words)
{
    WordList distinct;
    for (auto& word : words)
        if (std::ranges::find(distinct, word) == distinct.end()) distinct.push_back(word);
    return distinct;
}

WordList LongestWords(WordList words)
{
    auto length = std::ranges::max(words, {}, &std::string::size).size();
    std::erase_if(words, [length](auto& word) { return word.size() < length; });
    return words;
}

// The first word goes across the middle, the others follow in random order.
std::optional<Crossword> TryLayout(const std::string& first, WordList rest, SeededRandom& random)
{
    Crossword crossword;
    // A word of 5 starts at (29 - 5) / 2 = 12 in row 14, with 12 columns free on either side.
    crossword.AddWord(first, {(Crossword::fullSize - int(first.size())) / 2, Crossword::fullSize / 2},
                      across);
    std::erase(rest, first);
    // One word without a crossing ends the attempt; the next attempt goes on in the same random
    // sequence.
    while (!rest.empty())
        if (!crossword.TryToPlace(RemoveRandomItem(rest, random), random)) return {};
    crossword.Crop();
    return crossword;
}

// Smaller is better: little area, nearly square, rather wide than tall.
float Score(const Crossword& crossword)
{
    int w = crossword.grid.width, h = crossword.grid.height;
    // 6 wide and 4 tall gives 6 * 4 * (2 + 5) = 168; its transpose is taller than wide and gets
    // 168 * 9 / 7 = 216. Sides below 3 count as 3, so a single row gains less from its small area.
    float base = float(std::max(3, w) * std::max(3, h) * (std::abs(w - h) + 5));
    return w < h ? base * float(h - w + 7) / 7 : base;
}

}  // namespace

const Crossword& Layouts::Best() const
{
    // Of equal scores the first candidate wins, so the order in which they were found matters.
    return *std::ranges::min_element(candidates, {}, Score);
}

Layouts FindLayouts(const WordList& words, int seed)
{
    SeededRandom random(seed);
    WordList longest = LongestWords(words);
    Layouts found;
    // Candidates come in pairs, so the search ends with 52 of them, after 26 successes, or at 2000
    // attempts.
    while (found.attempts < maxAttempts && found.candidates.size() <= enoughCandidates) {
        ++found.attempts;
        if (auto layout = TryLayout(GetRandomElement(longest, random), words, random)) {
            found.candidates.push_back(*layout);
            found.candidates.push_back(layout->WithFlippedXY());
        }
    }
    return found;
}

Crossword Crossword::CreateCrossword(const WordList& words, int levelN)
{
    DisposableTimer timer("Wordfinder.CreateCrossword");
    // Has to come before the search: LongestWords takes a maximum, which needs at least one word.
    if (!Enforce::NotEmpty(words)) return {};
    WordList distinct = WithoutRepeats(words);
    Layouts found = FindLayouts(distinct, levelN);

    int count = int(found.candidates.size());
    auto heading = Format("#LOW_CAND - title:{0}, words:{1} - ", LongestWords(distinct)[0], distinct.size());
    if (count == 0) {
        Log::Error(heading + Format("Didn't find any candidates after {0} repeats! (all words: {1})",
                                    maxAttempts, TextOf(distinct)));
        return {};
    }
    if (count < fewCandidates)
        Log::Warning(heading +
                     Format("Didn't find many candidates (only {0} after {1} repeats! (all words: {2})",
                            count, maxAttempts, TextOf(distinct)));
    Enforce::LessThanOrEqual(found.attempts, manyAttempts, "Lot of repeats were required!");
    return found.Best();
}

}  // namespace lumidor::word_connect
