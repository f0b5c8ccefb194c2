/*
 * Turns FEN text into a position and back. One reader passes through the placement, the side and
 * the rights in that order, each helper leaving it at the start of the next field. Most oddities
 * are logged and reading goes on, so a caller that needs an exact reading must compare the result
 * with ToFenString. The move counters are not read.
 */
#include "games/chess/shared/engine/board_state.h"

#include <cctype>
#include <stdexcept>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/string_reader.h"
#include "games/chess/shared/engine/zobrist.h"

namespace lumidor::chess {
namespace {

void Place(BoardState& state, Piece piece, Vec2i at)
{
    if (piece == Piece::None) return;
    // Only the file needs a check, since the caller's loop keeps the rank between 0 and 7. In
    // "44p" the pawn would land on file 8 and throws, while surplus empty squares at the end of a
    // rank pass.
    if (at.x > 7) throw std::invalid_argument("A rank of the FEN has more than eight squares");
    state.squareToPiece[ConvertXYToSquare(at)] = piece;
    state.PieceToBitboard[piece.Index()] ^= Bit(ConvertXYToSquare(at));
}

void ReadPlacement(BoardState& state, MyStringReader& reader, std::string_view fen)
{
    // Starts at a8, as FEN lists the top rank first. For "3p4" the file goes from 0 to 3, the pawn
    // lands on the d-file, and the file ends at 4 + 4 = 8.
    for (Vec2i at{0, 7}; at.y >= 0;) {
        // Unsigned, because std::isdigit and std::isalpha are undefined for negative values other
        // than EOF.
        unsigned char letter = reader.ReadChar();
        if (letter == ' ') return;
        if (letter == '/') {
            at = {0, at.y - 1};
        } else if (std::isdigit(letter)) {
            at.x += letter - '0';
        } else if (std::isalpha(letter)) {
            Place(state, Piece::FromLetter(char(letter)), at);
            ++at.x;
        } else {
            Log::Error(Format("Unexpected char:{0}, when reading FEN:'{1}'", char(letter), fen));
        }
    }
}

int ReadSide(MyStringReader& reader, std::string_view fen)
{
    char letter = reader.ReadChar();
    // Skips the separator, so that ReadRights starts on the castling field. A letter other than
    // 'b' counts as White.
    reader.ReadChar();
    if (letter != 'b' && letter != 'w')
        Log::Error(Format("Invalid sideToMove '{0}' in FEN string?: {1}", letter, fen));
    return letter == 'b' ? Black : White;
}

CastlingAndEnPassantRights ReadRights(MyStringReader& reader, std::string_view fen)
{
    CastlingAndEnPassantRights rights;
    std::string field;
    if (reader.TryReadToSeparator(field, ' ', true)) {
        // All four rights are set at first and each missing letter clears one. "Kq" lacks 'Q' and
        // 'k', so 15 becomes 7 and then 6; "-" has none of the letters and clears them all.
        for (auto& castling : castlings)
            if (field.find(castling.letter) == field.npos) rights.castlingRights &= ~castling.right;
    } else {
        Log::Error(
            Format("Invalid FEN string (2)?: '{0}' - no castling status - will continue without...", fen));
    }

    if (!reader.TryReadToSeparator(field, ' ', true))
        Log::Error(
            Format("Invalid FEN string (3)?: '{0}' - no en-passant info - will continue without...", fen));
    else if (auto square = AlgebraicToIntegerIndex(field))
        rights.EnPassantSquare = std::int16_t(*square);
    else if (field != "-")
        Log::Error(Format("Unexpected en-passant string '{0}' when parsing FEN string '{1}'", field, fen));
    return rights;
}

std::string RankText(const BoardState& state, int rank)
{
    std::string text;
    for (int file = 0; file < 8; ++file) {
        Piece piece = state.squareToPiece[ConvertXYToSquare({file, rank})];
        if (piece != Piece::None)
            text += piece.Letter();
        else if (!text.empty() && std::isdigit(text.back()))
            ++text.back();
        else
            text += '1';
    }
    return text;
}

}  // namespace

BoardState BoardState::FromFenString(std::string_view fen)
{
    BoardState state;
    MyStringReader reader{std::string(fen)};
    ReadPlacement(state, reader, fen);
    state.sideToMove = ReadSide(reader, fen);
    state.castlingAndEnPassant = ReadRights(reader, fen);
    // Computed from the finished state, since later moves only update this hash by differences.
    state.ZobristHash = ComputeZobristHash(state);
    return state;
}

std::string BoardState::ToFenString() const
{
    std::string placement = RankText(*this, 7), rights;
    for (int rank = 6; rank >= 0; --rank) placement.append("/").append(RankText(*this, rank));
    // The table's order yields the usual "KQkq".
    for (auto& castling : castlings)
        if (castlingAndEnPassant.CanCastle(castling)) rights += castling.letter;
    std::string enPassant = castlingAndEnPassant.HasEnPassantSquare()
                                ? ConvertSquareToAlgebraic(castlingAndEnPassant.EnPassantSquare)
                                : "-";
    return Format("{0} {1} {2} {3} 0 1", placement, sideToMove > 0 ? "w" : "b", rights.empty() ? "-" : rights,
                  enPassant);
}

}  // namespace lumidor::chess
