// The board of 8 x 8 coloured squares, with (0, 0) at the bottom left. Its events tell the view what changes.
#pragma once
#include <optional>

#include "games/blocks/block_burst/model/blocks_config.h"
#include "games/blocks/block_burst/search/board.h"
#include "platform/base/event.h"

namespace lumidor::block_burst {

struct BlockBurstGridCell {
    Vec2i GridPosition;
    int ColorIndex = 0;
    friend bool operator==(const BlockBurstGridCell&, const BlockBurstGridCell&) = default;
};
using Cells = std::vector<BlockBurstGridCell>;

// Full rows and columns, in the order of the squares of the block that fills them.
struct Lines {
    std::vector<int> rows, cols;

    int Count() const { return int(rows.size() + cols.size()); }
    bool Cover(Vec2i position) const;
};

struct Drop {
    std::vector<Vec2i> droppedPositions;
    Lines lines;
    Cells blastedPositions;  // what the lines took, without the block's own squares
    Vec2i focusPosition;     // where the last of the block's squares went; columns go after rows
};

class BlockBurstGrid {
public:
    static constexpr int Width = boardSize, Height = boardSize;

    Event<> OnClear;
    Event<const BlockBurstGridCell&> OnCellAdded;
    Event<const Cells&> OnCellsToDestroy;
    Event<const Drop&, const BlockBurstBlock&> OnLinesComplete;

    static bool PositionIsOnGrid(Vec2i position, int margin = 0);
    static Board BoardOf(const std::vector<Vec2i>& positions);

    const Cells& GridCells() const { return gridCells_; }  // oldest first
    bool IsEmpty() const { return gridCells_.empty(); }
    Board GetBoard() const { return board_; }
    std::optional<int> ColorAt(Vec2i position) const;
    bool IsValidPositionForElement(Vec2i position) const;
    // The lines that the drop would fill; nothing when the block doesn't fit there.
    std::optional<Lines> CanDropAt(Vec2i gridPos, const BlockBurstBlock& block) const;
    bool CanDropABlockOptionSomewhere(const BlockBurstBlock& block, bool withRowOrColComplete = false) const;

    std::optional<Drop> TryDropAt(Vec2i gridPos, const BlockBurstBlock& block);
    std::optional<Drop> TryDropAnywhere(
        const BlockBurstBlock& block);  // at the first place, column by column
    void Restore(const Cells& cells);   // clears no lines, and skips squares that aren't free
    void DestroyCells(const std::vector<Vec2i>& gridPositions);
    void Clear();

private:
    std::optional<Vec2i> FirstPlaceFor(const BlockBurstBlock& block, bool withRowOrColComplete) const;
    void Add(BlockBurstGridCell cell);
    std::optional<BlockBurstGridCell> Take(Vec2i position);
    void DestroyRows(Drop& drop);
    void DestroyCols(Drop& drop);
    bool Blast(Vec2i position, Drop& drop);  // whether it was a square of the block

    Cells gridCells_;
    Board board_;  // the same squares
};

}  // namespace lumidor::block_burst
