/*
 * Draws the 781 keys once at startup and hashes a whole position by XORing those that apply to it.
 */
#include "games/chess/shared/engine/zobrist.h"

#include "foundation/seeded_random.h"

namespace lumidor::chess {
namespace {

std::array<std::uint64_t, 781> InitialiseZobristHash()
{
    // The seed and the order of the draws fix every key. The 781 are 768 for pieces on squares, 1
    // for Black to move, 4 for castling and 8 for en passant files.
    SeededRandom rand(123456);
    std::array<std::uint64_t, 781> keys;
    for (auto& key : keys) {
        std::array<std::uint8_t, 8> bytes;
        rand.NextBytes(bytes);
        key = std::bit_cast<std::uint64_t>(bytes);
    }
    return keys;
}

}  // namespace

const std::array<std::uint64_t, 781> zobristKeys = InitialiseZobristHash();

std::uint64_t ComputeZobristHash(const BoardState& state)
{
    std::uint64_t hash = ZobristKey(state.castlingAndEnPassant);
    if (state.sideToMove == Black) hash ^= zobristKeys[ZobristBlackToMoveIndex];
    for (int square = 0; square < 64; ++square)
        if (Piece piece = state.squareToPiece[square]; piece != Piece::None)
            hash ^= ZobristKey(piece, square);
    return hash;
}

}  // namespace lumidor::chess
