/*
 * Packs a pile into a bit stream and rebuilds it from one. WriteCards and ReadCards must go
 * through the same fields in the same order and widths, or every later value in the stream shifts.
 */
#include "games/cards/shared/classic/classic_card.h"

namespace lumidor::cards {
namespace {

constexpr struct {
    int count = 8, index = 8, suit = 2, rank = 4;
} bits;

}  // namespace

void WriteCards(BitWriter& writer, const ClassicCards& cards)
{
    writer.WriteBits(int(cards.size()), bits.count);
    for (ClassicCard card : cards) {
        writer.WriteBits(int(card.deckIndex), bits.index);
        writer.WriteBits(int(card.suit), bits.suit);
        writer.WriteBits(int(card.rank), bits.rank);
    }
}

ClassicCards ReadCards(BitReader& reader)
{
    ClassicCards cards(reader.ReadBits(bits.count));
    for (ClassicCard& card : cards) {
        card.deckIndex = std::int16_t(reader.ReadBits(bits.index));
        card.suit = ClassicSuit(reader.ReadBits(bits.suit));
        card.rank = ClassicRank(reader.ReadBits(bits.rank));
        // Four bits hold 0 to 15, so 0, 14 and 15 can arrive here although no rank has them.
        if (card.rank < ClassicRank::Ace || card.rank > ClassicRank::King)
            throw std::runtime_error("A saved card has no rank");
    }
    return cards;
}

}  // namespace lumidor::cards
