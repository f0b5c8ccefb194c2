/*
 * Looks texts up by their key and puts the translation on the screen. A LocalizedRichText
 * remembers its key and, when it holds values, the function that builds the text, which Relocalize
 * runs again.
 */
#include "ui/localized_text.h"

#include "foundation/log/enforce.h"
#include "platform/scene/object.h"

namespace lumidor {

LocalizedRichText::LocalizedRichText(std::string key, TextStyle style)
    : Text(LocalizedString(key).GetLocalized(), style), localizedStr_(std::move(key))
{}

void LocalizedRichText::Set(std::string key)
{
    if (disableAutoTranslate) return Text::Set(std::move(key));
    localizedStr_ = std::move(key);
    make_ = {};
    Text::Set(LocalizedString(localizedStr_).GetLocalized());
}

void LocalizedRichText::SetText(std::string text)
{
    localizedStr_.clear();
    make_ = {};
    Text::Set(std::move(text));
}

void LocalizedRichText::Relocalize()
{
    if (make_)
        Text::Set(make_());
    else if (!localizedStr_.empty())
        Text::Set(LocalizedString(localizedStr_).GetLocalized());
}

void SetLocalized(Text* text, std::string_view key)
{
    // The qualified call passes by the override in LocalizedRichText, which would take the
    // translation for a new key.
    if (text) text->Text::Set(LocalizationManager::Instance().GetLocalizedStr(key));
}

void Localizer::Relocalize()
{
    auto* text = object.Get<Text>();
    if (!Enforce::NotNull(text, "nothing to translate")) return;
    // Taken once, while the text is still the key; after the first run it is a translation.
    if (key_.empty()) key_ = text->Get();
    text->Set(LocalizedString(key_).GetLocalized());
}

}  // namespace lumidor
