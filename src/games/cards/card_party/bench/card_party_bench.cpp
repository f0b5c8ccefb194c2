// What a computer player's decision costs, and how often a simple player wins against each bias.
#include <benchmark/benchmark.h>

#include "games/cards/card_party/core/notation.h"
#include "games/cards/card_party/tests/simple_player.h"

namespace lumidor::card_party {
namespace {

// The long hand has 25 cards, of which 12 share the R of the R7 and 3 its 7, so there is much to
// weigh. One iteration is both decisions, and the reported time is their sum.
void DecideWithALargeHand(benchmark::State& state)
{
    auto game = WrittenGame{{"Y1 Y2 G3 B4",
                             "R1 R2 R3 R4 R5 R6 RS RS RD RD RR RR G7 B7 Y7 G1 G2 B1 B2 B3 YS GS BS WW WF",
                             "G0", "B0"},
                            "R7",
                            "",
                            1}
                    .ToGame();
    auto ai = MakeAi(CardPartyAbAiConfig::EasyAlwaysFavorUser, Difficulty::Medium);
    for (auto _ : state) {
        benchmark::DoNotOptimize(ai->PickDiscardOrDraw(*game));
        benchmark::DoNotOptimize(ai->PickSuit(*game));
    }
}
BENCHMARK(DecideWithALargeHand);

// By A/B variant and difficulty.
void PlayAGame(benchmark::State& state)
{
    auto ai = MakeAi(CardPartyAbAiConfig(state.range(0)), Difficulty(state.range(1)));
    int wins = 0;
    for (auto _ : state) wins += SimplePlayerWins(*ai);
    // Divides the wins by the games played, which makes the counter an average per game.
    state.counters["won"] = benchmark::Counter(wins, benchmark::Counter::kAvgIterations);
}
// Nine pairs of variant and difficulty play 10,000 games apiece; a fixed number keeps their
// averages equally exact, however long a game takes.
BENCHMARK(PlayAGame)->ArgsProduct({{0, 1, 2}, {0, 1, 2}})->Iterations(10'000);

}  // namespace
}  // namespace lumidor::card_party
