#include "games/cards/shared/classic/classic_card.h"

namespace lumidor::cards {
namespace {

constexpr int countBits = 8, indexBits = 8, suitBits = 2, rankBits = 4;

}  // namespace

void WriteCards(BitWriter& writer, const ClassicCards& cards)
{
    writer.WriteBits(int(cards.size()), countBits);
    for (ClassicCard card : cards) {
        writer.WriteBits(int(card.deckIndex), indexBits);
        writer.WriteBits(int(card.suit), suitBits);
        writer.WriteBits(int(card.rank), rankBits);
    }
}

ClassicCards ReadCards(BitReader& reader)
{
    ClassicCards cards(reader.ReadBits(countBits));
    for (ClassicCard& card : cards) {
        card.deckIndex = std::int16_t(reader.ReadBits(indexBits));
        card.suit = ClassicSuit(reader.ReadBits(suitBits));
        card.rank = ClassicRank(reader.ReadBits(rankBits));
        if (card.rank < ClassicRank::Ace || card.rank > ClassicRank::King)
            throw std::runtime_error("A saved card has no rank");
    }
    return cards;
}

}  // namespace lumidor::cards
