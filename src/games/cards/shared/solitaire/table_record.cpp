/*
 * Packs cards and pile ids into bit fields for saved games and reads them back. The fields carry
 * no tags, so reading has to follow the order and widths of writing, with the same `faces`.
 */
#include "games/cards/shared/solitaire/table_record.h"

namespace lumidor::cards {
namespace {

// Six bits count to 63, enough for a deck of 52, and four hold a king's 13. Changing a width makes
// existing records unreadable.
constexpr int countBits = 6, numberBits = 4, suitBits = 2, kindBits = 2, indexBits = 4;
constexpr int otherKind = 2;

}  // namespace

void SerializeCards(Base64Writer& writer, const CardList& cards, Faces faces)
{
    writer.Add(cards.size(), countBits);
    for (CardInfo card : cards) {
        writer.Add(card.number, numberBits);
        writer.Add(card.suit, suitBits);
        if (faces == Faces::Saved) writer.Add(card.isRevealed);
    }
}

CardList DeserializeCards(Base64Reader& reader, Faces faces)
{
    CardList cards(reader.ReadInt(countBits));
    for (CardInfo& card : cards) {
        card.number = reader.ReadInt(numberBits);
        card.suit = Suit(reader.ReadInt(suitBits));
        // With all faces up no bit was written, so the short circuit must keep ReadBool from
        // consuming one.
        card.isRevealed = faces == Faces::AllUp || reader.ReadBool();
        Require(card.number >= ace && card.number <= king, "A saved card has no rank");
    }
    return cards;
}

void SerializePile(Base64Writer& writer, PileId pile)
{
    // Free cells and the stock, kinds 2 and 3, are both stored as 2; the reader learns from the
    // table which is meant.
    writer.Add(std::min(int(pile.kind), otherKind), kindBits);
    writer.Add(pile.index, indexBits);
}

PileId DeserializePile(Base64Reader& reader, const Table& table)
{
    int kind = reader.ReadInt(kindBits), index = reader.ReadInt(indexBits);
    Require(kind <= otherKind, "A saved pile is of no kind");
    // Looking the pile up makes an index that the table lacks throw. The table needs at least one
    // other pile if the kind is 2.
    return table[{kind == otherKind ? table.OtherPiles().front().id.kind : PileKind(kind), index}].id;
}

}  // namespace lumidor::cards
