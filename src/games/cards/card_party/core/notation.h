// Games written down by the cards' names, for the tutorial and for tests.
#pragma once
#include "games/cards/card_party/core/rules.h"

namespace lumidor::card_party {

// Each text lists cards as CpCard::Name has them: "R7 GS WW". The first hand is the person's.
struct WrittenGame {
    std::vector<std::string> hands;
    std::string discards;   // the top one last
    std::string nextDraws;  // the first one first; the rest of the deck lies below them
    int currentPlayer = 0;
    bool restIsDiscarded = false;  // then it lies below the discards instead

    // At the start of a turn. Throws std::invalid_argument for a card that the deck doesn't have so often.
    std::shared_ptr<CpGame> ToGame() const;
};

CpCard CardInHand(const CpPlayer& player, const std::string& name);

}  // namespace lumidor::card_party
