// A round from text, for the tutorial and for tests.
#pragma once
#include <string_view>

#include "games/cards/spider/round.h"

namespace lumidor::spider {

// Piles as in ParseCards: "kh 8S". The stock piles are the last ones to be dealt. Throws where the deck has
// no more of a card.
Round Position(SpiderRuleSet rules, const std::vector<std::string_view>& columns,
               const std::vector<std::string_view>& stock = {});

}  // namespace lumidor::spider
