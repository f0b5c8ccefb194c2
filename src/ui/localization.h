// The app's language: translates texts that are written in English.
//
// The English text itself is the key of its translations, which are in the texts.tsv of the folder that
// shows it. What is on the screen follows a change of language by itself when it is a `LocalizedRichText`
// (localized_text.h); other components can follow as an `ILocalizer`.
#pragma once
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>

#include "foundation/text/culture.h"
#include "foundation/text/format.h"
#include "ui/localization_data.h"

namespace lumidor {

// Refreshes its texts when the language changes. Derive from it beside Component.
class ILocalizer {
public:
    virtual ~ILocalizer() = default;
    virtual void Relocalize() = 0;
};

// The texts of one language. Languages are the table's columns here: 0 English, 1 Portuguese, 2 German,
// 3 Italian, 4 Spanish, 5 French, as in SystemLanguage; `Language` has another order.
class LocalizationManager {
public:
    // English until a language is loaded.
    static LocalizationManager& Instance();

    // Before anything is shown. What is on the screen already keeps its language.
    static void PreLoad(int languageIndex);
    static void PreLoad(SystemLanguage language);  // English for unsupported languages
    // The player's choice: every text of the scene changes at once, and so do the numbers in texts.
    static void Relocalize(int languageIndex);
    static void Relocalize(SystemLanguage language);
    static void RelocalizeAllComponents();

    // The text itself where it has no translation, with a line in the log.
    std::string GetLocalizedStr(std::string_view id) const;
    int CurrentLanguageIndex() const { return currentLanguageIndex_; }
    const std::vector<Language>& Laguages() const { return data_.languages; }  // by column
    const LocalizationData& Data() const { return data_; }

private:
    explicit LocalizationManager(int languageIndex);

    int currentLanguageIndex_;
    LocalizationData data_;
    std::unordered_map<std::string_view, std::string_view> selectedLanguageMap_;  // into data_
};

// A text that translates itself:
//
//     LocalizedString level = "Level {0}";
//     level.FormatString(3)                   // "Nível 3"
class LocalizedString {
public:
    std::string baseLocString;  // the key

    LocalizedString() = default;
    LocalizedString(std::string key) : baseLocString(std::move(key)) {}
    LocalizedString(const char* key) : baseLocString(key) {}

    std::string GetLocalized() const
    {
        return LocalizationManager::Instance().GetLocalizedStr(baseLocString);
    }
    std::string ToString() const { return GetLocalized(); }  // as a value in another text
    template<class... Values>
    std::string FormatString(const Values&... values) const
    {
        return Format(GetLocalized(), values...);
    }
    // The default, with a line in the log, when there is no text.
    std::string GetLocalizedAndCheckNotEmpty(std::string_view defaultIfUnsetOrEmpty) const;
};

// Collects the texts that are looked up, to find those without a translation. Meanwhile they are not
// logged.
class LocalizationScannerHelper {
public:
    static void StartTracking() { texts_ = std::make_unique<std::set<std::string>>(); }
    static std::set<std::string> StopTracking();
    static bool IsTracking() { return texts_ != nullptr; }
    static int TrackingStringsCount() { return texts_ ? int(texts_->size()) : 0; }
    static void Add(std::string_view entry);

private:
    static inline std::unique_ptr<std::set<std::string>> texts_;
};

}  // namespace lumidor
