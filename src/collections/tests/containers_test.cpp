/*
 * Exercises the containers through small sequences of calls whose results can be worked out by
 * hand. Each test builds its own container, so the tests share no state. Most check the return
 * values, then the contents that are left, and then that misuse throws the expected exception
 * type. Deque comes up in several tests, because its removals, index checks and nominal capacity
 * follow separate rules.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "collections/deque_and_set.h"
#include "collections/lowest_two.h"
#include "collections/result.h"
#include "collections/toolbox/dict_extensions.h"
#include "collections/toolbox/fast_list.h"
#include "foundation/random_pick.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

TEST(Deque, GivesBackWhatItRemoves)
{
    Deque<std::string> moves{"b", "c", "b"};
    moves.AddToFront("a");
    EXPECT_EQ(moves.RemoveFromBack(), "b");
    EXPECT_EQ(moves.RemoveFromFront(), "a");
    // The deque now reads b, c, c, and Remove erases just the first match, so one c stays behind.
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
    // False means that 5 was known, yet it is appended all the same: the list reads 5, 9, 5 and
    // the multiset holds 5 twice. Removing the oldest must therefore erase a single copy.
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

TEST(FastList, KeepsItsMemoryAndChecksIt)
{
    FastList<int> moves(8);
    for (int i = 0; i < 9; ++i) moves.Add(i);
    moves.Clear();
    moves.Add(7);
    EXPECT_EQ(moves.Capacity(), 16);
    EXPECT_EQ(GetRandomElement(moves), 7);
    // Only one element has been added since Clear, but slot 3 still gives the old value: the index
    // is held against the capacity of 16, not the count.
    EXPECT_EQ(moves[3], 3);
    EXPECT_THROW(moves[16], std::out_of_range);
}

TEST(LowestTwo, KeepsTheNearestAndItsRunnerUp)
{
    using Offers = std::vector<std::pair<const char*, float>>;
    struct Case {
        Offers offers;
        const char *first, *second;
    };
    // In the second case c (3) moves a (5) to second place and b (7) drops out. With equal scores
    // nothing moves, since a score has to be strictly lower.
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
        // An empty optional is still a value, so success doesn't depend on what the value holds.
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

TEST(Deque, ACapacityIsNoElementAndIndicesAreChecked)
{
    Deque<int> seeds(2);
    EXPECT_EQ(seeds.Count(), 0);
    for (int seed : {1, 2, 4, 5}) seeds.Enqueue(seed);
    seeds.Insert(2, 3);
    // The nominal capacity doubles from 2 until five elements fit: 2, 4, 8.
    EXPECT_EQ(seeds.Capacity(), 8);
    seeds.RemoveRange(3, 2);
    EXPECT_EQ(seeds.Dequeue(), 1);
    EXPECT_THAT(seeds.ToArray(), ElementsAre(2, 3));
    EXPECT_THROW(seeds.RemoveAt(2), std::out_of_range);
    // With two elements left, 2 would be the last valid place to insert.
    EXPECT_THROW(seeds.Insert(3, 0), std::out_of_range);
}

TEST(Result, KeepsTheVeryExceptionThatWasCaught)
{
    auto read = []() -> Result<int> {
        try {
            throw std::invalid_argument("bad card");
        } catch (const std::exception& e) {
            // The static type here is std::exception. Capture returns the exception being handled
            // because its address matches; a copy would lose the std::invalid_argument that is
            // expected below.
            return e;
        }
    };
    EXPECT_THROW(std::rethrow_exception(read().Error()), std::invalid_argument);
}

TEST(Dictionaries, SumOrOverwrite)
{
    using Counts = std::map<std::string, std::int64_t>;
    Counts counts{{"a", 5}};
    Increment(counts, "c");
    // Adding sums, so a becomes 5 + 10 = 15 and b starts at 1; setting then replaces b with 7.
    AddAllFromDict(counts, Counts{{"a", 10}, {"b", 1}});
    SetAllFromDict(counts, Counts{{"b", 7}});
    EXPECT_EQ(counts, (Counts{{"a", 15}, {"b", 7}, {"c", 1}}));
}

TEST(Deque, RangesAreCheckedBeforeAnythingChanges)
{
    Deque<int> deque{1, 4};
    deque.InsertRange(1, std::vector{2, 3});
    EXPECT_THROW(deque.InsertRange(5, std::vector{9}), std::out_of_range);
    // From offset 2 only two of the four elements remain, so a count of 3 is refused before any is
    // erased.
    EXPECT_THROW(deque.RemoveRange(2, 3), std::out_of_range);
    EXPECT_THROW(deque.SetCapacity(3), std::out_of_range);
    RemoveFirst(deque, 1);
    AddAll(deque, std::vector{5});
    EXPECT_EQ(deque.ToArray(), (std::vector{2, 3, 4, 5}));
}

}  // namespace
}  // namespace lumidor
