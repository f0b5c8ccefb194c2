/*
 * Checks the rules of chess in both engines, mostly by holding one against the other or against
 * known results. Perft compares move generation, random games compare legal moves and the upkeep
 * of hashes and scores, and further tests cover the steps reported to the view and the reading of
 * FEN text. The first engine's Board and second::Board are set up from the same FEN strings
 * wherever they are compared.
 */
#include <gmock/gmock.h>

#include "foundation/seeded_random.h"
#include "foundation/tests/report_lines.h"
#include "games/chess/shared/engine/chess_engine.h"
#include "games/chess/shared/engine/zobrist.h"
#include "games/chess/shared/tests/perft.h"

namespace lumidor::chess {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Both kings may still castle to either side and captures are possible at once, so short games
// from here soon meet the special moves.
constexpr auto crowded = "r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R w KQkq - 0 1";

TEST(ChessRules, BothEnginesGiveThePublishedMoveCounts)
{
    struct Case {
        std::string_view fen;
        int depth, count;
    };
    // None of these three trees reaches a promotion at the given depth, so both engines can be
    // held to the same count.
    for (auto [fen, depth, count] : {Case{second::STARTING_POS_FEN, 4, 197'281},
                                     {crowded, 3, 97'862},
                                     {"8/2p5/3p4/KP5r/1R3p1k/8/4P1P1/8 w - - 0 1", 4, 43'238}}) {
        EXPECT_EQ(Perft(Board(fen), depth), count) << fen;
        EXPECT_EQ(Perft(second::Board(fen), depth), count) << fen;
    }
    // Only the second engine knows all four promotions.
    EXPECT_EQ(Perft(second::Board("rnbq1k1r/pp1Pbppp/2p5/8/2B5/8/PPP1NnPP/RNBQK2R w KQ - 1 8"), 3), 62'379);
}

// The opening book finds a position by its hash. A changed key would make it miss its positions
// without an error, so the exact values are fixed here. The second engine has keys of its own,
// hence another hash for the same starting position.
TEST(ChessRules, TheKeysAreThoseOfTheOpeningBooks)
{
    Board board;
    EXPECT_EQ(zobristKeys[0], 0x88b825d71e1d4dcb);
    EXPECT_EQ(board.ZobristHash, 0x20adcbb6ca2509b8u);
    board.MakeUserMove("e2e4");
    EXPECT_EQ(board.ZobristHash, 0x125dd59820c25643u);
    EXPECT_EQ(second::Board(second::STARTING_POS_FEN).ZobristHash(), 0x921cc12a5598f5e9);
}

TEST(ChessRules, TheEnginesAgreeThroughRandomGamesAndKeepTheirHashes)
{
    // The fixed seed makes a failing game repeat exactly.
    SeededRandom random(1);
    for (int game = 0; game < 20; ++game) {
        Board board(crowded);
        second::Board twin(crowded);
        for (int ply = 0; ply < 120 && board.HaveAnyMoves(); ++ply) {
            MoveCodes moves = board.GenerateLegalMoves();
            auto twinMoves = LegalMoves(twin);
            // The first engine promotes to a queen only, so the twin's promotions to rook, bishop
            // and knight are dropped before counting. No promotion and promotion to a queen both
            // leave a remainder of 0.
            std::erase_if(twinMoves,
                          [](auto move) { return Order(move.Promotion) % Order(second::Piece::Queen) != 0; });
            ASSERT_EQ(moves.Count(), int(twinMoves.size())) << board.ToString();

            MoveCode move = moves[random.Next(moves.Count())];
            ASSERT_TRUE(board.MakeUserMove(move));
            twin.Play(second::Move(ConvertMoveToAlgebraicNotation(move)));
            // The twin got here move by move, while this board is computed afresh from the text. A
            // difference means that playing a move updated the hash or the score wrongly.
            second::Board fresh(board.ToString());
            // Also shows that positions from real games pass the strict reader.
            ASSERT_EQ(Board::FromUntrustedFen(board.ToString()), board) << board.ToString();
            ASSERT_EQ(fresh.ZobristHash(), twin.ZobristHash()) << board.ToString();
            ASSERT_EQ(fresh.Score(), twin.Score());
        }
    }
}

TEST(ChessRules, APositionSetUpSquareBySquareIsThatOfItsFen)
{
    second::Board board(second::STARTING_POS_FEN),
        same("rnbqkbQr/pppppppp/8/8/8/8/PPPPPPPP/R1BQKBNR b KQkq -");
    board.Set(B1, second::Piece::None);
    board.Set(G8, second::Piece::WhiteQueen);
    // Set twice on purpose: a side key toggled without looking at the current side would cancel
    // itself out.
    for (int i = 0; i < 2; ++i) board.SetSideToMove(second::Color::Black);
    EXPECT_EQ(board.ZobristHash(), same.ZobristHash());
    EXPECT_EQ(board.Score(), same.Score());
}

// Writes the calls down in order as one string: x for a capture, Q for a promotion, two squares
// for a move.
struct NotingView : ChessControllerI {
    std::string steps;
    void CapturePiece(int square) override { steps += "x" + ConvertSquareToAlgebraic(square) + " "; }
    void PromotePiece(int square) override { steps += "Q" + ConvertSquareToAlgebraic(square) + " "; }
    void MakeMove(int from, int to) override { steps += ConvertMoveToAlgebraicNotation(from, to) + " "; }
};

TEST(ChessRules, TheViewHearsTheStepsOfLegalMovesOnly)
{
    struct Case {
        const char *fen, *move, *steps;
    };
    // Castling reports the king and then the rook. En passant takes the pawn from d5, not from the
    // target d6. A capturing promotion reports capture, move and promotion, in that order.
    for (auto [fen, move, steps] : {
             Case{crowded, "e1c1", "e1c1 a1d1 "},
             {"4k3/8/8/3pP3/8/8/8/4K3 w - d6 0 1", "e5d6", "xd5 e5d6 "},
             {"r3k3/1P6/8/8/8/8/8/4K3 w q - 0 1", "b7a8", "xa8 b7a8 Qa8 "},
             {"4kr2/8/8/8/8/8/8/4K2R w K - 0 1", "e1g1", ""},      // through an attacked square
             {"4r1k1/8/8/8/8/2p5/4N3/4K3 w - - 0 1", "e2c3", ""},  // pinned
         }) {
        NotingView view;
        ChessEngine engine(&view, nullptr, false);
        engine.board = Board(fen);
        auto [from, to] = ConvertAlgebraicNotationToFromAndToSquares(move);
        bool isMade = engine.MakeUserMove(from, to);
        EXPECT_EQ(view.steps, steps);
        EXPECT_EQ(isMade, !view.steps.empty());
        // A refused move must leave the board exactly as it was.
        EXPECT_EQ(isMade, engine.board != Board(fen));
    }
}

TEST(ChessRules, TellsMateFromStalemateAndSafeSquaresFromOthers)
{
    // On g7 the queen gives check and is guarded by her king. On f7 she gives no check but covers
    // g8, g7 and h7, which leaves Black without a move.
    EXPECT_TRUE(Board("7k/6Q1/6K1/8/8/8/8/8 b - - 0 1").IsCheckmated());
    EXPECT_TRUE(Board("7k/5Q2/6K1/8/8/8/8/8 b - - 0 1").IsStalemated());
    ChessEngine engine(nullptr, nullptr, false);
    // The rook on b8 covers b1 and b2, so of the king's three squares only a2 is valid. The others
    // are still listed, marked as invalid.
    engine.board = Board("1r5k/8/8/8/8/8/8/K7 w - - 0 1");
    std::vector<std::string> moves;
    for (auto& move : engine.GetPossibleMoves(A1)) moves.push_back(move.ToString());
    EXPECT_THAT(moves, ElementsAre("sq:b1, isValid:False", "sq:a2, isValid:True", "sq:b2, isValid:False"));
    // Spaces around the move are ignored, and castling written as the king going to its rook's
    // square is understood as e1g1.
    EXPECT_EQ(ConvertMoveToAlgebraicNotation(Board(crowded).GetMoveLenient(" e1h1 ")), "e1g1");
}

TEST(ChessFen, ReadsOnPastMissingFields)
{
    ReportLines log;
    EXPECT_EQ(Board("4k3/8/8/3pP3/8/8/8/4K3 w - d6").ToString(), "4k3/8/8/3pP3/8/8/8/4K3 w - - 0 1");
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("no en-passant info")));
    // Missing castling rights become KQkq, not none, and the counters become 0 and 1. The second
    // engine's reader throws instead of filling gaps.
    EXPECT_EQ(Board("4k3/8/8/8/8/8/8/4K3 b -").ToString(), "4k3/8/8/8/8/8/8/4K3 b KQkq - 0 1");
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("no castling status"), HasSubstr("no en-passant info")));
    EXPECT_ANY_THROW(second::Board("4k3/8/8/8/8/8/8/4K3 b -"));
}

TEST(ChessFen, RefusesSavedPositionsThatNoGameHas)
{
    // In turn: too few ranks, a rank too long, no white king, a pawn on the first rank, a castling
    // right without its rook, an en-passant square without a pawn to take, the side not to move in
    // check, and an unknown letter.
    for (auto fen : {"4k3/8/8/8", "4k3/8/8/8/8/8/8/4K3RRR w - - 0 1", "4k3/8/8/8/8/8/8/8 w - - 0 1",
                     "4k3/8/8/8/8/8/8/P3K3 w - - 0 1", "4k3/8/8/8/8/8/8/4K3 w K - 0 1",
                     "4k3/8/8/4P3/8/8/8/4K3 w - d6 0 1", "4k3/4R3/8/8/8/8/8/4K3 w - - 0 1",
                     "4k3/8/8/8/8/8/x7/4K3 w - - 0 1"})
        EXPECT_ANY_THROW(Board::FromUntrustedFen(fen)) << fen;
}

}  // namespace
}  // namespace lumidor::chess
