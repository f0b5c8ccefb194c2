/*
 * Keeps the table of number formats, the one in use, and the way from a locale code to a language
 * and on to its culture. The current culture is an atomic pointer into the table, so readers need
 * no lock and the address stays valid for the whole run. Locale codes become languages by their
 * position in a list, which ties that list to the order of the enum.
 */
#include "foundation/text/culture.h"

#include <algorithm>
#include <atomic>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "platform/base/clock.h"
#include "platform/os/system.h"

namespace lumidor {
namespace {

struct Row {
    SystemLanguage language;
    Culture culture;
};
// Portuguese, Chinese and Other have no row: Of gives null for them, and GetCultureInfo falls back
// to English.
constexpr Row table[] = {
    {SystemLanguage::English, {"en-US", "English (United States)", ".", ","}},
    {SystemLanguage::French, {"fr-FR", "French (France)", ",", "\u00A0"}},  // a space that never breaks
    {SystemLanguage::German, {"de-DE", "German (Germany)", ",", "."}},
    {SystemLanguage::Italian, {"it", "Italian", ",", "."}},
    {SystemLanguage::Spanish, {"es-ES", "Spanish (Spain)", ",", "."}},
};

std::atomic<const Culture*> current = &table[0].culture;

}  // namespace

const Culture& Culture::Current()
{
    return *current;
}

void Culture::Use(const Culture& culture)
{
    current = &culture;
}

const Culture* Culture::Of(SystemLanguage language)
{
    for (auto& row : table)
        if (row.language == language) return &row.culture;
    return nullptr;
}

SystemLanguage SystemLanguageOf(std::string_view code)
{
    // In the order of SystemLanguage, as the position becomes the enum's value: "pt-BR" is cut to
    // "pt", found at 1, which is Portuguese. A code that is not found gives 7, Other.
    constexpr std::string_view codes[] = {"en", "pt", "de", "it", "es", "fr", "zh"};
    return SystemLanguage(std::ranges::find(codes, code.substr(0, 2)) - codes);  // not found: Other
}

SystemLanguage DeviceLanguage()
{
    if (Clock::IsSetByHand())
        return SystemLanguage::English;  // so that scripted runs are the same everywhere
    auto& languages = System().languages;
    // Takes the first language in the user's order that comes before Chinese in the enum, so
    // Chinese and Other are passed over.
    for (auto& code : Split(languages, ':'))
        if (auto language = SystemLanguageOf(code); language < SystemLanguage::Chinese) return language;
    return SystemLanguageOf(languages);  // there are no texts in any of them
}

const Culture& CultureInfoUtil::GetCultureInfo(SystemLanguage language)
{
    if (auto* culture = Culture::Of(language)) return *culture;
    auto& english = *Culture::Of(SystemLanguage::English);
    static std::atomic<unsigned> told = 0;
    unsigned bit = 1u << int(language);
    // fetch_or returns the bits from before, so of several threads asking at once just one finds
    // its bit unset and logs.
    if (!(told.fetch_or(bit) & bit))
        Log::Info(Format("Unsupported language: {0} - falling back to {1}", language, english.tag));
    return english;
}

void CultureInfoUtil::ApplyLanguage(SystemLanguage language)
{
    auto &before = Culture::Current(), &now = GetCultureInfo(language);
    // Comparing addresses is enough, since cultures are rows of one table. Portuguese under
    // English stops here too, as both lead to the same row.
    if (&now == &before) return;
    Culture::Use(now);
    Log::Info(Format("Applied CultureInfo {0} (was: {1})", now.englishName, before.englishName));
}

}  // namespace lumidor
