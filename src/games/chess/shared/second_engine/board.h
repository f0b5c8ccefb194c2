// The second engine's position: 64 piece codes, with the hash and the evaluation kept up to date.
//
// A move is played on a copy. Generated moves are pseudo-legal: play one and ask IsChecked for the mover.
#pragma once
#include <vector>

#include "games/chess/shared/second_engine/attacks.h"
#include "games/chess/shared/second_engine/evaluation.h"

namespace lumidor::chess::second {

// The castling letters here are the ones that the castlings table below spells out, upper case for
// White.
constexpr std::string_view STARTING_POS_FEN = "rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR w KQkq - 0 1";

// One bit for each right, so a set of them fits in one number: 1 + 2 + 4 + 8 = 15 is All.
enum CastlingRights : int {
    WhiteKingside = 1,
    WhiteQueenside = 2,
    BlackKingside = 4,
    BlackQueenside = 8,
    All = 15
};

// Squares run from a1 = 0 to h8 = 63, a rank at a time. White's short castling thus takes the king
// from 4 (e1) to 6 (g1) and the rook from 7 (h1) to 5 (f1).
struct Castling {
    CastlingRights right;
    char letter;  // in FEN
    Color color;
    Move king, rook;
};
constexpr Castling WhiteCastlingLong{WhiteQueenside, 'Q', Color::White, {4, 2}, {0, 3}};
constexpr Castling WhiteCastlingShort{WhiteKingside, 'K', Color::White, {4, 6}, {7, 5}};
constexpr Castling BlackCastlingLong{BlackQueenside, 'q', Color::Black, {60, 58}, {56, 59}};
constexpr Castling BlackCastlingShort{BlackKingside, 'k', Color::Black, {60, 62}, {63, 61}};
constexpr Castling castlings[] = {WhiteCastlingLong, WhiteCastlingShort, BlackCastlingLong,
                                  BlackCastlingShort};

class Board {
public:
    Board() = default;                                            // empty
    explicit Board(std::string_view fen) { SetupPosition(fen); }  // throws std::invalid_argument
    // The parent stays as it was, so a search can try the next move without taking the last one
    // back.
    Board(const Board& board, Move move) : Board(board) { Play(move); }

    Piece operator[](int square) const { return state_[square]; }
    Color SideToMove() const { return sideToMove_; }
    std::uint64_t ZobristHash() const { return zobristHash_; }
    int Score() const { return eval_.Score(); }

    void Play(Move move);
    void PlayNullMove();

    bool IsChecked(Color color) const;  // throws when that side has no king
    bool IsSquareAttackedBy(int square, Color color) const;
    bool IsPlayable(Move move) const;  // pseudo-legal

    // These call action(move) for the side to move.
    template<class Action>
    void CollectMoves(int square, Action&& action) const
    {
        // The action is passed on as an lvalue, not forwarded, because it is used twice and must
        // survive the first call.
        CollectQuiets(square, action);
        CollectCaptures(square, action);
    }
    template<class Action>
    void CollectQuiets(int square, Action&& action) const;
    template<class Action>
    void CollectCaptures(int square, Action&& action) const;
    void CollectMoves(auto&& action) const
    {
        // Squares that are empty or hold the other side's pieces cost little: the overloads for
        // one square return at once for them.
        for (int square = 0; square < 64; ++square) CollectMoves(square, action);
    }
    void CollectQuiets(auto&& action) const
    {
        for (int square = 0; square < 64; ++square) CollectQuiets(square, action);
    }
    void CollectCaptures(auto&& action) const
    {
        for (int square = 0; square < 64; ++square) CollectCaptures(square, action);
    }

    // Calls visit(target) for each square that the piece attacks, whatever stands there.
    template<class Visit>
    void ForEachAttacked(int square, Visit visit) const;

    // --- for games to come ---
    void Set(int square, Piece piece);  // the hash and the score follow
    void SetSideToMove(Color color)
    {
        // FlipSideToMove takes no colour and just changes sides, so it must not run when that
        // colour already has the move.
        if (color != sideToMove_) FlipSideToMove();
    }

private:
    void SetupPosition(std::string_view fen);
    void UpdateEnPassent(int square);
    void UpdateCastlingRights(int square);
    void FlipSideToMove();
    bool CanCastle(const Castling& castling) const;
    template<class Action>
    void AddPawnMove(int from, int to, Action& action) const;

    // Zero is Piece::None, so the default board is empty without further setup.
    std::array<Piece, 64> state_{};
    std::uint64_t zobristHash_ = 0;
    Evaluation::Eval eval_;
    std::uint8_t castlingRights_ = All;
    Color sideToMove_ = Color::White;
    // With -1 the comparison in CollectCaptures never succeeds, since targets are squares from 0
    // up.
    std::int8_t enPassantSquare_ = -1;  // that a pawn has just skipped
};

std::vector<Move> LegalMoves(const Board& board);
bool HasMoves(const Board& board);

// Mobility and move generation both rest on this walk. It neither looks at whose turn it is nor
// leaves out the piece's own side, so callers must filter the targets.
template<class Visit>
void Board::ForEachAttacked(int square, Visit visit) const
{
    auto leap = [&](const Attacks::Targets& targets) {
        for (int target : targets) visit(target);
    };
    auto slide = [&](std::span<const Attacks::Targets> rays) {
        for (auto& ray : rays) {
            for (int target : ray) {
                // The visit comes before the test, so the first piece in the way is reported too,
                // as a capture or as a defended piece. The break ends this ray only; the others go
                // on.
                visit(target);
                if (state_[target] != Piece::None) break;
            }
        }
    };
    // TypeOf drops the colour, so both sides share the cases. Only the pawn needs its colour
    // again, because it attacks in one direction. An empty square ends in the default.
    switch (TypeOf(state_[square])) {
        case Piece::Pawn: return leap(Attacks::Pawn(ColorOf(state_[square]), square));
        case Piece::Knight: return leap(Attacks::Knight[square]);
        case Piece::Bishop: return slide(Attacks::Bishop(square));
        case Piece::Rook: return slide(Attacks::Rook(square));
        case Piece::Queen: return slide(Attacks::Queen[square]);
        case Piece::King: return leap(Attacks::King[square]);
        default: return;
    }
}

// The action must return void, because its call is returned from a void function.
template<class Action>
void Board::AddPawnMove(int from, int to, Action& action) const
{
    // Targets outside 8 to 55 lie on the first or the eighth rank, where a pawn must promote. A
    // pawn going from 52 (e7) to 60 (e8) gives four moves, the queen first, and each carries a
    // piece of the mover's colour, as Move's equality compares that too.
    if (to >= 8 && to < 56) return action(Move(from, to));
    for (Piece piece : {Piece::Queen, Piece::Rook, Piece::Bishop, Piece::Knight})
        action(Move(from, to, OfColor(piece, sideToMove_)));
}

template<class Action>
void Board::CollectQuiets(int square, Action&& action) const
{
    Piece piece = state_[square];
    // This also turns away empty squares, whose colour comes out as -2 and matches neither side.
    if (!IsColor(piece, sideToMove_)) return;
    if (TypeOf(piece) == Piece::Pawn) {
        // White moves up by 8 and Black down by 8. No pawn may stand on its last rank, or the next
        // line would read outside the board.
        int step = 8 * int(sideToMove_);
        if (state_[square + step] != Piece::None) return;
        AddPawnMove(square, square + step, action);
        // A blocked first step has already returned, so the double step need only test its far
        // square. From 12 (e2) that is 28, with 20 known to be empty.
        bool isAtHome = square / 8 == (IsWhite(piece) ? 1 : 6);
        if (isAtHome && state_[square + 2 * step] == Piece::None) action(Move(square, square + 2 * step));
        return;
    }
    if (TypeOf(piece) == Piece::King) {
        // Only the king's half is handed out, such as 4 to 6. The rook's half stays in the table.
        for (auto& castling : castlings)
            if (castling.color == sideToMove_ && CanCastle(castling)) action(castling.king);
    }
    ForEachAttacked(square, [&](int target) {
        if (state_[target] == Piece::None) action(Move(square, target));
    });
}

template<class Action>
void Board::CollectCaptures(int square, Action&& action) const
{
    if (!IsColor(state_[square], sideToMove_)) return;
    bool isPawn = TypeOf(state_[square]) == Piece::Pawn;
    ForEachAttacked(square, [&](int target) {
        bool holdsOpponent = IsColor(state_[target], Flip(sideToMove_));
        // The en passant square is empty, so holdsOpponent is false there and the pawn needs the
        // second test. Other pieces get no capture on it. Pawns go through AddPawnMove because a
        // capture can promote as well.
        if (isPawn && (holdsOpponent || target == enPassantSquare_))
            AddPawnMove(square, target, action);
        else if (holdsOpponent)
            action(Move(square, target));
    });
}

}  // namespace lumidor::chess::second
