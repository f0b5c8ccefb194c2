// Stable hashes. They must never change: they identify level records.
#pragma once
#include <cstdint>
#include <string_view>

#include "foundation/save/half.h"
#include "platform/base/math.h"

namespace lumidor {

// Multiplies and adds, modulo 2^64. Read the result from `hash`.
struct Hash64Gen {
    std::int64_t hash = 0;

    Hash64Gen() = default;
    explicit Hash64Gen(std::int32_t hashInitialValue) : hash(hashInitialValue) {}

    void Add(bool value) { Mix(value); }
    void Add(std::int32_t value) { Mix(value); }
    void Add(float value);
    void Add(Half value) { Mix(value.bits); }
    void Add(Vec2i value)
    {
        Add(value.x);
        Add(value.y);
    }

private:
    void Mix(std::int64_t value) { hash = hash * 486187739 + value; }
};

// 32 bits, with the mixing steps of the published hash of that name.
class MurmurHash2 {
public:
    explicit MurmurHash2(std::uint32_t init) : h_(init ^ seed) {}

    void Add(std::uint32_t k);
    // The hash of what was added so far; adding may go on.
    std::uint32_t ToHashCode() const;

    static std::uint32_t ComputeHash(std::string_view text);

private:
    static constexpr std::uint32_t m = 0x5bd1e995, seed = 0x9747b28c;
    std::uint32_t h_;
};

}  // namespace lumidor
