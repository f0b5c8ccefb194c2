// The measures of the pitch and the places on it, in world units from the centre spot.
#pragma once
#include <array>
#include <span>
#include <vector>

#include "gameframework/player.h"
#include "platform/base/random.h"

namespace lumidor::disc_soccer {

constexpr float pixel = 1 / 70.f;  // of the canvas at 9:16
constexpr Vec2 halfPitch = Vec2{500, 720} * pixel;
constexpr float cornerRadius = 56 * pixel;
constexpr float halfGoalWidth = 164 * pixel, goalDepth = 88 * pixel;
constexpr float discRadius = 56 * pixel, ballRadius = 38 * pixel;
constexpr int discsOfEach = 5;

inline constexpr std::array<Player, 2> PLAYERS_ORDER{Player::RED, Player::BLUE};
constexpr bool IsBottom(Player player)
{
    return player == Player::RED;
}

std::vector<Vec2> WallOutline();  // once around the pitch and through both goals

// Where the bottom side's discs stand at a kick-off; the top side mirrors it.
using Formation = std::array<Vec2, discsOfEach>;
std::span<const Formation> Formations();
int DrawFormation(int count, int previous, int disabled, Random& random);  // neither of the two

struct Circle {
    Vec2 centre;
    float radius;
};
// A random place for a disc within the area. If none turns up free, the least crowded one that was tried.
Vec2 DrawFreePosition(Rect area, std::span<const Circle> taken, Random& random);

}  // namespace lumidor::disc_soccer
