// What ring sort and water sort must both do in the running app. Each instantiates these tests once.
#pragma once
#include "foundation/save/state_loader.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/token_manager.h"
#include "games/sorting/shared/solvers/layered_solver.h"
#include "games/sorting/shared/sort_controller.h"
#include "games/sorting/shared/tests/boards.h"
#include "games/sorting/shared/tests/errors.h"
#include "models/minigame_settings.h"

namespace lumidor::sorting {

// What each game supplies to the shared tests. `vessel` is the start of its vessels' names, to
// which the index is added to find one on the screen, and `slot` is where its state is stored.
struct SortGameInfo {
    lumidor::Game (*game)();
    const char *vessel, *slot;
    // The saved text of a level with this opening position, and these moves made.
    std::string (*save)(const Progress& progress, const Board& opening);
    void (*setVariants)();
};

// Stores a state, starts the game on it, plays by taps and then looks at `State()`. A test that
// expects an error must take it from `errors`, or it fails at the end.
struct SortGame : HostTest, testing::WithParamInterface<SortGameInfo> {
    Errors errors;

    SortGame()
    {
        GameCatalog::Add(GetParam().game());
        GetParam().setVariants();
    }
    void Store(const std::string& text)
    {
        StateLoader(GetParam().slot).SaveState([&] { return text; }, false);
    }
    // Builds a state whose board, moves and opening agree. The 50 hints are more than any test
    // here uses up, and the open slots are read from the opening's last pile.
    static std::string Saved(const Board& opening, const std::vector<MoveInf>& moves = {}, int level = 0)
    {
        Progress progress;
        progress.level = level;
        progress.hints.numRemaining = 50;
        progress.board = opening;
        progress.unlockedLockedBottle = opening.back().numUnlockedSegments;
        // Really pours, so that each saved move has the amount and the revealed count that undo
        // relies on.
        for (auto [from, to] : moves)
            progress.moves.push_back(Pour(progress.board[from], progress.board[to]));
        return GetParam().save(progress, opening);
    }
    void Begin(const std::string& saved)
    {
        // The state must be in its slot before the start, as the game loads it then.
        Store(saved);
        Start(GetParam().game().info.id);
        app->RunFor(2);
    }
    const Progress& State() { return Game<SortController>().State(); }
    // Each within two frames of the one before.
    void TapQuickly(std::initializer_list<int> vessels)
    {
        for (int vessel : vessels) {
            // Press and lift each get a frame of their own, so that the game sees separate taps.
            // The point is looked up anew for each tap, since vessels move meanwhile.
            Input::Press(0, CanvasToScreen(PointToPress(GetParam().vessel + std::to_string(vessel))));
            app->RunFrame();
            Input::Lift(0);
            app->RunFrame();
        }
    }
    void WaitForRest()
    {
        // Waits until taps are accepted and no vessel is busy, but at most 20 seconds. Running out
        // of time is no failure here; the checks that follow have to notice it.
        for (int i = 0; i < 200 && (!Game().canTap() ||
                                    Game<SortController>().AnyBottleBusyOrStillUnhidingOrInstantiating());
             ++i)
            app->RunFor(0.1);
    }
    void Hint()
    {
        TapOn("Hint");
        WaitForRest();
    }
};

TEST_P(SortGame, TenQuickTapsAllTakeEffectInTheirOrder)
{
    Begin(Saved(BoardOf("0101 1010 - - -")));
    // Five pairs of source and destination. The first four give "010 1010 1", "01 1010 1 0", "01
    // 101 1 00" and "01 10 11 00"; the fifth would put a 1 on a 0.
    TapQuickly({0, 2, 0, 3, 1, 3, 1, 2, 0, 1});
    app->RunFor(8);
    // The last pour is refused: its colours differ by then.
    EXPECT_EQ(State().board, BoardOf("01 10 11 00 -"));
    // These four pours finish the level: the 1s gather in vessel 2 and go to vessel 1, the 0s
    // gather in vessel 0.
    TapQuickly({0, 2, 1, 0, 3, 0, 2, 1});
    app->RunFor(12.5);
    EXPECT_EQ(State().level, 1);
    EXPECT_TRUE(Game().canTap());
}

TEST_P(SortGame, ALevelLeftJustAfterItsLastMoveLeadsToTheNextAtOnce)
{
    Board opening = BoardOf("0001 1110 - - -");
    // The three moves give "0000 1111 - - -", so the state is loaded already solved. The game must
    // go on to level 18 by itself, with no moves made there.
    Begin(Saved(opening, {{0, 2}, {1, 0}, {2, 1}}, 17));
    EXPECT_EQ(std::pair(State().level, State().moves.size()), std::pair(18, std::size_t(0)));
    EXPECT_FALSE(IsSolved(State().board));
    EXPECT_TRUE(Game().canTap());
}

TEST_P(SortGame, UndoAndRestartHideTheColoursAgain)
{
    Board opening = BoardOf("0112 2001 1220 - - -");
    for (auto& pile : opening) pile.HideColors();
    Begin(Saved(opening, {}, 3));
    TapQuickly({0, 3, 0, 4});
    app->RunFor(4);
    // The 2 leaves and shows both 1s, then both 1s leave and show the 0. Such counts need a whole
    // run to be revealed at once, which `DoPour` allows only with `revealMultipleAtOnce`.
    EXPECT_EQ(State().moves, (std::vector<Move>{{0, 3, 1, 2}, {0, 4, 2, 1}}));
    TapOn("Undo");
    WaitForRest();
    EXPECT_EQ(State().board, After(opening, {0, 3}));
    TapOn("Restart");
    WaitForRest();
    EXPECT_EQ(State().board, opening);
    // Restart has a counter of its own and adds nothing to the single undos.
    EXPECT_EQ(std::pair(State().numUndos, State().numUndoAlls), std::pair(1, 1));
}

TEST_P(SortGame, ABoardLaidOutInMidPourUsesTheSameVesselsAndTheyAreAtRest)
{
    Board opening = BoardOf("0101 1010 - - -");
    Begin(Saved(opening));
    auto& holder = *Game<SortController>().vessels;
    std::vector<Ref<Component>> parts;
    // Remembers each component under the holder. The same number afterwards, with none of these
    // references empty, shows that the restart reused them all.
    for (auto* part : holder.FindAll<Component>()) parts.push_back(*part);
    TapQuickly({0, 2});
    app->RunFor(0.3);
    // Makes sure that the restart really falls into the pour; otherwise the test would prove
    // nothing.
    ASSERT_TRUE(Game<SortController>().AnyBottleBusyOrStillUnhidingOrInstantiating());
    Game<SortController>().Restart();
    app->RunFor(2);
    EXPECT_FALSE(Game<SortController>().AnyBottleBusyOrStillUnhidingOrInstantiating());
    EXPECT_EQ(holder.FindAll<Component>().size(), parts.size());
    EXPECT_TRUE(std::ranges::all_of(parts, [](auto& part) { return bool(part); }));
    // A vessel left marked as pouring or receiving would refuse this pour.
    TapQuickly({0, 3});
    WaitForRest();
    EXPECT_EQ(State().board, After(opening, {0, 3}));
}

TEST_P(SortGame, HintsAloneSolveALevelWithHiddenColoursAndAPartlyOpenVessel)
{
    Board opening = BoardOf("0112 2001 1220 - -", 2);
    for (auto& pile : opening) pile.HideColors();
    // The saved move has already put a 2 into the last vessel, which has two open slots, so the
    // hints must cope with it in use.
    Begin(Saved(opening, {{0, 4}}, 3));
    for (int i = 0; i < 20 && State().level == 3; ++i) Hint();
    EXPECT_EQ(State().level, 4);
}

TEST_P(SortGame, AHintGoesBackFromADeadPositionAndCostsOnlyOnce)
{
    // Leads to "2210 0011 210 2 -" with the last vessel locked. From there the hint must take back
    // both moves before it can advise one.
    Begin(Saved(BoardOf("2210 0012 2101 - -"), {{1, 3}, {2, 1}}));
    Hint();
    EXPECT_EQ(State().numUndos, 2);
    EXPECT_NE(PlainDepth(State().board), SolutionInf::noSolution);
    EXPECT_EQ(State().hints.numRemaining, 49);

    TapOn("Undo");
    WaitForRest();
    Hint();
    // Asked again after an undo, the hint plays its move once more, and the count stays at 49.
    EXPECT_EQ(State().moves.size(), 1u);
    EXPECT_EQ(State().hints.numRemaining, 49);
}

TEST_P(SortGame, UnlockingCostsATokenOnlyAfterAYes)
{
    TokenManager::Instance().SetTokenCount(2);
    Begin(Saved(BoardOf("0101 1010 - - -")));
    TapOn("Unlock");
    TapOn("No");
    EXPECT_EQ(State().unlockedLockedBottle, 0);
    TapOn("Unlock");
    TapOn("Yes");
    EXPECT_EQ(TokenManager::Instance().TokenCount(), 1);
    TapQuickly({0, 4});
    WaitForRest();
    // One token opens one slot, and the poured 1 fills it.
    EXPECT_EQ(State().board, BoardOf("010 1010 - - 1", 1));
    TapOn("Restart");
    // Restart takes back the pour but keeps the slot that was paid for.
    EXPECT_EQ(State().board, BoardOf("0101 1010 - - -", 1));
}

TEST_P(SortGame, ADamagedBoardKeepsTheLevelNumberAndTheHints)
{
    // The moves don't lead from this opening to the board.
    Progress progress;
    progress.level = 17;
    progress.hints.numRemaining = 9;
    progress.board = BoardOf("010 1010 1 - -");
    // There is no pile 31, so these moves can't be replayed. The level starts afresh from its
    // opening, while the level number and the 9 hints survive.
    progress.moves = {{0, 31, 1, 0}};
    Begin(GetParam().save(progress, BoardOf("0101 1010 - - -")));
    EXPECT_THAT(errors.Take(), testing::HasSubstr("dstBot null"));
    EXPECT_EQ(std::tuple(State().level, State().hints.numRemaining, State().moves.size()),
              std::tuple(17, 9, 0u));
    Hint();
    EXPECT_EQ(State().moves.size(), 1u);
}

TEST_P(SortGame, AProgressResetLeadsBackToTheFirstLevelAndIsSavedAtOnce)
{
    // Must be pending before the start, which is when it is applied. The stored state has level
    // 17, 50 hints, 2 open slots and a move, so each of the four values has to change.
    MinigameSettings::Instance().AddPendingProgressReset(GetParam().game().info.id, Difficulty::Medium);
    std::string before = Saved(BoardOf("0101 1010 - - -", 2), {{0, 2}}, 17);
    Begin(before);
    EXPECT_EQ(std::tuple(State().level, State().hints.numRemaining, State().unlockedLockedBottle,
                         State().moves.size()),
              std::tuple(0, 2, 0, 0u));
    // Accepts only a text other than the one stored before, so the reset must have reached the
    // slot without any move by the player.
    EXPECT_TRUE(StateLoader(GetParam().slot).LoadState([&](auto& text) { return text != before; }));
}

TEST_P(SortGame, AProgressResetInMidPourLeadsToAPlayableFirstLevel)
{
    Begin(Saved(BoardOf("0101 1010 - - -", 2), {{0, 2}}, 17));
    TapQuickly({1, 3});
    // Called while the pour just tapped is still under way. The hint afterwards takes one of the 2
    // hints that a reset gives and plays one move.
    Game<SortController>().ResetProgress();
    WaitForRest();
    Hint();
    EXPECT_EQ(std::tuple(State().level, State().hints.numRemaining, State().unlockedLockedBottle,
                         State().moves.size()),
              std::tuple(0, 1, 0, 1u));
}

TEST_P(SortGame, WithoutAnyLevelFileThereIsStillALevel)
{
    std::string id = GetParam().game().info.id;
    for (int i = 0; i < 35; ++i) {
        // Replaces the level files of both kinds with three bytes that hold no level. The game
        // must report this and still offer a board on which a hint can play.
        Resources::Provide(Format("{0}/levels_all_{1}", id, i), {1, 2, 3});
        Resources::Provide(Format("{0}/levels_{1}_medium", id, i), {1, 2, 3});
    }
    Begin("");
    Hint();
    EXPECT_EQ(State().moves.size(), 1u);
    EXPECT_THAT(errors.Take(), testing::HasSubstr("levels_all_0"));
}

// A level with this opening position, and with its best first move.
inline LevelBase LevelOf(const Board& opening)
{
    LevelBase level;
    SolutionInf best = SolverP(ToSolverState<StateP>(opening, true)).Solve2();
    // A level numbers its piles from the other end and leaves out the last one. With five piles,
    // pile 3 becomes 0 and pile 0 becomes 3.
    level.bestFirstMoveFrom = int(opening.size()) - 2 - best.bestFirstMoveFrom;
    level.bestFirstMoveTo = int(opening.size()) - 2 - best.bestFirstMoveTo;
    for (auto pile = opening.rbegin() + 1; pile != opening.rend(); ++pile)
        for (int slot = 3; slot >= 0; --slot)
            level.vals.push_back(
                std::uint8_t(slot < pile->NumberOfColorsInBottle() ? pile->bottleColorIds[slot] + 1 : 0));
    return level;
}

}  // namespace lumidor::sorting
