// The computer's speed, and its average card at Easy, Medium and Hard.
#include <benchmark/benchmark.h>

#include "games/party/five_dice/bot_logic.h"
#include "games/party/five_dice/tests/whole_card.h"

namespace lumidor::five_dice {
namespace {

constexpr int numCards = 2000;

void FirstDecision(benchmark::State& state)
{
    Random random(1);
    // An empty card and a fresh object for each pass, so no best box is remembered from the one
    // before. With probability 1 the best hold is taken at once.
    for (auto _ : state)
        benchmark::DoNotOptimize(YazyBotLogic({}, random).GetSelection(RandomDice(random), 0, 1));
}
BENCHMARK(FirstDecision)->Unit(benchmark::kMillisecond);

void PlayedCard(benchmark::State& state)
{
    Random random(1);
    Odds odds = Variants().OddsFor(Difficulty(state.range(0)), 0);
    auto play = [&](const Column& column) { return PlayTurn(column, odds, random); };
    // The counter adds up each card's share, so it is the average only after exactly numCards
    // passes. That is why the iterations are fixed below.
    for (auto _ : state) state.counters["average"] += double(TotalOfCard(play)) / numCards;
}
BENCHMARK(PlayedCard)->DenseRange(0, 2)->Iterations(numCards)->Unit(benchmark::kMillisecond);

void PlannedCard(benchmark::State& state)
{
    constexpr float intervals[][2] = {{0.1f, 0.4f}, {0.5f, 0.75f}, {0.75f, 1}};
    auto& interval = intervals[state.range(0)];
    Random random(1);
    auto play = [&](const Column& column) {
        // The strength is drawn anew for each turn from the level's interval, so one card mixes
        // better and worse turns.
        return PlanTurn(column, RankFor(Difficulty(state.range(0)), random.Float(interval[0], interval[1])),
                        random);
    };
    for (auto _ : state) state.counters["average"] += double(TotalOfCard(play)) / numCards;
}
BENCHMARK(PlannedCard)->DenseRange(0, 2)->Iterations(numCards)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::five_dice
