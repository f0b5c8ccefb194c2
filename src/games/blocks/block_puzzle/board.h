// The board of the block puzzle: where a piece fits, and which lines it completes.
#pragma once
#include <array>
#include <bitset>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/math.h"

namespace lumidor::block_puzzle {

using Cells = std::vector<Vec2i>;  // of a piece, counted from its pivot, which is (0, 0)

constexpr int size = 9, boxSize = 3;

// All slots, column by column from the lower left: in this order they are searched and saved.
constexpr auto allSlots = [] {
    std::array<Vec2i, size * size> slots{};
    for (int i = 0; i < int(slots.size()); ++i) slots[i] = {i / size, i % size};
    return slots;
}();

// Some of the slots, by their place in `allSlots`.
using SlotSet = std::bitset<size * size>;

constexpr std::size_t IndexOf(Vec2i slot)
{
    return slot.x * size + slot.y;
}

// What a piece does where it is dropped.
struct Placement {
    SlotSet covered;
    SlotSet cleared;  // all slots of the rows, columns and boxes that it completes
};

struct Board {
    SlotSet occupied;
    SlotSet blocked;  // for the whole game; they help to complete a line

    bool IsFree(Vec2i slot) const;
    // With the pivot on this slot. Nothing where the piece doesn't fit.
    std::optional<Placement> CheckPiece(Vec2i slot, const Cells& piece) const;
    bool CanPlace(Vec2i slot, const Cells& piece) const;
    bool CanPlaceAnywhere(const Cells& piece) const;
    void Apply(const Placement& placement);

    // As it looks, with `x` for an occupied and `#` for a blocked slot, the upper row first.
    std::string ToString() const;
    static Board Of(const std::string& text);
};

}  // namespace lumidor::block_puzzle
