// The engine's operations that use the solver.
#include <algorithm>

#include "games/logic/minesweeper/engine/engine.h"
#include "games/logic/minesweeper/engine/matrix_solver.h"

namespace lumidor::minesweeper::Engine {
namespace {

constexpr int mostAttempts = 100;

// Tries the border squares first, and only if they yield nothing takes all hidden squares and the
// count of mines left, which makes a larger matrix. Each pass clears `buffs.Turns`, so the turns
// there come from the last pass that ran.
bool FindTurns(const Matrix<Node>& board, BufferKeeper& buffs, bool onlySimpleLogic = false)
{
    return MatrixSolver::CalculateTurns(board, buffs, false) > 0 ||
           (!onlySimpleLogic && MatrixSolver::CalculateTurns(board, buffs, true) > 0);
}

// Plays all certain turns, and tells whether that left nothing hidden.
bool Solve(const Matrix<Node>& board, BufferKeeper& buffs, bool onlySimpleLogic = false)
{
    // Turns concern squares that were hidden when the pass began, so the hidden ones get fewer
    // each round and the loop ends. The list is refilled only after all its turns are played.
    while (FindTurns(board, buffs, onlySimpleLogic))
        for (Turn turn : buffs.Turns) ComputeBoard(board, turn);
    return std::ranges::count(board.Nodes, NodeState::Hidden, &Node::State) == 0;
}

}  // namespace

std::vector<Node> GenerateSolvableBoard(int rows, int columns, int mineCount, int firstTurnNodeIndex,
                                        bool onlySimpleLogic)
{
    int nodeCount = rows * columns;
    BufferKeeper buffs(nodeCount, mineCount);
    std::vector<Node> nodes(nodeCount);
    Matrix<Node> board(nodes, columns);
    auto offBoard = std::ranges::count(Utilities::AdjacentNodeIndexes(board, firstTurnNodeIndex), noNode);
    // The first square and its neighbours must stay free of mines. With eight neighbours a square,
    // a corner has 5 of them off the board, so 9 - 5 = 4 squares are kept free, and a 9 by 9 board
    // takes at most 77 mines.
    if (mineCount > nodeCount - (MaxNodeEdges + 1 - offBoard)) return {};

    for (int attempt = 0; attempt < mostAttempts; ++attempt) {
        // Rewrites every node, so nothing of a failed attempt is left in the storage that all
        // attempts share.
        FillCustomBoard(board, buffs.Mines, firstTurnNodeIndex);
        ComputeBoard(board, {firstTurnNodeIndex, NodeOperation::Reveal});
        if (Solve(board, buffs, onlySimpleLogic)) return nodes;
    }
    return {};
}

// Only deduces and applies nothing; where several turns are certain, the first one found is
// returned.
std::optional<Turn> NextMoveForBoard(int rows, int columns, int mineCount, std::vector<Node> nodes)
{
    BufferKeeper buffs(rows * columns, mineCount);
    if (!FindTurns({nodes, columns}, buffs)) return {};
    return buffs.Turns.front();
}

std::optional<Turn> NextMoveFromFirstTurn(int rows, int columns, int mineCount,
                                          const std::vector<Node>& nodes, int firstTurnNodeIndex)
{
    BufferKeeper buffs(rows * columns, mineCount);
    auto replayed = nodes;
    // Only the states are reset. The mines and their counts stay, so the replay runs on the very
    // board that the player has.
    for (auto& node : replayed) node.State = NodeState::Hidden;
    Matrix<Node> board(replayed, columns);
    ComputeBoard(board, {firstTurnNodeIndex, NodeOperation::Reveal});
    while (FindTurns(board, buffs)) {
        for (Turn turn : buffs.Turns) {
            // Turns that the player has already made are applied to the replay alone, which moves
            // on until it gets ahead. If the replay yields A, B and C, and A and B are no longer
            // hidden in `nodes`, C is returned.
            if (nodes[turn.NodeIndex].State == NodeState::Hidden) return turn;
            ComputeBoard(board, turn);
        }
    }
    return {};
}

// Goes on from the position given, not from a first dig, and plays on its own copy of the nodes.
bool IsBoardSolvable(int rows, int columns, int mineCount, std::vector<Node> nodes)
{
    BufferKeeper buffs(rows * columns, mineCount);
    return Solve({nodes, columns}, buffs);
}

void FillCustomBoard(const Matrix<Node>& matrix, std::span<int> mines, std::optional<int> safeNodeIndex)
{
    if (safeNodeIndex)
        Utilities::ScatterMines(mines, matrix.Size(), *safeNodeIndex, matrix.ColumnCount);
    else
        Utilities::ScatterMines(mines, matrix.Size());

    // The order matters: the reset would wipe out mines set earlier, and the counts are right only
    // once all mines are in place.
    for (int index = 0; index < matrix.Size(); ++index) matrix[index] = {.Index = index};
    for (int mine : mines) matrix[mine].HasMine = true;
    for (auto& node : matrix.Nodes)
        if (!node.HasMine) node.MineCount = Utilities::GetAdjacentMineCount(matrix, node.Index);
}

}  // namespace lumidor::minesweeper::Engine
