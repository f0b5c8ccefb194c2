// The table of all texts: each English text with its translations.
//
// The build joins it from the texts.tsv of every folder, which is where people edit it. Within a cell "\n"
// stands for a line break.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/text/language.h"

namespace lumidor {

bool IsBlank(std::string_view text);  // nothing but white space

struct LocalizationEntry {
    std::string key;                   // the English text
    std::vector<std::string> entries;  // the translation for column i stands at i - 1
    bool inSyncWithTranslations = false;

    std::vector<std::string> GetCSVFormat() const;  // the key, then the translations
};

class LocalizationData {
public:
    std::vector<Language> languages;  // by column; 0 is English
    std::vector<LocalizationEntry> localizationEntries;

    // Nothing when the app has no such table.
    static std::optional<LocalizationData> Load(std::string_view resource = "LocalizationData");

    // --- for tools that edit the table ----------------------------------------------------------------
    // Entries that contain the filter in that column, ignoring case. For English the flags pick those
    // with a translation missing, and of them those that the translators have not seen yet.
    std::vector<const LocalizationEntry*> FilteredEntries(std::string_view filter, int languageIndex,
                                                          bool onlyMissingTranslations,
                                                          bool onlyMissingFromTranslations) const;
    std::vector<std::string> GetLocalizationCSVHeader() const;  // empty for fewer than two languages
    bool HasKey(std::string_view key) const;
    bool TryRemoveWithKey(std::string_view key);  // of several the last one
};

}  // namespace lumidor
