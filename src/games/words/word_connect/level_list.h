// The levels of one language and difficulty. A level is a list of words, which are laid out when it is
// played.
#pragma once
#include "foundation/difficulty.h"
#include "foundation/text/language.h"
#include "games/words/word_connect/crossword.h"

namespace lumidor::word_connect {

std::string LevelFileName(Language language, Difficulty difficulty, const std::string& postfix);
// Three easy words: for the tutorial, and for when no level can be had.
WordList SampleWords(Language language);

struct LevelList {
    std::vector<WordList> levels;

    // In place of a missing or damaged file comes another one of the language.
    static LevelList Load(Language language, Difficulty difficulty, const std::string& postfix);
    // Past the end of a list its levels 250 to 499 come round again, in new layouts.
    static int Repeated(int level) { return level % 250 + 250; }
    // Without words when the level can't be laid out.
    Crossword LayOut(int level) const;
};

}  // namespace lumidor::word_connect
