/*
 * Chooses a square to reveal when the numbers alone don't decide. ComputeTurn turns each number at
 * the border into a row, a mask of its hidden squares with the mines they still hold, and
 * LayoutSearch counts how often each square is a mine in the layouts that fit all rows. The other
 * two functions ignore the numbers and take the first hidden node or a random one.
 */
#include "games/logic/minesweeper/toolbox/guessing.h"

#include <algorithm>
#include <bit>

#include "games/logic/minesweeper/engine/matrix_solver.h"
#include "platform/os/secure_random.h"

namespace lumidor::minesweeper {
namespace {

using Mask = std::uint64_t;  // a bit for each square of the border
constexpr int maskBits = 64, longestBorder = 128, mostSteps = 1'000'000;

bool IsBitSet(Mask b, int pos)
{
    return b >> (pos % maskBits) & 1;
}

// The lowest `bits` bits that are set.
Mask GetVectorSolution(Mask vector, int bits)
{
    // Each step clears the lowest bit that is set, so rest ends up with the higher ones. For 10110
    // and two bits, rest is 10000 and the result 00110. If too few bits are set, the whole vector
    // comes back, and the caller's count of the bits rejects it.
    Mask rest = vector;
    for (; bits > 0; --bits) rest &= rest - 1;
    return vector & ~rest;
}

// Counts the layouts of mines that fit all rows, by choosing the mines of one row after another.
struct LayoutSearch {
    struct Row {
        Mask vector;
        int augment;  // mines among its squares
    };
    std::vector<Row> rows;
    std::array<int, maskBits> timesMine{};
    int steps = 0;

    // Solution holds the mines chosen so far, and decided all squares of the rows already visited,
    // whether mine or not. A later row may only choose among squares outside decided.
    void VisitVector(int row, Mask solution, Mask decided)
    {
        // Bounds the time on a long border. Past the limit, the layouts counted so far decide.
        if (++steps > mostSteps) return;
        if (row == std::ssize(rows)) {
            for (int bit = 0; bit < maskBits; ++bit) timesMine[bit] += IsBitSet(solution, bit);
            return;
        }
        auto [vector, augment] = rows[row];
        // Mines chosen for earlier rows count here too. A row of 2 that already contains one of
        // them needs only one more.
        int missing = augment - std::popcount(vector & solution);
        Mask open = vector & ~decided, choice = GetVectorSolution(open, missing);
        // Starts at the smallest subset with enough bits, as no smaller one can have as many. The
        // test comes after the first round because the choice is 0, and valid, when no mine is
        // needed.
        do {
            if (std::popcount(choice) == missing) VisitVector(row + 1, solution | choice, decided | vector);
            choice = (choice - open) & open;  // the next larger subset
        } while (choice != 0);
    }
};

}  // namespace

Turn ProbabilitySolver::ComputeTurn(const Matrix<Node>& nodeMatrix)
{
    BufferKeeper buffs(nodeMatrix.Size(), 0);
    MatrixSolver::FindBorder(nodeMatrix, buffs, false);
    auto& border = buffs.AdjacentHiddenNodeIndexes;
    if (border.size() > longestBorder)
        throw std::runtime_error("Must use BigInteger type instead of long = " +
                                 std::to_string(border.size()));
    if (border.empty()) throw std::runtime_error("ZXERO col");
    if (buffs.RevealedMineCountNodeIndexes.empty()) throw std::runtime_error("zero rows");

    LayoutSearch search;
    Mask weighed = 0;
    for (int number : buffs.RevealedMineCountNodeIndexes) {
        Mask vector = 0;
        bool fits = true;
        for (int k = 0; k < std::ssize(border); ++k) {
            if (!Utilities::AreNodesAdjacent(nodeMatrix.Size(), nodeMatrix.ColumnCount, number, border[k]))
                continue;
            // Squares from 64 on would share a bit with an earlier one: 70 falls on bit 6. A
            // number that touches such a square is dropped as a whole, so the false bit never
            // reaches a row.
            vector |= Mask(1) << (k % maskBits);
            fits = k < maskBits;
        }
        if (!fits) continue;
        int flags = Utilities::GetAdjacentFlaggedNodeCount(nodeMatrix, number);
        // Flagged squares aren't part of the border, so their mines are taken off the number
        // first.
        search.rows.push_back({vector, nodeMatrix[number].MineCount - flags});
        weighed |= vector;
    }
    search.VisitVector(0, 0, 0);

    // Only squares that some row touches may win. The others have a count of zero because nothing
    // was learned about them, and would look safest. On a tie the lower one stays.
    int safest = weighed == 0 ? 0 : std::countr_zero(weighed);
    for (int k = 0; k < maskBits; ++k)
        if (IsBitSet(weighed, k) && search.timesMine[k] < search.timesMine[safest]) safest = k;
    return {border[safest], NodeOperation::Reveal};
}

int NodeStrategies::RevealFirstHiddenNode(std::span<const Node> nodes)
{
    auto found = std::ranges::find(nodes, NodeState::Hidden, &Node::State);
    if (found == nodes.end()) throw std::runtime_error("No node is hidden");
    return found->Index;
}

int NodeStrategies::RevealRandomHiddenNode(std::span<const Node> nodes)
{
    RevealFirstHiddenNode(nodes);  // throws where the drawing would never end
    for (;;) {
        std::array<std::uint8_t, 8> bytes;
        FillWithSecureRandom(bytes);
        auto position = std::bit_cast<std::uint64_t>(bytes) % nodes.size();
        // Returns the position, where RevealFirstHiddenNode returns the node's own Index. The two
        // agree as long as the nodes are stored in the order of their indexes.
        if (nodes[position].State == NodeState::Hidden) return int(position);
    }
}

}  // namespace lumidor::minesweeper
