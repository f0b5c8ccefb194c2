/*
 * Checks shuffling, random picks and permutations for order, fairness and the number of draws they
 * take. Generators with a known seed make results repeatable, and a twin with the same seed shows
 * how far the tested one has moved on.
 */
#include "foundation/random_pick.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>
#include <numeric>
#include <set>

#include "foundation/toolbox/permutations.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

// Stored deals and levels exist only under this order of draws and swaps.
TEST(Shuffle, RepeatsTheStoredPermutation)
{
    std::vector<int> numbers(10);
    std::iota(numbers.begin(), numbers.end(), 0);
    SeededRandom random(1);
    Shuffle(numbers, random);
    EXPECT_THAT(numbers, ElementsAre(6, 8, 4, 1, 9, 7, 5, 3, 0, 2));

    // Ten elements cost nine draws: the twin skips nine and then agrees on the tenth. One draw
    // more or less would shift all that follows from the same generator.
    SeededRandom expected(1);
    for (int i = 0; i < 9; ++i) expected.Next();
    EXPECT_EQ(random.Next(), expected.Next());

    random = SeededRandom(1);
    EXPECT_EQ(Shuffled(std::string("0123456789"), random), "6841975302");
}

TEST(Shuffle, GivesAllOrdersEquallyOften)
{
    Random random(7);
    const std::set<char> letters{'a', 'b', 'c', 'd'};
    std::map<std::vector<char>, int> seen;
    // 24000 shuffles over 4! = 24 orders give about 1000 each. The standard deviation is near 31,
    // so a margin of 150 leaves room for chance but not for a biased shuffle.
    for (int i = 0; i < 24000; ++i) ++seen[Shuffled(letters, random)];
    EXPECT_EQ(seen.size(), 24u);
    for (auto& [order, times] : seen) EXPECT_NEAR(times, 1000, 150);
}

TEST(RandomPick, TakesOneDrawForEachChoice)
{
    const std::vector<int> numbers{10, 11, 12, 13};
    SeededRandom random(5), expected(5);
    EXPECT_EQ(GetRandomElement(numbers, random), 10 + expected.Next(4));
    EXPECT_EQ(GetRandomIndex(std::string("word"), random), expected.Next(4));
    // Asking for an index into an empty list does not throw, and it still uses up one draw, as the
    // last comparison confirms.
    EXPECT_EQ(GetRandomIndex(std::vector<int>(), random), expected.Next(0, 0));
    EXPECT_EQ(random.Next(), expected.Next());
}

TEST(RandomPick, RemovesWhatItHandsOver)
{
    std::vector<int> numbers{1, 2, 3};
    int sum = 0;
    while (!numbers.empty()) sum += RemoveRandomItem(numbers);
    EXPECT_EQ(sum, 6);
    EXPECT_THROW(RemoveRandomItem(numbers), std::out_of_range);
    EXPECT_THROW(GetRandomElement(numbers), std::out_of_range);
}

TEST(RandomPick, TextsArePickedFromAndShuffledByLetter)
{
    SeededRandom random(1);
    std::set<char> letters;
    std::set<std::string> orders;
    for (int i = 0; i < 100; ++i) {
        letters.insert(GetRandomElement("AB", random));
        // The é takes two bytes in UTF-8, so shuffling by bytes would tear it apart and add broken
        // texts to the set.
        orders.insert(Shuffled("éa", random));
    }
    EXPECT_THAT(letters, ElementsAre('A', 'B'));
    EXPECT_THAT(orders, ElementsAre("aé", "éa"));
    // The order is that of swapping each letter in turn to the front, which is why cba comes
    // before cab.
    EXPECT_THAT(GetPermutations("abc"), ElementsAre("abc", "acb", "bac", "bca", "cba", "cab"));
    EXPECT_THAT(GetPermutations("éa"), ElementsAre("éa", "aé"));
    EXPECT_TRUE(GetPermutations("").empty());
}

}  // namespace
}  // namespace lumidor
