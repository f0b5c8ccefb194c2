// A chess position as a plain value: pieces, rights, side to move and the position's 64-bit key.
#pragma once
#include <array>
#include <string>
#include <string_view>

#include "games/chess/shared/engine/bitboard.h"
#include "games/chess/shared/engine/notation.h"
#include "games/chess/shared/engine/piece.h"

namespace lumidor::chess {

enum CastlingMask : int {
    CastleBlackKingSideMask = 1,
    CastleBlackQueenSideMask = 2,
    CastleWhiteKingSideMask = 4,
    CastleWhiteQueenSideMask = 8,
};

// One of the four ways to castle.
struct Castling {
    CastlingMask right;
    char letter;  // in FEN
    Side side;
    MoveFlags flags;
    int kingFrom, kingTo, rookFrom, rookTo;
    Bitboard between;  // king and rook
};
constexpr Castling castlings[] = {
    {CastleWhiteKingSideMask, 'K', White, KingSideCastle, E1, G1, H1, F1, Bit(F1) | Bit(G1)},
    {CastleWhiteQueenSideMask, 'Q', White, QueenSideCastle, E1, C1, A1, D1, Bit(B1) | Bit(C1) | Bit(D1)},
    {CastleBlackKingSideMask, 'k', Black, KingSideCastle, E8, G8, H8, F8, Bit(F8) | Bit(G8)},
    {CastleBlackQueenSideMask, 'q', Black, QueenSideCastle, E8, C8, A8, D8, Bit(B8) | Bit(C8) | Bit(D8)},
};

constexpr int InvalidEnPassantSquare = -1;

struct CastlingAndEnPassantRights {
    std::uint8_t castlingRights = 15;
    // The square that a pawn has just skipped, whether or not it can be taken there.
    std::int16_t EnPassantSquare = InvalidEnPassantSquare;

    bool CanCastle(const Castling& castling) const { return castlingRights & castling.right; }
    bool HasEnPassantSquare() const { return EnPassantSquare != InvalidEnPassantSquare; }
    friend bool operator==(const CastlingAndEnPassantRights&, const CastlingAndEnPassantRights&) = default;
};

struct BoardState {
    std::array<Piece, 64> squareToPiece{};
    std::array<Bitboard, 13> PieceToBitboard{};  // by Piece::Index
    std::uint64_t ZobristHash = 0;
    CastlingAndEnPassantRights castlingAndEnPassant;
    int sideToMove = White;

    // Reports what is odd in the text and reads on. Throws where the text ends before the side to move or
    // puts a piece off the board.
    static BoardState FromFenString(std::string_view fen);
    std::string ToFenString() const;  // always with the move counters "0 1"

    friend bool operator==(const BoardState&, const BoardState&) = default;
};

}  // namespace lumidor::chess
