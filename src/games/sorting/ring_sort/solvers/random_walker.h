// The second hint solver, for positions on which the A* search takes too long: it plays many random games,
// most of them leaning towards a lower heuristic, and answers the first move of the shortest that succeeded.
#pragma once
#include <optional>
#include <vector>

#include "foundation/seeded_random.h"
#include "games/sorting/ring_sort/solvers/state.h"
#include "games/sorting/shared/solvers/solution_inf.h"

namespace lumidor::ring_sort::solver_new3 {

// For one request. Make it on the main thread; it may then walk on any, and stops when its job is dropped.
class RandomWalker {
public:
    static constexpr int nRepeats = 4200, nWithHeuristicA = 1400, nWithHeuristicB = 2800;
    static constexpr double heuristicProbA = 0.93, heuristicProbB = 0.89;

    explicit RandomWalker(const SeededRandom& rand = {}) : rand(rand) {}

    // Depth 1 without a move for a solved start, depth 0 when no walk succeeded. `recursive` takes the
    // plainer and slower form of a walk.
    sorting::SolutionInf DoRandomWalk(const State& start, bool recursive = false);
    static bool IsFinished(const State& state);

private:
    struct Walk {
        int moves = 0;
        sorting::MoveInf firstMove;
    };

    std::optional<Walk> DoRandomWalkInternalNonRecursive(State state);
    std::optional<Walk> DoRandomWalkInternal(const State& state, int movesMade);
    // None when the walk fails here. `valueOf(position after, move)` rates a candidate, or rules it out.
    std::optional<sorting::MoveInf> ChooseMove(const State& state, int movesMade, auto valueOf);
    bool WasVisited(const State& state) const;

    SeededRandom rand;
    std::optional<Heuristic> game;
    std::optional<Walk> best;
    bool usingHeuristic = false;
    double heuristicProb = 0;
    std::vector<std::int32_t> pathSoFar;  // hashes; a walk is short
    std::vector<sorting::MoveInf> moveCandidates, bestMoveCandidates;
};

}  // namespace lumidor::ring_sort::solver_new3
