// The older names of translated texts, still in use in many scenes.
#pragma once
#include "ui/localized_text.h"

namespace lumidor {

class StringaTradotta : public LocalizedString {
public:
    using LocalizedString::LocalizedString;
    std::string GetStringaTradotta() const { return GetLocalized(); }
};

class Traduzione_UI : public LocalizedRichText {
public:
    using LocalizedRichText::LocalizedRichText;
    StringaTradotta assetTraduzione;
    void Traduci() { Set(assetTraduzione.baseLocString); }
};

}  // namespace lumidor
