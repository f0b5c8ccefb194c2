/*
 * Checks the board's rules on positions written as text: sliding and merging, the list of tile
 * moves, the end of the game, the quality score and the mirrored forms. The text begins with the
 * top row, y = 3, and up is +y, so the last row written is y = 0.
 */
#include "games/numbers/merge_2048/board.h"

#include <gtest/gtest.h>

namespace lumidor::merge_2048 {
namespace {

constexpr Vec2i up{0, 1}, right{1, 0}, down{0, -1}, left{-1, 0};

struct Slide {
    const char* before;
    Vec2i direction;
    const char* after;
    int gained;
};

TEST(Merge2048Board, TilesSlideAndMergeOnceFromTheWall)
{
    const std::string rest = "\n. . . .\n. . . .\n. . . .";
    // A merged tile doesn't merge again in the same move: 2 2 4 gives 4 4, not 8. Of three equal
    // tiles the two nearest the wall merge, so 2 2 2 pushed right ends as 2 4.
    for (auto [before, direction, after, gained] : {Slide{"2 2 2 2", left, "4 4 . .", 8},
                                                    {"2 2 4 .", left, "4 4 . .", 4},
                                                    {"2 . . 2", left, "4 . . .", 4},
                                                    {"4 4 8 8", right, ". . 8 16", 24},
                                                    {"2 2 2 .", right, ". . 2 4", 4},
                                                    {"1024 1024 . 2", left, "2048 2 . .", 2048}}) {
        Board board = Board::Of(before + rest);
        auto result = board.DoMove(direction);
        EXPECT_EQ(board.ToString(), after + rest) << before;
        EXPECT_EQ(result.gained, gained) << before;
        EXPECT_TRUE(result.moved);
    }
}

TEST(Merge2048Board, TellsWhereEachTileGoes)
{
    Board board = Board::Of(R"(2 . . .
                             2 . . .
                             4 . . .
                             . . . .)");
    std::vector<TileMove> moves;
    board.DoMove(down, &moves);
    // Listed from the wall outwards: the 4 falls to y = 0, the lower 2 lands on it at y = 1, and
    // the upper 2 merges there.
    std::vector<TileMove> expected{{{0, 1}, {0, 0}, false}, {{0, 2}, {0, 1}, false}, {{0, 3}, {0, 1}, true}};
    EXPECT_EQ(moves, expected);
    moves.clear();
    EXPECT_FALSE(board.DoMove(left, &moves).moved);
    EXPECT_TRUE(moves.empty());
}

TEST(Merge2048Board, IsStuckOnlyWhenFullWithoutEqualNeighbours)
{
    EXPECT_FALSE(Board::Of("2 4 2 4  4 2 4 2  2 4 2 4  4 2 4 2").IsAnyMovePossible());
    // Full, but the two 8s in the last column can still merge.
    EXPECT_TRUE(Board::Of("2 4 2 4  4 2 4 2  2 4 2 8  4 2 4 8").IsAnyMovePossible());
    EXPECT_TRUE(Board::Of("2 4 2 4  4 2 4 2  2 4 2 4  4 2 4 .").IsAnyMovePossible());
}

TEST(Merge2048Board, ValuesRoomAndEvenLines)
{
    // 16 empty cells at 38 each.
    EXPECT_EQ(Board().CalcGridQuality(), 608);
    // 15 * 38 = 570, and the 2 adds 9 for its row and 9 for its column.
    EXPECT_EQ(Board::Of("2 . . .  . . . .  . . . .  . . . .").CalcGridQuality(), 588);
    // 12 empty cells; the row scores 78, the columns 9, 9, 16 and 30.
    EXPECT_EQ(Board::Of(". . . .  . . . .  . . . .  2 2 4 8").CalcGridQuality(),
              12 * 38 + 78 + 9 + 9 + 16 + 30);
}

TEST(Z048Board, IsMirroredAndPrinted)
{
    Board board = Board::Of(". . . .  . . . .  . . . .  2 4 . .");
    // ArrToString begins with the bottom row, unlike the text that Of reads.
    EXPECT_EQ(board.ReverseArrX().ArrToString(), "{0,0,4,2},{0,0,0,0},{0,0,0,0},{0,0,0,0}");
    EXPECT_EQ(board.ReverseArrY(), Board::Of("2 4 . .  . . . .  . . . .  . . . ."));
    // x and y change places, so the 4 goes from (1, 0) to (0, 1).
    EXPECT_EQ(board.FlipArrXY(), Board::Of(". . . .  . . . .  4 . . .  2 . . ."));
}

}  // namespace
}  // namespace lumidor::merge_2048
