/*
 * Draws repeatable numbers from a 128-bit state: the other draws all go through Bits, so the same
 * seed and calls give the same sequence. Current prefers the source given to Use and otherwise
 * makes the general one from the run's seed on first need. SetRunSeed drops the general and
 * effects sources, so that their next use starts afresh.
 */
#include "platform/base/random.h"

#include <optional>
#include <random>

namespace lumidor {
namespace {

// Spreads a seed over all bits (splitmix64).
std::uint64_t Mix(std::uint64_t& state)
{
    std::uint64_t z = state += 0x9E3779B97F4A7C15;
    z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
    z = (z ^ z >> 27) * 0x94D049BB133111EB;
    return z ^ z >> 31;
}

std::uint64_t runSeed = std::random_device{}() | std::uint64_t(std::random_device{}()) << 32;
std::optional<Random> general, effects;
Random* inUse = nullptr;

}  // namespace

// Mix advances the seed between the two words, so they differ and can't both be zero, a state that
// would yield zeros forever.
Random::Random(std::uint64_t seed) : state_{Mix(seed), Mix(seed)} {}

std::uint32_t Random::Bits()
{
    // xoroshiro128+, of which the upper half is the good one
    std::uint64_t a = state_[0], b = state_[1], sum = a + b;
    b ^= a;
    state_[0] = (a << 24 | a >> 40) ^ b ^ b << 16;
    state_[1] = b << 37 | b >> 27;
    return std::uint32_t(sum >> 32);
}

int Random::Int(int min, int max)
{
    std::uint64_t bits = Bits();
    if (max <= min) return min;
    // Widened before subtracting, as the span may exceed an int. The product's upper half scales
    // the draw: for Int(0, 6), bits of 0x80000000 give 3.
    std::uint64_t range = std::uint64_t(std::int64_t(max) - min);
    return int(min + std::int64_t(bits * range >> 32));
}

float Random::Float(float min, float max)
{
    return min + (max - min) * float(double(Bits()) / 0xFFFFFFFFu);
}

Vec2 Random::InCircle()
{
    // The root evens out the density, since area grows with the square of the distance.
    float angle = Float(0, 2 * pi), distance = std::sqrt(Value());
    return Vec2{std::cos(angle), std::sin(angle)} * distance;
}

Vec3 Random::OnSphere()
{
    float z = Float(-1, 1), angle = Float(0, 2 * pi), flat = std::sqrt(std::max(0.f, 1 - z * z));
    return {flat * std::cos(angle), flat * std::sin(angle), z};
}

Vec3 Random::InSphere()
{
    return OnSphere() * std::cbrt(Value());
}

Random& Random::Current()
{
    if (inUse) return *inUse;
    if (!general) general.emplace(runSeed);
    return *general;
}

Random& Random::Effects()
{
    if (!effects) effects.emplace(Named("effects"));
    return *effects;
}

void Random::Use(Random* source)
{
    inUse = source;
}

void Random::SetRunSeed(std::uint64_t seed)
{
    runSeed = seed;
    general.reset();
    effects.reset();
}

Random Random::Named(std::string_view name)
{
    std::uint64_t hash = runSeed ^ 0xCBF29CE484222325;
    for (unsigned char c : name) hash = (hash ^ c) * 0x100000001B3;
    return Random(hash);
}

}  // namespace lumidor
