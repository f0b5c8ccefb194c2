/*
 * Tests klondike mostly through the whole app, with touches on the shown table, and the choice of
 * deals directly. Positions are prepared by storing a serialized round where the game looks for
 * its saved one, so opening the game continues from it. Most tests then compare the round inside
 * the controller with what is on the screen.
 */
#include "games/cards/klondike/game.h"

#include <set>

#include "games/cards/klondike/controller.h"
#include "games/cards/klondike/deal.h"
#include "games/cards/klondike/levels.h"
#include "games/cards/klondike/making/casual_player.h"
#include "games/cards/shared/solitaire/table_tutorial.h"
#include "games/cards/shared/tests/solitaire_test.h"
#include "models/ab_settings.h"

namespace lumidor::klondike {
namespace {

struct Klondike : SolitaireTest {
    void OpenWith(const Round& round)
    {
        // The state has to be stored before the game opens, and under the same difficulty, to be
        // picked up.
        Model("solitaire_Easy").SetString("state", SerializeState(round));
        Open(TheGame(), Difficulty::Easy);
    }
    // All other cards lie in the stock.
    void OpenWith(const std::vector<std::string_view>& columns)
    {
        Round round;
        LayColumns(round.table, columns);
        CardList stock = NewDeck(false);
        // A column that returns a run for a card holds it, so that card is taken out of the stock
        // and none exists twice.
        for (auto& column : round.table.GamePiles())
            std::erase_if(stock, [&](CardInfo card) { return !column.RunFrom(card).empty(); });
        round.table[bigPile].cards = stock;
        OpenWith(round);
    }
    const Round& GetRound() { return Game<SolitaireController>().GetRound(); }

    // With -1 everywhere no variant is chosen and the usual values apply.
    std::vector<int> ab = std::vector(8, -1);
};

struct KlondikeAtEachDifficulty : Klondike, testing::WithParamInterface<Difficulty> {};
INSTANTIATE_TEST_SUITE_P(, KlondikeAtEachDifficulty,
                         testing::Values(Difficulty::Easy, Difficulty::Medium, Difficulty::Hard));

TEST_P(KlondikeAtEachDifficulty, TheOfferedDealIsWonByTouchesAndFinishesByItself)
{
    Open(TheGame(), GetParam());
    // Repeats the very games that rated this deal, with the same seed and number of plays. A deal
    // that was never won isn't offered, so there must be a win among them.
    auto steps = FindWin(GetParam(), GetRound().loadedLevel, playsPerRating);
    ASSERT_TRUE(steps);
    for (auto& step : *steps) {
        int before = GetRound().numMoves;
        if (step) {
            DragMove(*step);
        } else {
            TapAt(MiddleOf(View()[bigPile].object));
            app->RunFor(0.22);
        }
        // A drag and a press on the stock each count as one move, so a touch that was missed shows
        // at once.
        ASSERT_EQ(GetRound().numMoves, before + 1) << GetRound().ToString();
    }
    EXPECT_EQ(host->scores.Get(Player::RED), GetRound().score);
    EXPECT_TRUE(Game().ResultCounts());
    EXPECT_FALSE(Game().canTap());
    // At this point the cards are still on their way home, but the game is already decided: there
    // is nothing left to continue, and touches are refused.
    EXPECT_EQ(Model(Format("solitaire_{0}", GetParam())).GetString("state", "?"), "");
    app->RunFor(9);
    EXPECT_TRUE(GetRound().table.AllAreHome());

    TapOn("New game");
    WaitUntilPlayable();
    EXPECT_EQ(std::pair(GetRound().score, GetRound().numMoves), std::pair(0, 0));
    ExpectShown(GetRound().table);
}

TEST_F(Klondike, NoCardIsLostInAStormOfTouches)
{
    Round round(Difficulty::Easy, ShuffleNumbered(1));
    // Enough undos that the storm doesn't run out of them.
    round.numUndosRemaining = 1000;
    OpenWith(round);
    Storm([&] { return PlacesOnTheTable(); },
          [&] { DeserializeState(SerializeState(GetRound()), Difficulty::Easy); });
    // Without this the test would also pass if no touch had done anything.
    EXPECT_GT(GetRound().numMoves, 5);
    ExpectShown(GetRound().table);
}

TEST_F(Klondike, ADraggedCardIsUnderTheFingerInTheSameFrameAndGoesBackAtAPause)
{
    OpenWith(Round(Difficulty::Easy, ShuffleNumbered(1)));
    auto& card = View().GetCard(ParseCards("KC")[0]).object;
    Input::Press(0, GripOf(card));
    app->RunFrame();
    Input::Move(0, {300, 500});
    app->RunFrame();
    EXPECT_LT(Distance(GripOf(card), Vec2(300, 500)), 0.1f);
    EXPECT_FALSE(Game().CanRestartRightNow());

    // The finger is never lifted; the pause alone has to send the card back.
    Game().DoOnAppPause();
    app->RunFor(0.5);
    ExpectShown(GetRound().table);
}

TEST_F(Klondike, OnlyAKingIsHeldBackByTheColumnThatItHasLeftEmpty)
{
    OpenWith({"9H", "TS", "", "KH", ""});
    // Both cards are nudged by the same 40 pixels. The nine goes on to the ten in column 1, while
    // the king stays in column 3, because its own column, empty without it, takes a king too.
    for (auto [card, column] : {std::pair{"9H", 1}, {"KH", 3}}) {
        Vec2 grip = GripOf(View().GetCard(ParseCards(card)[0]).object);
        Drag(grip, grip + Vec2{40, 0});
        app->RunFor(0.3);
        EXPECT_EQ(GetRound().table.PileOf(ParseCards(card)[0]).id, PileId::Column(column)) << card;
    }
}

TEST_F(Klondike, ATappedCardThatFitsNowhereComesToRestInItsPlace)
{
    // The other columns are empty and take only kings, so the nine has nowhere to go.
    OpenWith({"9H"});
    Vec2 grip = GripOf(View().GetCard(ParseCards("9H")[0]).object);
    Input::Press(0, grip);
    app->RunFrame();
    Input::Move(0, grip + Vec2{40, 0});  // the finger slips, but not far enough for a drag
    app->RunFrame();
    Input::Lift(0);
    app->RunFor(0.5);
    ExpectShown(GetRound().table);
}

TEST_F(Klondike, TheLongestColumnStaysAboveTheButton)
{
    // The worst case of the rules: six hidden cards, the most that a column is dealt, under a full
    // run from king to ace, 19 cards in all.
    OpenWith({"2c 3c 4c 5c 6c 7c KS QH JS TH 9S 8H 7S 6H 5S 4H 3S 2H AS"});
    ExpectAboveUndoButton(View().GetCard({ace, Suit::SPADES}).object,
                          *Game<SolitaireController>().undoButton);
}

TEST_F(Klondike, APlayerWhoKeepsDrawingPastAnAceIsShownWhereItGoes)
{
    // The variant must be set before the game opens.
    AbSettings("58_SOLITAIRE_ab", "58_SOLITAIRE", experiments.ranges, {.randomizeIfNothingSaved = false})
        .OverrideValue(AcesToast, 1);
    OpenWith(Round(Difficulty::Easy, ShuffleNumbered(1)));
    for (int draws = 1; draws <= 4; ++draws) {
        TapOn("Stock");
        app->RunFor(0.5);
        // The toast has to appear at the fourth draw and not sooner.
        EXPECT_EQ(Game().ToastIsShowing(), draws == 4) << draws;
    }
    EXPECT_EQ(Game().lastShownToastKey, "moveAcesToTarget");
}

TEST_F(Klondike, LeavingAfterFourteenMovesCountsAsALoss)
{
    Round round(Difficulty::Easy, ShuffleNumbered(1));
    // One short of the limit: leaving now changes nothing, and the tap on the ace makes the
    // fourteenth move, after which leaving is a loss.
    round.numMoves = 13;
    OpenWith(round);
    Game().GameIsAboutToExit();
    EXPECT_EQ(DealHistory("solitaire").LevelsSinceSuccess(), 0);
    TapOn("AS");
    Game().GameIsAboutToExit();
    EXPECT_EQ(DealHistory("solitaire").LevelsSinceSuccess(), 1);
}

TEST_F(Klondike, ChoosesAFreshDealThatIsWonOftenEnough)
{
    // The usual threshold for Easy is 0.1, which comes to 6553. Deals 0 to 99 miss it by one and
    // deals 100 to 199 just reach it.
    SolitaireLevels file{std::vector(200, 6552)};  // just below one in ten
    std::fill_n(file.levels.begin() + 100, 100, 6553);
    Resources::Provide("58_SOLITAIRE/levels_0", file.Save());
    DealHistory history("solitaire");
    std::set<int> chosen;
    // No deal may come twice while it counts as recent, so 51 draws must give 51 different
    // numbers.
    for (int i = 0; i < 51; ++i) chosen.insert(LoadRandomLevel(Difficulty::Easy, ab, history).value());
    EXPECT_EQ(chosen.size(), 51u);
    EXPECT_GE(*chosen.begin(), 100);
    // The history remembers fifty deals, so one of the 51 has dropped out. A new DealHistory is
    // asked each time, which shows that the list was saved.
    EXPECT_EQ(
        std::ranges::count_if(chosen, [](int level) { return DealHistory("solitaire").IsRecent(level); }),
        50);

    ab[int(HardThreshold)] = 12;
    EXPECT_EQ(Threshold(Difficulty::Hard, ab), 0.0375f);
    // The old experiment now overrules the variant set above: row 4 has 0.01 for Hard.
    ab[int(OldThresholds)] = 4;
    EXPECT_EQ(Threshold(Difficulty::Hard, ab), 0.01f);
    // Number of losses, variant, and the extra candidates expected. Variant 2 gives none after 2
    // losses, one after 3 and two after 4.
    for (auto [losses, variant, extra] : {std::tuple{2, 2, 0}, {3, 2, 1}, {4, 2, 2}, {9, 1, 1}, {9, -1, 0}}) {
        history.UpdateLevelsSinceSuccess(losses);
        EXPECT_EQ(history.ExtraCandidates(variant), extra);
    }
}

TEST_F(Klondike, TheLevelFilesHoldWhatThePlayerWins)
{
    for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard}) {
        auto levels = SolitaireLevels::Load(difficulty).value().levels;
        ASSERT_EQ(levels.size(), 10000u);
        // Rates the last deal anew, so a change to the shuffle, the rules or the player that
        // alters its result shows up here. The tolerance of 1 covers the fraction cut off in the
        // file, and also -1 standing for a rate of 0.
        EXPECT_NEAR(levels[9999], WinRate(difficulty, 9999, playsPerRating) * SolitaireLevels::alwaysWon, 1);
    }
}

TEST_F(Klondike, ADamagedLevelFileGivesARandomDeal)
{
    // The first four bytes promise more ratings than the single byte after them can hold, so
    // reading fails partway.
    Resources::Provide("58_SOLITAIRE/levels_1", {9, 0, 0, 0, 1});
    Open(TheGame(), Difficulty::Medium);
    EXPECT_FALSE(TakeErrors().empty());
    // The game still opens, with a full deck but without a deal number.
    EXPECT_EQ(GetRound().loadedLevel, -1);
    GetRound().table.CheckAllCardsGood();
}

}  // namespace
}  // namespace lumidor::klondike
