// What the rating of one deal costs.
#include <benchmark/benchmark.h>

#include "games/cards/klondike/making/casual_player.h"

namespace lumidor::klondike {
namespace {

void RateADeal(benchmark::State& state)
{
    int level = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(WinRate(Difficulty(state.range(0)), level++, playsPerRating));
}
BENCHMARK(RateADeal)->DenseRange(0, 2)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::klondike
