/*
 * Tests the rules and the computer players without a scene. A test writes a position or deals a
 * new game into the shared game field, acts on it, and reads the hands, the piles or the events
 * collected in log. Small positions pin down single rules, while hundreds of random deals and full
 * games check what must hold for them all.
 */
#include <gmock/gmock.h>

#include <set>

#include "foundation/text/format.h"
#include "games/cards/card_party/core/notation.h"
#include "games/cards/card_party/tests/simple_player.h"
#include "platform/base/random.h"

namespace lumidor::card_party {
namespace {

struct CardPartyRules : testing::Test {
    // A fixed seed makes each run deal the same cards, so the tests that count over many random
    // games give the same result every time.
    CardPartyRules() { Random::SetRunSeed(7); }

    // Plays for whoever is on turn; the named card must be in that player's hand.
    void Play(const std::string& card) { game->Discard(CardInHand(*game->CurrentPlayer(), card), log); }
    std::string TakeEvents()
    {
        std::string text;
        // The exchange empties log, so each call returns only the events since the last one.
        for (auto& event : std::exchange(log, {})) text += (text.empty() ? "" : "; ") + event.ToString();
        return text;
    }
    bool HasEveryCardOnce() const
    {
        std::multiset<int> ids;
        for (CpCard card : game->DrawPile()) ids.insert(card.Id);
        for (CpCard card : game->DiscardPile()) ids.insert(card.Id);
        for (auto& player : game->Players())
            for (CpCard card : player.Hand) ids.insert(card.Id);
        // Both sizes are needed. If one card were lost and another doubled, the multiset would
        // still hold 108 and only the set, with 107, would show it.
        return ids.size() == 108 && std::set(ids.begin(), ids.end()).size() == 108;
    }

    std::shared_ptr<CpGame> game;
    CpEventLog log;
};

TEST_F(CardPartyRules, TheDeckHas108CardsWorth1240Points)
{
    auto deck = CpGame::DefaultDeck();
    int points = 0;
    for (CpCard card : deck) points += card.Points();
    EXPECT_EQ(points, 1240);
    // The number in brackets is the card's Id, which is also its place in the deck.
    EXPECT_EQ(Format("{0} {1} {2} {3}", deck.size(), deck[19], deck[50], deck[101]),
              "108 RedSkip(19) GreenZero(50) WildDrawFour(101)");
}

TEST_F(CardPartyRules, EachCardHitsTheRightSeat)
{
    struct Case {
        const char *card, *events;
    };
    for (auto [card, events] : {
             Case{"R1", "PlayerTurnStarted CurrentPlayer:Player1 PreviousPlayer:Player0"},
             {"RS",
              "Skipped Player1 skipped by Player0; PlayerTurnStarted CurrentPlayer:Player2 "
              "PreviousPlayer:Player0"},
             {"RD",
              "DrewX Player1 drew 1:GreenOne(51); PlayerTurnStarted CurrentPlayer:Player2 "
              "PreviousPlayer:Player0"},
             {"RR",
              "Reversed Player0 reversed play to CounterClockwise; PlayerTurnStarted CurrentPlayer:Player3 "
              "PreviousPlayer:Player0"},
             {"WW",
              "SelectedSuit Player0 selected suit Blue; PlayerTurnStarted CurrentPlayer:Player1 "
              "PreviousPlayer:Player0"},
             {"WF",
              "SelectedSuit Player0 selected suit Blue; DrewX Player1 drew "
              "4:GreenOne(51),GreenTwo(53),GreenThree(55),GreenFour(57); PlayerTurnStarted "
              "CurrentPlayer:Player2 PreviousPlayer:Player0"},
         }) {
        // Each case needs a fresh position, as the play before it has changed hands, turn and
        // direction. The draw pile is written with the next card first.
        game = WrittenGame{{"R1 RS RD RR WW WF", "Y1", "Y2", "Y3"}, "R7", "G1 G2 G3 G4"}.ToGame();
        Play(card);
        if (game->IsSelectingSuit()) game->SelectWildSuit(CpSuit::Blue, log);
        // Drops the event for the discard itself, with which each case begins.
        log.pop_front();
        EXPECT_EQ(TakeEvents(), events);
    }
}

TEST_F(CardPartyRules, ACardFitsByColourRankOrChosenColour)
{
    // Asks about the second player's hand while the first is on turn. R1 fits R7 by colour and B7
    // by rank. Once green is chosen, the red seven no longer counts and GS fits.
    game = WrittenGame{{"WW R0", "R1 B7 B1 GS WF"}, "R7"}.ToGame();
    auto fitting = [&] {
        std::string names;
        for (CpCard card : game->Players()[1].Hand)
            if (game->CanDiscard(card)) names += card.Name() + " ";
        return names;
    };
    EXPECT_EQ(fitting(), "R1 B7 WF ");
    Play("WW");
    game->SelectWildSuit(CpSuit::Green, log);
    EXPECT_EQ(fitting(), "GS WF ");
}

TEST_F(CardPartyRules, TheLastCardWinsWithoutItsEffectAndEqualHandsRankBySeat)
{
    game = WrittenGame{{"Y1 Y2", "Y3 Y4", "WF", "Y5"}, "R7", "", 2}.ToGame();
    Play("WF");
    // Neither a colour choice nor a draw follows the wild card, since the game is over.
    EXPECT_EQ(TakeEvents(), "Discarded Player2 discarded WildDrawFour(101); WonGame Player2 won!");
    // Player2 has no cards and Player3 has one. Player0 and Player1 have two each, and the lower
    // seat comes first.
    for (auto [seat, place] : {std::pair(2, 1), {3, 2}, {0, 3}, {1, 4}})
        EXPECT_EQ(game->FindCurrentRank({seat}), place);
    EXPECT_FALSE(game->FindCurrentRank({4}));
}

TEST_F(CardPartyRules, ALastCardMayBeChallengedUntilTheNextTurnEnds)
{
    WrittenGame written{{"R1 R2", "R3 R4 R5", "Y1"}, "R7"};
    game = written.ToGame();
    Play("R1");
    game->ChallengeLastCard(game->Players()[1], log);
    // R2 was left and not declared, so the challenge costs two cards: 1 + 2 = 3.
    EXPECT_EQ(game->Players()[0].Hand.size(), 3);

    game = written.ToGame();
    Play("R1");
    // Declared in time, the same challenge changes nothing.
    game->DeclareLastCard({0}, log);
    game->ChallengeLastCard(game->Players()[1], log);
    EXPECT_EQ(game->Players()[0].Hand.size(), 1);

    game = written.ToGame();
    Play("R1");
    // The next player's turn is over, and with it the chance to challenge.
    Play("R3");
    EXPECT_FALSE(game->VulnerablePlayer());
}

TEST_F(CardPartyRules, TheFirstCardDecidesWhoBegins)
{
    std::set<CpRank> seen;
    for (int deal = 0; deal < 300; ++deal, log.clear()) {
        game = NewGame();
        game->SelectDealer(log);
        int dealer = game->CurrentPlayer()->Id.Index;
        for (auto& player : game->Players())
            EXPECT_LT(player.Hand[0].Points(),
                      game->CurrentPlayer()->Hand[0].Points() + (player.Id.Index >= dealer));
        game->DealCards(log);
        CpRank first = game->TopDiscard()->Rank;
        seen.insert(first);
        // A reverse lets the dealer begin, and play runs the other way. Otherwise the next seat
        // begins; after dealer 3 that is (3 + 1) % 4 = 0.
        EXPECT_EQ(game->CurrentPlayer()->Id.Index, first == CpRank::Reverse ? dealer : (dealer + 1) % 4);
        EXPECT_EQ(game->PlayDirection() == CpPlayDirection::CounterClockwise, first == CpRank::Reverse);
        EXPECT_EQ(game->IsSelectingSuit(), first == CpRank::Wild);
        // Four cards drawn for the dealer and 28 dealt make 8 a player, and one is turned up: 75
        // are left.
        EXPECT_EQ(game->DrawPileCardCount(), 108 - 4 * 8 - 1);
    }
    // The ten numbers, the reverse and the plain wild card.
    EXPECT_EQ(seen.size(), 12);
    EXPECT_FALSE(seen.contains(CpRank::Skip) || seen.contains(CpRank::DrawTwo) ||
                 seen.contains(CpRank::DrawFour));
}

TEST_F(CardPartyRules, NoCardIsLostEvenWhenThereIsNoneLeftToDraw)
{
    // Always draws and always keeps, which empties the draw pile and then the discards below the
    // top card.
    struct Hoarder : SimplePlayer {
        std::optional<CpCard> PickDiscardOrDraw(const CpGame&) const override { return {}; }
        bool ShouldKeep(const CpGame&, CpCard) const override { return true; }
    } hoarder;
    SimplePlayer simple;
    for (int round = 0; round < 10; ++round) {
        game = NewGame();
        for (int action = 0; game->State() != CpGameState::GameOver; ++action) {
            // Both sides are lvalues, so this binds to the chosen player without a copy and the
            // overrides of the hoarder stay in force.
            const ICpAi& player = action >= 12 && action < 200 ? hoarder : simple;
            Act(*game, player, player, log);
            ASSERT_TRUE(HasEveryCardOnce()) << game->ToString();
            if (action != 199) continue;
            // After the last hoarding action only the top discard is outside the hands. With
            // nothing to draw, the turn must still pass on.
            EXPECT_EQ(game->DrawPileCardCount() + game->DiscardPile().size(), 1);
            EXPECT_EQ(log.back().Kind(), CpEventKind::PlayerTurnStarted);
        }
    }
}

// --- the computer players -----------------------------------------------------------------------------

TEST_F(CardPartyRules, TheComputerSparesTheSideItFavoursAndAttacksTheOther)
{
    // The hand of the last seat, and the card it should play when it favours the person and when
    // it favours the computer players.
    struct Case {
        const char *hand, *sparing, *attacking;
    };
    for (auto [hand, sparing, attacking] : {Case{"WW R7", "R7", "R7"},
                                            {"WW WF G1", "WW", "WF"},
                                            {"BD BS B3", "B3", "BD"},
                                            {"BD BS", "BS", "BD"},
                                            {"B3 BR BS", "B3", "BS"},
                                            {"G1 Y2", "draw", "draw"}}) {
        // The person sits right after seat 3, so an action card played now hits the person. B3
        // spares them where BD or BS would not, and a wild card is held back while R7 fits.
        game = WrittenGame{{"Y1", "Y3", "Y4", hand}, "B7", "", 3}.ToGame();
        auto pick = [&](CpPlayerKind favored) {
            auto card = CpBiasedAi(favored, 0).PickDiscardOrDraw(*game);
            return card ? card->Name() : "draw";
        };
        EXPECT_EQ(pick(CpPlayerKind::User), sparing) << hand;
        EXPECT_EQ(pick(CpPlayerKind::Cpu), attacking) << hand;
    }
}

TEST_F(CardPartyRules, TheComputerLooksAtThePersonForColoursKeepsAndItsLastCard)
{
    // The second number is how many cards the person must have played before this player may go
    // out.
    CpBiasedAi kind(CpPlayerKind::User, 1), mean(CpPlayerKind::Cpu, 0);
    game = WrittenGame{{"R1 G4", "BD G1 G2 G3"}, "B7", "", 1}.ToGame();
    // The person holds red and green. The kind player names green, which the person can follow;
    // the mean one names blue, which the person lacks.
    EXPECT_EQ(kind.PickSuit(*game), CpSuit::Green);
    EXPECT_EQ(mean.PickSuit(*game), CpSuit::Blue);
    // With two players BD would hit the person, so the kind player keeps it and the mean one plays
    // it.
    EXPECT_TRUE(kind.ShouldKeep(*game, game->CurrentPlayer()->Hand[0]));
    EXPECT_FALSE(mean.ShouldKeep(*game, game->CurrentPlayer()->Hand[0]));

    game = WrittenGame{{"B1 G4", "WW"}, "B7", "G9", 1}.ToGame();
    EXPECT_EQ(mean.PickSuit(*game), CpSuit::Red);
    // WW would win at once, but the person has not played a card yet. After B1 below, the same
    // player goes out.
    EXPECT_FALSE(kind.PickDiscardOrDraw(*game));
    game = WrittenGame{{"B1 G4", "WW"}, "B7"}.ToGame();
    Play("B1");
    EXPECT_TRUE(kind.PickDiscardOrDraw(*game));
}

TEST_F(CardPartyRules, ASimplePlayerWinsClearlyMoreOftenOnEasyThanOnHard)
{
    auto winsOn = [](Difficulty difficulty) {
        auto ai = MakeAi(CardPartyAbAiConfig::EasyAlwaysFavorUser, difficulty);
        int wins = 0;
        for (int i = 0; i < 300; ++i) wins += SimplePlayerWins(*ai);
        return wins;
    };
    // Worked out in whole numbers from the left: with 61 wins on hard, 61 * 3 / 2 is 91, so easy
    // needs at least 92 of its 300 games.
    EXPECT_GT(winsOn(Difficulty::Easy), winsOn(Difficulty::Hard) * 3 / 2);
}

}  // namespace
}  // namespace lumidor::card_party
