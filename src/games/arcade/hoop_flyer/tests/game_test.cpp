/*
 * Plays the whole game in a test host. Some tests report passes and hits straight to the
 * controller to check scores, shields and extra lives. Others let a simple pilot fly, and compare
 * flights of the same seed at several frame rates.
 */
#include "games/arcade/hoop_flyer/game.h"

#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/token_manager.h"
#include "games/arcade/hoop_flyer/controller.h"

namespace lumidor::hoop_flyer {
namespace {

struct HoopFlyerGame : HostTest {
    void Begin(Difficulty difficulty = Difficulty::Easy)
    {
        GameCatalog::Add(TheGame());
        // Set before the start, because the controller reads it in OnStart.
        host->difficulty = difficulty;
        Start("51_HOOPFLYER");
        app->RunFor(1);
    }
    HoopFlyerController& Flyer() { return Game<HoopFlyerController>(); }
    void Pass(bool isSwish, bool addShield = false)
    {
        // No ball flies through here: the hoop only lends its place and angle to the particles.
        Flyer().OnPointDone(*Flyer().rings[0], isSwish, addShield);
    }

    // A pilot who keeps above the next hoop, and hops once more when that hop will end in it.
    bool ShouldTap()
    {
        // If no hoop can be scored, the far place stays and the pilot does not tap.
        Vec2 hoop{1e9f, 0}, ball = Flyer().ball->Position();
        for (auto& ring : Flyer().rings)
            if (ring->CanScore() && ring->Position().x < hoop.x) hoop = ring->Position();
        // How far before the hoop the ball comes down to the hoop's height; below 0 it comes down
        // beyond. At equal height the root is the upward speed itself, and the fall takes twice
        // that speed over gravity. The max keeps the root real for a ball that cannot rise to the
        // hoop.
        auto shortBy = [&](Vec2 velocity) {
            constexpr float gravity = 9.81f * HoopFlyerBall::gravityScale;
            float root = std::sqrt(std::max(0.f, velocity.y * velocity.y + 2 * gravity * (ball.y - hoop.y)));
            return hoop.x - ball.x - velocity.x * (velocity.y + root) / gravity;
        };
        Vec2 velocity = Flyer().ball->Rigidbody().Velocity();
        // The present hop already reaches the hoop, so another would carry the ball past it.
        if (shortBy(velocity) < 0.3f) return false;
        // Tap when a new hop would end in the hoop, or when the ball gets too low and is not
        // rising fast.
        return shortBy(Flyer().ball->JumpVelocity()) < 0.1f || (ball.y < hoop.y + 0.3f && velocity.y < 3);
    }
    // The pilot looks 30 times a second, whatever the frame rate.
    void Fly(int seconds, int frameRate = 60)
    {
        // Starts a waiting flight; on later calls it is one more hop.
        Flyer().CheckInputs();
        for (int look = 0; look < 30 * seconds && !Flyer().IsGameOver(); ++look) {
            if (ShouldTap()) Flyer().CheckInputs();
            // The frame rate has to be a multiple of 30: 60 gives 2 frames to a look and 120 gives
            // 4.
            for (int frame = 0; frame < frameRate / 30; ++frame) app->RunFrame(1.f / frameRate);
        }
    }
    void TestBody() override {}  // so that one test can make several flights
};

TEST_F(HoopFlyerGame, TenSwishesScore65AndARimEndsTheCombo)
{
    Begin();
    for (int i = 0; i < 10; ++i) Pass(true);
    // The swishes give 2, 3 and so on up to 11, which makes 65. The touched rim then adds 1 and
    // the next swish 2.
    EXPECT_EQ(Flyer().GetScore(), 65);
    Pass(false);
    Pass(true);
    EXPECT_EQ(Flyer().GetScore(), 68);
}

TEST_F(HoopFlyerGame, APilotScoresWithSwishes)
{
    Begin();
    Fly(15);
    EXPECT_FALSE(Flyer().IsGameOver()) << Flyer().DescribeState();
    EXPECT_GE(Flyer().GetScore(), 14);
}

TEST(HoopFlyerFlight, IsTheSameAtAnyFrameRate)
{
    auto fly = [](int frameRate) {
        HoopFlyerGame game;
        // Before the start, as the course takes its own seed from the current generator in
        // OnStart.
        Random::SetRunSeed(3);
        game.Begin();
        game.Fly(10, frameRate);
        return std::pair(game.Flyer().GetScore(), game.Flyer().ball->Position());
    };
    auto [score, place] = fly(60);
    // Two flights that end at once would also agree, so this one has to get somewhere first.
    EXPECT_GT(score, 3);
    for (int frameRate : {30, 120}) {
        auto [otherScore, otherPlace] = fly(frameRate);
        EXPECT_EQ(otherScore, score) << frameRate;
        EXPECT_LT(Distance(otherPlace, place), 0.01f) << frameRate;
    }
}

// A new shield for each mistake carries the pilot to the moving hoops and the closing walls.
TEST(HoopFlyerFlight, IsTheSameAtAnyFrameRateAmongMovingHoops)
{
    auto fly = [](int frameRate) {
        HoopFlyerGame game;
        Random::SetRunSeed(3);
        game.Begin(Difficulty::Hard);
        std::vector<Vec2> places;  // of the ball and the moving hoops, once a second
        for (int second = 0; second < 30; ++second) {
            game.Flyer().ball->EnableShield(true);
            game.Fly(1, frameRate);
            places.push_back(game.Flyer().ball->Position());
            for (auto& ring : game.Flyer().rings)
                if (ring->object.Child("Path")->IsActive()) places.push_back(ring->Position());
        }
        return places;
    };
    auto places = fly(60);
    // The ball alone gives 30 places, so more than 33 means at least 4 of moving hoops.
    EXPECT_GT(places.size(), 33u) << "hardly a hoop has moved";
    for (int frameRate : {30, 120}) {
        auto others = fly(frameRate);
        // Has to stop the test, since the loop below reads both lists by the same index.
        ASSERT_EQ(others.size(), places.size()) << frameRate;
        for (std::size_t i = 0; i < places.size(); ++i)
            ASSERT_LT(Distance(others[i], places[i]), 0.002f) << frameRate << " at " << i;
    }
}

TEST_F(HoopFlyerGame, AnExtraLifeKeepsTheScoreButNotTheCombo)
{
    TokenManager::Instance().SetTokenCount(1);
    Begin();
    // 2 and 3 points, the 5 that must outlast the crash.
    for (int i = 0; i < 2; ++i) Pass(true);
    Flyer().OnWallLimitHit();
    // Longer than the 1.2 seconds before the question appears.
    app->RunFor(2.5);
    TapOn("Save Me");
    app->RunFor(2);
    EXPECT_THAT(Flyer().DescribeState(), testing::HasSubstr("waiting, score 5, combo 1"));
}

TEST_F(HoopFlyerGame, TheWallsCloseInStayAndOpenAgain)
{
    Begin();
    // Serves only for its curves, read at a count of 0. There the delay is 0.5 seconds, the
    // closing 2 and the stay 4, so 6 seconds fall into the stay. Each wall moves by 1.2, hence
    // twice the amount in the gap.
    Course course(DifficultyConfig(0), Random::Current());
    auto& arena = Flyer().arena->object;
    auto gap = [&] { return arena.FindObject("Roof")->At().y - arena.FindObject("Floor")->At().y; };
    float open = gap();
    Flyer().arena->StartShrinkWalls(course);
    app->RunFor(6);
    EXPECT_NEAR(gap(), open - 2 * course.Now(course.configs.ShrinkingWallsAmount), 1e-3);
    app->RunFor(3);
    EXPECT_NEAR(gap(), open, 1e-3);
}

TEST_F(HoopFlyerGame, AShieldSavesFromOneMistakeAndThoseRightAfterIt)
{
    Begin();
    Pass(false, true);
    // The hazard takes the shield, and the wall hit after it is survived only because the ball is
    // invincible for a while.
    Flyer().OnHoopHit(true, true);
    Flyer().OnWallLimitHit();
    EXPECT_FALSE(Flyer().IsGameOver());
    // Just past that time, with no shield left, the same wall hit ends the flight.
    app->RunFor(HoopFlyerBall::invincibleTime + 0.1);
    Flyer().OnWallLimitHit();
    EXPECT_TRUE(Flyer().IsGameOver());
}

TEST_F(HoopFlyerGame, StandsStillUnderAQuestionAndThenFliesOn)
{
    Begin();
    TapOn("Sky");
    Flyer().Block(LevelControllerExt::CanTapIndex::RestartPopupShowing);
    app->RunFor(0.1);
    Vec2 held = Flyer().ball->Position();
    app->RunFor(2);
    // Compared exactly, as not even a small drift is allowed while the game is held.
    EXPECT_EQ(Flyer().ball->Position(), held);
    Flyer().Unblock(LevelControllerExt::CanTapIndex::RestartPopupShowing);
    app->RunFor(0.3);
    EXPECT_GT(Flyer().ball->Position().x, held.x + 0.3f);
}

}  // namespace
}  // namespace lumidor::hoop_flyer
