/*
 * Turns a board into linear equations and reads from them which hidden squares are certainly mines
 * or certainly free. CalculateTurns has FindBorder choose the numbers, which become rows, and the
 * hidden squares, which become columns, and then runs a Deduction over them. That applies the
 * simple rules until they change nothing, row-reduces what is left and reads the bounds of each
 * row. All steps work in the caller's BufferKeeper, so a call overwrites the turns and lists of
 * the one before. The board is only read here; applying the turns is up to the caller.
 */
#include "games/logic/minesweeper/engine/matrix_solver.h"

#include <algorithm>
#include <numeric>

namespace lumidor::minesweeper {
namespace {

using Utilities::AdjacentNodeIndexes;

// A revealed square with a count of 0 gives no equation.
bool IsRevealedNumber(const Node& node)
{
    return node.State == NodeState::Revealed && node.MineCount != 0;
}

// Calls `visit` with the position of each neighbour of `index` that the sorted list has.
template<class Visit>
void ForNeighboursIn(const std::vector<int>& sorted, const Matrix<Node>& board, int index, Visit visit)
{
    for (int neighbour : AdjacentNodeIndexes(board, index)) {
        // Needs ascending order, which FindBorder provides. In {3, 7, 9} the neighbour 7 gives
        // position 1. Neighbours off the board are looked up too, but are never in the list.
        auto found = std::ranges::lower_bound(sorted, neighbour);
        if (found != sorted.end() && *found == neighbour) visit(int(found - sorted.begin()));
    }
}

// One pass of the solver: the equations of a board, and the turns that follow from them.
class Deduction {
public:
    Deduction(const Matrix<Node>& board, BufferKeeper& buffs, bool countsAllMines)
        : board_(board),
          numbers_(buffs.RevealedMineCountNodeIndexes),
          hidden_(buffs.AdjacentHiddenNodeIndexes),
          turns_(buffs.Turns),
          countsAllMines_(countsAllMines),
          matrix_(LayOver(buffs.Grid))
    {
        for (int row = 0; row < std::ssize(numbers_); ++row) {
            int index = numbers_[row];
            ForNeighboursIn(hidden_, board_, index, [&](int column) { matrix_(row, column) = 1; });
            // Flagged squares are no variables, so their mines are taken off the right-hand side.
            // A 3 with one flag and hidden neighbours A, B and C becomes A + B + C = 2.
            matrix_.Augment(row) =
                board_[index].MineCount - Utilities::GetAdjacentFlaggedNodeCount(board_, index);
        }
        if (!countsAllMines_) return;
        // This equation holds only because FindBorder has listed all hidden squares in this mode,
        // not just those at the border.
        std::ranges::fill(matrix_.Vector(LastRow()), 1);
        matrix_.Augment(LastRow()) = BoardExtensions::FlagsAvailable(board_.Nodes);
    }

    void Run()
    {
        // A square settled by one row changes the others, so the simple rules run until a pass
        // finds nothing. They must come before the elimination, since they rely on coefficients of
        // 0 and 1.
        while (ReduceMatrix()) {
        }
        GaussianElimination::GaussEliminate(matrix_);
        for (int row = 0; row < matrix_.RowCount; ++row) ReadBounds(row);
    }

private:
    // One more column holds the right-hand sides, and one more row the count of all mines if it is
    // used. The matrix is a view into `grid`, which must not be resized while it is in use.
    Matrix<float> LayOver(std::vector<float>& grid) const
    {
        int columns = int(hidden_.size()) + 1;
        grid.assign(columns * (numbers_.size() + countsAllMines_), 0);
        return {grid, columns};
    }
    int LastRow() const { return matrix_.RowCount - 1; }

    // The simple rules: a number that has all its mines frees the other squares, and one that needs all its
    // squares flags them. Tells whether anything changed.
    bool ReduceMatrix()
    {
        bool changed = false;
        for (int row = 0; row < matrix_.RowCount; ++row) {
            auto vector = matrix_.Vector(row);
            // A copy, because CountAsFlagged lowers this row's right-hand side too. In A + B = 2
            // it falls to 1 and 0 while both squares are flagged, but the decision for the row
            // must stand.
            float minesLeft = matrix_.Augment(row);
            if (minesLeft != 0 && minesLeft != std::accumulate(vector.begin(), vector.end(), 0.f)) continue;
            for (int column = 0; column < std::ssize(vector); ++column) {
                // Rows already used up are all 0 and pass the test above as 0 = 0. They are
                // skipped here without setting `changed`, or the loop in Run would never end.
                if (vector[column] != 1) continue;
                TryAddTurn(column, minesLeft > 0);
                ZeroifyColumn(column);
                if (minesLeft > 0) CountAsFlagged(column);
                changed = true;
            }
        }
        return changed;
    }
    void ZeroifyColumn(int column)
    {
        for (int row = 0; row < matrix_.RowCount; ++row) matrix_(row, column) = 0;
    }
    // The square's column is gone by now, so every equation it stood in needs one mine less.
    void CountAsFlagged(int column)
    {
        ForNeighboursIn(numbers_, board_, hidden_[column], [&](int row) { --matrix_.Augment(row); });
        if (countsAllMines_) --matrix_.Augment(LastRow());
    }

    // An equation whose right-hand side is the least or the most that its left side can be has one solution.
    void ReadBounds(int row)
    {
        auto vector = matrix_.Vector(row);
        float most = 0, least = 0, augment = matrix_.Augment(row);
        // The most has all positive weights at 1 and the rest at 0, the least the reverse. For A -
        // B = 1 the bounds are 1 and -1; the right-hand side is the most, so A is a mine and B is
        // free.
        for (float weight : vector) (weight > 0 ? most : least) += weight;
        if (augment != least && augment != most) return;
        for (int column = 0; column < std::ssize(vector); ++column)
            if (vector[column] != 0) TryAddTurn(column, (vector[column] > 0) != (augment == least));
    }

    void TryAddTurn(int column, bool isMine)
    {
        Turn turn{hidden_[column], isMine ? NodeOperation::Flag : NodeOperation::Reveal};
        // Several rows may settle the same square, but the turn is listed once.
        if (std::ranges::find(turns_, turn) == turns_.end()) turns_.push_back(turn);
    }

    const Matrix<Node>& board_;
    const std::vector<int>&numbers_, &hidden_;  // the nodes of the rows and of the columns
    std::vector<Turn>& turns_;
    bool countsAllMines_;
    // Must stay the last member: LayOver reads the lists and `countsAllMines_`, and members are
    // initialised in the order of their declaration.
    Matrix<float> matrix_;
};

}  // namespace

BufferKeeper::BufferKeeper(int nodeCount, int mineCount)
{
    if (mineCount < 0 || mineCount > nodeCount) throw std::out_of_range("More mines than squares");
    Mines.resize(mineCount);
    Turns.reserve(nodeCount);
    RevealedMineCountNodeIndexes.reserve(nodeCount - mineCount);
    AdjacentHiddenNodeIndexes.reserve(nodeCount);
    // Nine nodes can give 4 equations and 5 variables; with the extra row and column that is 5 * 6
    // = 30, just what is reserved.
    Grid.reserve((nodeCount / 2 + 1) * (nodeCount / 2 + 2));  // no node is both an equation and a variable
}

void MatrixSolver::FindBorder(const Matrix<Node>& nodeMatrix, BufferKeeper& buffs, bool useAllHiddenNodes)
{
    // The test for `noNode` comes first, because the matrix throws on an index outside the board.
    auto isNumber = [&](int index) { return index != noNode && IsRevealedNumber(nodeMatrix[index]); };
    buffs.RevealedMineCountNodeIndexes.clear();
    buffs.AdjacentHiddenNodeIndexes.clear();
    // Going through the indexes in ascending order keeps both lists sorted, as the binary search
    // in ForNeighboursIn requires.
    for (int index = 0; index < nodeMatrix.Size(); ++index) {
        if (isNumber(index) && Utilities::HasHiddenAdjacentNodes(nodeMatrix, index))
            buffs.RevealedMineCountNodeIndexes.push_back(index);
        if (nodeMatrix[index].State == NodeState::Hidden &&
            (useAllHiddenNodes || std::ranges::any_of(AdjacentNodeIndexes(nodeMatrix, index), isNumber)))
            buffs.AdjacentHiddenNodeIndexes.push_back(index);
    }
}

int MatrixSolver::CalculateTurns(const Matrix<Node>& nodeMatrix, BufferKeeper& buffs, bool useAllHiddenNodes)
{
    buffs.Turns.clear();
    FindBorder(nodeMatrix, buffs, useAllHiddenNodes);
    if (!buffs.RevealedMineCountNodeIndexes.empty()) Deduction(nodeMatrix, buffs, useAllHiddenNodes).Run();
    return int(buffs.Turns.size());
}

void GaussianElimination::GaussEliminate(const Matrix<float>& matrix)
{
    for (int lead = 0, top = 0; lead < matrix.ColumnCount && top < matrix.RowCount; ++lead) {
        int found = top;
        while (found < matrix.RowCount && matrix(found, lead) == 0) ++found;
        // A column without a pivot is passed over and `top` stays, so the same row is tried with
        // the next column.
        if (found == matrix.RowCount) continue;

        auto pivotRow = matrix.Row(top);
        if (found != top) std::ranges::swap_ranges(matrix.Row(found), pivotRow);
        // The pivot is copied first, as the division turns its own place in the row into 1.
        for (float pivot = pivotRow[lead]; float& value : pivotRow) value /= pivot;
        // Rows above the pivot are cleared as well. From A + B = 1 and A + B + C = 2, the second
        // row becomes C = 1, which ReadBounds takes for a mine, though neither simple rule
        // applied.
        for (int other = 0; other < matrix.RowCount; ++other) {
            auto row = matrix.Row(other);
            float factor = row[lead];
            if (other == top || factor == 0) continue;
            for (int column = 0; column < matrix.ColumnCount; ++column)
                row[column] -= factor * pivotRow[column];
        }
        ++top;
    }
}

}  // namespace lumidor::minesweeper
