// The computer on Hard: one move, which may take 0.3 s, and how many of 100 games it wins against Easy.
#include <benchmark/benchmark.h>

#include "games/board/dots_and_boxes/tests/duel.h"

namespace lumidor::dots_and_boxes {
namespace {

void HardMove(benchmark::State& state)
{
    Random random(1);
    auto hard = DotsBoxesCPU::Of(Difficulty::Hard);
    for (auto _ : state) benchmark::DoNotOptimize(hard.ExecuteTurnSequence({}, random));
}
BENCHMARK(HardMove)->Unit(benchmark::kMillisecond);

void HardAgainstEasy(benchmark::State& state)
{
    Random random(1);
    for (auto _ : state)
        state.counters["wins"] += Duel(Difficulty::Easy, Difficulty::Hard, random) == Player::BLUE;
}
BENCHMARK(HardAgainstEasy)->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::dots_and_boxes
