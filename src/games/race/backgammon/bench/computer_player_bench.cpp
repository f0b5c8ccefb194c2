// The computer's speed, and how often it beats a player who moves at random.
#include <benchmark/benchmark.h>

#include "games/race/backgammon/tests/match.h"

namespace lumidor::backgammon {
namespace {

void Choice(benchmark::State& state)
{
    auto board = BackgammonBoard::Opening();
    board.currentPlayer = Player::BLUE;
    board.dice = {1, 1};
    Random random(1);
    // The chosen play is not applied here, so each iteration asks about the opening with the same
    // double.
    for (auto _ : state)
        benchmark::DoNotOptimize(BackgammonCPU{Difficulty::Hard, 1}.SelectPlayForCPU(board, random));
}
BENCHMARK(Choice)->Unit(benchmark::kMicrosecond);

void WinsAgainstChance(benchmark::State& state)
{
    // The benchmark's argument is both the Difficulty and the index here, so DenseRange must stay
    // within these three entries.
    constexpr float usualValues[] = {0.25f, 0.625f, 0.875f};
    BackgammonCPU cpu{Difficulty(state.range()), usualValues[state.range()]};
    Random random(1);
    // The counter adds up over the fixed 500 iterations, so 400 wins mean 80 percent.
    for (auto _ : state) state.counters["wins"] += PlayAgainstChance(cpu, random) == Player::BLUE;
}
BENCHMARK(WinsAgainstChance)->DenseRange(0, 2)->Iterations(500)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace lumidor::backgammon
