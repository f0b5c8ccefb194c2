// Flights, points and serves, without a scene.
#include <gtest/gtest.h>

#include "games/party/table_tennis/finger_track.h"
#include "games/party/table_tennis/tests/casual_player.h"

namespace lumidor::table_tennis {
namespace {

// Plays single steps at difficulty 0. A paddle without a grip is released: it stays where it is
// and its shot is cleared.
struct TableTennis : testing::Test {
    Match match;
    Random random{1};

    // RED's paddle meets the waiting ball with this swing. BLUE's stands far aside.
    void Serve(Vec3 swing)
    {
        // Servizio comes first because it places the ball, and RED's paddle is then put right
        // there, so that the first step is already a contact.
        match.pallina.Servizio(Player::RED);
        match.racchettaBlu.position.x = 30;
        match.racchettaRossa.position = match.pallina.position;
        ASSERT_TRUE(match.Step(Grip{match.pallina.position, swing}, {}, 0, random).contact);
    }

    BallEvents Step(std::optional<Grip> red = {}, std::optional<Grip> blue = {})
    {
        return match.Step(red, blue, 0, random);
    }
};

// The swing's z, clamped to -0.5 to 1, is the power; its direction gives the aim. {-3, 0, 4} is 5
// long, so it aims at -3 / 5 = -0.6 with full power, and lands at x = -0.6 * 8 = -4.8.
TEST_F(TableTennis, AHarderHitLandsSoonerDeeperAndWider)
{
    struct Case {
        Vec3 swing;
        float seconds, x, z;
    };
    for (auto c : {Case{{0, 0, 2}, 0.6f, 0, 8},
                   {{}, 0.8f, 0, 6},
                   {{0, 0, -2}, 0.9f, 0, 5},
                   {{1, 0, 0}, 0.8f, 5.6f, 6},
                   {{-3, 0, 4}, 0.6f, -4.8f, 8}}) {
        Serve(c.swing);
        // The step that finds the contact doesn't add to the count, so it is counted here: a
        // contact in the 30th step gives 0.6.
        float seconds = 0.02f;
        while (!Step().contact) seconds += 0.02f;
        // It meets the table a step or two before its centre would.
        EXPECT_NEAR(seconds, c.seconds - 0.02f, 0.021f);
        EXPECT_NEAR(match.pallina.position.x, c.x, 0.1f);
        EXPECT_NEAR(match.pallina.position.z, c.z, 0.25f);
    }
}

TEST_F(TableTennis, ABallThatIsNotReturnedScoresOnceForTheHitter)
{
    Serve({});
    std::optional<Player> point;
    while (!point) point = Step().point;
    EXPECT_EQ(point, Player::RED);
    // BLUE's paddle now chases the ball for another 200 steps, and neither a late hit nor a second
    // point may come of it.
    for (int i = 0; i < 200; ++i) {
        auto events = Step({}, Grip{match.pallina.position, {}});
        EXPECT_FALSE(events.contact || events.point);
    }
}

TEST_F(TableTennis, SpinCarriesABallOutAndAVolleyDoesNotCount)
{
    Serve({1, 0, 0});
    for (;;) {
        // RED keeps swinging sideways during the flight. Once released, as in the landing test
        // above, the same serve stays on the table at x = 5.6. BLUE reaches for the ball before it
        // has bounced, which must not give a contact.
        auto events = Step(Grip{{0, 0, -15}, {1, 0, 0}}, Grip{match.pallina.position, {}});
        EXPECT_FALSE(events.contact);
        if (!events.point) continue;
        EXPECT_EQ(events.point, Player::BLUE);
        break;
    }
}

TEST_F(TableTennis, TheServeChangesEveryTwoPointsAndTheComputerAlwaysPlaysItsOwn)
{
    match.racchettaBlu.CPU = true;
    match.pallina.Servizio(Player::RED);
    for (int played = 0; played < 200;) {
        // Points 0 and 1 are RED's to serve, 2 and 3 BLUE's, 4 and 5 RED's again.
        ASSERT_EQ(match.pallina.giocatoreCheServe, played / 2 % 2 == 0 ? Player::RED : Player::BLUE);
        for (int steps = 0;; ++steps) {
            ASSERT_LT(steps, 1000);
            // RED comes close only while a ball waits to be served, then steps far aside, so that
            // no rally goes on for long.
            Grip red{match.pallina.isServing ? Vec3{0, 0, -8} : Vec3{30, 0, -20}, {}};
            if (match.Step(red, {}, 0.1f, random).point) break;
        }
        match.pallina.Punto(++played);
    }
}

// Both random generators have fixed seeds, so the shares are the same in each run: more than 36 of
// 60 points against the weak computer, fewer than 24 against the strong one.
TEST_F(TableTennis, TheComputerWinsMorePointsFromEasyToHard)
{
    float easy = ShareWonAgainst(0.25f, 60), hard = ShareWonAgainst(0.875f, 60);
    EXPECT_GT(easy, 0.6f);
    EXPECT_LT(hard, 0.4f);
}

TEST(TableTennisFinger, ASwingIsTheSameAtAnyFrameRate)
{
    for (int rate : {30, 60, 120}) {
        FingerTrack track;
        for (int frame = 0; frame <= rate / 2; ++frame)
            track.Note(double(frame) / rate, Vec3{12, 0, 30} * (float(frame) / float(rate)));
        // Lies between two frames at each of the rates, for example between 14 / 30 and 15 / 30,
        // so the position has to be interpolated. The displacement is a sixtieth of the speed: 12
        // / 60 = 0.2 and 30 / 60 = 0.5.
        Grip grip = track.GripAt(0.48).value();
        EXPECT_LT(Distance(grip.position, Vec3{12, 0, 30} * 0.48f), 1e-4f) << rate;
        EXPECT_LT(Distance(grip.displacement, {0.2f, 0, 0.5f}), 1e-4f) << rate;
    }
}

}  // namespace
}  // namespace lumidor::table_tennis
