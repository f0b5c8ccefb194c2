// Words that cross each other on a grid. x is the column and y the row, from the upper left.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "collections/grid2d.h"
#include "foundation/save/json.h"
#include "foundation/seeded_random.h"

namespace lumidor::word_connect {

using WordList = std::vector<std::string>;
using Vec2I = Vec2i;  // saved as {"x", "y"}

constexpr Vec2i across{1, 0}, down{0, 1};

struct LetterAndPos {
    char c;
    Vec2i pos;
    friend bool operator==(const LetterAndPos&, const LetterAndPos&) = default;
};

struct WordPlacement {
    std::string word;
    Vec2i pos;  // of its first letter
    Vec2i dir;  // across or down
    friend bool operator==(const WordPlacement&, const WordPlacement&) = default;

    Vec2I Pos() const { return pos; }
    Vec2I Dir() const { return dir; }
    std::vector<LetterAndPos> AllLetters() const;
    std::string ToString() const;
};

class Crossword {
public:
    static constexpr int fullSize = 29;  // of the grid until it is cropped

    std::vector<WordPlacement> words;       // in the order in which they were placed
    Grid2D<char> grid{fullSize, fullSize};  // 0 where there is no letter
    int difficulty = 0;                     // two ratings that no level has yet
    double awesomeness = 0;
    LUMIDOR_RECORD(words)

    // The most compact layout found; one without words when there is none. Level files hold only words, so
    // the same words in the same order with the same seed must always give the same layout.
    static Crossword CreateCrossword(const WordList& words, int levelN);

    void AddWord(WordPlacement placement);
    void AddWord(std::string word, Vec2i pos, Vec2i dir) { AddWord({std::move(word), pos, dir}); }
    void PlaceWord(const WordPlacement& placement);  // only writes the letters
    // Adds the word at one of the places where it crosses another. False, without a draw, when there is none.
    bool TryToPlace(const std::string& word, SeededRandom& random);
    bool CheckFits(std::string_view word, Vec2i start, Vec2i dir, Vec2i crossDir) const;

    void Crop();  // to the bounding box of the letters
    void FlipXY();
    Crossword WithFlippedXY() const;
    void SetupFollowingLoad();  // rebuilds the grid from the words
    // Whether it can be solved, and each word has a place of its own.
    bool IsSound() const;

    WordList Words() const;
    int NumLetters() const;          // of the longest word
    std::string GetLetters() const;  // those of the longest word, shuffled
    std::vector<LetterAndPos> AllNonEmptyCells() const;
    std::string AsString() const;
};

bool CanBeSpelled(std::string_view word, std::string letters);
// Whether there are words, and all of them can be spelled on one letter circle.
bool IsPlayable(const WordList& words);

}  // namespace lumidor::word_connect

template<>
struct lumidor::JsonConv<lumidor::word_connect::WordPlacement> {
    static Json WriteJson(const word_connect::WordPlacement& placement);
    static word_connect::WordPlacement ReadJson(const Json& json);
};
