/*
 * Checks the rules of pouring, hiding, undoing and solving on boards written as text, then the
 * rhythm of hint gifts and the division into rows. In the text each word is a pile with its bottom
 * colour first, "-" is an empty pile, and the last pile is the one that can be locked.
 */
#include <gtest/gtest.h>

#include "games/sorting/shared/rows.h"
#include "games/sorting/shared/saved_game.h"
#include "games/sorting/shared/tests/boards.h"

namespace lumidor::sorting {
namespace {

TEST(Pile, PoursAsMuchOfTheTopRunAsFits)
{
    struct Case {
        const char* before;
        // Open slots of the last pile. With 2 of them, "0111 -" can pour only two of its three 1s,
        // and "11" is already full.
        int unlocked;
        const char* after;  // null where the pour is refused
    };
    for (auto [before, unlocked, after] : {Case{"0111 -", 4, "0 111"},
                                           {"0111 21", 4, "01 2111"},
                                           {"0111 -", 2, "01 11"},
                                           {"0111 11", 2, nullptr},
                                           {"0111 -", 0, nullptr},
                                           {"0111 10", 4, nullptr}}) {
        Board board = BoardOf(before, unlocked);
        ASSERT_EQ(board[1].CanPourIntoBottle(board[0].TopColorId()), after != nullptr) << before;
        if (!after) continue;
        EXPECT_EQ(After(board, {0, 1}), BoardOf(after, unlocked)) << before;
    }
}

TEST(Pile, RevealsTheWholeRunThatComesToTheTopAndUndoHidesItAgain)
{
    struct Case {
        const char* piles;
        int revealed;
    };
    // Hiding leaves only the top colour in view. In "5779" the 9 leaves, both 7s appear, and of 3
    // hidden colours 1 remains.
    for (auto [piles, revealed] : {Case{"5779 -", 2}, {"7779 -", 3}, {"5789 -", 1}, {"5799 -", 1}}) {
        Board board = BoardOf(piles, 4);
        board[0].HideColors();
        // Copied after the hiding, so the undo must restore the hidden count as well as the
        // colours.
        Board before = board;
        Move move = Pour(board[0], board[1]);
        EXPECT_EQ(move, (Move{0, 1, 1, revealed})) << piles;
        EXPECT_EQ(board[0].numberOfColorsHidden, 3 - revealed) << piles;
        Undo(board[0], board[1], move);
        EXPECT_EQ(board, before) << piles;
    }
}

TEST(Pile, ALevelIsSolvedOnlyWhenEachColourIsWhole)
{
    EXPECT_TRUE(IsSolved(BoardOf("0000 - 1111 -")));
    EXPECT_TRUE(IsSolved(BoardOf("0000 - 1111", 4)));
    // No pile mixes colours here, yet the 1s are split over two piles, which is not enough.
    EXPECT_FALSE(IsSolved(BoardOf("0000 11 11 -")));
    EXPECT_FALSE(IsSolved(BoardOf("0000 111 1", 1)));
}

TEST(Pile, MovingAPileOfOneColourElsewhereIsNoUsefulPour)
{
    // In "0101 1010 -" the only empty pile is the locked one. In "00 11 - -" there is room, but a
    // pour would merely move a whole pile.
    for (auto [board, isUseful] :
         {std::pair{"0101 1010 - -", true}, {"011 01 -", true}, {"0101 1010 -", false}, {"00 11 - -", false}})
        EXPECT_EQ(HasUsefulPour(BoardOf(board)), isUseful) << board;
}

TEST(Progress, HintsComeMoreAndMoreRarelyOrForLevelsWithHiddenColours)
{
    auto giftLevels = [](const HintGifts& gifts) {
        Progress progress;
        std::vector<int> levels;
        while (progress.level < 22) {
            // Each level is left with a single move, and only the one on level 7 reveals a colour.
            // That is why variant 4 gives its one gift on reaching level 8.
            progress.moves = {{0, 1, 1, progress.level == 7}};
            if (progress.GoNextLevel(gifts, {})) levels.push_back(progress.level);
        }
        return levels;
    };
    EXPECT_EQ(giftLevels({}), (std::vector{4, 9, 15, 21}));
    EXPECT_EQ(giftLevels(HintGifts::byVariant[0]), (std::vector{4, 9, 14, 19}));
    EXPECT_EQ(giftLevels(HintGifts::byVariant[3]), (std::vector{4, 9, 15, 22}));
    EXPECT_EQ(giftLevels(HintGifts::byVariant[4]), (std::vector{8}));
}

TEST(Rows, LowerRowsTakeWhatIsLeftOver)
{
    std::vector<int> sizes;
    for (auto place : DivideIntoRows(19, 4))
        if (place.position == 0) sizes.push_back(place.numInRow);
    // 19 is 4 times 4 and 3 over, so the last three rows get one more each.
    EXPECT_EQ(sizes, (std::vector{4, 5, 5, 5}));
}

}  // namespace
}  // namespace lumidor::sorting
