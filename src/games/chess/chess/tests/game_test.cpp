/*
 * Plays chess through the running app: a test saves a position, starts the game, taps or drags,
 * lets time pass, and then compares the position, the saved texts and the words on the screen. The
 * slot has to be filled before the start, because the game reads it then. The waiting times belong
 * to the tests, since a move and its answer take time and some cases look at the moments between.
 */
#include "games/chess/chess/game.h"

#include "foundation/text/texts.h"
#include "games/chess/chess/saved_game.h"
#include "games/chess/shared/second_engine/iterative_search.h"
#include "games/chess/shared/tests/board_test.h"

namespace lumidor::chess {
namespace {

using testing::HasSubstr;
using testing::StartsWith;

struct ChessGame : BoardTest {
    // From a saved position in which nobody has moved yet, so that nothing asks whether to resume.
    void Play(const std::string& fen, bool againstComputer = true)
    {
        // The slot's name must match the mode and difficulty set below, or the game would start
        // without this position.
        StateLoader(againstComputer ? "chess2_Easy" : "chess2_PvP")
            .SaveState([&] { return SerializeState(Board(fen), {}, 0); }, false,
                       [&] { return SerializeStateHistory({}); });
        GameCatalog::Add(TheGame());
        host->playingAgainstBot = againstComputer;
        host->difficulty = Difficulty::Easy;
        Start("66_CHESS2");
        app->RunFor(1);
    }
    // The player's move, the computer's thoughts and its move.
    void WaitForTheAnswer() { app->RunFor(1.3); }
    // Reads the slot of games against the computer. An empty text also stands for a slot without a
    // saved game.
    std::string Saved() { return Model("chess2_Easy").GetString("state", ""); }
};

TEST_F(ChessGame, CastlingEnPassantAndPromotionWorkByTapsAndByDrags)
{
    // Both kings can castle, White's to the king's side and Black's to the queen's, and a pawn of
    // each colour is two steps or less from promotion.
    Play("r3k3/2p3P1/8/3P4/5p2/8/1p2P3/4K2R w Kq - 0 1", false);
    TapMove("e2e4");
    DragMove("f4e3");  // en passant
    DragMove("e1g1");
    TapMove("c7c5");
    TapMove("d5c6");  // en passant
    TapMove("e8c8");
    ExpectTheScreenShowsThePosition();
    TapMove("g7g8");
    DragMove("b2b1");
    EXPECT_EQ(Fen(), "2kr2Q1/8/2P5/8/8/4p3/8/1q3RK1 w - - 0 1");
    ExpectTheScreenShowsThePosition();
    // One entry for each of the eight half-moves; the starting position isn't among them.
    EXPECT_EQ(Core().record.stateHistory.Count(), 8);
    // The score is the number of pieces left: White still has its king, queen, rook and one pawn.
    EXPECT_EQ(host->scores.GetAsDouble(Player::RED), 4);
}

TEST_F(ChessGame, ARefusedMovePutsThePieceBackAndKeepsItSelected)
{
    std::string pinned = "4r1k1/8/8/8/8/8/4N3/4K3 w - - 0 1";
    Play(pinned, false);
    // The knight shields its king from the rook on e8, so this move is refused although a knight
    // could reach c3.
    DragMove("e2c3");
    gestures::Drag({PointToPress("e2"), {540, 1700}});  // off the board
    app->RunFor(0.1);
    // No knight's move leads from e2 to e8, so this tap is refused as well and the selection
    // stays. A tap on another piece of one's own moves the selection, and a second tap on the same
    // piece clears it.
    TapOn("e8");
    EXPECT_EQ(Core().SelectedSquare(), AlgebraicToIntegerIndex("e2"));
    TapOn("e1");
    EXPECT_EQ(Core().SelectedSquare(), E1);
    TapOn("e1");
    EXPECT_FALSE(Core().SelectedSquare());
    EXPECT_EQ(Fen(), pinned);
    ExpectTheScreenShowsThePosition();
}

TEST_F(ChessGame, AWholeGameIsWonAndTheNextOneIsSaved)
{
    Play(Board().ToString());
    for (int moves = 0; moves < 80 && Core().Position().HaveAnyMoves(); ++moves) {
        // A search of depth 4 plays the person's side. Its first move is written like "e2e4", the
        // form that TapMove takes.
        TapMove(second::IterativeSearch(4, second::Board(Fen())).PrincipalVariation.at(0).ToString());
        WaitForTheAnswer();
    }
    ExpectTheScreenShowsThePosition();
    app->RunFor(0.5);
    ASSERT_TRUE(IsSeen("You won!")) << Fen();
    TapOn("Continue");
    app->RunFor(3);
    EXPECT_EQ(Saved(), "");
    TapOn("Play again");
    app->RunFor(2);
    EXPECT_FALSE(IsSeen("Checkmate!"));
    TapMove("e2e4");
    WaitForTheAnswer();
    EXPECT_THAT(Saved(), HasSubstr(Fen()));
}

TEST_F(ChessGame, AMateIsSavedUntilItCountsAndTheWayOutLeadsPastItsResult)
{
    Play("6k1/5ppp/8/8/8/8/8/R3K3 w - - 0 1");
    TapMove("a1a8");
    TapOn("Close");  // the panel is still to come
    app->RunFor(1);
    EXPECT_TRUE(IsSeen("Checkmate!"));
    // The first tap on the way out brought up the result instead of leaving, and the mate is still
    // in the slot. The second tap makes it count, which empties the slot.
    EXPECT_THAT(Saved(), HasSubstr("R5k1/"));
    TapOn("Close");
    app->RunFor(1);
    EXPECT_TRUE(IsSeen("Play again"));
    EXPECT_EQ(Saved(), "");
}

TEST_F(ChessGame, StalemateIsADraw)
{
    Play("7k/8/6K1/8/8/8/8/5Q2 w - - 0 1");
    // From f7 the queen covers g8, g7 and h7 without giving check.
    TapMove("f1f7");
    app->RunFor(1.5);
    EXPECT_TRUE(IsSeen("Stalemate!"));
    TapOn("Continue");
    app->RunFor(2);
    EXPECT_TRUE(IsSeen("It's a draw!"));
    EXPECT_TRUE(IsSeen("Play again"));
}

TEST_F(ChessGame, ARepetitionOffersADrawWhichEndsTheGameForGood)
{
    // Black has only its king's two squares.
    Play("7k/R7/6K1/8/8/B7/8/8 w - - 0 1");
    // The same position returns every four half-moves. The one after the fifth answer also stood
    // after the first and the third, so it is there for the third time. The start isn't recorded,
    // which is why the fourth answer brings no offer yet.
    for (auto move : {"a7b7", "b7a7", "a7b7", "b7a7", "a7b7"}) {
        EXPECT_FALSE(IsSeen("DrawOffer")) << move;
        TapMove(move);
        WaitForTheAnswer();
    }
    TapOn("DrawOffer");
    app->RunFor(3);
    EXPECT_TRUE(IsSeen("It's a draw!"));
    EXPECT_EQ(Saved(), "");
}

TEST_F(ChessGame, UndoTakesBackBothMoves)
{
    Play(Board().ToString());
    TapMove("g1f3");
    WaitForTheAnswer();
    std::string before = Game().DescribeState();
    DragMove("e2e4");
    WaitForTheAnswer();
    TapOn("Undo");
    // The whole description must be as before the second move, except for the undo that was spent.
    EXPECT_EQ(Game().DescribeState(), ReplaceFirst(before, "free undos 1", "free undos 0"));
    EXPECT_THAT(Saved(), HasSubstr(Fen()));
    // Both moves still count towards the next undo, though one was taken back. A resumed game gets
    // no credit of 7, which would show here.
    EXPECT_THAT(Model("chess2_op_Easy").GetString("state", ""), HasSubstr("Granted\":2"));
    ExpectTheScreenShowsThePosition();
}

TEST_F(ChessGame, TouchesDuringTheComputersMoveCountUnlessTheyAreOld)
{
    Play(Board().ToString());
    for (auto square : {"h2", "h3"}) QuickTap(square);
    app->RunFor(0.3);
    // These come while the computer is thinking. a2 a3 is still fresh when its answer arrives and
    // is played then; b2 b3 would have to wait for one more answer and is dropped.
    for (auto square : {"a2", "a3", "b2", "b3"}) QuickTap(square);
    app->RunFor(3);
    EXPECT_THAT(Fen(), HasSubstr("/P6P/1PPPPPP1/RNBQKBNR w"));

    Game().Block(5);
    QuickTap("c2");
    app->RunFor(1);
    Game().Unblock(5);
    // g2 g3 is played at once. b2 b3 follows without the pause of 0.3 seconds used above, so it is
    // older when the answer comes and no longer counts. Nor does the tap on c2, made a second
    // before the block was lifted.
    for (auto square : {"g2", "g3", "b2", "b3"}) QuickTap(square);
    app->RunFor(2);
    EXPECT_THAT(Fen(), HasSubstr("/P5PP/1PPPPP2/RNBQKBNR w"));
}

TEST_F(ChessGame, ARestartAtAnyMomentOfAnExchangeLeavesAFreshBoard)
{
    Play(Board().ToString());
    // The moments are spread over White's capture on d5 and the computer's answer, so that the
    // restart cuts into different steps.
    for (double seconds : {0.02, 0.2, 0.3, 0.5, 0.9, 1.05}) {
        Core().SetPosition(Board("rnbqkbnr/ppp1pppp/8/3p4/4P3/8/PPPP1PPP/RNBQKBNR w KQkq - 0 1"));
        QuickTap("e4");
        QuickTap("d5");
        app->RunFor(seconds);
        Game().DoRestart();
        // Nothing may be left to take back: a leftover undo would bring the old position onto the
        // fresh board.
        TapOn("Undo");
        ExpectTheScreenShowsThePosition();
        EXPECT_EQ(Fen(), Board().ToString());
        // An interrupted move must not leave its block on input behind.
        EXPECT_TRUE(Game().canTap());
    }
}

TEST_F(ChessGame, ASavedPositionOfTheComputerGoesOnWithoutItsHistoryAndItsBook)
{
    // These bytes are no readable book. The computer has to find its move without one, and the
    // failure shows only in the log.
    Resources::Provide(OpeningDatabase::ResourceName(Difficulty::Easy), {1, 2, 3});
    GameCatalog::Add(TheGame());
    Model slot("chess2_Easy");
    slot.SetString("state", SerializeState(Board("4k3/8/8/8/8/8/P7/4K3 b - - 0 1"), {}, 9));
    // The position and its history are stored apart, so a damaged history is given up while the
    // position goes on.
    slot.SetString("state2", "{damaged");
    host->playingAgainstBot = true;
    host->difficulty = Difficulty::Easy;
    Start("66_CHESS2");
    app->RunFor(2);
    EXPECT_THAT(Fen(), StartsWith("4k3/8/8/8/8/8/P7/4K3 b"));  // it waits for the answer
    TapOn("Continue");
    app->RunFor(1);
    EXPECT_THAT(Fen(), HasSubstr("/P7/4K3 w"));
    EXPECT_TRUE(Game().canTap());
    EXPECT_THAT(log.Take(), testing::Contains(HasSubstr("Loading the opening book")));
}

}  // namespace
}  // namespace lumidor::chess
