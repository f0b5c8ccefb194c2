// Translated texts under their Italian names. They use the same table and language as `LocalizedString`.
#pragma once
#include <map>

#include "framework/singleton.h"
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

// A language for developers to try texts in: copy it to a text's `lingua`, with `debug` on.
class SimulaLinguaggio : public Singleton<SimulaLinguaggio> {
public:
    SystemLanguage lingua = SystemLanguage::English;
};

}  // namespace lumidor
