// Arithmetic of the games whose tiles are powers of two without an upper end. A tile is known by its
// exponent.
#pragma once
#include <cmath>

namespace lumidor::numbers {

constexpr int powerLimit = 64;  // no game gets that far

inline double ValueOf(int power)
{
    return std::ldexp(1.0, power);
}

inline bool IsPossibleScore(double score)
{
    return score >= 0 && score < 0x1p53;  // beyond it, single points are lost
}

// The exponent of the smallest power of two that is not below the sum.
inline int PowerReaching(double sum)
{
    int power = std::ilogb(sum);
    return ValueOf(power) < sum ? power + 1 : power;
}

// From this high on, small tiles go out of the game...
constexpr double firstHighThatCounts = 4096;

// ...and this is the smallest power that stays. Late in a game it rises with each factor of `lateSpeed`.
inline int MinPowerAfter(double high, double lateSpeed)
{
    constexpr double lateFrom = 524288;
    int power = 2;
    for (double step : {32768.0, 131072.0, 262144.0, lateFrom}) power += high >= step;
    for (double step = lateFrom * lateSpeed; high >= step; step *= lateSpeed) ++power;
    return power;
}

}  // namespace lumidor::numbers
