// What the advanced player's decisions cost, and how it fares against the others.
#include <benchmark/benchmark.h>

#include "games/cards/hearts/ai/card_choice.h"
#include "games/cards/hearts/tests/whole_games.h"

namespace lumidor::hearts {
namespace {

// The most work there is: a moon-shot lead from a full hand.
void LeadForTheMoon(benchmark::State& state)
{
    auto game = HsGame::CreateWithHardAis(1);
    game.StartNextRound(HsPassRule::NoPassing);
    game.StartTrick();
    auto& player = game.Players[0];
    player.Hand[0] = HsCardId::QueenOfSpades;
    HsAiBlackboard blackboard;
    for (auto _ : state) {
        blackboard.EvaluateHand(player.Hand, player.Id);
        benchmark::DoNotOptimize(CardChoice(blackboard, game, player).PickCardTryForMoonShot());
    }
}
BENCHMARK(LeadForTheMoon);

// The counters are the mean final scores. Any logged error shows in the output.
void PlayAGame(benchmark::State& state, HsGame (*create)(HsGame::Seed))
{
    int seed = 0;
    for (auto _ : state) {
        auto game = create(++seed);
        while (!game.IsComplete) {
            PlayRound(game);
            if (RoundPoints(game) != (game.CurrentRound->MoonShotPlayer ? 78 : 26))
                state.SkipWithError("wrong sum");
        }
        for (auto& player : game.Players) state.counters[player.Id.ToString()] += player.Points;
    }
    for (auto& [name, counter] : state.counters) counter.flags = benchmark::Counter::kAvgIterations;
}
BENCHMARK_CAPTURE(PlayAGame, SimpleSimpleSortAdvanced, HsGame::CreateWithMixedAis)->Iterations(10'000);
BENCHMARK_CAPTURE(PlayAGame, AllAdvanced, HsGame::CreateWithHardAis)->Iterations(10'000);

}  // namespace
}  // namespace lumidor::hearts
