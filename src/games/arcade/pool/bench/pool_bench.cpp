// How long it takes to roll out the hardest break, with all balls in motion.
#include <benchmark/benchmark.h>

#include "games/arcade/pool/cue.h"

namespace lumidor::pool {
namespace {

void Break(benchmark::State& state)
{
    Random random(1);
    double steps = 0;
    for (auto _ : state) {
        Round round = Round::ConfigureNewGameBilliards(Player::RED, random);
        round.ShootBilliardWhite(ShotVelocity({random.Float(-0.5f, 0.5f), potenzaMassima}));
        for (; !round.table.IsAtRest(); ++steps) round.Step();
    }
    state.counters["step"] = {steps, benchmark::Counter::kIsRate | benchmark::Counter::kInvert};
}
BENCHMARK(Break)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace lumidor::pool
