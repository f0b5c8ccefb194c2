// The scores of the boards that one search has seen, by their Zobrist hash.
#pragma once
#include <cstdint>
#include <optional>
#include <unordered_map>

#include "games/board/reversi/squares.h"
#include "platform/base/random.h"

namespace lumidor::reversi {

// Of the discs only: the side to move is not part of it.
class ReversiBotZobristHash {
public:
    explicit ReversiBotZobristHash(Random& random)
    {
        for (auto& square : keys_)
            for (auto& key : square) {
                key = random.Bits();
                key = key << 32 | random.Bits();
            }
    }

    std::uint64_t ComputeHash(const Squares& board) const
    {
        std::uint64_t hash = 0;
        for (auto pos : allSquares)
            if (board[pos] != ReversiPlayer::None)
                hash ^= keys_[pos.Index()][board[pos] == ReversiPlayer::White];
        return hash;
    }

private:
    std::uint64_t keys_[Rows * Cols][2];
};

// A score that was cut off is kept like an exact one.
class ReversiBotTranspositionTable {
public:
    // Only what was searched at least as deep.
    std::optional<int> TryGet(std::uint64_t hash, int depth) const
    {
        auto found = table_.find(hash);
        if (found == table_.end() || found->second.Depth < depth) return {};
        return found->second.Score;
    }
    int Store(std::uint64_t hash, int score, int depth)
    {
        table_[hash] = {score, depth};
        return score;
    }

private:
    struct CacheEntry {
        int Score, Depth;
    };
    std::unordered_map<std::uint64_t, CacheEntry> table_;
};

}  // namespace lumidor::reversi
