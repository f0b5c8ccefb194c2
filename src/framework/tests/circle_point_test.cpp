/*
 * Checks points on a circle of radius 2 around (10, 20, 3): 90 degrees gives (12, 20), and z stays
 * that of the centre.
 */
#include "framework/circle_point.h"

#include <gtest/gtest.h>

namespace lumidor {
namespace {

TEST(CirclePoint, AnglesRunClockwiseFromTheTop)
{
    for (auto [angle, expected] :
         {std::pair{0.f, Vec2{10, 22}}, {90.f, {12, 20}}, {180.f, {10, 18}}, {-90.f, {8, 20}}}) {
        Vec3 point = CalculateCirclePointPosition(angle, 2, {10, 20, 3});
        EXPECT_LT(Distance(point.xy(), expected), 0.001f) << angle;
        EXPECT_EQ(point.z, 3);
    }
}

}  // namespace
}  // namespace lumidor
