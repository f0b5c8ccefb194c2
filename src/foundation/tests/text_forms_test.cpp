/*
 * Pins the exact texts that AsString, AsString2 and Join produce for vectors, lists, maps and
 * absent values. AsString puts strings in quotes, while AsString2 writes them bare and takes the
 * separator as an argument. The culture is shared by the whole process, so the test that changes
 * it has to put English back.
 */
#include "foundation/text/text_forms.h"

#include <gtest/gtest.h>

#include <map>

#include "foundation/text/culture.h"
#include "platform/base/math.h"

namespace lumidor {
namespace {

TEST(TextForms, EachKindOfValue)
{
    EXPECT_EQ(AsString(Vec2(1.5f, -2)), "[1.5,-2]");
    EXPECT_EQ(AsString(Vec3(1, 2, 3)), "[1,2,3]");
    EXPECT_EQ(AsString(Rect{{0, 0}, {2, 2}}), "[min:[0,0], max:[2,2]]");
    EXPECT_EQ(AsString(5), "5");
    EXPECT_EQ(AsString("abc"), "\"abc\"");
    EXPECT_EQ(AsString(std::vector<std::string>{"a", "b"}), R"(["a", "b"])");
    EXPECT_EQ(AsString(std::vector{Vec2i{1, 2}}), R"([{"x":1,"y":2}])");
    EXPECT_EQ(AsString(std::optional<std::vector<int>>()), "null");
    EXPECT_EQ(AsString(std::map<int, int>{{1, 10}, {2, 20}}), "{1:10, 2:20}");
    EXPECT_EQ(AsString2(std::vector<std::string>{"a", "b"}), "[a, b]");
    EXPECT_EQ(AsString2(std::vector{1, 2}, ";"), "[1;2]");
    EXPECT_EQ(AsString2(std::map<std::string, int>{{"a", 1}}), "[[a, 1]]");
    EXPECT_EQ(AsString2(std::vector<int>()), "[]");
    EXPECT_EQ(Join(std::vector{1, 2}), "1, 2");
    EXPECT_EQ(Join(
                  std::vector{1, 2}, [](int n) { return std::string(n, 'x'); }, " "),
              "x xx");
}

TEST(TextForms, VectorsFollowTheCulture)
{
    Culture::Use(*Culture::Of(SystemLanguage::French));
    // The decimal comma and the comma between the parts look alike here: the numbers are 1,5 and
    // 2.
    EXPECT_EQ(AsString(Vec2(1.5f, 2)), "[1,5,2]");
    EXPECT_EQ(AsString(std::vector{1.5f}), "[1.5]");  // JSON never does
    // Tests that run later in this process expect a decimal point.
    Culture::Use(*Culture::Of(SystemLanguage::English));
}

}  // namespace
}  // namespace lumidor
