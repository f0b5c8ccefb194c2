/*
 * Keeps one position in three forms that must agree: a piece for each square, a bitboard for each
 * kind of piece and a running hash. Put and Remove change all three together, so Apply moves,
 * captures and promotes through them. Targets come from attack sets, and EncodeMove adds flags
 * that hold only for the current position. MakeMove applies a move, looks at the mover's king and
 * restores the saved state if it is in check. MakeUserMove checks the move against the piece's
 * targets before that.
 */
#include "games/chess/shared/engine/board.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "games/chess/shared/engine/zobrist.h"

namespace lumidor::chess {
namespace {

constexpr Bitboard lastRanks = RankMask(0) | RankMask(7);

// The rights that are lost when a move starts or ends on the square.
constexpr auto rightsLostAt = [] {
    std::array<std::uint8_t, 64> lost{};
    for (auto& castling : castlings) {
        // Both castlings of a side share the king's square, so e1 collects 4 | 8 = 12 while a1
        // gets only 8. Squares that no castling starts from stay 0 and cost no right.
        lost[castling.kingFrom] |= castling.right;
        lost[castling.rookFrom] |= castling.right;
    }
    return lost;
}();

const Castling* CastlingOf(MoveCode move, int side)
{
    if (!IsKingSideCastle(move) && !IsQueenSideCastle(move)) return nullptr;
    // Relies on the order of the table: White before Black, king side before queen side. Black's
    // queen side is therefore entry 2 + 1 = 3.
    return &castlings[(side == Black ? 2 : 0) + IsQueenSideCastle(move)];
}

int CapturedSquare(MoveCode move, int side)
{
    // In en passant the victim isn't on the target square: White going from d5 to e6 takes the
    // pawn on e5, 8 squares lower. The side is the one that moves.
    return GetToSquare(move) - (IsEnPassant(move) ? 8 * side : 0);
}

void Report(MoveCode move, int side, EventHandler& handler)
{
    // The capture goes out first, so a listener can clear the target square before the moving
    // piece arrives there.
    if (IsCapture(move)) handler.OnCapturedPiece(CapturedSquare(move, side));
    handler.OnMovePiece(GetFromSquare(move), GetToSquare(move));
    if (auto* castling = CastlingOf(move, side)) handler.OnMovePiece(castling->rookFrom, castling->rookTo);
    if (IsPromo(move)) handler.OnPromotion(GetToSquare(move));
}

bool HasSoundArmy(const Board& board, int side)
{
    return board.CountOf(side, King) == 1 && board.CountOf(side) <= 16 &&
           !(board.Pieces(side, Pawn) & lastRanks);
}

bool HasSoundRights(const Board& board)
{
    auto rights = board.castlingAndEnPassant;
    for (auto& castling : castlings) {
        bool atHome = board.squareToPiece[castling.kingFrom] == Piece::Of(castling.side, King) &&
                      board.squareToPiece[castling.rookFrom] == Piece::Of(castling.side, Rook);
        if (rights.CanCastle(castling) && !atHome) return false;
    }
    if (!rights.HasEnPassantSquare()) return true;
    // With White to move and e6 skipped, the black pawn must stand on e5, which is e6 - 8. With
    // Black to move and e3 skipped, the negative side turns the step round and the white pawn must
    // be on e4.
    int skipped = rights.EnPassantSquare, side = board.sideToMove;
    return RankOf(SeenBy(side, skipped)) == 5 && board.IsEmpty(skipped) &&
           board.squareToPiece[skipped - 8 * side] == Piece::Of(-side, Pawn);
}

}  // namespace

Board::Board() : Board("rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR w KQkq - 0 1") {}

Board Board::FromUntrustedFen(std::string_view fen)
{
    Board board(fen);
    // The parser logs oddities and reads on, so writing the position out again and comparing shows
    // whether it took the text as written. This also refuses move counters other than "0 1". The
    // last test refuses a position where the side that has just moved left its king in check.
    if (board.ToString() != fen || !HasSoundArmy(board, White) || !HasSoundArmy(board, Black) ||
        !HasSoundRights(board) || board.IsInCheck(-board.sideToMove))
        throw std::invalid_argument(Format("Not a position of a game: '{0}'", fen));
    return board;
}

void Board::SetSideToMove(int side)
{
    // The key is toggled by XOR, so setting the side that is already to move must leave the hash
    // alone.
    if (side != sideToMove) ZobristHash ^= zobristKeys[ZobristBlackToMoveIndex];
    sideToMove = side;
}

// --- attacks and the end of the game ---

Bitboard Board::GetAttackers(int square, int side, Bitboard occupied) const
{
    Bitboard queens = Pieces(side, Queen);
    // Looks outward from the square instead of from each attacker. Pawns need the opposite side's
    // pattern: white pawns that attack e4 stand on d3 and f3, the squares that a black pawn on e4
    // would attack.
    return (GetPawnAttacks(Bit(square), -side) & Pieces(side, Pawn)) |
           (GetKnightAttacks(square) & Pieces(side, Knight)) | (GetKingAttacks(square) & Pieces(side, King)) |
           (GetRookAttacks(occupied, square) & (Pieces(side, Rook) | queens)) |
           (GetBishopAttacks(occupied, square) & (Pieces(side, Bishop) | queens));
}

bool Board::IsInCheck(int sideToCheck) const
{
    // Without a king GetSquareOfKing would give 64, which is off the board, so that case counts as
    // not in check.
    return Pieces(sideToCheck, King) && IsAttacked(GetSquareOfKing(sideToCheck), -sideToCheck);
}

bool Board::HaveAnyMoves() const
{
    auto moves = GenerateMoves();
    // After hands the turn over only in the copy, so sideToMove here is still the mover, whose
    // king must not be left in check. The search stops at the first legal move.
    return std::ranges::any_of(moves, [&](MoveCode move) { return !After(move).IsInCheck(sideToMove); });
}

GameStage Board::GetGameStage() const
{
    auto canAttack = [&](int side) {
        Bitboard minors = Pieces(side, Knight) | Pieces(side, Bishop);
        // Clearing the lowest bit leaves something only if there were at least two minor pieces:
        // 1010 & 1001 = 1000, but 1000 & 0111 = 0.
        return Pieces(side, Queen) && (minors & (minors - 1));
    };
    return canAttack(White) || canAttack(Black) ? GameStage_Middle : GameStage_End;
}

// --- the moves that there are ---

Bitboard Board::GetValidMovesForPawn(int side, int square) const
{
    Bitboard empty = ~AllPieces(), prey = GetBoardForSide(-side);
    if (castlingAndEnPassant.HasEnPassantSquare()) prey |= Bit(castlingAndEnPassant.EnPassantSquare);
    Bitboard single = Advanced(Bit(square), side) & empty;
    // A first step that lands on the third rank can only come from the pawn's starting rank, so e2
    // gives e3 and then e4. If e3 is occupied, single is empty and the double step fails with it.
    Bitboard twice = Advanced(single & RankMask(side == White ? 2 : 5), side) & empty;
    return single | twice | (GetPawnAttacks(Bit(square), side) & prey);
}

Bitboard Board::GetCastlingSpots(int square) const
{
    Bitboard spots = 0;
    for (auto& castling : castlings) {
        if (square != castling.kingFrom || !castlingAndEnPassant.CanCastle(castling)) continue;
        // On the queen side the b-file square must be empty but may be attacked, since only the
        // rook passes over it. The attack tests cover the king's start, the square it crosses
        // (where the rook ends up) and its goal.
        if (AllPieces() & castling.between) continue;
        if (!IsAttacked(castling.kingFrom, -castling.side) && !IsAttacked(castling.rookTo, -castling.side) &&
            !IsAttacked(castling.kingTo, -castling.side))
            spots |= Bit(castling.kingTo);
    }
    return spots;
}

Bitboard Board::GetValidMovesForPiece(Piece piece, int square, Bitboard ownBoard) const
{
    Kind kind = piece.GetKind();
    if (kind == NoKind) throw std::invalid_argument(Format("Invalid piece: {0}", piece));
    // Pawns skip the mask with ownBoard because their pushes need empty squares and their captures
    // need prey.
    if (kind == Pawn) return GetValidMovesForPawn(piece.GetSide(), square);
    Bitboard targets = GetAttacks(kind, square, AllPieces());
    if (kind == King) targets |= GetCastlingSpots(square);
    return targets & ~ownBoard;
}

bool Board::IsPseudoLegalMove(MoveCode move) const
{
    int from = GetFromSquare(move);
    Piece piece = squareToPiece[from];
    // The side is tested first, because GetValidMovesForPiece throws for an empty square. The
    // flags in the move play no part.
    return IsSameSide(piece, sideToMove) &&
           (GetValidMovesForPiece(piece, from, GetBoardForSide(sideToMove)) & Bit(GetToSquare(move)));
}

// Calls visit(from, captures, others) with the targets of each piece.
template<class Visit>
void Board::ForEachPieceToMove(Visit visit) const
{
    Bitboard own = GetBoardForSide(sideToMove), opponent = GetBoardForSide(-sideToMove);
    for (Kind kind : allKinds) {
        for (int from : Squares(Pieces(sideToMove, kind))) {
            Bitboard targets = GetValidMovesForPiece(Piece::Of(sideToMove, kind), from, own);
            // A pawn's captures are found by direction, because the en passant square is empty and
            // wouldn't show up among the opponent's pieces.
            Bitboard captures = targets & (kind == Pawn ? GetPawnAttacks(Bit(from), sideToMove) : opponent);
            visit(from, captures, targets ^ captures);
        }
    }
}

MoveCodes Board::GenerateMoves() const
{
    // Quiet moves wait in a list of their own so that captures of all pieces come before them. A
    // promotion without a capture counts as quiet.
    MoveCodes moves, quiets;
    ForEachPieceToMove([&](int from, Bitboard captures, Bitboard others) {
        for (int to : Squares(captures)) moves.Add(EncodeMove(from, to));
        for (int to : Squares(others)) quiets.Add(EncodeMove(from, to));
    });
    for (MoveCode move : quiets) moves.Add(move);
    return moves;
}

MoveCodes Board::GenerateCaptureMoves() const
{
    MoveCodes moves;
    ForEachPieceToMove([&](int from, Bitboard captures, Bitboard) {
        for (int to : Squares(captures)) moves.Add(EncodeMove(from, to));
    });
    return moves;
}

MoveCodes Board::GenerateLegalMoves() const
{
    MoveCodes legal;
    for (MoveCode move : GenerateMoves())
        if (!After(move).IsInCheck(sideToMove)) legal.Add(move);
    return legal;
}

MoveCode Board::EncodeMove(int fromSquare, int toSquare) const
{
    Piece piece = squareToPiece[fromSquare];
    int flags = IsEmpty(toSquare) ? 0 : Capture;
    if (piece.GetKind() == Pawn) {
        if (RankOf(SeenBy(piece.GetSide(), toSquare)) == 7) flags |= Promotion;
        // No pawn can push onto this square, as the pawn that skipped it stands right in front, so
        // reaching it means a capture. Without en passant the field is -1, which matches no
        // square.
        if (toSquare == castlingAndEnPassant.EnPassantSquare) flags |= EnPassantCapture;
    } else if (piece.GetKind() == King && fromSquare == SeenBy(piece.GetSide(), E1)) {
        // A king otherwise moves one file at most, so two files from its home square can only be
        // castling.
        if (toSquare == fromSquare + 2) flags |= KingSideCastle;
        if (toSquare == fromSquare - 2) flags |= QueenSideCastle;
    }
    return ComposeMove(fromSquare, toSquare, flags);
}

MoveCode Board::EncodeMove(std::string_view longAlgebraicNotation) const
{
    auto [from, to] = ConvertAlgebraicNotationToFromAndToSquares(longAlgebraicNotation);
    return EncodeMove(from, to);
}

MoveCode Board::GetMoveLenient(std::string_view longAlgebraicNotation) const
{
    MoveCode move = EncodeMove(Trimmed(longAlgebraicNotation));
    // Turns e1h1 into e1g1 and e1a1 into e1c1. No ordinary king move reaches that far, so no other
    // move is changed; whether castling is allowed is left to the later checks.
    for (auto& castling : castlings)
        if (GetFromSquare(move) == castling.kingFrom && GetToSquare(move) == castling.rookFrom &&
            squareToPiece[castling.kingFrom] == Piece::Of(castling.side, King))
            return EncodeMove(castling.kingFrom, castling.kingTo);
    return move;
}

// --- making a move ---

bool Board::MakeMove(MoveCode move, EventHandler* eventHandler)
{
    const BoardState before = *this;
    Apply(move);
    // Apply has already passed the turn, so the mover's side comes from the saved state.
    if (IsInCheck(before.sideToMove)) {
        RestoreState(before);
        return false;
    }
    if (eventHandler) Report(move, before.sideToMove, *eventHandler);
    return true;
}

bool Board::MakeUserMove(MoveCode move, EventHandler* eventHandler)
{
    // The flags are worked out anew: those of another position would remove a piece that isn't there.
    return IsPseudoLegalMove(move) &&
           MakeMove(EncodeMove(GetFromSquare(move), GetToSquare(move)), eventHandler);
}

bool Board::MakeUserMove(std::string_view longAlgebraicNotation)
{
    return MakeUserMove(EncodeMove(Trimmed(longAlgebraicNotation)));
}

bool Board::MakeUserMoveLenient(std::string_view longAlgebraicNotation)
{
    return MakeUserMove(GetMoveLenient(longAlgebraicNotation));
}

Board Board::After(MoveCode move) const
{
    Board next = *this;
    next.Apply(move);
    return next;
}

void Board::Apply(MoveCode move)
{
    int from = GetFromSquare(move), to = GetToSquare(move);
    // Must come before the pieces move, as it reads the pawn from its starting square.
    UpdateRights(from, to);
    // The victim has to go before the mover arrives, or its bit and its hash key would stay behind
    // when its square is overwritten.
    if (IsCapture(move)) Remove(CapturedSquare(move, sideToMove));
    JustMoveThePiece(from, to);
    if (auto* castling = CastlingOf(move, sideToMove)) JustMoveThePiece(castling->rookFrom, castling->rookTo);
    if (IsPromo(move)) ReplacePawnWithPromotedPiece(to);
    // Comes last, because the captured square, the rook's move and the new queen's colour all
    // depend on who is moving.
    SetSideToMove(-sideToMove);
}

void Board::UpdateRights(int from, int to)
{
    bool doubleStep = squareToPiece[from].GetKind() == Pawn && std::abs(to - from) == 16;
    // A rook going from a1 to a8 costs both sides a right: 15 & ~(8 | 2) = 5. A pawn going from e2
    // (12) to e4 (28) skips (12 + 28) / 2 = 20, which is e3.
    CastlingAndEnPassantRights rights{
        std::uint8_t(castlingAndEnPassant.castlingRights & ~(rightsLostAt[from] | rightsLostAt[to])),
        std::int16_t(doubleStep ? (from + to) / 2 : InvalidEnPassantSquare)};
    if (rights == castlingAndEnPassant) return;
    ZobristHash ^= ZobristKey(castlingAndEnPassant) ^ ZobristKey(rights);
    castlingAndEnPassant = rights;
}

// The square must be empty. XOR only toggles, so a piece already there would vanish from
// squareToPiece but stay in its bitboard and in the hash.
void Board::Put(Piece piece, int square)
{
    squareToPiece[square] = piece;
    PieceToBitboard[piece.Index()] ^= Bit(square);
    ZobristHash ^= ZobristKey(piece, square);
}

// The square must hold a piece; the same XOR that added its bit and key takes them out again.
void Board::Remove(int square)
{
    Piece piece = std::exchange(squareToPiece[square], Piece::None);
    PieceToBitboard[piece.Index()] ^= Bit(square);
    ZobristHash ^= ZobristKey(piece, square);
}

void Board::JustMoveThePiece(int from, int to)
{
    Put(squareToPiece[from], to);
    Remove(from);
}

void Board::ReplacePawnWithPromotedPiece(int square)
{
    // Called while the mover still has the turn, so sideToMove gives the queen its colour.
    Remove(square);
    Put(Piece::Of(sideToMove, Queen), square);
}

}  // namespace lumidor::chess
