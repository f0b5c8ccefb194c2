// How long hints and levels take, and a run through every course with variants drawn at random.
#include <benchmark/benchmark.h>

#include "games/paths/fill/level_loader.h"
#include "games/paths/fill/solver.h"
#include "games/paths/shared/tests/long_run.h"
#include "platform/base/random.h"

namespace lumidor::fill {
namespace {

using enum Difficulty;

// Keeps the stored level with the largest product of numVisited and board area, then times the
// solver on that one alone. The search ends at the first id for which GetLevelSafe returns null.
// Level 0 must exist, as the others are compared with it.
void HardestHintWithoutSolution(benchmark::State& state)
{
    FillLevelLoader loader({.useModel = false, .altDiffN = 3});
    const FillLevel* hardest = loader.GetLevelSafe(0);
    auto work = [](auto* level) { return level->numVisited * level->width * level->height; };
    for (int id = 0; auto* level = loader.GetLevelSafe(id); ++id)
        if (work(level) > work(hardest)) hardest = level;
    for (auto _ : state) benchmark::DoNotOptimize(FindSolution(*hardest));
}
BENCHMARK(HardestHintWithoutSolution)->Unit(benchmark::kMillisecond);

// With its ranges and its pack.
void FirstLevel(benchmark::State& state)
{
    SetReportFilter(ReportLevel::Warning);
    // The loader is built inside the timed loop, so its set-up counts too. It is a temporary that
    // lives until the end of the statement, so the id is read while its level still exists.
    for (auto _ : state)
        benchmark::DoNotOptimize(
            FillLevelLoader({.difficulty = ExtraHard, .useModel = false}).GetLevel(1300, {}).id);
}
BENCHMARK(FirstLevel)->Unit(benchmark::kMillisecond);

void EveryCourse(benchmark::State& state)
{
    // The fixed seed and the left-to-right order of braced lists give the same draws for both
    // arguments.
    Random random(1);
    paths::LongRun run;
    auto draw = [&](int count) { return random.Int(-1, count); };
    for (auto _ : state) {
        // The parts of i choose the course: 37 gives 37 / 16 = 2 as the first option, 37 % 4 = 1
        // for Medium, and 37 / 4 % 4 = 1, which picks the 1 from the last array.
        for (int i = 0; i < 4 * 4 * 25; ++i) {
            FillLevelLoader loader({i / 16,
                                    std::array{Easy, Medium, Hard, ExtraHard}[i % 4],
                                    false,
                                    {},
                                    draw(8),
                                    std::array{-1, 1, 2, 3}[i / 4 % 4]});
            LevelPreferences preferences{draw(4),  draw(11), draw(14), draw(13),
                                         draw(14), draw(15), draw(15), draw(2) == 1};
            run.Add(
                int(state.range()), [&](int number) -> auto& {
                    return loader.GetLevel(number, preferences);
                });
        }
    }
    state.counters = {{"levels", run.levels},
                      {"repeats", run.repeats},
                      {"notHarder", run.notHarder},
                      {"errors", run.errors},
                      {"warnings", run.warnings}};
}
BENCHMARK(EveryCourse)->Arg(200)->Arg(1400)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace lumidor::fill
