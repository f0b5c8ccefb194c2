// The computer's speed, and how many darts it needs at Easy, Medium and Hard.
#include <benchmark/benchmark.h>

#include "games/party/darts/tests/computer_game.h"

namespace lumidor::darts {
namespace {

constexpr int numGames = 2000;

void ScoreMap(benchmark::State& state)
{
    for (auto _ : state) benchmark::DoNotOptimize(ComputerAim());
}
BENCHMARK(ScoreMap)->Unit(benchmark::kMillisecond);

void WholeGame(benchmark::State& state)
{
    ComputerAim aim;
    Random random(1);
    for (auto _ : state)
        state.counters["darts"] += double(DartsToFinish(aim, int(state.range(0)), random)) / numGames;
}
BENCHMARK(WholeGame)->DenseRange(0, 2)->Iterations(numGames)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::darts
