// How long loading and laying out take, and a check of every shipped level.
#include <benchmark/benchmark.h>

#include <chrono>

#include "games/words/word_connect/making/level_check.h"
#include "games/words/word_connect/tests/shipped_levels.h"
#include "platform/base/report.h"

namespace lumidor::word_connect {
namespace {

void LoadFile(benchmark::State& state)
{
    for (auto _ : state) benchmark::DoNotOptimize(LevelList::Load(Language::English, Difficulty::Hard, "_1"));
}
BENCHMARK(LoadFile)->Unit(benchmark::kMillisecond);

void LayOutHardLevel(benchmark::State& state)
{
    // Loaded outside the timed loop, so that only the laying out is measured.
    auto list = LevelList::Load(Language::English, Difficulty::Hard, "_1");
    int level = 0;
    for (auto _ : state) benchmark::DoNotOptimize(list.LayOut(level++ % int(list.levels.size())));
}
BENCHMARK(LayOutHardLevel)->Unit(benchmark::kMillisecond);

void KeepHighest(benchmark::Counter& counter, double value)
{
    counter.value = std::max(counter.value, value);
}

// The levels of the files, or those that follow them. These have other seeds, so some are larger.
void EveryLevel(benchmark::State& state)
{
    SetReportFilter(ReportLevel::Error);
    auto check = [&](const std::string&, const LevelList& list) {
        // The bounds come from Args below: levels 0 to 499 in one run, 500 to 2999 in the other.
        for (int level = int(state.range(0)); level < state.range(1); ++level) {
            auto start = std::chrono::steady_clock::now();
            Crossword crossword = list.LayOut(level);
            // Taken before FindFault, so the time is that of the layout alone.
            std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
            // Past the end of the file a level reuses the words of an earlier one, and the check
            // must compare with those.
            auto& words = list.levels[level < int(list.levels.size()) ? level : LevelList::Repeated(level)];
            auto fault = FindFault(words, crossword.AsString(), crossword.GetLetters());
            // Each kind of fault gets a counter under its own text, beside the one for sound
            // levels.
            ++state.counters[fault.empty() ? "sound" : fault].value;
            state.counters["over 5 ms"].value += time.count() > 5;
            KeepHighest(state.counters["most rows"], crossword.grid.height);
            KeepHighest(state.counters["most columns"], crossword.grid.width);
        }
    };
    for (auto _ : state) ForEachLevelFile(check);
}
// One iteration only: the counters add up over the iterations, so a second would count each level
// twice.
BENCHMARK(EveryLevel)->Args({0, 500})->Args({500, 3000})->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace lumidor::word_connect
