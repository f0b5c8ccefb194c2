#include <gtest/gtest.h>

// The graphics driver unloads itself before the leak check and would be reported as <unknown module>.
extern "C" int dlclose(void*)
{
    return 0;
}

int main(int argc, char** argv)
{
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
