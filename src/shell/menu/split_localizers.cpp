/*
 * Translates a phrase as a whole and cuts it at its first separator, so that two text fields can
 * share one translation, anew at each activation.
 */
#include "shell/menu/split_localizers.h"

#include "platform/draw/text.h"
#include "ui/localization.h"

namespace lumidor {
namespace {

void SplitAtFirst(char separator, const std::string& english, Ref<Text> first, Ref<Text> second)
{
    if (!first || !second) return;
    std::string text = english.empty() ? "" : LocalizedString(english).GetLocalized();
    auto at = text.find(separator);
    // "EASY MODE" gives "EASY" and "MODE". Without a separator the first field gets the whole
    // text.
    first->Set(text.substr(0, at));
    second->Set(at == std::string::npos ? "" : text.substr(at + 1));
}

}  // namespace

void DifficultySplitLocalizer::Relocalize()
{
    // Indexed by the enum's number, so the order must follow Difficulty's.
    constexpr const char* texts[] = {"EASY MODE", "MEDIUM MODE", "HARD MODE", "", "EXTRAHARD MODE"};
    SplitAtFirst(' ', texts[int(difficulty)], leftText, rightText);
}

void PopularBadgeSplitLocalizer::Relocalize()
{
    SplitAtFirst('\n', "Most\nPopular!", topText, bottomText);
}

}  // namespace lumidor
