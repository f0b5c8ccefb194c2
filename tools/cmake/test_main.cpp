#include <gtest/gtest.h>

#include "platform/base/random.h"

// A fixed random seed for each test, whichever tests run before.
struct FixedSeed : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { lumidor::Random::SetRunSeed(1); }
};

int main(int argc, char** argv)
{
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new FixedSeed);
    return RUN_ALL_TESTS();
}
