/*
 * Plays hearts without a table and checks the rules, the scores and the saved form of a game.
 * Positions come either from a seeded deal or from a `WrittenGame`, where hands, leader and played
 * cards are given as text. The test then drives `HsGame` directly, or through `PlayRound`, and
 * compares card names, points or the state report. The shared fixture also demands an empty log
 * after each test, so a test that provokes a report has to take it out itself.
 */
#include <gmock/gmock.h>

#include "foundation/save/json.h"
#include "foundation/tests/report_lines.h"
#include "games/cards/hearts/core/notation.h"
#include "games/cards/hearts/core/saved_game.h"
#include "games/cards/hearts/tests/whole_games.h"

namespace lumidor::hearts {
namespace {

using testing::HasSubstr;

struct HeartsRules : testing::Test {
    // Runs after the test body. `Take` empties the log, so only reports that a test did not expect
    // are left to fail here.
    ~HeartsRules() override { EXPECT_THAT(log.Take(), testing::IsEmpty()); }
    ReportLines log;
};

// The hands come from a separate implementation of generator and shuffle.
TEST_F(HeartsRules, ASeedGivesItsDeal)
{
    for (auto [seed, hand] : {std::pair{1, "4C 7S 3C 8C 2S 3D 9H QH QS QD JH 4S KC"},
                              {2026, "5C 8S 4S 2D JH TD 7C JD AD KH 9H KC TS"}}) {
        // The cards are compared before any pass, and in dealt order, so a change in the
        // generator's or the shuffle's sequence shows up here.
        auto game = HsGame::CreateWithEasyAis(seed);
        game.StartNextRound(HsPassRule::PassLeft);
        EXPECT_EQ(NamesOf(game.Players[0].Hand), hand);
    }
}

TEST_F(HeartsRules, OnlyTheseCardsMayBePlayed)
{
    struct Case {
        const char *hand, *lead;
        bool isFirstTrick, heartsBroken;
        const char* valid;
    };
    // An empty `lead` means that seat 0 leads. On the first trick a hand without clubs must hold
    // back its point cards, so "QS 4H 3D" leaves only 3D, but "QS 4H 5H" has nothing else and may
    // play them all.
    for (auto [hand, lead, isFirstTrick, heartsBroken, valid] : {
             Case{"2C 9C 3D", "", true, false, "2C"},
             {"QS 4H 3D", "2C", true, false, "3D"},
             {"QS 4H 5H", "2C", true, false, "QS 4H 5H"},
             {"QS 4H 9C", "2C", false, false, "9C"},
             {"QS 4H 3D", "2C", false, false, "QS 4H 3D"},
             {"4H 5H QS", "", false, false, "QS"},
             {"4H 5H QS", "", false, true, "4H 5H QS"},
             {"4H 5H 6H", "", false, false, "4H 5H 6H"},
         }) {
        // The second value is the seat that led. With a card on the table seat 3 led it, which
        // makes seat 0 the next to play; otherwise seat 0 leads.
        auto game = WrittenGame{{hand, "", "", lead}, *lead ? 3 : 0, lead, heartsBroken}.ToGame();
        if (isFirstTrick) game.CurrentRound->CurrentTrick->Index = 0;
        // Starts from the whole deck, not from the hand, so a card that the player does not hold
        // must be refused too.
        HsCards cards = HsCardId::AllCardIdsList();
        std::erase_if(cards, [&](HsCardId card) { return !game.IsValidPlay(card); });
        EXPECT_THAT(cards, testing::UnorderedElementsAreArray(CardsNamed(valid))) << hand << " on " << lead;
    }
}

TEST_F(HeartsRules, TheHighestOfTheLeadSuitTakesTheTrickAndTheQueenBreaksHearts)
{
    // Seat 2 wins with 9D: AC ranks higher but is not a diamond. The trick brings it QS, 13
    // points.
    auto game = WrittenGame{{"5D 2S", "AC 3S", "9D 4S", "QS 5S"}, 0, "5D AC 9D QS"}.ToGame();
    EXPECT_FALSE(game.CurrentRound->AreHeartsBroken);
    game.ResolveCurrentTrick();
    // Resolving twice must count once. Two cards per hand mean 11 tricks were done before this
    // one, hence 12 below and not 13.
    game.ResolveCurrentTrick();
    game.StartTrick();
    EXPECT_THAT(Describe(game), HasSubstr("12 tricks played, hearts broken, turn Player2"));
    EXPECT_EQ(game.CurrentRound->PlayerStats[2].Points(), 13);
    EXPECT_THAT(game.CurrentRound->GetCurrentWinners(), testing::ElementsAre(0, 1, 3));
}

TEST_F(HeartsRules, AMoonShotGivesTheOthers26AndEqualTotalsShareARank)
{
    auto game = WrittenGame{{"5D", "2H", "9D", "QS"}, 0, "5D 2H 9D QS"}.ToGame();
    // With 2H from this trick seat 2 has all 13 hearts, and QS completes the 26 points.
    game.CurrentRound->PlayerStats[2].HeartsTaken = 12;
    // The moon shot lifts seat 1 to 24 + 26 = 50, which ends the game.
    game.Players[1].Points = 24;
    game.ResolveCurrentTrick();
    game.ResolveCurrentRound();
    EXPECT_TRUE(game.IsComplete);
    // Two players on 26 share rank 2, so rank 3 is skipped and 50 points come fourth. `seat` moves
    // on in the rank check, so the points check has to stay ahead of it.
    for (int seat = 0; auto [points, rank] : {std::pair{26, 2}, {50, 4}, {0, 1}, {26, 2}}) {
        EXPECT_EQ(game.Players[seat].Points, points);
        EXPECT_EQ(game.FindCurrentRank({seat++}), rank);
    }
}

TEST_F(HeartsRules, RoundsPassLeftRightAcrossAndNotAtAll)
{
    auto game = HsGame::CreateWithEasyAis(7);
    // The seat that gets seat 0's cards in each round: left, right, across, itself when nothing is
    // passed, then left again.
    for (int receiver : {1, 3, 2, 0, 1}) {
        HsCardId first;
        int step = 0;
        PlayRound(game, [&] {
            // Step 1 comes after the deal and step 2 right after the pass. Later steps are not
            // checked, because the card may have been played by then. The test relies on the easy
            // player passing the first card of its hand.
            if (++step == 1) first = game.Players[0].Hand[0];
            EXPECT_TRUE(step != 2 || game.Players[receiver].HasCard(first));
        });
    }
}

TEST_F(HeartsRules, APassOfCardsThatAreNotHeldMovesNothing)
{
    auto game = HsGame::CreateEasyInteractive(50, 1);
    game.StartNextRound(HsPassRule::PassLeft);
    game.AiPickPassCards();
    HsCardId card = game.Players[0].Hand[0];
    // Three entries, but one held card named three times: neither the count nor a look in the hand
    // is enough to refuse it.
    game.Players[0].PassCards = {card, card, card};
    auto before = game.StateReport();
    EXPECT_THROW(game.PassCards(), std::logic_error);
    // An unchanged report shows that the pass is checked before the first card moves.
    EXPECT_EQ(game.StateReport(), before);
}

TEST_F(HeartsRules, AMissingCardIsReportedOnce)
{
    auto game = WrittenGame{{"5D", "2H", "9D", "QS"}}.ToGame();
    game.Players[1].Hand.clear();
    // The first call returns false, so `||` goes on to the second. Both must fail, yet only one
    // line may reach the log.
    EXPECT_FALSE(game.Validate("test") || game.Validate("again"));
    EXPECT_THAT(log.Take(), testing::ElementsAre(HasSubstr("Total cards is 51. Should be 52")));
}

TEST_F(HeartsRules, EveryRoundHasItsPointsAndTheAdvancedPlayerDoesBest)
{
    std::array<int, HsLib::PlayerCount> totals{};
    for (int seed = 0; seed < 200; ++seed) {
        auto game = HsGame::CreateWithMixedAis(seed);
        while (!game.IsComplete) {
            PlayRound(game);
            // A moon shot gives 26 points to each of the three others, 3 * 26 = 78.
            ASSERT_EQ(RoundPoints(game), game.CurrentRound->MoonShotPlayer ? 78 : 26);
        }
        for (auto& player : game.Players) totals[player.Id] += player.Points;
    }
    // Low scores are good, so the lowest sum over the 200 games belongs to the best seat.
    EXPECT_EQ(std::ranges::min(totals), totals[3]);
}

TEST_F(HeartsRules, AGameRestoredAfterEveryStepIsPlayedTheSame)
{
    // Round 0 has a pass and round 3 has none, so both ways into the first trick are saved and
    // restored.
    for (int firstRound : {0, 3}) {
        auto create = [&] {
            auto game = HsGame::CreateHardInteractive(50, HeartsAbHardConfig::SortAdvAdv, 5);
            game.NRoundsPlayed = firstRound;
            return game;
        };
        HsGame plain = create(), restored = create();
        PlayRound(plain);
        PlayRound(restored, [&] {
            // `PlayRound` holds the game by reference, so its next step runs on the copy that went
            // through JSON. Anything the saved form loses would make the two games drift apart.
            restored = FromJson<FlatGame>(ToJson(FlatGame::Deflate(restored))).Inflate().value();
        });
        EXPECT_EQ(restored.StateReport(), plain.StateReport());
    }
}

TEST_F(HeartsRules, ADamagedGameIsRefusedWhole)
{
    // Seats 0 and 1 have played, so it is seat 2's turn with 11 tricks done. The damages below
    // contradict such facts or remove a part that is needed.
    auto whole = FlatGame::Deflate(WrittenGame{{"5D 2S", "AC 3S", "9D 4S", "QS 5S"}, 0, "5D AC"}.ToGame());
    using Damage = void (*)(FlatGame&);
    for (int i = 0; Damage damage : std::initializer_list<Damage>{
                        [](FlatGame& flat) { flat.Players->pop_back(); },
                        [](FlatGame& flat) { flat.Players->at(1).Hand.reset(); },
                        [](FlatGame& flat) { flat.Players->at(1).Hand = flat.Players->at(0).Hand; },
                        [](FlatGame& flat) {
                            flat.Players->at(1).PassCards = {1, 2};
                        },
                        [](FlatGame& flat) { flat.Players->at(1).Ai.reset(); },
                        [](FlatGame& flat) { flat.Players->at(2).Id = 3; },
                        [](FlatGame& flat) { flat.CurrentPlayer = 0; },
                        [](FlatGame& flat) { flat.NRoundsPlayed = 1; },
                        [](FlatGame& flat) { flat.CurrentRound->PassRule = HsPassRule(4); },
                        [](FlatGame& flat) { flat.CurrentRound->NTricksPlayed = 3; },
                        [](FlatGame& flat) { flat.CurrentRound->CurrentTrick->WinningPlay.reset(); },
                    }) {
        // A fresh copy each time, so that each damage is tested alone.
        FlatGame flat = whole;
        damage(flat);
        EXPECT_FALSE(flat.Inflate()) << i++;
        // One report per refusal; taking it also clears the log for the next damage.
        EXPECT_THAT(log.Take(), testing::SizeIs(1));
    }
    // Missing discards are no damage: the game is restored without a report and only says that
    // they are not tracked.
    whole.CurrentRound->Discards.reset();
    EXPECT_THAT(whole.Inflate().value().StateReport(), HasSubstr("discards are not tracked"));
    // Card numbers end at 51. One beyond that throws, where the damages above give an empty
    // result.
    whole.Players->at(0).Hand = {52};
    EXPECT_THROW(whole.Inflate(), std::out_of_range);
}

}  // namespace
}  // namespace lumidor::hearts
