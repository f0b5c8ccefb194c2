/*
 * Lays out a square grid of cell views for a board and animates what the player's actions change
 * on it. Show has to run first: it builds the views in the board's id order, so that a position
 * finds its view by index. After that the board is changed first and CellEventHappened is told the
 * position; it updates the digit, then the running sums of its row and column, then sends a wave
 * along a line that is now complete. Cells and the advice bar hang under one holder, which Show
 * empties before it builds anew.
 */
#include "games/numbers/number_sums/board_view.h"

#include <cmath>

#include "framework/haptic.h"
#include "framework/tween/tween.h"
#include "platform/scene/object.h"

namespace lumidor::number_sums {
namespace {

constexpr float margin = 12, gap = 12;
constexpr float rowColHighlightPulseStartAlpha = 0.2f, rowColHighlightPulseTime = 0.5f, barFadeInTime = 0.5f;
constexpr float celebrationStep = 0.025f;

}  // namespace

NumberCellsGridController::NumberCellsGridController() : numberCellsHolder_(object.Add("Cells"))
{
    object.SetSize({side, side});
    object.With<Shape>(Palette::card, 44.f, 10.f);
}

float NumberCellsGridController::Pitch() const
{
    // The width between the margins shared out among all columns, targets included. With 5 columns
    // of digits and one of targets it is (1000 - 24) / 6, about 162.7, and Show makes a cell 12
    // smaller than that.
    return (side - 2 * margin) / size_;
}

Vec2 NumberCellsGridController::PlaceOf(Vec2i at) const
{
    // The grid is centred on the origin. With size 6 the middle is 2.5, so column 0 lies 2.5
    // pitches to the left and column 5 as far to the right.
    float middle = (size_ - 1) / 2.f;
    return Vec2{at.x - middle, at.y - middle} * Pitch();
}

Vec2i NumberCellsGridController::PositionAt(Vec3 world) const
{
    Vec3 local = object.ToLocal(world);
    // Reverses PlaceOf for a whole cell. It rounds down instead of cutting off the fraction, so a
    // touch just left of the board gives -1 and not column 0.
    auto index = [this](float along) { return int(std::floor(along / Pitch() + size_ / 2.f)); };
    return {index(local.x), index(local.y)};
}

void NumberCellsGridController::Show(const NumberSums& board)
{
    numberCellsHolder_.DeleteAllChildren();
    cells_.clear();
    size_ = board.Size();
    for (int id = 0; id < size_ * size_; ++id) {
        Vec2i at{id % size_, id / size_};
        auto& cell = numberCellsHolder_.Add("Cell" + std::to_string(id), {.at = PlaceOf(at)});
        cells_.push_back(cell.With<CellVisualsController>(board[at], Pitch() - gap));
    }
    // The corner gets a view like the rest, so that ids run without a gap, and is then hidden at
    // once.
    At({0, size_ - 1}).PerfornSumComplete(false);  // the empty corner
    SetMiniSumsAfterLoadState(board);
}

void NumberCellsGridController::SetMiniSumsAfterLoadState(const NumberSums& board)
{
    for (int y = 0; y < size_ - 1; ++y)
        for (bool isRow : {true, false}) {
            // A diagonal of digits meets each row and each column of digits once: with size 4 it
            // is (1,0), (2,1) and (3,2), for rows 0 to 2 and columns 1 to 3.
            Vec2i at{y + 1, y};
            UpdateTarget(board, at, isRow);
            if (board.IsLineComplete(at, isRow)) At(board.TargetOf(at, isRow)).PerfornSumComplete(false);
        }
}

void NumberCellsGridController::UpdateTarget(const NumberSums& board, Vec2i at, bool isRow)
{
    Vec2i target = board.TargetOf(at, isRow);
    int circled = board.CircledSum(at, isRow);
    // Stays empty when sums are hidden, and when counting up with nothing circled yet. Counting
    // down, a target of 10 with 4 circled shows 6, and a reached target still shows 0.
    std::optional<int> sum;
    if (miniSums == MiniSums::Up && circled > 0) sum = circled;
    if (miniSums == MiniSums::Down) sum = board.GetTargetSum(at, isRow) - circled;
    At(target).SetMiniSum(sum);
}

void NumberCellsGridController::CellEventHappened(const NumberSums& board, Vec2i at)
{
    if (board[at].isCorrect)
        At(at).SetMarked(true, board[at].WasFixed);
    else
        At(at).SetErase(true, board[at].WasFixed);
    CheckForLineOrColCompletion(board, at);
}

void NumberCellsGridController::CheckForLineOrColCompletion(const NumberSums& board, Vec2i at)
{
    // One digit can complete its row and its column together; then both waves run.
    for (bool isRow : {true, false}) {
        UpdateTarget(board, at, isRow);
        if (board.IsLineComplete(at, isRow)) PlayLineComplete(board, at, isRow);
    }
}

// A wave runs along the line, from the digit or from the far end.
void NumberCellsGridController::PlayLineComplete(const NumberSums& board, Vec2i at, bool isRow)
{
    auto line = board.LineOf(at, isRow);
    // Has to be read before `at` may move to the end of the line, because WasFixed belongs to the
    // digit that was acted on.
    float delay = board[at].WasFixed ? cellHadToBeFixedLineColFXDelay : 0;
    auto timeOf = [delay](int step) { return delay + step * timeBetweenCellsCompleteFX; };
    if (lineCompleteAnimationType == LineCompleteAnimationType::EndToSumCell)
        at = isRow ? line.back() : line.front();
    // Within a line one of the two differences is zero, so the sum is the distance along the line.
    auto stepOf = [at](Vec2i cell) { return std::abs(cell.x - at.x) + std::abs(cell.y - at.y); };
    for (Vec2i cell : line) At(cell).PerfornLineCompleteFX(timeOf(stepOf(cell)));

    Vec2i target = board.TargetOf(at, isRow);
    // The digit farthest from the start is at one of the ends. In a row with digits in columns 1
    // to 5, a tap on column 2 gives 3 steps to the last digit and 2 to the target, or 4 if the sum
    // goes last.
    int lastDigitStep = std::max(stepOf(line.front()), stepOf(line.back()));
    int targetStep = sumAlwaysGoesLast ? lastDigitStep + 1 : stepOf(target);
    At(target).PerfornLineCompleteFX(timeOf(targetStep));
    // One pulse for a step, not for a cell, since two cells at the same distance light up
    // together.
    for (int step = 0; step <= std::max(lastDigitStep, targetStep); ++step)
        GameTween::DelayedCall(numberCellsHolder_, Haptic::LightFeedback, timeOf(step));
}

float NumberCellsGridController::Celebrate(const NumberSums& board)
{
    float delay = 0;
    for (Vec2i at : board.Digits()) {
        At(at).PerfornLineCompleteFX(delay);
        delay += celebrationStep;
    }
    return delay;
}

void NumberCellsGridController::Highlight(const std::vector<Vec2i>& digits, bool isRow)
{
    // The old bar has to go before a new one takes its place in bar_. The list must not be empty,
    // as its first digit tells which row or column the bar lies on.
    ClearHighlights();
    for (Vec2i at : digits) At(at).EnableHighlight();
    if (isRow)
        SetGridRowHighlight(digits.front().y);
    else
        SetGridColHighlight(digits.front().x);
}

void NumberCellsGridController::SetGridRowHighlight(int row)
{
    ShowBar({0, PlaceOf({0, row}).y}, {side - margin, Pitch() + margin});
}

void NumberCellsGridController::SetGridColHighlight(int col)
{
    ShowBar({PlaceOf({col, 0}).x, 0}, {Pitch() + margin, side - margin});
}

void NumberCellsGridController::ShowBar(Vec2 at, Vec2 size)
{
    bar_ = numberCellsHolder_.Add("Bar", {.at = at, .size = size});
    // First among the siblings, so that the bar lies behind the cells.
    bar_->SetSiblingIndex(0);
    Pulse(bar_->With<Shape>(Palette::honey.WithAlpha(0.6f), 34.f));
}

void NumberCellsGridController::Pulse(Graphic& bar) const
{
    if (rowColHighlightPulsingEnabled)
        GameTween::Alpha(bar, 1, rowColHighlightPulseTime)
            .SetFrom(rowColHighlightPulseStartAlpha)
            .SetCurve(Ease::InOutSine)
            .SetLoops(-1, true);
    else
        GameTween::Alpha(bar, 1, barFadeInTime).SetFrom(0);
}

void NumberCellsGridController::ClearHighlights()
{
    if (bar_) bar_->Destroy();
    for (auto& cell : cells_) cell->DisableHighlight();
}

}  // namespace lumidor::number_sums
