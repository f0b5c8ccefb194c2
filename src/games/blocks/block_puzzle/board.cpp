/*
 * Tests and carries out drops with bit sets, one bit a slot. CheckPiece works out what a drop
 * would cover and clear without changing the board, so it serves for previews too, and Apply then
 * makes the change. ToString and Of turn the board into text and back.
 */
#include "games/blocks/block_puzzle/board.h"

#include <algorithm>

namespace lumidor::block_puzzle {
namespace {

// Rows, columns and boxes.
const auto lines = [] {
    std::array<SlotSet, 3 * size> sets;
    for (Vec2i slot : allSlots) {
        // Columns take sets 0 to 8, rows 9 to 17 and boxes 18 to 26. Slot (4, 7) lies in box 1 + 2
        // * 3 = 7 and so joins sets 4, 16 and 25.
        int box = slot.x / boxSize + slot.y / boxSize * boxSize;
        for (int line : {slot.x, size + slot.y, 2 * size + box}) sets[line].set(IndexOf(slot));
    }
    return sets;
}();

// Whether the line is complete.
bool CheckCombo(const SlotSet& line, const SlotSet& canCombo)
{
    return (line & ~canCombo).none();
}

}  // namespace

bool Board::IsFree(Vec2i slot) const
{
    bool isInside = slot.x >= 0 && slot.x < size && slot.y >= 0 && slot.y < size;
    // The bounds come first, since the bit set doesn't check an index in brackets.
    return isInside && !occupied[IndexOf(slot)] && !blocked[IndexOf(slot)];
}

std::optional<Placement> Board::CheckPiece(Vec2i slot, const Cells& piece) const
{
    if (!CanPlace(slot, piece)) return {};
    Placement placement;
    for (Vec2i cell : piece) placement.covered.set(IndexOf(slot + cell));
    SlotSet canCombo = occupied | blocked | placement.covered;
    // Only lines that the piece touches can be cleared, and a slot shared by two of them counts
    // once.
    for (auto& line : lines)
        if ((line & placement.covered).any() && CheckCombo(line, canCombo)) placement.cleared |= line;
    return placement;
}

bool Board::CanPlace(Vec2i slot, const Cells& piece) const
{
    // A piece without cells fits everywhere, so callers must tell empty pieces apart themselves.
    return std::ranges::all_of(piece, [&](Vec2i cell) { return IsFree(slot + cell); });
}

bool Board::CanPlaceAnywhere(const Cells& piece) const
{
    return std::ranges::any_of(allSlots, [&](Vec2i slot) { return CanPlace(slot, piece); });
}

void Board::Apply(const Placement& placement)
{
    // The piece is added before the lines are removed, or its own cleared slots would stay.
    // Blocked slots are not touched.
    occupied = (occupied | placement.covered) & ~placement.cleared;
}

std::string Board::ToString() const
{
    std::string text;
    for (int y = size - 1; y >= 0; --y) {
        for (int x = 0; x < size; ++x) {
            std::size_t slot = IndexOf({x, y});
            text += blocked[slot] ? '#' : occupied[slot] ? 'x' : '.';
        }
        if (y > 0) text += '\n';
    }
    return text;
}

Board Board::Of(const std::string& text)
{
    Board board;
    Vec2i slot{0, size - 1};
    for (char c : text) {
        // Line breaks and other characters take no slot.
        if (c != 'x' && c != '#' && c != '.') continue;
        if (c != '.') (c == 'x' ? board.occupied : board.blocked).set(IndexOf(slot));
        slot = slot.x < size - 1 ? slot + Vec2i{1, 0} : Vec2i{0, slot.y - 1};
    }
    return board;
}

}  // namespace lumidor::block_puzzle
