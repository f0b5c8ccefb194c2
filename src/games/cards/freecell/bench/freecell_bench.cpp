// How fast deals are solved, and the proof that the one famous deal can't be.
#include <benchmark/benchmark.h>

#include "games/cards/freecell/deal.h"
#include "games/cards/freecell/making/solver.h"

namespace lumidor::freecell {
namespace {

void SolveADeal(benchmark::State& state)
{
    int number = 0;
    for (auto _ : state) benchmark::DoNotOptimize(Solve(NumberedDeal(number++)));
}
BENCHMARK(SolveADeal)->Unit(benchmark::kMillisecond)->Iterations(200);

void ExhaustDeal11982(benchmark::State& state)
{
    for (auto _ : state) {
        Solution solution = Solve(NumberedDeal(11982));
        if (solution.isSolved) state.SkipWithError("It has no solution");
        state.counters["positions"] = solution.numVisited;
    }
}
BENCHMARK(ExhaustDeal11982)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace lumidor::freecell
