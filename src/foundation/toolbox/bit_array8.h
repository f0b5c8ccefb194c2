// Eight flags in a byte. Kept for games to come whose records must stay small.
#pragma once
#include <cstdint>

namespace lumidor {

// Indices count modulo 32: those from 8 to 31 are always clear, and setting them changes nothing.
struct BitArray8 {
    std::uint8_t Bits = 0;

    constexpr bool IsSet(int index) const { return Bits >> (index & 31) & 1; }
    constexpr bool operator[](int index) const { return IsSet(index); }
    constexpr void Set(int index) { Bits = std::uint8_t(Bits | 1u << (index & 31)); }
    constexpr void Unset(int index) { Bits = std::uint8_t(Bits & ~(1u << (index & 31))); }
    constexpr void Set(int index, bool value)
    {
        if (value)
            Set(index);
        else
            Unset(index);
    }
};

}  // namespace lumidor
