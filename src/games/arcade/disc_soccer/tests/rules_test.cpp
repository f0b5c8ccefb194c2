// What needs no scene: flicks, A/B values, places on the pitch and the computer's choice.
#include <gtest/gtest.h>

#include "games/arcade/disc_soccer/computer_player.h"
#include "games/arcade/disc_soccer/flick.h"
#include "games/arcade/disc_soccer/variants.h"

namespace lumidor::disc_soccer {
namespace {

TEST(SoccerFlick, ATouchTakesTheNearestDiscUnlessAnotherIsAboutAsNear)
{
    const Vec2 discs[] = {{0, 0}, {2, 0}};
    EXPECT_EQ(PickDisc(discs, {0.8f, 0}), 0);
    EXPECT_EQ(PickDisc(discs, {3.7f, 0}), 1);
    // At 1.1 the distances are 1.1 and 0.9, too close to call, while at 0.8 they are 0.8 and 1.2
    // and the first disc wins. At 3.8 the nearest disc is 1.8 away, which is too far, though 1.7
    // still counts.
    EXPECT_FALSE(PickDisc(discs, {1.1f, 0}));
    EXPECT_FALSE(PickDisc(discs, {3.8f, 0}));
}

TEST(SoccerFlick, ForceAndZoomGrowWithTheDrag)
{
    EXPECT_EQ(ThrowShare(distanceIgnore), 0);
    // Just past the ignored distance the share does not start from nothing, but from 0.1 over the
    // span between 1.05 and maxDragDistance. Twice the longest drag still gives no more than 1.
    EXPECT_NEAR(ThrowShare(distanceIgnore + 1e-4f), 0.1f / (maxDragDistance - 1.05f), 1e-3);
    EXPECT_EQ(ThrowShare(2 * maxDragDistance), 1);

    EXPECT_EQ(DragPoint({1, 0}, {1, 0}, {}, 0), Vec2(0.5f, 0));
    EXPECT_EQ(DragPoint({1, -5}, {1, 0}, {}, 5), Vec2(1, -5));

    // The part by which the camera shows more than at rest: 0.2 would be a fifth more.
    auto widening = [](float drag, float toEdge) {
        return CameraSize(drag, toEdge, 46) / originalCameraSize - 1;
    };
    EXPECT_EQ(widening(0, 0), 0);
    EXPECT_LT(widening(2, 0.15f), widening(4, 0.15f));
    EXPECT_LT(widening(4, 0.3f), widening(4, 0.15f)) << "less far from the screen's edges";
    EXPECT_GT(widening(4, 0), 6 * widening(4, 0.15f)) << "much more where the finger runs out of screen";
}

TEST(SoccerVariants, FollowsTheAbValues)
{
    // Gives every experiment the same value, one entry for each range; -1 stands for unset.
    auto all = [](int value) { return Variants(std::vector(Variants::experiments.ranges.size(), value)); };
    EXPECT_FLOAT_EQ(all(-1).playerDrag, 1.1f);
    EXPECT_FLOAT_EQ(all(-1).maxThrowForce, 100);
    EXPECT_TRUE(all(-1).changesFormation);
    // Drags are looked up one value lower than masses, so 0 gives the factor 0.85 for drag but
    // 0.88 for mass.
    EXPECT_FLOAT_EQ(all(0).playerDrag, 0.85f * 1.1f);
    EXPECT_FLOAT_EQ(all(0).playerMass, 0.88f * 3.3f);
    EXPECT_FLOAT_EQ(all(4).maxThrowForce, 118);
    EXPECT_FLOAT_EQ(all(9).goalOffset, 3 * 0.088f);
    EXPECT_EQ(all(9).zoomMax, 43);
    EXPECT_EQ(all(9).disabledFormation, 2);
}

TEST(SoccerPitch, DrawsAnotherFormationAndAPlaceEvenInACrowd)
{
    Random random(1);
    // Of three formations, 0 and 2 are ruled out, so each draw has to give 1.
    for (int i = 0; i < 50; ++i) EXPECT_EQ(DrawFormation(3, 0, 2, random), 1);

    Rect area{{0, 0}, {4, 1}};
    const Circle some[] = {{{0, 0}, 2}}, all[] = {{{0, 0}, 9}};
    // The disc's own radius counts as well: its centre must stay more than 2 + discRadius from the
    // circle's centre.
    for (int i = 0; i < 50; ++i) EXPECT_GT(DrawFreePosition(area, some, random).Length(), 2 + discRadius);
    // A circle of 9 covers the whole area, whose farthest corner is about 4.1 away. With no free
    // place left, the answer lies at the end farthest from the circle's centre.
    EXPECT_GT(DrawFreePosition(area, all, random).x, 3.5f);
}

// The ball lies on the centre spot; the rays see a wall of opponents across the pitch, so wide and so far
// down.
SoccerBot Facing(float halfWidth, float y, std::vector<Vec2> players)
{
    return {{}, std::move(players), [=](Vec2 from, Vec2 direction, float length) {
                // How far along the ray the wall's height is reached: from y = 0 straight down to
                // -3 it is -3 / -1 = 3. A negative result means that the wall lies behind.
                float distance = (y - from.y) / direction.y;
                return distance >= 0 && distance <= length &&
                       std::abs(from.x + direction.x * distance) < halfWidth;
            }};
}

TEST(SoccerComputer, ShootsStraightThenOffAWallThenForward)
{
    Random random(1);
    std::vector<Vec2> discs{{3, 3}, {0, 4}};
    // A wall of no width blocks nothing. Disc 1 at {0, 4} stands right behind the ball, as the
    // computer shoots towards negative y.
    Kick straight = Facing(0, -3, discs).Play(Difficulty::Hard, random);
    EXPECT_EQ(straight.player, 1);
    EXPECT_NEAR(straight.direction.x, 0, 0.02);

    // A wall reaching 1 to either side closes the straight way but not the sides, so disc 0, to
    // the right of the ball, plays it left.
    auto blocked = Facing(1, -3, discs);
    EXPECT_TRUE(blocked.GetDirectKickList().empty());
    Kick bank = blocked.Play(Difficulty::Hard, random);
    EXPECT_EQ(bank.player, 0);
    EXPECT_LT(bank.direction.x, -0.5f);

    // With 9 to either side no way is open, and the disc behind the ball just drives it forward at
    // full power.
    Kick forward = Facing(9, -3, discs).Play(Difficulty::Hard, random);
    EXPECT_EQ(forward.player, 1);
    EXPECT_EQ(forward.power, 1);

    EXPECT_LT(Facing(9, 2.9f, {{0, 6}}).Play(Difficulty::Hard, random).power, 1) << "cut off from the ball";
}

}  // namespace
}  // namespace lumidor::disc_soccer
