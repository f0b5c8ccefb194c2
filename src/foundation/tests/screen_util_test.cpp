/*
 * Checks that refresh rates are rounded to whole numbers and that a rate of 0 is answered with 60.
 */
#include "foundation/screen_util.h"

#include <gtest/gtest.h>

#include "platform/draw/screen.h"

namespace lumidor {
namespace {

TEST(ScreenUtil, RoundsTheRefreshRate)
{
    for (auto [rate, whole] : {std::pair{59.94f, 60}, {144, 144}, {0, 60}}) {
        Screen::SetRefreshRate(rate);
        EXPECT_EQ(ScreenUtil::refreshRate(), whole);
    }
}

}  // namespace
}  // namespace lumidor
