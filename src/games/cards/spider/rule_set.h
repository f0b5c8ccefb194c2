// Which cards a game of spider has, and how a seed shuffles them. The seed files rely on both.
#pragma once
#include <span>

#include "games/cards/shared/classic/classic_card.h"

namespace lumidor::spider {

using namespace cards;

struct SpiderRuleSet {
    int nDecks = 2;  // 1 or 2
    int nSuits = 1;  // 1, 2 or 4

    std::span<const int> InitialCardsDealt() const;                             // for each column
    int tableauColumnCount() const { return int(InitialCardsDealt().size()); }  // without the extra one
    int NumStockPiles() const { return nDecks == 2 ? 5 : 4; }
    int NumRuns() const { return nDecks * numSuits; }

    ClassicCards GenerateCards() const;     // by deckIndex
    ClassicCards Shuffled(int seed) const;  // the top card last

    void Write(BitWriter& writer) const;
    static SpiderRuleSet Read(BitReader& reader);
    friend bool operator==(SpiderRuleSet, SpiderRuleSet) = default;
};

}  // namespace lumidor::spider
