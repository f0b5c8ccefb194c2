/*
 * Writes rounds to text and reads them back: whole, with a gap in the hand, cut short and damaged.
 * The text lengths used here depend on the exact bit layout, so a new field changes them.
 */
#include "games/blocks/block_puzzle/saved_game.h"

#include <gtest/gtest.h>

#include "games/blocks/block_puzzle/pieces.h"

namespace lumidor::block_puzzle {
namespace {

Round SomeRound()
{
    // The score lies above 2,147,483,647, so it would come back wrong if it were read as a signed
    // 32-bit number.
    Round round{.board = Board::Of("x........ #..x....."),
                .score = 4000000000u,
                .streak = 3,
                .numClearingMoves = 41,
                .extraLivesUsed = 2};
    round.alivePieces = {PieceOf("xxxx"), PieceOf("xx/xx"), PieceOf("x/x/x/x")};
    return round;
}

TEST(BlockPuzzleSavedGame, ComesBackAsItWas)
{
    Round round = SomeRound();
    std::string text = SerializeState(round);
    // Score and streak take 40 bits, the 81 slots 162, the number of pieces 4, three pieces of
    // four cells 111 and the two counters 60: 377 in all, which need 63 characters of six bits.
    EXPECT_EQ(text.size(), 63);
    Round loaded = DeserializeState(text);
    EXPECT_EQ(loaded.board.ToString(), round.board.ToString());
    EXPECT_EQ(loaded.alivePieces, round.alivePieces);
    EXPECT_EQ(loaded.score, round.score);
    EXPECT_EQ(loaded.streak, 3);
    EXPECT_EQ(loaded.numClearingMoves, 41);
    EXPECT_EQ(loaded.extraLivesUsed, 2);
}

TEST(BlockPuzzleSavedGame, PiecesMoveUpToTheFirstHolders)
{
    Round round = SomeRound();
    round.alivePieces[0].clear();
    Hand expected{round.alivePieces[1], round.alivePieces[2], {}};
    EXPECT_EQ(DeserializeState(SerializeState(round)).alivePieces, expected);
}

TEST(BlockPuzzleSavedGame, ReadsEarlyTextsAndRefusesDamagedOnes)
{
    std::string text = SerializeState(SomeRound());
    // The 58 characters left hold 348 bits, and the clearing moves end at 347, so only the extra
    // lives are cut off.
    Round early = DeserializeState(text.substr(0, text.size() - 5));
    EXPECT_EQ(early.numClearingMoves, 41);
    EXPECT_EQ(early.extraLivesUsed, 0);

    // 50 characters are 300 bits, which end inside the third piece.
    EXPECT_ANY_THROW(DeserializeState(text.substr(0, 50)));
    EXPECT_ANY_THROW(DeserializeState("?" + text)) << "everything moved up by a character";
    Round tooLarge = SomeRound();
    tooLarge.alivePieces[1] = {{0, 0}, {7, 0}};
    EXPECT_ANY_THROW(DeserializeState(SerializeState(tooLarge)));
    Round withoutPivot = SomeRound();
    withoutPivot.alivePieces[1] = {{1, 0}};
    EXPECT_ANY_THROW(DeserializeState(SerializeState(withoutPivot)));
}

}  // namespace
}  // namespace lumidor::block_puzzle
