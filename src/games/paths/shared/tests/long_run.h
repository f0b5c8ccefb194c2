// Lets a chooser choose level after level, and tells what a player would notice.
#pragma once
#include <set>

#include "foundation/tests/report_lines.h"

namespace lumidor::paths {

struct LongRun {
    int levels = 0, repeats = 0, errors = 0, warnings = 0;
    int notHarder = 0;  // stretches of 20 levels that are no harder than the stretch before

    // `choose(levelNumber)` gives a level.
    template<class Choose>
    void Add(int count, Choose choose)
    {
        ReportLines log;
        std::set<std::string> seen;
        double stretch = 0, stretchBefore = -1;
        for (int number = 0; number < count; ++number) {
            auto& level = choose(number);
            repeats += !seen.insert(level.ToString()).second;
            ++levels;
            stretch += level.difficulty;
            if (number % 20 != 19) continue;
            notHarder += stretch <= stretchBefore;
            stretchBefore = std::exchange(stretch, 0);
        }
        for (auto& line : log) {
            errors += line.starts_with("e");
            warnings += line.starts_with("w");
        }
    }
};

}  // namespace lumidor::paths
