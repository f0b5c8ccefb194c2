#include "gameframework/player.h"

#include <stdexcept>

#include "foundation/text/format.h"
#include "platform/base/palette.h"

namespace lumidor::PlayerMethods {
namespace {

constexpr Tint Ground(std::uint32_t dark, Tint light)
{
    return {light.light, Color::Hex(dark)};
}

}  // namespace

Player Normalize(Player player)
{
    if (player == Player::RED2) return Player::RED;
    if (player == Player::BLUE2) return Player::BLUE;
    return player;
}

Player Invert(Player player)
{
    if (player == Player::RED) return Player::BLUE;
    if (player == Player::BLUE) return Player::RED;
    throw std::invalid_argument(Format("Cannot invert player {0}", EnumName(player)));
}

bool IsSecond(Player player)
{
    return player == Player::RED2 || player == Player::BLUE2;
}

Tint GetColor(Player player)
{
    switch (Normalize(player)) {
        case Player::RED: return Palette::coral;
        case Player::BLUE: return Palette::azure;
        case Player::GREEN: return Palette::leaf;
        case Player::YELLOW: return Palette::honey;
        case Player::RED2:
        case Player::BLUE2: break;
    }
    return Color{0, 0, 0};
}

Tint GetBackgroundColor(Player player)
{
    switch (Normalize(player)) {
        case Player::RED: return Ground(0x6A2F3A, Palette::coral);
        case Player::BLUE: return Ground(0x1C3964, Palette::azure);
        case Player::GREEN: return Ground(0x1D5145, Palette::leaf);
        case Player::YELLOW: return Ground(0x6B5020, Palette::honey);
        case Player::RED2:
        case Player::BLUE2: break;
    }
    return Color{0, 0, 0};
}

}  // namespace lumidor::PlayerMethods
