/*
 * Translates a text as a whole and then cuts it in two, so that each language decides by its own
 * first separator what goes into which field. Both labels share SplitAtFirst and run it again on
 * activation and on a change of language.
 */
#include "shell/toolbox/split_localizers.h"

namespace lumidor {
namespace {

LocalizedString ModeOf(Difficulty difficulty)
{
    switch (difficulty) {
        case Difficulty::Easy: return "EASY MODE";
        case Difficulty::Medium: return "MEDIUM MODE";
        case Difficulty::Hard: return "HARD MODE";
        case Difficulty::ExtraHard: return "EXTRAHARD MODE";
        case Difficulty::Online: break;
    }
    // An empty text for Online and for numbers outside the enum, which clears both fields.
    return {};
}

void SplitAtFirst(char separator, const LocalizedString& whole, Ref<Text> first, Ref<Text> second)
{
    if (!first || !second) return;
    std::string text = whole.GetLocalized();
    auto at = text.find(separator);
    // Without a separator the position is npos, so this takes the whole text and the second field
    // is emptied. Later separators stay in the second part: "MODO MUITO DURO" gives "MODO" and
    // "MUITO DURO".
    first->Set(text.substr(0, at));
    second->Set(at == std::string::npos ? "" : text.substr(at + 1));
}

}  // namespace

void DifficultySplitLocalizer::Relocalize()
{
    SplitAtFirst(' ', ModeOf(difficulty), leftText, rightText);
}

void PopularBadgeSplitLocalizer::Relocalize()
{
    SplitAtFirst('\n', "Most\nPopular!", topText, bottomText);
}

}  // namespace lumidor
