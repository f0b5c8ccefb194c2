/*
 * Converts between the short answer, with a first move only, and the full one with a list of
 * moves, and turns both into text.
 */
#include "games/sorting/shared/solvers/solution_inf.h"

#include "foundation/log/enforce.h"
#include "foundation/text/text_forms.h"

namespace lumidor::sorting {

std::string MoveInf::ToString() const
{
    return Format("[from:{0}, to:{1}]", from, to);
}

FullSolutionInf SolutionInf::ToFullSolutionInf(bool isStoredSolution) const
{
    FullSolutionInf full{.solutionMinDepth = solutionMinDepth, .isStoredSolution = isStoredSolution};
    // Just the first move is known here, so a depth of 12 still gives a list of one.
    if (HasSolution())
        full.moves = {{bestFirstMoveFrom, bestFirstMoveTo}};
    else
        Enforce::False(isStoredSolution);
    return full;
}

std::string SolutionInf::ToString() const
{
    return Format("solMinDepth:{0}: bestFirstMove:{1}-{2}", solutionMinDepth, int(bestFirstMoveFrom),
                  int(bestFirstMoveTo));
}

int FullSolutionInf::BestFirstMoveFrom() const
{
    // front() on an empty list is undefined, hence the check and the -1.
    return Enforce::True(HasSolution()) ? moves.front().from : -1;
}

int FullSolutionInf::BestFirstMoveTo() const
{
    return Enforce::True(HasSolution()) ? moves.front().to : -1;
}

SolutionInf FullSolutionInf::ToSolutionInf() const
{
    // The depth is kept even without moves: a board solved from the start stays at 1.
    if (!HasSolution()) return {solutionMinDepth, -1, -1};
    return {solutionMinDepth, BestFirstMoveFrom(), BestFirstMoveTo()};
}

std::string FullSolutionInf::ToString() const
{
    return Format("solMinDepth:{0}, moveIdx:{1}, stored:{2}, remembered:{3}, moves:{4}", solutionMinDepth,
                  moveIndex, isStoredSolution, isRememberedSolution, AsString2(moves));
}

}  // namespace lumidor::sorting
