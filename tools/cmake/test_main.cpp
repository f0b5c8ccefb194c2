#include <gtest/gtest.h>

#include "platform/base/random.h"

// Chance falls the same way in every run, whichever tests run before.
struct SameChance : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { lumidor::Random::SetRunSeed(1); }
};

int main(int argc, char** argv)
{
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new SameChance);
    return RUN_ALL_TESTS();
}
