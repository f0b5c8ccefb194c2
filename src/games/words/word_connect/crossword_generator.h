// The search behind Crossword::CreateCrossword: random layouts, of which the most compact one is taken.
//
// The level files were checked with exactly these draws and tie-breaks.
#pragma once
#include "games/words/word_connect/crossword.h"

namespace lumidor::word_connect {

struct Layouts {
    std::vector<Crossword> candidates;  // cropped, each followed by its transpose
    int attempts = 0;

    const Crossword& Best() const;  // there must be a candidate
};

// The words are all different, and there is at least one.
Layouts FindLayouts(const WordList& words, int seed);

}  // namespace lumidor::word_connect
