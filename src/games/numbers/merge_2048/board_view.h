// The tiles on the board: they slide, merge and pop as the rules tell, also backwards.
#pragma once
#include <deque>
#include <functional>

#include "framework/pool.h"
#include "framework/tween/sequence.h"
#include "games/numbers/merge_2048/block.h"
#include "games/numbers/merge_2048/round.h"

namespace lumidor::merge_2048 {

class BoardView : public Component {
public:
    BoardView();

    void ApplyGameState(const Board& board);  // as it stands, without any motion
    void SpawnBlocks(const Board& board);     // the tiles of a new game grow in
    // The tiles slide; `onArrived` comes when they have merged and the new tile pops up.
    void AnimateChanges(const Turn& turn, std::function<void()> onArrived);
    void TakeBack(const Turn& turn, std::function<void()> onDone);
    Board Shown() const;

private:
    Block*& OccupiedBlock(Vec2i cell) { return nodes_[cell.y * Board::size + cell.x]; }
    void GenerateGrid();
    void ClearBlocksAndNodes();
    Block& CreateBlock(Vec2i cell, int value);
    Block& SpawnBlock(Vec2i cell, int value);
    void DestroyBlock(Block& block) { blockPool_.Destroy(block); }
    void MergeBlocks(Vec2i cell, Block& mergingBlock);
    void Arrive(const Turn& turn);
    Tween ReverseMove(const TileMove& move);

    std::array<Block*, allCells.size()> nodes_{};  // in the order of `allCells`
    std::deque<Block*> mergingBlocks_;             // second tiles on a cell, in the order of the turn's moves
    Pool<Block> blockPool_;
};

}  // namespace lumidor::merge_2048
