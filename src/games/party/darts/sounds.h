// The game's clips. Of a list, one is played at random.
#pragma once
#include <vector>

#include "framework/audio_manager.h"

namespace lumidor::darts {

// Gathers the names of the clips and the settings of the aiming tick. Single clips are constants
// of the compiler, while the lists are vectors built once when the program starts. DartsSlider
// waits ReticleAimingDelay, in seconds, between two ticks of a moving knob.
struct DartsSounds {
    using Clip = const char*;
    using Clips = std::vector<AudioClipWithVolume>;

    static constexpr Clip PlayerTurnStarts = "turn", Victory = "victory";
    static constexpr Clip ReticleAiming = "tick", ReticleLockIn = "lock";
    static constexpr Clip DartTravel = "travel";
    static constexpr Clip ScoringNormal = "single", ScoringDouble = "double";
    static constexpr Clip ScoringTriple = "triple", ScoringBull = "bull";
    static inline const Clips DartLaunch = {"launch_1", "launch_2"};
    static inline const Clips BoardHit = {"board_1", "board_2", "board_3"};
    static inline const Clips WallHit = {"wall_1", "wall_2"};

    static constexpr float ReticleAimingDelay = 0.1f, ReticleAimingPitch = 0.5f;
};

}  // namespace lumidor::darts
