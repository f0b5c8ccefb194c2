/*
 * Times writing, reading and opening a preferences store, each benchmark on its own Store, which
 * deletes its folder at the end so that the next one starts empty.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "platform/store/preferences.h"

namespace lumidor {
namespace {

struct Store {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lumidor-preferences-bench";
    Preferences preferences{folder.string()};
    ~Store() { std::filesystem::remove_all(folder); }
};

void WriteNumber(benchmark::State& state)
{
    Store store;
    for (int i = 0; auto _ : state) store.preferences.SetInt("score", ++i);
}
BENCHMARK(WriteNumber);

void WriteGame(benchmark::State& state)
{
    Store store;
    std::string game(std::size_t(state.range(0)), 'g');
    for (char c = 0; auto _ : state) {
        // Changes the text each round, so no write repeats the value stored just before.
        game[0] = ++c;
        store.preferences.SetText("game", game);
    }
}
BENCHMARK(WriteGame)->Arg(2'000)->Arg(50'000);

void ReadNumber(benchmark::State& state)
{
    Store store;
    store.preferences.SetInt("score", 5);
    for (auto _ : state) benchmark::DoNotOptimize(store.preferences.GetInt("score"));
}
BENCHMARK(ReadNumber);

void OpenStore(benchmark::State& state)
{
    Store store;
    for (int i = 0; i < 500; ++i) store.preferences.SetText("key" + std::to_string(i), std::string(500, 'v'));
    // Opens 500 entries of 500 characters, a quarter of a megabyte of text, while the first store
    // still exists; destroying the new one is timed too.
    for (auto _ : state) Preferences again(store.folder.string());
}
BENCHMARK(OpenStore)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor
