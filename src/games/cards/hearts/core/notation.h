// Cards and positions in short words, "QS TH 2C": for scripts, the tutorial and tests.
#pragma once
#include "games/cards/hearts/core/rules.h"
#include "games/cards/shared/card_info.h"

namespace lumidor::hearts {

cards::CardInfo InfoOf(HsCardId card);
HsCards CardsNamed(std::string_view names);
std::string NamesOf(const HsCards& cards);
std::string Describe(const HsGame& game);

// A round without passing against simple players, in a trick that has just begun.
struct WrittenGame {
    std::array<std::string, HsLib::PlayerCount> hands;  // equally long; all other cards are discarded
    int leader = 0;
    std::string played;  // from the hands, beginning with the leader's
    bool heartsBroken = false;

    HsGame ToGame() const;
};

}  // namespace lumidor::hearts
