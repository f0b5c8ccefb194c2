/*
 * Cuts, lengthens and rates the committed line of a level, with hinted moves as the part that a
 * restart keeps.
 */
#include "games/paths/fill/round.h"

#include <cmath>

#include "games/paths/fill/solver.h"

namespace lumidor::fill {

Path Round::TakeLineAt(Vec2i tile)
{
    Path taken = std::exchange(line, {});
    if (tile == level.startSq) return {tile};
    taken.resize(paths::IndexIn(taken, tile) + 1);
    return taken;
}

void Round::Restart()
{
    // An index becomes a length: with hints up to move 2, a line of six cells keeps three.
    line.resize(HasHints() ? std::min<int>(int(line.size()), hintedUpToMove + 1) : 0);
}

int Round::NumRight() const
{
    return int(std::ranges::mismatch(line, level.solution).in1 - line.begin());
}

void Round::GrantMoves(int count)
{
    // Counts from whichever reaches further, the hints or the line: three cells, no hints and two
    // new moves give max(0, 2) + 2 = 4.
    hintedUpToMove = std::max(hintedUpToMove, int(line.size()) - 1) + count;
}

void Round::LayHintedMoves()
{
    // Granted moves may reach past the last cell, so the solution's length caps them.
    int length = std::min(hintedUpToMove + 1, int(level.solution.size()));
    while (std::ssize(line) < length) line.push_back(level.solution[line.size()]);
}

float Round::Stuckness(bool mayUseSolution) const
{
    if (mayUseSolution && !level.solution.empty()) {
        // Further cells add less and less: one weighs 0.3, two 0.51.
        auto weight = [](auto cells) { return 1 - std::pow(0.7f, float(cells)); };
        int right = NumRight();
        return weight(std::ssize(line) - right) - 0.5f * weight(right) + 0.25f;
    }
    if (line.empty()) return 0;
    FillLevel state = level.CloneFillLevel();
    for (Vec2i cell : line) state.Set(cell, CellState::Filled);
    state.curSq = line.back();
    float stuckness = 0.25f * float(line.size()) / float(level.NumEmpty());
    if (!FillSolver::IsOnlyOneEndSquare(state)) stuckness += 0.45f;
    if (FillSolver().IsGridSplit(state)) stuckness += 0.75f;
    return stuckness;
}

}  // namespace lumidor::fill
