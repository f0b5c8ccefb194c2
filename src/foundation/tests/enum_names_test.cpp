/*
 * Checks the names, values and parsing that LUMIDOR_ENUM gives an enum, be it at namespace level,
 * in a class or in a template.
 */
#include "foundation/enum_names.h"

#include <gtest/gtest.h>

#include "foundation/difficulty.h"

namespace lumidor {
namespace {

// Spades follows Hearts and is 8; Trumps is a second name for 7.
LUMIDOR_ENUM(Suit, Clubs, Diamonds, Hearts = 7, Spades, Trumps = Hearts, Joker = 1 << 4);

struct Table {
    LUMIDOR_ENUM(State, Open, Closed = 3);
    State state = State::Closed;
};

template<class T>
struct Holder {
    LUMIDOR_ENUM(State, First, Second);
};

TEST(EnumNames, KnowEveryMember)
{
    constexpr auto suits = EnumValues<Suit>();
    // Ordered by value, not by declaration: 0, 1, 7, 7, 8, 16. The shared 7 counts twice.
    static_assert(suits.size() == 6 && suits[4] == Suit(8) && suits[5] == Suit(16));

    EXPECT_EQ(EnumName(Suit::Diamonds), "Diamonds");
    EXPECT_EQ(EnumName(Suit::Hearts), "Hearts");
    // A value without a member is written as its number.
    EXPECT_EQ(EnumName(Suit(5)), "5");
    EXPECT_EQ(EnumParse<Suit>("Trumps"), Suit::Hearts);
    EXPECT_EQ(EnumParse<Suit>("Hearts = 7"), std::nullopt);
    EXPECT_EQ(EnumParse<Suit>("hearts"), std::nullopt);
    EXPECT_EQ(EnumName(Table().state), "Closed");
    EXPECT_EQ(EnumName(Holder<int>::State::Second), "Second");
    EXPECT_EQ(EnumName(Difficulty::ExtraHard), "ExtraHard");
}

}  // namespace
}  // namespace lumidor
