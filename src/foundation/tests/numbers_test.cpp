/*
 * Pins down the texts made from numbers, shortened by a postfix or limited in decimals, and the
 * rounding up to a power of two.
 */
#include "foundation/text/numbers.h"

#include <gtest/gtest.h>

#include "foundation/text/culture.h"

namespace lumidor {
namespace {

TEST(Numbers, AreCutShortWithPostfixes)
{
    struct Case {
        double value;
        const char *block, *score;
    };
    // Digits are cut, not rounded: 999999 becomes 999K. The first limit decides whether a number
    // is shortened at all, the second how large the shortened part may be: 1048576 passes 1048K
    // and ends as 1M under 999, but stays 1,048K under 999999.
    for (auto [value, block, score] : {Case{0, "0", "0"},
                                       {-5000, "-5000", "-5,000"},
                                       {9999, "9999", "9,999"},
                                       {12345, "12K", "12,345"},
                                       {999999, "999K", "999,999"},
                                       {1048576, "1M", "1,048K"},
                                       {1234567, "1M", "1,234K"},
                                       {1e12, "1T", "1,000G"},
                                       {std::ldexp(1, 109), "649MY", "649,037KY"}}) {
        EXPECT_EQ(ToPostfixedString(value, 9999, 999), block);
        EXPECT_EQ(ToPostfixedString(value, 999999, 999999, true), score);
    }
    EXPECT_EQ(ToPostfixedString(5e99, 9999, 999).substr(4), "YYYY");
}

TEST(Numbers, ShowDecimalsOnlyWhereThereAreSome)
{
    EXPECT_EQ(FormatWithPrec(2, 2), "2.00");
    EXPECT_EQ(FormatWithMaxPrec(2, 2), "2");
    EXPECT_EQ(FormatWithMaxPrec(2.0001, 2), "2.00");
    // The culture outlives the test, so English is put back at the end; otherwise later tests
    // would get decimal commas.
    Culture::Use(*Culture::Of(SystemLanguage::French));
    EXPECT_EQ(FormatWithMaxPrec(3.14159, 2), "3,14");
    Culture::Use(*Culture::Of(SystemLanguage::English));
}

TEST(Numbers, NextPowerOf2)
{
    // Zero and negative values give 0, and powers of two stay as they are. 1e15 lies between 2^49
    // and 2^50.
    for (auto [x, power] : {std::pair(-1., 0.), {0, 0}, {1, 1}, {3, 4}, {4.5, 8}, {8, 8}, {1e15, 0x1p50}})
        EXPECT_EQ(NextPowerOf2(x), power) << x;
}

}  // namespace
}  // namespace lumidor
