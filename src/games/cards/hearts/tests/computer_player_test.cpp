/*
 * Checks which cards the computer players pass and play, and what the blackboard concludes about
 * hidden hands. Passed and Picked turn short card names into a position and the answer back into
 * names, so that a case is one line of text. The last test plays two whole rounds instead, because
 * it is about what survives from one to the next.
 */
#include <gtest/gtest.h>

#include "games/cards/hearts/ai/advanced_player.h"
#include "games/cards/hearts/core/notation.h"
#include "games/cards/hearts/core/saved_game.h"
#include "games/cards/hearts/tests/whole_games.h"

namespace lumidor::hearts {
namespace {

HsCardId Card(const char* name)
{
    return CardsNamed(name).front();
}

// The names are compared as one text, so the order of the three cards counts as well.
std::string Passed(IHsAi&& ai, const char* hand)
{
    return NamesOf(ai.PickPassCards({.Hand = CardsNamed(hand)}, HsPassRule::PassLeft).Cards());
}

// The first seat's pick, with even estimates for all cards that it doesn't hold.
std::string Picked(const char* hand, const char* played, bool isFirstTrick = false, int pointCardsTaken = 0)
{
    // The hand belongs to seat 0, which is next to play, so the leader sits as many seats before
    // it as cards are down. One card gives seat 3, three give seat 1; with none, the remainder
    // turns 4 into 0.
    int leader = (HsLib::PlayerCount - int(CardsNamed(played).size())) % HsLib::PlayerCount;
    auto game = WrittenGame{{hand}, leader, played}.ToGame();
    // The written position doesn't count as a round's first trick by itself; index 0 makes it one.
    if (isFirstTrick) game.CurrentRound->CurrentTrick->Index = 0;
    HsAiBlackboard blackboard;
    blackboard.EvaluateHand(game.Players[0].Hand, {0}, HsPassCards(), HsPassRule::NoPassing);
    blackboard.TrickCompleted({.WinningPlay = HsPlayedCard(), .Hearts = pointCardsTaken});
    return NamesOf({HsAdvancedAi(blackboard).PickCard(game, game.Players[0])});
}

TEST(HeartsPlayers, EachPassesInItsOwnWay)
{
    // The simple player passes the first three cards as they stand, the sorting one goes by rank.
    // The advanced one also weighs the suits: with four low spades beside it the queen is kept,
    // with two other high spades it goes.
    EXPECT_EQ(Passed(HsSimpleAi(), "2C AS 3D KH"), "2C AS 3D");
    EXPECT_EQ(Passed(HsSortAi(), "AS 4D AH KD KC 2C"), "AH AS KC");
    for (auto [hand, passed] : {std::pair{"QS AS 9S 5S 4S 2S 7D 2H 3H 4H 2C 3C 4C", "7D AS 9S"},
                                {"QS AS 9S 5S 4S 7D 8D 9D 2H 3H 4H 2C KC", "KC AS 9S"},
                                {"QS AS KS AD AH AC 2C", "QS AS KS"},
                                {"AC KD KH 9D 3H JS", "KH KD 9D"}})
        EXPECT_EQ(Passed(HsAdvancedAi(), hand), passed);
}

TEST(HeartsPlayers, TheSortingPlayerLeadsHeartsOnceItMay)
{
    // Nothing but the flag differs between the two runs, so the change from 2D to 5H comes from
    // it.
    for (bool isBroken : {false, true}) {
        auto game = WrittenGame{{"2S 2D 5H"}, 0, "", isBroken}.ToGame();
        EXPECT_EQ(HsSortAi().PickCard(game, game.Players[0]), Card(isBroken ? "5H" : "2D"));
    }
}

TEST(HeartsPlayers, TheAdvancedPlayerAvoidsPoints)
{
    EXPECT_EQ(Picked("3C KC AS", "2C", true), "KC");
    EXPECT_EQ(Picked("AS AD 3H", "2C", true), "AS");
    EXPECT_EQ(Picked("QS 3S 9S 3H", "2C", true), "3S");
    // Some of the cases are pairs that differ in one detail. As last player with no points down,
    // the ace takes 5D 6D 7D; with a heart among them the 4D stays below. Without the suit led,
    // the queen of spades goes first, then the king, then the highest heart. The queen is also
    // played once a king lies above it.
    for (auto [hand, played, picked] : {std::tuple{"QS 9D 2C 3C 4C 2H 3H", "", "9D"},
                                        {"AD 3D 2H", "", "3D"},
                                        {"QS AH 3C", "5D", "QS"},
                                        {"KS AH 3C", "5D", "KS"},
                                        {"4H 9H AC", "5D", "9H"},
                                        {"2D AD", "5D 6D 7D", "AD"},
                                        {"2D 4D AD", "5D 6H 7D", "4D"},
                                        {"QS 3S", "KS", "QS"},
                                        {"QS 3S JS", "5S", "JS"},
                                        {"QS 3S 9S", "5S 6S 7S", "9S"},
                                        {"QS 3S 9S", "5S KS 7S", "QS"}})
        EXPECT_EQ(Picked(hand, played), picked) << hand << " on " << played;
}

TEST(HeartsPlayers, AfterATrickFullOfPointsItPlaysForTheMoon)
{
    // The same hand and trick give 4D in the test above, where no points had been taken before.
    EXPECT_EQ(Picked("2D 4D AD", "5D 6H 7D", false, 4), "2D");
    EXPECT_EQ(Picked("9H KH", "2H 3C 4C", false, 4), "KH");  // no card loses, so it gives up
}

TEST(HeartsPlayers, TheBlackboardLearnsFromPassesAndVoids)
{
    // Seat 2 leads 5D and seat 3 answers with 6C, which shows that seat 3 has no diamonds.
    auto game = WrittenGame{{"2S 3S"}, 2, "5D 6C"}.ToGame();
    HsAiBlackboard blackboard;
    blackboard.EvaluateHand(game.Players[0].Hand, {0}, HsPassCards::FirstThreeOf(CardsNamed("AD AH KH")),
                            HsPassRule::PassRight);
    // Two of the thirteen spades are in the own hand, which leaves eleven among three players.
    EXPECT_FLOAT_EQ(blackboard.ExpectedNumberOfCardsOfSuit({1}, HsSuit::Spades), 11 / 3.f);
    blackboard.UpdateCardDistribution(game);
    // The three cards went right, to seat 3, and AH hasn't been seen since.
    EXPECT_EQ(blackboard.ProbabilityPlayerHasCard({3}, Card("AH")), 1);
    EXPECT_EQ(blackboard.ProbabilityPlayerCanMatchSuit({3}, HsSuit::Diamonds), 0);
    // Seat 3 is out of the question for diamonds, so the card is with seat 1 or seat 2.
    EXPECT_FLOAT_EQ(blackboard.ProbabilityPlayerHasCard({1}, Card("9D")), 0.5f);
    EXPECT_EQ(blackboard.ProbabilityPlayerHasCard({1}, Card("AD")), 0);  // though its holder was certain
}

TEST(HeartsPlayers, TheAdvancedPlayerForgetsTheCardsOfEarlierRounds)
{
    auto game = HsGame::CreateWithHardAis(3);
    PlayRound(game);
    PlayRound(game, [&] {
        auto* trick = game.CurrentTrick();
        // Looks at a single moment of the second round, when its first trick is complete. Four
        // flags mean this trick's cards and none from the round before.
        if (!trick || !trick->IsFirstTrick() || !trick->IsResolved) return;
        EXPECT_EQ(std::ranges::count(game.Players[1].Ai->Deflate().Blackboard->CardPlayedFlags, true), 4);
    });
}

}  // namespace
}  // namespace lumidor::hearts
