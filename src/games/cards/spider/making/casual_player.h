// Plays spider as a casual player does: takes the move that looks best, now and then another one, deals when
// none is left, and never looks at a face-down card. How often it wins a deal is that deal's rating.
#pragma once
#include "games/cards/spider/round.h"
#include "games/cards/spider/seeds.h"

namespace lumidor::spider {

// The same at every call. Without a win, `Moves` is -1.
SeedData Rate(SpiderRuleSet rules, int seed);
// The first of those games that was won, with all its moves on the undo stack.
std::optional<Round> FindWin(SpiderRuleSet rules, int seed);

}  // namespace lumidor::spider
