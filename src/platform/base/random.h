// Random numbers for effects, deals and computer players.
//
// Each game start and each A/B set gets a source of its own, derived from the run's seed and a name, so
// that a new draw in one place changes nothing elsewhere. Data that must repeat from a stored seed uses
// `SeededRandom` of the foundation instead.
#pragma once
#include <cstdint>
#include <string_view>

#include "platform/base/math.h"

namespace lumidor {

class Random {
public:
    explicit Random(std::uint64_t seed);

    int Int(int min, int max);          // in [min, max), min when both are equal; always one draw
    float Float(float min, float max);  // both ends included
    float Value() { return Float(0, 1); }
    Vec2 InCircle();  // within the circle of radius 1
    Vec3 OnSphere();
    Vec3 InSphere();
    std::uint32_t Bits();

    // The source that is drawn from now. The host sets the game's own while one runs.
    static Random& Current();
    static void Use(Random* source);  // null: the run's general source
    // For what is only seen or heard, so that no sound or spark ever changes a deal.
    static Random& Effects();

    // The seed of this run: random unless set. Setting it restarts the general source.
    static void SetRunSeed(std::uint64_t seed);
    // A source that depends on the run's seed and the name only.
    static Random Named(std::string_view name);

private:
    std::uint64_t state_[2];
};

}  // namespace lumidor
