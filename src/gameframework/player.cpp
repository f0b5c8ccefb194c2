#include "gameframework/player.h"

#include <stdexcept>

#include "foundation/text/format.h"
#include "platform/base/palette.h"

namespace lumidor::PlayerMethods {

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
        case Player::RED: return Palette::coralGround;
        case Player::BLUE: return Palette::azureGround;
        case Player::GREEN: return Palette::leafGround;
        case Player::YELLOW: return {Palette::honey.light, Color::Hex(0x6B5020)};
        case Player::RED2:
        case Player::BLUE2: break;
    }
    return Color{0, 0, 0};
}

}  // namespace lumidor::PlayerMethods
