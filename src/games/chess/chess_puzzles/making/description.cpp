/*
 * Labels a puzzle's solution with themes, one bit for each, and estimates how hard it is to find.
 * Both jobs first turn the line into steps, one for each of the player's moves, holding the boards
 * before and after it. Tagger looks at single steps, then at neighbouring pairs with the
 * opponent's reply between them, and last at the ending, in mate or in material. Both need a line
 * with at least one player's move, since they read the first step unasked.
 */
#include "games/chess/chess_puzzles/making/description.h"

#include <algorithm>

#include "foundation/text/texts.h"
#include "games/chess/chess_puzzles/themes.h"
#include "games/chess/shared/engine/evaluation.h"

namespace lumidor::chess_puzzles {
namespace {

using Evaluation2::ValueOf;

// One of the player's moves.
struct Step {
    Step(const Line& line, int index) : before(line.Before(index)), move(line.moves[index]) {}

    // Members are initialised in the order of declaration and the later ones use the earlier, so
    // this order must stay.
    Board before;
    MoveCode move;
    Board after = before.After(move);
    int side = before.sideToMove, from = GetFromSquare(move), to = GetToSquare(move);
    // Read before the move, so a promoting pawn is still a pawn here, while KindOn(to) gives the
    // new piece.
    Kind kind = before.squareToPiece[from].GetKind(), victim = before.squareToPiece[to].GetKind();
    bool checks = after.IsInCheck(-side);
    bool isQuiet = !checks && !IsCapture(move) && !IsPromo(move);
    int offered = -ExchangeGain(before, move);
    bool isBackward = (RankOf(to) - RankOf(from)) * side < 0;
    int length = std::max(std::abs(FileOf(to) - FileOf(from)), std::abs(RankOf(to) - RankOf(from)));

    Kind KindOn(int square) const { return after.squareToPiece[square].GetKind(); }
    // The opponent's pieces that the moved piece attacks, when it can see through some squares.
    Bitboard Attacked(Bitboard transparent = 0) const
    {
        // Taking the transparent squares out of the occupancy lets the rays of a sliding piece run
        // on through them.
        Bitboard reach = KindOn(to) == Pawn ? GetPawnAttacks(Bit(to), side)
                                            : GetAttacks(KindOn(to), to, after.AllPieces() & ~transparent);
        return reach & after.GetBoardForSide(-side);
    }
    bool IsWorthTaking(int square) const
    {
        // A king, or a piece worth over 50 more than the attacker, is a target even when guarded;
        // others must be unguarded.
        return KindOn(square) != Pawn &&
               (KindOn(square) == King || ValueOf(KindOn(square)) > ValueOf(kind) + 50 ||
                !after.IsAttacked(square, -side));
    }
};

std::vector<Step> StepsOf(const Line& line)
{
    std::vector<Step> steps;
    for (int i = 1; i < int(line.moves.size()); i += 2) steps.emplace_back(line, i);
    return steps;
}

// Steps from a pawn's theme to the same theme for another piece. This needs kinds that count down
// by one from Pawn, and themes that follow in the same order: a knight, at Pawn - 1, lands one bit
// further.
int ForKind(Theme ofPawn, Kind kind)
{
    return ofPawn + (Pawn - kind);
}

// Lifts the piece off the board and sees whether its king gains an attacker. The square must be
// occupied: on an empty one the XOR would add a blocker instead.
bool IsPinnedToItsKing(const Board& board, int square)
{
    int side = board.squareToPiece[square].GetSide(), king = board.GetSquareOfKing(side);
    Bitboard all = board.AllPieces();
    return board.GetAttackers(king, -side, all ^ Bit(square)) != board.GetAttackers(king, -side, all);
}

class Tagger {
public:
    explicit Tagger(const Line& line) : line_(line), steps_(StepsOf(line)) {}

    BitArray64 Themes()
    {
        TagPhase(steps_[0].before);
        TagLength();
        for (auto& step : steps_) TagMove(step);
        // Step i is moves[2 * i + 1], so for i = 0 the reply is moves[2] and the next step
        // moves[3].
        for (int i = 0; i + 1 < int(steps_.size()); ++i)
            TagTactic(steps_[i], line_.moves[2 * i + 2], steps_[i + 1]);
        if (steps_.back().after.IsCheckmated())
            TagMate(steps_.back());
        else
            TagGain();
        return themes_;
    }

private:
    // Bits are set and never cleared, so a later test that fails doesn't undo an earlier one: one
    // pinned defender is enough.
    void Tag(int theme, bool applies = true)
    {
        if (applies) themes_.SetBit(theme);
    }

    void TagPhase(const Board& board)
    {
        std::vector<Kind> kinds;
        int officers = 0;
        for (Kind kind : {Knight, Bishop, Rook, Queen}) {
            int count = board.CountOf(White, kind) + board.CountOf(Black, kind);
            officers += count;
            if (count > 0) kinds.push_back(kind);
        }
        Tag(officers <= 6                            ? THEME_ENDGAME
            : std::popcount(board.AllPieces()) >= 29 ? THEME_OPENING
                                                     : THEME_MIDDLEGAME);
        // With two rooks a side and no other officers, kinds holds just Rook, and the endgame is
        // named after it.
        Tag(ForKind(THEME_PAWN_ENDGAME, kinds.empty() ? Pawn : kinds[0]), kinds.size() <= 1);
    }

    void TagLength()
    {
        const Step& first = steps_[0];
        bool startsInCheck = first.before.IsInCheck(first.side);
        // Needs the themes for one to four moves to be neighbours. FindGain stops at four moves
        // and FindMate at three, so the sum stays among them.
        Tag(THEME_ONE_MOVE + int(steps_.size()) - 1);
        Tag(THEME_STARTS_IN_CHECK, startsInCheck);
        Tag(THEME_DEFENSIVE_MOVE,
            first.isQuiet && (startsInCheck || first.before.IsAttacked(first.from, -first.side)));
        Tag(THEME_ONLY_CHECKS, steps_.size() > 1 && std::ranges::all_of(steps_, &Step::checks));
    }

    void TagMove(const Step& step)
    {
        Bitboard checkers = step.after.GetAttackers(step.after.GetSquareOfKing(-step.side), step.side,
                                                    step.after.AllPieces());
        bool castles = IsKingSideCastle(step.move) || IsQueenSideCastle(step.move);
        // A checker that isn't on the target square was uncovered by the move. Castling is left
        // out, as there the rook checks beside the king.
        Tag(THEME_DISCOVERED_CHECK, !castles && (checkers & ~Bit(step.to)));
        Tag(THEME_DOUBLE_CHECK, std::popcount(checkers) > 1);
        for (int defender : Squares(step.after.GetAttackers(step.to, -step.side, step.after.AllPieces())))
            Tag(THEME_PIN, IsPinnedToItsKing(step.after, defender));
        Tag(THEME_QUIET_MOVE, step.isQuiet);
        Tag(THEME_PROMOTION, IsPromo(step.move));
        // Ranks count from 0 as the mover sees them, so 6 is one step from promotion.
        Tag(THEME_ADVANCED_PAWN, step.kind == Pawn && RankOf(SeenBy(step.side, step.to)) >= 6);
        Tag(THEME_EN_PASSANT, IsEnPassant(step.move));
        Tag(THEME_CASTLING, castles);
        Tag(THEME_BACKWARD_MOVE, step.isBackward);
        Tag(THEME_LONG_MOVE, step.length >= 5);
    }

    // A tactic counts only where the next move wins material by it.
    void TagTactic(const Step& step, MoveCode reply, const Step& next)
    {
        bool isTaken = GetToSquare(reply) == step.to;
        Tag(THEME_SACRIFICE, isTaken && step.offered >= 150);
        Tag(THEME_QUEEN_SACRIFICE, isTaken && step.offered >= 150 && step.kind == Queen);
        Tag(THEME_EXCHANGE, isTaken && next.to == step.to);
        // The piece that took now stands on step.to, and the next move attacks it there from
        // elsewhere.
        Tag(THEME_DECOY, isTaken && next.to != step.to && (next.Attacked() & Bit(step.to)));
        if (!IsCapture(next.move)) return;

        // A knight on f6 guards d5: step takes the knight, then next takes on d5.
        Tag(THEME_REMOVES_DEFENDER,
            step.before.GetAttackers(next.to, -step.side, step.before.AllPieces()) & Bit(step.to));
        // Puts a blocker back on the square that step left. If the capturing piece then no longer
        // attacks its target, the departure opened the line: a bishop leaves d3, and the queen on
        // d1 takes on d6.
        Tag(THEME_DISCOVERED_ATTACK,
            next.from != step.to &&
                (next.before.GetAttackers(next.to, step.side, next.before.AllPieces() | Bit(step.from)) &
                 Bit(next.from)) == 0 &&
                next.to != step.from);
        Tag(THEME_TRAPPED_PIECE, step.isQuiet && !isTaken && next.to == GetToSquare(reply) &&
                                     (step.Attacked() & Bit(GetFromSquare(reply))));
        Tag(THEME_PIN, (step.Attacked() & Bit(next.to)) && IsPinnedToItsKing(step.after, next.to));
        TagLines(step, next);

        int targets = 0;
        for (int square : Squares(step.Attacked())) targets += step.IsWorthTaking(square);
        if (targets < 2 || next.from != step.to || !(step.Attacked() & Bit(next.to))) return;
        Tag(THEME_FORK);
        Tag(ForKind(THEME_PAWN_FORK, step.kind));
    }

    // Two pieces on one line: the front one can't leave, or it must.
    void TagLines(const Step& step, const Step& next)
    {
        for (int front : Squares(step.Attacked())) {
            // What is seen only through the front piece stands behind it. Knights and pawns see
            // nothing more that way.
            for (int back : Squares(step.Attacked(Bit(front)) & ~step.Attacked())) {
                Tag(THEME_PIN,
                    next.to == front && ValueOf(step.KindOn(back)) > ValueOf(step.KindOn(front)) + 50);
                Tag(THEME_SKEWER, next.to == back && next.from == step.to &&
                                      step.after.IsEmpty(front) != next.before.IsEmpty(front));
            }
        }
    }

    void TagMate(const Step& last)
    {
        int king = last.after.GetSquareOfKing(-last.side), rank = RankOf(SeenBy(-last.side, king));
        Bitboard room = GetKingAttacks(king) & ~last.after.GetBoardForSide(-last.side);
        Tag(THEME_MATE);
        Tag(THEME_MATE_IN_1 + int(steps_.size()) - 1);
        // A king has no theme here: ForKind would carry it past queenMate to the next bit,
        // winsPawn.
        Tag(ForKind(THEME_PAWN_MATE, last.KindOn(last.to)), last.kind != King);
        Tag(THEME_SMOTHERED_MATE, last.kind == Knight && !room);
        Tag(THEME_BACK_RANK_MATE,
            rank == 0 && RankOf(last.to) == RankOf(king) && !(room & ~RankMask(RankOf(king))));
        Tag(THEME_KING_HUNT, rank >= 2);
        Tag(THEME_KINGSIDE_ATTACK, rank < 2 && FileOf(king) >= 5);
        Tag(THEME_QUEENSIDE_ATTACK, rank < 2 && FileOf(king) <= 2);
    }

    // Measures from the position after the mistake, so what the mistake took isn't deducted,
    // unlike in FindGain.
    void TagGain()
    {
        const Step& first = steps_[0];
        // The net gain: a queen for a rook counts as a bishop.
        int gain = Evaluation2::MaterialBalance(steps_.back().after, first.side) -
                   Evaluation2::MaterialBalance(first.before, first.side);
        auto distance = [gain](Kind kind) { return std::abs(ValueOf(kind) - gain); };
        Tag(ForKind(THEME_WINS_PAWN, std::ranges::min(allKinds, {}, distance)));
        Tag(THEME_HANGING_PIECE,
            first.victim != NoKind && first.victim != Pawn && !first.after.IsAttacked(first.to, -first.side));
    }

    const Line& line_;
    std::vector<Step> steps_;
    BitArray64 themes_;
};

// People look at checks and captures first, and at moves that give something away last.
int HardnessOf(const Step& step)
{
    int distractions = 0;
    for (MoveCode other : step.before.GenerateLegalMoves())
        distractions +=
            other != step.move && (IsCapture(other) || step.before.After(other).IsInCheck(-step.side));
    // Other captures and checks add at most 96. A quiet knight move of length 2 among three of
    // them gives 36 + 12 here, then 260 and 25 below.
    int hardness = 12 * std::min(distractions, 8) + 6 * step.length;
    hardness += step.isQuiet ? 260 : step.checks ? 0 : 40;
    hardness -= ValueOf(step.victim) / 10;
    hardness += step.isBackward ? 50 : 0;
    hardness += step.kind == Knight ? 25 : step.kind == Queen ? 0 : 12;
    if (!step.after.IsCheckmated() && step.offered >= 150) hardness += 200 + step.offered / 5;
    // A piece that looks defended and isn't.
    if (step.after.IsAttacked(step.to, -step.side) && step.after.IsCheckmated()) hardness += 120;
    return hardness;
}

}  // namespace

BitArray64 ThemesOf(const Line& line)
{
    return Tagger(line).Themes();
}

std::vector<std::string> ThemeNames()
{
    // A name's place is its bit, so the order must match the Theme values. The space that ends a
    // literal keeps its last name apart from the next literal's first.
    return Split(
        "pawnFork knightFork bishopFork rookFork queenFork kingFork fork pin skewer discoveredAttack "
        "discoveredCheck doubleCheck hangingPiece defensiveMove sacrifice queenSacrifice quietMove opening "
        "middlegame endgame pawnEndgame knightEndgame bishopEndgame rookEndgame queenEndgame promotion "
        "advancedPawn enPassant castling backwardMove longMove exchange mate mateIn1 mateIn2 mateIn3 "
        "backRankMate smotheredMate kingHunt oneMove twoMoves threeMoves fourMoves pawnMate knightMate "
        "bishopMate rookMate queenMate winsPawn winsKnight winsBishop winsRook winsQueen trappedPiece decoy "
        "removesDefender kingsideAttack queensideAttack onlyChecks startsInCheck",
        ' ');
}

int HardnessOf(const Line& line)
{
    auto steps = StepsOf(line);
    int hardness = 7 * std::popcount(line.start.AllPieces()) + 300 * int(steps.size());
    // Later moves are easier: by then the position shows where the line leads.
    for (auto& step : steps) hardness += HardnessOf(step) / (&step == &steps[0] ? 1 : 2);
    if (steps[0].to == GetToSquare(line.moves[0])) hardness -= 50;  // the piece that has just moved

    // How far one must look to prefer the first move.
    Analyser analyser;
    // Searches deeper until the engine picks the solution's move. Agreement at depth 3 adds 210,
    // none by depth 5 adds 420, and a line of one move adds 70 without a search.
    int depth = 1;
    while (steps.size() > 1 && depth < 6 && analyser.Best(steps[0].before, depth).move != steps[0].move)
        ++depth;
    return hardness + 70 * depth;
}

}  // namespace lumidor::chess_puzzles
