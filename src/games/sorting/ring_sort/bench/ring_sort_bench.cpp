/*
 * Measures how long hints take for stored levels, whether by search or by random walk, and how
 * long it takes to choose and deal a level. HintBench receives Opening and Hint as functions and
 * drives them; the other two benchmarks run their own loops.
 */
#include "games/sorting/ring_sort/level_loader.h"
#include "games/sorting/ring_sort/solution.h"
#include "games/sorting/shared/bench/hint_bench.h"

namespace lumidor::ring_sort {
namespace {

using namespace sorting;

Board Opening(int id)
{
    // Static, so the store is built on the first call and later calls reuse it.
    static LevelStore<RingSortLevel> store("RingSortBench");
    RingSortLevel level = *store.Get(id);
    level.GenerateValsFromSeed();
    return level.OpeningBoard();
}

SolutionInf Hint(const Board& board)
{
    // A search that was cut short is replaced by a random walk, whose fixed seed makes runs
    // comparable.
    FullSolutionInf solution = GetSolutionInternal(board);
    return (solution.wasCutShort ? GetSolutionByRandomWalk(board, SeededRandom(1)) : solution)
        .ToSolutionInf();
}

const HintBench hints{RingSortLevel::numStored, Opening, Hint};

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

void RandomWalkOnTheHardestLevel(benchmark::State& state)
{
    // Dealt outside the loop, so only the walk is timed.
    Board board = Opening(RingSortLevel::numStored - 1);
    for (auto _ : state) benchmark::DoNotOptimize(GetSolutionByRandomWalk(board, SeededRandom(1)));
}
BENCHMARK(RandomWalkOnTheHardestLevel)->Unit(benchmark::kMillisecond);

// With reading the ranges and a pack.
void ChooseAndDealALevel(benchmark::State& state)
{
    for (auto _ : state) {
        RingSortLevelLoader loader(12, Difficulty::ExtraHard, false, {}, 0);
        loader.GetLevel(500, {}, 350, false).GenerateValsFromSeed();
    }
}
BENCHMARK(ChooseAndDealALevel)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::ring_sort
