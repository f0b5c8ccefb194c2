/*
 * Runs an A* search over positions whose whole bolts are sorted, so that boards differing only in
 * bolt order share an entry. A node's id indexes nodes_ and, in blocks of one bolt count,
 * bottles_; _openDict finds the best node for a position, and _open gives the next one to expand.
 * Solve fills these, and the readers then follow the Parent links back from the goal it returned.
 * Each stored bolt keeps its board index, by which the readers undo the sorting.
 */
#include "games/sorting/ring_sort/solvers/solver_new3.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "platform/base/jobs.h"

namespace lumidor::ring_sort::solver_new3 {
namespace {

constexpr Game::NodeId noNode = -1;
constexpr std::string_view Alphabet = "0123456789ABCDEFGHIJKLMNO";

}  // namespace

std::string Game::Move::ToString() const
{
    return Format("Move {0} units of color {1} from bottle {2} to bottle {3}", MovedAmount, Color,
                  SourceBottle, TargetBottle);
}

// --- the search ---------------------------------------------------------------------------------------

std::optional<Game::NodeId> Game::Solve()
{
    // The size must stay a power of two, since BestNodeFor masks with size - 1; growing by 4 keeps
    // it so.
    _openDict.assign(1024, noNode);
    State root = start_;
    root.Sort();
    Open(root, noNode, 0, heuristic_.ComputeH(root));
    while (!_open.empty() && NumNodes() < maxNodes && !pendingAbort && !Jobs::ShouldStop()) {
        NodeId id = _open.top().id;
        _open.pop();
        // The goal is tested when taken out, not when opened: only then is nothing with a lower G
        // + H left open, which makes the solution a shortest one.
        if (nodes_[id].H == 0) return id;
        if (!std::exchange(nodes_[id].isClosed, true)) GetChildNodes(id);
    }
    return {};
}

void Game::GetChildNodes(NodeId parent)
{
    State state = SortedStateOf(parent);
    // ComputeH sets the colour counts for this parent; the updates below leave them alone, so
    // every child is rated from the same ones.
    int g = nodes_[parent].G + 1, h = heuristic_.ComputeH(state);
    state.ForEachMove([&](int from, int to) {
        State child = state;
        child.DoMove(from, to);
        // The update is too high only when a whole bolt changes places, and that child equals its parent.
        int childH = heuristic_.UpdateH(h, state, child, from, to, false);
        child.Sort();
        Open(child, parent, g, childH);
    });
}

void Game::Open(const State& sorted, NodeId parent, int g, int h)
{
    NodeId& best = BestNodeFor(sorted.Bottles());
    if (best != noNode) {
        if (nodes_[best].G <= g) return;
        // The dearer node stays in the queue, and being closed it is skipped when it comes up.
        nodes_[best].isClosed = true;
    }
    best = NumNodes();
    _open.push({g + h, h, std::int32_t(sorted.HashOfContents()), best});
    nodes_.push_back({parent, std::int16_t(g), std::int16_t(h)});
    bottles_.insert(bottles_.end(), sorted.Bottles().begin(), sorted.Bottles().end());
    // Growing comes last: it reads the bolts just stored, and it would leave the reference `best`
    // dangling. A table of 1024 grows at node 513, as 1026 > 1024.
    if (nodes_.size() * 2 > _openDict.size()) GrowOpenDict();
}

Game::NodeId& Game::BestNodeFor(std::span<const Bottle> sorted)
{
    std::uint64_t hash = 0;
    for (Bottle bottle : sorted) hash = (hash + bottle.ContentBits()) * 0x9E3779B97F4A7C15;
    // Probes entry after entry until it meets the position or a free entry; the table is at most
    // half full, so one turns up.
    for (std::size_t at = hash >> 36;; ++at) {
        NodeId& id = _openDict[at & (_openDict.size() - 1)];
        if (id == noNode ||
            std::ranges::equal(sorted, SortedBottlesOf(id), {}, &Bottle::ContentBits, &Bottle::ContentBits))
            return id;
    }
}

void Game::GrowOpenDict()
{
    for (NodeId id : std::exchange(_openDict, std::vector(_openDict.size() * 4, noNode)))
        if (id != noNode) BestNodeFor(SortedBottlesOf(id)) = id;
}

// --- reading the result -------------------------------------------------------------------------------

std::span<const Bottle> Game::SortedBottlesOf(NodeId node) const
{
    return std::span(bottles_).subspan(std::size_t(node) * start_.Count(), start_.Count());
}

State Game::SortedStateOf(NodeId node) const
{
    State state = start_;
    std::ranges::copy(SortedBottlesOf(node), &state[0]);
    return state;
}

State Game::StateOf(NodeId node) const
{
    State state = SortedStateOf(node);
    state.RestoreOrder();
    return state;
}

Game::Move Game::GetMoveInfo(NodeId from, NodeId to) const
{
    State before = StateOf(from), after = StateOf(to);
    Move move;
    for (int i = 0; i < before.Count(); ++i) {
        int lost = before[i].Count() - after[i].Count();
        // The target may come before or after the source, so setting the source keeps a target
        // already found. If bolt 0 gains 2 nuts and bolt 3 loses 2, the result is a move of 2 from
        // 3 to 0.
        if (lost < 0) move.TargetBottle = i;
        if (lost > 0) move = {i, move.TargetBottle, before[i].Last(), lost};
    }
    return move;
}

std::vector<Game::Move> Game::GetMoveSequence(NodeId node) const
{
    std::vector<Move> moves;
    for (; nodes_[node].Parent != noNode; node = nodes_[node].Parent)
        moves.push_back(GetMoveInfo(nodes_[node].Parent, node));
    std::ranges::reverse(moves);
    return moves;
}

std::optional<Game::Move> Game::GetFirstMove(NodeId node) const
{
    if (nodes_[node].Parent == noNode) return {};
    return GetMoveSequence(node).front();
}

std::string Game::NodeToString(NodeId node) const
{
    std::string text = "|";
    for (State state = StateOf(node); Bottle bottle : state.Bottles()) {
        for (int i = 0; i < state.NumPerBottle; ++i)
            text += i < bottle.Count() ? Alphabet[bottle.GetColor(i) - 1] : ' ';
        text += "|";
    }
    return text + Format("{0,3}{1,3}", nodes_[node].G, nodes_[node].H);
}

std::string Game::GetHistory(NodeId node) const
{
    NodeId parent = nodes_[node].Parent;
    return (parent == noNode ? "" : GetHistory(parent) + "\n") + NodeToString(node);
}

sorting::FullSolutionInf SolverNew3::Solve2()
{
    auto goal = game.Solve();
    if (!goal) return {.wasCutShort = game.NumNodes() >= game.maxNodes};
    if (!Enforce::GreaterThan(game.GetSolutionMoveCount(*goal), 0)) return {};
    // The depth is one more than the number of moves, counting those not kept: 20 moves give 21,
    // with the first 16 listed.
    sorting::FullSolutionInf solution{.solutionMinDepth = game.GetSolutionMoveCount(*goal) + 1};
    for (auto& move : game.GetMoveSequence(*goal))
        if (solution.moves.size() < mostMovesKept)
            solution.moves.push_back({move.SourceBottle, move.TargetBottle});
    return solution;
}

}  // namespace lumidor::ring_sort::solver_new3
