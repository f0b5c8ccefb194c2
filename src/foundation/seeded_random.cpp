/*
 * Makes numbers by subtracting earlier ones in a table of 55. The constructor spreads the seed
 * over the table, Refill replaces all 55 once they are used up, and the bounded forms scale the
 * draws.
 */
#include "foundation/seeded_random.h"

#include <atomic>
#include <cstdlib>
#include <limits>
#include <stdexcept>
#include <string>

#include "platform/base/random.h"

namespace lumidor {
namespace {

constexpr std::int32_t modulus = 2147483647;

std::int32_t FreshSeed()
{
    // Atomic, so that generators made on several threads at once still get different names.
    static std::atomic<int> made = 0;
    return std::int32_t(Random::Named("SeededRandom " + std::to_string(++made)).Bits());
}

}  // namespace

SeededRandom::SeededRandom() : SeededRandom(FreshSeed()) {}

SeededRandom::SeededRandom(std::int32_t seed)
{
    // The sums rely on integers that wrap around.
    constexpr auto lowest = std::numeric_limits<std::int32_t>::min();
    // The lowest integer has no positive counterpart, so `modulus` stands in for it. Seeds 5 and
    // -5 give the same sequence.
    std::int32_t last = 161803398 - (seed == lowest ? modulus : std::abs(seed)), next = 1;
    draws_[54] = last;
    for (int i = 1; i < 55; ++i) {
        // Visits the places 20, 41, 7 and so on. As 21 and 55 share no factor, each place but 54,
        // which is set above, comes up once.
        auto& draw = draws_[21 * i % 55 - 1];
        draw = next;
        next = last - next;
        if (next < 0) next += modulus;
        last = draw;
    }
    for (int pass = 0; pass < 4; ++pass) {
        for (int i = 0; i < 55; ++i) {
            // The order matters: from i = 24 on, the other place wraps to 0 and was already
            // changed in this pass.
            draws_[i] -= draws_[(i + 31) % 55];
            if (draws_[i] < 0) draws_[i] += modulus;
        }
    }
}

void SeededRandom::Refill()
{
    auto renew = [this](int i, int other) {
        std::int32_t draw = draws_[i] - draws_[other];
        // Keeps draws below `modulus`, and so NextDouble below 1.
        if (draw == modulus) --draw;
        draws_[i] = draw < 0 ? draw + modulus : draw;
    };
    // These 34 still subtract numbers of the last round, the other 21 subtract new ones, so the
    // loops can't be swapped.
    for (int i = 0; i < 34; ++i) renew(i, i + 21);
    for (int i = 34; i < 55; ++i) renew(i, i - 34);
    next_ = 0;
}

std::int32_t SeededRandom::Next(std::int32_t max)
{
    if (max < 0) throw std::invalid_argument("SeededRandom: the bound is below 0");
    return std::int32_t(NextDouble() * max);
}

std::int32_t SeededRandom::Next(std::int32_t min, std::int32_t max)
{
    if (min > max) throw std::invalid_argument("SeededRandom: the bounds are in the wrong order");
    // In 64 bits, as -2000000000 to 2000000000 is already 4000000000 wide.
    std::int64_t range = std::int64_t(max) - min;
    if (range <= modulus) return std::int32_t(std::int64_t(NextDouble() * double(range)) + min);

    double draw = Next();
    if (Next() % 2 == 0) draw = -draw;
    // The signed draw lies within 2147483646 of 0, so the share runs from 0 to 4294967292 /
    // 4294967293, just below 1.
    double share = (draw + 2147483646.0) / 4294967293.0;
    return std::int32_t(std::int64_t(share * double(range)) + min);
}

void SeededRandom::NextBytes(std::span<std::uint8_t> bytes)
{
    for (auto& byte : bytes) byte = std::uint8_t(Next());
}

}  // namespace lumidor
