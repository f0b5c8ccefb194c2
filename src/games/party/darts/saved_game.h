// A round as text and back: who threw last, and both rests.
#pragma once
#include <string>

#include "foundation/save/base64_record.h"
#include "games/party/darts/round.h"

namespace lumidor::darts {

// Of a round in which a dart has been thrown.
std::string SerializeState(const Round& round, Base64ReusableWriter& stateWriter);
Round DeserializeState(const std::string& text);  // throws when the text is damaged

}  // namespace lumidor::darts
