/*
 * Scaffolding for command line tools that make levels: one function rates a range of deals on
 * several threads, the other turns a tool's argument and its exceptions into an exit code.
 */
#include "games/cards/shared/solitaire/level_making.h"

#include <atomic>
#include <cstdio>

#include "platform/base/jobs.h"

namespace lumidor::cards {

void RateDeals(const std::string& what, int first, int count, const std::function<void(int)>& rate)
{
    constexpr int threads = 2, reportEvery = 500;
    std::atomic<int> done = first;
    auto step = [&](int i) {
        rate(first + i);
        // The counter starts at `first`, so from 1000 the first report comes at 1500. Each thread
        // tests the value of its own increment, so no report is lost or doubled.
        if (int now = ++done; now % reportEvery == 0)
            std::fprintf(stderr, "%s: %d deals\n", what.c_str(), now);
    };
    Jobs::ForEach(count, step, threads);
}

int RunLevelMaker(int argc, char** argv, const std::function<void(const std::string&)>& make)
{
    if (argc != 2) {
        std::fprintf(stderr, "Usage: %s FOLDER\n", argv[0]);
        return 2;
    }
    try {
        make(argv[1]);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}

}  // namespace lumidor::cards
