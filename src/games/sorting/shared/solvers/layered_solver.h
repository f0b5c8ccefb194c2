// Finds a shortest solution by a breadth-first search in layers.
//
// A position is solved when it has as many blocks (runs of one colour) as full bottles, so every solution
// makes the same number of merging pours. Row x holds the positions that have made x of them, column y those
// that needed y other pours. The search goes column by column; the first to reach the last row wins.
#pragma once
#include <atomic>
#include <unordered_map>
#include <unordered_set>

#include "games/sorting/shared/solvers/hash_set.h"
#include "games/sorting/shared/solvers/packed_state.h"
#include "games/sorting/shared/solvers/solution_inf.h"

namespace lumidor::sorting {

// For one search, on any thread. It ends early when its job is dropped.
template<class S>
class LayeredSolver {
public:
    explicit LayeredSolver(const S& state) : state(state) {}

    SolutionInf Solve2();
    // Depth first, with a memo. Far slower, and not always shortest where positions repeat.
    SolutionInf Solve();
    void Abort() { needsAbort = true; }  // from any thread
    bool WasCutShort() const { return NumVisited() > maxStates; }
    int NumVisited() const { return visitedAlready2.Count(); }

    S state;
    // With a limit the search drops what doesn't fit into a bucket: it is fast, but may miss the shortest
    // solution, or all.
    std::size_t maxPerBucket = SIZE_MAX;
    int maxStates = 1'000'000;  // beyond them the answer is "no solution"

private:
    struct StatePlusStuff {
        S state;
        std::int8_t from = -1, to = -1;  // the first move of the way here
    };
    using Bucket = std::vector<StatePlusStuff>;

    Bucket& BucketAt(int x, int y) { return states[y % 3][x]; }
    void TryAllPositionsFrom(const StatePlusStuff& sps, int x, int y);
    void AdmitSplitRuns(int y);
    SolutionInf SolveFrom(const S& position, std::uint64_t hash);

    // Only the current column and the two after it are in use. Runs are split only by a partly locked bottle;
    // such positions wait in `splitRuns`, with their row, until their column's turn.
    std::array<std::vector<Bucket>, 3> states;
    std::array<std::vector<std::pair<int, StatePlusStuff>>, 3> splitRuns;
    int firstRow = 0, newStates = 0;
    HashSet visitedAlready2;
    std::unordered_map<std::uint64_t, SolutionInf> visitedAlready;
    std::unordered_set<std::uint64_t> path;
    std::atomic<bool> needsAbort = false;
};

using SolverP = LayeredSolver<StateP>;

// For boards without a partly locked bottle; checks that the board is one of a game.
class Solver : public LayeredSolver<State> {
public:
    using LayeredSolver::LayeredSolver;
    SolutionInf Solve2();
};

// Keeps even the start sorted, so that sorting after a pour has the least to do.
template<class S>
class SortedSolver : public LayeredSolver<S> {
public:
    explicit SortedSolver(const S& state) : LayeredSolver<S>(state) {}
    SolutionInf Solve2();

private:
    SolutionInf Solve2Internal() { return LayeredSolver<S>::Solve2(); }
};

}  // namespace lumidor::sorting
