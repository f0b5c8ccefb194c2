// How long a move takes with the choice of its new tile, and what a player who swipes at random scores. The
// argument is the difficulty.
#include <benchmark/benchmark.h>

#include "games/numbers/merge_2048/round.h"

namespace lumidor::merge_2048 {
namespace {

void RandomGame(benchmark::State& state)
{
    Z048GameLogic logic({Difficulty(state.range()), DifficultyAggressiveness::Normal}, SeededRandom(1));
    double moves = 0, score = 0;
    for (auto _ : state) {
        Round round = Round::Start(logic, 0);
        while (!round.IsLost()) moves += !round.Move(logic.GetRandomDir(), logic).moves.empty();
        score += double(round.score);
    }
    state.counters["move"] = {moves, benchmark::Counter::kIsRate | benchmark::Counter::kInvert};
    state.counters["score"] = {score, benchmark::Counter::kAvgIterations};
}
BENCHMARK(RandomGame)->DenseRange(0, 2)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::merge_2048
