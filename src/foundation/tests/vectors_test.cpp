/*
 * Pins the angles of GetRotation, in degrees and counterclockwise, and the limits of LerpXYZ.
 */
#include "foundation/toolbox/vectors.h"

#include <gtest/gtest.h>

namespace lumidor {
namespace {

TEST(Vectors, GetRotationTurnsAPictureThatPointsUp)
{
    EXPECT_FLOAT_EQ(GetRotation({0, 2}), 0);
    EXPECT_FLOAT_EQ(GetRotation({1, 0}), -90);
    EXPECT_FLOAT_EQ(GetRotation({-1, 1}), 45);
    EXPECT_FLOAT_EQ(GetRotation({0, 2}, 0), 90);
}

TEST(Vectors, LerpXYZKeepsEachShareWithinItsEnds)
{
    // 2 is cut to 1 and -1 to 0; the share left out counts as 0.5.
    EXPECT_EQ(LerpXYZ({0, 0, 0}, {10, 10, 10}, 2, -1), Vec3(10, 0, 5));
}

}  // namespace
}  // namespace lumidor
