/*
 * Searches depth first for one line through all free cells, changing the level in place and
 * undoing each move on the way back. Before it goes deeper it drops states with two dead ends or
 * with free cells that are cut off from each other, and states it has met before. The cheap look
 * around the head decides whether the costly flood fill is needed. FindSolution runs this on a
 * copy of the level, set back to its start.
 */
#include "games/paths/fill/solver.h"

#include "foundation/log/enforce.h"
#include "platform/base/jobs.h"

namespace lumidor::fill {
namespace {

// The order decides which line is found first, and so which one a hint shows.
constexpr Vec2i nonDiagonalDirs[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};

bool IsFree(const Grid2D<CellState>& grid, Vec2i cell)
{
    return grid.InBounds(cell) && grid.Get(cell) == CellState::Empty;
}

// Fills the region around a free cell and counts it.
int Flood(Grid2D<CellState>& grid, Vec2i sq)
{
    // Marked before the recursion, or neighbouring cells would call each other without end.
    grid.Set(sq, CellState::Filled);
    int count = 1;
    for (Vec2i step : nonDiagonalDirs)
        if (IsFree(grid, sq + step)) count += Flood(grid, sq + step);
    return count;
}

// A move splits nothing while the cell ahead is free and joins the free cells at both sides.
bool MayHaveSplit(const FillLevel& lvl, Vec2i lastMoveDir)
{
    // Swapping x and y turns a step along one axis into one along the other: (0, 1) gives (1, 0).
    Vec2i ahead = lvl.curSq + lastMoveDir, side{lastMoveDir.y, lastMoveDir.x};
    // A free cell beside the head whose neighbour further ahead is not free may have been cut off
    // by this move.
    auto looksClosed = [&](Vec2i to) { return !IsFree(lvl, ahead + to) && IsFree(lvl, lvl.curSq + to); };
    // The first call has no last move, so it asks for the full test.
    return lastMoveDir == Vec2i{} || !IsFree(lvl, ahead) || looksClosed(side) || looksClosed(-side);
}

}  // namespace

int FillSolver::Solve(FillLevel& lvl)
{
    visitedAlready_.clear();
    numVisited_ = 0;
    int numLeft = 0;
    for (auto [cell, x, y] : lvl) numLeft += cell == CellState::Empty;
    // The head counts as part of the line and must already be filled, or it would be included in
    // numLeft.
    solution = {lvl.curSq};
    return GetNumSolutions(lvl, numLeft, {});
}

bool FillSolver::HasGivenUp() const
{
    return numVisited_ >= maxStates_ || Jobs::ShouldStop();
}

int FillSolver::GetNumSolutions(FillLevel& lvl, int numLeft, Vec2i lastMoveDir)
{
    // Comes before the limit, so that a line finished on the last permitted state still counts.
    if (numLeft == 0) return 1;
    if (HasGivenUp()) return 0;
    ++numVisited_;
    if (!IsOnlyOneEndSquare(lvl) || (MayHaveSplit(lvl, lastMoveDir) && IsGridSplit(lvl))) return 0;

    Vec2i head = lvl.curSq;
    for (Vec2i step : nonDiagonalDirs) {
        Vec2i next = head + step;
        if (!IsFree(lvl, next)) continue;
        lvl.Set(next, CellState::Filled);
        lvl.curSq = next;
        solution.push_back(next);
        // A state met before has failed, because a success would have ended the search.
        bool isNew = visitedAlready_.insert(lvl.Hash64(true)).second;
        bool found = isNew && GetNumSolutions(lvl, numLeft - 1, step) > 0;
        // Undone even after a success, which is how the caller gets its level back unchanged. The
        // path itself is popped only after a failure.
        lvl.Set(next, CellState::Empty);
        lvl.curSq = head;
        if (found) return 1;
        solution.pop_back();
    }
    return 0;
}

// A cell with one way in can only be the line's last.
bool FillSolver::IsOnlyOneEndSquare(const FillLevel& lvl)
{
    int ends = 0;
    for (int y = 0; y < lvl.height; ++y) {
        for (int x = 0; x < lvl.width; ++x) {
            Vec2i cell{x, y};
            if (!IsFree(lvl, cell)) continue;
            // The head is filled but still a way in, so it is counted apart from the free
            // neighbours.
            int ways = paths::AreNeighbours(cell, lvl.curSq);
            for (Vec2i step : nonDiagonalDirs) ways += IsFree(lvl, cell + step);
            if (ways <= 1 && ++ends > 1) return false;
        }
    }
    return true;
}

bool FillSolver::IsGridSplit(const FillLevel& lvl)
{
    checkGrid_ = lvl;
    int numFree = 0;
    Vec2i first;
    for (auto [cell, x, y] : checkGrid_)
        if (cell == CellState::Empty && numFree++ == 0) first = {x, y};
    // With no free cell `first` names none, and a single one can't be split, so the flood starts
    // at two.
    return numFree >= 2 && Flood(checkGrid_, first) < numFree;
}

Path FindSolution(const FillLevel& level)
{
    FillLevel state = level.CloneFillLevel();
    state.ResetStateToStartState();
    FillSolver solver;
    bool found = solver.Solve(state) == 1;
    // Both numbers include the start cell.
    if (found && std::ssize(solver.solution) == state.NumEmpty()) return solver.solution;
    // A search that was told to stop proves nothing about the level, so it is not reported as an
    // error.
    if (Jobs::ShouldStop()) return {};
    Enforce::Fail(
        Format(found ? "GiveHintRoutine()-Solver - Solution length mismatch for level: {0}, {1}, solution:{2}"
                     : "GiveHintRoutine()-Solver - Failed to find any solutions for level: {0}, {1}",
               state.ToShortString(), state.ToString(), paths::NamesOf(solver.solution)));
    return {};
}

}  // namespace lumidor::fill
