/*
 * Benchmarks for water sort hints and for choosing a level. Both hint benchmarks share one
 * HintBench, which is built from the number of stored levels, a function that returns a level's
 * opening board, and the solver.
 */
#include "games/sorting/shared/bench/hint_bench.h"
#include "games/sorting/water_sort/level_loader.h"
#include "games/sorting/water_sort/solution.h"

namespace lumidor::water_sort {
namespace {

using namespace sorting;

Board Opening(int id)
{
    // Static, so the store is built on the first call and kept for later ones.
    static LevelStore<WaterSortLevel> store("WaterSortBench");
    return store.Get(id)->OpeningBoard();
}

const HintBench hints{WaterSortLevel::numStored, Opening,
                      [](const Board& board) { return GetSolutionInternal(board, -1); }};

void HintTimes(benchmark::State& state)
{
    hints.Times(state);
}
BENCHMARK(HintTimes)->Arg(0)->Arg(2)->Iterations(1)->Unit(benchmark::kSecond);

void FollowHints(benchmark::State& state)
{
    hints.Proof(state);
}
BENCHMARK(FollowHints)->Iterations(1)->Unit(benchmark::kSecond);

// With reading the ranges and a pack.
void ChooseALevel(benchmark::State& state)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(
            WaterSortLevelLoader(25, Difficulty::Medium, false, {}, 3).GetLevel(100, {}, false));
}
BENCHMARK(ChooseALevel)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::water_sort
