// The rules of chess on bitboards: which moves there are, making one, check, mate and stalemate.
//
// A move is taken back by restoring the state from before it. Pawns always promote to a queen. Repetitions
// and the other draws by rule are left to the game.
#pragma once
#include "games/chess/shared/engine/board_state.h"

namespace lumidor::chess {

constexpr int MaxNumberOfMoves = 400;

// Lives on the stack: the search makes one for each position.
class MoveCodes {
public:
    void Add(MoveCode move) { moves_[count_++] = move; }
    int Count() const { return count_; }
    MoveCode& operator[](int index) { return moves_[index]; }
    MoveCode* begin() { return moves_.data(); }
    MoveCode* end() { return moves_.data() + count_; }

private:
    std::array<MoveCode, MaxNumberOfMoves> moves_;
    int count_ = 0;
};

// Is told the steps of a legal move, after it was made: capture, move, the rook's move in castling,
// promotion.
class EventHandler {
public:
    virtual void OnMovePiece(int fromSquare, int toSquare) = 0;
    virtual void OnCapturedPiece(int square) = 0;
    virtual void OnPromotion(int square) = 0;

protected:
    ~EventHandler() = default;
};

enum GameStage { GameStage_Middle = 1, GameStage_End = 2 };

class Board : public BoardState {
public:
    Board();  // the start position
    explicit Board(std::string_view fen) : BoardState(FromFenString(fen)) {}
    explicit Board(const BoardState& state) : BoardState(state) {}
    // For saved and stored texts: throws std::invalid_argument unless play can go on from that position.
    static Board FromUntrustedFen(std::string_view fen);

    const BoardState& GetBoardState() const { return *this; }
    void RestoreState(const BoardState& state) { BoardState::operator=(state); }
    void SetSideToMove(int side);
    std::string ToString() const { return ToFenString(); }

    Piece GetPieceAt(Vec2i coordinate) const { return squareToPiece[ConvertXYToSquare(coordinate)]; }
    bool IsEmpty(int square) const { return squareToPiece[square] == Piece::None; }
    Bitboard Pieces(int side, Kind kind) const { return PieceToBitboard[Piece::Of(side, kind).Index()]; }
    int CountOf(int side, Kind kind) const { return std::popcount(Pieces(side, kind)); }
    int CountOf(int side) const { return std::popcount(GetBoardForSide(side)); }
    int GetSquareOfKing(int side) const { return std::countr_zero(Pieces(side, King)); }
    Bitboard GetBoardForSide(int side) const
    {
        const Bitboard* own = &PieceToBitboard[side == Black ? 0 : 7];
        return own[0] | own[1] | own[2] | own[3] | own[4] | own[5];
    }
    Bitboard AllPieces() const { return GetBoardForSide(White) | GetBoardForSide(Black); }

    // The pieces of that side that attack the square when only the `occupied` squares block.
    Bitboard GetAttackers(int square, int side, Bitboard occupied) const;
    // Also for a square that one of them holds and others guard.
    bool IsAttacked(int square, int side) const { return GetAttackers(square, side, AllPieces()) != 0; }
    bool IsInCheck(int sideToCheck) const;
    bool HaveAnyMoves() const;
    bool IsCheckmated() const { return IsInCheck(sideToMove) && !HaveAnyMoves(); }
    bool IsStalemated() const { return !IsInCheck(sideToMove) && !HaveAnyMoves(); }
    GameStage GetGameStage() const;

    // Pseudo-legal targets and moves: they may leave the own king in check. Throws for Piece::None.
    Bitboard GetValidMovesForPiece(Piece piece, int square, Bitboard ownBoard) const;
    bool IsPseudoLegalMove(MoveCode move) const;
    MoveCodes GenerateMoves() const;  // the captures first
    MoveCodes GenerateCaptureMoves() const;
    bool IsLegalMove(MoveCode move) const { return Board(*this).MakeUserMove(move); }
    MoveCodes GenerateLegalMoves() const;

    MoveCode EncodeMove(int fromSquare, int toSquare) const;
    MoveCode EncodeMove(std::string_view longAlgebraicNotation) const;
    // Also understands castling written as the king taking its own rook.
    MoveCode GetMoveLenient(std::string_view longAlgebraicNotation) const;

    // These answer false, and change nothing, when the move is refused. MakeMove trusts the move to be
    // pseudo-legal; MakeUserMove takes any.
    bool MakeMove(MoveCode move, EventHandler* eventHandler = nullptr);
    bool MakeUserMove(MoveCode move, EventHandler* eventHandler = nullptr);
    bool MakeUserMove(std::string_view longAlgebraicNotation);
    bool MakeUserMoveLenient(std::string_view longAlgebraicNotation);
    // The position after a move that is known to be legal.
    Board After(MoveCode move) const;

private:
    Bitboard GetValidMovesForPawn(int side, int square) const;
    Bitboard GetCastlingSpots(int square) const;
    template<class Visit>
    void ForEachPieceToMove(Visit visit) const;

    void Apply(MoveCode move);
    void Put(Piece piece, int square);
    void Remove(int square);
    void JustMoveThePiece(int from, int to);
    void ReplacePawnWithPromotedPiece(int square);
    void UpdateRights(int from, int to);
};

// The squares that a piece other than a pawn attacks from there.
inline Bitboard GetAttacks(Kind kind, int square, Bitboard occupied)
{
    switch (kind) {
        case King: return GetKingAttacks(square);
        case Queen: return GetRookAttacks(occupied, square) | GetBishopAttacks(occupied, square);
        case Rook: return GetRookAttacks(occupied, square);
        case Bishop: return GetBishopAttacks(occupied, square);
        case Knight: return GetKnightAttacks(square);
        case Pawn:
        case NoKind: break;
    }
    return 0;
}

}  // namespace lumidor::chess
