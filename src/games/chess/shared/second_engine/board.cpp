/*
 * Holds the second engine's position and plays moves on it, keeping the evaluation and the hash in
 * step with each change instead of recomputing them. Pieces change through Set, and the en passant
 * square, castling rights and side to move each have an updater that swaps the matching hash keys.
 * Move generation yields candidates, which LegalMoves and HasMoves then filter by trying each on
 * another board and looking for check against the mover.
 */
#include "games/chess/shared/second_engine/board.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <stdexcept>

#include "foundation/seeded_random.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"

namespace lumidor::chess::second {
namespace {

// The fixed seed makes the hashes the same in every run, as long as the order of the draws stays:
// for each square its twelve piece keys and its en passant key, then the two sides, then castling.
// An empty square or a missing en passant square counts as 0, so callers can XOR without a test.
class Zobrist {
public:
    Zobrist()
    {
        SeededRandom random(228126);
        auto draw = [&](std::uint64_t& key) {
            std::array<std::uint8_t, 8> bytes;
            random.NextBytes(bytes);
            key = std::bit_cast<std::uint64_t>(bytes);
        };
        for (int square = 0; square < 64; ++square) {
            std::ranges::for_each(pieces_[square], draw);
            draw(enPassant_[square]);
        }
        draw(white_);
        draw(black_);
        std::ranges::for_each(castling_, draw);
    }

    std::uint64_t PieceSquare(Piece piece, int square) const
    {
        return piece == Piece::None ? 0 : pieces_[square][ColoredIndex(piece)];
    }
    std::uint64_t EnPassant(int square) const { return square < 0 ? 0 : enPassant_[square]; }
    std::uint64_t SideToMove(Color color) const { return color == Color::White ? white_ : black_; }
    // One key stands for a whole combination of rights, not for a single right.
    std::uint64_t Castling(int rights) const { return castling_[rights]; }

private:
    std::uint64_t pieces_[64][12], enPassant_[64], white_, black_, castling_[16];
};

const Zobrist zobrist;

constexpr auto rightsLostAt = [] {
    std::array<std::uint8_t, 64> lost{};
    for (auto& castling : castlings) {
        // Combined with OR because castlings to both sides start from the same king's square,
        // where a move costs both rights.
        lost[castling.king.FromSquare] |= castling.right;
        lost[castling.rook.FromSquare] |= castling.right;
    }
    return lost;
}();

bool IsCastling(Piece piece, Move move, const Castling& castling)
{
    // The piece must be compared too, since a rook or queen can make the same move from the king's
    // square.
    return move == castling.king && piece == OfColor(Piece::King, castling.color);
}

bool IsSafe(const Board& board, Move move)
{
    return !Board(board, move).IsChecked(board.SideToMove());
}

}  // namespace

// Expects a new board: it fills only the occupied squares, only takes castling rights away, and
// XORs into the hash that is already there.
void Board::SetupPosition(std::string_view fen)
{
    auto fields = Split(fen, ' ');
    if (fields.size() < 4)
        throw std::invalid_argument(
            Format("FEN needs at least 4 fields. Has only {0} fields.", fields.size()));

    // FEN starts with the eighth rank, so ranks count down while files count up. In "4P3" on the
    // fourth rank the 4 skips to file 4 and the pawn lands on 3 * 8 + 4 = 28, e4.
    int rank = 7;
    for (auto& row : Split(fields[0], '/')) {
        int file = 0;
        for (char letter : row) {
            if (rank < 0 || file > 7) throw std::invalid_argument("The FEN has more squares than a board.");
            if (letter >= '0' && letter <= '9')
                file += letter - '0';
            else
                Set(rank * 8 + file++, Notation::ToPiece(letter));
        }
        --rank;
    }
    sideToMove_ = ToLowerSafe(fields[1]) == "w" ? Color::White : Color::Black;
    for (auto& castling : castlings)
        if (fields[2].find(castling.letter) == std::string::npos) castlingRights_ &= ~castling.right;
    UpdateEnPassent(fields[3] == "-" ? -1 : Notation::ToSquare(fields[3]));
    // These two keys go in once their values are final; Set and UpdateEnPassent have already added
    // their own.
    zobristHash_ ^= zobrist.SideToMove(sideToMove_) ^ zobrist.Castling(castlingRights_);
}

void Board::Set(int square, Piece piece)
{
    // The evaluation and the hash both need the old piece, so the square is overwritten last.
    eval_.Update(state_[square], piece, square);
    zobristHash_ ^= zobrist.PieceSquare(state_[square], square) ^ zobrist.PieceSquare(piece, square);
    state_[square] = piece;
}

void Board::UpdateEnPassent(int square)
{
    zobristHash_ ^= zobrist.EnPassant(enPassantSquare_) ^ zobrist.EnPassant(square);
    enPassantSquare_ = std::int8_t(square);
}

void Board::UpdateCastlingRights(int square)
{
    if (!(castlingRights_ & rightsLostAt[square])) return;
    // The key of the old combination must come out before the rights change, and that of the new
    // one goes in after.
    zobristHash_ ^= zobrist.Castling(castlingRights_);
    castlingRights_ &= ~rightsLostAt[square];
    zobristHash_ ^= zobrist.Castling(castlingRights_);
}

void Board::FlipSideToMove()
{
    // One of the two keys is in the hash, so XORing both swaps them in either direction.
    zobristHash_ ^= zobrist.SideToMove(Color::White) ^ zobrist.SideToMove(Color::Black);
    sideToMove_ = Flip(sideToMove_);
}

// Doesn't check the move, so callers must pass a playable one. A captured piece vanishes when its
// square is overwritten.
void Board::Play(Move move)
{
    int from = move.FromSquare, to = move.ToSquare;
    Piece piece = state_[from];
    Set(to, move.Promotion == Piece::None ? piece : OfColor(move.Promotion, sideToMove_));
    Set(from, Piece::None);

    bool isPawn = TypeOf(piece) == Piece::Pawn;
    // Must run before the en passant square is replaced below. A pawn can only get there by
    // capturing, as the pawn that just passed blocks the straight way. White's e5 to d6 lands on
    // 43 and clears 35, d5.
    if (isPawn && to == enPassantSquare_) Set(to - 8 * int(ColorOf(piece)), Piece::None);
    if (TypeOf(piece) == Piece::King) {
        for (auto& castling : castlings) {
            if (!IsCastling(piece, move, castling)) continue;
            Set(castling.rook.ToSquare, state_[castling.rook.FromSquare]);
            Set(castling.rook.FromSquare, Piece::None);
        }
    }
    // A difference of 16 is a double step: e2 to e4, 12 to 28, leaves 20, e3. Any other move
    // clears the square, so the chance lasts one reply.
    UpdateEnPassent(isPawn && std::abs(to - from) == 16 ? (from + to) / 2 : -1);
    UpdateCastlingRights(from);
    // The target matters as well, because capturing a rook at home ends that castling.
    UpdateCastlingRights(to);
    FlipSideToMove();
}

void Board::PlayNullMove()
{
    FlipSideToMove();
    UpdateEnPassent(-1);
}

bool Board::IsChecked(Color color) const
{
    // Searching bytes works only while a Piece takes one byte and the board has its 64 squares in
    // a row.
    auto* king = static_cast<const Piece*>(std::memchr(state_.data(), int(OfColor(Piece::King, color)), 64));
    if (!king)
        throw std::runtime_error(Format("No {0} King found!", color == Color::White ? "White" : "Black"));
    return IsSquareAttackedBy(int(king - state_.data()), Flip(color));
}

// Looks outwards from the target: if a piece of some type standing there could reach an enemy of
// that type, the enemy reaches it too.
bool Board::IsSquareAttackedBy(int square, Color color) const
{
    auto leaps = [&](const Attacks::Targets& origins, Piece type) {
        for (int origin : origins)
            if (state_[origin] == OfColor(type, color)) return true;
        return false;
    };
    auto slides = [&](std::span<const Attacks::Targets> rays, Piece type) {
        for (auto& ray : rays) {
            for (int origin : ray) {
                Piece piece = state_[origin];
                // Empty squares let the ray go on; the first piece of either colour ends it.
                if (piece == Piece::None) continue;
                if (piece == OfColor(type, color) || piece == OfColor(Piece::Queen, color)) return true;
                break;
            }
        }
        return false;
    };
    // Pawn moves have no such symmetry, so the colour is flipped: white pawns attack e4 from d3
    // and f3, where a black pawn on e4 would capture.
    return leaps(Attacks::Pawn(Flip(color), square), Piece::Pawn) ||
           leaps(Attacks::Knight[square], Piece::Knight) || slides(Attacks::Bishop(square), Piece::Bishop) ||
           slides(Attacks::Rook(square), Piece::Rook) || leaps(Attacks::King[square], Piece::King);
}

bool Board::CanCastle(const Castling& castling) const
{
    if (!(castlingRights_ & castling.right)) return false;
    int king = castling.king.FromSquare, rook = castling.rook.FromSquare, step = rook > king ? 1 : -1;
    // Everything between king and rook must be empty, but only the king's start, passage and goal
    // must be free of attack. For White's queen side b1, c1 and d1 must be empty, yet b1 may be
    // attacked.
    for (int square = king + step; square != rook; square += step)
        if (state_[square] != Piece::None) return false;
    for (int square : {king, king + step, king + 2 * step})
        if (IsSquareAttackedBy(square, Flip(castling.color))) return false;
    return true;
}

// Compares with the candidates only; unlike LegalMoves it doesn't apply IsSafe.
bool Board::IsPlayable(Move move) const
{
    bool found = false;
    CollectMoves(move.FromSquare, [&](Move one) { found = found || one == move; });
    return found;
}

std::vector<Move> LegalMoves(const Board& board)
{
    std::vector<Move> moves;
    moves.reserve(40);
    board.CollectMoves([&](Move move) {
        if (IsSafe(board, move)) moves.push_back(move);
    });
    return moves;
}

// Cheaper than listing the moves: once one is found, no further square is visited and no further
// candidate tried. When it returns false, IsChecked tells checkmate from stalemate.
bool HasMoves(const Board& board)
{
    bool found = false;
    for (int square = 0; square < 64 && !found; ++square)
        board.CollectMoves(square, [&](Move move) { found = found || IsSafe(board, move); });
    return found;
}

}  // namespace lumidor::chess::second
