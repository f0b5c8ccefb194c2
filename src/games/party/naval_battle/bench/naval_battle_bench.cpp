// The computer at each difficulty: the time to sink 2,000 fleets, and the share of its shots that hit.
#include <benchmark/benchmark.h>

#include "games/party/naval_battle/tests/duel.h"

namespace lumidor::naval_battle {
namespace {

void SinkFleets(benchmark::State& state, Difficulty difficulty)
{
    Random random(1);
    for (auto _ : state) state.counters["hits"] = ShareOfHits(difficulty, 2000, random);
}
BENCHMARK_CAPTURE(SinkFleets, Easy, Difficulty::Easy)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SinkFleets, Medium, Difficulty::Medium)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SinkFleets, Hard, Difficulty::Hard)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::naval_battle
