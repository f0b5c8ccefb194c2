// The values that rules, computer players and table share: cards, seats and passes.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "foundation/enum_names.h"

namespace lumidor::hearts {

// The numbers are part of saved games.
LUMIDOR_ENUM(HsSuit, Hearts, Diamonds, Clubs, Spades);
LUMIDOR_ENUM(HsRank, R2, R3, R4, R5, R6, R7, R8, R9, R10, Jack, Queen, King, Ace);
LUMIDOR_ENUM(HsPassRule, PassLeft, PassRight, PassAcross, NoPassing);

// Four seats times thirteen tricks use up the 52 cards. Thirteen hearts at one point each and the
// queen's 13 make 26 points in a round.
struct HsLib {
    static constexpr int DeckCardCount = 52, PlayerCount = 4, TricksPerRound = 13;
    static constexpr int NHearts = 13, QueenPoints = 13;
    static constexpr std::array HeartsDiamondsClubs{HsSuit::Hearts, HsSuit::Diamonds, HsSuit::Clubs};
    static constexpr auto AllSuits = EnumValues<HsSuit>();
    static constexpr auto AllRanks = EnumValues<HsRank>();
};

struct HsCardId {
    HsSuit Suit{};
    HsRank Rank{};

    static constexpr int NCards = HsLib::DeckCardCount;
    static const HsCardId AceOfSpades, KingOfSpades, QueenOfSpades, TwoOfClubs, TwoOfHearts;
    static const std::array<HsCardId, NCards> AllCardIds;  // by index
    static std::vector<HsCardId> AllCardIdsList() { return {AllCardIds.begin(), AllCardIds.end()}; }
    // Throws std::out_of_range for an index outside 0 to 51, which matters for numbers read from a
    // saved game.
    static HsCardId FromIndex(int index) { return AllCardIds.at(index); }
    // Puts spades first and hearts last, and within a suit the ace before the two.
    static bool Descending(HsCardId lhs, HsCardId rhs) { return lhs.Index() > rhs.Index(); }  // for sorting

    // Numbers the deck suit by suit: the two of hearts is 0, the queen of spades 3 * 13 + 10 = 49.
    // Saved games store this number, so the order of both enums must stay as it is.
    constexpr int Index() const { return int(Suit) * int(HsLib::AllRanks.size()) + int(Rank); }
    constexpr bool IsHeart() const { return Suit == HsSuit::Hearts; }
    // IsHeart converts to 1 or 0, so a card that is neither a heart nor the queen of spades is
    // worth nothing.
    int PointValue() const { return *this == QueenOfSpades ? HsLib::QueenPoints : IsHeart(); }
    std::string ToString() const { return EnumName(Rank) + " of " + EnumName(Suit); }
    friend constexpr bool operator==(HsCardId, HsCardId) = default;
};
using HsCards = std::vector<HsCardId>;

// Stands after HsCardId because it needs the complete type. Each card is written to the slot of
// its own Index, which is what makes FromIndex the inverse of Index.
constexpr auto GenerateAllIds()
{
    std::array<HsCardId, HsCardId::NCards> all;
    for (HsSuit suit : HsLib::AllSuits)
        for (HsRank rank : HsLib::AllRanks) all[HsCardId{suit, rank}.Index()] = {suit, rank};
    return all;
}

inline constexpr HsCardId HsCardId::AceOfSpades{HsSuit::Spades, HsRank::Ace};
inline constexpr HsCardId HsCardId::KingOfSpades{HsSuit::Spades, HsRank::King};
inline constexpr HsCardId HsCardId::QueenOfSpades{HsSuit::Spades, HsRank::Queen};
inline constexpr HsCardId HsCardId::TwoOfClubs{HsSuit::Clubs, HsRank::R2};
inline constexpr HsCardId HsCardId::TwoOfHearts{HsSuit::Hearts, HsRank::R2};
inline constexpr std::array<HsCardId, HsCardId::NCards> HsCardId::AllCardIds = GenerateAllIds();

// A seat, in the order of play: the person at the bottom, then left, top and right.
struct HsPlayerId {
    int Index = 0;

    static const std::array<HsPlayerId, HsLib::PlayerCount> AllPlayerIds;
    static constexpr HsPlayerId FromIndex(int index) { return {index}; }

    // The number of seats must not be negative, since % would then give a negative seat. One step
    // back is therefore written as three steps on.
    constexpr HsPlayerId NextClockwise(int seats = 1) const { return {(Index + seats) % HsLib::PlayerCount}; }
    // Who receives this seat's cards.
    constexpr HsPlayerId NextByPassRule(HsPassRule rule) const
    {
        // In the order of HsPassRule. From seat 2, PassRight gives (2 + 3) % 4 = 1.
        // HsGame::PassCards does not reach the NoPassing entry.
        constexpr int seatsAway[] = {1, HsLib::PlayerCount - 1, HsLib::PlayerCount / 2, 1};
        return NextClockwise(seatsAway[int(rule)]);
    }
    // Lets a seat serve directly as the index into Players and PlayerStats.
    constexpr operator int() const { return Index; }
    std::string ToString() const { return "Player" + std::to_string(Index); }
};

inline constexpr std::array<HsPlayerId, HsLib::PlayerCount> HsPlayerId::AllPlayerIds{{{0}, {1}, {2}, {3}}};

struct HsPassCards {
    static constexpr int NCards = 3;
    HsCardId First, Second, Third;

    // Throws with fewer than three cards and ignores those after the third.
    static HsPassCards FirstThreeOf(const HsCards& cards) { return {cards.at(0), cards.at(1), cards.at(2)}; }
    HsCards Cards() const { return {First, Second, Third}; }
    HsCardId operator[](int index) const { return Cards().at(index); }
    bool Contains(HsCardId card) const { return card == First || card == Second || card == Third; }
};

struct HsPlayedCard {
    HsPlayerId PlayerId;
    HsCardId CardId;

    HsSuit Suit() const { return CardId.Suit; }
    friend bool operator==(HsPlayedCard, HsPlayedCard) = default;
};

template<class T>
class SuitMap {
public:
    T& operator[](HsSuit suit) { return values_[int(suit)]; }
    const T& operator[](HsSuit suit) const { return values_[int(suit)]; }

private:
    // Value-initialised, so a map of counters starts at zero.
    std::array<T, HsLib::AllSuits.size()> values_{};
};

}  // namespace lumidor::hearts
