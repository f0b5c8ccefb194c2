/*
 * Tests the rules of a round without a scene: what a drop scores and clears, what is refused, when
 * new pieces come, when the game is lost and how pieces are mirrored. Boards are written as text
 * with the top row first, while slots count from the lower left corner. Fixed seeds make the draws
 * repeatable.
 */
#include "games/blocks/block_puzzle/round.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "games/blocks/block_puzzle/pieces.h"

namespace lumidor::block_puzzle {
namespace {

const std::string emptyRow = ".........\n";

// The board whose lower rows are these.
Board BoardOf(std::initializer_list<const char*> lowerRows)
{
    std::string text;
    // The missing upper rows come first, since the text runs from top to bottom: one given row
    // follows eight empty ones.
    for (std::size_t i = lowerRows.size(); i < size; ++i) text += emptyRow;
    for (auto* row : lowerRows) text += row;
    return Board::Of(text);
}

struct Case {
    const char* what;
    Board board;
    const char* piece;
    Vec2i slot;
    int streakBefore, gained;
    std::size_t cleared;
};

TEST(BlockPuzzleRound, ScoresWhatADropClears)
{
    Random random(1);
    PieceSupply supply(Difficulty::Medium, {}, random);
    Board cross = BoardOf({"....x....", "....x....", "....x....", "....x....", "....x....", "xxxx.xxxx",
                           "....x....", "....x....", "....x...."});
    // The gain is the placed cells that stay, plus the new streak times the points for the cleared
    // slots. Nine cleared slots bring 29, so a first row gives 29, one with a cell left beside it
    // 30, and the second in a row 2 x 29 = 58. The crossing row and column share a slot, so 9 + 9
    // - 1 = 17 are cleared.
    for (auto& [what, board, piece, slot, streakBefore, gained, cleared] : {
             Case{"nothing", {}, "xxx", {0, 0}, 4, 3, 0},
             {"one row", BoardOf({"xxxxxx..."}), "xxx", {6, 0}, 0, 29, 9},
             {"a row, and a cell beside it", BoardOf({"xxxxxxx.."}), "x./xx", {7, 1}, 0, 30, 9},
             {"the second in a row", BoardOf({"xxxxxx..."}), "xxx", {6, 0}, 1, 58, 9},
             {"a row and a column", cross, "x", {4, 3}, 0, 89, 17},
             {"a box", BoardOf({"xx.......", "xxx......", "xxx......"}), "x", {2, 2}, 0, 29, 9},
             {"a row with a blocked slot", BoardOf({"#xxxxx..."}), "xxx", {6, 0}, 0, 29, 9},
         }) {
        Round round{.board = board, .streak = streakBefore};
        round.alivePieces[1] = PieceOf(piece);
        auto drop = round.Place(1, slot, supply);
        ASSERT_TRUE(drop) << what;
        EXPECT_EQ(drop->gained, gained) << what;
        EXPECT_EQ(round.score, gained) << what;
        EXPECT_EQ(drop->placement.cleared.count(), cleared) << what;
        EXPECT_EQ(round.streak, cleared ? streakBefore + 1 : 0) << what;
        // A blocked slot counts towards a full row but is still there afterwards.
        EXPECT_EQ(round.board.blocked, board.blocked) << what;
        EXPECT_TRUE((round.board.occupied & drop->placement.cleared).none()) << what;
    }
}

TEST(BlockPuzzleRound, RefusesWhatDoesNotFit)
{
    Random random(1);
    PieceSupply supply(Difficulty::Medium, {}, random);
    Round round{.board = BoardOf({"..x...#.."})};
    round.alivePieces[0] = PieceOf("xx");
    // The piece is two wide, so slots 1 and 5 fail on its second cell, 2 and 6 on its first, and
    // the last three leave the board.
    for (Vec2i slot : {Vec2i{1, 0}, {2, 0}, {5, 0}, {6, 0}, {8, 4}, {-1, 0}, {0, 9}})
        EXPECT_FALSE(round.Place(0, slot, supply)) << slot.x << "," << slot.y;
    EXPECT_FALSE(round.Place(1, {0, 0}, supply)) << "that holder is empty";
    // The refusals before have left the piece in its holder.
    EXPECT_TRUE(round.Place(0, {0, 0}, supply));
}

TEST(BlockPuzzleRound, DealsByDifficulty)
{
    auto waiting = [](const Round& round) {
        std::string text;
        for (auto& piece : round.alivePieces) text += piece.empty() ? '.' : 'x';
        return text;
    };
    for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard}) {
        Random random(5);
        PieceSupply supply(difficulty, {}, random);
        auto round = Round::Start(supply);
        EXPECT_EQ(round.board.blocked.any(), difficulty == Difficulty::Hard);
        // On an empty board the next drop at the centre can't be stopped by what the last one
        // left.
        round.board = {};
        std::string seen = waiting(round);
        for (std::size_t holder : {1u, 0u, 2u}) {
            ASSERT_TRUE(round.Place(holder, {4, 4}, supply));
            round.board = {};
            seen += " " + waiting(round);
        }
        // Easy fills a holder again at once; the others deal three new pieces only when the last
        // is gone.
        EXPECT_EQ(seen, difficulty == Difficulty::Easy ? "xxx xxx xxx xxx" : "xxx x.x ..x xxx");
    }
}

TEST(BlockPuzzleRound, IsLostWhenNoPieceFitsAndAnExtraLifeAlwaysHelps)
{
    Random random(7);
    PieceSupply supply(Difficulty::Medium, {}, random);
    Board chequered = BoardOf({"x.x.x.x.x", ".x.x.x.x.", "x.x.x.x.x", ".x.x.x.x.", "x.x.x.x.x", ".x.x.x.x.",
                               "x.x.x.x.x", ".x.x.x.x.", "x.x.x.x.x"});
    for (int i = 0; i < 50; ++i) {
        Round round{.board = chequered, .numClearingMoves = 40};
        // No two free slots of the chequered board touch along a side, so neither pair fits.
        round.alivePieces = {PieceOf("xx"), PieceOf("x/x"), {}};
        ASSERT_TRUE(round.IsLost());
        round.TakeExtraLife(supply);
        EXPECT_FALSE(round.IsLost());
        for (auto& piece : round.alivePieces) EXPECT_TRUE(round.board.CanPlaceAnywhere(piece));
    }
}

TEST(BlockPuzzlePieceSupply, MirrorsPiecesEvenlyAndNeverTurnsThem)
{
    Random random(11);
    PieceSupply supply(Difficulty::Medium, {}, random);
    const Cells hook = PieceOf("xx/x");
    std::map<std::vector<Vec2i>, int> images;
    int drawn = 0;
    for (int i = 0; i < 20000; ++i) {
        Hand hand;
        supply.Refill(hand, 0);
        for (auto& piece : hand) {
            ASSERT_EQ(std::count(piece.begin(), piece.end(), Vec2i{}), 1);
            // A hook has its second cell in the pivot's row and its third in the pivot's column,
            // which leaves out straight threes.
            bool isHook = piece.size() == 3 && piece[1].y == 0 && piece[2].x == 0;
            if (!isHook) continue;
            ++images[piece];
            ++drawn;
        }
    }
    ASSERT_EQ(images.size(), 4);
    // Mirroring left to right and top to bottom gives four images, so each should make up a
    // quarter of the hooks.
    for (auto& [cells, count] : images) EXPECT_NEAR(double(count) / drawn, 0.25, 0.02);
}

}  // namespace
}  // namespace lumidor::block_puzzle
