// How hard a game is. The numbers are part of saved games, statistics and preference keys.
#pragma once
#include "foundation/enum_names.h"

namespace lumidor {

LUMIDOR_ENUM(Difficulty, Easy = 0, Medium = 1, Hard = 2, Online = 3, ExtraHard = 4);

std::string ToCamelCaseString(Difficulty difficulty);  // "Extra Hard"
std::string ToUpperCaseString(Difficulty difficulty);  // "EXTRA HARD"

}  // namespace lumidor
