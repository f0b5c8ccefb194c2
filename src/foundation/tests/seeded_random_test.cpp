/*
 * Holds the seeded generator to fixed sequences, for raw numbers, bounded ones, doubles and bytes.
 * It also covers the edges: extreme seeds, empty ranges, refused bounds and generators made
 * without a seed.
 */
#include "foundation/seeded_random.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

namespace lumidor {
namespace {

using testing::ElementsAre;

constexpr std::int32_t lowest = std::numeric_limits<std::int32_t>::min();
constexpr std::int32_t highest = std::numeric_limits<std::int32_t>::max();

template<class Draw>
std::vector<std::int32_t> Draws(int count, Draw draw)
{
    std::vector<std::int32_t> result;
    while (count-- > 0) result.push_back(draw());
    return result;
}

// Stored levels exist only under exactly these numbers.
TEST(SeededRandom, RepeatsTheStoredSequences)
{
    auto raw = [](std::int32_t seed) {
        // The generator lives inside the mutable lambda, so its state carries over from one of the
        // five calls to the next.
        return Draws(5, [random = SeededRandom(seed)]() mutable { return random.Next(); });
    };
    EXPECT_THAT(raw(0), ElementsAre(1559595546, 1755192844, 1649316166, 1198642031, 442452829));
    EXPECT_THAT(raw(1), ElementsAre(534011718, 237820880, 1002897798, 1657007234, 1412011072));
    EXPECT_THAT(raw(42), ElementsAre(1434747710, 302596119, 269548474, 1122627734, 361709742));
    // The sign of a seed is ignored. The lowest int has no positive counterpart, so it is checked
    // on its own.
    EXPECT_EQ(raw(-1), raw(1));
    EXPECT_EQ(raw(lowest)[2], 1649316172);

    SeededRandom bounded(42);
    // A bounded number is the raw one scaled down: 1434747710 / 2^31 is about 0.668, which gives
    // 66 of 100.
    EXPECT_THAT(Draws(10, [&] { return bounded.Next(100); }),
                ElementsAre(66, 14, 12, 52, 16, 26, 72, 51, 17, 76));
    SeededRandom wide(42);
    // This range is wider than an int, so one raw number cannot cover it. The sizes follow the
    // first, third and fifth raw numbers of seed 42 to within two: each result takes two draws.
    EXPECT_THAT(Draws(3, [&] { return wide.Next(lowest, highest); }),
                ElementsAre(1434747709, -269548476, -361709744));
    EXPECT_EQ(SeededRandom(42).NextDouble(), 0.6681064659115423);
}

// The position keys of chess, whose opening book is stored by them. They go round the table many times.
TEST(SeededRandom, FillsBytes)
{
    SeededRandom random(123456);
    std::uint64_t first = 0, last = 0, all = 0;
    for (int i = 0; i < 781; ++i) {
        std::array<std::uint8_t, 8> bytes;
        random.NextBytes(bytes);
        last = 0;
        // The first byte ends up lowest. The exclusive or over all 781 values reveals a change in
        // the middle that first and last would miss.
        for (int b = 7; b >= 0; --b) last = last << 8 | bytes[b];
        if (i == 0) first = last;
        all ^= last;
    }
    EXPECT_EQ(first, 0x88b825d71e1d4dcb);
    EXPECT_EQ(last, 0x3b04ec2ad826c662);
    EXPECT_EQ(all, 0x5bc8e12efaf26083);
}

TEST(SeededRandom, TakesOneDrawForEqualBoundsAndRefusesWrongOnes)
{
    SeededRandom random(42);
    EXPECT_EQ(random.Next(7, 7), 7);
    EXPECT_EQ(random.Next(0), 0);
    // This is the third raw number of seed 42, so both calls with only one possible result have
    // used up a draw.
    EXPECT_EQ(random.Next(), 269548474);
    EXPECT_THROW(random.Next(-1), std::invalid_argument);
    EXPECT_THROW(random.Next(2, 1), std::invalid_argument);
    EXPECT_NE(SeededRandom().Next(), SeededRandom().Next());
}

}  // namespace
}  // namespace lumidor
