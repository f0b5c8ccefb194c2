// Makes the levels of one file: they grow in letters and words, and no two have the same circle.
#pragma once
#include "foundation/difficulty.h"
#include "games/words/word_connect/crossword.h"

namespace lumidor::word_connect {

// Also the seed of every layout: with another number all levels look different, and have to be made anew.
constexpr int levelsPerFile = 500;

class LevelGenerator {
public:
    explicit LevelGenerator(WordList words);  // the most common first

    std::vector<WordList> MakeLevels(Difficulty difficulty, int seed) const;

private:
    // The letters of a word, and all that they spell. Words are given by their rank.
    struct Circle {
        int longest;
        std::vector<int> words;
    };
    class File;

    WordList words_;
    std::vector<Circle> circles_;
};

}  // namespace lumidor::word_connect
