// One of the 52 cards as a value.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/enum_names.h"

namespace lumidor::cards {

// The numbers are part of saved games.
LUMIDOR_ENUM(Suit, HEARTS, DIAMONDS, CLUBS, SPADES);

inline constexpr int ace = 1, jack = 11, queen = 12, king = 13;
inline constexpr int numSuits = 4, deckSize = 52;

constexpr bool IsRed(Suit suit)
{
    return suit < Suit::CLUBS;
}
constexpr bool OppositeSuit(Suit a, Suit b)
{
    return IsRed(a) != IsRed(b);
}

struct CardInfo {
    int number = ace;
    Suit suit = Suit::HEARTS;
    bool isRevealed = true;  // face up; two cards are equal whichever way they lie

    bool OppositeSuit(CardInfo other) const { return cards::OppositeSuit(suit, other.suit); }
    // May be laid on `other` in a column: one lower, and of the other colour.
    bool CanFollow(CardInfo other) const { return other.number == number + 1 && OppositeSuit(other); }

    int Index() const { return (number - ace) * numSuits + int(suit); }  // 0 to 51
    std::string ToString() const;                                        // "QS", "10H"
    std::string Name() const;                                            // for scripts: "QS", "TH"
    friend bool operator==(CardInfo a, CardInfo b) { return a.number == b.number && a.suit == b.suit; }
};

using CardList = std::vector<CardInfo>;  // of a pile: the bottom card first

std::string RankText(int number);   // "A", "2" to "10", "J", "Q", "K"
CardList NewDeck(bool isRevealed);  // suit after suit, ace to king

// "kd 9H TS": face-down cards are in lower case. Parsing throws std::invalid_argument.
std::string CardListToString(std::span<const CardInfo> cards);
CardList ParseCards(std::string_view text);

}  // namespace lumidor::cards
