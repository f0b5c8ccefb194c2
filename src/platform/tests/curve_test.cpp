/*
 * Checks curves by themselves and then the two players that move scene objects along them or call
 * functions at set times. The curve tests compare values with ones worked out by hand. The player
 * tests share a fixture with an app and a clock set by hand, so RunFor moves a clip or a film on
 * by a known time and the outcome can be stated in numbers.
 */
#include "platform/motion/curve.h"

#include <gtest/gtest.h>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/motion/animator.h"
#include "platform/motion/timeline.h"

namespace lumidor {
namespace {

TEST(Curve, FollowsSlopesAndWeights)
{
    // Slopes of 0 and 2 make this the parabola t², hence 0.09 at 0.3. In the middle of `late` the
    // slope of -5 over a span of 2 takes 5 * 2 / 8 off the mean of 15, which gives 13.75.
    Curve square({{0, 0, 0, 0}, {1, 1, 2, 2}});
    Curve late({{2, 10, 0, -5}, {4, 20, 0, 0}});  // slopes count in units of time
    Curve pulse({{0, 0, 4.2f, 4.2f, 0, 0.1f, true},
                 {0.5f, 1, 0, 0, 0.333f, 0.333f, true},
                 {1, 0, -4.2f, -4.2f, 0.1f, 0, true}});
    // Handles at 0.5 of the span: x = 1.5 s (1 - s) + s³ and y = 3 s² - 2 s³, so s = 0.5 stands in the middle
    // and s = 0.25 at time 0.296875.
    Curve steep({{0, 0, 0, 0, 0, 0.5f, true}, {1, 1, 0, 0, 0.5f, 0, true}});
    struct Case {
        const Curve& curve;
        float time, value;
    };
    for (auto& [curve, time, value] : {
             Case{Curve::Linear(), 0.25f, 0.25f},
             {Curve::Linear(1, 5, 3, 1), 2, 3},
             {Curve::EaseInOut(), 0.25f, 0.15625f},
             {square, 0.3f, 0.09f},
             {square, -1, 0},
             {square, 7, 1},
             {late, 3, 15 - 5 * 2 / 8.f},
             {pulse, 0, 0},
             {pulse, 0.5f, 1},
             {pulse, 1, 0},
             {steep, 0.5f, 0.5f},
             {steep, 0.296875f, 0.15625f},
             {Curve::Through({{0, 0}, {1, 2}, {2, 4}}), 0.5f, 1},
             {Curve(), 1, 0},
         })
        EXPECT_NEAR(curve.At(time), value, 1e-5f) << time;
    EXPECT_NEAR(pulse.At(0.1f), 0.3125f, 1e-3f);
    EXPECT_NEAR(pulse.At(0.2f), pulse.At(0.8f), 1e-3f);
}

TEST(Curve, GoesOnBeyondItsKeys)
{
    Curve loop({{1, 0, 1, 1}, {3, 2, 1, 1}}, Curve::Beyond::Loop);
    Curve back = loop;
    back.beyond = Curve::Beyond::PingPong;
    // The keys span 2 units from time 1. Time 3.5 lies 0.5 into the second pass: the loop gives
    // 0.5, while the way back gives 2 - 0.5 = 1.5. Time 0.5 checks the same before the first key.
    for (auto [time, looped, returned] :
         {std::array{3.5f, 0.5f, 1.5f}, {0.5f, 1.5f, 0.5f}, {5.5f, 0.5f, 0.5f}}) {
        EXPECT_NEAR(loop.At(time), looped, 1e-5f) << time;
        EXPECT_NEAR(back.At(time), returned, 1e-5f) << time;
    }
}

// The clock is shared by the whole process, so the fixture hands it back to the machine after each
// test.
struct Motion : testing::Test {
    Motion() { Clock::SetByHand(); }
    ~Motion() override { Clock::FollowMachine(); }
    App app;
    SceneObject& thing = app.Scene().Add("Thing");
};

TEST_F(Motion, ClipsPlayFromTheirStartAndCountOn)
{
    auto& arm = thing.Add("Arm");
    auto turn = [](SceneObject& o, float v) { o.SetTurn(v); };
    Clip wave{.seconds = 2, .tracks = {{"Arm", turn, Curve::Linear(0, 0, 2, 90)}}};
    Clip nod = wave;
    nod.loops = true;
    auto& animator = thing.With<Animator>(std::map<std::string, Clip>{{"wave", wave}, {"nod", nod}});
    EXPECT_FALSE(animator.Play("jump"));
    ASSERT_TRUE(animator.Play("wave"));
    app.RunFor(1);
    EXPECT_NEAR(arm.Turn(), 45, 0.1f);
    app.RunFor(2);
    // Progress counts whole lengths and goes on past the end: 3 seconds of a clip of 2 are 1.5.
    // The arm stays at the last value of the curve.
    EXPECT_NEAR(animator.Progress(), 1.5f, 1e-3f);
    EXPECT_EQ(arm.Turn(), 90);
    arm.SetTurn(10);  // a clip that is over no longer holds what it moved
    app.RunFor(0.1);
    EXPECT_EQ(arm.Turn(), 10);

    animator.Play("nod");
    app.RunFor(3);
    EXPECT_NEAR(arm.Turn(), 45, 0.1f);
    animator.speed = 0;
    animator.SetProgress(0.2f);
    app.RunFor(1);
    // With a speed of 0 the clip stands still but still sets its pose: 0.2 of 2 seconds is 0.4
    // seconds, and 45 degrees a second make 18.
    EXPECT_NEAR(arm.Turn(), 18, 0.1f);
}

TEST_F(Motion, FilmsCallTheirSignalsOnceAndMayJump)
{
    std::vector<std::string> seen;
    float fade = -1;
    auto& player = thing.With<Timeline>();
    // The signals are not listed by time. The one at 1.9 jumps back to 0 before "second page" is
    // due, so "begin" is heard twice. The later SetTime(2) skips that jump, yet calls the signal
    // that stands exactly at 2.
    player.film = {.seconds = 3,
                   .markers = {{0, "one"}, {2, "two"}},
                   .signals = {{1.9, [&] { player.SetTime(0); }},
                               {0, [&] { seen.push_back("begin"); }},
                               {2, [&] { seen.push_back("second page"); }},
                               {3, [&] { seen.push_back("end"); }}},
                   .spans = {{0.5, 1, [&](float share) { fade = share; }}}};
    player.Play();
    app.RunFor(0.75);
    EXPECT_NEAR(fade, 0.5f, 0.05f);
    app.RunFor(0.75);
    EXPECT_EQ(fade, 1);
    app.RunFor(1);
    EXPECT_EQ(seen, (std::vector<std::string>{"begin", "begin"}));
    player.SetTime(2);
    app.RunFor(2);
    EXPECT_EQ(seen, (std::vector<std::string>{"begin", "begin", "second page", "end"}));
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(player.TimeAt(), 3);
}

}  // namespace
}  // namespace lumidor
