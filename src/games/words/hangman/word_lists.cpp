#include "games/words/hangman/word_lists.h"

#include "foundation/save/resource_loaders.h"
#include "foundation/text/format.h"
#include "games/words/shared/language_code.h"
#include "platform/base/report.h"

namespace lumidor::hangman {

std::vector<std::string> LoadSolutions(Language language)
{
    std::vector<std::string> words;
    Guarded("Can't load the word list",
            [&] { words = LoadFile(Format("76_HANGMAN/{0}_common", CodeOrEnglish(language)), true); });
    return words.empty() && language != Language::English ? LoadSolutions(Language::English) : words;
}

}  // namespace lumidor::hangman
