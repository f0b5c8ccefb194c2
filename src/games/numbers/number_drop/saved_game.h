// A round as text and back, at any moment of a drop or a chain.
#pragma once
#include "games/numbers/number_drop/round.h"

namespace lumidor::number_drop {

// Speeds and the saved place of the block in flight are in units, of which a cell measures so many.
constexpr float unitsPerCell = 0.875f;

struct SavedGame {
    Round round;
    int numUndosRemaining = 0;

    std::string SerializeState() const;
    // Throws when damaged.
    static SavedGame DeserializeState(const std::string& text, const Settings& settings);
};

}  // namespace lumidor::number_drop
