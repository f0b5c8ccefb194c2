#include "ui/toolbox/stringa_tradotta.h"

#include "foundation/log/log.h"
#include "foundation/text/texts.h"
#include "platform/scene/object.h"

namespace lumidor {

std::string StringaTradotta::GetStringaTradotta() const
{
    if (!debug) return GetLocalized();
    int column = int(lingua);
    for (auto& row : LocalizationManager::Instance().Data().localizationEntries)
        if (row.key == baseLocString && column >= 1 && column <= int(row.entries.size()))
            return row.entries[column - 1];
    return baseLocString;
}

int StringaTradotta::GetResize() const
{
    auto found =
        resize.find(debug ? lingua : SystemLanguage(LocalizationManager::Instance().CurrentLanguageIndex()));
    return found == resize.end() ? 0 : found->second;
}

void Traduzione_UI::Traduci()
{
    if (assetTraduzione.baseLocString.empty())
        return Log::Warning("TRADUZIONE " + object.name + " non hai impostato l'asset di traduzione!");
    std::string text = assetTraduzione.GetStringaTradotta();
    SetText(toUpperCase ? ToUpperSafe(text) : text);
    int size = assetTraduzione.GetResize();
    if (!assetTraduzione.resize.empty()) style.size = size != 0 ? float(size) : designedSize_;
}

void Traduzione_UI::Relocalize()
{
    if (assetTraduzione.baseLocString.empty())
        LocalizedRichText::Relocalize();
    else
        Traduci();
}

}  // namespace lumidor
