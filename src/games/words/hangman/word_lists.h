// The words that can be hidden, for each language.
#pragma once
#include <string>
#include <vector>

#include "foundation/text/language.h"

namespace lumidor::hangman {

// In small letters, the most common first. A missing or damaged list is logged, and the English one taken.
std::vector<std::string> LoadSolutions(Language language);

}  // namespace lumidor::hangman
