/*
 * Checks that making levels can be broken off and taken up again without changing the result.
 * Make() runs MakeLevels() with a generator that counts its tries and throws after a chosen
 * number, and the subfolder carries the progress from one call to the next.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "games/sorting/ring_sort/level.h"
#include "games/sorting/shared/making/level_making.h"

namespace lumidor::ring_sort {
namespace {

using namespace sorting;

// Hides the numbers of the real store, so that 25 levels make two packs of ten and one of five.
struct LevelOfSmallStore : RingSortLevel {
    static constexpr int numStored = 25, numPerPack = 10;
    static LevelOfSmallStore Read(BitReader& reader) { return {RingSortLevel::Read(reader)}; }
};

struct LevelMaking : testing::Test {
    std::string folder = testing::TempDir() + "ring_sort_making_XXXXXX";
    int tries = 0;

    LevelMaking() { EXPECT_TRUE(mkdtemp(folder.data())); }
    ~LevelMaking() override { std::filesystem::remove_all(folder); }

    // There are so few seeds that boards come twice.
    std::vector<std::pair<int, Bytes>> Make(const std::string& subfolder, int stopAfter = 1000)
    {
        tries = 0;
        auto tryToMake = [&](SeededRandom& random) {
            if (++tries > stopAfter) throw std::runtime_error("Stopped");
            LevelOfSmallStore level;
            level.n = 6;
            // With 41 seeds and seven difficulties many levels tie: seeds 3 and 10 both get
            // difficulty 3.
            level.seed = std::uint16_t(random.Next(1'000'000) % 41);
            level.difficulty = float(level.seed % 7);
            level.GenerateValsFromSeed();
            return std::optional(level);
        };
        std::vector<std::pair<int, Bytes>> made;
        for (auto& level : MakeLevels<LevelOfSmallStore>(folder + subfolder, tryToMake))
            made.emplace_back(level.seed, level.vals);
        return made;
    }
};

TEST_F(LevelMaking, AStoppedRunGoesOnAndMakesTheSameLevels)
{
    auto inOneGo = Make("/whole");
    int allTries = tries;
    ASSERT_GT(allTries, LevelOfSmallStore::numStored);
    // Throws on the very last try, when the first two packs are full.
    EXPECT_THROW(Make("/stopped", allTries - 1), std::runtime_error);
    EXPECT_EQ(Make("/stopped"), inOneGo);
    // The 20 levels of the full packs aren't made again, which saves at least as many tries.
    EXPECT_LE(tries, allTries - 20);
}

}  // namespace
}  // namespace lumidor::ring_sort
