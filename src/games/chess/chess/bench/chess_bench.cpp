// How fast the two engines count moves, and what a move of the computer costs.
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

// The first search of a game, which knows nothing yet. In the game the table is warm by then, unless the
// computer has the first move of a resumed game.
void FirstEngineMove(benchmark::State& state)
{
    for (auto _ : state) {
        state.PauseTiming();
        AlphaBeta2 search;
        if (state.range(0)) search.WarmUp();
        state.ResumeTiming();
        benchmark::DoNotOptimize(search.IDASParallel(Board(crowded), 40));
    }
}

void SecondEngineMove(benchmark::State& state)
{
    for (auto _ : state) {
        state.PauseTiming();
        second::Transpositions::Instance().Clear();
        if (state.range(0)) second::Transpositions::Instance().Populate();
        state.ResumeTiming();
        benchmark::DoNotOptimize(second::IterativeSearch(4, second::Board(crowded)).Score);
    }
}

void ColdAndWarm(benchmark::internal::Benchmark* run)
{
    run->ArgName("warm")->DenseRange(0, 1)->Unit(benchmark::kMillisecond);
    run->MeasureProcessCPUTime()->UseRealTime();
}
BENCHMARK(FirstEngineMove)->Apply(ColdAndWarm);
BENCHMARK(SecondEngineMove)->Apply(ColdAndWarm);

}  // namespace
}  // namespace lumidor::chess
