// How good a position looks to the second engine, always from White's side.
//
// Each piece has a middle-game and an endgame value for its square; the pieces left decide the blend.
#pragma once
#include <array>
#include <cstdint>
#include <cstdlib>

#include "games/chess/shared/second_engine/piece.h"

namespace lumidor::chess::second {

class Board;

namespace Evaluation {

constexpr int Midgame = 5255, Endgame = 435;  // phases at which only one of the two values counts
constexpr int CheckmateBase = 9000, CheckmateScore = 9999;
constexpr std::int16_t PhaseValues[] = {0, 155, 305, 405, 1050, 0};

// 64 values for each kind, material included, as White sees the board: the eighth rank first.
using PieceTables = std::array<std::int16_t, 6 * 64>;
extern const PieceTables MidgameTables, EndgameTables;

constexpr int PieceIndex(Piece piece)
{
    return Order(piece) - 1;
}

// A board keeps these sums up to date.
struct Eval {
    std::int16_t MidgameScore = 0, EndgameScore = 0, Phase = 0;

    void Update(Piece oldPiece, Piece newPiece, int square)
    {
        if (oldPiece != Piece::None) RemovePiece(oldPiece, square);
        if (newPiece != Piece::None) AddPiece(newPiece, square);
    }
    int Score() const;

private:
    void AddPiece(Piece piece, int square) { Count(piece, square, 1); }
    void RemovePiece(Piece piece, int square) { Count(piece, square, -1); }
    void Count(Piece piece, int square, int times)
    {
        int entry = PieceIndex(piece) * 64 + (IsBlack(piece) ? square : square ^ 56);
        Phase += times * PhaseValues[PieceIndex(piece)];
        MidgameScore += times * int(ColorOf(piece)) * MidgameTables[entry];
        EndgameScore += times * int(ColorOf(piece)) * EndgameTables[entry];
    }
};

// What the pieces attack and defend, pinned or not.
int GetMobility(const Board& board, int square);
int ComputeMobility(const Board& board);

inline bool IsCheckmate(int score)
{
    return std::abs(score) > CheckmateBase;
}
// The score when that side is mated so many half-moves from the root.
constexpr int Checkmate(Color color, int ply)
{
    return int(color) * (ply - CheckmateScore);
}
// In whole moves.
inline int GetMateDistance(int score)
{
    return (CheckmateScore - std::abs(score) + 1) / 2;
}

}  // namespace Evaluation
}  // namespace lumidor::chess::second
