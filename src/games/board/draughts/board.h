// The draughts board: where the pieces stand, and how they step, capture and are crowned.
//
// Squares are (x, y) from the lower left. RED starts on rows 0 to 2 and moves up.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "gameframework/player.h"
#include "platform/base/math.h"

namespace lumidor::draughts {

constexpr int boardSize = 8;

struct Piece {
    Player player = Player::RED;
    bool isKing = false;
    friend bool operator==(Piece, Piece) = default;
};

// A square.
struct Casella {
    std::optional<Piece> pezzoSopra;  // the piece on it

    bool IsEmpty() const { return !pezzoSopra; }
    bool Holds(Player player) const { return pezzoSopra && pezzoSopra->player == player; }
    bool IsRed() const { return Holds(Player::RED); }
    bool IsKing() const { return pezzoSopra && pezzoSopra->isKing; }
    void Clear() { pezzoSopra.reset(); }
    friend bool operator==(Casella, Casella) = default;
};

// One step or one jump.
struct Move {
    Vec2i from, to;

    bool IsJump() const { return std::abs(to.x - from.x) == 2; }
    Vec2i GetBoxInMiddle() const { return {(from.x + to.x) / 2, (from.y + to.y) / 2}; }  // of a jump
    friend bool operator==(Move, Move) = default;
};

// The 32 squares that pieces use, column by column.
inline constexpr auto darkSquares = [] {
    std::array<Vec2i, 32> squares;
    for (int i = 0; i < 32; ++i) squares[i] = {i / 4, i % 4 * 2 + i / 4 % 2};
    return squares;
}();

bool InBounds(Vec2i square);
int FarRow(Player player);             // where its men are crowned
std::string SquareName(Vec2i square);  // "a1" is the lower left

class Board {
public:
    bool takesForced = true;  // captures are compulsory

    static Board BuildNewGameBoard(bool takesForced);
    // Eight lines from row 7 down: w and W are RED's men and kings, b and B BLUE's.
    static Board Of(std::string_view text, bool takesForced = true);
    std::string ToString() const;

    Casella& operator[](Vec2i square) { return squares_.at(square.x).at(square.y); }
    const Casella& operator[](Vec2i square) const { return squares_.at(square.x).at(square.y); }

    std::vector<Vec2i> GetPiecesForPlayer(Player player) const;
    // Captures first. A piece that goes on with a chain (`isFirstMove` false) may only capture.
    std::vector<Vec2i> GetAllTilesThatPieceCanMoveTo(Vec2i piece, bool isFirstMove) const;
    bool CanTakeSomething(Vec2i piece) const;
    std::vector<Vec2i> PiecesThatCanTake(Player player) const;
    std::vector<Vec2i> PiecesEligibleToMove(Player player) const;

    bool IsPromotion(Move move) const;
    void DoMove(Move move);

    std::uint64_t GetBoardHash() const;  // of the pieces, whoever is to move
    friend bool operator==(const Board&, const Board&) = default;

private:
    std::vector<Vec2i> Captures(Vec2i piece) const;

    std::array<std::array<Casella, boardSize>, boardSize> squares_{};
};

}  // namespace lumidor::draughts
