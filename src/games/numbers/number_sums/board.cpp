/*
 * Holds the board of a number sums puzzle: the digits with their progress, and the target sums
 * along two sides. The cells lie in one list, row by row from the bottom, with the row targets in
 * column 0, the column targets in the top row and an unused corner where they meet. Taps change
 * the cells, and the questions about progress are answered from them anew. For hints the board is
 * turned into a Puzzle and the deduction is mapped back to board positions. Saving and loading
 * walk the cells in the same order, which must stay in step.
 */
#include "games/numbers/number_sums/board.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/save/require.h"

namespace lumidor::number_sums {
namespace {

// Seven bits hold ids up to 127, enough for a grid of 11 by 11 with its 121 cells, and sums up to
// 127. Changing a width makes texts saved before unreadable.
constexpr int sizeBits = 4, idBits = 7, valueBits = 7;

}  // namespace

// A cell that is no longer open is left as it is, so a later fix can't change how it was solved.
bool NumberCell::TrySolve(bool isFixing)
{
    if (!IsOpen()) return false;
    isSolved = true;
    WasFixed = isFixing;
    return true;
}

NumberSums::NumberSums(const NumberSumsLevel& level) : gridSize_(level.Size())
{
    cells_.reserve(level.NumberOfCells());
    // The level counts its rows from the top and the board from the bottom, so the last row goes
    // in first. In a grid of 6, the digit at {2, 0} has index 2 and comes from row 4, column 1 of
    // the level. The indexes work out only for square levels.
    for (int row = level.n_rows - 1; row >= 0; --row) {
        cells_.push_back({.value = level.row_targets[row], .isSum = true});
        for (int c = 0; c < level.n_cols; ++c)
            cells_.push_back({.value = level.grid[row][c], .isCorrect = level.solution[row][c] == State::IN});
    }
    cells_.push_back({.isSum = true});
    for (int c = 0; c < level.n_cols; ++c) cells_.push_back({.value = level.col_targets[c], .isSum = true});
}

void NumberSums::Restart()
{
    for (auto& cell : cells_) cell.isSolved = cell.WasFixed = false;
}

// Positions outside the grid and cells that aren't open are ignored, so they don't count as
// mistakes. Otherwise the answer depends on whether the action suits the cell.
NumberSums::Tap NumberSums::TapAt(Vec2i at, NumberSumsAction action, bool isFixing)
{
    if (at.x < 0 || at.y < 0 || at.x >= gridSize_ || at.y >= gridSize_) return Tap::Ignored;
    auto& cell = cells_[at.y * gridSize_ + at.x];
    if (!cell.IsOpen()) return Tap::Ignored;
    bool isRight = action == NumberSumsAction::Mark ? cell.TryMark(isFixing) : cell.TryErase(isFixing);
    return isRight ? Tap::Right : Tap::Wrong;
}

std::vector<Vec2i> NumberSums::Digits() const
{
    std::vector<Vec2i> digits;
    // Leaves out the targets, which are column 0 and the top row.
    for (int y = 0; y < gridSize_ - 1; ++y)
        for (int x = 1; x < gridSize_; ++x) digits.push_back({x, y});
    return digits;
}

std::vector<Vec2i> NumberSums::OpenDigits(NumberSumsAction needing) const
{
    auto digits = Digits();
    std::erase_if(digits,
                  [&](Vec2i at) { return (*this)[at].isSolved || (*this)[at].RightAction() != needing; });
    return digits;
}

bool NumberSums::IsSolved() const
{
    return OpenDigits(NumberSumsAction::Erase).empty() && OpenDigits(NumberSumsAction::Mark).empty();
}

bool NumberSums::HasPerformedValidAction() const
{
    return std::ranges::any_of(Digits(), [this](Vec2i at) { return IsGridPositionSolved(at); });
}

// Once nothing is left to erase, the open digits can only be marked, and the other way round. A
// board that is already solved gives Mark, so callers who care must ask IsSolved first.
std::optional<NumberSumsAction> NumberSums::CheckAutoFinish(bool alsoAutoErase) const
{
    if (OpenDigits(NumberSumsAction::Erase).empty()) return NumberSumsAction::Mark;
    if (alsoAutoErase && OpenDigits(NumberSumsAction::Mark).empty()) return NumberSumsAction::Erase;
    return {};
}

// --- lines ------------------------------------------------------------------------------------------

std::vector<Vec2i> NumberSums::LineOf(Vec2i at, bool isRow) const
{
    std::vector<Vec2i> line;
    // Uses just one coordinate of the position: y for a row, x for a column. Any cell of the line
    // will do.
    for (int i = 0; i < gridSize_ - 1; ++i) line.push_back(isRow ? Vec2i{i + 1, at.y} : Vec2i{at.x, i});
    return line;
}

int NumberSums::CircledSum(Vec2i at, bool isRow) const
{
    int sum = 0;
    for (Vec2i digit : LineOf(at, isRow))
        if ((*this)[digit].IsMarked()) sum += (*this)[digit].value;
    return sum;
}

bool NumberSums::HasCell(Vec2i at, bool isRow, CellTest test) const
{
    return std::ranges::any_of(LineOf(at, isRow), [&](Vec2i digit) { return ((*this)[digit].*test)(); });
}

// --- hints ------------------------------------------------------------------------------------------

// The puzzle's rows are the board's, so the strategies look from the bottom upwards.
Puzzle NumberSums::GetLevelAndState() const
{
    NumberSumsLevel level{.n_rows = gridSize_ - 1, .n_cols = gridSize_ - 1};
    for (Vec2i at : Digits()) {
        // The puzzle has no column for the targets, hence the shift by one, which
        // GetNextStrategyToBeUsed undoes. The targets are written again for each digit of a line,
        // with the same value.
        level.grid[at.y][at.x - 1] = std::uint8_t((*this)[at].value);
        level.row_targets[at.y] = std::uint8_t(GetTargetSum(at, true));
        level.col_targets[at.x - 1] = std::uint8_t(GetTargetSum(at, false));
    }
    Puzzle puzzle(level);
    // Only solved digits are passed on, so the deduction starts from what the player has found and
    // not from the solution.
    for (Vec2i at : Digits())
        if ((*this)[at].isSolved) puzzle.Set(at.y, at.x - 1, (*this)[at].isCorrect ? State::IN : State::OUT);
    return puzzle;
}

std::optional<StrategyInfo> NumberSums::GetNextStrategyToBeUsed() const
{
    auto step = GetLevelAndState().NextDeduction();
    if (!step) return {};
    auto action = step->state == State::IN ? NumberSumsAction::Mark : NumberSumsAction::Erase;
    return StrategyInfo{step->strategy, action, {step->column + 1, step->row}, step->isForRow};
}

std::vector<Vec2i> NumberSums::CellsToHighlight(const StrategyInfo& move) const
{
    // Completing a line concerns all its open digits, the other strategies a single one. Despite
    // its name, COMPLETE_ROW also serves columns, which isForRow tells apart.
    if (move.strategy != COMPLETE_ROW) return {move.gridPosition};
    auto line = LineOf(move.gridPosition, move.isForRow);
    std::erase_if(line, [this](Vec2i at) { return IsGridPositionSolved(at); });
    return line;
}

// --- as text ----------------------------------------------------------------------------------------

// The cells are written twice: with their progress, and as the level's data.
void NumberSums::SaveState(Base64Writer& writer) const
{
    // The size comes first, because the reader needs it to know how many cells follow and which of
    // them is the corner. WasFixed isn't written, so the text doesn't tell fixed cells from
    // others.
    writer.Add(gridSize_, sizeBits);
    for (int id = 0; id < std::ssize(cells_); ++id) {
        if (id == CornerId()) continue;
        writer.Add(id, idBits);
        writer.Add(cells_[id].value, valueBits);
        writer.Add(cells_[id].isCorrect);
        writer.Add(cells_[id].isSolved);
    }
    for (int id = 0; id < std::ssize(cells_); ++id) {
        if (id == CornerId()) continue;
        writer.Add(cells_[id].isSum);
        writer.Add(cells_[id].isCorrect);
        writer.Add(cells_[id].value, valueBits);
    }
}

NumberSums NumberSums::LoadState(Base64Reader& reader)
{
    NumberSums board;
    // The size is stored in the board at once, since IsSumId and CornerId are asked about it while
    // the cells are read. It includes the line of targets, so it has to be greater than minSide
    // and may be one more than maxSide.
    int size = board.gridSize_ = reader.ReadInt(sizeBits);
    if (size <= minSide || size > maxSide + 1)
        throw std::runtime_error("LoadState - invalid value read for gridSize: " + std::to_string(size));
    for (int id = 0; id < size * size; ++id) {
        auto& cell = board.cells_.emplace_back(NumberCell{.isSum = board.IsSumId(id)});
        if (id == board.CornerId()) continue;
        // The ids must come in order, which exposes a text whose bits have shifted.
        Require(reader.ReadInt(idBits) == id);
        cell.value = reader.ReadInt(valueBits);
        cell.isCorrect = reader.ReadBool();
        cell.isSolved = reader.ReadBool();
        Require(cell.isSum || (cell.value >= 1 && cell.value <= 9));
    }
    for (int id = 0; auto& cell : board.cells_) {
        if (id++ == board.CornerId()) continue;
        // The reads happen from left to right, in the order in which SaveState wrote them;
        // swapping the comparisons would read the wrong bits.
        Require(reader.ReadBool() == cell.isSum && reader.ReadBool() == cell.isCorrect &&
                reader.ReadInt(valueBits) == cell.value);
    }
    Require(board.TargetsFitSolution());
    return board;
}

bool NumberSums::TargetsFitSolution() const
{
    NumberSums solved = *this;
    // With everything solved on a copy, CircledSum gives the sum of the correct digits.
    for (auto& cell : solved.cells_) cell.isSolved = true;
    for (int y = 0; y < gridSize_ - 1; ++y)
        for (bool isRow : {true, false})
            if (Vec2i at{y + 1, y}; solved.CircledSum(at, isRow) != GetTargetSum(at, isRow)) return false;
    return true;
}

std::string NumberSums::ToString() const
{
    std::string text;
    // Starts with the top row, as on the screen, although it is stored last. The corner shows as
    // #, erased digits as a dot and marked ones in brackets.
    for (int y = gridSize_ - 1; y >= 0; --y) {
        for (int x = 0; x < gridSize_; ++x) {
            auto& cell = (*this)[{x, y}];
            std::string value = x == 0 && y == gridSize_ - 1 ? "#" : std::to_string(cell.value);
            text += cell.IsErased() ? "." : cell.IsMarked() ? "(" + value + ")" : value;
            text += x + 1 < gridSize_ ? ' ' : '\n';
        }
    }
    return text;
}

}  // namespace lumidor::number_sums
