// The slowest hint of all levels, the time to the next level, and a run through every course.
#include <benchmark/benchmark.h>

#include <chrono>
#include <set>

#include "foundation/tests/report_lines.h"
#include "games/numbers/number_sums/board_view.h"
#include "games/numbers/number_sums/level_loader.h"
#include "platform/app/app.h"
#include "platform/base/random.h"
#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/scene/object.h"

namespace lumidor::number_sums {
namespace {

using enum Difficulty;

// The best of three, which leaves out what other programs cost.
double MsOf(auto work)
{
    // An hour is just a start that a run will undercut. The work is done three times, so it must
    // not change what it measures.
    std::chrono::duration<double, std::milli> best = std::chrono::hours(1);
    for (int run = 0; run < 3; ++run) {
        auto start = std::chrono::steady_clock::now();
        benchmark::DoNotOptimize(work());
        best = std::min<decltype(best)>(best, std::chrono::steady_clock::now() - start);
    }
    return best.count();
}

// Solves the levels by following the hints alone. A level counts as unsolved when the hints run
// out early or when one of them turns out wrong.
void EveryHint(benchmark::State& state)
{
    NumberSumsLevelLoader loader({.useModel = false}, {});
    double worstMs = 0, hints = 0, unsolved = 0;
    for (auto _ : state) {
        for (int id = 0; id < AllLevelsCount; ++id) {
            NumberSums board(*loader.GetLevel(id));
            auto hint = [&board] { return board.GetNextStrategyToBeUsed(); };
            while (auto move = hint()) {
                // Timed on the board before the move is made, so that the three runs look for the
                // same hint.
                worstMs = std::max(worstMs, MsOf(hint));
                ++hints;
                // Stops at a hint that the board doesn't accept, rather than asking on from there.
                if (board.TapAt(move->gridPosition, move->action) != NumberSums::Tap::Right) break;
            }
            unsolved += !board.IsSolved();
        }
    }
    state.counters = {{"hints", hints}, {"worstMs", worstMs}, {"unsolved", unsolved}};
}
// One iteration covers all levels. The counters add up over iterations, so more of them would
// inflate the totals.
BENCHMARK(EveryHint)->Iterations(1)->Unit(benchmark::kSecond);

// With its ranges and packs still to be read, up to the first frame of the new board.
void ChooseAndShowLevel(benchmark::State& state)
{
    // The app, the camera and the view are made before the loop and so stay out of the measured
    // time. The loader is made inside it, to begin each time without what an earlier one had read.
    App app;
    app.Scene().Add("Camera").With<Camera>();
    auto& canvas = app.Scene().Add("Canvas");
    canvas.With<Canvas>();
    auto& view = canvas.Add("Board").With<NumberCellsGridController>();
    for (auto _ : state) {
        NumberSumsLevelLoader loader({.difficulty = ExtraHard, .useModel = false}, {});
        NumberSums board(loader.GetCurrentLevel(int(state.range())));
        view.Show(board);
        benchmark::DoNotOptimize(board.GetNextStrategyToBeUsed());
        app.RunFrame();
    }
}
// Takes the first level, one from early on, and the last of the 1700 that EveryCourse runs
// through.
BENCHMARK(ChooseAndShowLevel)->Arg(0)->Arg(300)->Arg(1699)->Unit(benchmark::kMillisecond);

// With variants drawn at random.
void EveryCourse(benchmark::State& state)
{
    constexpr int courses = 80, levels = 1700;
    // A fixed seed gives the same variants in each run, so the counters can be compared between
    // runs.
    Random random(1);
    ReportLines log;
    double repeats = 0, errors = 0, warnings = 0;
    for (auto _ : state) {
        for (int i = 0; i < courses; ++i) {
            // Four courses in a row share a curve and differ in difficulty: course 7 is ExtraHard
            // on curve 1.
            auto difficulty = std::array{Easy, Medium, Hard, ExtraHard}[i % 4];
            NumberSumsLevelLoader loader(
                {.diffCurve = i / 4, .difficulty = difficulty, .useModel = false, .prevChosenSizeAbValue = 1},
                {.perRow = -0.05f * float(random.Int(0, 12)),
                 .limitHardestStart = random.Int(0, 14),
                 .limit8x8 = difficulty == Medium ? random.Int(0, 10) : 0,
                 .candidateLimit = 50 * random.Int(2, 7)});
            // New for each course, so a level counts as a repeat only within its own course.
            std::set<int> seen;
            for (int index = 0; index < levels; ++index)
                repeats += !seen.insert(loader.GetCurrentLevel(index).LevelID).second;
        }
    }
    // The first letter of a reported line tells errors from warnings.
    for (auto& line : log) {
        errors += line.starts_with("e");
        warnings += line.starts_with("w");
    }
    state.counters = {
        {"levels", courses * levels}, {"repeats", repeats}, {"errors", errors}, {"warnings", warnings}};
}
BENCHMARK(EveryCourse)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace lumidor::number_sums
