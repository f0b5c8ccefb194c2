/*
 * Plays the real game inside a test host, with taps and simulated seconds, and checks the rules,
 * the screen and the stored game against each other. Most tests save a written position, start the
 * game on it with Open or Resume, and let time run until the computers and animations have done
 * their part. Many of them press a button twice or interrupt a step, since a round must be scored,
 * passed or dealt once whatever the timing.
 */
#include "games/cards/hearts/game.h"

#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"
#include "games/cards/hearts/controller.h"
#include "games/cards/hearts/core/notation.h"
#include "games/cards/hearts/saved_game.h"
#include "models/ab_settings.h"
#include "platform/draw/screen.h"

namespace lumidor::hearts {
namespace {

struct HeartsTable : HostTest {
    // Start looks the game up by its id, so the catalog has to know it first.
    HeartsTable() { GameCatalog::Add(TheGame()); }
    // Runs after each test on this fixture, so an error in the log fails a test whose own checks
    // all passed.
    ~HeartsTable() override
    {
        for (auto& line : log.Take())
            EXPECT_FALSE(line.starts_with("error") || line.starts_with("exception")) << line;
    }

    void Open(const std::optional<HsGame>& game = {}, Difficulty difficulty = Difficulty::Easy)
    {
        // Saved before the start, so the game finds it just as it would after being closed. The
        // difficulty chooses the key and must be the one the host then uses.
        if (game) HeartsSaveModel::Save(difficulty, FlatGame::Deflate(*game));
        host->difficulty = difficulty;
        Start(TheGame().info.id);
        app->RunFor(2.5);
    }
    void Resume(const HsGame& game)
    {
        Open(game);
        TapOn("Continue");
    }
    HeartsShared& Table() { return *Game().object.Find<HeartsShared>(); }
    const HsGame& Rules() { return *Table().Game(); }
    // Both value() calls throw if there is no usable stored game, and that fails the test.
    HsGame Stored() { return HeartsSaveModel::Load(host->difficulty).value().Inflate().value(); }

    ReportLines log;
};

// The person takes the last trick, with one heart in it.
HsGame LastTrick()
{
    return WrittenGame{{"AD", "2D", "3D", "4H"}, 1, "2D 3D 4H", true}.ToGame();
}

TEST_F(HeartsTable, AResumedComputerWaitsBehindTheStandings)
{
    // Seat 1 is to lead, so a computer would play at once if the open standings didn't hold it
    // back.
    Open(WrittenGame{{"AD", "2D", "3D", "4H"}, 1, "", true}.ToGame());
    EXPECT_TRUE(Rules().CurrentTrick()->PlayedCards.empty());
    TapOn("Continue");
    app->RunFor(3);
    // Seats 1, 2 and 3 have played, and now the person is awaited.
    EXPECT_EQ(Rules().CurrentTrick()->PlayedCards.size(), 3u);
}

struct Seating {
    Difficulty difficulty;
    std::optional<int> variant;
    std::array<HsAiKind, 3> players;
};
struct HeartsSeatings : HeartsTable, testing::WithParamInterface<Seating> {};

TEST_P(HeartsSeatings, DifficultyAndStoredVariantChooseThePlayers)
{
    auto [difficulty, variant, players] = GetParam();
    // Stored before Open, because the players are chosen when the game starts. Cases without a
    // variant check the default line-up.
    if (variant)
        AbSettings("121_HEARTS_ab", "121_HEARTS", {6, 6, 5}, {.randomizeIfNothingSaved = false})
            .OverrideValue(difficulty == Difficulty::Hard ? 1 : 2, *variant);
    Open({}, difficulty);
    // Seat 0 is the person, so the computers start at 1.
    for (int seat = 1; HsAiKind kind : players) EXPECT_EQ(Rules().Players[seat++].Ai->Deflate().Kind, kind);
}

using enum HsAiKind;
const Seating seatings[] = {
    {Difficulty::Medium, {}, {Simple, Sort, Sort}},         {Difficulty::Medium, 2, {Simple, Sort, Simple}},
    {Difficulty::Hard, {}, {Advanced, Advanced, Advanced}}, {Difficulty::Hard, 0, {Sort, Sort, Sort}},
    {Difficulty::Hard, 4, {Sort, Advanced, Advanced}},
};
INSTANTIATE_TEST_SUITE_P(Variants, HeartsSeatings, testing::ValuesIn(seatings));

TEST_F(HeartsTable, AFullHandStaysOnAScreenOfAnyShape)
{
    Open();
    Vec2 before = Screen::Size();
    // One wide and one narrow screen. The old size comes last, which also puts it back for the
    // tests that follow.
    for (Vec2 screen : {Vec2{1440, 1920}, {1080, 2520}, before}) {
        Screen::Resize(screen);
        app->RunFor(0.6);
        Rect view = Table().gameCamera->Shown();
        for (HsCardId id : Table().userHand->Cards) {
            // The two opposite corners give the card's left and right edges in the world, where
            // the camera's view is measured too.
            auto& card = Table().cardManager->GetCardById(id)->object;
            EXPECT_GT(card.ToWorld(-cards::cardSize / 2).x, view.min.x) << screen.x;
            EXPECT_LT(card.ToWorld(cards::cardSize / 2).x, view.max.x) << screen.x;
        }
    }
}

TEST_F(HeartsTable, ThreeCardsArePassedOnce)
{
    Open({}, Difficulty::Hard);
    // A copy, since the passed cards leave the hand while their names are still needed.
    HsCards hand = Table().userHand->Cards;
    auto& pass = *Table().passSelectionController;
    for (int i : {0, 1, 2, 3, 1}) TapOn(NamesOf({hand[i]}));  // the fourth is refused, the second taken back
    app->RunFor(0.5);
    // With two cards left in the selection, confirming must do nothing.
    pass.OnPassConfirmationPressed();
    EXPECT_FALSE(IsSeen("Pass cards") || Rules().CurrentRound->PassPhaseComplete);
    TapOn(NamesOf({hand[4]}));
    app->RunFor(0.5);
    ASSERT_TRUE(IsSeen("Pass cards"));
    pass.OnPassConfirmationPressed();
    // The second press comes before the first has played out and must not pass again.
    pass.OnPassConfirmationPressed();
    app->RunFor(7);
    EXPECT_THAT(Stored().Players[0].PassCards->Cards(), testing::ElementsAre(hand[0], hand[2], hand[4]));
    EXPECT_EQ(Table().State(), GameState::UserTurnWaiting);
    // The hand on the table and the one in the rules must hold the same cards after the exchange,
    // in whatever order.
    EXPECT_THAT(Table().userHand->Cards, testing::UnorderedElementsAreArray(Rules().Players[0].Hand));
}

TEST_F(HeartsTable, ATrickGoesOnAfterARestoreAndWaitsForTheStandings)
{
    Open(WrittenGame{{"5D 9D 2S", "AC 3S 6S", "KD 4S 7S", "3D 5S 8S"}, 3, "3D"}.ToGame());
    TapOn("Continue");
    auto& spade = *Table().cardManager->GetCardById(CardsNamed("2S")[0]);
    // Seat 3 led 3D and the person has diamonds, so the spade can't be played.
    EXPECT_TRUE(spade.IsDimmed());
    // This point of the spade lies over the nine. A click there is refused and doesn't reach the
    // playable card below.
    Vec3 overTheNine = spade.object.ToWorld(Vec2{-50, 0});
    EXPECT_FALSE(Table().OnClick(Table().gameCamera->WorldToScreen(overTheNine)));
    TapOn("9D");
    TapOn("Statistics");
    app->RunFor(3);
    // Seats 1 and 2 are still to play, and they wait as long as the standings are open.
    EXPECT_FALSE(Rules().CurrentTrick()->IsComplete());
    TapOn("Continue");
    app->RunFor(6);
    // Seat 1 has no diamonds and seat 2 takes the trick with KD. It leads 4S, seat 3 adds 5S, and
    // then it is the person's turn.
    EXPECT_THAT(Describe(Stored()), testing::EndsWith("Trick: 4S 5S"));
}

TEST_F(HeartsTable, ATrickThatWasBeingCollectedCountsOnce)
{
    auto game = WrittenGame{{"AD 2S", "2D 3S", "5H 4S", "4H 5S"}, 0, "AD 2D 5H 4H"}.ToGame();
    // Scores the trick but leaves it on the table, as if the app had been closed while the cards
    // were being collected.
    game.ResolveCurrentTrick();
    Resume(game);
    app->RunFor(5);
    // The trick holds 5H and 4H. Counting it again on resuming would show 4.
    EXPECT_EQ(Table().hud->bottomFrame->HeartTransform().Find<Text>()->Get(), "2");
}

TEST_F(HeartsTable, ARoundLeftInItsLastTrickIsScoredAndTheNextStartsOnce)
{
    auto game = LastTrick();
    // The next round then has index 3, the fourth, in which nothing is passed.
    game.CurrentRound->Index = game.NRoundsPlayed = 2;
    game.PlayCard(game.Players[0].Hand[0]);
    game.ResolveCurrentTrick();
    Open(game);
    // Opening has already scored the round: one point for the 4H.
    EXPECT_EQ(Stored().Players[0].Points, 1);
    TapOn("Statistics");
    EXPECT_FALSE(Table().IsStatisticsOpen());
    TapOn("Continue");
    // The tap has used the button up, so this further press must not start another round.
    Table().roundCompletePopup->OnNextPressed();
    app->RunFor(2);
    ASSERT_TRUE(IsSeen("No passing in this round"));
    Table().passSelectionController->OnContinuePressed();
    Table().passSelectionController->OnContinuePressed();
    app->RunFor(4);
    EXPECT_EQ(Table().State(), GameState::UserTurnWaiting);
}

TEST_F(HeartsTable, AfterAnAdTheNextRoundIsDealtAtOnce)
{
    Resume(LastTrick());
    TapOn("AD");
    app->RunFor(7);
    menu->adIsDue = true;
    TapOn("Continue");
    app->RunFor(3);
    EXPECT_TRUE(Game().JustShowedBetweenLevelAd());
    // Passing to the right belongs to the second round, so exactly one has been dealt since.
    EXPECT_TRUE(IsSeen("Select 3 cards to pass right"));
    EXPECT_EQ(Rules().Players[0].Points, 1);
}

TEST_F(HeartsTable, ARestartUnderTheMoonShotToastShowsNoOldResults)
{
    auto game = LastTrick();
    // With twelve hearts and the queen already taken, the 4H in this trick completes the moon.
    game.CurrentRound->PlayerStats[0] = {12, true};
    Resume(game);
    TapOn("AD");
    app->RunFor(5);
    ASSERT_TRUE(Game().ToastIsShowing());
    // The results of the old round are still waiting behind the toast and must not open over the
    // new game.
    Game().DoRestart();
    app->RunFor(9);
    EXPECT_FALSE(Table().roundCompletePopup->IsOpen());
}

TEST_F(HeartsTable, AMoonShotIsAnnouncedAndEndsTheGame)
{
    auto game = LastTrick();
    game.CurrentRound->PlayerStats[0] = {12, true};
    // The moon adds 26 to each of the others: seats 1 and 3 reach 26 and seat 2 reaches 50, which
    // ends the game. The person stays at 30 and comes third.
    game.Players[0].Points = 30;
    game.Players[2].Points = 24;
    Resume(game);
    TapOn("AD");
    while (!Rules().CurrentTrick()->IsComplete()) app->RunFrame();
    auto numThird = [] {
        return Statistics::GetFourPlayerStats(TheGame().info.id, Difficulty::Easy).times3rd;
    };
    EXPECT_EQ(numThird(), 1) << "the app may be closed before the trick is collected";
    // The stored game goes at the same moment, so a finished game can't be resumed and counted
    // twice.
    EXPECT_FALSE(HeartsSaveModel::Load(Difficulty::Easy));
    app->RunFor(5);
    EXPECT_TRUE(Game().ToastIsShowing());
    // Long enough for the toast, the moon's signs, the counting and the rows' move to their final
    // places.
    app->RunFor(16);
    auto& table = *Table().gameCompletePopup->GetContent<HeartsScoreTable>();
    // Starts higher than any row. Each one must then lie below the last, with seat 1 before seat 3
    // although their totals are equal.
    float above = 1000;
    for (auto [seat, total] : {std::pair{1, "26"}, {3, "26"}, {0, "30"}, {2, "50"}}) {
        auto& row = table.RowFor({seat})->object;
        EXPECT_EQ(row.Child("Total")->Get<Text>()->Get(), total);
        EXPECT_LT(row.At().y, above);
        above = row.At().y;
    }
    EXPECT_TRUE(IsSeen("The game is over: the lowest score wins!"));
    TapOn("OK");
    app->RunFor(2);
    EXPECT_TRUE(IsSeen("Third place!"));
    // Closing the popup must not enter the result a second time.
    EXPECT_EQ(numThird(), 1);
}

}  // namespace
}  // namespace lumidor::hearts
