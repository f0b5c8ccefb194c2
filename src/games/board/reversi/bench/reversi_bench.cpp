// The computer on Hard: one move, which may take 0.3 s, and how many of 100 games it wins against Easy.
#include <benchmark/benchmark.h>

#include "games/board/reversi/tests/duel.h"

namespace lumidor::reversi {
namespace {

void HardMove(benchmark::State& state)
{
    Random random(1);
    GameState game;
    for (int move = 0; move < 24; ++move) game.MakeMove(AIManager::ChooseMove(game, {}, random));
    auto deepest = Strength::Of(Difficulty::Hard, {{4}});
    for (auto _ : state) benchmark::DoNotOptimize(AIManager::ChooseMove(game, deepest, random));
}
BENCHMARK(HardMove)->Unit(benchmark::kMillisecond);

void HardAgainstEasy(benchmark::State& state)
{
    Random random(1);
    for (auto _ : state)
        state.counters["wins"] += Duel(Strength::Of(Difficulty::Easy), Strength::Of(Difficulty::Hard),
                                       random) == ReversiPlayer::White;
}
BENCHMARK(HardAgainstEasy)->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::reversi
