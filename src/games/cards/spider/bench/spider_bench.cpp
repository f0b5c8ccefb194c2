// A frame with all 104 cards in flight, up to where the graphics system gets it; and the rating of a deal.
#include <benchmark/benchmark.h>

#include "games/cards/shared/solitaire/stage.h"
#include "games/cards/spider/making/casual_player.h"
#include "games/cards/spider/table_view.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/draw/draw_queue.h"

namespace lumidor::spider {
namespace {

void FrameOfADeal(benchmark::State& state)
{
    constexpr int framesInFlight = 18;
    Clock::SetByHand();
    Round round({}, 1);
    App app;
    Pictures::Load("spider");
    auto& table = MakeCardStage(app.Scene(), felt).world.With<SpiderTable>(round);
    DrawQueue queue;
    DrawList list;
    int frame = 0;
    for (auto _ : state) {
        if (frame++ % framesInFlight == 0) {
            table.GatherCards();
            table.DealRows();
            table.DealColumns(0);
        }
        app.RunFrame();
        queue.Collect(app.Scene());
        queue.Draw(list);
    }
}
BENCHMARK(FrameOfADeal)->Unit(benchmark::kMillisecond);

void RateADeal(benchmark::State& state)
{
    int seed = 0;
    for (auto _ : state) benchmark::DoNotOptimize(Rate({2, int(state.range(0))}, seed++));
}
BENCHMARK(RateADeal)->DenseRange(1, 2)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::spider
