// The words of one language: those that may be hidden, the most common first, and all that count as a guess.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "foundation/text/language.h"

namespace lumidor::word_guess {

struct WordLists {
    std::vector<std::string> solutions, validWords;  // in small letters

    static WordLists Load(Language language);
    bool IsValidWord(std::string_view word) const;  // in large or small letters
};

}  // namespace lumidor::word_guess
