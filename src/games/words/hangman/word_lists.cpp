/*
 * Loads the hidden words of a language from the list named after its code, and turns to the
 * English list when that gives nothing.
 */
#include "games/words/hangman/word_lists.h"

#include "foundation/save/resource_loaders.h"
#include "foundation/text/format.h"
#include "games/words/shared/language_code.h"
#include "platform/base/report.h"

namespace lumidor::hangman {

std::vector<std::string> LoadSolutions(Language language)
{
    std::string name = Format("76_HANGMAN/{0}_common", words::CodeOrEnglish(language));
    std::vector<std::string> solutions;
    Guarded("Can't load the word list", [&] { solutions = LoadFile(name, true); });
    // English is excluded here, which ends the recursion: if its list fails too, the result is
    // empty.
    return solutions.empty() && language != Language::English ? LoadSolutions(Language::English) : solutions;
}

}  // namespace lumidor::hangman
