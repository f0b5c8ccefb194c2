// Piles and cards in the saved games of klondike and freecell. Reading throws on what can't be right.
#pragma once
#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"
#include "games/cards/shared/solitaire/table.h"

namespace lumidor::cards {

// Whether a card has a bit that tells which way it lies.
enum class Faces { AllUp, Saved };

// 6 bits of count, then 4 bits of number and 2 of suit for each.
void SerializeCards(Base64Writer& writer, const CardList& cards, Faces faces);
CardList DeserializeCards(Base64Reader& reader, Faces faces);

// 2 bits of kind and 4 of index. Kind 2 is whatever the table has beside columns and foundations.
void SerializePile(Base64Writer& writer, PileId pile);
PileId DeserializePile(Base64Reader& reader, const Table& table);

}  // namespace lumidor::cards
