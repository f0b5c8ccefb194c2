// The A* search behind the hints: it finds a shortest solution.
#pragma once
#include <atomic>
#include <optional>
#include <queue>
#include <vector>

#include "games/sorting/ring_sort/solvers/state.h"
#include "games/sorting/shared/solvers/solution_inf.h"

namespace lumidor::ring_sort::solver_new3 {

// One search, on any thread. It ends early when its job is dropped.
class Game {
public:
    struct Move {
        int SourceBottle = -1, TargetBottle = -1;
        int Color = 0, MovedAmount = 0;  // the colour as a slot value
        std::string ToString() const;
    };
    using NodeId = int;

    explicit Game(const State& start) : start_(start), heuristic_(start) {}

    // The goal; none when there is no solution, or the search was cut short.
    std::optional<NodeId> Solve();
    void Abort() { pendingAbort = true; }  // from any thread

    std::vector<Move> GetMoveSequence(NodeId node) const;
    int GetSolutionMoveCount(NodeId node) const { return nodes_[node].G; }
    std::optional<Move> GetFirstMove(NodeId node) const;
    std::string NodeToString(NodeId node) const;  // "|001 |11  |  3  2": the bolts, then G and H
    std::string GetHistory(NodeId node) const;    // a line for each position on the way

    int NumNodes() const { return int(nodes_.size()); }
    int maxNodes = 1'000'000;  // about 150 MB for the largest levels

private:
    struct Node {
        NodeId Parent;
        std::int16_t G, H;
        bool isClosed = false;
    };
    struct OpenNode {
        int F, H, hash;
        NodeId id;
        friend auto operator<=>(const OpenNode&, const OpenNode&) = default;  // the order of the open set
    };

    using OpenSetComparer = std::greater<OpenNode>;

    void GetChildNodes(NodeId parent);
    void Open(const State& sorted, NodeId parent, int g, int h);
    NodeId& BestNodeFor(std::span<const Bottle> sorted);
    void GrowOpenDict();
    std::span<const Bottle> SortedBottlesOf(NodeId node) const;
    State SortedStateOf(NodeId node) const;
    State StateOf(NodeId node) const;
    Move GetMoveInfo(NodeId from, NodeId to) const;

    State start_;
    Heuristic heuristic_;
    std::vector<Node> nodes_;
    std::vector<Bottle> bottles_;  // of all nodes, each sorted
    std::priority_queue<OpenNode, std::vector<OpenNode>, OpenSetComparer> _open;
    // By hash, the node with the fewest moves to each position, whether open or closed.
    std::vector<NodeId> _openDict;
    std::atomic<bool> pendingAbort = false;
};

class SolverNew3 {
public:
    static constexpr int mostMovesKept = 16;

    explicit SolverNew3(const State& start) : game(start) {}
    sorting::FullSolutionInf Solve2();
    void Abort() { game.Abort(); }

    Game game;
};

}  // namespace lumidor::ring_sort::solver_new3
