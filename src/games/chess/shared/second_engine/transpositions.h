// The second engine's transposition table: one for the whole process, made when first used.
#pragma once
#include <mutex>
#include <optional>

#include "games/chess/shared/second_engine/search_window.h"
#include "platform/base/zeroed_array.h"

namespace lumidor::chess::second {

class Transpositions {
public:
    static constexpr int DEFAULT_SIZE_MB = 50, ENTRY_SIZE = 16;

    static Transpositions& Instance();
    explicit Transpositions(int megabytes) : table_(EntriesIn(megabytes)) {}

    void Resize(int megabytes);
    void Clear();
    void Populate() const { table_.Populate(); }

    void Store(std::uint64_t hash, int depth, int ply, SearchWindow window, int score, Move bestMove);
    std::optional<int> GetScore(std::uint64_t hash, int depth, int ply, SearchWindow window);
    Move GetBestMove(std::uint64_t hash);

    // Held by a search. One that a restart has dropped can still be running when the next begins.
    std::mutex inUse;

private:
    enum class ScoreType : std::uint8_t { GreaterOrEqual, LessOrEqual, Exact };
    struct HashEntry {
        std::uint64_t Hash = 0;
        std::int16_t Score = 0;
        std::uint8_t Depth = 0, Age = 0;
        ScoreType Type = ScoreType::GreaterOrEqual;
        Move BestMove;
    };
    static_assert(sizeof(HashEntry) == ENTRY_SIZE);

    static std::size_t EntriesIn(int megabytes) { return (std::size_t(megabytes) << 20) / ENTRY_SIZE; }
    HashEntry* Find(std::uint64_t hash);
    HashEntry& Evict(std::uint64_t hash);

    ZeroedArray<HashEntry> table_;  // a position may lie in either slot of a pair
};

}  // namespace lumidor::chess::second
