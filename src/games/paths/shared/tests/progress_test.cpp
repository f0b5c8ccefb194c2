/*
 * Checks the rhythm of the free hints over 30 levels, and which level is played once the numbers
 * run past the last one.
 */
#include "games/paths/shared/progress.h"

#include <gtest/gtest.h>

#include "foundation/tests/report_lines.h"

namespace lumidor::paths {
namespace {

TEST(PathProgress, FreeHintsComeMoreAndMoreRarely)
{
    // The gaps between gifts grow from 4 by one each time and stop at 6, or at 7 with maxAdd.
    for (auto [maxAdd, expected] :
         {std::pair{false, std::vector{4, 9, 15, 21, 27}}, {true, {4, 9, 15, 22, 29}}}) {
        Progress progress;
        std::vector<int> gifts;
        while (progress.level < 30)
            if (progress.NextLevel(maxAdd)) gifts.push_back(progress.level);
        EXPECT_EQ(gifts, expected);
        // Both rhythms bring five gifts on top of the two hints at the start.
        EXPECT_EQ(progress.numHintsRemaining, 7);
    }
}

TEST(PathProgress, TheLastLevelsComeAgainAndAgain)
{
    ReportLines log;
    struct Case {
        int level, variant, played;
    };
    // Variant 8 would repeat 1000 / 2 = 500 levels but is capped at 300, hence 700. Variant 12
    // repeats 400, so 1401 gives 600 + 401 % 400 = 601.
    for (auto [level, variant, played] : {Case{999, 3, 999},
                                          {1000, 3, 750},
                                          {1249, 4, 999},
                                          {1250, 3, 750},
                                          {1000, 0, 800},
                                          {1000, 8, 700},
                                          {1401, 12, 601}})
        EXPECT_EQ(CycledLevel(level, 1000, repeats[variant]), played) << level << " " << variant;
}

}  // namespace
}  // namespace lumidor::paths
