/*
 * Checks the list helpers on small vectors and arrays, above all their edges: ties, empty lists,
 * nothing found and lengths that do not divide evenly.
 */
#include "collections/list_extensions.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace lumidor {
namespace {

using testing::ElementsAre;

TEST(Lists, TheFirstOfEqualExtremesWins)
{
    struct Move {
        char name;
        int score;
    };
    // Two share the highest score, 7, and two the lowest, 1, so the names show which one was
    // taken.
    const std::vector<Move> moves{{'a', 3}, {'b', 7}, {'c', 7}, {'d', 1}, {'e', 1}};
    EXPECT_EQ(MaxElement(moves, &Move::score).name, 'b');
    EXPECT_EQ(MinElement(moves, [](auto& move) { return move.score; }).name, 'd');
    EXPECT_THROW(MaxElement(std::vector<Move>(), &Move::score), std::logic_error);
}

TEST(Lists, RemovalsHandOverTheElement)
{
    std::vector<std::string> names{"a", "b", "c"};
    EXPECT_EQ(RemoveFirst(names), "a");
    EXPECT_EQ(RemoveLast(names), "c");
    EXPECT_THAT(names, ElementsAre("b"));
    names.clear();
    EXPECT_THROW(RemoveFirst(names), std::logic_error);
    EXPECT_THROW(RemoveLast(names), std::logic_error);
}

TEST(Lists, Search)
{
    const int numbers[] = {4, 5, 6, 5};
    EXPECT_TRUE(Contains(numbers, 6));
    EXPECT_FALSE(Contains(numbers, 7));
    EXPECT_EQ(IndexOf(numbers, [](int n) { return n > 4; }), 1);
    EXPECT_EQ(IndexOf(numbers, [](int n) { return n > 6; }), -1);
}

TEST(Lists, AreCutAndGrouped)
{
    std::vector five{1, 2, 3, 4, 5};
    EXPECT_THAT(GroupSelect(five, 2), ElementsAre(ElementsAre(1, 2), ElementsAre(3, 4), ElementsAre(5)));
    // The last item is dropped first, which leaves 1 to 4 with the indices 0 to 3: 1 * 0, 2 * 1, 3
    // * 2, 4 * 3.
    EXPECT_THAT(Map(WithoutLast(five), [](int item, int i) { return item * i; }), ElementsAre(0, 2, 6, 12));
    // Resize only shortens: asked for 7, a list of five stays as it is.
    Resize(five, 7);
    EXPECT_EQ(five.size(), 5u);
    Resize(five, 2);
    EXPECT_THAT(five, ElementsAre(1, 2));
}

}  // namespace
}  // namespace lumidor
