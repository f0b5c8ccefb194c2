/*
 * Checks the engine on boards written as short strings. TestBoard turns signs into nodes and back,
 * so a test can state a position, hand it to the solver, the turn logic or the guessing helpers,
 * and compare the outcome with text or turns worked out by hand. Where a function draws at random,
 * the input leaves only one possible result.
 */
#include "games/logic/minesweeper/engine/engine.h"

#include <gmock/gmock.h>

#include <set>

#include "games/logic/minesweeper/engine/matrix_solver.h"
#include "games/logic/minesweeper/toolbox/guessing.h"

namespace lumidor::minesweeper {
namespace {

using enum NodeOperation;
using testing::ElementsAre;

// Rows end with a slash. * a mine, . none; F and f the same under a flag; o revealed, X a revealed mine.
struct TestBoard {
    std::vector<Node> nodes;
    int columns;

    // The first slash gives the width, so columns has to be set before the body erases the
    // slashes. After that, a position in the string equals the index of the node.
    explicit TestBoard(std::string signs) : columns(int(signs.find('/')))
    {
        std::erase(signs, '/');
        // Neighbour slots outside the board hold noNode and must be sorted out before they are
        // used as an index into the string.
        auto isMine = [&](int at) {
            return at != noNode && std::string("*FX").find(signs[at]) != signs.npos;
        };
        for (int at = 0; at < std::ssize(signs); ++at) {
            auto mines =
                std::ranges::count_if(Utilities::AdjacentNodeIndexes(int(signs.size()), at, columns), isMine);
            // The signs stand in pairs, one pair for each state, with the mine first: F is at 4
            // and f at 5, and both give 4 / 2 = 5 / 2 = 2, the flagged state.
            auto state = NodeState(std::string("*.XoFf").find(signs[at]) / 2);
            nodes.push_back({at, isMine(at), std::uint8_t(isMine(at) ? 0 : mines), state});
        }
    }
    // The matrix works on the nodes of this board and not on a copy: AppliesTurns changes the
    // matrix and then reads the result through Signs.
    Matrix<Node> matrix() { return {nodes, columns}; }
    std::string Signs() const
    {
        std::string signs;
        for (auto& node : nodes) {
            // The reverse of the lookup in the constructor: a revealed node without a mine gives 2
            // * 1 + 1 = 3, an o. Both strings must keep the same order.
            signs += "*.XoFf"[2 * int(node.State) + !node.HasMine];
            if ((node.Index + 1) % columns == 0) signs += '/';
        }
        return signs;
    }
};

TEST(MinesweeperEngine, KnowsNeighboursRowsAndTextForms)
{
    // The eight slots keep a fixed order, row by row from the upper left to the lower right, with
    // -1 for each one that lies outside the board.
    EXPECT_THAT(Utilities::AdjacentNodeIndexes(9, 4, 3), ElementsAre(0, 1, 2, 3, 5, 6, 7, 8));
    EXPECT_THAT(Utilities::AdjacentNodeIndexes(9, 0, 3), ElementsAre(-1, -1, -1, -1, 1, -1, 3, 4));
    // In a single column the nodes before and after are the ones above and below, so they fill the
    // second and seventh slots and not those at the sides.
    EXPECT_THAT(Utilities::AdjacentNodeIndexes(3, 1, 1), ElementsAre(-1, 0, -1, -1, -1, -1, 2, -1));

    std::vector<float> values{1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
    // Ten values in rows of four make two full rows; the last two values belong to no row, so
    // Vector(2) throws.
    Matrix<float> matrix(values, 4);
    EXPECT_EQ(matrix.ToString(), "1\t2\t3\t4\t\n5\t6\t7\t8\t\n");
    EXPECT_EQ(matrix.Augment(1), 8);
    EXPECT_THROW(matrix.Vector(2), std::out_of_range);
    EXPECT_THROW(matrix[-1], std::out_of_range);

    EXPECT_EQ((Node{12, false, 2}).ToString(), "Index: 12, HasMine: False, State: Hidden, MineCount: 2");
    EXPECT_EQ(Utilities::Log(TestBoard("F/").matrix()), "new Node(0, true, 0, NodeState.Flagged),\n");
    EXPECT_EQ((Turn{7, Flag}).NewTurnCtor(), "new Turn(7, NodeOperation.Flag),");
}

TEST(MinesweeperEngine, DeducesWhatIsCertainAndNothingElse)
{
    struct Case {
        const char* board;
        std::vector<Turn> border, withTotal;
    };
    // The numbers read 1 2 1. The first says a + b = 1 and the second a + b + c = 2, so c is a
    // mine; by symmetry a is one too, which leaves b free.
    std::vector<Turn> oneTwoOne{{0, Flag}, {1, Reveal}, {2, Flag}};
    for (auto& [signs, border, withTotal] : {
             Case{"*.*/ooo/", oneTwoOne, oneTwoOne}, Case{"o*/", {{1, Flag}}, {{1, Flag}}},
             Case{"Fo./", {{2, Reveal}}, {{2, Reveal}}},
             Case{"*o../", {}, {{3, Reveal}}},              // only the total frees the last square
             Case{"*./oo/", {}, {}}, Case{"oF./", {}, {}},  // no number touches a hidden square
         }) {
        TestBoard board(signs);
        // The same buffers serve both calls, so the second comparison also proves that no turns
        // remain from the first.
        BufferKeeper buffs(int(board.nodes.size()), 0);
        MatrixSolver::CalculateTurns(board.matrix(), buffs, false);
        EXPECT_EQ(buffs.Turns, border) << signs;
        MatrixSolver::CalculateTurns(board.matrix(), buffs, true);
        EXPECT_EQ(buffs.Turns, withTotal) << signs;
    }
    // Both numbers are 1 and touch the same two hidden squares, so even the total of one mine
    // can't tell the two apart.
    EXPECT_FALSE(Engine::IsBoardSolvable(2, 2, 1, TestBoard("*./oo/").nodes));
    EXPECT_TRUE(Engine::IsBoardSolvable(2, 3, 2, TestBoard("*.*/ooo/").nodes));
}

TEST(MinesweeperEngine, AppliesTurns)
{
    struct Case {
        const char* before;
        Turn turn;
        const char* after;
    };
    // In the first case the flood opens the three zeros and the 1 at index 3, then stops there, so
    // the last square stays hidden. The chord in "*of/" trusts a wrong flag and reveals the mine.
    for (auto [before, turn, after] : {
             Case{"....*./", {0, Reveal}, "oooo*./"},
             {"..f..*/", {0, Reveal}, "oof..*/"},  // a flood stops at a flag
             {"*.F.*/", {0, Reveal}, "X.F.X/"},
             {"Fo./.../", {1, Chord}, "Foo/ooo/"},
             {"*of/", {1, Chord}, "Xof/"},
             {"*f/", {1, RemoveFlag}, "*./"},
         }) {
        TestBoard board(before);
        Engine::ComputeBoard(board.matrix(), turn);
        EXPECT_EQ(board.Signs(), after) << before;
    }
}

TEST(MinesweeperEngine, TellsWhyATurnIsNotAllowed)
{
    struct Case {
        const char* board;
        Turn turn;
        std::string reason;
    };
    // Index 9 is outside the first board as well, so that case also fixes the order of the checks:
    // the status comes before the index.
    for (auto& [signs, turn, reason] : {
             Case{"Xo./", {9, Flag}, "Turns are not allowed if board status is completed/failed"},
             {"*o./", {3, Flag}, "Turn has index outside the matrix"},
             {"*of/", {0, Flag}, "No more flags available"},
             {"*.o/", {2, Chord}, "May only chord a node that has adjacent mines"},
             {"*o./",
              {1, Chord},
              "May only chord a node when adjacent mine count equals adjacent node flag count"},
             {"Foo./", {1, Chord}, "May only chord a node that has hidden adjacent nodes"},
             {"*o./", {1, Flag}, "Only chord/reveal operations are allowed on revealed nodes"},
             {"*o./", {0, RemoveFlag}, "Impossible to remove flag from un-flagged node"},
             {"*o./", {2, Chord}, "May only chord a revealed node"},
             {"Fo./", {1, Chord}, ""},
         }) {
        // Stays empty when the turn is accepted, as the last case expects. An exception of another
        // type isn't caught here and fails the test.
        std::string told;
        try {
            Engine::EnsureValidBoardConfiguration(TestBoard(signs).matrix(), turn);
        } catch (const InvalidGameStateException& refusal) {
            told = refusal.what();
        }
        EXPECT_EQ(told, reason) << signs;
    }
}

TEST(MinesweeperEngine, ScattersDistinctMinesAndMakesNoBoardWhereTheyDontFit)
{
    // Eight squares less the three ignored ones leave exactly five for five mines, so the set is
    // known although the drawing is random. With seven squares only four are left, and both
    // functions must throw.
    std::vector<int> mines(5), ignore{0, 2, 4};
    Utilities::ScatterMines(mines, 8, ignore);
    EXPECT_EQ(std::set(mines.begin(), mines.end()), (std::set{1, 3, 5, 6, 7}));
    Utilities::VectorScatterMines(mines, 8, ignore);
    EXPECT_EQ(std::set(mines.begin(), mines.end()), (std::set{1, 3, 5, 6, 7}));
    EXPECT_THROW(Utilities::ScatterMines(mines, 7, ignore), std::out_of_range);
    EXPECT_THROW(Utilities::VectorScatterMines(mines, 7, ignore), std::out_of_range);

    // An empty result stands for no board. Without mines the board comes back already complete.
    EXPECT_TRUE(Engine::GenerateSolvableBoard(3, 3, 6, 0, false).empty());
    EXPECT_TRUE(BoardExtensions::IsComplete(Engine::GenerateSolvableBoard(3, 3, 0, 0, false)));
}

TEST(MinesweeperEngine, GuessesTheSquareThatIsLeastOftenAMine)
{
    // Only one layout fits 1 2 1, with mines at 0 and 2, so the middle square is counted as a mine
    // zero times and wins.
    EXPECT_EQ(ProbabilitySolver::ComputeTurn(TestBoard("*.*/ooo/").matrix()), (Turn{1, Reveal}));
    EXPECT_ANY_THROW(ProbabilitySolver::ComputeTurn(TestBoard("*../").matrix()));

    // Index 2 is the only hidden node, so the random choice has to agree with the first one.
    TestBoard board("Fo.o/");
    EXPECT_EQ(NodeStrategies::RevealFirstHiddenNode(board.nodes), 2);
    EXPECT_EQ(NodeStrategies::RevealRandomHiddenNode(board.nodes), 2);
    EXPECT_ANY_THROW(NodeStrategies::RevealRandomHiddenNode(TestBoard("Fo/").nodes));
}

}  // namespace

}  // namespace lumidor::minesweeper
