// A half-precision float: three digits, up to 65504. Level data keeps ratings and fractions in it.
#pragma once
#include <cstdint>

namespace lumidor {

struct Half {
    std::uint16_t bits = 0;

    Half() = default;
    // Ties are rounded away from zero, unlike the processor's own conversion. Stored levels rely on it.
    explicit Half(float value);
    static Half FromBits(std::uint16_t bits);

    operator float() const;
};

}  // namespace lumidor
