/*
 * Turns the tab-separated table into entries and answers the questions of tools that edit it. Load
 * takes the languages from the first row and one entry from each later row that is not empty. The
 * key is kept apart from the translations, so column i is read at i - 1. FilteredEntries hands out
 * pointers into localizationEntries, which hold only until that vector changes, for example
 * through TryRemoveWithKey.
 */
#include "ui/localization_data.h"

#include <algorithm>

#include "foundation/text/texts.h"
#include "platform/store/resources.h"

namespace lumidor {
namespace {

std::string WithLineBreaks(std::string cell)
{
    for (std::size_t at; (at = cell.find("\\n")) != cell.npos;) cell.replace(at, 2, "\n");
    return cell;
}

bool Holds(std::string_view text, std::string_view filter)
{
    return ToLowerSafe(text).find(ToLowerSafe(filter)) != std::string::npos;
}

}  // namespace

bool IsBlank(std::string_view text)
{
    return text.find_first_not_of(" \t\n") == text.npos;
}

std::optional<LocalizationData> LocalizationData::Load(std::string_view resource)
{
    auto bytes = Resources::Load(resource);
    if (!bytes) return {};
    auto lines = Split({reinterpret_cast<const char*>(bytes->data()), bytes->size()}, '\n');
    LocalizationData data;
    for (auto& name : Split(lines[0], '\t'))
        if (auto language = EnumParse<Language>(name)) data.languages.push_back(*language);
    for (std::size_t i = 1; i < lines.size(); ++i) {
        if (lines[i].empty()) continue;
        auto cells = Split(lines[i], '\t');
        // Line breaks come back only after rows and cells are split; any earlier, a break within a
        // text would cut its row in two.
        std::transform(cells.begin(), cells.end(), cells.begin(), WithLineBreaks);
        data.localizationEntries.push_back({cells[0], {cells.begin() + 1, cells.end()}});
    }
    return data;
}

std::vector<std::string> LocalizationEntry::GetCSVFormat() const
{
    std::vector<std::string> cells{key};
    cells.insert(cells.end(), entries.begin(), entries.end());
    return cells;
}

std::vector<const LocalizationEntry*> LocalizationData::FilteredEntries(
    std::string_view filter, int languageIndex, bool onlyMissingTranslations,
    bool onlyMissingFromTranslations) const
{
    // Without filter and flags even an unknown column lists the whole table; with one of them it
    // lists nothing.
    bool everything = filter.empty() && !onlyMissingTranslations && !onlyMissingFromTranslations;
    auto isWanted = [&](const LocalizationEntry& entry) {
        if (everything) return true;
        if (languageIndex < 0 || languageIndex >= int(languages.size())) return false;
        // A translation column looks at the filter alone. Rows can be short: with one translation,
        // column 2 is no match and must not be read.
        if (languageIndex > 0)
            return languageIndex <= int(entry.entries.size()) &&
                   Holds(entry.entries[languageIndex - 1], filter);
        if (!Holds(entry.key, filter)) return false;
        if (!onlyMissingTranslations && !onlyMissingFromTranslations) return true;
        if (onlyMissingFromTranslations && entry.inSyncWithTranslations) return false;
        // Having no translations at all counts as missing too, which any_of would deny for an
        // empty range.
        return entry.entries.empty() || std::any_of(entry.entries.begin(), entry.entries.end(), IsBlank);
    };
    std::vector<const LocalizationEntry*> filtered;
    for (auto& entry : localizationEntries)
        if (isWanted(entry)) filtered.push_back(&entry);
    return filtered;
}

std::vector<std::string> LocalizationData::GetLocalizationCSVHeader() const
{
    std::vector<std::string> header;
    if (languages.size() < 2) return header;
    for (auto language : languages) header.emplace_back(EnumName(language));
    header[0] = "key(" + header[0] + ")";
    return header;
}

bool LocalizationData::HasKey(std::string_view key) const
{
    return std::any_of(localizationEntries.begin(), localizationEntries.end(),
                       [key](auto& entry) { return entry.key == key; });
}

bool LocalizationData::TryRemoveWithKey(std::string_view key)
{
    auto last = std::find_if(localizationEntries.rbegin(), localizationEntries.rend(),
                             [key](auto& entry) { return entry.key == key; });
    if (last == localizationEntries.rend()) return false;
    // base() of a reverse iterator lies one place behind its element: for the entry at index 2 it
    // gives 3, so one more step in reverse is needed to erase 2.
    localizationEntries.erase(std::next(last).base());
    return true;
}

}  // namespace lumidor
