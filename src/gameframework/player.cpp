/*
 * Answers questions about a player: which side it belongs to, who is on the other side, and which
 * colours stand for it. Both colour methods go through Normalize first, so a second team member
 * looks like the first, RED2 like RED. Nothing here keeps state.
 */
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

// Does not normalize, so team members are refused too: Invert(RED2) throws, while
// Invert(Normalize(RED2)) gives BLUE.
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
        // Normalize has already turned these two into RED and BLUE, so only a value outside the
        // enum gets to the black below.
        case Player::RED2:
        case Player::BLUE2: break;
    }
    return Color{0, 0, 0};
}

// Pale in light mode: it fills the screen and changes with every turn, and the pieces have the full colour.
Tint GetBackgroundColor(Player player)
{
    switch (Normalize(player)) {
        case Player::RED: return {Color::Hex(0xF7D2CE), Palette::coralGround.dark};
        case Player::BLUE: return {Color::Hex(0xCCDDF8), Palette::azureGround.dark};
        case Player::GREEN: return {Color::Hex(0xC9E7DB), Palette::leafGround.dark};
        case Player::YELLOW: return Palette::Pair(0xFAE2AE, 0x6B5020);
        case Player::RED2:
        case Player::BLUE2: break;
    }
    return Color{0, 0, 0};
}

}  // namespace lumidor::PlayerMethods
