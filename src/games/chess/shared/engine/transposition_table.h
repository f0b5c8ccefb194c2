// The bitboard engine's transposition table. Threads share it without a lock.
#pragma once
#include <cstdint>

#include "games/chess/shared/engine/notation.h"
#include "platform/base/zeroed_array.h"

namespace lumidor::chess {

enum EntryType { EntryTypeExactValue = 1, EntryTypeLowerBound = 2, EntryTypeUpperBound = 3 };

struct TranspositionTableEntry {
    // From the lowest bit of the data on: type, depth, move, score.
    static constexpr int LengthOfEntryTypeInBits = 3, LengthOfDepthAndEntryTypeInBits = 8;
    static constexpr int LengthOfMoveDepthAndEntryTypeInBits = 24;

    std::uint64_t ZobristHash = 0, Data = 0;

    static constexpr std::uint64_t ComposeData(int score, MoveCode bestMove, int depthSearched,
                                               EntryType type)
    {
        return std::uint64_t(std::int64_t(score)) << LengthOfMoveDepthAndEntryTypeInBits |
               std::uint64_t(bestMove << LengthOfDepthAndEntryTypeInBits |
                             depthSearched << LengthOfEntryTypeInBits | type);
    }
    bool IsValid() const { return Data != 0; }
    int GetScore() const { return int(Data >> LengthOfMoveDepthAndEntryTypeInBits); }
    MoveCode GetBestMove() const { return MoveCode(Data >> LengthOfDepthAndEntryTypeInBits); }
    int GetDepthSearched() const { return Data >> LengthOfEntryTypeInBits & 31; }
    EntryType GetEntryType() const { return EntryType(Data & 7); }
};
constexpr TranspositionTableEntry InvalidEntry;

class TranspositionTable {
public:
    static constexpr int TableSize = 4'200'000;  // 67 MB, taken when first used

    void Add(TranspositionTableEntry entry);  // replaces whatever has its slot
    TranspositionTableEntry Retrieve(std::uint64_t key) const;
    void Populate() const { slots_.Populate(); }

private:
    // A slot holds the key XOR the data, so that two words of different writes don't pass for an entry.
    ZeroedArray<TranspositionTableEntry> slots_{TableSize};
};

}  // namespace lumidor::chess
