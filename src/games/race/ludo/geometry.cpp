/*
 * Turns squares and pieces into positions by describing RED's side and mirroring or turning it.
 * PlaceOf takes ring squares from one quarter, turned as often as needed, and home stretches from
 * the distance to the middle, while yards and dice lie in opposite corners.
 */
#include "games/race/ludo/geometry.h"

namespace lumidor::ludo {
namespace {

// A quarter of the ring, in cells, from RED's start on. The others are this one turned clockwise.
constexpr Vec2 arm[] = {{-1, -6}, {-1, -5}, {-1, -4}, {-1, -3}, {-1, -2}, {-2, -1}, {-3, -1},
                        {-4, -1}, {-5, -1}, {-6, -1}, {-7, -1}, {-7, 0},  {-7, 1}};
constexpr float cornerCentre = 4.5f * cellSize, yardPitch = 160;

float Side(Player player)
{
    return player == Player::RED ? 1 : -1;
}

}  // namespace

Vec2 PlaceOf(Slot slot)
{
    if (slot.id >= ringLength) {
        Player owner = slot.GetIdx(Player::RED) >= 0 ? Player::RED : Player::BLUE;
        // The count of cells falls towards the middle as the index grows; a final square is set at
        // 0.95.
        float cellsOut = slot.isFinal() ? 0.95f : pathLength - slot.GetIdx(owner);
        return {0, -Side(owner) * cellsOut * cellSize};
    }
    Vec2 cell = arm[slot.id % std::ssize(arm)];
    // Each turn is a quarter clockwise: square 13 takes the first cell, (-1, -6), and lands on
    // (-6, 1).
    for (int turn = 0; turn < slot.id / std::ssize(arm); ++turn) cell = {cell.y, -cell.x};
    return cell * cellSize;
}

Vec2 PlaceOfYard(Player player)
{
    return Vec2{-cornerCentre, -cornerCentre} * Side(player);
}

Vec2 PlaceInYard(Piece piece)
{
    // Index 0 lies up and to the left of the yard's middle by 80 each way, index 3 down and to the
    // right.
    return PlaceOfYard(piece.player) + Vec2{piece.index % 2 - 0.5f, 0.5f - piece.index / 2} * yardPitch;
}

Vec2 GetDicePosition(Player player)
{
    return Vec2{cornerCentre, -cornerCentre} * Side(player);
}

}  // namespace lumidor::ludo
