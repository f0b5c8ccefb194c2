/*
 * Searches for the pours that solve a board and answers with a length and a first move. Solve2
 * goes through buckets of positions, into which TryAllPositionsFrom files each child, while
 * AdmitSplitRuns brings in those held back for a later column. Solve recurses with a memo instead.
 * Positions are hashed sorted, so boards that differ only in the order of their sortable bottles
 * count as one.
 */
#include "games/sorting/shared/solvers/layered_solver.h"

#include "foundation/log/enforce.h"
#include "platform/base/jobs.h"

namespace lumidor::sorting {
namespace {

template<class S>
std::uint64_t SortedHash(S state)
{
    state.Sort();
    return state.Hash64();
}

}  // namespace

template<class S>
SolutionInf LayeredSolver<S>::Solve2()
{
    // Each merging pour takes away one block: 8 blocks of 2 colours need 6 of them.
    int target = state.GetNumBlocks() - state.GetNumColours();
    // Splitting runs leads to rows before the start's: at most one for each piece.
    firstRow = state.NumSortable() < state.N ? state.GetNumColours() * state.numPerBottle : 0;
    int lastRow = firstRow + target;
    for (auto& column : states) column.assign(lastRow + 1, {});
    visitedAlready2.Add(SortedHash(state));
    BucketAt(firstRow, 0).push_back({state});

    for (int y = 0;; ++y) {
        newStates = 0;
        AdmitSplitRuns(y);
        for (int x = 0; x < lastRow; ++x) {
            // Taking the bucket out leaves its place empty for column y + 3. Merging pours land in
            // row x + 1 of this same column, so the rows must be visited upwards.
            for (auto& sps : std::exchange(BucketAt(x, y), {})) {
                if (WasCutShort()) return {};
                TryAllPositionsFrom(sps, x, y);
            }
            if (needsAbort || Jobs::ShouldStop()) {
                Log::Warning("Solve2 - aborting!");
                return {};
            }
        }
        if (auto& solved = BucketAt(lastRow, y); !solved.empty()) {
            Enforce::True(solved.front().state.Solved());
            // Each pour raises row plus column by one, so the way here took target + y pours; the
            // 1 counts the start.
            return {target + y + 1, solved.front().from, solved.front().to};
        }
        if (newStates == 0 && splitRuns[(y + 1) % 3].empty() && splitRuns[(y + 2) % 3].empty()) return {};
    }
}

template<class S>
void LayeredSolver<S>::TryAllPositionsFrom(const StatePlusStuff& sps, int x, int y)
{
    ForEachUsefulPour(sps.state, [&](int from, int to) {
        StatePlusStuff child = sps;
        child.state.Pour(from, to);
        // 1 when a whole run lands on its own colour, 0 when it moves whole into an empty bottle
        // or only partly fits onto its colour, -1 when part of it goes into an empty bottle.
        int merged = sps.state.GetNumBlocks(from) + sps.state.GetNumBlocks(to) -
                     child.state.GetNumBlocks(from) - child.state.GetNumBlocks(to);
        child.state.Sort();
        if (sps.from == -1) {
            child.from = std::int8_t(from);
            child.to = std::int8_t(to);
        }
        // A split costs its own pour and the one that mends it.
        if (merged < 0) return splitRuns[(y + 2) % 3].push_back({x - 1, child});
        Bucket& bucket = BucketAt(x + merged, y + 1 - merged);
        // The limit is tested first, so a dropped position isn't marked as visited and can still
        // come in another way.
        if (bucket.size() >= maxPerBucket || !visitedAlready2.Add(child.state.Hash64())) return;
        bucket.push_back(child);
        ++newStates;
    });
}

// Only now do they count as visited: until here a shorter way might have led to them.
template<class S>
void LayeredSolver<S>::AdmitSplitRuns(int y)
{
    for (auto& [x, sps] : std::exchange(splitRuns[y % 3], {}))
        if (BucketAt(x, y).size() < maxPerBucket && visitedAlready2.Add(sps.state.Hash64()))
            BucketAt(x, y).push_back(sps);
}

template<class S>
SolutionInf LayeredSolver<S>::Solve()
{
    return SolveFrom(state, SortedHash(state));
}

template<class S>
SolutionInf LayeredSolver<S>::SolveFrom(const S& position, std::uint64_t hash)
{
    if (auto known = visitedAlready.find(hash); known != visitedAlready.end()) return known->second;
    if (position.Solved()) return {1, -1, -1};
    path.insert(hash);
    SolutionInf best;
    ForEachUsefulPour(position, [&](int from, int to) {
        S child = position;
        child.Pour(from, to);
        child.Sort();
        if (path.contains(child.Hash64())) return;
        int depth = SolveFrom(child, child.Hash64()).solutionMinDepth;
        if (depth < best.solutionMinDepth) best = {depth, from, to};
    });
    path.erase(hash);
    // Without a way on this gives 30001, which is not below the default 30000, so a parent never
    // picks a dead end.
    ++best.solutionMinDepth;
    return visitedAlready[hash] = best;
}

SolutionInf Solver::Solve2()
{
    Enforce::InRange(state.GetNumBlocks(), 1, 10000);
    Enforce::InRange(state.N - state.GetNumColours(), 1, 4);
    return LayeredSolver::Solve2();
}

template<class S>
SolutionInf SortedSolver<S>::Solve2()
{
    S unsorted = this->state;
    this->state.Sort();
    SolutionInf solution = Solve2Internal();
    S sorted = std::exchange(this->state, unsorted);
    if (!solution.HasSolution()) return solution;

    // Finds a sorted bottle's place in the caller's order by its contents. `taken` keeps two equal
    // bottles apart: with words 5, 3, 3 the sorted move 0 to 1 becomes 1 to 2.
    auto indexBeforeSorting = [&](int index, int taken) {
        if (index >= sorted.NumSortable()) return index;
        int found = 0;
        while (found == taken || unsorted.vals[found] != sorted.vals[index]) ++found;
        return found;
    };
    int from = indexBeforeSorting(solution.bestFirstMoveFrom, -1);
    return {solution.solutionMinDepth, from, indexBeforeSorting(solution.bestFirstMoveTo, from)};
}

template class LayeredSolver<State>;
template class LayeredSolver<StateP2_16Bit>;
template class LayeredSolver<StateP2_32Bit>;
template class SortedSolver<StateP2_16Bit>;
template class SortedSolver<StateP2_32Bit>;

}  // namespace lumidor::sorting
