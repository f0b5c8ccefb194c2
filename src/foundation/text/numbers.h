// Number formatting for the player, and small numeric utilities.
#pragma once
#include <string>

namespace lumidor {

// With exactly so many decimals, in the player's culture. The second writes whole numbers without any:
// 2 is "2", but 2.0001 with two decimals is "2.00".
std::string FormatWithPrec(double value, int precision);
std::string FormatWithMaxPrec(double value, int precision);

// Large numbers cut short: 16384 is "16K", 1048576 "1M". The postfixes start above the first limit; from then
// on the number is divided by 1000 until it is within the second.
std::string ToPostfixedString(double value, double limitBeforePostfixK, double limitBeforePostfixRest,
                              bool commaSeparated = false);

// The smallest power of two that is not below x; 0 when x is not above 0.
double NextPowerOf2(double x);

struct RangeFloat {
    float min = 0, max = 1;
    float Lerp(float v) const { return min + (max - min) * v; }
};

}  // namespace lumidor
