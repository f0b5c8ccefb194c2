/*
 * Goes through the text letter by letter: single bytes are put in lower case, longer ones are
 * looked up in the tables below, and those found in neither table add nothing.
 */
#include "ui/fold_letters.h"

#include "foundation/text/texts.h"

namespace lumidor {
namespace {

struct Folding {
    std::string_view letters, plain;
};
// Tried before the accents, and for German only: "ö" gives "oe" there and "o" elsewhere.
constexpr Folding umlauts[] = {{"äÄ", "ae"}, {"öÖ", "oe"}, {"üÜ", "ue"}};
constexpr Folding accents[] = {
    {"àáâãäåÀÁÂÃÄÅ", "a"}, {"çÇ", "c"},         {"èéêëÈÉÊË", "e"}, {"ìíîïÌÍÎÏ", "i"},
    {"ñÑ", "n"},           {"òóôõöÒÓÔÕÖ", "o"}, {"ùúûüÙÚÛÜ", "u"}, {"ýÿÝŸ", "y"},
    {"æÆ", "ae"},          {"œŒ", "oe"},        {"ßẞ", "ss"},
};

// Looks for the letter's bytes inside a row of letters. In UTF-8 a letter can't match from the
// middle of another, so a hit is a whole letter.
std::string_view Folded(std::string_view letter, std::span<const Folding> foldings)
{
    for (auto& [letters, plain] : foldings)
        if (letters.find(letter) != letters.npos) return plain;
    return {};
}

}  // namespace

std::string FoldLetters(std::string_view text, Language language)
{
    std::string folded;
    for (auto letter : Letters(text)) {
        if (letter.size() == 1)
            folded += ToLowerSafe(letter[0]);
        else if (auto umlaut = Folded(letter, umlauts); language == Language::German && !umlaut.empty())
            folded += umlaut;
        else
            folded += Folded(letter, accents);
    }
    return folded;
}

}  // namespace lumidor
