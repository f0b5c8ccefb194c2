/*
 * Plays turns as motion, with a pooled Block for each tile. nodes_ holds the tile that rests on a
 * cell; one that is about to merge has no cell of its own and waits in mergingBlocks_ until the
 * slide ends. AnimateChanges slides and then lets Arrive merge and add the new tile. TakeBack
 * splits the merged tiles first and then slides back. Both depend on the order of the turn's
 * moves.
 */
#include "games/numbers/merge_2048/board_view.h"

#include <cstdlib>
#include <utility>

namespace lumidor::merge_2048 {
namespace {

// Tiles of 220 at this pitch leave gaps of 20 and, since 4 * 220 + 3 * 20 = 940, a margin of 30 on
// each side.
constexpr float pitch = 240, boardSize = 1000;

constexpr float travelTime = 0.15f;  // across the whole board
constexpr float newPiecePopInTime = 0.3f;
constexpr float bulgeOnMergeTime = 0.08f, mergeBulge = 1.14f;
constexpr float newHighDelay = 0.25f;

Vec2 PlaceOf(Vec2i cell)
{
    // Puts cells 0 to 3 at -360, -120, 120 and 360 around the centre.
    constexpr float middle = (Board::size - 1) / 2.f;
    return Vec2{float(cell.x) - middle, float(cell.y) - middle} * pitch;
}

float GetTravelTime(Vec2i from, Vec2i to)
{
    // One cell takes 0.12 s and three take 0.15 s, so short slides end almost together with long
    // ones. Moves run along one axis, so the sum below is the distance.
    constexpr float shares[] = {0, 0.8f, 0.9f, 1};  // by the number of cells
    return travelTime * shares[std::abs(from.x - to.x) + std::abs(from.y - to.y)];
}

Tween Slide(Block& block, Vec2i from, Vec2i to)
{
    return GameTween::Move(block, PlaceOf(to), GetTravelTime(from, to))
        .SetLocalCoordinate()
        .SetCurve(Ease::OutSine);
}

Tween Shrink(Block& block)
{
    return GameTween::Scale(block, 0, newPiecePopInTime).SetCurve(Ease::InOutSine);
}

}  // namespace

BoardView::BoardView() : blockPool_(*this, [](SceneObject& tile) { tile.With<Block>(); })
{
    GenerateGrid();
}

void BoardView::GenerateGrid()
{
    object.SetSize({boardSize, boardSize});
    object.With<Shape>(Palette::well, 56.f);
    for (Vec2i cell : allCells)
        object.Add("Node", {.at = PlaceOf(cell), .size = {tileSize, tileSize}})
            .With<Shape>(Palette::emptyCell, 36.f);
}

void BoardView::ClearBlocksAndNodes()
{
    blockPool_.DestroyAllActive();
    mergingBlocks_.clear();
    // The pool has taken the tiles back, so no pointer to them may stay.
    nodes_ = {};
}

void BoardView::ApplyGameState(const Board& board)
{
    ClearBlocksAndNodes();
    for (Vec2i cell : allCells)
        if (board[cell]) CreateBlock(cell, board[cell]);
}

void BoardView::SpawnBlocks(const Board& board)
{
    ClearBlocksAndNodes();
    for (Vec2i cell : allCells)
        if (board[cell]) SpawnBlock(cell, board[cell]);
}

Board BoardView::Shown() const
{
    Board board;
    for (std::size_t i = 0; i < nodes_.size(); ++i)
        if (nodes_[i]) board[allCells[i]] = nodes_[i]->Value;
    return board;
}

// --- single tiles -----------------------------------------------------------------------------------

Block& BoardView::CreateBlock(Vec2i cell, int value)
{
    Block& block = blockPool_.Instantiate({.at = PlaceOf(cell), .useLocalPos = true});
    block.Init(value);
    OccupiedBlock(cell) = &block;
    return block;
}

Block& BoardView::SpawnBlock(Vec2i cell, int value)
{
    Block& block = CreateBlock(cell, value);
    GameTween::Scale(block, 1, newPiecePopInTime).SetFrom(0).SetCurve(Ease::InOutSine);
    return block;
}

void BoardView::MergeBlocks(Vec2i cell, Block& mergingBlock)
{
    // Read first, as the block goes back to the pool below and may be handed out again.
    int value = 2 * mergingBlock.Value;
    DestroyBlock(*OccupiedBlock(cell));
    DestroyBlock(mergingBlock);
    GameTween::Scale(CreateBlock(cell, value), mergeBulge, bulgeOnMergeTime)
        .SetCurve(Ease::InOutSine)
        .SetLoops(2, true);
}

// --- a turn -----------------------------------------------------------------------------------------

void BoardView::AnimateChanges(const Turn& turn, std::function<void()> onArrived)
{
    Sequence slide(*this);
    for (auto& move : turn.moves) {
        // The tile nearest to the wall comes first, so a cell is vacated here before a following
        // tile takes it.
        Block* block = std::exchange(OccupiedBlock(move.from), nullptr);
        slide.Insert(0, Slide(*block, move.from, move.to));
        if (move.merges)
            mergingBlocks_.push_back(block);
        else
            OccupiedBlock(move.to) = block;
    }
    slide.SetOnComplete([this, turn, onArrived = std::move(onArrived)] {
        Arrive(turn);
        onArrived();
    });
}

void BoardView::Arrive(const Turn& turn)
{
    for (auto& move : turn.moves) {
        if (!move.merges) continue;
        // The queue was filled in the order of the moves, so its front belongs to this merge.
        MergeBlocks(move.to, *mergingBlocks_.front());
        mergingBlocks_.pop_front();
    }
    SpawnBlock(turn.newTile.cell, turn.newTile.value);
    if (!turn.newHigh) return;
    Block& highest = *OccupiedBlock(*turn.newHigh);
    GameTween::DelayedCall(
        highest, [&highest] { highest.ShowNewHigh(); }, newHighDelay);
}

// First what the turn made gives way to what it was made from; then all tiles slide back.
void BoardView::TakeBack(const Turn& turn, std::function<void()> onDone)
{
    std::vector<Block*> leaving{std::exchange(OccupiedBlock(turn.newTile.cell), nullptr)};
    for (auto& move : turn.moves) {
        if (!move.merges) continue;
        leaving.push_back(OccupiedBlock(move.to));
        // Two tiles replace the merged one. The next call overwrites the cell's entry, so this
        // first tile can be reached only through mergingBlocks_.
        mergingBlocks_.push_back(&SpawnBlock(move.to, turn.previousBoardState[move.from]));
        SpawnBlock(move.to, turn.previousBoardState[move.from]);
    }
    Sequence shrink(*this);
    for (Block* block : leaving) shrink.Insert(0, Shrink(*block));

    shrink.SetOnComplete([this, turn, leaving, onDone = std::move(onDone)] {
        for (Block* block : leaving) DestroyBlock(*block);
        Sequence slide(*this);
        // Moves 2 to 3, then 1 to 2, are undone as 2 to 1, then 3 to 2. The other way round, the
        // tile coming back to 2 would overwrite the entry of the one still there.
        for (auto move = turn.moves.rbegin(); move != turn.moves.rend(); ++move)
            slide.Insert(0, ReverseMove(*move));
        slide.SetOnComplete(onDone);
    });
}

// For the moves of a turn from the last to the first.
Tween BoardView::ReverseMove(const TileMove& move)
{
    // A tile that had merged comes from the back of the queue; its partner keeps the cell until
    // its own move, if it has one.
    Block* block = move.merges ? mergingBlocks_.back() : std::exchange(OccupiedBlock(move.to), nullptr);
    if (move.merges) mergingBlocks_.pop_back();
    OccupiedBlock(move.from) = block;
    return Slide(*block, move.to, move.from);
}

}  // namespace lumidor::merge_2048
