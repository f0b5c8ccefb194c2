// The computer's speed, and how often it beats a player who moves at random.
#include <benchmark/benchmark.h>

#include "games/race/ludo/tests/match.h"

namespace lumidor::ludo {
namespace {

void Decision(benchmark::State& state)
{
    Round round{Board::Of({5, 20, 33, 47}, {2, 12, 30, 44}), Player::BLUE};
    ComputerPlayer computer({});
    Random random(1);
    for (auto _ : state) benchmark::DoNotOptimize(computer.GetBotMoveFixed(round, random));
}
BENCHMARK(Decision)->Unit(benchmark::kMicrosecond);

// By difficulty, and with one or four to win.
void WinsAgainstChance(benchmark::State& state)
{
    DiceOdds odds{.difficulty = Difficulty(state.range(0)), .requireFourToEndToWin = state.range(1) == 1};
    Random random(1);
    for (auto _ : state) state.counters["wins"] += PlayAgainstChance(odds, random) == Player::BLUE;
}
BENCHMARK(WinsAgainstChance)
    ->ArgsProduct({{0, 1, 2}, {0, 1}})
    ->Iterations(500)
    ->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace lumidor::ludo
