// The tiles on the board: they slide, merge and pop as the rules tell, also backwards.
#pragma once
#include <functional>

#include "framework/pool.h"
#include "framework/tween/sequence.h"
#include "games/numbers/merge_2048/block.h"
#include "games/numbers/merge_2048/round.h"

namespace lumidor::merge_2048 {

class BoardView : public Component {
public:
    BoardView();  // builds the empty board

    void Show(const Board& board);         // as it stands, without any motion
    void SpawnBlocks(const Board& board);  // the tiles of a new game grow in
    // The tiles slide; `onArrived` comes when they have merged and the new tile pops up.
    void Play(const Turn& turn, std::function<void()> onArrived);
    void TakeBack(const Turn& turn, std::function<void()> onDone);

private:
    Block*& At(Vec2i cell) { return blocks_[cell.y * Board::size + cell.x]; }
    Block& CreateBlock(Vec2i cell, int value);
    Block& SpawnBlock(Vec2i cell, int value);
    Tween Slide(Block& block, Vec2i from, Vec2i to);
    Tween Shrink(Block& block);
    void Arrive(const Turn& turn);

    std::array<Block*, Board::size * Board::size> blocks_{};
    std::vector<Block*> merging_;  // second tiles on a cell, in the order of the turn's moves
    Pool<Block> pool_;
};

}  // namespace lumidor::merge_2048
