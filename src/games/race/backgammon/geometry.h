// Where things lie on the table, in canvas pixels around its middle.
//
// Points 0 to 11 run along the top from right to left, 12 to 23 along the bottom from left to right.
#pragma once
#include <algorithm>

#include "games/race/backgammon/board.h"
#include "platform/base/math.h"

namespace lumidor::backgammon {

constexpr Vec2 tableSize{1032, 1228}, traySize{992, 64};
constexpr float pilonPitch = 77, pilonLength = 400, barWidth = 68, fieldHeight = 1020;
constexpr float pieceSize = 72;
constexpr int piecesWithoutOverlap = 5;

// 1 for the lower row and RED's tray, whose pieces pile upwards; -1 for the upper ones.
constexpr float Inwards(int pilon)
{
    return pilon < numberOfPilons / 2 ? -1 : 1;
}

// So far from the point's base towards its tip.
constexpr Vec2 PlaceOnPilon(int pilon, float distance)
{
    int column = pilon < numberOfPilons / 2 ? numberOfPilons / 2 - 1 - pilon : pilon - numberOfPilons / 2;
    float x = (column - 5.5f) * pilonPitch + (column < 6 ? -barWidth : barWidth) / 2;
    return {x, Inwards(pilon) * (distance + 8 - fieldHeight / 2)};
}

constexpr Vec2 GetPiecePositionOnPilon(int pilon, int pieceIndex, int numberOfPieces)
{
    constexpr float first = pieceSize / 2 + 4, last = pilonLength - pieceSize / 2;
    float spacing =
        numberOfPieces <= piecesWithoutOverlap ? pieceSize : (last - first) / (numberOfPieces - 1);
    return PlaceOnPilon(pilon, first + spacing * pieceIndex);
}

constexpr Vec2 PlaceOfTray(Player player)
{
    return {0, (fieldHeight / 2 + 52) * (player == Player::RED ? -1 : 1)};
}

constexpr Vec2 PlaceInTray(Player player, int place)
{
    return PlaceOfTray(player) + Vec2{66.f * (place - piecesPerSide / 2), 0};
}

constexpr Vec2 PlaceOnBar(int pieceIndex, int numberOfPieces)
{
    float spacing = std::min(pieceSize, (fieldHeight - pieceSize) / numberOfPieces);
    return {0, spacing * (pieceIndex - (numberOfPieces - 1) / 2.f)};
}

}  // namespace lumidor::backgammon
