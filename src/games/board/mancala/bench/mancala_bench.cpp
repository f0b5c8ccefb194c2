// The computer on Hard: one move, which may take 0.3 s, and how many of 100 games it wins against Easy.
#include <benchmark/benchmark.h>

#include "games/board/mancala/tests/duel.h"

namespace lumidor::mancala {
namespace {

void HardMove(benchmark::State& state)
{
    Random random(1);
    auto board = Board::Dealt(4, Player::BLUE);
    for (auto _ : state) benchmark::DoNotOptimize(Bot::ChoosePit(board, Difficulty::Hard, random));
}
BENCHMARK(HardMove)->Unit(benchmark::kMillisecond);

void HardAgainstEasy(benchmark::State& state)
{
    Random random(1);
    for (auto _ : state)
        state.counters["wins"] +=
            Bot::Score(Duel(Difficulty::Easy, Difficulty::Hard, Player::RED, random)) > 0;
}
BENCHMARK(HardAgainstEasy)->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::mancala
