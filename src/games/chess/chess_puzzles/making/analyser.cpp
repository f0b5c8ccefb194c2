/*
 * Searches chess positions by alpha-beta for the puzzle maker. Search asks the hash table, then
 * tries CanPass, and leaves the rest to SearchMoves, which calls Search again for each position it
 * looks into. When the depth is used up, SearchCaptures follows captures and promotions until
 * Evaluate can judge the position. The table, the killer moves and the history stay filled between
 * calls, so an answer can depend on the calls before it. MatesWithin and ExchangeGain use none of
 * that state.
 */
#include "games/chess/chess_puzzles/making/analyser.h"

#include <algorithm>

#include "games/chess/shared/engine/evaluation.h"

namespace lumidor::chess_puzzles {
namespace {

using Evaluation2::ValueOf;

// A pawn earns a bonus when no enemy pawn ahead stands on its file or a neighbouring one. An enemy
// pawn on d7 first stops c6, d6 and e6, and the loop carries that down to the second rank. A free
// pawn on its sixth rank, index 5, gets 70.
int PassedPawnBonus(const Board& board, int side)
{
    constexpr int byRank[] = {0, 5, 10, 20, 40, 70, 110, 0};
    Bitboard theirs = board.Pieces(-side, Pawn);
    Bitboard stopped = Advanced(theirs, -side) | GetPawnAttacks(theirs, -side);
    for (int step = 0; step < 4; ++step) stopped |= Advanced(stopped, -side);
    int bonus = 0;
    for (int square : Squares(board.Pieces(side, Pawn) & ~stopped))
        bonus += byRank[RankOf(SeenBy(side, square))];
    return bonus;
}

// Makes the games more like human ones: kings stay behind their pawns, and queens approach the other king.
int KingDanger(const Board& board, int side)
{
    Bitboard queens = board.Pieces(-side, Queen);
    if (!queens) return 0;
    // With several queens only the one on the lowest square counts.
    int king = board.GetSquareOfKing(side), queen = std::countr_zero(queens);
    int distance = std::abs(FileOf(king) - FileOf(queen)) + std::abs(RankOf(king) - RankOf(queen));
    bool isSheltered = GetKingAttacks(king) & board.Pieces(side, Pawn);
    // An unsheltered king two ranks up with the queen 3 steps away gives 70 - 9 + 30 = 91. A
    // sheltered king at home with the queen 6 steps away gives -18, which counts in its favour.
    return 35 * std::min(RankOf(SeenBy(side, king)), 3) - 3 * distance + (isSheltered ? 0 : 30);
}

int Evaluate(const Board& board)
{
    auto position = [&](int side) {
        return Evaluation2::PlacementBonus(board, side) + PassedPawnBonus(board, side) -
               KingDanger(board, side);
    };
    int side = board.sideToMove;
    return Evaluation2::MaterialBalance(board, side) + position(side) - position(-side);
}

int Booty(const Board& board, MoveCode move)
{
    // The target square of an en passant capture is empty, so the victim has to be named. A
    // promotion counts as a queen gained for a pawn.
    Kind victim = IsEnPassant(move) ? Pawn : board.squareToPiece[GetToSquare(move)].GetKind();
    return ValueOf(victim) + (IsPromo(move) ? ValueOf(Queen) - ValueOf(Pawn) : 0);
}

// What `side` can gain by taking a piece of that value on the square, cheapest attacker first.
int RecaptureGain(const Board& board, int square, int value, int side, Bitboard occupied)
{
    Bitboard attackers = board.GetAttackers(square, side, occupied) & occupied;
    for (Kind kind : allKinds) {
        // The 0 stands for declining to capture. If a piece worth 300 can be taken by one worth
        // 100, which is then lost, the gain is 300 - 100 = 200. Clearing the attacker's bit keeps
        // it from capturing twice.
        if (Bitboard ofKind = attackers & board.Pieces(side, kind))
            return std::max(0, value - RecaptureGain(board, square, ValueOf(kind), -side,
                                                     occupied ^ Bit(std::countr_zero(ofKind))));
    }
    return 0;
}

bool IsQuiet(MoveCode move)
{
    return !IsCapture(move) && !IsPromo(move);
}

// Yields the moves by falling priority, and sorts only as far as they are asked for.
class MovePicker {
public:
    template<class Priority>
    MovePicker(MoveCodes moves, Priority priority)
    {
        // The priority sits above the low 16 bits and the move within them, so one comparison
        // orders both and equal priorities still have a fixed order. The cast in Next gets the
        // move back, also from a negative sum.
        for (MoveCode move : moves) ranked_[count_++] = std::int64_t(priority(move)) * 65536 + move;
    }
    MoveCode Next()
    {
        // The callers' loops end on this value, which relies on InvalidMove being zero.
        if (count_ == 0) return InvalidMove;
        std::swap(*std::max_element(&ranked_[0], &ranked_[count_]), ranked_[count_ - 1]);
        return MoveCode(ranked_[--count_]);
    }

private:
    std::array<std::int64_t, MaxNumberOfMoves + 1> ranked_;
    int count_ = 0;
};

// The table keeps a mate's distance from the position itself, the search that from the root.
int MovedBy(int score, int plies)
{
    // A mate on the next half-move, found 3 plies from the root, scores 29996 there. It is stored
    // as 29999, and read again at ply 5 it becomes 29994. Scores that are no mate stay as they
    // are.
    return MateDistance(score) ? score + plies : MateDistance(-score) ? score - plies : score;
}

}  // namespace

bool MatesWithin(const Board& board, MoveCode move, int moves)
{
    Board next = board.After(move);
    if (next.IsCheckmated()) return true;
    // The recursion ends on exactly 1, so callers must pass at least that.
    if (moves == 1) return false;
    MoveCodes replies = next.GenerateLegalMoves();
    // The count rules out stalemate, as all_of is true for an empty list.
    return replies.Count() > 0 && std::ranges::all_of(replies, [&](MoveCode reply) {
               Board later = next.After(reply);
               MoveCodes tries = later.GenerateLegalMoves();
               return std::ranges::any_of(tries,
                                          [&](MoveCode one) { return MatesWithin(later, one, moves - 1); });
           });
}

int ExchangeGain(const Board& board, MoveCode move)
{
    int from = GetFromSquare(move);
    // After a promotion it is the queen that can be recaptured, not the pawn.
    int atStake = ValueOf(IsPromo(move) ? Queen : board.squareToPiece[from].GetKind());
    return Booty(board, move) -
           RecaptureGain(board, GetToSquare(move), atStake, -board.sideToMove, board.AllPieces() ^ Bit(from));
}

int Analyser::Score(const Board& board, int depth)
{
    return Search(board, -mateScore, mateScore, depth, 0);
}

ScoredMove Analyser::Best(const Board& board, int depth)
{
    bestAtRoot_ = InvalidMove;
    int score = 0;
    // Each pass leaves its best moves in the table, and the next, deeper pass tries them first,
    // which brings earlier cut-offs. Without a legal move the result keeps InvalidMove.
    for (int step = 1; step <= depth; ++step) score = Score(board, step);
    return {bestAtRoot_, score};
}

bool Analyser::Reaches(const Board& board, int score, int depth)
{
    // A window one point wide only answers yes or no, which takes less work than an exact score.
    return Search(board, score - 1, score, depth, 0) >= score;
}

bool Analyser::AnotherMoveReaches(const Board& board, MoveCode except, int score, int depth)
{
    MoveCodes moves = board.GenerateLegalMoves();
    return std::ranges::any_of(moves, [&](MoveCode move) {
        // The window is the same yes-or-no question seen from the other side. Ply 1 keeps mate
        // distances counted from the given board.
        return move != except && -Search(board.After(move), -score, 1 - score, depth - 1, 1) >= score;
    });
}

int Analyser::Search(const Board& board, int alpha, int beta, int depth, int ply)
{
    bool inCheck = board.IsInCheck(board.sideToMove);
    // A check gets one more half-move, and at least one, so that the answers to it are searched
    // and not just captures. The ply limit ends such extensions in long series of checks.
    if (inCheck && ply < 16) depth = std::max(depth, 0) + 1;
    if (depth <= 0) return SearchCaptures(board, alpha, beta, ply);

    // The mask works because the table's size is a power of two. Positions can share a slot, so
    // the hash is compared. The stored move is copied out below because deeper searches may
    // overwrite the slot.
    Entry& entry = table_[board.ZobristHash & (table_.size() - 1)];
    bool isKnown = entry.hash == board.ZobristHash, isProbe = ply > 0 && beta - alpha == 1;
    MoveCode first = isKnown ? entry.move : InvalidMove;
    if (isKnown && isProbe && entry.depth >= depth) {
        int score = MovedBy(entry.score, -ply);
        // A bound is used only when it settles the question. If 100 has to be reached, a stored
        // lower bound of 150 says yes, but an upper bound of 150 leaves it open and the search
        // goes on.
        if (entry.type != (score >= beta ? EntryTypeUpperBound : EntryTypeLowerBound)) return score;
    }
    if (isProbe && !inCheck && CanPass(board, beta, depth, ply)) return beta;

    ScoredMove best = SearchMoves(board, first, alpha, beta, depth, ply);
    // alpha is still the value passed in, as SearchMoves raises only its own copy; a raised one
    // would turn exact scores into upper bounds.
    EntryType type = best.score <= alpha  ? EntryTypeUpperBound
                     : best.score >= beta ? EntryTypeLowerBound
                                          : EntryTypeExactValue;
    entry = {board.ZobristHash, std::int16_t(MovedBy(best.score, ply)), best.move, std::int8_t(depth),
             std::int8_t(type)};
    if (ply == 0) bestAtRoot_ = best.move;
    return best.score;
}

// Whether the side to move is so far ahead that it could skip its move. With only pawns that may be an
// advantage.
bool Analyser::CanPass(const Board& board, int beta, int depth, int ply)
{
    int side = board.sideToMove;
    if (board.GetBoardForSide(side) == (board.Pieces(side, Pawn) | board.Pieces(side, King))) return false;
    if (MateDistance(std::abs(beta))) return false;
    int lead = Evaluate(board) - beta;
    if (depth == 1) return lead >= 150;
    if (lead < 0 || board.castlingAndEnPassant.HasEnPassantSquare()) return false;
    Board passed = board;
    passed.SetSideToMove(-side);
    // The reply is searched less deeply: depth 3 becomes 1, depth 8 becomes 8 - 3 - 1 = 4.
    return -Search(passed, -beta, 1 - beta, std::max(depth - 3 - depth / 6, depth > 2 ? 1 : 0), ply + 1) >=
           beta;
}

ScoredMove Analyser::SearchMoves(const Board& board, MoveCode first, int alpha, int beta, int depth, int ply)
{
    int side = board.sideToMove, tried = 0;
    bool inCheck = board.IsInCheck(side);
    // The most a quiet move is expected to reach near the leaves: at depth 2 an evaluation of 40
    // gives 300, so with alpha at 350 such moves are skipped. Elsewhere mateScore switches this
    // off.
    int hope = depth <= 2 && !inCheck ? Evaluate(board) + 130 * depth : mateScore;
    // This is the result when there is no legal move: mated, worse the nearer to the root, or 0
    // for stalemate.
    ScoredMove best{InvalidMove, inCheck ? ply - mateScore : 0};
    MovePicker picker(board.GenerateMoves(),
                      [&](MoveCode move) { return move == first ? 1 << 30 : Priority(board, move, ply); });
    while (MoveCode move = picker.Next()) {
        Board next = board.After(move);
        // The generated moves may leave the own king in check; those are dropped here and not
        // counted as tried.
        if (next.IsInCheck(side)) continue;
        bool isDull = ++tried > 1 && !inCheck && IsQuiet(move) && !next.IsInCheck(-side);
        if (isDull && hope <= alpha) {
            best.score = std::max(best.score, hope);
            continue;
        }
        // Late dull moves are searched less deeply at first: the twelfth at depth 6 gets 6 - 1 - 2
        // = 3. If it still beats alpha, the full search below decides.
        int reduction = isDull && tried > 3 && depth > 2 && ply > 0 ? 1 + (tried > 10 && depth > 4) : 0;
        bool mayBeBetter = tried == 1 || (beta - alpha == 1 && reduction == 0);
        int score = mayBeBetter ? 0 : -Search(next, -alpha - 1, -alpha, depth - 1 - reduction, ply + 1);
        if (mayBeBetter || score > alpha) score = -Search(next, -beta, -alpha, depth - 1, ply + 1);

        // The first legal move replaces the starting value even with a lower score, or the
        // stalemate's 0 would hide a lost position.
        if (tried == 1 || score > best.score) best = {move, score};
        alpha = std::max(alpha, score);
        if (alpha < beta) continue;
        if (IsQuiet(move)) {
            killers_[ply] = move;
            history_[board.squareToPiece[GetFromSquare(move)].Index()][GetToSquare(move)] += depth;
        }
        break;
    }
    return best;
}

int Analyser::SearchCaptures(const Board& board, int alpha, int beta, int ply)
{
    int side = board.sideToMove;
    if (board.IsCheckmated()) return ply - mateScore;
    int stand = Evaluate(board), best = stand;
    // Nobody is forced to capture, so the evaluation as it stands is the least the side to move
    // gets.
    if (best >= beta) return best;

    // Promotions without a capture come only from the full generator, so it is used when a pawn is
    // one step away.
    bool mayPromote = board.Pieces(side, Pawn) & RankMask(side == White ? 6 : 1);
    MovePicker picker(mayPromote ? board.GenerateMoves() : board.GenerateCaptureMoves(), [&](MoveCode move) {
        return 8 * Booty(board, move) + board.squareToPiece[GetFromSquare(move)].GetKind();
    });
    for (MoveCode move = picker.Next(); move && !IsQuiet(move) && best < beta; move = picker.Next()) {
        // Moves come by falling booty, so once one with a margin of 150 can't lift the score above
        // alpha, the later ones can't either, and the loop is left altogether.
        if (int hope = stand + Booty(board, move) + 150; hope <= alpha) return std::max(best, hope);
        if (ExchangeGain(board, move) < 0) continue;
        Board next = board.After(move);
        if (next.IsInCheck(side)) continue;
        best = std::max(best, -SearchCaptures(next, -beta, -std::max(alpha, best), ply + 1));
    }
    return best;
}

// Sound captures, the killer move, the quiet moves by their history score, unsound captures.
int Analyser::Priority(const Board& board, MoveCode move, int ply) const
{
    Piece piece = board.squareToPiece[GetFromSquare(move)];
    if (IsQuiet(move)) return move == killers_[ply] ? 1 << 28 : history_[piece.Index()][GetToSquare(move)];
    int order = 8 * Booty(board, move) + piece.GetKind();
    // The groups lie so far apart that booty can't carry a move from one into another. The table's
    // move gets 1 << 30 in SearchMoves and precedes them all.
    return order + (ExchangeGain(board, move) >= 0 ? 1 << 29 : -(1 << 20));
}

}  // namespace lumidor::chess_puzzles
