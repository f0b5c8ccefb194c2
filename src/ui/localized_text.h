// Localized texts: they show the player's language and change with it at once.
//
//     title.With<LocalizedRichText>("Settings", TextStyle{.size = 60});
//     level.SetFormatted("Level {0}", 12);
//
// What is the same in every language, such as numbers and names, is a plain `Text`.
#pragma once
#include <functional>

#include "platform/draw/text.h"
#include "ui/localization.h"

namespace lumidor {

class LocalizedRichText : public Text, public ILocalizer {
public:
    // Set shows its text as it is and keeps the key, which a change of language shows again.
    bool disableAutoTranslate = false;

    explicit LocalizedRichText(std::string key = {}, TextStyle style = {});

    // Shows the translation of this English text.
    void Set(std::string key) override;
    // The same with values in the places of {0}, {1} and so on. They stay when the language changes.
    template<class... Values>
    void SetFormatted(LocalizedString key, Values... values)
    {
        localizedStr_ = key.baseLocString;
        make_ = [key = std::move(key), values...] { return key.FormatString(values...); };
        Relocalize();
    }
    // Shows a text as it is, in every language.
    void SetText(std::string text);

    const std::string& OriginalKey() const { return localizedStr_.empty() ? Get() : localizedStr_; }
    void Relocalize() override;

private:
    std::string localizedStr_;           // empty for a text that is not to be translated
    std::function<std::string()> make_;  // the whole text, when it holds values
};
// On widgets and in the world texts are the same.
using LocalizedRichTextUI = LocalizedRichText;

// Shows the translation once: the text does not follow a later change of language. Null is ignored.
void SetLocalized(Text* text, std::string_view key);

// Gives a plain text on the same object a translation: what it says at the start is the key.
class Localizer : public Component, public ILocalizer {
public:
    void OnCreate() override { Relocalize(); }
    void Relocalize() override;

private:
    std::string key_;
};

}  // namespace lumidor
