/*
 * Loads the texts of one language and looks them up by their original wording. One manager serves
 * the whole app: PreLoad() replaces it, Relocalize() then also has the scene's components fetch
 * their texts again, and Instance() makes one for index 0 if there is none. With index 0 a lookup
 * returns the original text. LocalizationScannerHelper can gather the texts that are asked for
 * along the way.
 */
#include "ui/localization.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "platform/app/app.h"
#include "platform/base/report.h"

namespace lumidor {
namespace {

std::unique_ptr<LocalizationManager>& Current()
{
    static std::unique_ptr<LocalizationManager> current;
    return current;
}

// Languages after French in the enum have no column and get 0, the original texts.
int ColumnOf(SystemLanguage language)
{
    return language <= SystemLanguage::French ? int(language) : 0;
}

}  // namespace

LocalizationManager::LocalizationManager(int languageIndex) : currentLanguageIndex_(languageIndex)
{
    PrefixedLogWithTimer log("LocalizationManager()");
    auto data = LocalizationData::Load();
    if (!data) {
        log.Error("The data asset 'LocalizationData' is missing from the resources");
        return;
    }
    data_ = std::move(*data);
    for (auto& [key, entries, inSync] : data_.localizationEntries) {
        // A language that lacks a text is not ready: better all in English than a mixture.
        if (languageIndex < 1 || languageIndex > int(entries.size())) {
            // Index 0 comes through here as well. The map may be partly filled by now, but lookups
            // test the index first and then leave it alone.
            currentLanguageIndex_ = 0;
            break;
        }
        // Index 1 reads entries[0], because the original text is the key and has no place among
        // the entries.
        selectedLanguageMap_.emplace(key, entries[languageIndex - 1]);
    }
    // Uses the member, not the parameter, so that the culture falls back together with the texts.
    CultureInfoUtil::ApplyLanguage(SystemLanguage(currentLanguageIndex_));
}

LocalizationManager& LocalizationManager::Instance()
{
    if (!Current()) PreLoad(0);
    return *Current();
}

void LocalizationManager::PreLoad(int languageIndex)
{
    // Destroys the earlier manager, so a reference from Instance() must not be kept across a
    // change of language.
    Current().reset(new LocalizationManager(languageIndex));
}

void LocalizationManager::PreLoad(SystemLanguage language)
{
    PreLoad(ColumnOf(language));
}

void LocalizationManager::Relocalize(int languageIndex)
{
    PreLoad(languageIndex);
    RelocalizeAllComponents();
}

void LocalizationManager::Relocalize(SystemLanguage language)
{
    Relocalize(ColumnOf(language));
}

void LocalizationManager::RelocalizeAllComponents()
{
    DisposableTimer timer("LocalizationManager.RelocalizeAllComponents()");
    for (auto* localizer : App::Current().Scene().FindAll<ILocalizer>())
        Guarded("Relocalize", [localizer] { localizer->Relocalize(); });
}

std::string LocalizationManager::GetLocalizedStr(std::string_view id) const
{
    // Noted before the early return, so that texts are gathered in the original language too.
    LocalizationScannerHelper::Add(id);
    if (id.empty() || currentLanguageIndex_ <= 0) return std::string(id);
    auto found = selectedLanguageMap_.find(id);
    if (found != selectedLanguageMap_.end() && !IsBlank(found->second)) return std::string(found->second);
    // The caller gets the original text in both cases; the log tells an unknown key from a blank
    // translation. While texts are being gathered, neither is logged.
    if (!LocalizationScannerHelper::IsTracking()) {
        if (found == selectedLanguageMap_.end())
            Log::Error(Format("GetLocalizedStr() - No KEY found for: \"{0}\" | returning original text", id));
        else
            Log::Warning(
                Format("GetLocalizedStr() - No TRANSLATION found in Language Index {0} for: \"{1}\" | "
                       "returning original text",
                       currentLanguageIndex_, id));
    }
    return std::string(id);
}

std::string LocalizedString::GetLocalizedAndCheckNotEmpty(std::string_view defaultIfUnsetOrEmpty) const
{
    std::string text = GetLocalized();
    // True when the text is not blank; otherwise the default is returned.
    if (Enforce::False(IsBlank(text), "translated string null/empty")) return text;
    return std::string(defaultIfUnsetOrEmpty);
}

std::set<std::string> LocalizationScannerHelper::StopTracking()
{
    // Leaves texts_ null, which ends the tracking, as Add() then ignores what it is given.
    auto texts = std::exchange(texts_, nullptr);
    return texts ? std::move(*texts) : std::set<std::string>();
}

void LocalizationScannerHelper::Add(std::string_view entry)
{
    if (texts_ && !entry.empty()) texts_->emplace(entry);
}

}  // namespace lumidor
