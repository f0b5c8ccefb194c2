// How fast boards are made, and that each can be cleared. The argument is the difficulty.
#include <benchmark/benchmark.h>

#include "games/logic/minesweeper/engine/engine.h"
#include "games/logic/minesweeper/settings.h"
#include "games/logic/minesweeper/tests/proofs.h"

namespace lumidor::minesweeper {
namespace {

// Times the making of one board per iteration, each for a random first square. The fixed seed
// gives the same series of first squares in every run.
void FinishedBoard(benchmark::State& state)
{
    auto& settings = GetSettings(Difficulty(state.range()));
    Random random(1);
    for (auto _ : state) {
        int first = random.Int(0, settings.width * settings.height);
        benchmark::DoNotOptimize(
            Engine::GenerateSolvableBoard(settings.height, settings.width, settings.mineCount, first, false));
    }
}
BENCHMARK(FinishedBoard)->DenseRange(0, 3)->Unit(benchmark::kMicrosecond);

// Lays mines at random, opens the first square and asks whether the rest can be solved from there.
// Each counter is a share from 0 to 1: 1000 solvable boards in 5000 give 0.2.
void ShareOfRandomBoardsThatNeedNoGuess(benchmark::State& state)
{
    auto& settings = GetSettings(Difficulty(state.range()));
    auto isSolvableFrom = [&](int first) {
        std::vector<Node> nodes(settings.width * settings.height);
        std::vector<int> mines(settings.mineCount);
        Engine::FillCustomBoard({nodes, settings.width}, mines, first);
        Engine::ComputeBoard({nodes, settings.width}, {first, NodeOperation::Reveal});
        return Engine::IsBoardSolvable(settings.height, settings.width, settings.mineCount, nodes);
    };
    double corner = 0, centre = 0;
    for (auto _ : state) {
        corner += isSolvableFrom(0);
        // Squares are numbered row by row, so on a 9 by 9 board the centre is 4 + 4 * 9 = 40.
        centre += isSolvableFrom(settings.width / 2 + settings.height / 2 * settings.width);
    }
    state.counters["corner"] = corner / state.iterations();
    state.counters["centre"] = centre / state.iterations();
}
// A fixed number of iterations rests the shares on equally many boards at each difficulty.
BENCHMARK(ShareOfRandomBoardsThatNeedNoGuess)->DenseRange(0, 3)->Iterations(5000);

// Tries each board in two ways, by following hints and by the layout solver. The counters are
// sums, not shares: 0 means that every board was cleared.
void BoardsLeftUncleared(benchmark::State& state)
{
    auto& settings = GetSettings(Difficulty(state.range()));
    Random random(1);
    for (auto _ : state) {
        auto [field, first] = DugAtRandom(settings.width, settings.height, settings.mineCount, random);
        state.counters["by hints"] += !IsClearedByHints(field, first, random);
        state.counters["by layouts"] += !LayoutSolver(field).Clears();
    }
}
BENCHMARK(BoardsLeftUncleared)->DenseRange(0, 3)->Iterations(1000)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace lumidor::minesweeper
