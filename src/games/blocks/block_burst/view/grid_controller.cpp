/*
 * Mirrors the model's board with a view for each occupied square, and previews where a dragged
 * block would land. Initialize subscribes to the grid's events, whose handlers add, burst and
 * clear the views in gridCells_; it must run before anything that asks the grid. A drag calls
 * CanDropBlockAt, which tries the nearby squares by distance and lights the lines that the first
 * fit would fill. World positions here are in squares from the centre of the board, while grid
 * positions count from its corner.
 */
#include "games/blocks/block_burst/view/grid_controller.h"

#include "collections/list_extensions.h"
#include "framework/audio_manager.h"
#include "framework/behaviours/shaker.h"
#include "framework/haptic.h"
#include "games/blocks/block_burst/sounds.h"
#include "games/blocks/block_burst/view/look.h"
#include "platform/scene/time.h"

namespace lumidor::block_burst {
namespace {

constexpr float side = boardSize * pitch, border = 20;
constexpr Tint emptySquare = Palette::Pair(0xDFD7F0, 0x434862);
constexpr float fxDelayBetweenColsAndLines = 0.05f, delayBetweenSquares = 0.018f, delayBetweenPops = 0.03f;
constexpr float shakeReach = 28;  // canvas pixels at intensity 1

using BlocksConfigData::GetColorForIndex;

void BuildSplinters(SceneObject& effect)
{
    effect
        .With<Particles>(
            Burst{.count = 10, .picture = "signs/square", .size = 30, .speed = 420, .area = {70, 70}})
        .order = effectsOrder;
}

// As on a chess board, for scripts.
std::string NameOf(Vec2i square)
{
    return {char('a' + square.x), char('1' + square.y)};
}

bool HasNew(const std::vector<int>& lines, const std::vector<int>& known)
{
    return std::ranges::any_of(lines, [&](int line) { return !Contains(known, line); });
}

}  // namespace

GridController::GridController() : hammeringFXsPool_(*this, BuildSplinters)
{
    object.SetSize(Vec2{1, 1} * (side + 2 * border));
    object.With<Shape>(Palette::card, 44.f, 12.f).edgeTint = ground.Shaded(0.18f);
    shaker_ = object.With<Shaker>(Vec3{shakeReach, shakeReach});
    for (int i = 0; i < boardSize; ++i) {
        for (int x = 0; x < boardSize; ++x)
            object.Add(NameOf({x, i}), {.at = CenterOf({x, i}) * pitch, .size = {pitch - 8, pitch - 8}})
                .With<Shape>(emptySquare, 20.f);
        float offset = CenterOf({i, i}).x * pitch;
        rowFXs_[i] = object.Add("RowFX", {.at = {0, offset}, .size = {side, pitch}}).With<GridFXController>();
        colFXs_[i] = object.Add("ColFX", {.at = {offset, 0}, .size = {pitch, side}}).With<GridFXController>();
    }
    // The cells get a parent of their own, so that HandleClear can delete them all and leave the
    // empty squares and line effects.
    cellsHolder_ = object.Add("Cells");
}

void GridController::Initialize(BlockBurstGrid& grid)
{
    grid_ = &grid;
    grid.OnClear.Add(*this, [this] { HandleClear(); });
    grid.OnCellAdded.Add(*this, [this](auto& cell) { HandleCellAdded(cell); });
    grid.OnCellsToDestroy.Add(*this, [this](auto& cells) { HandleCellsToDestroy(cells); });
    grid.OnLinesComplete.Add(*this, [this](auto& drop, auto& block) { HandleLinesComplete(drop, block); });
}

Vec2i GridController::GetGridPositionForWorldPosition(Vec2 position)
{
    // Rounds down, not towards zero, or the squares on both sides of the centre would share a
    // number. On a board of 8, -0.5 gives -1 + 4 = 3 and 0.5 gives 4.
    return {int(std::floor(position.x)) + boardSize / 2, int(std::floor(position.y)) + boardSize / 2};
}

Vec2 GridController::CenterOf(Vec2i gridPosition)
{
    constexpr float middle = (boardSize - 1) / 2.f;
    return Vec2(gridPosition) - Vec2{middle, middle};
}

// --- where a block would land ---------------------------------------------------------------------------

std::optional<Vec2i> GridController::CanDropBlockAt(Vec2 position, const BlockBurstBlock& block)
{
    for (Vec2i square : AltPositionsByDistance(position)) {
        // No value means that the block does not fit; a value without lines means that it fits but
        // fills none.
        auto lines = grid_->CanDropAt(square, block);
        if (!lines) continue;
        CheckForRowColCompleteHaptic(*lines);
        SetOrHideRowOrColCanCompleteFX(*lines, block.ColorIndex);
        return square;
    }
    CancelAllFX();
    return {};
}

// The position's own square comes first. No leniency reaches beyond its neighbours.
std::vector<Vec2i> GridController::AltPositionsByDistance(Vec2 position) const
{
    auto distance = [position](Vec2i square) { return Distance(position, CenterOf(square)); };
    Vec2i own = GetGridPositionForWorldPosition(position);
    std::vector<Vec2i> squares{own};
    // With a reach of 1.5, all eight neighbours count from the middle of a square, the diagonal
    // ones at 1.41. From a corner of it the far side drops out, since even the square straight
    // across is at 1.58.
    for (int dx = -1; dx <= 1; ++dx)
        for (int dy = -1; dy <= 1; ++dy)
            if (Vec2i near = own + Vec2i{dx, dy}; near != own && distance(near) <= MaxDistanceAllowed)
                squares.push_back(near);
    Sort(squares, distance);
    return squares;
}

void GridController::SetOrHideRowOrColCanCompleteFX(const Lines& lines, int colorIndex)
{
    std::optional<Tint> color = GetColorForIndex(colorIndex);
    for (int i = 0; i < boardSize; ++i) {
        // Lines not in the list are hidden in the same pass, so an empty Lines clears the whole
        // preview.
        rowFXs_[i]->ShowPreview(Contains(lines.rows, i) ? color : std::nullopt);
        colFXs_[i]->ShowPreview(Contains(lines.cols, i) ? color : std::nullopt);
    }
    for (auto& [position, cell] : gridCells_)
        cell->HighlightForCanBlast(lines.Cover(position) ? std::optional(colorIndex) : std::nullopt);
}

// The same lines give haptic feedback again only after a place that fills none.
void GridController::CheckForRowColCompleteHaptic(const Lines& lines)
{
    // With row 2 known, row 2 and column 5 together give feedback. Going back to row 2 alone gives
    // none and keeps both known, so column 5 stays silent on return.
    bool isNew = HasNew(lines.rows, hapticsPerformed_.rows) || HasNew(lines.cols, hapticsPerformed_.cols);
    if (isNew) Haptic::LightFeedback();
    if (isNew || lines.Count() == 0) hapticsPerformed_ = lines;
}

// --- following the board --------------------------------------------------------------------------------

void GridController::HandleClear()
{
    cellsHolder_->DeleteAllChildren();
    // Emptied before CancelAllFX, which walks this map and would reach the views just deleted.
    gridCells_.clear();
    CancelAllFX();
}

void GridController::HandleCellAdded(const BlockBurstGridCell& cell)
{
    auto& view = cellsHolder_->Add("Cell", {.at = CenterOf(cell.GridPosition) * pitch});
    gridCells_[cell.GridPosition] = view.With<GridCellController>(cell.ColorIndex);
}

void GridController::HandleCellsToDestroy(const Cells& cells)
{
    // Taking the entry out of the map lets the view finish its burst while later previews no
    // longer touch it.
    for (auto& cell : cells)
        if (auto entry = gridCells_.extract(cell.GridPosition)) entry.mapped()->Burst(0);
}

void GridController::HandleLinesComplete(const Drop& drop, const BlockBurstBlock& block)
{
    std::erase_if(gridCells_, [&](auto& entry) {
        auto& [position, cell] = entry;
        if (!drop.lines.Cover(position)) return false;
        cell->HighlightForCanBlast(block.ColorIndex);
        // The burst spreads from the focus: a square 5 away waits 0.09 seconds.
        cell->Burst(delayBetweenSquares * Distance(Vec2(position), Vec2(drop.focusPosition)));
        return true;
    });
    ShakeCamera();
    auto show = [&](const LineFXs& effects, const std::vector<int>& lines) {
        // The delay counts places in the list, not line numbers: rows 1 and 6 start at 0 and 0.05
        // seconds, and columns count from 0 again.
        for (int k = 0; k < int(lines.size()); ++k)
            effects[lines[k]]->ShowOnce(GetColorForIndex(block.ColorIndex),
                                        fxDelayBetweenColsAndLines * float(k), lineCompleteSound);
    };
    show(rowFXs_, drop.lines.rows);
    show(colFXs_, drop.lines.cols);
}

// The canvas follows the camera, so it is the board that shakes.
void GridController::ShakeCamera()
{
    // Lines completed within 0.25 seconds of the last shake start no second one.
    if (Time::Now() < shakingUntil_) return;
    shakingUntil_ = Time::Now() + 0.25;
    shaker_->OneShot(0.5f, 0.15f);
}

// --- the hammer and the end -----------------------------------------------------------------------------

void GridController::SetHammerMode(bool active)
{
    for (auto& [position, cell] : gridCells_) cell->HighlightForHammer(active);
}

void GridController::PlayFXForCell(const BlockBurstGridCell& cell)
{
    hammeringFXsPool_.PlayEffect(
        {.at = object.ToWorld(CenterOf(cell.GridPosition) * pitch), .autoDestroyAfter = 1},
        GetColorForIndex(cell.ColorIndex));
}

float GridController::SecondsOfGameEnd() const
{
    return delayBetweenPops * float(grid_->GridCells().size());
}

Routine GridController::AnimateGameEnd(std::function<void(int)> onBlockDestroyed)
{
    // A copy, because the routine pauses between squares and must not walk a list that could
    // change meanwhile.
    Cells cells = grid_->GridCells();
    int pointsToCome = PointsAtEnd();
    for (auto& cell : cells) {
        // The lookup throws if a square has no view, so the map must still match the grid here.
        gridCells_.at(cell.GridPosition)->DestroyOnEndGame();
        PlayFXForCell(cell);
        // Lowered before the call, so three squares report 20, 10 and 0.
        onBlockDestroyed(pointsToCome -= GridCellController::pointsAtEnd);
        Haptic::LightFeedback();
        AudioManager::Play(endGameCellPopAudio);
        co_await Seconds(delayBetweenPops);
    }
}

}  // namespace lumidor::block_burst
