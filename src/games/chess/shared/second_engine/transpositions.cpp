/*
 * Remembers search results by position hash in pairs of neighbouring slots, so that a later search
 * can reuse a score or try the best move first. Store, GetScore and GetBestMove all go through
 * Find, which also sets the age of the entry it meets back to 0. Store turns to Evict when the
 * hash is not in its pair.
 */
#include "games/chess/shared/second_engine/transpositions.h"

#include <algorithm>

#include "games/chess/shared/second_engine/evaluation.h"

namespace lumidor::chess::second {
namespace {

// The table counts a mate's distance from its position, a search from its root.
int MovedBy(int score, int plies)
{
    // Example: a winning mate score M stored at ply 3 is kept as M + 3 and read at ply 5 as M - 2.
    if (!Evaluation::IsCheckmate(score)) return score;
    return score > 0 ? score + plies : score - plies;
}

}  // namespace

Transpositions& Transpositions::Instance()
{
    static Transpositions table(DEFAULT_SIZE_MB);
    return table;
}

void Transpositions::Resize(int megabytes)
{
    table_ = ZeroedArray<HashEntry>(EntriesIn(megabytes));
}

void Transpositions::Clear()
{
    table_ = ZeroedArray<HashEntry>(table_.size());
}

Transpositions::HashEntry* Transpositions::Find(std::uint64_t hash)
{
    // The entry count is even, so flipping the lowest bit stays inside the table.
    std::size_t first = hash % table_.size();
    for (std::size_t index : {first, first ^ 1}) {
        if (table_[index].Hash != hash) continue;
        table_[index].Age = 0;
        return &table_[index];
    }
    return nullptr;
}

// Empties the older and shallower slot of the pair.
Transpositions::HashEntry& Transpositions::Evict(std::uint64_t hash)
{
    std::size_t index = hash % table_.size();
    HashEntry &first = table_[index], &partner = table_[index ^ 1];
    ++first.Age;
    ++partner.Age;
    // With ages 3 and 1 and depths 5 and 6, -2 beats -5 and the first slot goes; a tie empties the
    // partner.
    return (first.Age - first.Depth > partner.Age - partner.Depth ? first : partner) = {.Hash = hash};
}

void Transpositions::Store(std::uint64_t hash, int depth, int ply, SearchWindow window, int score,
                           Move bestMove)
{
    HashEntry* known = Find(hash);
    HashEntry& entry = known ? *known : Evict(hash);
    // Without a new best move, a known entry keeps its earlier one.
    if (bestMove != Move()) entry.BestMove = bestMove;
    // A depth of -1 would wrap to 255 and pass for the deepest search.
    entry.Depth = std::uint8_t(std::max(depth, 0));

    score = MovedBy(score, ply);
    entry.Type = score >= window.Ceiling ? ScoreType::GreaterOrEqual
                 : score <= window.Floor ? ScoreType::LessOrEqual
                                         : ScoreType::Exact;
    entry.Score = std::int16_t(score >= window.Ceiling ? window.Ceiling : std::max(score, window.Floor));
}

std::optional<int> Transpositions::GetScore(std::uint64_t hash, int depth, int ply, SearchWindow window)
{
    HashEntry* entry = Find(hash);
    if (!entry || entry->Depth < depth) return {};
    int score = MovedBy(entry->Score, -ply);
    // A bound answers only when it settles this window: a lower bound must reach the ceiling, an
    // upper bound the floor.
    if (entry->Type == ScoreType::GreaterOrEqual && score < window.Ceiling) return {};
    if (entry->Type == ScoreType::LessOrEqual && score > window.Floor) return {};
    return score;
}

Move Transpositions::GetBestMove(std::uint64_t hash)
{
    HashEntry* entry = Find(hash);
    return entry ? entry->BestMove : Move();
}

}  // namespace lumidor::chess::second
