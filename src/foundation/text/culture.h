// Number formats: the separators of the player's language.
//
// Only texts that are shown follow the culture. Stored numbers never do.
#pragma once
#include <string_view>

#include "foundation/enum_names.h"

namespace lumidor {

LUMIDOR_ENUM(SystemLanguage, English, Portuguese, German, Italian, Spanish, French, Chinese, Other);

struct Culture {
    std::string_view tag;          // "fr-FR"
    std::string_view englishName;  // "French (France)"
    std::string_view decimal, group;

    // May be read from any thread; English until one is set.
    static const Culture& Current();
    static void Use(const Culture& culture);  // one of the table's
    // Null for a language without one of its own.
    static const Culture* Of(SystemLanguage language);
};

// By the code of a locale or an option: "de", "pt-BR".
SystemLanguage SystemLanguageOf(std::string_view code);
// The language of the machine's user.
SystemLanguage DeviceLanguage();

class CultureInfoUtil {
public:
    // English where the language has no culture of its own, which is logged once.
    static const Culture& GetCultureInfo(SystemLanguage language);
    static void ApplyLanguage(SystemLanguage language);
};

}  // namespace lumidor
