// The share of points that a casual player wins at Easy, Medium and Hard, over the whole range of the
// computer's strength: at a single strength the result depends on how the flights fall on the physics steps.
#include <benchmark/benchmark.h>

#include "games/party/table_tennis/tests/casual_player.h"

namespace lumidor::table_tennis {
namespace {

void TwoThousandPoints(benchmark::State& state)
{
    constexpr Vec2 intervals[] = {{0.1f, 0.4f}, {0.5f, 0.75f}, {0.75f, 1}};
    constexpr int samples = 10;
    Vec2 interval = intervals[state.range(0)];
    for (auto _ : state) {
        float won = 0;
        for (int i = 0; i < samples; ++i)
            won += ShareWonAgainst(std::lerp(interval.x, interval.y, float(i) / (samples - 1)), 200);
        state.counters["won"] = won / samples;
    }
}
BENCHMARK(TwoThousandPoints)->DenseRange(0, 2)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::table_tennis
