// The board of mancala as fourteen counts: sowing, the extra turn, the capture and the final sweep.
//
// Holes 0 to 5 are RED's pits and 6 its store; 7 to 12 are BLUE's pits and 13 its store.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "gameframework/player.h"

namespace lumidor::mancala {

constexpr int numHoles = 14, pitsPerSide = 6, mostSeeds = 48;

constexpr int GetMancala(Player player)  // its store
{
    return player == Player::RED ? 6 : 13;
}
constexpr Player OwnerOf(int hole)
{
    return hole <= GetMancala(Player::RED) ? Player::RED : Player::BLUE;
}
constexpr bool IsMancala(int hole)
{
    return hole == GetMancala(OwnerOf(hole));
}
constexpr bool InSameSide(int hole, Player player)  // is one of its pits
{
    return OwnerOf(hole) == player && !IsMancala(hole);
}
constexpr int GetOpposite(int pit)
{
    return 12 - pit;
}
// Where the seeds of a pit go, in order.
std::vector<int> GetNextHoles(int pit, int count);

struct Sowing {
    int lastHole = 0;
    bool captures = false;  // the last seed and those opposite have gone into the store
};

struct Board {
    std::array<int, numHoles> holes{};
    Player currentPlayer = Player::RED;

    static Board Dealt(int seedsPerPit, Player first);
    std::string ToString() const;  // "4 4 4 4 4 4 (0)\t4 4 4 4 4 4 (0)"

    bool CanPlay(int pit) const { return InSameSide(pit, currentPlayer) && holes[pit] > 0; }
    std::vector<int> GetMoves() const;
    // From a pit that can be played. The turn passes unless the last seed falls into the own store.
    Sowing Move(int pit);

    int NumSeeds() const;
    int SeedsInPits(Player player) const;
    bool IsGameOver() const;           // a side's pits are empty
    int ScoreOf(Player player) const;  // its store, and once the game is over its pits too

    friend bool operator==(const Board&, const Board&) = default;
};

std::string SerializeState(const Board& board);
Board DeserializeState(const std::string& text);  // throws when it is damaged

}  // namespace lumidor::mancala
