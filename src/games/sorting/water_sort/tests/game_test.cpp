/*
 * Plays water sort through taps and compares what the game holds with what its bottles show. Begin
 * starts from a saved board, taps name bottles by index, and the app then runs by frames or
 * seconds, so a test can look at a pour halfway. State() gives the board by the rules, while the
 * View of a BottleController gives fill, tilt and stream. The last three tests need no level: they
 * drive the lock, a bottle for show and the Glass geometry directly.
 */
#include "games/sorting/water_sort/game.h"

#include "games/sorting/shared/tests/sort_game_test.h"
#include "games/sorting/water_sort/bottle_controller.h"
#include "games/sorting/water_sort/controller.h"
#include "games/sorting/water_sort/saved_game.h"
#include "games/sorting/water_sort/toolbox/bottle_ui_behavior.h"

namespace lumidor::sorting {
namespace {

using namespace water_sort;

std::string Save(const Progress& progress, const Board& opening)
{
    // StateForDiff inherits the constructors of Progress, but these don't include building it from
    // a Progress, so the counters are assigned into its base part and the level is added
    // separately.
    StateForDiff state;
    static_cast<Progress&>(state) = progress;
    state.currentLevel = {LevelOf(opening)};
    return SerializeState(state);
}

const SortGameInfo info{TheGame, "Bottle", "waterSort_Medium", Save, [] {}};
INSTANTIATE_TEST_SUITE_P(WaterSort, SortGame, testing::Values(info));

// A suite of its own, so that the tests below run with this game's description only.
struct WaterSortGame : SortGame {};
INSTANTIATE_TEST_SUITE_P(WaterSort, WaterSortGame, testing::Values(info));

TEST_P(WaterSortGame, WhatOneBottleLosesTheOtherGainsAndNothingStandsAboveTheLip)
{
    Begin(Saved(BoardOf("0111 1000 - - -", 2)));
    auto bottles = Game().object.FindAll<BottleController>();
    // The right end of each string is the top. 0 to 4 moves just two of the three 1s, as the extra
    // bottle has two segments open; 1 to 2 moves 000; 4 to 3 empties the extra bottle again. That
    // gives 01 1 000 11 -.
    TapQuickly({0, 4, 1, 2, 4, 3});
    int framesWithStream = 0;
    for (int frame = 0; frame < 240; ++frame) {
        app->RunFrame();
        float total = 0;
        for (auto* bottle : bottles) {
            auto& view = bottle->View();
            total += view.pose.fillAmount;
            framesWithStream += view.streamLength > 0;
            ASSERT_LT(view.pose.fillAmount, view.Shape().CapacityAt(view.pose.angle) + 0.01);
        }
        // The board holds eight segments. Checked in each frame, the sum shows at once when a loss
        // and its gain fall into different frames.
        ASSERT_NEAR(total, 8, 1e-4);
    }
    // Counted by bottle and frame, so two streams at the same time count twice.
    EXPECT_GT(framesWithStream, 60);
    EXPECT_EQ(State().board, BoardOf("01 1 000 11 -", 2));
    for (auto* bottle : bottles) {
        EXPECT_EQ(bottle->View().pose.fillAmount, bottle->pile->NumberOfColorsInBottle());
        EXPECT_EQ(bottle->View().pose.angle, 0);
    }
}

TEST_P(WaterSortGame, ABottleInTheOuterColumnsStaysOnTheScreenWhileItPours)
{
    Begin(Saved(BoardOf("0123 - 1230 2301 - 3012 -", 4)));
    Rect screen = canvas->WorldRect();
    TapQuickly({3, 4, 5, 6});
    for (int frame = 0; frame < 150; ++frame) {
        app->RunFrame();
        for (auto* bottle : Game().object.FindAll<BottleController>()) {
            auto& view = bottle->View();
            // The corners are those of the tilted glass, taken into world space; the box of an
            // upright bottle would miss a lip that swings outwards.
            for (Vec2 corner : view.Shape().Inside(view.pose.angle))
                ASSERT_TRUE(screen.Contains(view.object.ToWorld(corner).xy())) << bottle->ToString();
        }
    }
    EXPECT_EQ(State().moves.size(), 2u);
}

TEST_P(WaterSortGame, TheUnlockButtonShowsHowManySegmentsAreOpen)
{
    TokenManager::Instance().SetTokenCount(1);
    Begin(Saved(BoardOf("0111 1000 - - -", 2)));
    EXPECT_TRUE(IsSeen("Unlocked2"));
    TapOn("Unlock");
    TapOn("Yes");
    EXPECT_TRUE(IsSeen("Unlocked3"));
    EXPECT_FALSE(IsSeen("Unlocked2"));

    // The extra bottle is the last of the board, so its controller is expected last. The purchase
    // above opened one segment; SetUnlocked opens all that remain.
    auto& extra = *Game().object.FindAll<BottleController>().back();
    extra.SetUnlocked();
    EXPECT_EQ(extra.View().pose.size, 4);
    EXPECT_FALSE(IsSeen("LockedSegments"));
}

TEST_P(WaterSortGame, AHiddenRunCanBeRevealedSegmentBySegment)
{
    Board opening = BoardOf("0112 2001 1220 - - -");
    opening[0].HideColors();
    Begin(Saved(opening));
    for (auto* bottle : Game().object.FindAll<BottleController>()) bottle->revealMultipleAtOnce = false;
    TapQuickly({0, 3});
    WaitForRest();
    // Without its 2 the bottle holds 011. Revealing one at a time uncovers only the upper 1, so
    // two stay hidden although the next has the same colour.
    EXPECT_EQ(State().board[0].numberOfColorsHidden, 2);
    TapOn("Undo");
    EXPECT_EQ(State().board, opening);
}

TEST_P(WaterSortGame, AQuestionMarkFadesOutAndComesBackWithAnUndo)
{
    Board opening = BoardOf("0112 2001 1220 - - -");
    opening[0].HideColors();
    Begin(Saved(opening));
    // Segments count from the bottom: index 2 is the one that comes to the top when the 2 above it
    // leaves.
    auto& cover = Game().object.Find<BottleController>()->View().segments[2].hideElement;
    TapQuickly({0, 3});
    // Stops at the first frame in which the fade has begun; a cover still above one half then
    // proves that it didn't vanish in one step. The limit of 300 ends the loop if no fade starts.
    for (int frame = 0; frame < 300 && cover.Opacity() == 1; ++frame) app->RunFrame();
    EXPECT_GT(cover.Opacity(), 0.5);
    app->RunFor(1);
    EXPECT_EQ(cover.Opacity(), 0);
    TapOn("Undo");
    app->RunFor(1);
    EXPECT_EQ(cover.Opacity(), 1);
}

TEST_P(WaterSortGame, AnotherPaletteColoursTheBoardAsItStands)
{
    Begin(Saved(BoardOf("0111 1000 - - -")));
    const BottleView& view = Game().object.Find<BottleController>()->View();
    TapQuickly({0, 2});
    app->RunFor(0.7);
    Game<WaterSortController>().SetUsePennickColors(true);
    // Segment 0 holds colour 0 and stays in the bottle, so it can be compared while the 1s above
    // it are still pouring.
    EXPECT_EQ(view.segments[0].color.light, allColorsPennick[0].light);
    EXPECT_NE(view.pose.angle, 0);
    WaitForRest();
    EXPECT_EQ(State().board, BoardOf("0 1000 111 - -"));
}

TEST_P(WaterSortGame, AReusedBottleStandsUprightInItsPlace)
{
    Begin(Saved(BoardOf("0111 1000 - - -")));
    TapQuickly({0, 2});
    app->RunFor(0.7);
    const BottleView& view = Game().object.Find<BottleController>()->View();
    // The tilt proves that the pour is still under way; the Undo tapped now has no effect, and the
    // move stays counted.
    ASSERT_NE(view.pose.angle, 0);
    TapOn("Undo");
    EXPECT_EQ(State().moves.size(), 1u);
    EXPECT_TRUE(Game<SortController>().undoButton->IsResting());  // as it looks
    Game<SortController>().Restart();
    app->RunFor(1);
    // The view reference from before the restart is read again, so the bottle must be reset and
    // not replaced: full, upright, at its own place and without a stream.
    EXPECT_EQ(view.pose, (BottleView::Pose{4, 4, 0}));
    EXPECT_EQ(view.object.At(), Vec3());
    EXPECT_EQ(view.streamLength, 0);
}

TEST_P(WaterSortGame, ACoverFadesAfterASecondAndAPlateStaysUntilItsLastSegmentOpens)
{
    Begin("");
    auto& lock = canvas->Add("Lock").With<BottleLock>();
    auto shownAfter = [&](double seconds) {
        app->RunFor(seconds);
        std::string names;
        for (auto* part : lock.object.FindAll<Group>(SceneObject::Inactive::Skipped))
            names += part->object.name + " ";
        return names;
    };
    // The second round shows that a lock which has faded out completely can be shown again.
    for (int use = 0; use < 2; ++use) {
        lock.Show(0, false);
        EXPECT_EQ(shownAfter(0.1), "LockedCover CoverLockIcon ");
        lock.PlayUnlock(4);
        EXPECT_EQ(shownAfter(1.8), "LockedCover ");
        EXPECT_EQ(shownAfter(0.4), "");
    }
    lock.Show(0, true);
    lock.PlayUnlock(1);
    EXPECT_EQ(shownAfter(0.1), "LockedSegments SegmentsLockIcon UnlockFlash ");
    EXPECT_EQ(shownAfter(1), "LockedSegments ");
    lock.PlayUnlock(4);
    EXPECT_EQ(shownAfter(1), "");
}

TEST_P(WaterSortGame, ABottleForShowMeasuresItsLiquidFromTheOriginAndNeverOverflows)
{
    Begin("");
    auto& bottle = canvas->Add("Show");
    auto& view = bottle.With<BottleView>();
    auto& behavior = bottle.With<BottleUIBehavior>(bottle, view);
    behavior.originDistance = Glass::segmentHeight * bottle.World().Scale().y;
    behavior.liquidScale = 2;
    // The origin lies one segment below the bottle, so the fill is amount * 2 - 1: 1.5 gives 2, 9
    // gives 17 and is held at 4, 0 gives -1 and is held at 0.
    for (auto [amount, shown] : {std::pair(1.5f, 2), {9.f, 4}, {0.f, 0}}) {
        behavior.liquidAmount = amount;
        app->RunFor(0.1);
        EXPECT_NEAR(view.pose.fillAmount, shown, 0.01);
    }
}

TEST(Glass, LiquidReachesTheLipAtTheAngleThatGeometryGives)
{
    // A full bottle's air is a triangle at the lip; 102 wide, with the area of what the liquid leaves free.
    Glass glass(4);
    float air = AreaOf(glass.Inside(0)) - 4 * 102 * 104;
    // A triangle of width 102 has the height 2 * air / 102; divided by the width again, that is
    // the tangent of the tilt.
    EXPECT_NEAR(glass.AngleFor(4), std::atan(2 * air / (102 * 102)) * 180 / pi, 0.05);
    EXPECT_NEAR(glass.AngleFor(0), 90, 0.05);
    // Tilted either way by the angle for its amount, the liquid must stand level with the lip.
    for (float amount : {0.5f, 1.f, 2.f, 3.f})
        for (float side : {-1, 1})
            EXPECT_NEAR(glass.LevelOf(amount, side * glass.AngleFor(amount)), glass.Height(), 0.1);
}

}  // namespace
}  // namespace lumidor::sorting
