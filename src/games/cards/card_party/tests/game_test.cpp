/*
 * Plays the game through the running app: a position is written to the preferences, the game is
 * started from it, buttons and cards are tapped, and the scene is compared with the rules. Open
 * comes first in these table tests, and Settle runs the app until the person is to move and does
 * the comparison. CardPartyDisplay sends made-up events straight to the display or the cards, so
 * the rules stay as they were while the pictures change. An error line that no test has taken
 * fails the test at its end.
 */
#include "games/cards/card_party/game.h"

#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"
#include "games/cards/card_party/controller.h"
#include "games/cards/card_party/core/notation.h"
#include "games/cards/card_party/table.h"
#include "platform/store/preferences.h"

namespace lumidor::card_party {
namespace {

constexpr const char* easyKey = "CardParty.Save.Easy";

// The text of a saved game: the position, then the events that the table has yet to show. With the
// default log nothing is waiting.
std::string Stored(const CpGame& game, const CpEventLog& log = {})
{
    return BinaryCheckPoint::Create([&](BinaryWriter& writer) {
               game.Write(writer);
               CpEvent::WriteLog(log, writer);
           })
        ->ToBase64String();
}

struct CardPartyTable : HostTest {
    // Runs while the app of the base class still exists. A test that provokes an error must fetch
    // it with TakeErrors first, or it fails here.
    ~CardPartyTable() override { EXPECT_THAT(TakeErrors(), testing::IsEmpty()); }

    void Open(const std::string& stored, const char* key = easyKey)
    {
        // The saved text has to be in place before Start, which is when the game looks for it.
        Preferences::Current().SetText(key, stored);
        GameCatalog::Add(TheGame());
        host->difficulty = Difficulty::Easy;
        Start(TheGame().info.id);
        app->RunFor(1);
        if (IsSeen("Continue")) TapOn("Continue");
    }
    void Open(const WrittenGame& game) { Open(Stored(*game.ToGame())); }
    CardPartyGameController& Controller() { return *Game().object.Get<CardPartyGameController>(); }
    CardPartyHudController& Hud() { return *Controller().hudController; }
    const CpGame& Rules() { return *Controller().Game(); }
    // Empties the log, so a second call returns only what was reported since.
    std::vector<std::string> TakeErrors()
    {
        auto lines = log.Take();
        std::erase_if(
            lines, [](auto& line) { return !line.starts_with("error") && !line.starts_with("exception"); });
        return lines;
    }

    // Until the person is to move; then the table must show what the rules hold.
    void Settle()
    {
        // At most 300 steps of 0.1 seconds. A game that hangs ends the loop after 30 seconds and
        // is then caught by the comparisons or by the test itself.
        for (int i = 0; i < 300 && (Controller().HasUnprocessedEvents() || Controller().IsAnimating() ||
                                    !Rules().IsUsersTurn());
             ++i)
            app->RunFor(0.1);
        app->RunFor(0.7);
        auto& view = *Controller().cardController;
        std::size_t numShown = view.drawPile->SceneCards().size() + view.discardPile->SceneCards().size();
        for (auto& player : Rules().Players()) {
            auto cards = view.SceneHandByPlayerId(player.Id)->SceneCards();
            // The rules count a drawn card as part of the person's hand at once, while the table
            // still holds it apart in presentationHand.
            for (auto* drawn : view.presentationHand->SceneCards())
                if (player.IsUser()) cards.push_back(drawn);
            // The order is left open, since the table sorts the person's cards and the rules
            // don't.
            EXPECT_THAT(Map(cards, [](auto* card, int) { return card->Card(); }),
                        testing::UnorderedElementsAreArray(player.Hand));
            numShown += cards.size();
        }
        EXPECT_EQ(view.drawPile->CardCount(), Rules().DrawPileCardCount());
        EXPECT_EQ(view.discardPile->TopCard()->Card(), Rules().TopDiscard());
        // Counts the active cards anywhere below the view. One that was left behind and belongs to
        // no pile makes this number too large.
        EXPECT_EQ(view.object.FindAll<CardPartyCard>(SceneObject::Inactive::Skipped).size(), numShown);
    }

    ReportLines log;
};

TEST_F(CardPartyTable, ThePersonDrawsKeepsPlaysAndNamesAColour)
{
    Open({{"G1 G2", "Y1 Y2 Y3", "Y4 Y5 Y6", "Y8 Y9 YS"}, "R7", "R1 B1 B2 B3 WF B4 B5 B6 B8 B9 BS"});
    // G1 doesn't fit on R7, so this tap must do nothing; G1 is still in the hand at the end.
    TapOn("G1");
    TapOn("Draw a card");
    TapOn("Keep it");
    while (!Rules().IsUsersTurn()) app->RunFrame();
    TapOn("DrawPileCard9");  // the table still shows the last player's move
    Settle();
    // Had the early tap counted, a card would be drawn by now and the choice would be on view.
    EXPECT_FALSE(IsSeen("Draw a card") || IsSeen("Keep it"));
    EXPECT_TRUE(IsSeen("Playable"));
    // The others drew B1, B2 and B3, so this card is WF. R1 in the hand would fit on R7 but may no
    // longer be played.
    TapOn("DrawPileCard9");
    EXPECT_FALSE(IsSeen("Playable")) << "only the drawn card may be played";
    TapOn("Play it");
    Settle();
    TapOn("Green");
    Settle();
    // Player1 has B1 from the first round and B4 B5 B6 B8 from the wild card. Player2 and Player3
    // then draw B9 and BS, which don't fit green, so the turn is back with the person.
    EXPECT_THAT(
        Rules().ToString(),
        testing::HasSubstr("colour Green\nPlayer0 YOU: G1 G2 R1\nPlayer1 P1: Y1 Y2 Y3 B1 B4 B5 B6 B8\n"));
    EXPECT_FALSE(IsSeen("Green"));
    // Equal only if no event is waiting in the saved text.
    EXPECT_EQ(Preferences::Current().GetText(easyKey), Stored(Rules()));
}

TEST_F(CardPartyTable, EveryCardOfAHandOf25CanBeTouched)
{
    // On R7 the reds, the three other sevens and the two wild cards fit, 17 in all; the remaining
    // 8 must not react to a touch.
    Open({{"R0 R1 R2 R3 R4 R5 R6 R8 R9 RS RD RR Y1 Y2 Y3 Y7 G1 G2 G7 B1 B2 B7 BS WW WF", "Y4", "Y5", "Y6"},
          "R7"});
    Settle();
    auto& view = *Controller().cardController;
    for (auto* card : view.userHand->SceneCards()) {
        auto* expected = Rules().CanDiscard(card->Card()) ? &card->object : nullptr;
        // The corners of a strip 58 wide and 54 high at the upper left of the card, the part its
        // neighbour must leave free even in a hand this large.
        for (Vec2 corner : {Vec2{-90, 120}, {-32, 120}, {-90, 66}, {-32, 66}})
            EXPECT_EQ(view.TouchableAt(card->object.ToWorld(corner)), expected) << card->ToString();
        EXPECT_LT(std::abs(view.object.ToLocal(card->object.Position()).x) + cardSize.x / 2, 540);
    }
}

TEST_F(CardPartyTable, TheDiscardsBecomeTheDrawPile)
{
    Open({{"G1 G2", "Y1 Y2 Y3", "Y4 Y5 Y6", "Y8 Y9 YS"}, "WW R7", "", 0, true});
    // The draw pile is empty, so the discards have to be turned over before this tap can bring a
    // card.
    TapOn("DrawPileCard");
    Settle();
    EXPECT_GT(Rules().DrawPileCardCount(), 80);
    EXPECT_TRUE(IsSeen("DrawPileCard9"));
}

TEST_F(CardPartyTable, ARestartDuringAReclaimLeavesNoCardBehind)
{
    WrittenGame game{{"G1 G2", "Y1 Y2 Y3", "Y4 Y5 Y6", "Y8 Y9 YS"}, "WW R7", "", 0, true};
    Open(game);
    // Three moments after the draw, to catch the cards at different stages of the way back. Settle
    // at the start of each pass, and once more at the end, checks the restart before it.
    for (float seconds : {0.08f, 0.6f, 1.8f}) {
        Settle();
        Controller().UserDraw();
        app->RunFor(seconds);
        Controller().Play(Difficulty::Easy, game.ToGame());
    }
    Settle();
}

TEST_F(CardPartyTable, EventsThatWaitedInASavedGameMoveNoCardTwice)
{
    auto game = WrittenGame{{"G1 G2", "Y1 Y2 Y3", "Y4 Y5 Y6", "WF Y9 YS"}, "R7", "B1 B2", 3, true}.ToGame();
    CpEventLog waiting;
    // The rules have carried out both moves already; the log only tells the table what to show.
    // Carrying them out again would give the person more than 2 + 4 = 6 cards.
    game->Discard(CardInHand(game->Players()[3], "WF"), waiting);
    game->SelectWildSuit(CpSuit::Yellow, waiting);
    Open(Stored(*game, waiting));
    Settle();
    EXPECT_EQ(Rules().Players()[0].Hand.size(), 6);
    // The wild card, which stays when the pile is reclaimed for the missing cards, and one card
    // from each of the three computer players.
    EXPECT_EQ(Rules().DiscardPile().size(), 4);
}

TEST_F(CardPartyTable, AColourChoiceGoesOnAfterARestoreAndADoubleTapCountsOnce)
{
    auto game = WrittenGame{{"WF G2", "Y1 Y2", "Y4 Y5", "Y9 YS"}, "R7", "B1 B2 B3 B4 B5 B6"}.ToGame();
    CpEventLog waiting;
    game->Discard(CardInHand(game->Players()[0], "WF"), waiting);
    Open(Stored(*game, waiting));
    TapOn("Green");
    // The choice of green is made, so this must not replace it. Player1 takes B1 to B4 and has six
    // cards; Player2 and Player3 find nothing green.
    TapOn("Red");
    Settle();
    EXPECT_EQ(Rules().CurrentSuit(), CpSuit::Green);
    EXPECT_EQ(Rules().Players()[1].Hand.size(), 6);
    EXPECT_FALSE(IsSeen("Green"));
}

TEST_F(CardPartyTable, ADrawnCardStillWaitsAfterARestore)
{
    auto game = WrittenGame{{"G1 G2", "Y1 Y2", "Y4 Y5", "Y9 YS"}, "R7", "R1"}.ToGame();
    // This log is not saved, as if the table had shown the draw before the app was closed. The
    // choice must come back from the position alone.
    CpEventLog shown;
    game->Draw(shown);
    Open(Stored(*game));
    Settle();
    TapOn("Play it");
    // The pile grows at its end: R7 is at 0 and the card just played at 1.
    EXPECT_EQ(Rules().DiscardPile().at(1).Name(), "R1");
}

TEST_F(CardPartyTable, AGameSavedAfterTheDrawForTheDealerIsDealt)
{
    auto game = CpGame::CreateDefault({"YOU", "A", "B", "C"});
    CpEventLog waiting;
    // Only the dealer is known here and no hand has been dealt. Settle ends well only if the game
    // deals and plays on by itself.
    game->SelectDealer(waiting);
    Open(Stored(*game, waiting));
    Settle();
}

TEST_F(CardPartyTable, TheLargestHandIsInFourthPlaceAndLeavesNoSavedGame)
{
    // After R1 the next player goes out with R2. The person is left with three cards against two,
    // two and none, which is fourth place.
    Open({{"R1 G2 G3 G4", "R2", "Y4 Y5", "Y9 YS"}, "R7"});
    auto numFourth = [] {
        return Statistics::GetFourPlayerStats(TheGame().info.id, Difficulty::Easy).times4th;
    };
    TapOn("R1");
    while (Rules().State() != CpGameState::GameOver) app->RunFrame();
    EXPECT_EQ(numFourth(), 1) << "the app may be closed before the table shows the last card";
    EXPECT_FALSE(Preferences::Current().Has(easyKey));
    app->RunFor(7);
    EXPECT_TRUE(IsSeen("Fourth place"));
    EXPECT_EQ(numFourth(), 1);
}

TEST_F(CardPartyTable, AGameUnderTheOldKeyMovesToItsDifficulty)
{
    auto stored = Stored(*WrittenGame{{"G1", "Y1", "Y4", "Y9"}, "R7"}.ToGame());
    Open(stored, CardPartyOfflineController::OldSaveKey);
    EXPECT_FALSE(Preferences::Current().Has(CardPartyOfflineController::OldSaveKey));
    // The text is the same because the person is to move and nothing has happened yet.
    EXPECT_EQ(Preferences::Current().GetText(easyKey), stored);
}

TEST_F(CardPartyTable, ATextThatIsNoGameGivesANewOne)
{
    Open("not Base64!");
    // Taking the one expected error also keeps it from failing the test in the destructor.
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
    Settle();
    EXPECT_TRUE(Game().canTap());
}

TEST_F(CardPartyTable, AnErrorReportCarriesTheGameBeforeThePersonsLastMove)
{
    Open({{"G1 G2", "Y1 Y2", "Y4 Y5", "Y9 YS"}, "R7", "R1"});
    // Stored before the draw. The report must carry this text, not the position in which the error
    // came up.
    std::string before = Stored(Rules());
    TapOn("Draw a card");
    Hud().RaiseSuitSelected("Pink");
    EXPECT_THAT(TakeErrors(),
                testing::ElementsAre(testing::HasSubstr(
                    "Invalid suit name:Pink; version: 0.1; difficulty: Easy; checkPoint: " + before)));
}

TEST_F(CardPartyTable, AVariantThatAPlayerHoldsKeepsTheComputerFromGoingOutEarly)
{
    // Player 1 could win at once with R1 on R7, while the person has not played a card.
    WrittenGame written{{"G1 G2", "R1", "Y4 Y5", "Y9 YS"}, "R7", "B1"};
    Open(written);
    auto& level = Game<CardPartyOfflineController>();
    written.currentPlayer = 1;
    auto goesOut = [&] {
        // Builds a fresh position for each question, so the running game isn't touched. An empty
        // result means that the computer would rather draw.
        return Controller().CreateAi(Difficulty::Easy)->PickDiscardOrDraw(*written.ToGame());
    };
    EXPECT_EQ(level.GetAbSetting(0), -1);
    EXPECT_TRUE(goesOut());
    level.SetAbAiConfig(CardPartyAbAiConfig::EasyAlwaysFavorUser_MinUserDiscards);
    EXPECT_FALSE(goesOut());
}

// --- the display --------------------------------------------------------------------------------------

// The person is to move, so nothing happens but what a test shows.
struct CardPartyDisplay : CardPartyTable {
    CardPartyDisplay()
    {
        Open({{"R1 G2", "Y1 Y2", "Y4 Y5", "Y9 YS"}, "R7"});
        Settle();
    }

    // Points into the players of the running game, which the events below refer to.
    const CpPlayer* Seat(int index) { return &Rules().Players()[index]; }
    float Show(CpEvent::Details details) { return Hud().HandleGameEvent({&Rules(), std::move(details)}); }
};

TEST_F(CardPartyDisplay, TheMarkerTurnsTheWayThePlayRuns)
{
    using enum CpPlayDirection;
    // A seat is a quarter turn, negative when clockwise. From 1 to 3 is two seats, -180; from 3 to
    // 0 wraps round as one seat, -90. Each case starts where the one before ended, since the
    // marker keeps its place between them.
    struct Case {
        int from, to;
        CpPlayDirection direction;
        float degrees;
    };
    for (auto [from, to, direction, degrees] : {Case{0, 1, Clockwise, -90},
                                                {1, 3, Clockwise, -180},
                                                {3, 0, Clockwise, -90},
                                                {0, 3, CounterClockwise, 90},
                                                {3, 1, CounterClockwise, 180},
                                                {1, 1, CounterClockwise, 0}}) {
        EXPECT_EQ(CardPartyPlayerTurnIndicator::DeltaRotationFor({from}, {to}, direction), degrees);
        Show(CpPlayerTurnStarted{Seat(to), Seat(from), true, direction});
        app->RunFor(0.3);
        Vec2 marker = Hud().turnIndicator->object.Child("Marker")->Position().xy();
        Vec2 centre = Hud().turnIndicator->object.Position().xy();
        Vec2 hand = Controller().cardController->SceneHandByPlayerId({to})->object.Position().xy();
        // Compares directions only: above 0.99 the two are less than about 8 degrees apart.
        EXPECT_GT(Dot((marker - centre).Normalized(), (hand - centre).Normalized()), 0.99f) << to;
    }
}

TEST_F(CardPartyDisplay, APenaltyPointsAtItsSeatWhoseSignComesASecondLater)
{
    auto& sign = *Hud().GetFrame({1})->object.FindObject("SkipFlash");
    EXPECT_EQ(Show(CpDrewXEvent{Seat(1), Seat(0), CpPlayDirection::Clockwise, CpCards(2)}), 0);
    EXPECT_GT(Show(CpDrewXEvent{Seat(1), Seat(0), CpPlayDirection::Clockwise, CpCards(4)}), 0);
    app->RunFor(0.3);
    EXPECT_TRUE(IsSeen("+4"));
    // The arrows point up when not turned, so 90 degrees counterclockwise aims them at the left
    // seat.
    EXPECT_NEAR(Hud().take4Arrows->Turn(), 90, 0.01f);
    app->RunFor(0.6);
    // 0.9 seconds after the event the sign is still off, at 1.2 it is on, and at 2.2 both it and
    // the count are gone.
    EXPECT_FALSE(sign.IsActive());
    app->RunFor(0.3);
    EXPECT_TRUE(sign.IsActive());
    app->RunFor(1);
    EXPECT_FALSE(sign.IsActive() || IsSeen("+4"));
}

TEST_F(CardPartyDisplay, OfTwoQuickColourChangesOnlyTheLaterIsShown)
{
    auto& sign = *Hud().suitColorField->object.FindObject("Sign")->Get<Image>();
    Show(CpDiscardedEvent{Seat(1), {0, CpSuit::Green, CpRank::Seven}});
    app->RunFor(0.9);
    // The field still shows the red of R7, so the change to green is waiting when blue arrives.
    EXPECT_EQ(sign.picture, SignOf(CpSuit::Red));
    Show(CpSelectedSuitEvent{Seat(2), CpSuit::Blue});
    // Looks at each of 30 frames, 0.6 seconds in all, because a green sign might be there only
    // briefly.
    for (int frame = 0; frame < 30; ++frame) {
        app->RunFrame(0.02f);
        EXPECT_NE(sign.picture, SignOf(CpSuit::Green));
    }
    EXPECT_EQ(sign.picture, SignOf(CpSuit::Blue));
}

TEST_F(CardPartyDisplay, AComputerPlayersLastCardGlowsUntilItDraws)
{
    auto& view = *Controller().cardController;
    CpCard played = Seat(1)->Hand[0];
    EXPECT_FALSE(IsSeen("LastCardFx"));
    // Only the table hears of this. It now shows one card for the seat, though the rules still
    // hold two.
    view.HandleGameEvent({&Rules(), CpDiscardedEvent{Seat(1), played}});
    app->RunFor(0.5);
    EXPECT_TRUE(IsSeen("LastCardFx"));
    view.HandleGameEvent({&Rules(), CpDrewEvent{Seat(1), Rules().DrawPile().back(), false}});
    app->RunFor(0.5);
    EXPECT_FALSE(IsSeen("LastCardFx"));
}

TEST(CardPartyColours, AChosenColourSpreadsTheWayThePlayRuns)
{
    auto order = [](CpPlayDirection direction) {
        std::string names;
        // Walks once round the wheel. The last step must come back to red, the colour it started
        // from.
        for (int steps = 1; steps <= ColorWheel::NColors; ++steps)
            names += EnumName(ColorWheel::suits[ColorWheel::After(CpSuit::Red, steps, direction)]);
        return names;
    };
    EXPECT_EQ(order(CpPlayDirection::Clockwise), "YellowBlueGreenRed");
    EXPECT_EQ(order(CpPlayDirection::CounterClockwise), "GreenBlueYellowRed");
}

}  // namespace
}  // namespace lumidor::card_party
