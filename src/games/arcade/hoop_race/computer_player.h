// When the computer hops: it keeps a little above the next hoop, and lets itself drop when it is near.
#pragma once
#include <array>
#include <optional>

#include "platform/base/math.h"
#include "platform/base/random.h"

namespace lumidor::hoop_race {

// By difficulty. A Vec2 is a range.
struct AIData {
    std::array<Vec2, 3> DelayBetweenJumps{{{0.5f, 0.8f}, {0.2f, 0.4f}, {0.1f, 0.2f}}};
    std::array<Vec2, 3> HeightOffset{{{-0.15f, 0.3f}, {0, 0.2f}, {0.15f, 0.2f}}};
    std::array<float, 3> ChanceToJumpOut{0.5f, 0.1f, 0};
    std::array<float, 3> DistanceToStopJumping{1.5f, 1.5f, 1.5f};
};

class JumpRule {
public:
    struct Target {
        Vec2 at;
        float angle;  // degrees
    };
    struct Sight {
        Vec2 ball;
        std::optional<Target> hoop;
        int difficulty;  // the present one, which follows the score
    };

    JumpRule(const AIData& aiConfigs, int difficultySetting, Random& random)
        : aiConfigs_(aiConfigs), setting_(difficultySetting), random_(random)
    {}
    bool WantsToJump(const Sight& sight, float stepSeconds);

private:
    float Within(Vec2 range) { return random_.Float(range.x, range.y); }
    float GetRandomDelay(int difficulty) { return Within(aiConfigs_.DelayBetweenJumps[difficulty]); }
    float GetHeightOffset(int difficulty) { return Within(aiConfigs_.HeightOffset[difficulty]); }
    float GetDistanceToStopJumping(int difficulty) const
    {
        return aiConfigs_.DistanceToStopJumping[difficulty];
    }

    AIData aiConfigs_;
    int setting_;
    Random& random_;
    float jumpDelay_ = 0;
};

}  // namespace lumidor::hoop_race
