/*
 * Works out the squares around a square from its index, counts what lies on them, and draws random
 * squares for mines. The counts skip the `noNode` entries before they look into the matrix. The
 * drawing functions share one loop, Scatter, which repeats a draw until it hits a free square;
 * they differ in how a draw is read from a RandomPool, which is filled anew for each call.
 */
#include "games/logic/minesweeper/engine/utilities.h"

#include <algorithm>
#include <cstdlib>

#include "platform/os/secure_random.h"

namespace lumidor::minesweeper::Utilities {
namespace {

int CountAdjacent(const Matrix<Node>& matrix, int index, NodeState state)
{
    auto hasState = [&](int neighbour) { return neighbour != noNode && matrix[neighbour].State == state; };
    return int(std::ranges::count_if(AdjacentNodeIndexes(matrix, index), hasState));
}

class RandomPool {
public:
    RandomPool() { FillWithSecureRandom(bytes_); }
    // The first value of a window of so many bytes, little-endian.
    std::uint32_t At(int offset, int window = 4) const
    {
        // The whole window must fit, not just the four bytes that are read. With windows of 4, the
        // 2056 bytes last for 514 draws.
        if (offset + window > std::ssize(bytes_)) throw std::out_of_range("The random pool is used up");
        std::uint32_t value = 0;
        // Goes from the highest byte down: the bytes 1, 2, 0, 0 give 2 * 256 + 1 = 513.
        for (int i = 3; i >= 0; --i) value = value << 8 | bytes_[offset + i];
        return value;
    }

private:
    std::array<std::uint8_t, 2056> bytes_;
};

template<class Draw>
void Scatter(std::span<int> mines, std::span<const int> ignore, Draw candidateOfDraw)
{
    // Old values in the span would count as squares already taken; zeros, for example, would block
    // square 0. `noNode` matches no candidate, as these are never negative.
    std::ranges::fill(mines, noNode);
    // A rejected candidate uses up a draw but fills no slot. If there are too few free squares,
    // the loop ends by the pool's exception.
    for (int draw = 0, placed = 0; placed < std::ssize(mines); ++draw) {
        int candidate = candidateOfDraw(draw);
        if (std::ranges::count(mines, candidate) + std::ranges::count(ignore, candidate) == 0)
            mines[placed++] = candidate;
    }
}

}  // namespace

// The column tests keep neighbours from wrapping into the next row. On 9 nodes in 3 columns, index
// 3 is at the left edge, so the result is -1, 0, 1, -1, 4, -1, 6, 7.
Neighbours AdjacentNodeIndexes(int nodeCount, int index, int columnCount)
{
    bool up = index >= columnCount, down = index < nodeCount - columnCount;
    bool left = index % columnCount != 0, right = (index + 1) % columnCount != 0;
    int above = index - columnCount, below = index + columnCount;
    auto onBoard = [](bool is, int neighbour) { return is ? neighbour : noNode; };
    return {onBoard(up && left, above - 1),
            onBoard(up, above),
            onBoard(up && right, above + 1),
            onBoard(left, index - 1),
            onBoard(right, index + 1),
            onBoard(down && left, below - 1),
            onBoard(down, below),
            onBoard(down && right, below + 1)};
}

void FillAdjacentNodeIndexes(std::span<int> indexes, int nodeCount, int index, int columnCount)
{
    if (indexes.size() < MaxNodeEdges) throw std::out_of_range("Too few slots for the neighbours");
    std::ranges::copy(AdjacentNodeIndexes(nodeCount, index, columnCount), indexes.begin());
}

bool AreNodesAdjacent(int nodeCount, int columnCount, int nodeIndexOne, int nodeIndexTwo)
{
    return std::ranges::count(AdjacentNodeIndexes(nodeCount, nodeIndexOne, columnCount), nodeIndexTwo) > 0;
}

std::uint8_t GetAdjacentMineCount(const Matrix<Node>& matrix, int nodeIndex)
{
    auto hasMine = [&](int neighbour) { return neighbour != noNode && matrix[neighbour].HasMine; };
    return std::uint8_t(std::ranges::count_if(AdjacentNodeIndexes(matrix, nodeIndex), hasMine));
}

int GetAdjacentFlaggedNodeCount(const Matrix<Node>& matrix, int nodeIndex)
{
    return CountAdjacent(matrix, nodeIndex, NodeState::Flagged);
}

bool HasHiddenAdjacentNodes(const Matrix<Node>& matrix, int nodeIndex)
{
    return CountAdjacent(matrix, nodeIndex, NodeState::Hidden) > 0;
}

std::string Log(const Matrix<Node>& matrix)
{
    std::string text;
    for (auto& node : matrix.Nodes) text += node.NewNodeCtor() + '\n';
    return text;
}

void ScatterMines(std::span<int> mines, int nodeCount, std::span<const int> ignore)
{
    RandomPool pool;
    // The remainder is taken before abs, because abs of the smallest int would overflow. A value
    // of -7 on 5 nodes gives -2, and so square 2.
    Scatter(mines, ignore, [&](int draw) { return std::abs(std::int32_t(pool.At(4 * draw)) % nodeCount); });
}

void ScatterMines(std::span<int> mines, int nodeCount, int safeNodeIndex, int columnCount)
{
    std::array<int, MaxNodeEdges + 1> ignore;
    // Fills the first eight slots and leaves the ninth for the safe square itself. Entries of
    // `noNode` do no harm, as no candidate equals them.
    FillAdjacentNodeIndexes(ignore, nodeCount, safeNodeIndex, columnCount);
    ignore.back() = safeNodeIndex;
    ScatterMines(mines, nodeCount, ignore);
}

// The pool is read through windows of eight lanes, each window one byte behind the last.
void VectorScatterMines(std::span<int> mines, int nodeCount, std::span<const int> ignore)
{
    constexpr int lanes = 8;
    RandomPool pool;
    Scatter(mines, ignore, [&](int draw) {
        // Draw 9 is lane 1 of window 1 and reads at byte 5. Offset and length always add up to
        // window + 32, so the lanes of a window either all fit the pool or all throw.
        int window = draw / lanes, lane = draw % lanes;
        return int(pool.At(window + 4 * lane, 4 * (lanes - lane)) % nodeCount);
    });
}

}  // namespace lumidor::minesweeper::Utilities
