/*
 * Checks the plain values behind the card games, with no scene: card names and order, the building
 * of decks, the dealing of a tableau and the choice of opponents' names. Cards are mostly written
 * as text and parsed.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "games/cards/shared/player_profiles.h"
#include "games/cards/shared/scene/tableau_deal.h"
#include "games/cards/shared/toolbox/deck_desc.h"

namespace lumidor::cards {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

CardInfo Card(const char* name)
{
    return ParseCards(name).at(0);
}

TEST(CardInfo, FollowsTheNextHigherCardOfTheOtherColour)
{
    EXPECT_TRUE(Card("6H").CanFollow(Card("7C")));
    EXPECT_FALSE(Card("6H").CanFollow(Card("7D")));
    EXPECT_FALSE(Card("6H").CanFollow(Card("8S")));
}

TEST(CardInfo, IsTheSameCardWhicheverWayItLies)
{
    EXPECT_EQ(Card("th"), Card("TH"));
    // The case of the letters tells which way a card lies and doesn't count in comparisons. A
    // single card prints its ten as 10, a list as T.
    EXPECT_EQ(Card("TH").ToString(), "10H");
    EXPECT_EQ(CardListToString(ParseCards("kd 9c TS")), "kd 9c TS");
}

TEST(ClassicDeck, NumbersItsCardsInTheOrderOfAdding)
{
    auto deck = ClassicCardDeckDesc::CreateDouble().CreateDeck();
    ASSERT_EQ(deck.size(), 104u);
    // Both copies of a card are added together, so the deck begins AH AH 2H. The two aces differ
    // by deckIndex alone.
    EXPECT_EQ(deck[1].ToString() + deck[2].ToString() + deck[103].ToString(), "AH2HKS");
    EXPECT_NE(deck[0], deck[1]);

    ClassicCardDeckDesc::Builder builder;
    builder.AddCard(ClassicSuit::Hearts, ClassicRank::Ace, 2)
        .AddCard(ClassicSuit::Clubs, ClassicRank::R10, 1);
    builder.AddCard(ClassicSuit::Hearts, ClassicRank::Ace, 1);
    EXPECT_THROW(builder.AddCard(ClassicSuit::Hearts, ClassicRank::Ace, 0), std::out_of_range);
    std::string names;
    for (ClassicCard card : builder.Build().GetCards()) names += card.ToString() + " ";
    EXPECT_EQ(names, "AH AH AH TC ");
    EXPECT_THROW(builder.Build(), std::logic_error);
}

TEST(TableauDeal, LeavesTheLastCardOfEachColumnForOneFinalPass)
{
    std::vector pile{0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
    // Cards come off the back of the pile: 9, 8 and 7 go round the columns that still need more
    // than their last card, then 6, 5 and 4 end each column.
    EXPECT_THAT(DealTableau(pile, std::array{3, 1, 2}, 1),
                ElementsAre(ElementsAre(9, 7, 6), ElementsAre(5), ElementsAre(8, 4)));
    // The first deal left four cards, which run out before the final pass.
    EXPECT_THAT(DealTableau(pile, std::array{3, 3}, 1), ElementsAre(ElementsAre(3, 1), ElementsAre(2, 0)));
}

TEST(PlayerProfiles, NeverSeatsANameTwice)
{
    EXPECT_THAT((HeartsPlayerProfiles{.npcNames = {"A", "A", "B"}}.GetRandomNpcNames(3)),
                UnorderedElementsAre("A", "B"));
    EXPECT_THAT(HeartsPlayerProfiles{.npcNames = {}}.GetRandomNpcNames(2), ElementsAre("P1", "P2"));
    EXPECT_EQ(HeartsPlayerProfiles().GetRandomNpcNames(3).size(), 3u);
}

}  // namespace
}  // namespace lumidor::cards
