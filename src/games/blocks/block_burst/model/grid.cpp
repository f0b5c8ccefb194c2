/*
 * Holds the placed cells and finds, drops and bursts blocks. The state is kept twice: gridCells_
 * knows the colours, and board_ answers quickly whether squares, rows or columns are full. Add,
 * Take and Clear change both together, and the other methods go through them. A drop is checked
 * first, then placed whole, and then its full lines are taken out.
 */
#include "games/blocks/block_burst/model/grid.h"

#include <algorithm>

#include "collections/list_extensions.h"

namespace lumidor::block_burst {
namespace {

// The board counts rows from the top: of 8 rows, y = 0 becomes 7 and 7 becomes 0. The same formula
// leads back.
int RowFromTop(int y)
{
    return BlockBurstGrid::Height - 1 - y;
}

}  // namespace

bool Lines::Cover(Vec2i position) const
{
    return Contains(rows, position.y) || Contains(cols, position.x);
}

// A margin accepts squares around the board too: with 1, x may run from -1 to Width.
bool BlockBurstGrid::PositionIsOnGrid(Vec2i position, int margin)
{
    return position.x >= -margin && position.x < Width + margin && position.y >= -margin &&
           position.y < Height + margin;
}

Board BlockBurstGrid::BoardOf(const std::vector<Vec2i>& positions)
{
    Board board;
    for (Vec2i position : positions) board.Set(position.x, RowFromTop(position.y));
    return board;
}

std::optional<int> BlockBurstGrid::ColorAt(Vec2i position) const
{
    auto cell = std::ranges::find(gridCells_, position, &BlockBurstGridCell::GridPosition);
    if (cell == gridCells_.end()) return {};
    return cell->ColorIndex;
}

bool BlockBurstGrid::IsValidPositionForElement(Vec2i position) const
{
    return PositionIsOnGrid(position) && !board_.IsSet(position.x, RowFromTop(position.y));
}

std::optional<Lines> BlockBurstGrid::CanDropAt(Vec2i gridPos, const BlockBurstBlock& block) const
{
    if (!IsValidPositionForElement(gridPos)) return {};
    for (Vec2i delta : block.ExtraPositionsDelta)
        if (!IsValidPositionForElement(gridPos + delta)) return {};

    auto squares = block.SquaresAt(gridPos);
    // The lines are judged on a copy with the block already in it, so asking changes nothing.
    Board after{board_.value | BoardOf(squares).value};
    Lines lines;
    // A drop can complete just the lines that its own squares lie in, so no others are looked at.
    // Several squares may share a line, which must count once.
    for (auto [x, y] : squares) {
        if (after.IsRowFull(RowFromTop(y)) && !Contains(lines.rows, y)) lines.rows.push_back(y);
        if (after.IsColumnFull(x) && !Contains(lines.cols, x)) lines.cols.push_back(x);
    }
    return lines;
}

// Goes column by column from the left, each from the bottom up, and stops at the first match.
std::optional<Vec2i> BlockBurstGrid::FirstPlaceFor(const BlockBurstBlock& block,
                                                   bool withRowOrColComplete) const
{
    for (int x = 0; x < Width; ++x) {
        for (int y = 0; y < Height; ++y) {
            auto lines = CanDropAt({x, y}, block);
            if (lines && (!withRowOrColComplete || lines->Count() > 0)) return Vec2i{x, y};
        }
    }
    return {};
}

bool BlockBurstGrid::CanDropABlockOptionSomewhere(const BlockBurstBlock& block,
                                                  bool withRowOrColComplete) const
{
    return FirstPlaceFor(block, withRowOrColComplete).has_value();
}

std::optional<Drop> BlockBurstGrid::TryDropAnywhere(const BlockBurstBlock& block)
{
    auto place = FirstPlaceFor(block, false);
    return place ? TryDropAt(*place, block) : std::nullopt;
}

std::optional<Drop> BlockBurstGrid::TryDropAt(Vec2i gridPos, const BlockBurstBlock& block)
{
    auto lines = CanDropAt(gridPos, block);
    if (!lines) return {};
    Drop drop{block.SquaresAt(gridPos), *lines};
    // Every square must be in place before anything bursts, since rows and columns can need the
    // same ones.
    for (Vec2i square : drop.droppedPositions) Add({square, block.ColorIndex});
    if (lines->Count() == 0) return drop;

    DestroyRows(drop);
    // Where a row and a column cross, the rows have already taken the cell, so it isn't listed
    // twice.
    DestroyCols(drop);
    OnLinesComplete(drop, block);
    return drop;
}

void BlockBurstGrid::DestroyRows(Drop& drop)
{
    // The last dropped square found sets the focus; the columns move it if they still find one.
    for (int y : drop.lines.rows)
        for (int x = 0; x < Width; ++x)
            if (Blast({x, y}, drop)) drop.focusPosition = {x, drop.lines.rows.front()};
}

void BlockBurstGrid::DestroyCols(Drop& drop)
{
    for (int x : drop.lines.cols)
        for (int y = 0; y < Height; ++y)
            if (Blast({x, y}, drop)) drop.focusPosition = {drop.lines.cols.front(), y};
}

bool BlockBurstGrid::Blast(Vec2i position, Drop& drop)
{
    auto cell = Take(position);
    if (!cell) return false;
    bool wasDropped = Contains(drop.droppedPositions, position);
    // Dropped squares stay out of this list, because an undo puts back what is in it.
    if (!wasDropped) drop.blastedPositions.push_back(*cell);
    return wasDropped;
}

// Cells off the board or on a taken square are skipped.
void BlockBurstGrid::Restore(const Cells& cells)
{
    for (auto cell : cells)
        if (IsValidPositionForElement(cell.GridPosition)) Add(cell);
}

void BlockBurstGrid::DestroyCells(const std::vector<Vec2i>& gridPositions)
{
    Cells destroyed;
    for (Vec2i position : gridPositions)
        if (auto cell = Take(position)) destroyed.push_back(*cell);
    // The event comes even if nothing was there to destroy, with an empty list.
    OnCellsToDestroy(destroyed);
}

void BlockBurstGrid::Clear()
{
    // Listeners are told while the cells are still there.
    OnClear();
    gridCells_.clear();
    board_ = {};
}

// Doesn't check the square: callers must know that it is free and on the board, or a position
// would be listed twice.
void BlockBurstGrid::Add(BlockBurstGridCell cell)
{
    gridCells_.push_back(cell);
    board_.Set(cell.GridPosition.x, RowFromTop(cell.GridPosition.y));
    OnCellAdded(cell);
}

std::optional<BlockBurstGridCell> BlockBurstGrid::Take(Vec2i position)
{
    auto color = ColorAt(position);
    if (!color) return {};
    BlockBurstGridCell cell{position, *color};
    std::erase(gridCells_, cell);
    board_.Unset(position.x, RowFromTop(position.y));
    return cell;
}

}  // namespace lumidor::block_burst
