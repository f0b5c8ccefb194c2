/*
 * Plugs ring sort into the shared SortGame tests through `info`, whose two functions write a saved
 * game and fix the variants, then adds tests of the bolts themselves. Several of these start from
 * a saved board, tap or undo while nuts are still moving, let the app run on, and compare the nuts
 * at rest with the board.
 */
#include "games/sorting/ring_sort/game.h"

#include "games/sorting/ring_sort/bolt_controller.h"
#include "games/sorting/ring_sort/saved_game.h"
#include "games/sorting/ring_sort/toolbox/example_scene.h"
#include "games/sorting/shared/tests/sort_game_test.h"
#include "platform/draw/screen.h"

namespace lumidor::sorting {
namespace {

using namespace ring_sort;

std::string Save(const Progress& progress, const Board& opening)
{
    StateForDiff state;
    static_cast<Progress&>(state) = progress;
    RingSortLevel& level = state.currentLevel;
    static_cast<LevelBase&>(level) = LevelOf(opening);
    // The extra bolt at the end is left out of both numbers, and the second counts on its being
    // empty. An opening of five piles, three of them empty, gives n = 4 and numEmpty = 2.
    level.n = int(opening.size()) - 1;
    level.numEmpty = int(std::ranges::count_if(opening, &Pile::IsEmpty)) - 1;
    return SerializeState(state);
}

void SetVariants()
{
    AbSettings set("118_RINGSORT_d_ab", "118_RINGSORT", Variants::experiments.ranges,
                   {.randomizeIfNothingSaved = false});
    set.OverrideValue(AbIndexes::UnlockAtBottom, 0);
}

const SortGameInfo info{TheGame, "Bolt", "ringSort_Medium", Save, SetVariants};
INSTANTIATE_TEST_SUITE_P(RingSort, SortGame, testing::Values(info));

struct RingSortGame : SortGame {
    std::vector<BoltController*> Bolts() { return Game().object.FindAll<BoltController>(); }
};
// An instantiation covers one fixture class, so RingSortGame needs its own even with the same
// `info`.
INSTANTIATE_TEST_SUITE_P(RingSort, RingSortGame, testing::Values(info));

TEST_P(RingSortGame, ANutTurnsAsItRisesAndUnwindsWhenPutBack)
{
    Begin(Saved(BoardOf("0101 1010 - - -")));
    Nut& nut = *Bolts()[0]->nuts.back();
    float yaw = nut.Yaw(), y = nut.object.At().y;
    TapQuickly({0});
    // A selection takes 0.25 seconds, so this catches the nut on its way up, where turn and height
    // must agree: at a share of 0.5 its yaw has to be 75 lower.
    app->RunFor(0.1);
    float share = (nut.object.At().y - y) / (Bolts()[0]->GetSelectedPoint().y - y);
    EXPECT_TRUE(share > 0.2f && share < 0.8f) << share;
    EXPECT_NEAR(nut.Yaw(), yaw - 150 * share, 0.1);
    TapQuickly({1});  // refused
    app->RunFor(0.5);
    EXPECT_NEAR(nut.Yaw(), yaw, 0.1);
    EXPECT_NEAR(nut.object.At().y, y, 0.1);
}

TEST_P(RingSortGame, BoltsFollowTheWindowInMidLevel)
{
    Begin(Saved(BoardOf("0101 1010 - - -")));
    auto first = [this] { return std::pair(Bolts()[0]->object.At(), Bolts()[0]->object.Scale()); };
    auto [at, scale] = first();
    Vec2 before = Screen::Size();
    Screen::Resize({before.y * 0.75f, before.y});
    EXPECT_GT(first().second.x, scale.x);
    EXPECT_LT(first().first.x, at.x);
    // Position and scale are then compared exactly, so they have to follow from the window size
    // alone, with nothing left over from the resize before.
    Screen::Resize(before);
    EXPECT_EQ(first(), std::pair(at, scale));
}

TEST_P(RingSortGame, AMoveTappedWhileTheNutsAreLaidOutLosesNone)
{
    Board opening = BoardOf("0101 1010 - - -");
    Begin(Saved(opening));
    Game<SortController>().Restart();
    // The test lets the app run only after these taps, so that the move falls into the laying out.
    TapQuickly({0, 2});
    app->RunFor(3);
    EXPECT_EQ(State().board, After(opening, {0, 2}));
    for (auto* bolt : Bolts()) {
        EXPECT_FALSE(bolt->IsBusy());
        for (auto& nut : bolt->nuts) EXPECT_TRUE(nut->object.IsActive());
    }
}

TEST_P(RingSortGame, BoltsPlayWithoutAController)
{
    Begin("");
    auto& scene = canvas->Add("Example").With<ExampleScene>();
    app->RunFor(18);
    EXPECT_EQ(Describe(scene.board, ""), "0: 3 _ _ _\n1: 1? 0 0 _\n2: 2 2 2 _\n3: 1 1 1 _\n4: 0 0 _ _\n");
    for (auto& bolt : scene.bolts) EXPECT_TRUE(bolt->CheckNutsMatchColors());
}

TEST_P(RingSortGame, HastyUndosLeaveEveryNutInItsPlace)
{
    Board opening = BoardOf("0112 2001 1220 - - -");
    for (auto& pile : opening) pile.HideColors();
    Begin(Saved(opening, {{0, 3}, {0, 4}, {1, 4}, {2, 0}, {2, 3}, {1, 0}}, 3));
    for (int i = 0; i < 40 && !State().moves.empty(); ++i) {
        Game<SortController>().OnUndoButtonTapped();
        // Shorter than timeToMove, 0.26 seconds, so that an undo starts while nuts of the one
        // before are still under way. The limit of 40 rounds ends the loop even if undos are
        // refused.
        app->RunFor(0.1);
    }
    app->RunFor(2);
    EXPECT_EQ(State().board, opening);
    for (auto* bolt : Bolts()) {
        EXPECT_TRUE(bolt->CheckNutsMatchColors() && !bolt->IsBusy());
        for (int slot = 0; auto& nut : bolt->nuts)
            EXPECT_LT(Distance(nut->object.At().xy(), bolt->GetNutPosition(slot++)), 0.1);
    }
}

}  // namespace
}  // namespace lumidor::sorting
