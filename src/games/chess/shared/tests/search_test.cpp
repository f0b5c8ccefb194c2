/*
 * Checks how both engines score and search, how often the opening book is used, and what the
 * computer player does when a book move or a given move cannot be played. The positions are small
 * enough for the right move to be known beforehand, and several tests share the mate in one below.
 * The second engine's transposition table belongs to the whole process, so its entries outlive a
 * single test.
 */
#include <gmock/gmock.h>

#include <set>

#include "foundation/tests/report_lines.h"
#include "games/chess/shared/engine/evaluation.h"
#include "games/chess/shared/second_engine/iterative_search.h"
#include "games/chess/shared/second_engine/second_chess_engine.h"
#include "platform/base/random.h"

namespace lumidor::chess {
namespace {

using testing::Contains;
using testing::HasSubstr;

// Black's rook goes from a8 to a1, where the white king is shut in by its own pawns on f2, g2 and
// h2.
constexpr auto mateInOne = "r5k1/5ppp/8/8/8/8/1P3PPP/6K1 b - - 0 1";

TEST(FirstEngine, ScoresMaterialAndOnlyItsOwnPlacement)
{
    using namespace Evaluation2;
    Board board;
    EXPECT_EQ(EvaluateForWhite(board), -95);
    board.MakeUserMove("e2e4");
    // The pawn's new square is worth 40 more to White, from -95 to -55, while Black's score does
    // not move.
    EXPECT_EQ(EvaluateForWhite(board), -55);
    EXPECT_EQ(EvaluateForBlack(board), -95);
    Board queenUp("4k3/8/8/8/8/8/8/3QK3 w - - 0 1");
    // Material counts for both sides, placement for one's own: White gets 865 and Black -930, not
    // -865.
    EXPECT_EQ(EvaluateForWhite(queenUp), 900 - 5 - 30);
    EXPECT_EQ(EvaluateForBlack(queenUp), -900 - 30);
}

TEST(FirstEngine, FindsMatesAndPlaysWorseWithAHandicap)
{
    AlphaBeta2 search;
    auto best = search.IDASParallel(Board(mateInOne), 0);
    EXPECT_EQ(ConvertMoveToAlgebraicNotation(best.move), "a8a1");
    EXPECT_EQ(best.score, PositiveInfinity);

    // A mate in three plies: e7e1, a1e1, e8e1. Depth 2 cannot see it; depth 4 does, and scores it
    // 2 below a mate in one, so that the quicker mate is preferred.
    Board rooks("4r1k1/4rppp/8/8/8/8/5PPP/R5K1 b - - 0 1");
    auto atDepth = [&](int depth, int handicap) {
        return search.RootAlphaBetaTTParallel(rooks, depth, NegativeInfinity, PositiveInfinity, handicap);
    };
    EXPECT_LT(atDepth(2, 0).score, 1000);
    EXPECT_EQ(atDepth(4, 0).score, PositiveInfinity - 2);
    // The larger the handicap, the lower the score found for the same position and depth.
    EXPECT_GT(atDepth(4, 128).score, atDepth(4, 255).score);
    // A position without a legal move, even a stalemate, comes back with the lowest score.
    EXPECT_EQ(search.IDASParallel(Board("7k/5Q2/6K1/8/8/8/8/8 b - - 0 1"), 0).score, NegativeInfinity);
}

TEST(FirstEngine, TheTableAnswersOnlyForItsOwnKey)
{
    TranspositionTable table;
    // Packs score, move, depth and type into one value; all four must come out unchanged.
    table.Add({7, TranspositionTableEntry::ComposeData(NegativeInfinity, 0xABCD, 3, EntryTypeUpperBound)});
    table.Populate();  // keeps what is there
    auto entry = table.Retrieve(7);
    EXPECT_EQ(
        std::tuple(entry.GetScore(), entry.GetBestMove(), entry.GetDepthSearched(), entry.GetEntryType()),
        std::tuple(NegativeInfinity, 0xABCD, 3, EntryTypeUpperBound));
    EXPECT_FALSE(table.Retrieve(7 + TranspositionTable::TableSize).IsValid());
}

TEST(SecondEngine, ScoresBothColoursAlike)
{
    EXPECT_EQ(second::Board(second::STARTING_POS_FEN).Score(), 0);
    // White is to move in both positions, yet the sign changes with the pawn's colour: the score
    // is White's, not that of the side to move.
    EXPECT_EQ(second::Board("k7/4P3/8/8/8/8/8/K7 w - - 0 1").Score(), 240);
    EXPECT_EQ(second::Board("k7/8/8/8/8/8/4p3/K7 w - - 0 1").Score(), -240);
    // Beside its twin, its king, and seven empty squares up.
    EXPECT_EQ(second::Evaluation::GetMobility(second::Board("7k/8/8/8/8/8/1K6/QQ6 w - - 0 1"), A1),
              -99 - 4 + 7 * 3);
}

TEST(SecondEngine, FindsMatesAndForks)
{
    struct Case {
        const char *fen, *move;
        int mateIn;
    };
    // The last knight move forks the king on g8 and the rook on c8. It wins material but no mate,
    // hence 0; the other numbers count the winner's own moves.
    for (auto [fen, move, mateIn] : {Case{mateInOne, "a8a1", 1},
                                     {"4r1k1/4rppp/8/8/8/8/5PPP/R5K1 b - - 0 1", "e7e1", 2},
                                     {"2r3k1/pp3ppp/8/3N4/8/1P5P/P4PP1/6K1 w - - 0 1", "d5e7", 0}}) {
        // The constructor runs the whole search, so the results can be read at once.
        second::IterativeSearch search(4, second::Board(fen));
        EXPECT_EQ(search.PrincipalVariation.at(0).ToString(), move);
        EXPECT_EQ(search.GameOver() ? second::Evaluation::GetMateDistance(search.Score) : 0, mateIn);
    }
}

TEST(SecondEngine, IsNotMisledByAnAbortedSearchOrByAnotherPositionsMove)
{
    // The pawns differ from those of the fork above, so that test's entry for its own position has
    // another hash.
    second::Board board("2r3k1/pp3ppp/8/3N4/8/1P4P1/P4P1P/6K1 w - - 0 1");
    // Each search is told to go on `looks` times and to stop from then on: with 1, the first
    // question gets false and the second true. What these leave in the table must not spoil the
    // full search below.
    for (int looks = 1; looks < 12; ++looks)
        second::IterativeSearch(4, board, [left = looks]() mutable { return --left < 0; });
    // Plants a move from e4, which is empty here, as if another position shared this hash. The
    // search has to cope with a stored move that cannot be played.
    second::Transpositions::Instance().Store(board.ZobristHash(), 0, 0, second::SearchWindow::Infinite, 0,
                                             second::Move("e4c8"));
    second::IterativeSearch search(4, board);
    EXPECT_EQ(search.PrincipalVariation.at(0).ToString(), "d5e7");
    EXPECT_GT(search.Score, 150);
}

std::shared_ptr<OpeningDatabase> BookOf(const Board& board, std::vector<MoveCompact> moves)
{
    OpeningDatabase book;
    book.AllPositions[board.ZobristHash] = {moves};
    // Saving and reading back means that the tests use a book as it comes from storage.
    BitReader stored(book.Save());
    return std::make_shared<OpeningDatabase>(stored);
}

TEST(OpeningBook, IsUsedMoreOftenTheHarderTheGameAndByPopularity)
{
    Board board(mateInOne);
    // The weights 3 and 1 split the book's share: on Easy, 0.6 becomes 0.45 for a8b8 and 0.15 for
    // a8c8, about 1800 and 600 of the 4000 tries.
    ChessEngine engine(nullptr, BookOf(board, {{A8, B8, 3}, {A8, C8, 1}}), false);
    engine.board = board;
    Random random(1);
    for (auto [difficulty, share] : {std::pair{Difficulty::Easy, 0.6},
                                     {Difficulty::Medium, 0.7},
                                     {Difficulty::Hard, 0.8},
                                     {Difficulty::ExtraHard, 0.85}}) {
        std::multiset<std::string> moves;
        for (int i = 0; i < 4000; ++i)
            moves.insert(engine.GetOpeningMove(difficulty, random).value_or("search"));
        // The tolerance is more than three standard deviations for 4000 tries.
        EXPECT_NEAR(moves.count("a8b8") / 4000., share * 0.75, 0.025);
        EXPECT_NEAR(moves.count("a8c8") / 4000., share * 0.25, 0.025);
    }
}

TEST(ComputerPlayer, SearchesWhereTheBookIsWrongAndLeavesTheGameAlone)
{
    Board board(mateInOne);
    // The book's only move starts from h8, where no piece stands, so the player has to search
    // instead.
    SecondChessEngine engine(nullptr, BookOf(board, {{H8, H1, 1}}), true);
    engine.board = board;
    Random random(1);
    for (bool useNewEngine : {true, false}) {
        MoveCode move =
            engine.CopyForSearch()->ChooseCPUMove({0, Difficulty::ExtraHard, useNewEngine}, random);
        EXPECT_EQ(ConvertMoveToAlgebraicNotation(move), "a8a1");
    }
    // The choices were made on copies, so the engine's own board has not moved.
    EXPECT_EQ(engine.board, board);
    engine.MakeCPUMove({}, random);
    EXPECT_TRUE(engine.board.IsCheckmated());
}

TEST(ComputerPlayer, NeverLeavesTheTurnUnplayed)
{
    ReportLines log;
    ChessEngine engine(nullptr, nullptr, false);
    Random random(1);
    // White is to move at the start, so the computer has nothing to choose.
    EXPECT_EQ(engine.ChooseCPUMove({}, random), InvalidMove);
    EXPECT_THAT(log.Take(), Contains(HasSubstr("Not the CPUs move!")));

    engine.board = Board(mateInOne);
    EXPECT_FALSE(engine.DoMove(ComposeMove(H8, H1, Capture)));
    EXPECT_THAT(log.Take(), Contains(HasSubstr("invalid move h8h1")));
    // Black was to move, and although h8h1 was refused the turn has passed to RED: a bad move does
    // not stall the game.
    EXPECT_EQ(engine.PlayerToMove(), Player::RED);
}

}  // namespace
}  // namespace lumidor::chess
