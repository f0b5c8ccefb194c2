// A deal may take 8 ms and a hint 50. Both are timed over whole games that follow the hints.
#include <benchmark/benchmark.h>

#include <ctime>

#include "games/blocks/block_burst/model/block_burst.h"

namespace lumidor::block_burst {
namespace {

// Adds the processor time of one action in milliseconds, from clock ticks divided by
// CLOCKS_PER_SEC.
void Time(MinMaxAvDouble& milliseconds, auto action)
{
    std::clock_t start = std::clock();
    action();
    milliseconds.Add(1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC);
}

void DealsAndHints(benchmark::State& state)
{
    MinMaxAvDouble deals, refreshes, hints;
    BlockBurst game(Difficulty(state.range(0)));
    game.InitializeFresh();
    for (auto _ : state) {
        // Only a full hand is refreshed, before the hint is sought, so the hint fits the new
        // blocks.
        if (state.range(1) && game.NumBlocksInHand() == handSize) Time(refreshes, [&] { game.Refresh(); });
        std::optional<HintData> hint;
        Time(hints, [&] { hint = game.GetHintPlay(); });
        // Without a hint a new game starts. Otherwise the hint is played, and only the drop of the
        // last block is timed as a deal, since that one brings the next hand.
        if (!hint)
            game.InitializeFresh();
        else if (game.NumBlocksInHand() > 1)
            game.TryDrop(hint->handIndex, hint->gridPosition);
        else
            Time(deals, [&] { game.TryDrop(hint->handIndex, hint->gridPosition); });
    }
    state.counters["deal_ms"] = deals.GetAverage();
    state.counters["worst_deal_ms"] = deals.Max();
    // With refreshes at 0 nothing is added to this series, and the floor keeps a negative maximum
    // out of the report.
    state.counters["worst_refresh_ms"] = std::max(refreshes.Max(), 0.0);
    state.counters["worst_hint_ms"] = hints.Max();
}
BENCHMARK(DealsAndHints)
    ->ArgsProduct({{0, 2}, {0, 1}})
    ->ArgNames({"difficulty", "refreshes"})
    ->Iterations(1500);

}  // namespace
}  // namespace lumidor::block_burst
