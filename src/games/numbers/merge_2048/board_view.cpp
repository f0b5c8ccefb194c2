#include "games/numbers/merge_2048/board_view.h"

#include <cstdlib>
#include <utility>

namespace lumidor::merge_2048 {
namespace {

constexpr float pitch = 240, boardSize = 1000;
constexpr Tint emptyCell = Palette::Pair(0xF5F2EB, 0x33374B);

constexpr float travelTimes[] = {0, 0.16f, 0.18f, 0.2f};  // by the number of cells
constexpr float newPiecePopInTime = 0.3f;
constexpr float bulgeOnMergeTime = 0.08f, mergeBulge = 1.14f;
constexpr float newHighDelay = 0.25f;

Vec2 PlaceOf(Vec2i cell)
{
    constexpr float middle = (Board::size - 1) / 2.f;
    return Vec2{float(cell.x) - middle, float(cell.y) - middle} * pitch;
}

}  // namespace

BoardView::BoardView() : pool_(*this, [](SceneObject& tile) { tile.With<Block>(); })
{
    object.SetSize({boardSize, boardSize});
    object.With<Shape>(Palette::well, 56.f);
    for (Vec2i cell : allCells)
        object.Add("Node", {.at = PlaceOf(cell), .size = {tileSize, tileSize}}).With<Shape>(emptyCell, 36.f);
}

void BoardView::Show(const Board& board)
{
    pool_.DestroyAllActive();
    merging_.clear();
    for (Vec2i cell : allCells) {
        At(cell) = nullptr;
        if (board[cell]) CreateBlock(cell, board[cell]);
    }
}

void BoardView::SpawnBlocks(const Board& board)
{
    Show({});
    for (Vec2i cell : allCells)
        if (board[cell]) SpawnBlock(cell, board[cell]);
}

// --- single tiles -----------------------------------------------------------------------------------

Block& BoardView::CreateBlock(Vec2i cell, int value)
{
    Block& block = pool_.Instantiate({.at = PlaceOf(cell), .useLocalPos = true});
    block.Init(value);
    At(cell) = &block;
    return block;
}

Block& BoardView::SpawnBlock(Vec2i cell, int value)
{
    Block& block = CreateBlock(cell, value);
    GameTween::Scale(block, 1, newPiecePopInTime).SetFrom(0).SetCurve(Ease::InOutSine);
    return block;
}

Tween BoardView::Slide(Block& block, Vec2i from, Vec2i to)
{
    int cells = std::abs(from.x - to.x) + std::abs(from.y - to.y);
    return GameTween::Move(block, PlaceOf(to), travelTimes[cells])
        .SetLocalCoordinate()
        .SetCurve(Ease::OutSine);
}

Tween BoardView::Shrink(Block& block)
{
    return GameTween::Scale(block, 0, newPiecePopInTime).SetCurve(Ease::InOutSine);
}

// --- a turn -----------------------------------------------------------------------------------------

void BoardView::Play(const Turn& turn, std::function<void()> onArrived)
{
    Sequence slide(*this);
    for (auto& move : turn.moves) {
        Block* block = std::exchange(At(move.from), nullptr);
        slide.Insert(0, Slide(*block, move.from, move.to));
        if (move.merges)
            merging_.push_back(block);
        else
            At(move.to) = block;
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
        pool_.Destroy(*At(move.to));
        Block& merged = CreateBlock(move.to, 2 * turn.before[move.from]);
        GameTween::Scale(merged, mergeBulge, bulgeOnMergeTime).SetCurve(Ease::InOutSine).SetLoops(2, true);
    }
    for (Block* block : merging_) pool_.Destroy(*block);
    merging_.clear();
    SpawnBlock(turn.newTile.cell, turn.newTile.value);
    if (!turn.newHigh) return;
    Block& highest = *At(*turn.newHigh);
    GameTween::DelayedCall(
        highest, [&highest] { highest.ShowNewHigh(); }, newHighDelay);
}

// First what the turn made gives way to what it was made from; then all tiles slide back.
void BoardView::TakeBack(const Turn& turn, std::function<void()> onDone)
{
    std::vector<Block*> leaving{At(turn.newTile.cell)};
    At(turn.newTile.cell) = nullptr;
    for (auto& move : turn.moves) {
        if (!move.merges) continue;
        leaving.push_back(At(move.to));
        merging_.push_back(&SpawnBlock(move.to, turn.before[move.from]));
        SpawnBlock(move.to, turn.before[move.from]);
    }
    Sequence shrink(*this);
    for (Block* block : leaving) shrink.Insert(0, Shrink(*block));

    shrink.SetOnComplete([this, turn, leaving, onDone = std::move(onDone)] {
        for (Block* block : leaving) pool_.Destroy(*block);
        Sequence slide(*this);
        for (auto move = turn.moves.rbegin(); move != turn.moves.rend(); ++move) {
            Block* block = move->merges ? merging_.back() : std::exchange(At(move->to), nullptr);
            if (move->merges) merging_.pop_back();
            slide.Insert(0, Slide(*block, move->to, move->from));
            At(move->from) = block;
        }
        slide.SetOnComplete(onDone);
    });
}

}  // namespace lumidor::merge_2048
