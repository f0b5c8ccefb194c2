#include "games/words/hangman/word_lists.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/text/format.h"
#include "platform/base/report.h"

namespace lumidor::hangman {
namespace {

struct NamedList {
    Language language;
    const char* code;
};
constexpr NamedList langMap[] = {
    {Language::English, "en"}, {Language::German, "de"},  {Language::French, "fr"},
    {Language::Spanish, "es"}, {Language::Italian, "it"}, {Language::Portuguese, "pt"},
};

}  // namespace

std::vector<std::string> LoadSolutions(Language language)
{
    auto list = std::ranges::find(langMap, language, &NamedList::language);
    if (list == std::end(langMap)) {
        Log::Warning(Format("Language missing!?: {0}", language));
        return LoadSolutions(Language::English);
    }
    std::vector<std::string> words;
    Guarded("Can't load the word list",
            [&] { words = LoadFile(Format("76_HANGMAN/{0}_common", list->code), true); });
    return words.empty() && language != Language::English ? LoadSolutions(Language::English) : words;
}

}  // namespace lumidor::hangman
