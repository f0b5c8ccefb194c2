// The computer on Hard: one move, which may take 0.3 s, and how many of 100 games it wins against Easy.
#include <benchmark/benchmark.h>

#include "games/board/four_in_a_row/tests/duel.h"

namespace lumidor::four_in_a_row {
namespace {

void HardMove(benchmark::State& state)
{
    Random random(1);
    auto board = Connect4Board::Of("//B/RR/");
    for (auto _ : state) benchmark::DoNotOptimize(PlayMinMaxAi(board, hard, random));
}
BENCHMARK(HardMove)->Unit(benchmark::kMillisecond);

void HardAgainstEasy(benchmark::State& state)
{
    Random random(1);
    for (auto _ : state) state.counters["wins"] += Beats(hard, easy, random.Int(0, 2), random);
}
BENCHMARK(HardAgainstEasy)->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::four_in_a_row
