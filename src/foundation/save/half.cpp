/*
 * Converts between float and half on the bits. A multiplication by a power of two shifts the
 * exponent from one format's range to the other's, and also handles numbers too small for a normal
 * half. Infinity and NaN can't go that way and are treated separately.
 */
#include "foundation/save/half.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace lumidor {
namespace {

constexpr std::uint32_t signBit = 0x8000'0000, infinity = 0x7C00, notANumber = 0x7E00;

// A float's exponent counts from -127, a half's from -15.
constexpr float toHalfExponent = 0x1p-112f, fromHalfExponent = 0x1p112f;

std::uint32_t Magnitude(float value)
{
    if (std::isnan(value)) return notANumber;
    if (std::isinf(value)) return infinity;
    // Clears the sign and the low 12 mantissa bits. Ten bits for the half and one to round by
    // remain, so the multiplication has nothing to round that could change the result.
    auto kept = std::bit_cast<float>(std::bit_cast<std::uint32_t>(value) & ~(signBit | 0xFFF));
    // Adds half of the last unit kept, then drops 13 bits. 1 + 1/2048 lies midway between 0x3C00
    // and 0x3C01 and becomes 0x3C01. A carry runs on into the exponent, and anything too large is
    // capped at infinity.
    return std::min((std::bit_cast<std::uint32_t>(kept * toHalfExponent) + 0x1000) >> 13, infinity);
}

}  // namespace

// The sign moves from bit 31 to bit 15, so -1 becomes 0xBC00, and a negative zero keeps its sign.
Half::Half(float value)
    : bits(std::uint16_t(Magnitude(value) | (std::bit_cast<std::uint32_t>(value) & signBit) >> 16))
{}

Half Half::FromBits(std::uint16_t bits)
{
    Half half;
    half.bits = bits;
    return half;
}

Half::operator float() const
{
    std::uint32_t magnitude = bits & 0x7FFF, sign = std::uint32_t(bits & 0x8000) << 16;
    if (magnitude >= infinity) return std::bit_cast<float>(sign | 0x7F80'0000 | magnitude << 13);
    // The reverse shift, without rounding: 0x3C00 << 13 read as a float is 2^-112, and times 2^112
    // that is 1.
    float value = std::bit_cast<float>(magnitude << 13) * fromHalfExponent;
    return sign ? -value : value;
}

}  // namespace lumidor
