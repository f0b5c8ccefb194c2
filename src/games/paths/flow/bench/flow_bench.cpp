// How long a level takes to come, and a run through every course with variants drawn at random.
#include <benchmark/benchmark.h>

#include "games/paths/flow/level_loader.h"
#include "games/paths/shared/tests/long_run.h"
#include "platform/base/random.h"

namespace lumidor::flow {
namespace {

using enum Difficulty;

// With its ranges and its pack.
void FirstLevel(benchmark::State& state)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(
            FlowLevelLoader({.difficulty = ExtraHard, .useModel = false}).GetLevel(1300, {}).id);
}
BENCHMARK(FirstLevel)->Unit(benchmark::kMillisecond);

LevelPreferences RandomPreferences(Random& random)
{
    auto draw = [&](int count) { return random.Int(-1, count); };
    return {draw(4),  {draw(6), draw(9), draw(4), draw(9)},
            draw(17), draw(12),
            draw(16), draw(20),
            draw(8),  draw(13),
            draw(11), draw(12),
            draw(14), draw(14)};
}

// The arguments are the number of levels and of players on each course.
void EveryCourse(benchmark::State& state)
{
    Random random(1);
    paths::LongRun run;
    auto play = [&](Difficulty difficulty, int curve) {
        FlowLevelLoader loader({curve, difficulty, false, {}, random.Int(-1, 8), random.Int(0, 2) == 1});
        auto preferences = RandomPreferences(random);
        run.Add(
            std::min(int(state.range(0)), loader.NumLevels()), [&](int number) -> auto& {
                return loader.GetLevel(number, preferences);
            });
    };
    for (auto _ : state)
        for (auto [difficulty, lastCurve] : {std::pair{Easy, 21}, {Medium, 23}, {Hard, 25}, {ExtraHard, 27}})
            for (int curve = difficulty == ExtraHard ? 4 : -2; curve <= lastCurve; ++curve)
                for (int player = 0; player < state.range(1); ++player) play(difficulty, curve);
    state.counters = {{"levels", run.levels},
                      {"repeats", run.repeats},
                      {"notHarder", run.notHarder},
                      {"errors", run.errors},
                      {"warnings", run.warnings}};
}
BENCHMARK(EveryCourse)->Args({200, 10})->Args({1400, 1})->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace lumidor::flow
