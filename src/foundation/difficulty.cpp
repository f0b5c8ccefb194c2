/*
 * Gives difficulties their display names; the upper-case form is derived from the other, so a name
 * is changed in one place.
 */
#include "foundation/difficulty.h"

#include "foundation/text/texts.h"

namespace lumidor {

std::string ToCamelCaseString(Difficulty difficulty)
{
    switch (difficulty) {
        case Difficulty::Easy: return "Easy";
        case Difficulty::Medium: return "Medium";
        case Difficulty::Hard: return "Hard";
        case Difficulty::Online: return "?";  // the opponent decides
        case Difficulty::ExtraHard: return "Extra Hard";
    }
    // Reached by numbers outside the enum, such as a cast 7.
    return "?";
}

std::string ToUpperCaseString(Difficulty difficulty)
{
    return ToUpperSafe(ToCamelCaseString(difficulty));
}

}  // namespace lumidor
