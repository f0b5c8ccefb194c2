// A seeded random generator whose sequence is fixed.
//
// Level packs store seeds whose puzzles exist only under exactly this sequence, on every machine, so nothing
// in here may ever change. Choices that need not repeat draw from `Random` of the platform.
#pragma once
#include <array>
#include <cstdint>
#include <span>

namespace lumidor {

class SeededRandom {
public:
    SeededRandom();  // another sequence each time, which follows from the seed of the run
    explicit SeededRandom(std::int32_t seed);

    // In [0, 2147483646].
    std::int32_t Next()
    {
        if (next_ == draws_.size()) Refill();
        return draws_[next_++];
    }
    // In [0, max) and in [min, max); the lower end when both are equal. Each takes exactly one draw, but for
    // a range wider than 2147483647 two. Bounds in the wrong order throw std::invalid_argument.
    std::int32_t Next(std::int32_t max);
    std::int32_t Next(std::int32_t min, std::int32_t max);
    // In [0, 1).
    double NextDouble() { return Next() * (1.0 / 2147483647); }
    // The low 8 bits of one draw for each byte.
    void NextBytes(std::span<std::uint8_t> bytes);

private:
    void Refill();

    // Each draw is the difference of two earlier ones, 55 and 34 back, so they are made a round at a time.
    std::array<std::int32_t, 55> draws_;
    std::size_t next_ = 55;
};

}  // namespace lumidor
