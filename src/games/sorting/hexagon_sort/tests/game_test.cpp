/*
 * Plays the whole game through taps, drags and keys, and compares the round with what the tiles
 * and the score show. Each test saves a prepared round, starts the game and continues from that
 * save, so saving and loading take part too. The round runs ahead of the animations: some tests
 * act while a chain is still being shown, and `ExpectBoard` waits before it compares.
 */
#include "games/sorting/hexagon_sort/game.h"

#include "collections/list_extensions.h"
#include "foundation/save/state_loader.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/token_manager.h"
#include "games/sorting/hexagon_sort/controller.h"
#include "games/sorting/hexagon_sort/saved_game.h"
#include "games/sorting/shared/tests/errors.h"
#include "models/popups/popup_manager.h"

namespace lumidor::hexagon_sort {
namespace {

using namespace HexagonSortLoader;

struct HexagonGame : HostTest {
    sorting::Errors errors;

    // The hand is written like a row of the board, each cell becoming a slot. The save must exist
    // before the start, or there would be nothing to continue.
    void Begin(const Grid& grid, std::string_view hand, int tokens = 0)
    {
        Round round{.grid = grid, .hand = {}, .hasStartedToPlay = true};
        for (auto [slot, x, y] : CreateGrid({hand})) round.hand.push_back(slot.Stack);
        StateLoader("hexagonSort_Medium").SaveState([&] { return SerializeState(round); }, false);
        TokenManager::Instance().SetTokenCount(tokens);
        GameCatalog::Add(TheGame());
        Start("119_HEXAGONSORT");
        app->RunFor(1);
        TapOn("Continue");
        app->RunFor(0.6);
    }
    HexagonSortController& Controller() { return Game<HexagonSortController>(); }
    const Round& State() { return Controller().State(); }

    // The stack floats above the finger and moves a quarter further.
    void Carry(const std::string& from, const std::string& to, float below = 0)
    {
        Vec2 start = PointToPress(from), floating{0, -unit * Controller().boardView->Zoom()};
        Vec2 aim = PointToDragTo(to) + Vec2{0, below};
        // Solves for the finger's path. With a zoom of 1 and a target 500 pixels straight below,
        // the finger moves (500 + 176) / 1.25 = 540.8 pixels.
        gestures::Drag({start, start + (aim - floating - start) / 1.25f});
        // Kept short so that a test can still act while the chain is running.
        app->RunFor(0.1);
    }
    // Presses and moves but never lets go; the test decides how the touch ends. The frames between
    // let the game see the press before the move.
    void Hold(const std::string& from, const std::string& to)
    {
        Vec2 start = CanvasToScreen(PointToPress(from)), end = CanvasToScreen(PointToDragTo(to));
        end = Controller().FingerFor(start, end);
        Input::Press(0, start);
        app->RunFrame();
        Input::Move(0, end);
        app->RunFrame();
    }
    void ExpectBoard(const Grid& grid)
    {
        // The round itself is done at once or within the chain; the wait lets the tiles and the
        // shown score catch up.
        app->RunFor(5);
        EXPECT_EQ(State().grid, grid) << State().ToString();
        for (Vec2i cell : AllCoords(grid))
            EXPECT_EQ(Controller().boardView->Tile(cell).pieces, grid.Get(cell).Stack);
        EXPECT_EQ(Controller().GetScore(), State().score);
    }
};

TEST_F(HexagonGame, TheDevelopersKeysBuildAndTurnABoardWhichStaysOnTheScreen)
{
    Begin(CreateGridVerySmall(), "0 1 2");
    Controller().useDebugInputs = true;
    // The key stays down for a frame so that the game sees it, and the second afterwards leaves
    // time for the turn.
    auto press = [this](char key) {
        Input::LetterDown(key);
        app->RunFrame();
        Input::LetterUp(key);
        app->RunFor(1);
    };
    for (auto [key, grid] :
         {std::pair{'a', CreateGridEasy()}, {'s', CreateGridMedium()}, {'d', CreateGridHard()}}) {
        press(key);
        press('e');
        ASSERT_EQ(State().grid, grid);
        BoardView& view = *Controller().boardView;
        // The turn is 60 after each new board, so turns don't add up from one board to the next.
        EXPECT_NEAR(view.View().turn, 60, 0.01);
        // Half a unit is added to the tile's centre so that the edge of its hexagon is measured.
        for (auto* tile : view.object.FindAll<HexagonSortTile>())
            EXPECT_LT((std::abs(tile->object.At().x) + 0.5f * unit) * view.Zoom(), 540) << tile->ToString();
    }
}

TEST_F(HexagonGame, DropsDuringAChainJoinItAndALockOpens)
{
    Begin(CreateGrid({"100000 . . . #10"}), "00000 22 33");
    Carry("Hand-0", "Tile0x0");  // taken: the stack goes back
    Carry("Hand-0", "Tile1x0");
    // The five pieces on the first cell join the five dropped ones, and while that is shown the
    // next stack already lands.
    ASSERT_TRUE(Controller().IsProcessingPlay());
    Carry("Hand-1", "Tile3x0");
    ExpectBoard(CreateGrid({"1 . . 22 ."}));
    EXPECT_EQ(State().score, 10);
    // Five flew and ten vanished, but only a few at a time.
    auto pieces = Controller().boardView->object.FindAll<LoosePiece>();
    EXPECT_THAT(pieces.size(), testing::AllOf(testing::Ge(1u), testing::Le(4u)));
    for (auto* piece : pieces) EXPECT_FALSE(piece->IsActive());
    // The ten points have opened the lock, so its cell takes a stack. As this was the last one in
    // hand, a new hand must follow.
    Carry("Hand-2", "Tile4x0");
    ExpectBoard(CreateGrid({"1 . . 22 33"}));
    EXPECT_FALSE(State().IsHandEmpty());
}

// The dropped 0 goes left and makes 10, then the uncovered 1s gather the nine on the right and
// make 14. The round scores 24 in one step and opens its lock at once, but the tile has to stay
// shut while the shown score is below 12.
TEST_F(HexagonGame, ALockWaitsUntilTheScoreOnTheScreenReachesIt)
{
    Begin(CreateGrid({"000000000 . 111111111 #12"}), "111110 22 33");
    Carry("Hand-0", "Tile1x0");  // 10 and 14 pieces leave together
    HexagonSortTile& lock = Controller().boardView->Tile({3, 0});
    for (; Controller().IsProcessingPlay(); app->RunFrame())
        ASSERT_EQ(lock.IsFree(), Controller().GetScore() >= lock.AmountToUnlock);
    EXPECT_TRUE(lock.IsFree());
}

// The first string is the upper row, so Tile0x1 holds "11" and Tile0x0 below it is free. Let go
// right on the taken cell, the stack goes back; 40 pixels lower it lands.
TEST_F(HexagonGame, AStackLetGoLowOnATakenCellLandsOnTheFreeOneBelow)
{
    Begin(CreateGrid({"11 .", ". ."}), "00 22 33");
    Carry("Hand-0", "Tile0x1");
    ExpectBoard(CreateGrid({"11 .", ". ."}));
    Carry("Hand-0", "Tile0x1", 40);
    ExpectBoard(CreateGrid({"11 .", "00 ."}));
}

TEST_F(HexagonGame, ATurnedBoardSnapsAndIsStillPlayed)
{
    Begin(CreateGrid({". . .", ". . .", "11 . ."}), "00 22 33");
    Vec2 pivot = ScreenToCanvas(Camera::Main()->WorldToScreen(Controller().boardView->object.Position()));
    // The finger circles the board's middle by 100 degrees, which is nearer to 120 than to 60, so
    // the board comes to rest at 120.
    gestures::Drag(
        {pivot + Vec2{200, 0}, pivot + Vec2{200, 0}.Rotated(-50), pivot + Vec2{200, 0}.Rotated(-100)});
    app->RunFor(1);
    EXPECT_NEAR(Controller().boardView->View().turn, 120, 0.01);
    Carry("Hand-1", "Tile2x2");
    ExpectBoard(CreateGrid({". . 22", ". . .", "11 . ."}));
}

TEST_F(HexagonGame, ABannerPushesTheTableUpAndStacksStillLand)
{
    Begin(CreateGrid({". . .", ". . .", "11 . ."}), "00 22 33");
    host->LayOutForBanner(150);
    app->RunFor(1);
    EXPECT_LT(PointToPress("Refresh").y + 125, 1920 - 150);  // with its label
    Vec2 from = CanvasToScreen(PointToPress("Hand-0")), to = CanvasToScreen(PointToDragTo("Tile2x2"));
    // `FingerFor` works in screen points and the gesture in canvas points, hence the conversions
    // both ways.
    gestures::Drag({ScreenToCanvas(from), ScreenToCanvas(Controller().FingerFor(from, to))});
    ExpectBoard(CreateGrid({". . 00", ". . .", "11 . ."}));
}

// The system may take a touch away without a release. The stack then lands where it hovers, as if
// let go.
TEST_F(HexagonGame, AStackAlsoLandsWhenItsTouchIsCutShort)
{
    Begin(CreateGrid({". . .", ". . .", "11 . ."}), "00 22 33");
    Hold("Hand-0", "Tile2x2");
    Input::CancelAll();
    ExpectBoard(CreateGrid({". . 00", ". . .", "11 . ."}));
}

TEST_F(HexagonGame, AHeldStackGoesBackWhenTheGameIsLeft)
{
    Grid grid = CreateGrid({". . .", ". . .", "11 . ."});
    Begin(grid, "00 22 33");
    Hold("Hand-0", "Tile2x2");
    // Closing comes while the finger is still down, so the held stack must neither land nor get
    // lost.
    Controller().OnClosingGame();
    ExpectBoard(grid);  // as it was saved
}

TEST_F(HexagonGame, EachPowerIsFreeOnceAndCostsOnlyWhenUsed)
{
    Begin(CreateGrid({"00000 . 11 22 00000 $"}), "3 4 5", 2);
    TapOn("Hammer");
    TapOn("ClosePower");
    EXPECT_TRUE(State().hasFreeHammer);
    TapOn("Hammer");
    // The first press of the back key leaves the hammer, the second finds nothing to close.
    // Neither uses up the free hammer.
    EXPECT_TRUE(Game().OnBackKey());
    EXPECT_FALSE(Game().OnBackKey());
    EXPECT_TRUE(State().hasFreeHammer);
    TapOn("Hammer");
    TapOn("Tile2x0");
    TapOn("Tile3x0");  // too late: the hammer is already falling
    app->RunFor(1);
    TapOn("Grab");
    // The grabbed five join the five on the first cell and leave as ten, yet the score stays 0.
    Carry("Tile4x0", "Tile1x0");
    ExpectBoard(CreateGrid({". . . 22 . $"}));
    TapOn("Refresh");
    // The count of hands is still 0 because a refresh doesn't add to it, and both tokens remain
    // since each power was free.
    EXPECT_EQ(std::tuple(State().score, State().handCount, TokenManager::Instance().TokenCount()),
              std::tuple(0, 0, 2));
    EXPECT_FALSE(State().hasFreeHammer || State().hasFreeGrab || State().hasFreeRefresh);

    // With the free refresh gone, this one takes a token and the lock takes the other.
    TapOn("Refresh");
    TapOn("Tile5x0");
    ExpectBoard(CreateGrid({". . . 22 . ."}));
    EXPECT_EQ(TokenManager::Instance().TokenCount(), 0);
}

TEST_F(HexagonGame, ALockTappedDuringAChainOpensAtOnceForATokenAndOtherwiseAfterIt)
{
    PopupManager::Instance().Initialize();
    Begin(CreateGrid({"00000 . $ $"}), "00000 22 33", 1);
    Carry("Hand-0", "Tile1x0");
    // The only token pays for the first lock, which opens in the round at once. The second lock
    // finds none left and stays shut until the chain is over.
    TapOn("Tile2x0");
    TapOn("Tile3x0");
    ASSERT_TRUE(Controller().IsProcessingPlay());
    EXPECT_TRUE(State().grid.Get(2, 0).IsFree());
    EXPECT_EQ(TokenManager::Instance().TokenCount(), 0);
    EXPECT_FALSE(State().grid.Get(3, 0).IsFree());
    ExpectBoard(CreateGrid({". . . ."}));
}

TEST_F(HexagonGame, AnExtraLifeClearsTwoStacksAndWithoutOneTheGameEnds)
{
    Begin(CreateGrid({"0 1 ."}), "2 3 4", 1);
    // Fills the last cell with a colour that matches no neighbour, so there is no move left.
    Carry("Hand-0", "Tile2x0");
    app->RunFor(2.5);
    TapOn("SaveMe");
    app->RunFor(3);
    EXPECT_EQ(State().GetFilledStacks().size(), 1u);
    for (const char* slot : {"Hand-1", "Hand-2"}) {
        // Which two stacks were cleared isn't fixed, so the free cell is looked up anew for each
        // drop.
        int x = IndexOf(AllCoords(State().grid), [&](Vec2i cell) { return State().grid.Get(cell).IsFree(); });
        Carry(slot, Format("Tile{0}x0", x));
    }
    app->RunFor(4);
    TapOn("No, thanks");
    app->RunFor(2);
    EXPECT_TRUE(IsSeen("Play again"));
    // A finished game must leave no save behind to continue from.
    EXPECT_FALSE(StateLoader("hexagonSort_Medium").LoadState([](auto&) { return true; }));
}

}  // namespace
}  // namespace lumidor::hexagon_sort
