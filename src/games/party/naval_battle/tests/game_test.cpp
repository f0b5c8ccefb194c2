/*
 * Plays games through the host with taps, drags and frames, then checks the boards, the status
 * text and what is on screen. The fixture registers a game built from its own options and starts
 * it. Tests with two players pass a Ready screen first. Time moves only when a test runs the app,
 * so each wait has to outlast the animation before it.
 */
#include "games/party/naval_battle/game.h"

#include "gameframework/tests/host_test.h"
#include "games/party/naval_battle/controller.h"

namespace lumidor::naval_battle {
namespace {

struct NavalGame : HostTest {
    BattleshipOptions options = StandardOptions();

    // Up to where RED may place.
    void Begin(bool againstBot)
    {
        auto game = TheGame();
        // The scene is built from the fixture's options, so a test changes them before it calls
        // Begin.
        game.scene = [this](SceneObject& root) { BuildScene(root, options); };
        GameCatalog::Add(game);
        host->playingAgainstBot = againstBot;
        host->playersCount = againstBot ? 1 : 2;
        Start(game.info.id);
        app->RunFor(1.5);
        if (!againstBot) TapReady();
    }
    void TapReady()
    {
        TapOn("Ready");
        app->RunFor(0.5);
    }
    ControllerBattleship& Controller() { return Game<ControllerBattleship>(); }
    const BattleshipBoard& Red() { return Controller().BoardOf(Player::RED); }
    std::string Status()
    {
        // Keeps the first line. Without a line break, find gives npos and the whole text stays.
        std::string state = Controller().DescribeState();
        return state.substr(0, state.find('\n'));
    }
    void FireAtBlue(Vec2i cell)
    {
        // Letters stand for columns and numbers count rows from 1: cell (3, 2) is "BlueD3".
        TapOn(Format("Blue{0}{1}", std::string(1, char('A' + cell.x)), cell.y + 1));
        app->RunFor(0.7);
    }
    void ExpectShipsApart()
    {
        for (auto& a : Red().PlacedShips())
            for (auto& b : Red().PlacedShips())
                for (Vec2i cell : a.Cells())
                    for (Vec2i other : b.Cells())
                        ASSERT_TRUE(&a == &b || (a.ID() != b.ID() && Distance(Vec2(cell), Vec2(other)) > 1))
                            << Red().ToString();
    }
};

TEST_F(NavalGame, NoGestureLeavesShipsOverlapping)
{
    Begin(true);
    Random random(5);
    auto& pieces = *Controller().object.Find<FleetEditor>();
    // Rolls of 0 clear the board, 1 and 2 place the rest at random, and higher ones press a piece.
    // Of those, rolls below 12 also drag it, at times past the edge of the board.
    for (int i = 0; i < 400; ++i) {
        auto& piece = *GetRandomElement(pieces.Pieces(), random);
        int roll = random.Int(0, 20);
        if (roll == 0) {
            pieces.ClearPlacedShips();
        } else if (roll < 3) {
            pieces.StartRoutine(pieces.PlaceRemainingShipsAtRandom({}));
        } else {
            piece.OnPress();
            if (roll < 12) piece.OnHold({random.Float(-2, 10), random.Float(-2, 8)}, 1);
            // A roll divisible by 4 leaves the piece held, so later gestures meet a finger that
            // never let go.
            if (roll % 4 != 0) piece.OnRelease();
        }
        app->RunFrame();
        ExpectShipsApart();
        // The pieces and the board must agree on how many ships are placed, even in the middle of
        // a gesture.
        ASSERT_EQ(std::ranges::count_if(pieces.Pieces(), &FleetEditor::Piece::IsPlaced),
                  std::ssize(Red().PlacedShips()));
    }
}

TEST_F(NavalGame, ATapCallsTheNextShipToWhereItFits)
{
    options.placeByTap = true;
    Begin(true);
    TapOn("RedA1");
    TapOn("RedE7");
    // The top row comes first and digits are ship ids. Ship 1 covers D7 to G7, so the tapped E7 is
    // its second cell, not its anchor.
    EXPECT_EQ(Red().ToString(),
              "...1111..\n.........\n.........\n.........\n.........\n.........\n00000....");
}

TEST_F(NavalGame, ATimeOutStartsTheBattleEvenWhereTheLastShipsFindNoRoom)
{
    options.boards.BoardSize = {6, 6};
    options.timeToPlaceShips = 5;
    Begin(false);
    DragOn("Ship4", "RedC2");
    DragOn("Ship3", "RedC5");
    DragOn("Ship2", "RedE3");
    // One of the three drags found no room, so the time out has three ships left to place.
    ASSERT_EQ(Red().PlacedShips().size(), 2u);
    Input::Press(1, CanvasToScreen(PointToPress("Ship4")));  // and it is held to the end
    app->RunFor(5.5);
    EXPECT_TRUE(Red().HasWholeFleet());
    ExpectShipsApart();
    TapReady();
    // Nobody places a ship after this Ready, and 9 seconds are more than another 5 of placing, so
    // the battle must have begun by itself.
    app->RunFor(9);
    EXPECT_EQ(Status(), "RED fires, 0 : 0");
    EXPECT_TRUE(Controller().canTap());
}

TEST_F(NavalGame, NothingShowsWhereTheComputerPlaces)
{
    Begin(true);
    TapOn("Random");
    app->RunFor(0.5);
    TapOn("OK");
    auto& blue = *Controller().object.FindAll<BoardView>().back();
    auto colors = [&] {
        std::vector<Tint> tints;
        for (Vec2i cell : Red().AllCells())
            tints.push_back(blue.Cell(cell).object.Child("Tile")->Get<Graphic>()->tint);
        return tints;
    };
    auto before = colors();
    for (int frame = 0; !Controller().canTap(); ++frame) {
        // The limit makes a game that never reaches RED's turn fail instead of hanging.
        ASSERT_LT(frame, 1000);
        app->RunFrame();
        ASSERT_EQ(colors(), before);
        for (auto* piece : blue.object.FindAll<BattleshipPlacementShip>(SceneObject::Inactive::Skipped))
            ASSERT_FALSE(piece->IsPlaced());
    }
}

TEST_F(NavalGame, ATapCountsAsSoonAsTheSignStands)
{
    Begin(true);
    TapOn("Random");
    app->RunFor(0.5);
    TapOn("OK");
    for (int frame = 0; !IsSeen("Your turn!"); ++frame) {
        ASSERT_LT(frame, 1000);
        app->RunFrame();
    }
    app->RunFor(0.3);
    EXPECT_TRUE(Controller().canTap());
}

TEST_F(NavalGame, AHitKeepsTheTurnAndTheLastShipEndsTheGame)
{
    Begin(true);
    TapOn("Random");
    app->RunFor(0.5);
    TapOn("OK");
    app->RunFor(5);
    TapOn("RedA1");
    app->RunFor(1);
    EXPECT_TRUE(Red().IsFresh());

    int score = 0;
    // Walks over a copy, as the shots change the board's own ships.
    for (auto ship : std::vector(Controller().BoardOf(Player::BLUE).PlacedShips())) {
        EXPECT_EQ(Status(), Format("RED fires, {0} : 0", score));
        for (Vec2i cell : ship.Cells()) FireAtBlue(cell);
        // Each cell scores 1 and the sinking 3 more. The fleet has 17 cells and 5 ships, so the
        // end score is 17 + 15 = 32.
        score += ship.Size() + 3;
    }
    EXPECT_EQ(Status(), "RED has won, 32 : 0");
    app->RunFor(4);
    EXPECT_TRUE(IsSeen("Play again"));
}

}  // namespace
}  // namespace lumidor::naval_battle
