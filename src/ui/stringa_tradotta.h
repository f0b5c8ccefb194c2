// Translated texts under their Italian names. They use the same table and language as `LocalizedString`.
#pragma once
#include <map>

#include "ui/localized_text.h"

namespace lumidor {

class StringaTradotta : public LocalizedString {
public:
    using LocalizedString::LocalizedString;

    std::map<SystemLanguage, int> resize;  // font sizes for languages that need their own
    bool debug = false;                    // use `lingua` instead of the app's language
    SystemLanguage lingua = SystemLanguage::English;

    std::string GetStringaTradotta() const;
    int GetResize() const;  // 0: keep the size
};

// A text that shows `assetTraduzione` from its start.
class Traduzione_UI : public LocalizedRichText {
public:
    using LocalizedRichText::LocalizedRichText;

    StringaTradotta assetTraduzione;
    bool toUpperCase = false;

    void Traduci();
    void OnStart() override { Relocalize(); }
    void Relocalize() override;

private:
    float designedSize_ = style.size;
};

}  // namespace lumidor
