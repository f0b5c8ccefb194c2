/*
 * Holds the table of known cultures and a pointer to the one in use, which is the first row,
 * English, until Use changes it.
 */
#include "foundation/culture.h"

#include <atomic>

namespace lumidor {
namespace {

struct Row {
    SystemLanguage language;
    Culture culture;
};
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

// Only the address is kept, so the culture must live as long as it is in use; the rows of the
// table do.
void Culture::Use(const Culture& culture)
{
    current = &culture;
}

const Culture* Culture::Of(SystemLanguage language)
{
    for (auto& row : table)
        if (row.language == language) return &row.culture;
    // No row for this language; the caller chooses the fallback.
    return nullptr;
}

}  // namespace lumidor
