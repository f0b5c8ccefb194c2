// The rules: both sides count down from 301, and whoever reaches exactly 0 wins.
#pragma once
#include <optional>

#include "gameframework/player.h"
#include "platform/base/math.h"

namespace lumidor::darts {

struct ThrowResult {
    Vec2 point;
    int score = 0, multiplier = -1;  // these values for a miss
    bool counts = true;              // false when it would have gone below 0
    bool wins = false;

    bool IsMiss() const { return score < 1; }
    bool IsSpecial() const { return counts && multiplier >= 2; }  // a double, a triple or a bull
};

struct Round {
    static constexpr int targetScore = 301;

    int redRest = targetScore, blueRest = targetScore;
    std::optional<Player> lastThrower;

    int Rest(Player player) const { return player == Player::RED ? redRest : blueRest; }
    ThrowResult Throw(Player player, Vec2 point);
};

}  // namespace lumidor::darts
