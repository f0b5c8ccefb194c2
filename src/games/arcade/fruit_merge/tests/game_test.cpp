/*
 * Plays the game through its host: most tests lay fruits in the jar, tap buttons, let time run and
 * look at the score and the pile. Begin starts the game, captures its fresh position, adds the
 * fruits to it and restores it, so they enter in the same way as those of an undo. A few tests use
 * a bare jar with random drops, or a single dotted line, instead of the whole game. The expected
 * places and scores depend on the sizes and settings that the game starts with.
 */
#include "games/arcade/fruit_merge/game.h"

#include "gameframework/tests/host_test.h"
#include "games/arcade/fruit_merge/controller.h"
#include "games/arcade/fruit_merge/tests/random_drops.h"
#include "models/ab_settings.h"
#include "platform/store/preferences.h"

namespace lumidor::fruit_merge {
namespace {

struct FruitGame : HostTest {
    // A game with these kinds at these places.
    Pile& Begin(const std::vector<std::pair<int, Vec2>>& lying)
    {
        GameCatalog::Add(TheGame());
        Start("95_WATERMELON");
        app->RunFor(1);
        auto& game = Game<WatermelonGame>();
        Position position = game.dropper->Capture();
        for (auto [kind, at] : lying) {
            position.allBalls.push_back(
                {.state = {.index = kind, .ballId = position.pile.ballN++}, .pos = at});
            // The captured position knows only a fresh game's highest kind, so it is raised to
            // match the fruits added by hand.
            position.pile.currentHighestIndex = std::max(position.pile.currentHighestIndex, kind);
        }
        game.dropper->Restore(position);
        return *game.pile;
    }
    // Three large fruits on top of each other, too wide to pass, reach above the line.
    Pile& BeginTooHigh() { return Begin({{10, {0, -8.7f}}, {9, {0, 0.3f}}, {8, {0, 7.8f}}}); }
};

// The books are checked after each of the 60 drops, so a lost fruit shows up at the drop that lost
// it. The 12 seconds at the end exceed the 10 that Taming waits before it lets a pile rest.
TEST_F(FruitGame, NothingIsLostInMergingAndThePileComesToRest)
{
    auto& drops = app->Scene().Add("Jar").With<RandomDrops>();
    for (int i = 0; i < 60; ++i) {
        drops.Drop();
        app->RunFor(0.7);
        ASSERT_TRUE(drops.BooksBalance());
    }
    app->RunFor(12);
    EXPECT_GT(drops.pile.score, 200);
    EXPECT_TRUE(drops.LiesStill());
    EXPECT_LT(drops.DeepestInWall(), 0.1f);
}

// Two watermelons leave no larger fruit behind, yet their merge still scores.
TEST_F(FruitGame, TwoWatermelonsVanish)
{
    auto& pile = Begin({{watermelon, {0, -8.7f}}, {watermelon, {0, 1.5f}}});
    app->RunFor(1);
    EXPECT_TRUE(pile.allBalls.empty());
    EXPECT_EQ(Game().GetScore(), 134);
}

// The middle fruit could merge with either side, but may be used up only once. One merge leaves
// the new fruit and one old one, and a score of 11.
TEST_F(FruitGame, AFruitBetweenTwoOfItsKindMergesOnce)
{
    auto& pile = Begin({{3, {-2.5f, -12.2f}}, {3, {0, -12.2f}}, {3, {2.5f, -12.2f}}});
    app->RunFor(1);
    EXPECT_EQ(pile.allBalls.size(), 2u);
    EXPECT_EQ(Game().GetScore(), 11);
}

// Centres exactly above each other could balance for good. The last fruit starts at a height of
// -9, so a top below -10.5 shows that the pillar has fallen.
TEST_F(FruitGame, FruitsInOnePlaceDontStandLikeAPillar)
{
    auto& pile = Begin({{2, {0, -12.4f}}, {1, {0, -10.4f}}, {0, {0, -9}}});
    app->RunFor(6);
    EXPECT_LT(pile.Top(), -10.5f);
}

TEST_F(FruitGame, EndsWhenAFruitStaysAboveTheLineButNotUnderAPopup)
{
    auto& pile = BeginTooHigh();
    TapOn("Restart");
    app->RunFor(5);
    // Five seconds under the popup don't end the game, though 3.5 seconds without it do, which
    // shows that the time above the line stood still.
    EXPECT_FALSE(pile.IsOverfull());
    TapOn("Cancel");
    app->RunFor(3.5);
    EXPECT_TRUE(pile.IsOverfull());
    EXPECT_TRUE(Game().gameWon());
    app->RunFor(5);
    TapOn("Play again");
    app->RunFor(2);
    // The pile is fetched anew, since playing again may have replaced the one that Begin returned.
    EXPECT_TRUE(Game<WatermelonGame>().pile->allBalls.empty());
    EXPECT_TRUE(Game().canTap());
}

// Kinds 0, 1 and 3 go while 4 and 5 stay, and taps are refused until the sweep is over. It uses up
// the only free sweep.
TEST_F(FruitGame, ASweepTakesOnlyTheSmallFruits)
{
    auto& pile = Begin({{0, {-7, -13}}, {3, {-4, -12}}, {4, {0, -12}}, {1, {3, -12}}, {5, {6, -11}}});
    TapOn("Sweep");
    EXPECT_FALSE(Game().canTap());
    app->RunFor(1.5);
    ASSERT_EQ(pile.allBalls.size(), 2u);
    EXPECT_EQ(pile.Smallest()->index, 4);
    EXPECT_TRUE(Game().canTap());
    EXPECT_EQ(Game<WatermelonGame>().sweepButton->NumberOfFreeHintsAvailable(), 0);
}

TEST_F(FruitGame, ASweepAtTheLastMomentGivesTime)
{
    auto& pile = Begin({{10, {0, -8.7f}}, {9, {0, 0.3f}}, {8, {0, 7.8f}}, {0, {-7, -13}}});
    // The limit is in milliseconds and the fruit's stopwatch in seconds: 2000 would give 1.9, a
    // tenth of a second before the end.
    float nearly = pile.settings.outOfBoundsBaseTimeLimit / 1000 - 0.1f;
    while (!pile.IsOverfull() && pile.allBalls[2]->timeOutOfBounds.value_or(0) < nearly) app->RunFrame();
    TapOn("Sweep");
    app->RunFor(1.2);
    // Only the small fruit is gone and the three large ones still reach above the line, but 1.2
    // seconds, far more than the tenth that was left, haven't ended the game.
    EXPECT_EQ(pile.allBalls.size(), 3u);
    EXPECT_FALSE(pile.IsOverfull());
}

TEST_F(FruitGame, AWaitingPlayerWithAHighPileOfSmallFruitsIsToldOfTheSweep)
{
    std::vector<std::pair<int, Vec2>> lying;
    // Makes four rows of five, from a height of 5.5 down to -3.5; fruit 7, for instance, hangs at
    // (0, 2.5). The kinds 0 to 3 are all small enough for a sweep.
    for (int i = 0; i < 20; ++i) lying.push_back({i % 4, {3.f * (i % 5) - 6, 5.5f - 3.f * (i / 5)}});
    // Without physics the fruits neither fall nor merge, so the pile stays high while the player
    // waits.
    for (auto& fruit : Begin(lying).allBalls) fruit->DisablePhysics();
    for (int second = 0; second < 120 && !Game().ToastIsShowing(); ++second) app->RunFor(1);
    EXPECT_EQ(Game().lastShownToastKey, "sweepSuggest");
}

TEST_F(FruitGame, AnUndoTakesBackAMerge)
{
    auto& pile = Begin({});
    auto& dropper = *Game<WatermelonGame>().dropper;
    Position position = dropper.Capture();
    // The lying fruit has the kind of the current one, so that the drop merges with it. Its id of
    // 99 makes it easy to recognise after the undo.
    position.allBalls = {
        {.state = {.index = position.currentFruit.state.index, .ballId = 99}, .pos = {0, -12}}};
    dropper.Restore(position);
    app->RunFor(1);
    TapOn("Column4");
    app->RunFor(2);
    EXPECT_GT(Game().GetScore(), 0);
    TapOn("Undo");
    EXPECT_EQ(Game().GetScore(), 0);
    ASSERT_EQ(pile.allBalls.size(), 1u);
    EXPECT_EQ(pile.allBalls[0]->ballId, 99);
    EXPECT_EQ(dropper.Capture().currentFruit.state.ballId, position.currentFruit.state.ballId);
}

TEST_F(FruitGame, ASleepingPileIsSavedAsItLiesAndComesBackUnmoved)
{
    auto& pile = Begin({{8, {-4, -10}}, {7, {4, -10}}, {0, {0, -13}}, {9, {0, -2}}});
    auto placesOf = [](const Position& position) {
        std::vector<Vec2> places;
        for (auto& fruit : position.allBalls) places.push_back(fruit.pos);
        return places;
    };
    auto& dropper = *Game<WatermelonGame>().dropper;
    app->RunFor(30);
    ASSERT_TRUE(pile.IsAsleep());
    auto places = placesOf(dropper.Capture());
    auto saved = FromJson<SaveStateInf>(Preferences::Current().GetText("Model.watermelon_Medium.state"));
    // The places are compared exactly, so any rounding in the saved text or the slightest drift
    // would fail here.
    EXPECT_EQ(placesOf(DeserializeStateCore(saved.mainState)), places);

    TapOn("Column4");
    app->RunFor(1);
    TapOn("Undo");
    // Three seconds give the restored pile time to move, if the undo had left it awake and
    // unsettled.
    app->RunFor(3);
    EXPECT_EQ(placesOf(dropper.Capture()), places);
    TapOn("Column4");
    EXPECT_FALSE(pile.IsAsleep());
    EXPECT_LT(pile.allBalls.back()->Pos().y, 7);
}

TEST_F(FruitGame, AReportNamesTheFruitsAndHoldsTheGame)
{
    Begin({{lemon, {0, -12}}});
    ReportLines lines;
    Game<WatermelonGame>().OnReportIssueButtonClick();
    using testing::HasSubstr;
    // There must be exactly three lines, in this order; the lemon appears as kind 4.
    EXPECT_THAT(lines,
                testing::ElementsAre(HasSubstr("idx:4"), HasSubstr("abSettings"), HasSubstr("mainState")));
}

TEST_F(FruitGame, TheDotsOfAPausedLineStandStill)
{
    auto& line = app->Scene().Add("Line").With<VerticalDottedLine>();
    // Lets time pass before it updates the line, then reads the height of the first dot, so two
    // equal readings mean a line that stands still.
    auto dotAfterAWhile = [&] {
        app->RunFor(0.2);
        line.DoUpdate(Color{}, 0, 8, 0, {});
        return line.object.FindAll<Shape>().front()->object.At().y;
    };
    line.Pause();
    float paused = dotAfterAWhile();
    EXPECT_EQ(dotAfterAWhile(), paused);
    line.Unpause();
    EXPECT_NE(dotAfterAWhile(), paused);
}

TEST_F(FruitGame, MakesRoomForABannerAndGivesItBack)
{
    Begin({});
    auto& game = Game<WatermelonGame>();
    auto pixelOf = [&](float y) { return game.mainCamera->WorldToScreen({0, y}).y; };
    // The bar's place is its centre, so half of its height is taken off to get the lowest edge,
    // the first to be covered by a banner.
    float barBottom = jar::evolutionBarY - jar::evolutionBarHeight / 2, before = pixelOf(barBottom);
    game.OnBannerHeightChanged(150);
    app->RunFrame();
    EXPECT_GT(pixelOf(barBottom), 150);
    EXPECT_NEAR(game.undoButton->object.Position().y, jar::previewY, 0.01);
    game.OnBannerHeightChanged(0);
    EXPECT_FLOAT_EQ(pixelOf(barBottom), before);
}

TEST_F(FruitGame, AWatermelonIsCelebrated)
{
    auto& pile = Begin({{9, {0, -9.5f}}, {9, {0, -1}}});
    app->RunFor(1.5);
    // at() throws if the pile is empty, where an index in brackets would be undefined behaviour.
    EXPECT_EQ(pile.allBalls.at(0)->index, watermelon);
    EXPECT_TRUE(IsSeen("Watermelon!"));
}

TEST_F(FruitGame, KeepsTheMergeEffectThatWasChosenForAPlayer)
{
    Begin({});
    EXPECT_FALSE(Game<WatermelonGame>().DoSecondaryMergeEffect());
    Game<WatermelonGame>().SetDoSecondaryMergeEffect(2);
    EXPECT_TRUE(Game<WatermelonGame>().DoSecondaryMergeEffect());
    // Reads the settings again under the same keys, which shows that the choice was stored and not
    // just kept by the running game.
    AbSettings stored("95_WATERMELON_ab", "95_WATERMELON", Variants::experiments.ranges);
    EXPECT_TRUE(Variants{stored.Values()}.ApplyAbSettings(Difficulty::Medium).doSecondaryMergeEffect);
}

// Runs the same fall for 15 seconds at 30, 60 and 120 frames a second. The fruits come in pairs of
// kinds 0 to 3, so merges are compared as well as places, which are rounded to whole units.
TEST_F(FruitGame, PlaysTheSameAtEveryFrameRate)
{
    auto endOfAFall = [this](int frameRate) {
        auto& pile = app->Scene().Add("Jar").With<RandomDrops>().pile;
        std::vector<FruitRecord> fruits;
        for (int i = 0; i < 8; ++i)
            fruits.push_back({.state = {.index = i / 2, .ballId = i}, .pos = {0.3f * i, 3.f * i - 12}});
        pile.Restore({.ballN = 8}, fruits);
        for (int frame = 0; frame < 15 * frameRate; ++frame) app->RunFrame(1.0 / frameRate);
        std::vector<std::pair<int, long>> end;
        for (auto& fruit : pile.allBalls) end.emplace_back(fruit->index, std::lround(fruit->Pos().x));
        // The old jar has to be gone before the next run, or its fruits would share the scene with
        // the new ones.
        pile.object.Destroy();
        app->RunFrame();
        return end;
    };
    auto usual = endOfAFall(60);
    EXPECT_EQ(endOfAFall(30), usual);
    EXPECT_EQ(endOfAFall(120), usual);
}

}  // namespace
}  // namespace lumidor::fruit_merge
