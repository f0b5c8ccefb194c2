// Where rules and table report their errors. A running game puts a function here that adds its position.
#pragma once
#include <functional>
#include <string_view>

#include "foundation/log/log.h"

namespace lumidor::card_party {

struct CardParty {
    static inline std::function<void(std::string_view)> ReportError = Log::Error;
};

}  // namespace lumidor::card_party
