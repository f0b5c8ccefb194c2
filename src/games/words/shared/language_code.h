// The languages that have words, by the codes in the names of the word games' files.
#pragma once
#include <string>

#include "foundation/text/language.h"

namespace lumidor::words {

const char* CodeOf(Language language);  // "de"; null for a language without words
// The same, but English, with a line in the log, in place of such a language.
std::string CodeOrEnglish(Language language);

}  // namespace lumidor::words
