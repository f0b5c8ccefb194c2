/*
 * Stores and looks up search results in a fixed array, where the key modulo the table size picks
 * the slot and a newer entry overwrites the older.
 */
#include "games/chess/shared/engine/transposition_table.h"

#include <atomic>

namespace lumidor::chess {

void TranspositionTable::Add(TranspositionTableEntry entry)
{
    auto& slot = slots_[entry.ZobristHash % TableSize];
    std::atomic_ref(slot.ZobristHash).store(entry.ZobristHash ^ entry.Data, std::memory_order_relaxed);
    std::atomic_ref(slot.Data).store(entry.Data, std::memory_order_relaxed);
}

TranspositionTableEntry TranspositionTable::Retrieve(std::uint64_t key) const
{
    auto& slot = slots_[key % TableSize];
    std::uint64_t check = std::atomic_ref(slot.ZobristHash).load(std::memory_order_relaxed);
    std::uint64_t data = std::atomic_ref(slot.Data).load(std::memory_order_relaxed);
    // An untouched slot is all zeros and can match only key 0; its data is then 0, which IsValid
    // rejects.
    return (check ^ data) == key ? TranspositionTableEntry{key, data} : InvalidEntry;
}

}  // namespace lumidor::chess
