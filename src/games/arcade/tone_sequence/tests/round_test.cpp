/*
 * Checks how a round judges presses and releases by tile and time, how it damps repeats and speeds
 * up, and which difficulties draw two-tile steps.
 */
#include "games/arcade/tone_sequence/round.h"

#include <gtest/gtest.h>

namespace lumidor::tone_sequence {
namespace {

using enum Round::Answer;

TEST(ToneRound, TwoTilesMustComeTogether)
{
    Round held{.currentSequence = {{2}, {0, 3}}};
    EXPECT_EQ(held.Press(2, 0), Correct);
    EXPECT_EQ(held.Press(3, 1), Half);

    // Round(held) copies the half-done step, so each case starts from tile 3 pressed at 1. Tile 0
    // at 1.4 comes 0.4 later and completes it, while 1.6 is 0.6 later and too late.
    EXPECT_EQ(Round(held).Press(0, 1.4), AllCorrect);
    EXPECT_EQ(Round(held).Press(0, 1.6), TooLate);
    EXPECT_EQ(Round(held).Press(3, 1.1), Half);
    EXPECT_TRUE(Round(held).ReleaseIsWrong(3));
    EXPECT_EQ(held.Press(1, 1.1), Wrong);
    EXPECT_FALSE(held.ReleaseIsWrong(3)) << "one mistake counts once";
}

TEST(ToneRound, DampsRepeatsAndSpeedsUp)
{
    auto of = [](int steps) { return Round{.currentSequence = std::vector(steps, Round::Step{1})}; };
    EXPECT_NEAR(of(1).ChanceOfRedraw(1), 0.43, 1e-5);
    EXPECT_NEAR(of(3).ChanceOfRedraw(1), 0.57, 1e-5);
    EXPECT_EQ(of(3).ChanceOfRedraw(0), 0);
    EXPECT_FLOAT_EQ(of(2).SpeedMul(), 1);
    EXPECT_FLOAT_EQ(of(6).SpeedMul(), 1 / 1.05f);
    EXPECT_FLOAT_EQ(of(12).SpeedMul(), 1 / 1.15f);
}

TEST(ToneRound, OnlyHardHasStepsOfTwoDifferentTiles)
{
    Random random(1);
    for (auto [difficulty, expected] : {std::pair{Difficulty::Medium, 0}, {Difficulty::Hard, 400}}) {
        Round round{.settings = GetSettings(difficulty)};
        for (int i = 0; i < 1000; ++i) round.AddToSequence(random);
        auto isDual = [](auto& step) { return step.front() != step.back(); };
        // Hard allows 400 / 8 = 50 either way, so 350 to 450 duals pass; Medium allows 0 / 8 = 0,
        // so not one may occur.
        EXPECT_NEAR(std::ranges::count_if(round.currentSequence, isDual), expected, expected / 8);
    }
}

}  // namespace
}  // namespace lumidor::tone_sequence
