// The board and the player's two actions. A wrong action changes nothing, so there is no undo.
//
// Positions count from the lower left. Column 0 holds the rows' targets, the top row those of the columns.
#pragma once
#include "foundation/save/base64_record.h"
#include "games/numbers/number_sums/strategies.h"
#include "platform/base/math.h"

namespace lumidor::number_sums {

enum class NumberSumsAction { Erase, Mark };

struct NumberCell {
    int value = 0;
    bool isSum = false, isCorrect = false;
    bool isSolved = false;  // circled if it is correct, else erased
    bool WasFixed = false;  // solved as the correction of a mistake, which the view shows first

    // False, and no change, for a digit that needs the other action or none any more.
    bool TryMark(bool isFixing) { return isCorrect && TrySolve(isFixing); }
    bool TryErase(bool isFixing) { return !isCorrect && TrySolve(isFixing); }
    bool IsOpen() const { return !isSum && !isSolved; }
    bool IsMarked() const { return isSolved && isCorrect; }
    bool IsErased() const { return isSolved && !isCorrect; }
    NumberSumsAction RightAction() const
    {
        return isCorrect ? NumberSumsAction::Mark : NumberSumsAction::Erase;
    }

private:
    bool TrySolve(bool isFixing);
};

struct StrategyInfo {
    Strategy strategy;
    NumberSumsAction action;
    Vec2i gridPosition;
    bool isForRow;
};

class NumberSums {
public:
    enum class Tap { Ignored, Wrong, Right };

    NumberSums() = default;
    explicit NumberSums(const NumberSumsLevel& level);
    void Restart();

    int Size() const { return gridSize_; }  // with the targets
    const NumberCell& operator[](Vec2i at) const { return cells_[at.y * gridSize_ + at.x]; }
    Tap TapAt(Vec2i at, NumberSumsAction action, bool isFixing = false);
    void SolveForAutoComplete(Vec2i at) { TapAt(at, (*this)[at].RightAction()); }

    std::vector<Vec2i> Digits() const;  // row by row from the bottom
    std::vector<Vec2i> OpenDigits(NumberSumsAction needing) const;
    bool IsSolved() const;
    bool IsGridPositionSolved(Vec2i at) const { return !(*this)[at].IsOpen(); }
    bool HasPerformedValidAction() const;
    // The one kind of action that is left to do. Erasing counts only with `alsoAutoErase`.
    std::optional<NumberSumsAction> CheckAutoFinish(bool alsoAutoErase) const;

    // Of the row or the column through a position.
    std::vector<Vec2i> LineOf(Vec2i at, bool isRow) const;
    Vec2i TargetOf(Vec2i at, bool isRow) const { return isRow ? Vec2i{0, at.y} : Vec2i{at.x, gridSize_ - 1}; }
    int GetTargetSum(Vec2i at, bool isRow) const { return (*this)[TargetOf(at, isRow)].value; }
    int CircledSum(Vec2i at, bool isRow) const;
    bool IsLineComplete(Vec2i at, bool isRow) const { return !HasCell(at, isRow, &NumberCell::IsOpen); }
    bool HasRowOrColCellMarked(Vec2i at) const { return HasRowOrColCell(at, &NumberCell::IsMarked); }
    bool HasRowOrColCellErased(Vec2i at) const { return HasRowOrColCell(at, &NumberCell::IsErased); }

    Puzzle GetLevelAndState() const;  // what the player sees
    std::optional<StrategyInfo> GetNextStrategyToBeUsed() const;
    std::vector<Vec2i> CellsToHighlight(const StrategyInfo& move) const;

    void SaveState(Base64Writer& writer) const;
    static NumberSums LoadState(Base64Reader& reader);  // throws when damaged
    std::string ToString() const;                       // "(3)" is circled, "." erased

private:
    using CellTest = bool (NumberCell::*)() const;

    bool HasCell(Vec2i at, bool isRow, CellTest test) const;
    bool HasRowOrColCell(Vec2i at, CellTest test) const
    {
        return HasCell(at, true, test) || HasCell(at, false, test);
    }
    int CornerId() const { return gridSize_ * (gridSize_ - 1); }
    bool IsSumId(int id) const { return id % gridSize_ == 0 || id > CornerId(); }
    bool TargetsFitSolution() const;

    int gridSize_ = 0;
    std::vector<NumberCell> cells_;  // by id; the empty corner counts as a target
};

}  // namespace lumidor::number_sums
