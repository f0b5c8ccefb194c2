/*
 * Gives the language codes used in file names; CodeOf answers null for a language without words,
 * and CodeOrEnglish logs that and takes English.
 */
#include "games/words/shared/language_code.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::words {

const char* CodeOf(Language language)
{
    switch (language) {
        case Language::English: return "en";
        case Language::German: return "de";
        case Language::French: return "fr";
        case Language::Italian: return "it";
        case Language::Spanish: return "es";
        case Language::Portuguese: return "pt";
    }
    return nullptr;
}

std::string CodeOrEnglish(Language language)
{
    if (auto* code = CodeOf(language)) return code;
    Log::Warning(Format("Language missing!?: {0}", language));
    // English has its own case above, so this is never null, which a std::string could not be made
    // from.
    return CodeOf(Language::English);
}

}  // namespace lumidor::words
