// The rules: a ring of 52 squares ("slots"), a home stretch for each side, and four pieces a side.
//
// A side's path has 57 squares: 51 of the ring from its start on, five of its stretch, and its final one.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "gameframework/player.h"

namespace lumidor::ludo {

constexpr int ringLength = 52, pathLength = 57, piecesPerSide = 4, six = 6;
constexpr Player sides[] = {Player::RED, Player::BLUE};

// The ring comes first, from RED's start on, then RED's stretch and BLUE's.
struct Slot {
    int id = 0;

    friend bool operator==(Slot, Slot) = default;
    static Slot OnPath(Player player, int index);
    int GetIdx(Player player) const;  // along that side's path; -1 when it is not on it
    bool isColored() const;           // a start, or a square of a stretch
    bool isFinal() const;
    bool isSafePlace() const;      // no capture happens here
    bool isBridge() const;         // a side leaves the ring here
    std::string ToString() const;  // for logs
};
using Square = std::optional<Slot>;  // none: the yard

inline Slot GetStartSlot(Player player)
{
    return Slot::OnPath(player, 0);
}

std::vector<Slot> GetAllSlots(Player player);  // its path, from its start to its final square
Slot GetLockedSlot(Player player);             // the first of its stretch, which a padlock may bar

inline int GetSlotIdx(Square square, Player player)
{
    return square ? square->GetIdx(player) : -1;
}

struct Piece {
    Player player = Player::RED;
    int index = 0;
    friend bool operator==(Piece, Piece) = default;
    std::string Name() const;  // "Red1"
};
std::array<Piece, piecesPerSide> GetPieces(Player player);

class Board {
public:
    friend bool operator==(const Board&, const Board&) = default;
    // By the indexes along each side's own path; -1 is the yard.
    static Board Of(std::array<int, piecesPerSide> red, std::array<int, piecesPerSide> blue);

    Square SlotOf(Piece piece) const { return slots_[piece.player == Player::BLUE][piece.index]; }
    void SetSlot(Piece piece, Square square) { slots_[piece.player == Player::BLUE][piece.index] = square; }
    std::vector<Piece> PiecesOn(Slot slot) const;
    bool HoldsOpponentOf(Slot slot, Player player) const;
    std::vector<Piece> Locked(Player player) const;  // in the yard
    int NumLocked(Player player) const { return int(Locked(player).size()); }
    int NumFinished(Player player) const;
    bool AllLockedOrFinished(Player player) const
    {
        return NumLocked(player) + NumFinished(player) == piecesPerSide;
    }

    // A side that can't win yet passes its stretch and circles the ring. Both can from the start.
    bool CanWin(Player player) const { return canWin_[player == Player::BLUE]; }
    void AllowPlayerToWin(Player player, bool allowed = true) { canWin_[player == Player::BLUE] = allowed; }

    // The squares that the piece would hop over, its target last. Empty when it can't move.
    std::vector<Slot> Way(Piece piece, int dice) const;
    Square GetSlotAfterMove(Piece piece, int dice) const;
    std::vector<Piece> Movable(Player player, int dice) const;
    std::vector<Piece> GetKilledPiece(Piece piece, int dice) const;
    std::vector<Piece> Move(Piece piece, int dice);  // returns those that it sent to their yard

    std::string ToString() const;
    std::string ToString(Piece piece, bool canInteract) const;  // for logs

private:
    Square NextSlot(Slot slot, Player player) const;

    std::array<std::array<Square, piecesPerSide>, 2> slots_;
    std::array<bool, 2> canWin_{true, true};
};

}  // namespace lumidor::ludo
