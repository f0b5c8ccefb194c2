// Measures hints on stored levels, and proves that following them solves a level. For the games' benchmarks.
#pragma once
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include <ctime>

#include "games/sorting/shared/tests/boards.h"
#include "platform/base/report.h"

namespace lumidor::sorting {

struct HintBench {
    int numLevels;
    std::function<Board(int id)> opening;
    std::function<SolutionInf(const Board&)> hint;

    // Processor time of a search from the opening position of every tenth level; or, on fewer levels, with so
    // many slots of the extra pile open and in use.
    void Times(benchmark::State& state) const
    {
        SetReportFilter(ReportLevel::Error);
        std::vector<double> times;
        for (auto _ : state) {
            for (int id = 9; id<numLevels; id += state.range()> 0 ? 200 : 10) {
                Board board = opening(id);
                board.back().numUnlockedSegments = int(state.range());
                if (state.range() > 0) board = After(board, {0, board.back().id});
                std::clock_t start = std::clock();
                benchmark::DoNotOptimize(hint(board));
                times.push_back(1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC);
            }
        }
        std::ranges::sort(times);
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        state.counters = {{"median_ms", times[times.size() / 2]},
                          {"p95_ms", times[times.size() * 95 / 100]},
                          {"longest_ms", times.back()},
                          {"peak_MB", double(usage.ru_maxrss) / 1024}};
    }

    // On 200 random levels, every fourth with hidden colours, and with none to three slots of the extra pile
    // open: plays at random for a while, goes back as a hint would where that was fatal, and follows the
    // hints from there.
    void Proof(benchmark::State& state) const
    {
        SetReportFilter(ReportLevel::Error);
        SeededRandom random(1);
        int solved = 0, dead = 0;
        for (auto _ : state) {
            for (int i = 0; i < 200; ++i) {
                std::vector<Board> way = {opening(random.Next(numLevels))};
                way[0].back().numUnlockedSegments = std::min(i / 4 % 4, way[0].back().numPerBottle - 1);
                if (i % 4 == 3) std::ranges::for_each(way[0], &Pile::HideColors);
                for (int left = i % 3 * 6; left > 0 && !LegalMoves(way.back()).empty(); --left)
                    way.push_back(After(way.back(), GetRandomElement(LegalMoves(way.back()), random)));
                auto played = way.size();
                while (way.size() > 1 && !IsSolved(way.back()) && !hint(way.back()).HasSolution())
                    way.pop_back();
                dead += way.size() < played;
                solved += IsSolvedByHints(way.back(), hint);
            }
        }
        state.counters = {{"solved_of_200", solved}, {"from_dead_positions", dead}};
    }
};

}  // namespace lumidor::sorting
