/*
 * Times both chess engines at two jobs: counting moves to depth six from the starting position and
 * choosing a move in a crowded one. The second engine's table is shared between runs and so is
 * emptied in each iteration, while the first engine is built anew.
 */
#include <benchmark/benchmark.h>

#include "games/chess/shared/engine/alpha_beta.h"
#include "games/chess/shared/second_engine/iterative_search.h"
#include "games/chess/shared/tests/perft.h"

namespace lumidor::chess {
namespace {

constexpr auto crowded = "r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R b KQkq - 0 1";

template<class AnyBoard>
void CountMovesToDepthSix(benchmark::State& state)
{
    for (auto _ : state)
        if (Perft(AnyBoard(second::STARTING_POS_FEN), 6) != 119'060'324)
            state.SkipWithError("The count is wrong");
}
BENCHMARK(CountMovesToDepthSix<Board>)->Unit(benchmark::kMillisecond);
BENCHMARK(CountMovesToDepthSix<second::Board>)->Unit(benchmark::kMillisecond);

// Both include emptying the table, as the first move of a game does.
void FirstEngineMove(benchmark::State& state)
{
    for (auto _ : state) benchmark::DoNotOptimize(AlphaBeta2().IDASParallel(Board(crowded), 40));
}
// A parallel search can spend processor time on several threads, so the whole process is measured;
// wall time sets the number of iterations.
BENCHMARK(FirstEngineMove)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

void SecondEngineMove(benchmark::State& state)
{
    for (auto _ : state) {
        second::Transpositions::Instance().Clear();
        benchmark::DoNotOptimize(second::IterativeSearch(4, second::Board(crowded)).Score);
    }
}
BENCHMARK(SecondEngineMove)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::chess
