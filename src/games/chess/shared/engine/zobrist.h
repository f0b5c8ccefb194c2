// The keys from which a position's hash is made. The opening books and saved games store such hashes, so the
// keys never change.
#pragma once
#include <array>
#include <cstdint>

#include "games/chess/shared/engine/board_state.h"

namespace lumidor::chess {

// 64 keys for each piece come first. The castling keys are in the order of the rights' bits.
constexpr int ZobristBlackToMoveIndex = 768, ZobristBlackKingSideCastlingIndex = 769;
constexpr int ZobristEnPassantStartingIndex = 773;
extern const std::array<std::uint64_t, 781> zobristKeys;

inline std::uint64_t ZobristKey(Piece piece, int square)
{
    return zobristKeys[piece.ZobristStartingIndex() + square];
}

inline std::uint64_t ZobristKey(CastlingAndEnPassantRights rights)
{
    std::uint64_t key = 0;
    for (int right : Squares(rights.castlingRights))
        key ^= zobristKeys[ZobristBlackKingSideCastlingIndex + right];
    if (rights.HasEnPassantSquare())
        key ^= zobristKeys[ZobristEnPassantStartingIndex + FileOf(rights.EnPassantSquare)];
    return key;
}

std::uint64_t ComputeZobristHash(const BoardState& state);

}  // namespace lumidor::chess
