/*
 * Drives the course without a scene, with the test in the part of the walls. Long runs at fixed
 * seeds check that the rules hold for each plan and that the rarer features do turn up.
 */
#include "games/arcade/hoop_flyer/course.h"

#include <gtest/gtest.h>

#include <set>

namespace lumidor::hoop_flyer {
namespace {

using enum HoopPlan::Kind;

TEST(HoopCourse, BeginsWithAPlainHoopAndBringsEveryFeatureInTime)
{
    for (int difficulty : {0, 1, 2}) {
        Random random(difficulty);
        Course course(DifficultyConfig(difficulty), random);
        course.Start(10, false);
        auto last = course.Next(false);
        // The ball at 10 and 4 ahead of it, at middle height.
        EXPECT_EQ(last.at, Vec2(14, 0));
        EXPECT_EQ(last.kind, Plain);

        std::set<HoopPlan::Kind> kinds;
        int moving = 0, closings = 0;
        for (int i = 0; i < 500; ++i) {
            auto plan = course.Next(false);
            kinds.insert(plan.kind);
            // The smallest distance on the curves is 4.6.
            EXPECT_GT(plan.at.x, last.at.x + 4);
            if (plan.movement) {
                ++moving;
                EXPECT_EQ(plan.kind, Plain);
                EXPECT_LT(std::abs(plan.at.y + plan.movement->to.y), 3);
            }
            if (plan.closesWalls) {
                ++closings;
                // The hoop before counts too, as it is still on the field when the walls move. The
                // widest limit is Hard's, 2.7 - 1.2 = 1.5.
                for (auto& between : {last, plan})
                    EXPECT_TRUE(std::abs(between.at.y) <= 1.5f && !between.movement);
                // Without these two calls the limits would stay on, and no hoop would move after
                // the first closing.
                course.OnWallsOpening();
                course.OnWallsOpen();
            }
            last = plan;
        }
        EXPECT_EQ(kinds.size(), 4u);
        EXPECT_GT(moving, 0);
        EXPECT_GT(closings, 0);
    }
}

TEST(HoopCourse, OffersNoSecondShieldAndKeepsItsCountOverAnExtraLife)
{
    Random random(1);
    Course course(DifficultyConfig(0), random);
    course.Start(0, false);
    for (int i = 0; i < 200; ++i) EXPECT_NE(course.Next(true).kind, Shield);
    course.Start(0, true);
    EXPECT_EQ(course.SpawnCount(), 200);
    course.Start(0, false);
    EXPECT_EQ(course.SpawnCount(), 0);
}

}  // namespace
}  // namespace lumidor::hoop_flyer
