/*
 * Describes nodes and turns as text, and answers questions about a whole board by scanning its
 * nodes. Nothing is cached: a count or status is a fresh pass over the span, so it follows the
 * nodes' current states. Status builds on IsComplete, and FlagsAvailable on the two counts.
 */
#include "games/logic/minesweeper/engine/node.h"

#include <algorithm>

#include "foundation/text/format.h"

namespace lumidor::minesweeper {

std::string Node::ToString() const
{
    return Format("Index: {0}, HasMine: {1}, State: {2}, MineCount: {3}", Index, HasMine, State,
                  int(MineCount));
}

std::string Node::NewNodeCtor() const
{
    return Format("new Node({0}, {1}, {2}, NodeState.{3}),", Index, HasMine ? "true" : "false",
                  int(MineCount), State);
}

std::string Turn::ToString() const
{
    return Format("NodeIndex: {0}, Operation: {1}", NodeIndex, Operation);
}

std::string Turn::NewTurnCtor() const
{
    return Format("new Turn({0}, NodeOperation.{1}),", NodeIndex, Operation);
}

BoardStatus BoardExtensions::Status(std::span<const Node> nodes)
{
    auto isDugMine = [](auto& node) { return node.HasMine && node.State == NodeState::Revealed; };
    // Failure is tested first: a board with every safe node revealed and a revealed mine too is
    // Failed, not Completed.
    if (std::ranges::any_of(nodes, isDugMine)) return BoardStatus::Failed;
    return IsComplete(nodes) ? BoardStatus::Completed : BoardStatus::Pending;
}

int BoardExtensions::MineCount(std::span<const Node> nodes)
{
    return int(std::ranges::count(nodes, true, &Node::HasMine));
}

int BoardExtensions::FlaggedNodesCount(std::span<const Node> nodes)
{
    return int(std::ranges::count(nodes, NodeState::Flagged, &Node::State));
}

int BoardExtensions::FlagsAvailable(std::span<const Node> nodes)
{
    return MineCount(nodes) - FlaggedNodesCount(nodes);
}

// Only mines are checked, so flags on other nodes make no difference.
bool BoardExtensions::AllMinesFlagged(std::span<const Node> nodes)
{
    return std::ranges::all_of(nodes,
                               [](auto& node) { return !node.HasMine || node.State == NodeState::Flagged; });
}

// No node of an empty span fails the test, so Status gives Completed for it.
bool BoardExtensions::IsComplete(std::span<const Node> nodes)
{
    return std::ranges::all_of(nodes,
                               [](auto& node) { return node.HasMine || node.State == NodeState::Revealed; });
}

}  // namespace lumidor::minesweeper
