/*
 * Plays whole races of the hoop game through the app's frame loop and checks what the players
 * would notice. The fixture's Begin seeds the run, starts the game and waits until the race is
 * ready, so every test calls it first. The tests then advance time, tap the halves or award
 * points, and read balls, hoops and state from the controller.
 */
#include "games/arcade/hoop_race/game.h"

#include <set>

#include "gameframework/tests/host_test.h"
#include "games/arcade/hoop_race/controller.h"

namespace lumidor::hoop_race {
namespace {

struct HoopRaceGame : HostTest {
    void Begin(bool againstComputer)
    {
        // The seed is set before the game starts so that runs can be compared with each other. The
        // frame limit below ends the wait even if the race never gets ready.
        Random::SetRunSeed(3);
        GameCatalog::Add(TheGame());
        host->playingAgainstBot = againstComputer;
        host->difficulty = Difficulty::Medium;
        Start("52_HOOPRACE");
        for (int frame = 0; frame < 400 && !Race().inited; ++frame) app->RunFrame();
    }
    ControllerHoopFlyer& Race() { return Game<ControllerHoopFlyer>(); }
    Vec2 Ball(int playerId) { return Race().lanes[playerId]->ball->Position(); }
    void TestBody() override {}  // so that one test can run several races
};

TEST(HoopRaceComputer, FliesTheSameAtAnyFrameRate)
{
    // Each call builds and destroys its own fixture, so every frame rate starts from the same
    // seed.
    auto placesAtHoops = [](int frameRate) {
        std::vector<Vec2> places;
        HoopRaceGame game;
        game.Begin(true);
        game.Race().hoopsManager->OnHoopDespawned.Add([&](Hoop&) { places.push_back(game.Ball(1)); });
        // Ten seconds of game time at every rate: 300 frames at 30, 1200 at 120. The places are
        // then compared exactly, without tolerance.
        for (int frame = 0; frame < 10 * frameRate; ++frame) game.app->RunFrame(1.f / frameRate);
        return places;
    };
    auto places = placesAtHoops(60);
    EXPECT_GE(places.size(), 3u);
    for (int frameRate : {30, 120}) EXPECT_EQ(placesAtHoops(frameRate), places) << frameRate;
}

TEST_F(HoopRaceGame, AHoopFlownThroughIsNotMissedAsWell)
{
    Begin(true);
    // Hoops are told apart by their x alone.
    std::set<float> passed, missed;
    Race().lanes[1]->ball->onPassed.Add([&](Hoop& hoop) { passed.insert(hoop.Position().x); });
    Race().hoopsManager->OnHoopMissed.Add([&](Hoop& hoop) { missed.insert(hoop.Position().x); });
    app->RunFor(20);
    EXPECT_GE(passed.size(), 3u);
    for (float hoop : passed) EXPECT_FALSE(missed.contains(hoop)) << hoop;
}

TEST_F(HoopRaceGame, StandsStillUnderAQuestionAndThenGoesOn)
{
    Begin(true);
    app->RunFor(2);
    TapOn("RedHalf");
    Race().Block(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    app->RunFor(0.1);
    auto held = Race().DescribeState();
    float computerX = Ball(1).x;
    // A jump asked for while blocked must change nothing, so the state still equals the one held
    // before.
    Race().InputJump(0);
    app->RunFor(3);
    EXPECT_EQ(Race().DescribeState(), held);
    Race().Unblock(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    app->RunFor(1);
    EXPECT_GT(Ball(1).x, computerX + 1);
}

TEST_F(HoopRaceGame, RestingFingersKeepNobodyFromHopping)
{
    Begin(false);
    app->RunFor(2);
    // Both fingers stay down on the red half, and the tap on the blue half must still move the
    // blue ball.
    for (int finger : {1, 2}) Input::Press(finger, CanvasToScreen(PointToPress("RedHalf")));
    app->RunFor(0.5);
    TapOn("BlueHalf");
    EXPECT_GT(Ball(1).x, 1);
}

TEST_F(HoopRaceGame, EachPersonFliesTheirOwnBallAndTheTenthPointEndsTheRace)
{
    Begin(false);
    app->RunFor(2);
    TapOn("BlueHalf");
    EXPECT_GT(Ball(1).x, 1);
    EXPECT_NEAR(Ball(0).x, 0, 0.01f);

    int ends = 0;
    Race().OnGameEnd.Add([&] { ++ends; });
    // Nine points must not end the race; the tenth must end it exactly once.
    Race().AddPoint(1, 9);
    EXPECT_EQ(ends, 0);
    Race().AddPoint(1, 1);
    app->RunFor(2);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(IsSeen("Play again"));
}

}  // namespace
}  // namespace lumidor::hoop_race
