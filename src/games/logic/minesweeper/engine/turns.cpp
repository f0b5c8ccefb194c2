// What a turn does to a board, and whether it is allowed.
#include <algorithm>
#include <memory_resource>

#include "games/logic/minesweeper/engine/engine.h"

namespace lumidor::minesweeper::Engine {
namespace {

using enum NodeState;

// Flagged mines keep their flag; a single mine turned to Revealed is enough for Status to give
// Failed.
void RevealHiddenMines(std::span<Node> nodes)
{
    for (auto& node : nodes)
        if (node.HasMine && node.State == Hidden) node.State = Revealed;
}

// Breadth first over the empty squares. Numbers are revealed and end it; flags are left alone.
void TriggerChainReaction(const Matrix<Node>& matrix, int nodeIndex)
{
    // The queue takes one int per square, so boards of up to 4096 squares fit in here.
    std::array<int, 4096> stack;  // only a larger board's queue goes to the heap
    std::pmr::monotonic_buffer_resource memory(stack.data(), sizeof stack);
    std::pmr::vector<int> queue(&memory);
    // The resource frees nothing until it is destroyed, so a growing vector would waste the
    // buffer. A square enters the queue at most once, so this size is enough.
    queue.reserve(matrix.Size());
    queue.push_back(nodeIndex);
    // Squares are not popped: `next` walks along the queue, which thereby also serves as the list
    // of squares already seen.
    for (int next = 0; next < std::ssize(queue); ++next) {
        for (int neighbour : Utilities::AdjacentNodeIndexes(matrix, queue[next])) {
            if (neighbour == noNode || matrix[neighbour].State == Flagged) continue;
            // No mine check is needed as long as the mine counts are right: a queued square has 0
            // mines around it.
            matrix[neighbour].State = Revealed;
            if (matrix[neighbour].MineCount == 0 && std::ranges::find(queue, neighbour) == queue.end())
                queue.push_back(neighbour);
        }
    }
}

void Reveal(const Matrix<Node>& matrix, int nodeIndex)
{
    auto& node = matrix[nodeIndex];
    if (node.HasMine) return RevealHiddenMines(matrix.Nodes);
    node.State = Revealed;
    if (node.MineCount == 0) TriggerChainReaction(matrix, nodeIndex);
}

void Chord(const Matrix<Node>& matrix, int nodeIndex)
{
    // The state is read anew for each neighbour, since revealing an earlier one may have flooded
    // over the later ones. With a flag on the wrong square, a hidden mine is among them and the
    // board fails.
    for (int neighbour : Utilities::AdjacentNodeIndexes(matrix, nodeIndex))
        if (neighbour != noNode && matrix[neighbour].State == Hidden) Reveal(matrix, neighbour);
}

// These two give the reason, or null when the turn is allowed.
const char* WhyChordIsRefused(const Matrix<Node>& matrix, int index)
{
    auto& node = matrix[index];
    if (node.State != Revealed) return "May only chord a revealed node";
    if (node.MineCount == 0) return "May only chord a node that has adjacent mines";
    // A 2 with one flag around it is refused, and so is a 2 with three.
    if (Utilities::GetAdjacentFlaggedNodeCount(matrix, index) != node.MineCount)
        return "May only chord a node when adjacent mine count equals adjacent node flag count";
    if (!Utilities::HasHiddenAdjacentNodes(matrix, index))
        return "May only chord a node that has hidden adjacent nodes";
    return nullptr;
}

const char* WhyTurnIsRefused(const Matrix<Node>& matrix, Turn turn)
{
    auto [index, operation] = turn;
    if (BoardExtensions::Status(matrix.Nodes) != BoardStatus::Pending)
        return "Turns are not allowed if board status is completed/failed";
    // This has to come before the checks below, which read the node at this index.
    if (index < 0 || index >= matrix.Size()) return "Turn has index outside the matrix";
    // With 10 mines and 10 flags the difference is 0, so an eleventh flag is refused, whether or
    // not the others are right.
    if (operation == NodeOperation::Flag && BoardExtensions::FlagsAvailable(matrix.Nodes) <= 0)
        return "No more flags available";
    if (operation == NodeOperation::Chord) return WhyChordIsRefused(matrix, index);
    if (matrix[index].State == Revealed && operation != NodeOperation::Reveal)
        return "Only chord/reveal operations are allowed on revealed nodes";
    if (matrix[index].State == Hidden && operation == NodeOperation::RemoveFlag)
        return "Impossible to remove flag from un-flagged node";
    return nullptr;
}

}  // namespace

// Makes the move without asking whether it is allowed. That is the job of
// EnsureValidBoardConfiguration, which changes nothing and so can be called first; the node is
// looked up here for every operation, so the index must be on the board.
void ComputeBoard(const Matrix<Node>& matrix, Turn turn)
{
    auto& node = matrix[turn.NodeIndex];
    switch (turn.Operation) {
        case NodeOperation::Reveal: Reveal(matrix, turn.NodeIndex); break;
        case NodeOperation::Flag: node.State = Flagged; break;
        case NodeOperation::RemoveFlag: node.State = Hidden; break;
        case NodeOperation::Chord: Chord(matrix, turn.NodeIndex); break;
    }
}

void EnsureValidBoardConfiguration(const Matrix<Node>& matrix, Turn turn)
{
    if (const char* reason = WhyTurnIsRefused(matrix, turn)) throw InvalidGameStateException(reason);
}

}  // namespace lumidor::minesweeper::Engine
