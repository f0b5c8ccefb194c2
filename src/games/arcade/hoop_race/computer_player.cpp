/*
 * Says no while the last delay runs, then compares the ball with a wanted height, and near a hoop
 * leaves the hop to chance.
 */
#include "games/arcade/hoop_race/computer_player.h"

namespace lumidor::hoop_race {

bool JumpRule::WantsToJump(const Sight& sight, float stepSeconds)
{
    if (jumpDelay_ > 0) {
        jumpDelay_ -= stepSeconds;
        return false;
    }
    auto& [ball, hoop, difficulty] = sight;
    float height = 0;
    if (hoop) {
        // A tilt of 45 degrees adds 0.5 and from 90 up it adds 1, as does -10, read here as 350.
        float angle = hoop->angle < 0 ? hoop->angle + 360 : hoop->angle;
        height = hoop->at.y + GetHeightOffset(difficulty) + std::min(angle / 90, 1.f);
    }
    if (ball.y >= height) return false;

    // Drawn before the chance below, so a refused hop also waits and chance is not asked again in
    // each step.
    jumpDelay_ = GetRandomDelay(difficulty);
    if (!hoop) return true;
    bool isNear = std::abs(ball.x - hoop->at.x) <= GetDistanceToStopJumping(difficulty);
    if (isNear && random_.Value() > aiConfigs_.ChanceToJumpOut[setting_]) return false;
    // The farther below the hoop, the sooner the next jump.
    jumpDelay_ *= 1 - std::min(std::abs(hoop->at.y - ball.y) / 5, 1.f);
    return true;
}

}  // namespace lumidor::hoop_race
