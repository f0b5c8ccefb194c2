// Shots from set positions, in the real scene with its physics.
#include "games/arcade/disc_soccer/game.h"

#include "gameframework/tests/host_test.h"
#include "games/arcade/disc_soccer/controller.h"

namespace lumidor::disc_soccer {
namespace {

// The constructor leaves a two-player match with red to shoot, so each test can count turns and
// goals from there.
struct SoccerGame : HostTest {
    SoccerGame()
    {
        GameCatalog::Add(TheGame());
        Start("82_DISCSOCCER");
        Match().isVsComputer = false;
        app->RunFor(1);
        Match().DeserializePositions(Match().SerializePositions());  // in case the computer was to begin
        // When blue begins, it spends its turn here: a pull of 1.3 to the right sends the disc
        // left, away from the ball at x = 4, and the turn passes to red.
        if (!Says("RED to shoot")) Shoot(*Match().players[discsOfEach], {0, 2}, {4, 0}, {1.3f, 0});
    }
    SoccerController& Match() { return Game<SoccerController>(); }
    SoccerPlayer& Red() { return *Match().players[0]; }
    bool Says(const std::string& start) { return Match().DescribeState().starts_with(start); }

    // All other discs stand along the sides.
    void Flick(SoccerPlayer& disc, Vec2 from, Vec2 ball, Vec2 pull)
    {
        // The first discsOfEach entries are red and go to x = -6, the rest are blue and go to x =
        // 6; on both sides y starts at -4 and rises by 2.
        for (int i = 0; auto& each : Match().players) {
            each->object.SetPosition({i < discsOfEach ? -6.f : 6.f, float(i % discsOfEach) * 2 - 4});
            ++i;
        }
        // This has to follow the loop, which has moved the shooting disc aside too.
        disc.object.SetPosition(from);
        Match().ball->object.SetPosition(ball);
        Input::Press(0, Match().mainCamera->WorldToScreen(from));
        app->RunFor(0.1);
        // The pull is given in pitch units and added to the disc's place; the screen point is
        // worked out afresh, in case the view has changed since the press.
        Input::Move(0, Match().mainCamera->WorldToScreen(from + pull));
        app->RunFor(0.1);
        Input::Lift(0);
        app->RunFor(0.1);
    }
    // Waits for the next turn, at most 100 times 0.1 = 10 seconds. Running out of time is no
    // failure here; it shows in what the caller expects next.
    void Shoot(SoccerPlayer& disc, Vec2 from, Vec2 ball, Vec2 pull)
    {
        Flick(disc, from, ball, pull);
        for (int i = 0; i < 100 && !Match().canTap(); ++i) app->RunFor(0.1);
    }
};

TEST_F(SoccerGame, GoalsAndOwnGoalsCountForTheRightSideAndTheOtherOneKicksOff)
{
    auto& blue = *Match().players[discsOfEach];
    // A disc flies against its pull: pulled up by 4, it drives the ball down into the bottom goal,
    // red's own. Blue gets the point, and red, who let it in, shoots next.
    Shoot(Red(), {0, -4}, {0, -7}, {0, 4});
    EXPECT_TRUE(Says("RED to shoot, 0 : 1"));
    Shoot(Red(), {0, 4}, {0, 7}, {0, -4});
    EXPECT_TRUE(Says("BLUE to shoot, 1 : 1"));
    EXPECT_LT(Match().ball->position().Length(), 0.01f);
    EXPECT_LT(Distance(Red().position(), Red().initialPosition), 0.01f);
    // The same from the other side: blue shoots into the top goal, its own, so red leads 2 : 1 and
    // blue shoots again.
    Shoot(blue, {0, 4}, {0, 7}, {0, -4});
    EXPECT_TRUE(Says("BLUE to shoot, 2 : 1"));
    EXPECT_FALSE(Match().gameWon());
    // Red's third goal ends the match, so a fixed second is run rather than waiting for another
    // turn as Shoot does.
    Flick(blue, {0, 4}, {0, 7}, {0, -4});
    app->RunFor(1);
    EXPECT_TRUE(Match().gameWon());
    EXPECT_EQ(Match().GetPlayerScore(Player::RED), 3);
}

TEST_F(SoccerGame, AShortPullShootsNothingAndADiscInAGoalIsCarriedOut)
{
    Shoot(Red(), {0, 0}, {3, 3}, {0, -1});
    EXPECT_TRUE(Says("RED to shoot, 0 : 0, pieces rest"));
    // The disc starts 0.3 beyond the pitch's half length. A pull of 1 was too short to count, but
    // 1.2 is enough, so this spends red's turn.
    Shoot(Red(), {-1, halfPitch.y + 0.3f}, {3, 3}, {-1.2f, 0});
    EXPECT_TRUE(Says("BLUE to shoot, 0 : 0"));
    EXPECT_TRUE(Match().goalTop->Area().Contains(Red().position()));
    auto& blue = *Match().players[discsOfEach];
    Shoot(blue, {-1, -halfPitch.y - 0.3f}, {3, 3}, {-1.2f, 0});
    EXPECT_TRUE(Match().goalBottom->Area().Contains(blue.position()));
}

TEST_F(SoccerGame, AShotStandsStillUnderAQuestionAndThenGoesOn)
{
    // Flick rather than Shoot, since the disc has to be still under way when the question comes
    // up; the ball at {3, 3} is out of its path.
    Flick(Red(), {0, -5}, {3, 3}, {0, -2.5f});
    Match().Block(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    app->RunFor(0.1);
    Vec2 held = Red().position();
    app->RunFor(2);
    EXPECT_EQ(Red().position(), held);
    Match().Unblock(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    app->RunFor(0.5);
    // The disc must have kept its speed while held: it covers more than 2 units in the next half
    // second.
    EXPECT_GT(Red().position().y, held.y + 2);
}

TEST_F(SoccerGame, AShotEndsTheSameAtEveryFrameRate)
{
    std::string start = Match().SerializePositions();
    auto endOfAShot = [&](int frameRate) {
        Match().DeserializePositions(start);
        Flick(Red(), {-2, -6}, {0.2f, -1}, {-1.5f, -3});
        // Eight seconds of play at whichever rate: 240 frames at 30 a second, 960 at 120.
        for (int frame = 0; frame < 8 * frameRate; ++frame) app->RunFrame(1.0 / frameRate);
        EXPECT_TRUE(Says("BLUE to shoot, 0 : 0, pieces rest"));
        return std::pair{Red().position(), Match().ball->position()};
    };
    auto [disc, ball] = endOfAShot(60);
    // Proves that the disc hit the ball; otherwise the comparison below would hold for a ball that
    // never moved.
    EXPECT_GT(Distance(ball, {0.2f, -1}), 2);
    for (int frameRate : {30, 120}) {
        auto end = endOfAShot(frameRate);
        EXPECT_LT(Distance(end.first, disc) + Distance(end.second, ball), 0.02f) << frameRate;
    }
}

TEST_F(SoccerGame, PositionsComeBackWithTheSideToShoot)
{
    std::string saved = Match().SerializePositions(), before = Match().DescribeState();
    // Spends red's turn, so the present state differs from the saved one before it is brought
    // back.
    Shoot(Red(), {0, 0}, {3, 3}, {0, -2});
    EXPECT_TRUE(Match().DeserializePositions(saved));
    EXPECT_EQ(Match().DescribeState(), before);
}

}  // namespace
}  // namespace lumidor::disc_soccer
