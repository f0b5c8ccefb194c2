// A card of a game with one or more decks, in which the same suit and rank may come several times.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "foundation/save/bit_stream.h"
#include "games/cards/shared/card_info.h"

namespace lumidor::cards {

enum class ClassicRank : std::uint8_t { Ace = 1, R2, R3, R4, R5, R6, R7, R8, R9, R10, Jack, Queen, King };
enum class ClassicSuit : std::uint8_t { Hearts, Diamonds, Clubs, Spades };

struct ClassicCard {
    std::int16_t deckIndex = 0;  // its identity: nothing else is compared
    ClassicSuit suit = ClassicSuit::Hearts;
    ClassicRank rank = ClassicRank::Ace;

    CardInfo Info() const { return {int(rank), Suit(suit)}; }
    std::string ToString() const { return Info().Name(); }  // "TH"
    static char RankAsChar(ClassicRank rank) { return CardInfo{int(rank)}.Name().front(); }
    friend bool operator==(ClassicCard a, ClassicCard b) { return a.deckIndex == b.deckIndex; }
};

using ClassicCards = std::vector<ClassicCard>;

// A pile in a checkpoint: 8 bits of count, then 14 bits a card. Reading throws for a rank that doesn't exist.
void WriteCards(BitWriter& writer, const ClassicCards& cards);
ClassicCards ReadCards(BitReader& reader);

class IBinaryCheckPointSerializable {
public:
    virtual ~IBinaryCheckPointSerializable() = default;
    virtual void SaveToCheckPointWriter(BitWriter& writer) const = 0;
};

}  // namespace lumidor::cards
