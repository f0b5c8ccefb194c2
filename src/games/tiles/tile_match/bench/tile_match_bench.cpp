// The largest level: loading and dealing it, and a frame while its 150 tiles fly in, which may take 1 ms.
#include <benchmark/benchmark.h>

#include "games/tiles/tile_match/model/level_loader.h"
#include "games/tiles/tile_match/view/level_stack_controller.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"

namespace lumidor::tile_match {
namespace {

// The loader is made anew with each call, unlike the shared instance that the controller uses, so
// making it is part of the measured time.
std::unique_ptr<Level> LargestLevel()
{
    LevelInitializer dealer(TileSetsView::GetTileSetView(nullptr).tileSet());
    return LevelLoader2().LoadLevel(Chapter::totalLevelsCount, dealer);
}

void LoadAndDeal(benchmark::State& state)
{
    // The level is destroyed within the same pass, so the time includes freeing it.
    for (auto _ : state) benchmark::DoNotOptimize(LargestLevel());
}
BENCHMARK(LoadAndDeal)->Unit(benchmark::kMillisecond);

void FrameOfFlyIn(benchmark::State& state)
{
    Clock::SetByHand();
    App app;
    auto& view = app.Scene().Add("Table").With<LevelStackController>(Vec2(), Vec2()).levelView;
    view.isSilent = true;
    view.Initialize(LargestLevel(), TileSetsView::GetTileSetView(nullptr));
    RoutineHandle flight;
    for (auto _ : state) {
        // Measuring may outlast one flight, so a finished one starts over with new views. The pass
        // that does this also pays for deleting the old views.
        if (!flight.IsRunning()) {
            view.DeleteAllTileViews();
            flight = view.StartRoutine(view.AddTileViewsCo(true));
        }
        app.RunFrame();
    }
    Clock::FollowMachine();
}
BENCHMARK(FrameOfFlyIn)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::tile_match
