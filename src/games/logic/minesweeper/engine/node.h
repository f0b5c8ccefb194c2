// The engine's records: a square, and a move on it. A board is a row-major list of nodes, each at its Index.
#pragma once
#include <cstdint>
#include <span>
#include <string>

#include "foundation/enum_names.h"

namespace lumidor::minesweeper {

LUMIDOR_ENUM(NodeState, Hidden, Revealed, Flagged);
LUMIDOR_ENUM(NodeOperation, Reveal, Flag, RemoveFlag, Chord);
LUMIDOR_ENUM(BoardStatus, Pending, Failed, Completed);

struct Node {
    int Index = 0;
    bool HasMine = false;
    std::uint8_t MineCount = 0;  // among the neighbours; 0 for a mine
    NodeState State = NodeState::Hidden;

    friend bool operator==(const Node&, const Node&) = default;
    std::string ToString() const;
    std::string NewNodeCtor() const;  // as a line of a logged board
};

struct Turn {
    int NodeIndex = 0;
    NodeOperation Operation = NodeOperation::Reveal;

    friend bool operator==(const Turn&, const Turn&) = default;
    std::string ToString() const;
    std::string NewTurnCtor() const;
};

namespace BoardExtensions {

BoardStatus Status(std::span<const Node> nodes);
int MineCount(std::span<const Node> nodes);
int FlaggedNodesCount(std::span<const Node> nodes);
int FlagsAvailable(std::span<const Node> nodes);  // below 0 when there are more flags than mines
bool AllMinesFlagged(std::span<const Node> nodes);
bool IsComplete(std::span<const Node> nodes);  // every node without a mine is revealed

}  // namespace BoardExtensions

}  // namespace lumidor::minesweeper
