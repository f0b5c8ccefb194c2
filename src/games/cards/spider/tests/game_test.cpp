/*
 * Plays the game with simulated touches and time, and checks the choice of deals separately. Many
 * tests build a round, from a seed, from a found win or card by card, store it as a saved game and
 * open the game on it. They then compare the controller's round with the cards on the table, the
 * statistics or the stored text. Cards take time to arrive, so Settle or RunFor has to come before
 * anything that depends on where they lie.
 */
#include "games/cards/spider/game.h"

#include <set>

#include "gameframework/statistics/statistics.h"
#include "games/cards/shared/tests/solitaire_test.h"
#include "games/cards/spider/controller.h"
#include "games/cards/spider/making/casual_player.h"
#include "games/cards/spider/position.h"
#include "games/cards/spider/saved_game.h"
#include "games/cards/spider/toolbox/look_dev.h"

namespace lumidor::spider {
namespace {

struct Spider : SolitaireTest {
    // Goes through the preference store, as after a restart. The key belongs to an Easy game that
    // is not single deck, so the round must have two decks. It is taken by value, so the caller's
    // round keeps its own flag.
    void OpenWith(Round round)
    {
        round.HasSomethingHappened = true;
        Preferences::Current().SetText("SpiderSolitaire_Save_Easy_False", SerializeState(round));
        Open(TheGame(), Difficulty::Easy);
        Settle();
    }
    SpiderOfflineController& Controller() { return Game<SpiderOfflineController>(); }
    SpiderGameController& Play() { return *Controller().gameController; }
    const Round& GetRound() { return Play().GetRound(); }
    SceneObject& ObjectOf(ClassicCard card) { return Play().View().CardOf(card).object; }
    void Settle()
    {
        // Waits once before asking, so that an animation which is about to start is not missed.
        do app->RunFor(0.15);
        while (Play().IsAnimating());
        app->RunFor(0.05);
    }
    void ExpectColumnsShown()
    {
        for (int i = 0; auto* view : Play().View().tableauColumns) {
            const Column& column = GetRound().columns[i++];
            // Stops here on a difference, as the loop below takes the card's index in the view for
            // the one in the round.
            ASSERT_EQ(view->Values(), column.Cards());
            for (int k = 0; auto* card : view->SceneCards()) {
                // With FaceUpIndex 2 and TopSequenceIndex 3, cards 0 and 1 are hidden, card 2 is
                // open but dimmed, and from card 3 on they can be moved. Nothing may stay
                // highlighted.
                EXPECT_EQ(std::tuple(card->IsRevealed(), card->CanInteract(), card->IsDimmed(),
                                     card->IsHighlighted()),
                          std::tuple(k >= column.FaceUpIndex(), k >= column.TopSequenceIndex(),
                                     k >= column.FaceUpIndex() && k < column.TopSequenceIndex(), false))
                    << "column " << i << ", card " << k;
                ++k;
            }
            // Zero seconds means that no card had to move or turn.
            EXPECT_EQ(view->ArrangeAndReveal(), 0) << "column " << i << " is not at rest";
        }
    }

    // No variant is set anywhere; a test changes the values it needs.
    std::vector<int> ab = std::vector(13, -1);
};

TEST_F(Spider, TheOfferedDealIsWonByTouches)
{
    Open(TheOneDeckGame(), Difficulty::Easy);
    Settle();
    // The found win serves as a script: its undo stack lists the moves in the order in which they
    // were made, and the touches have to lead to the same stack.
    Round won = FindWin(GetRound().ruleSet, GetRound().currentLevelSeed).value();
    for (auto& move : won.undoStack) {
        // A tap on the stock deals, and a complete run goes home without a touch, so there the
        // test merely waits. For other moves a tap is enough if the game would choose the same
        // column by itself; if not, the run has to be dragged there.
        if (move.IsDeal())
            TapAt(MiddleOf(ObjectOf(move.Cards.back())));
        else if (move.IsToFoundation())
            app->RunFor(0.2);
        else if (GetRound().FindBestMove(move.Src, move.Cards.front()) == move.Dst)
            TapAt(GripOf(ObjectOf(move.Cards.front())));
        else
            Drag(GripOf(ObjectOf(move.Cards.front())),
                 MiddleOf(Play().View().tableauColumns[move.Dst]->object));
        Settle();
    }
    ASSERT_EQ(GetRound().undoStack, won.undoStack);
    app->RunFor(4);
    EXPECT_FALSE(Preferences::Current().Has("SpiderSolitaire_Save_Easy_True"));

    TapOn("New game");
    WaitUntilPlayable();
    Settle();
    ExpectColumnsShown();
    // One game was played and won; the new one that has just begun must not lower the share yet.
    EXPECT_EQ(Statistics::GetStatistics(TheOneDeckGame().info, Difficulty::Easy).at(1).value, "100%");
}

TEST_F(Spider, AWinCountsBeforeTheLastRunIsHomeAndIsNotAskedAbout)
{
    Round round = FindWin({2, 1}, LoadSeeds({2, 1}, false).front().Seed).value();
    // Takes back just the last step, so the saved game is a single step short of its end.
    round.Undo();
    ASSERT_FALSE(round.IsGameFinished());
    OpenWith(round);
    auto solved = [] { return Statistics::GetStatistics(TheGame().info, Difficulty::Easy).at(0).value; };
    EXPECT_FALSE(IsSeen("New game"));
    EXPECT_EQ(solved(), "1") << "the game may be left meanwhile";
    EXPECT_FALSE(Preferences::Current().Has("SpiderSolitaire_Save_Easy_False"));
    // Neither the undo nor the new game may count the win twice or take it away.
    TapOn("Undo");
    app->RunFor(6);
    TapOn("New game");
    EXPECT_EQ(solved(), "1");
}

TEST_F(Spider, AWinSendsHomeOneCompleteRunAfterTheOther)
{
    // `run` lacks its ace. The first column holds 13 + 12 cards, the second the missing ace and
    // six more a whole run each, which makes the 104 cards of two decks. A tap on the ace
    // completes the eighth run and so wins.
    std::string run = "KS QS JS TS 9S 8S 7S 6S 5S 4S 3S 2S ", whole = run + "AS ";
    Round round = Position({2, 1}, {whole + run, "AS", whole, whole, whole, whole, whole, whole});
    OpenWith(round);
    // Card 13 is the king of the second run in the first column, right behind the first run's ace.
    auto& king = Play().View().CardOf(round.columns[0].Cards()[13]).cardProps.front;
    float rankHeight = king.Child("Rank")->WorldRect().Size().y;
    TapAt(GripOf(ObjectOf(round.columns[1].Cards().back())));
    while (GetRound().foundation.nextEmptyPileIndex == 0) app->RunFrame();
    // One more frame, so that the ranks are fitted after the first run has left. The king's rank
    // must not grow while the queen still lies on it.
    app->RunFrame();
    EXPECT_LT(king.Child("Rank")->WorldRect().Size().y, 1.01f * rankHeight) << "its run still covers it";
    app->RunFor(6);
    EXPECT_TRUE(GetRound().IsGameFinished());
    EXPECT_TRUE(IsSeen("New game"));
}

TEST_F(Spider, NoCardIsLostInAStormOfTouches)
{
    // Some way into a game that can be won, so that redoing sends runs home.
    Round round = FindWin({2, 1}, LoadSeeds({2, 1}, false).front().Seed).value();
    while (round.foundation.nextEmptyPileIndex > 1) round.Undo();
    OpenWith(round);
    TapOn("Column");
    // Collected afresh on each call, since the cards move about. Each button goes in twice and
    // undo is listed twice, so undo has four places and redo two.
    auto places = [&] {
        std::vector<Vec2> all;
        for (auto& button : {Controller().undoButton, Controller().undoButton, Controller().redoButton})
            all.insert(all.end(), 2, MiddleOf(button->object));
        all.push_back(MiddleOf(*Play().object.FindObject("Stock")));
        for (auto& column : GetRound().columns)
            if (column.Count() > 0)
                all.push_back(GripOf(ObjectOf(column.Cards()[column.TopSequenceIndex()])));
        return all;
    };
    Storm(places, [] {});
    // Shows that the storm did something; without this the checks below could pass on an untouched
    // table.
    EXPECT_NE(GetRound().numMoves, round.numMoves);
    // Reading back throws if a card is missing or double, or if the stacks don't fit the table.
    EXPECT_NO_THROW(DeserializeState(SerializeState(GetRound()), false));
    ExpectColumnsShown();
}

TEST_F(Spider, AnUndoWhileCardsFlyIsDroppedAtFirstAndQueuedLater)
{
    Round round({}, 1);
    for (int i = 0; i < 3; ++i) round.DealFromStockpile();
    OpenWith(round);
    // The second undo comes 0.1 seconds into a flight of at least 0.3 and is lost, so the count is
    // still 1 a second later. The fourth call comes after 0.25 seconds: it doesn't count at once,
    // but is carried out when the flight is over.
    Play().DoUndo();
    app->RunFor(0.1);
    Play().DoUndo();
    app->RunFor(1);
    EXPECT_EQ(GetRound().numUndos, 1);
    Play().DoUndo();
    app->RunFor(0.25);
    Play().DoUndo();
    EXPECT_EQ(GetRound().numUndos, 2);
    app->RunFor(1);
    EXPECT_EQ(GetRound().numUndos, 3);
}

TEST_F(Spider, AQuickSecondRedoIsNotLostWhileACardTurnsUp)
{
    // This deal has two moves that each turn up a card, which the assertion makes sure of. Both
    // are then undone, so they wait on the redo stack.
    Round round({}, 27);
    for (auto [from, to] : {std::pair(2, 5), {9, 0}})
        ASSERT_TRUE(round.MoveRun(round.columns[from].Cards().back(), to).SrcFlipped);
    while (round.HasUndoableMove()) round.Undo();
    OpenWith(round);
    Play().DoRedo();
    app->RunFor(0.1);
    // No time passes before the check, so this redo has to be accepted at once. It depends on Play
    // leaving the turning card out of the seconds it returns for a redo.
    Play().DoRedo();
    EXPECT_FALSE(GetRound().HasRedoableMove());
}

TEST_F(Spider, AClearedUndoStackLeavesTheTableAndIsSaved)
{
    Round round({}, 1);
    round.DealFromStockpile();
    OpenWith(round);
    Play().ClearUndoStack();
    app->RunFor(1);
    Round saved = DeserializeState(Preferences::Current().GetText("SpiderSolitaire_Save_Easy_False"), false);
    EXPECT_FALSE(saved.HasUndoableMove());
    // The deal itself stays on the table; only the way back to before it is gone.
    EXPECT_EQ(saved.columns, round.columns);
}

TEST_F(Spider, ACompleteRunCanBeDraggedHome)
{
    Round round = FindWin({2, 1}, LoadSeeds({2, 1}, false).front().Seed).value();
    while (round.foundation.nextEmptyPileIndex > 1) round.Undo();
    // With the check on, the run would go home by itself before it could be dragged. The undo
    // above stopped with one run at home, so the next redo is the one that brings the second.
    round.tableauNeedsCompletionCheck = false;
    OpenWith(round);
    // Dropped on the third place on purpose: the foundation takes a run anywhere in its area and
    // puts it on the next free place, here the second.
    Drag(GripOf(ObjectOf(round.redoStack.back().Cards.front())),
         MiddleOf(*Play().object.FindObject("Foundation3")));
    Settle();
    EXPECT_EQ(std::pair(GetRound().foundation.nextEmptyPileIndex, GetRound().numMoves),
              std::pair(2, round.numMoves + 1));
}

TEST_F(Spider, TheLongestColumnStaysAboveTheButtons)
{
    // Five hidden cards, and a run from king to two on the first open card and on each that is dealt.
    std::string longest = "as as as as as", run = " KS QS JS TS 9S 8S 7S 6S 5S 4S 3S 2S";
    // Makes 5 + 6 * 12 = 77 cards. The other column gets 3 + 2 * 12 = 27, which completes the 104.
    // No run has its ace, so none goes home and shortens the column.
    for (int i = 0; i < 6; ++i) longest += run;
    std::string rest = "AS AS AS" + run + run;
    Round round = Position({2, 1}, {longest, rest});
    OpenWith(round);
    ExpectAboveUndoButton(ObjectOf(round.columns[0].Cards().back()), *Controller().undoButton);
}

TEST_F(Spider, TheTableCanBePlayedWithoutTheApp)
{
    auto& game = app->Scene().Add("Game");
    auto& table = game.Add("Layout").With<SpiderGameController>(true);
    // Without the app nobody else sets a camera, and touches need one to find the cards.
    table.gameCamera = MakeCardStage(game, felt).camera;
    table.object.With<SpiderLookDev>();
    app->RunFor(2);
    TapAt(MiddleOf(*game.FindObject("Stock")));
    EXPECT_EQ(table.GetRound().stockpile.nextPileIdx, 1);
}

TEST_F(Spider, TheBandOfDealsFollowsDifficultyVariantsAndWins)
{
    struct Case {
        Difficulty difficulty;
        int wins;
        std::vector<std::pair<AbIndexes, int>> variants;
        SpiderSeeds::Band band;
    };
    // With 800 deals a band is 100 wide. Hard with 99 wins and variant 8 is stretched to 740, then
    // doubled because the growth is held at 1, and 880 is cut to 800. ExtraHard goes from 100 to
    // 200, and the limit of 0.5 makes that 300.
    for (auto& [difficulty, wins, variants, band] : std::vector<Case>{
             {Difficulty::Hard, 3, {}, {600, 700}},
             {Difficulty::Medium, 3, {{DiffBaseMedium, 10}}, {340, 440}},
             {Difficulty::Easy, 1, {{StartEasier, 7}}, {0, 50}},
             {Difficulty::Easy, 3, {{StartEasier, 7}}, {0, 100}},
             {Difficulty::Hard, 15, {{DiffRangeExtSpeed, 8}, {DiffRangeExtLimit, 6}}, {600, 742}},
             {Difficulty::Hard,
              99,
              {{DiffRange, 8}, {DiffRangeExtSpeed, 8}, {DiffRangeExtLimit, 6}},
              {600, 800}},
             {Difficulty::ExtraHard,
              99,
              {{DiffRangeXHard, 11}, {DiffRangeExtSpeedXHard, 3}, {DiffRangeExtLimitXHard, 4}},
              {0, 300}},
         }) {
        auto values = ab;
        for (auto [index, variant] : variants) values[int(index)] = variant;
        auto found = SpiderSeeds(difficulty, false, values).BandOf(800, wins);
        EXPECT_EQ(std::pair(found.lo, found.hi), std::pair(band.lo, band.hi));
    }
}

TEST_F(Spider, RecentDealsAreAvoidedAlsoAfterARestartOfTheApp)
{
    std::set<int> seeds;
    // Each pick comes from a new object, so it knows the earlier ones only through the store. The
    // 65th still has to avoid 64 seeds, which is as many as are kept.
    for (int i = 0; i < 65; ++i) seeds.insert(SpiderSeeds(Difficulty::Easy, true, ab).PickRandomSeed(9).Seed);
    EXPECT_EQ(seeds.size(), 65u);
}

TEST_F(Spider, EverySeedFileHoldsDealsThatWereWon)
{
    for (SpiderRuleSet rules : {SpiderRuleSet{1, 1}, {2, 1}, {1, 2}, {2, 2}}) {
        auto seeds = LoadSeeds(rules, false);
        ASSERT_GE(seeds.size(), 2000u);
        EXPECT_EQ(LoadSeeds(rules, true).size(), seeds.size());
        // The bands take their difficulty from the place in the list, so the share of games won
        // must never rise along it. The last deal is the hardest, and even that one must be
        // winnable.
        EXPECT_TRUE(std::ranges::is_sorted(seeds, std::greater(), &SeedData::PercentWon1));
        EXPECT_TRUE(FindWin(rules, seeds.back().Seed));
    }
}

TEST_F(Spider, WithoutSeedFilesAnyDealIsPlayedAndSaved)
{
    // Three bytes are too short for a list. Both names are replaced, so it doesn't matter which of
    // the two the variant asks for.
    for (auto name : {"109_SPIDERSOLITAIRE/decks2", "109_SPIDERSOLITAIRE/decks2_ad1"})
        Resources::Provide(name, {1, 2, 3});
    Open(TheGame(), Difficulty::ExtraHard);
    EXPECT_FALSE(TakeErrors().empty());
    // Reading the checkpoint back shows that the random seed fits into it, and that the fallback
    // kept the two suits of ExtraHard.
    EXPECT_EQ(DeserializeState(Preferences::Current().GetText("SpiderSolitaire_Save_ExtraHard_False"), false)
                  .ruleSet.nSuits,
              2);
}

}  // namespace
}  // namespace lumidor::spider
