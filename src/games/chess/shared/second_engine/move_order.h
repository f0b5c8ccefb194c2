// The order in which the second engine tries moves: the sooner a good one comes, the less is searched.
#pragma once
#include <algorithm>
#include <vector>

#include "games/chess/shared/second_engine/board.h"

namespace lumidor::chess::second {

// The last quiet moves that ended the search of a position, by the depth that remained. The newest first.
class KillerMoves {
public:
    using Slots = std::array<Move, 4>;

    void Expand(int depth);
    void Add(Move move, int depth);
    Slots Get(int depth) const { return moves_[moves_.size() - depth]; }

private:
    std::vector<Slots> moves_;  // those of the root first
};

// How often bringing a piece to a square was good, and how often it wasn't.
class History {
public:
    void Good(const Board& position, Move move, int depth)
    {
        tallies_[Index(position, move)].Positive += depth * depth;
    }
    void Bad(const Board& position, Move move, int depth)
    {
        tallies_[Index(position, move)].Negative += depth * depth;
    }
    float Value(const Board& position, Move move) const;
    void Scale();  // halves what is known

private:
    struct Tally {
        int Positive = 0, Negative = 0;
    };
    static int Index(const Board& position, Move move)
    {
        return move.ToSquare * 12 + ColoredIndex(position[move.FromSquare]);
    }
    std::array<Tally, 64 * 12> tallies_;
};

struct SortedMove {
    float Priority;
    Move move;
};

// Pseudo-legal moves, the highest priority first.
struct MoveList : std::vector<SortedMove> {
    static MoveList SortedCaptures(const Board& position);  // valuable victims, cheap attackers
    static MoveList SortedQuiets(const Board& position, const History& history);
    static MoveList Quiets(const Board& position);
};

// Each of these calls visit(move, child) for legal moves until that answers true, and tells whether it did. A
// list is only made once the moves before it have failed.
namespace MoveSequencer {

bool Try(const Board& position, Move move, auto& visit)
{
    Board child(position, move);
    return !child.IsChecked(position.SideToMove()) && visit(move, child);
}

bool TryAll(const Board& position, const MoveList& moves, auto& visit)
{
    return std::ranges::any_of(moves, [&](SortedMove one) { return Try(position, one.move, visit); });
}

bool PlayCaptures(const Board& position, auto visit)
{
    return TryAll(position, MoveList::SortedCaptures(position), visit);
}

bool Play(const Board& position, auto visit)
{
    return PlayCaptures(position, visit) || TryAll(position, MoveList::Quiets(position), visit);
}

// The remembered best move comes first, and once more in its own place. It may belong to another position
// with the same hash, so it is tested like a killer.
bool Play(const Board& position, Move best, int depth, const KillerMoves& killers, const History& history,
          auto visit)
{
    if (best != Move() && position.IsPlayable(best) && Try(position, best, visit)) return true;
    if (PlayCaptures(position, visit)) return true;

    KillerMoves::Slots tried = killers.Get(depth);
    for (Move killer : tried)
        if (position[killer.ToSquare] == Piece::None && position.IsPlayable(killer) &&
            Try(position, killer, visit))
            return true;

    MoveList quiets = MoveList::SortedQuiets(position, history);
    std::erase_if(quiets, [&](SortedMove one) { return std::ranges::count(tried, one.move) > 0; });
    return TryAll(position, quiets, visit);
}

}  // namespace MoveSequencer
}  // namespace lumidor::chess::second
