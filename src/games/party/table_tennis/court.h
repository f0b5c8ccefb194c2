// The measures of the table and what the ball can touch.
//
// The rules have axes of their own: x across the table, y up from its surface, and z from RED's end in the
// south to BLUE's in the north.
#pragma once
#include "gameframework/player.h"
#include "platform/base/math.h"

namespace lumidor::table_tennis {

constexpr float halfWidth = 8, halfLength = 12;
constexpr float coordinataPavimento = -3;  // the floor's height

constexpr float SideOf(Player player)  // the sign of z in the player's half
{
    return player == Player::RED ? -1 : 1;
}

// The north paddle, the south paddle, the table.
enum class TipoCollisore { RacchettaNord, RacchettaSud, Tavolo };

// A box that the ball can touch.
struct Collisore {
    TipoCollisore tipoCollisore;
    Vec3 centre, half;

    bool Overlaps(Vec3 ball, float radius) const
    {
        auto beyond = [](float offset, float reach) { return std::max(0.f, std::abs(offset) - reach); };
        Vec3 offset = ball - centre;
        return Vec3{beyond(offset.x, half.x), beyond(offset.y, half.y), beyond(offset.z, half.z)}.Length() <=
               radius;
    }
};

constexpr Collisore table{TipoCollisore::Tavolo, {0, -0.25f, 0}, {halfWidth, 0.25f, halfLength}};

}  // namespace lumidor::table_tennis
