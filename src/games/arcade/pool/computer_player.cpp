/*
 * Chooses the computer's shot from the round as it stands, without changing it. A target is picked
 * first, then the pull points from the white ball to its middle, with a random error that shrinks
 * as strength grows. No pocket enters into the choice.
 */
#include "games/arcade/pool/computer_player.h"

#include <algorithm>

namespace lumidor::pool {
namespace {

constexpr float hardestPull = 10, widestError = 2;  // in the units of a pull
constexpr float farthestSight = 30;
constexpr Vec2 withoutATarget{1, 1};

std::vector<Billiard> GetBlueBilliardsCloserToWhiteBilliard(const Round& round)
{
    auto billiards = round.billiardsBlue();
    Vec2 white = round.billiardWhite().position;
    std::ranges::sort(billiards, {}, [white](auto& billiard) { return Distance(billiard.position, white); });
    return billiards;
}

bool SeesBlueTowards(const Round& round, Vec2 target)
{
    Vec2 white = round.billiardWhite().position;
    auto hit = round.table.Raycast(white, (target - white).Normalized(), Round::white, farthestSight);
    // A negative index is no ball and must not be used to look one up. Whichever blue ball is hit
    // first counts, even if it is not the one aimed at.
    return hit && hit->billiard >= 0 && round.table.billiards[hit->billiard].type == BilliardType::BLUE;
}

}  // namespace

Vec2 FindBilliardTargetForCPU(const Round& round)
{
    if (round.IsAtBlack(Player::BLUE)) return round.billiardBlack().position;
    auto candidates = GetBlueBilliardsCloserToWhiteBilliard(round);
    for (auto& candidate : candidates)
        if (SeesBlueTowards(round, candidate.position)) return candidate.position;
    // With every blue ball hidden the nearest is still shot at; without a blue ball there remains
    // a fixed point.
    return candidates.empty() ? withoutATarget : candidates.front().position;
}

Vec2 ChooseShot(const Round& round, float strength, Random& random)
{
    Vec2 direction = (FindBilliardTargetForCPU(round) - round.billiardWhite().position).Normalized();
    // A strength of 0.8 gives an aimed pull of 8 and an error scaled by 0.4; at 1 the pull is 10
    // with no error, at 0 only the error is left.
    return direction * (hardestPull * strength) + random.InCircle() * (widestError * (1 - strength));
}

}  // namespace lumidor::pool
