/*
 * Pins hash values, so that a change to the algorithms shows up here.
 */
#include "foundation/hashes.h"

#include <gtest/gtest.h>

namespace lumidor {
namespace {

TEST(Hashes, KnownValues)
{
    EXPECT_EQ(MurmurHash2::ComputeHash(""), 0x106e08d9u);
    EXPECT_EQ(MurmurHash2::ComputeHash("abcd"), 0xb1c9ea25u);
    EXPECT_EQ(MurmurHash2::ComputeHash("abcde"), 0x06960b8au);
    // Zero bytes in the tail do not change the hash: this equals "abcd".
    EXPECT_EQ(MurmurHash2::ComputeHash(std::string_view("abcd\0\0", 6)), 0xb1c9ea25u);

    MurmurHash2 words(0);
    EXPECT_EQ(words.ToHashCode(), 0x106e08d9u);
    for (std::uint32_t word : {1, 2, 3}) words.Add(word);
    EXPECT_EQ(words.ToHashCode(), 0x1325bd7cu);
}

TEST(Hashes, SumsWrapAround)
{
    Hash64Gen hash;
    hash.Add(1);
    EXPECT_EQ(hash.hash, 1);
    hash.Add(Vec2i{2, 0});
    // Each step multiplies by 486187739 and adds: 1 and 2 give 486187741, then 0 is added.
    EXPECT_EQ(hash.hash, 486187741 * std::int64_t(486187739));

    Hash64Gen zero, minusZero;
    zero.Add(0.f);
    minusZero.Add(-0.f);
    // Equal floats must hash alike, though their bits differ.
    EXPECT_EQ(zero.hash, minusZero.hash);
}

}  // namespace
}  // namespace lumidor
