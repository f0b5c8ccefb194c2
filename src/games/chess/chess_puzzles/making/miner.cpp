#include "games/chess/chess_puzzles/making/miner.h"

#include <algorithm>

#include "foundation/seeded_random.h"

namespace lumidor::chess_puzzles {
namespace {

constexpr int longestGame = 110, fewestPieces = 8;
constexpr int playDepth = 3, screenDepth = 4, proofDepth = 8;
constexpr int oversightOneIn = 30;   // of the moves that simply leave a piece to be taken
constexpr int decidedScore = 450;    // the game is given up
constexpr int evenScore = 120;       // before a mistake its maker is at most so far behind
constexpr int pauseAfterPuzzle = 4;  // half-moves, so that a game's puzzles don't look alike

// Far quicker than a search of all moves, and finds most short mates.
bool MatesByChecks(const Board& board, int moves)
{
    MoveCodes tries = board.GenerateMoves();
    return moves > 0 && std::ranges::any_of(tries, [&](MoveCode move) {
               Board next = board.After(move);
               if (!next.IsInCheck(next.sideToMove) || next.IsInCheck(board.sideToMove)) return false;
               MoveCodes replies = next.GenerateLegalMoves();
               return std::ranges::all_of(
                   replies, [&](MoveCode reply) { return MatesByChecks(next.After(reply), moves - 1); });
           });
}

bool Promotes(const Line& line)
{
    for (int i = 1; i < int(line.moves.size()); i += 2)
        if (IsPromo(line.moves[i])) return true;
    return false;
}

class Miner {
public:
    Miner(int seed, Quarry quarry) : random_(seed), quarry_(quarry) {}

    std::vector<Line> Play(const OpeningDatabase& book)
    {
        PlayOpening(book);
        for (int ply = 0, lookFrom = 0; ply < longestGame; ++ply) {
            auto moves = RankMoves();
            if (moves.empty() || std::popcount(board_.AllPieces()) < fewestPieces) break;
            ScoredMove best = analyser_.Best(board_, playDepth);
            if (std::abs(best.score) > decidedScore) break;
            if (ply >= lookFrom && best.score > -evenScore && LookForPuzzle(moves))
                lookFrom = ply + pauseAfterPuzzle;
            if (!Advance(moves, best)) break;
        }
        return found_;
    }

private:
    // The book knows only Black's moves: White makes one that leads into it.
    void PlayOpening(const OpeningDatabase& book)
    {
        for (int left = random_.Next(2, 9); left > 0; --left) {
            std::vector<MoveCode> known;
            for (MoveCode move : board_.GenerateLegalMoves())
                if (auto* position = book.Find(board_.After(move).ZobristHash))
                    known.insert(known.end(), position->moves.size() * position->moves.size(), move);
            if (known.empty()) return;
            board_.MakeMove(known[random_.Next(int(known.size()))]);
            board_.MakeUserMoveLenient(book.Find(board_.ZobristHash)->Pick(random_.NextDouble())->uci());
        }
    }

    // By their immediate gain, the best first: a careless player sees a capture, but not always what follows.
    std::vector<ScoredMove> RankMoves()
    {
        std::vector<ScoredMove> moves;
        for (MoveCode move : board_.GenerateLegalMoves()) {
            int appeal = (IsCapture(move) ? 110 : 0) + random_.Next(45);
            int careful = -analyser_.Score(board_.After(move), 0);
            moves.push_back({move, std::min(careful, decidedScore) + appeal});
        }
        std::ranges::stable_sort(moves, std::greater(), &ScoredMove::score);
        return moves;
    }

    bool LookForPuzzle(const std::vector<ScoredMove>& moves)
    {
        int solver = -board_.sideToMove;
        Bitboard nearPromotion = solver == White ? RankMask(5) | RankMask(6) : RankMask(2) | RankMask(1);
        if (quarry_ == Quarry::Promotions && !(board_.Pieces(solver, Pawn) & nearPromotion)) return false;
        for (int rank = 0; rank < int(moves.size()); ++rank) {
            MoveCode mistake = moves[rank].move;
            int depth = RefutedAt(mistake, rank);
            auto line = depth ? FindSolution(analyser_, board_, mistake, depth) : std::nullopt;
            if (!line || !IsWanted(*line)) continue;
            line = FindSolution(analyser_, board_, mistake, proofDepth);
            if (!line || IsKnown(*line)) continue;
            found_.push_back(*line);
            return true;
        }
        return false;
    }

    // The depth at which the move is seen to lose, or 0. The more appealing it is, the deeper the search.
    int RefutedAt(MoveCode move, int rank)
    {
        Board after = board_.After(move);
        bool losesAtOnce = analyser_.Reaches(after, winningScore, 0);
        if (losesAtOnce) return random_.Next(oversightOneIn) == 0 ? screenDepth : 0;
        if (MatesByChecks(after, 3)) return screenDepth;
        int depth = rank < 2 ? screenDepth + 2 : rank < 12 ? screenDepth : 2;
        return analyser_.Reaches(after, winningScore, depth) ? std::max(depth, screenDepth) : 0;
    }

    // There are far more puzzles of one move than are needed.
    bool IsWanted(const Line& line)
    {
        if (quarry_ == Quarry::Promotions) return !IsKnown(line) && Promotes(line);
        return !IsKnown(line) &&
               (line.PlayerMoves() > 1 || random_.Next(line.End().IsCheckmated() ? 4 : 10) == 0);
    }

    bool IsKnown(const Line& line) const
    {
        return std::ranges::any_of(found_, [&](auto& other) { return other.moves[1] == line.moves[1]; });
    }

    // Plays the most appealing move that is nearly as good as the best and repeats no position.
    bool Advance(std::vector<ScoredMove> moves, ScoredMove best)
    {
        moves.resize(std::min<int>(moves.size(), 4));
        moves.push_back(best);
        for (auto [move, appeal] : moves) {
            Board after = board_.After(move);
            if (std::ranges::count(seen_, after.ZobristHash)) continue;
            if (move != best.move && analyser_.Reaches(after, 25 - best.score, playDepth - 1)) continue;
            board_ = after;
            seen_.push_back(board_.ZobristHash);
            return true;
        }
        return false;
    }

    SeededRandom random_;
    Quarry quarry_;
    Analyser analyser_;
    Board board_;
    std::vector<std::uint64_t> seen_;
    std::vector<Line> found_;
};

}  // namespace

std::vector<Line> MineGame(const OpeningDatabase& book, int seed, Quarry quarry)
{
    return Miner(seed, quarry).Play(book);
}

}  // namespace lumidor::chess_puzzles
