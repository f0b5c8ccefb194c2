/*
 * Plays many walks from one start and keeps the shortest that reaches a solved position. A walk
 * gets its moves one at a time from ChooseMove, which ends it on a repeated position, at a dead
 * end, at the length limit, or once it must come out longer than the best so far. pathSoFar is
 * cleared for each walk, while best lasts for the whole request and so cuts later walks short.
 */
#include "games/sorting/ring_sort/solvers/random_walker.h"

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "foundation/random_pick.h"
#include "platform/base/jobs.h"

namespace lumidor::ring_sort::solver_new3 {
namespace {

constexpr int longestWalk = 500, ruledOut = 999999;

}  // namespace

using sorting::MoveInf;

// A partial bolt has fewer slots than NumPerBottle, so it never counts as full here and must be
// empty.
bool RandomWalker::IsFinished(const State& state)
{
    return std::ranges::all_of(state.Bottles(), [&](Bottle bottle) {
        return bottle.Empty() || (bottle.IsFull(state.NumPerBottle) && bottle.ComputeTransitions() == 0);
    });
}

// The hash ignores the order of the whole bolts, so a position that merely swaps two of them
// counts as visited too.
bool RandomWalker::WasVisited(const State& state) const
{
    return Contains(pathSoFar, state.GetHashCode());
}

std::optional<MoveInf> RandomWalker::ChooseMove(const State& state, int movesMade, auto valueOf)
{
    if (!Enforce::LessThan(movesMade, longestWalk) || (best && best->moves < movesMade) || WasVisited(state))
        return {};
    pathSoFar.push_back(state.GetHashCode());

    moveCandidates.clear();
    state.ForEachMove([this](int from, int to) { moveCandidates.push_back({from, to}); });
    if (moveCandidates.empty()) return {};
    MoveInf anyMove = GetRandomElement(moveCandidates, rand);
    if (moveCandidates.size() < 2 || !usingHeuristic || rand.NextDouble() >= heuristicProb) return anyMove;

    int lowest = ruledOut;
    for (MoveInf move : moveCandidates) {
        State stT = state;
        stT.DoMove(move.from, move.to);
        int value = valueOf(stT, move);
        // Ties are kept: ratings 4, 3, 3 leave the last two moves to draw from. Ruled-out moves
        // are listed only until a real rating clears them; if none comes, the walk fails below.
        if (value < lowest) bestMoveCandidates.clear();
        if (value <= lowest) bestMoveCandidates.push_back(move);
        lowest = std::min(lowest, value);
    }
    // With a best of 10 moves, 8 made and a lowest rating of 3, 10 < 11 ends the walk.
    if (lowest == ruledOut || (best && best->moves < movesMade + lowest)) return {};
    return bestMoveCandidates.size() == 1 ? bestMoveCandidates[0]
                                          : GetRandomElement(bestMoveCandidates, rand);
}

std::optional<RandomWalker::Walk> RandomWalker::DoRandomWalkInternalNonRecursive(State state)
{
    Walk walk;
    // ComputeH also resets the bottom colour counts that the previous walk left. Trial ratings
    // then leave them alone, and only the chosen move updates them.
    for (int h = game->ComputeH(state); h > 0; ++walk.moves) {
        auto move = ChooseMove(state, walk.moves, [&](const State& after, MoveInf tried) {
            return WasVisited(after) ? ruledOut : game->UpdateH(h, state, after, tried.from, tried.to, false);
        });
        if (!move) return {};
        State before = state;
        state.DoMove(move->from, move->to);
        h = game->UpdateH(h, before, state, move->from, move->to, true);
        if (walk.moves == 0) walk.firstMove = *move;
    }
    return walk;
}

std::optional<RandomWalker::Walk> RandomWalker::DoRandomWalkInternal(const State& state, int movesMade)
{
    if (IsFinished(state)) return Walk{};
    auto move =
        ChooseMove(state, movesMade, [this](const State& after, MoveInf) { return game->ComputeH(after); });
    if (!move) return {};
    State next = state;
    next.DoMove(move->from, move->to);
    auto rest = DoRandomWalkInternal(next, movesMade + 1);
    if (!rest) return {};
    return Walk{rest->moves + 1, *move};
}

sorting::SolutionInf RandomWalker::DoRandomWalk(const State& start, bool recursive)
{
    if (IsFinished(start)) return {1, -1, -1};
    game.emplace(start);
    best.reset();
    for (int i = 0; i < nRepeats && !Jobs::ShouldStop(); ++i) {
        // Walks 0 to 1399 follow the heuristic with probability 0.93, 1400 to 2799 with 0.89, and
        // the last 1400 draw every move at random.
        heuristicProb = i < nWithHeuristicA ? heuristicProbA : heuristicProbB;
        usingHeuristic = i < nWithHeuristicB;
        pathSoFar.clear();
        auto walk = recursive ? DoRandomWalkInternal(start, 0) : DoRandomWalkInternalNonRecursive(start);
        if (walk && (!best || walk->moves < best->moves)) best = walk;
    }
    if (!best) return {0, -1, -1};
    return {best->moves + 1, best->firstMove.from, best->firstMove.to};
}

}  // namespace lumidor::ring_sort::solver_new3
