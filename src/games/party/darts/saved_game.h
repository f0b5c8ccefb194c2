// A round as text and back: who threw last, and both rests.
#pragma once
#include <string>

#include "games/party/darts/round.h"

namespace lumidor::darts {

std::string SerializeState(const Round& round);   // of a round in which a dart has been thrown
Round DeserializeState(const std::string& text);  // throws when the text is damaged

}  // namespace lumidor::darts
