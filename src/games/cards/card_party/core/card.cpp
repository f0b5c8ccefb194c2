/*
 * Works out a card's points and its text forms.
 */
#include "games/cards/card_party/core/card.h"

#include "foundation/text/format.h"

namespace lumidor::card_party {

int CpCard::Points() const
{
    if (IsWild()) return WildPointValue;
    return Rank > CpRank::Nine ? ActionPointValue : int(Rank);
}

std::string CpCard::ToString() const
{
    return Format("{0}{1}({2})", Suit, Rank, int(Id));
}

std::string CpCard::Name() const
{
    // The enum values index both strings: Green is 2 and Skip 10, giving "GS".
    return {"RYGBW"[int(Suit)], "0123456789SDRWF"[int(Rank)]};
}

}  // namespace lumidor::card_party
