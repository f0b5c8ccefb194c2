// A number for each difficulty, for the settings of a game.
#pragma once
#include "foundation/difficulty.h"

namespace lumidor {

// The base of a game's table of settings.
struct SettingsBase {};

struct DifficultyValue {
    float easy = 0, medium = 0, hard = 0, online = 0;

    // Extra Hard has none of its own, and gets the easy one.
    constexpr float GetValue(Difficulty difficulty) const
    {
        if (difficulty == Difficulty::Medium) return medium;
        if (difficulty == Difficulty::Hard) return hard;
        return difficulty == Difficulty::Online ? online : easy;
    }
};

}  // namespace lumidor
