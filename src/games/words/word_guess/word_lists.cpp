/*
 * Loads a language's two word lists from its resource files and looks guesses up in them.
 */
#include "games/words/word_guess/word_lists.h"

#include <algorithm>

#include "foundation/save/resource_loaders.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "games/words/shared/language_code.h"

namespace lumidor::word_guess {

WordLists WordLists::Load(Language language)
{
    std::string code = words::CodeOrEnglish(language);
    if (code != "en") code += "Simplified";  // without accents, which the keyboard doesn't have
    // English gives 74_WORDGUESS/en_wordguess_, followed by common or all.
    std::string name = Format("74_WORDGUESS/{0}_wordguess_", code);
    return {LoadFile(name + "common", true), LoadFile(name + "all", true)};
}

bool WordLists::IsValidWord(std::string_view word) const
{
    // The lists are in small letters, so the word is lowered first; the search needs no sorted
    // list.
    return std::ranges::find(validWords, ToLowerSafe(word)) != validWords.end();
}

}  // namespace lumidor::word_guess
