#include "games/words/word_guess/word_lists.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"

namespace lumidor::word_guess {
namespace {

// "Simplified" are the lists without accents, which the keyboard doesn't have.
struct NamedList {
    Language language;
    const char* code;
};
constexpr NamedList langMap[] = {
    {Language::English, "en"},           {Language::German, "deSimplified"},
    {Language::French, "frSimplified"},  {Language::Italian, "itSimplified"},
    {Language::Spanish, "esSimplified"}, {Language::Portuguese, "ptSimplified"},
};

}  // namespace

WordLists WordLists::Load(Language language)
{
    auto list = std::ranges::find(langMap, language, &NamedList::language);
    if (list == std::end(langMap)) {
        Log::Warning(Format("Language missing!?: {0}", language));
        list = langMap;
    }
    std::string name = Format("74_WORDGUESS/{0}_wordguess_", list->code);
    return {LoadFile(name + "common", true), LoadFile(name + "all", true)};
}

bool WordLists::IsValidWord(std::string_view word) const
{
    return std::ranges::find(validWords, ToLowerSafe(word)) != validWords.end();
}

}  // namespace lumidor::word_guess
