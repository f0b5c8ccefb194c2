#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "collections/deque_and_set.h"
#include "collections/lowest_two.h"
#include "collections/result.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

TEST(Deque, GivesBackWhatItRemoves)
{
    Deque<std::string> moves{"b", "c", "b"};
    moves.AddToFront("a");
    EXPECT_EQ(moves.RemoveFromBack(), "b");
    EXPECT_EQ(moves.RemoveFromFront(), "a");
    moves.AddToBack("c");
    EXPECT_TRUE(moves.Remove("c"));
    EXPECT_FALSE(moves.Remove("x"));
    EXPECT_THAT(moves, ElementsAre("b", "c"));
}

TEST(Deque, MisuseThrowsAndChangesNothing)
{
    Deque<int> deque;
    EXPECT_THROW(deque.RemoveFromBack(), std::logic_error);
    EXPECT_THROW(deque.RemoveFromFront(), std::logic_error);
    EXPECT_EQ(deque.Count(), 0);
    deque.AddToBack(7);
    EXPECT_EQ(deque[0], 7);
    EXPECT_THROW(deque[1], std::out_of_range);
    EXPECT_THROW(deque[-1], std::out_of_range);
}

TEST(DequeAndSet, ForgetsTheOldestFirst)
{
    DequeAndSet<std::uint16_t> recent;
    EXPECT_TRUE(recent.Add(5));
    EXPECT_TRUE(recent.Add(9));
    EXPECT_FALSE(recent.Add(5));
    recent.RemoveFirst();
    EXPECT_THAT(std::vector(recent.begin(), recent.end()), ElementsAre(9, 5));
    EXPECT_TRUE(recent.Contains(5));  // the later one is still there
    recent.RemoveFirst();
    recent.RemoveFirst();
    EXPECT_FALSE(recent.Contains(5));
    recent.RemoveFirst();  // reported, and nothing else
    EXPECT_EQ(recent.Count(), 0);
}

TEST(LowestTwo, KeepsTheNearestAndItsRunnerUp)
{
    using Offers = std::vector<std::pair<const char*, float>>;
    struct Case {
        Offers offers;
        const char *first, *second;
    };
    for (auto& [offers, first, second] : {Case{{{"a", 5}}, "a", nullptr},
                                          {{{"a", 5}, {"b", 7}, {"c", 3}}, "c", "a"},
                                          {{{"a", 5}, {"b", 5}, {"c", 5}}, "a", "b"},
                                          {{{"a", 1}, {"b", 9}, {"c", 4}}, "a", "c"}}) {
        LowestTwo<const char*> lowest;
        for (auto [name, score] : offers) lowest.Add(name, score);
        EXPECT_STREQ(lowest.first, first);
        EXPECT_STREQ(lowest.second, second);
    }
}

TEST(Result, HoldsAValueOrTheErrorThatPreventedIt)
{
    auto read = [](int suit) -> Result<std::optional<int>> {
        if (suit > 4) return std::runtime_error("no such suit");
        if (suit == 0) return std::optional<int>();
        return std::optional(suit);
    };
    EXPECT_EQ(read(3).Value(), 3);
    EXPECT_TRUE(read(0).IsSuccess());
    EXPECT_THROW(read(3).Error(), std::logic_error);

    auto failed = read(5);
    EXPECT_TRUE(failed.IsError());
    EXPECT_THROW(failed.Value(), std::logic_error);
    EXPECT_THROW(std::rethrow_exception(failed.Error()), std::runtime_error);
    EXPECT_EQ(failed.Match([](auto) { return "value"; }, [](auto) { return "error"; }), std::string("error"));
}

}  // namespace
}  // namespace lumidor
