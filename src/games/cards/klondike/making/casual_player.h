// Plays klondike as a casual player does: takes the move that looks best, now and then another one, and never
// looks at a face-down card. How often it wins a deal is that deal's rating.
#pragma once
#include "games/cards/klondike/round.h"
#include "platform/base/random.h"

namespace lumidor::klondike {

using Step = std::optional<Move>;  // none: a press on the stock

// Whether the game came as far as the automatic finish. The steps are noted where a list is given.
bool PlayOut(Round round, Random& random, std::vector<Step>* steps = nullptr);

// The share of won games of a numbered deal, the same at every call.
double WinRate(Difficulty difficulty, int level, int numPlays);
// The steps of the first of those games that was won; none when all were lost.
std::optional<std::vector<Step>> FindWin(Difficulty difficulty, int level, int numPlays);

inline constexpr int playsPerRating = 100;

}  // namespace lumidor::klondike
