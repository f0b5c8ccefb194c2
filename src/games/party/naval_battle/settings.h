// What a designer would turn: the boards, the options and times of a game, the computer's strength, the
// colours and the sounds.
#pragma once
#include <vector>

#include "gameframework/player.h"
#include "platform/base/math.h"
#include "platform/base/palette.h"

namespace lumidor::naval_battle {

inline constexpr float pixelsPerUnit = 100;
inline constexpr Player players[] = {Player::RED, Player::BLUE};

constexpr int GetPlayerIndex(Player player)
{
    return player == Player::RED ? 0 : 1;
}

// In world units. The same at every difficulty.
struct BattleshipDifficultySettings {
    Vec2i BoardSize{9, 7};
    std::vector<Vec2> Offset{{0, -2.75f}, {0, 2.75f}};  // the boards' centres in the battle
    float CellSize = 0.6f;

    Vec2 GetOffset(int boardIndex) const { return Offset.at(Offset.size() == 1 ? 0 : boardIndex); }
};

struct BattleshipOptions {
    BattleshipDifficultySettings boards;
    bool gapBetweenShips = false;
    bool placeByTap = false;          // a touch on a free cell calls the next ship there
    bool usePlacementTimer = false;   // between two people
    float vsBotShipOpacity = 0.5f;    // of the person's own fleet in the battle
    float endGameShipOpacity = 0.5f;  // of the winner's

    // In seconds.
    float timeToPlaceShips = 60;
    float botTimeToPlaceShips = 0.2f;  // for each
    float delayToStartTurn = 1;
    Vec2 botPlayTime{0.75f, 1.5f};  // the computer thinks for so long: at least, at most
    float gameEndDelay = 0.5f;
};

inline BattleshipOptions StandardOptions()
{
    return {.boards = {.Offset = {{0, -5.17f}, {0, 3.21f}}, .CellSize = 0.94f},
            .gapBetweenShips = true,
            .usePlacementTimer = true,
            .vsBotShipOpacity = 1,
            .endGameShipOpacity = 1,
            .botTimeToPlaceShips = 0.05f,
            .delayToStartTurn = 0.25f,
            .botPlayTime = {0.5f, 0.9f},
            .gameEndDelay = 2};  // long enough to see the winner's fleet
}

// How often the computer aims at a ship: from when it leads by three ships to when it is as far behind. A
// careful player wins 95, 70 and 30 % of the games. Easy's values aren't the lowest, because there the
// computer never follows up a hit.
inline constexpr Vec2 aimOnEasy{0.25f, 0.45f}, aimOnMedium{0.1f, 0.38f}, aimOnHard{0.25f, 0.5f};
inline constexpr int pointsOfThreeShips = 18;

// Ships are drawn in greys, so their colour is that of the deck. Lists go by the player's index.
inline constexpr Tint playerShipColors[] = {Palette::Pair(0x8B96B4, 0xB4BED8),
                                            Palette::Pair(0x8B96B4, 0xB4BED8)};
inline constexpr Tint uiShipColors[] = {Palette::softInk, Palette::softInk};
inline constexpr Tint uiShipDestroyedColors[] = {Palette::Pair(0xC9565E, 0xDB7B80),
                                                 Palette::Pair(0xC9565E, 0xDB7B80)};

constexpr Tint GetPlayerShipColor(Player player)
{
    return playerShipColors[GetPlayerIndex(player)];
}

struct BattleshipAudio {
    static constexpr auto Shoot = "shoot", Hit = "hit", Miss = "miss", ShipDestroyed = "ship_destroyed",
                          Win = "victory_horn";
    static constexpr auto DragShip = "drag_ship", PlaceShip = "place_ship", RotateShip = "rotate_ship";
};

}  // namespace lumidor::naval_battle
