/*
 * Checks the rules, draws, undo and saved games through Round and the text functions of Position.
 * Boards are drawn as eight groups from row 8 down to row 1, with small letters for men and
 * capitals for kings, and moves are written as two squares. The helpers turn such texts into
 * rounds and moves, and list the legal moves of a position as text for comparison.
 */
#include "games/board/draughts/round.h"

#include <gtest/gtest.h>

#include "games/board/draughts/variants.h"

namespace lumidor::draughts {
namespace {

// For a3b4 this gives {0, 2} to {1, 3}, as columns and rows count from 0.
Move MoveOf(const char* squares)  // "a3b4"
{
    return {{squares[0] - 'a', squares[1] - '1'}, {squares[2] - 'a', squares[3] - '1'}};
}

void Play(Round& round, std::initializer_list<const char*> moves)
{
    for (auto* move : moves) round.MovePiece(MoveOf(move));
}

Round RoundOf(const char* board, bool takesForced = true)
{
    return Round(Position{.board = Board::Of(board, takesForced)});
}

std::string AllMoves(const Position& position)
{
    std::string text;
    for (auto piece : position.PiecesEligibleToMove())
        for (auto target : position.Targets(piece))
            text += (text.empty() ? "" : " ") + SquareName(piece) + SquareName(target);
    return text;
}

// Counts the lines of play of the given depth. Each branch plays on its own copy of the round, and
// a capture after which the chain goes on uses up no turn, so a whole chain counts as one.
int CountGames(const Round& round, int turns)
{
    if (turns == 0) return 1;
    int count = 0;
    for (auto piece : round.Now().PiecesEligibleToMove())
        for (auto target : round.Now().Targets(piece)) {
            Round next = round;
            count += CountGames(next, next.MovePiece({piece, target}).chainGoesOn ? turns : turns - 1);
        }
    return count;
}

// RED's man on a1 can jump twice, the one on g1 can step.
constexpr auto doubleJump = ".......b ........ ........ ........ ...b.... ........ .b...... w.....w.";
constexpr auto twoKings = ".......B ........ ........ ........ ........ ........ ........ W.....w.";

TEST(DraughtsRules, GiveThePublishedMoveCounts)
{
    int turns = 0;
    for (int published : {7, 49, 302, 1469, 7361}) EXPECT_EQ(CountGames(Round(), ++turns), published);
}

// In the third board the man on d4 can't take c3 backwards and may step to e5 or c5, while the
// king in the fourth must take it. In the fifth, f6 blocks the landing square behind e5, so no
// capture is due.
TEST(DraughtsRules, OfferCapturesAsThePieceAndTheOptionAllow)
{
    struct Case {
        const char* board;
        bool takesForced;
        const char* moves;
    };
    for (auto [board, takesForced, moves] : {
             Case{doubleJump, true, "a1c3"},
             Case{doubleJump, false, "a1c3 g1h2 g1f2"},
             Case{"........ ........ ........ ........ ...w.... ..b..... ........ ........", true,
                  "d4e5 d4c5"},
             Case{"........ ........ ........ ........ ...W.... ..b..... ........ ........", true, "d4b2"},
             Case{"........ ........ .....b.. ....b... ...w.... ........ ........ ........", true, "d4c5"},
         })
        EXPECT_EQ(AllMoves(RoundOf(board, takesForced).Now()), moves) << board;
}

TEST(DraughtsRules, AChainKeepsTheTurnAndOffersOnlyItsCaptures)
{
    auto round = RoundOf(doubleJump, false);
    EXPECT_TRUE(round.MovePiece(MoveOf("a1c3")).chainGoesOn);
    // Captures are optional here and g1 could step, but a chain belongs to the piece on c3 alone.
    EXPECT_EQ(AllMoves(round.Now()), "c3e5");
    EXPECT_FALSE(round.MovePiece(MoveOf("c3e5")).chainGoesOn);
    EXPECT_EQ(round.Now().turno, Player::BLUE);
    EXPECT_EQ(round.Now().board.GetPiecesForPlayer(Player::BLUE).size(), 1u);
}

TEST(DraughtsRules, CrowningEndsTheTurnThoughTheKingCouldCapture)
{
    // After b6d8 the new king could go on over e7 to f6.
    auto round = RoundOf("........ ..b.b... .w...... ........ ........ ........ ........ ........");
    auto result = round.MovePiece(MoveOf("b6d8"));
    EXPECT_TRUE(result.promoted && !result.chainGoesOn);
    EXPECT_TRUE((round.Now().board[{3, 7}].IsKing()));
}

TEST(DraughtsRules, ASideWithoutPiecesOrWithoutAMoveLoses)
{
    auto captured = RoundOf("........ ........ ........ ........ ........ ........ .b...... w.......");
    // BLUE's man on h2 can go only to g1, which is occupied, so the quiet step a3b4 wins.
    auto blocked = RoundOf("........ ........ ........ ........ ........ w....... .......b ......w.");
    Play(captured, {"a1c3"});
    Play(blocked, {"a3b4"});
    EXPECT_EQ(captured.Winner(), Player::RED);
    EXPECT_EQ(blocked.Winner(), Player::RED);
}

TEST(DraughtsDraw, MayBeClaimedAtTheThirdRepetitionOrWithoutProgress)
{
    auto round = RoundOf(twoKings);
    // Seven king moves bring the counter to 7, which is over 6 but not over 7. The starting board
    // has occurred twice so far; g7h8 brings it up for the third time.
    Play(round, {"a1b2", "h8g7", "b2a1", "g7h8", "a1b2", "h8g7", "b2a1"});
    EXPECT_FALSE(round.ShouldOfferDraw(7));
    EXPECT_TRUE(round.ShouldOfferDraw(6));
    Play(round, {"g7h8"});
    EXPECT_TRUE(round.ShouldOfferDraw(25));
    Play(round, {"g1h2"});
    EXPECT_FALSE(round.ShouldOfferDraw(0));
}

TEST(DraughtsUndo, TakesBackBothMovesOrTheChainSoFar)
{
    Round round;
    EXPECT_TRUE(round.NoMovesToUndo());
    Play(round, {"a3b4", "h6g5"});
    Round before = round;
    Play(round, {"b2a3", "g7h6"});
    round.Undo();
    EXPECT_EQ(round.Now(), before.Now());
    // Equal texts show that hashes and snapshots were wound back too.
    EXPECT_EQ(round.SerializeStateHistory(), before.SerializeStateHistory());

    auto chain = RoundOf(doubleJump);
    Play(chain, {"a1c3"});
    chain.Undo();
    EXPECT_EQ(chain.Now(), RoundOf(doubleJump).Now());
    EXPECT_TRUE(chain.NoMovesToUndo());
}

TEST(DraughtsUndo, IsGrantedAtARestartAfterEnoughMoves)
{
    // 70 is compared with 75 before 7 is added, so the first call fails and leaves 77. The second
    // passes, grants one undo and sets the count back to 0.
    OverallProgressStateInf progress{0, 70};
    EXPECT_FALSE(progress.ConsiderGrantingUndo(75));
    EXPECT_EQ(progress, (OverallProgressStateInf{0, 77}));
    EXPECT_TRUE(progress.ConsiderGrantingUndo(75));
    EXPECT_EQ(progress, (OverallProgressStateInf{1, 0}));
    EXPECT_FALSE(progress.ConsiderGrantingUndo(-1));  // one is still left
}

TEST(DraughtsSavedGame, ComesBackWithItsChainItsUndosAndItsRepetitions)
{
    auto restore = [](const Round& round) {
        return Round::Restored(DeserializeState(SerializeState(round.Now()), true),
                               round.SerializeStateHistory());
    };
    auto chain = RoundOf(doubleJump);
    EXPECT_EQ(SerializeState(chain.Now()).size(), 22u);
    Play(chain, {"a1c3"});
    EXPECT_EQ(SerializeState(chain.Now()).size(), 23u);
    EXPECT_EQ(restore(chain).Now(), chain.Now());

    auto kings = RoundOf(twoKings);
    Play(kings, {"a1b2", "h8g7", "b2a1", "g7h8", "a1b2", "h8g7", "b2a1", "g7h8"});
    auto restored = restore(kings);
    EXPECT_TRUE(restored.ShouldOfferDraw(25));
    int undos = 0;
    for (; !restored.NoMovesToUndo(); ++undos) restored.Undo();
    // RED began turns 1, 3, 5, 7 and 9. The text keeps the snapshots of 3, 5 and 7, and that of 9
    // is added on restoring, so three undos lead back to turn 3.
    EXPECT_EQ(undos, 3);
    EXPECT_EQ(restored.Now().turnNumber, 3);
}

TEST(DraughtsSavedGame, TakesAnOlderTextAndRefusesADamagedOne)
{
    Position position = RoundOf(doubleJump).Now();
    auto text = SerializeState(position);
    // The fields before the counter take 111 bits and end in character 19, so the counter is
    // missing and read as 0. With 17 characters the text breaks off inside the turn number, which
    // is an error.
    EXPECT_EQ(DeserializeState(text.substr(0, 19), true), position);
    EXPECT_ANY_THROW(DeserializeState(text.substr(0, 17), true));
    EXPECT_ANY_THROW(DeserializeState(std::string(22, '/'), true));
    EXPECT_ANY_THROW(Round::Restored(position, R"({"stateHistory":"","prevState":[""]})"));
    // The man on g1 has nothing to capture, so it can't be in a chain.
    position.chainPiece = {6, 0};
    EXPECT_ANY_THROW(DeserializeState(SerializeState(position), true));
}

}  // namespace
}  // namespace lumidor::draughts
