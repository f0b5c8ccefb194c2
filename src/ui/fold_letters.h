// Typed text as the word lists spell it.
#pragma once
#include <string>
#include <string_view>

#include "foundation/text/language.h"

namespace lumidor {

// Small letters without accents: "École" gives "ecole", "Größe" in German "groesse". ASCII that is no letter
// stays, any other sign is dropped.
std::string FoldLetters(std::string_view text, Language language);

}  // namespace lumidor
