// The share of points that a casual player wins in an even match at Easy, Medium and Hard.
#include <benchmark/benchmark.h>

#include "games/party/table_tennis/tests/casual_player.h"

namespace lumidor::table_tennis {
namespace {

void TwoThousandPoints(benchmark::State& state)
{
    constexpr float difficulties[] = {0.25f, 0.625f, 0.875f};
    for (auto _ : state) state.counters["won"] = ShareWonAgainst(difficulties[state.range(0)], 2000);
}
BENCHMARK(TwoThousandPoints)->DenseRange(0, 2)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::table_tennis
