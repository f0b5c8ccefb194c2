// Makes the two files with the 520 levels, and proves each level on so many deals:
//
//     make_tile_match_levels src/games/tiles/tile_match/levels [DEALS]
//
// The files are the same with every run.
#include <cmath>
#include <cstdio>
#include <set>

#include "foundation/save/file_util.h"
#include "foundation/text/format.h"
#include "games/tiles/tile_match/making/layouts.h"
#include "games/tiles/tile_match/making/player.h"
#include "games/tiles/tile_match/making/proof.h"
#include "games/tiles/tile_match/model/level_loader.h"
#include "games/tiles/tile_match/view/tile_set_view.h"
#include "platform/base/random.h"

namespace lumidor::tile_match {
namespace {

// Three rows apart, of which the tutorial points at the top one.
UsefulLevelData FirstLevel()
{
    UsefulLevelData data{.iconsCount = 3};
    for (int y : {0, 3, 6})
        for (int x : {0, 2, 4}) data.tilesData.push_back({0, x, y, y == 6 ? 1 : 0});
    return data;
}

// Layouts of the same size differ widely in how hard they are, so of many the one is taken that suits best.
std::vector<UsefulTileData> FindLayout(int numTiles, int iconsCount, float hardness, SeededRandom& random)
{
    constexpr int mostTries = 40, fewDeals = 6, manyDeals = 40;
    constexpr float far = 0.2f, closeEnough = 0.04f;
    LevelInitializer dealer(TileSetsView::GetTileSetView(nullptr).tileSet());
    std::vector<UsefulTileData> best;
    float least = 1;
    for (int i = 0; i < mostTries && least > closeEnough; ++i) {
        UsefulLevelData data{.iconsCount = iconsCount, .tilesData = MakeLayout(numTiles, random)};
        auto distance = [&](int deals) { return std::abs(HardnessOf(data, dealer, deals) - hardness); };
        if (!best.empty() && distance(fewDeals) > far) continue;
        if (float found = distance(manyDeals); found < least || best.empty()) {
            least = found;
            best = data.tilesData;
        }
    }
    return best;
}

// Quickly at first, then ever more slowly; and in waves of five levels, of which the last is the hardest.
UsefulLevelData MakeLevel(int number, SeededRandom& random)
{
    if (number == 1) return FirstLevel();
    constexpr double wave[] = {1, 0.78, 0.88, 0.82, 0.93};
    constexpr double hardest = 0.5;
    double progress = std::pow(std::log(number) / std::log(Chapter::totalLevelsCount), 1.15);
    if (number > 10) progress *= wave[number % std::size(wave)];
    int numTiles = triple * int(std::lround(std::lerp(3, 50, progress)));
    int iconsCount = int(std::lround(std::lerp(3, 20, progress)));
    Random::SetRunSeed(number);  // for the deals
    return {.iconsCount = iconsCount,
            .tilesData = FindLayout(numTiles, iconsCount, float(hardest * progress * progress), random)};
}

bool CanBeWon(const UsefulLevelData& data, const LevelConfig& config, int deals)
{
    LevelInitializer dealer(TileSetsView::GetTileSetView(&config).tileSet());
    for (int i = 0; i < deals; ++i) {
        auto level = GetLevelFromUsefulLevelData(data);
        dealer.Initialize(*level);
        if (!WinsInReverseOrder(*level)) return false;
    }
    return true;
}

bool MakeFiles(const std::string& folder, int deals)
{
    SeededRandom random(64);
    std::vector<LevelConfig> configs;
    std::vector<UsefulLevelData> levels;
    std::set<std::vector<UsefulTileData>> layouts;
    for (int chapter = 1; chapter <= Chapter::CHAPTERS_COUNT; ++chapter) {
        for (int position = 1; position <= Chapter::levelsCount(chapter);) {
            auto level = MakeLevel(int(levels.size()) + 1, random);
            if (!layouts.insert(level.tilesData).second) continue;
            configs.push_back({chapter, position, Format("Chapter{0:D2}/Level{1:D2}", chapter, position)});
            levels.push_back(level);
            ++position;
            if (CanBeWon(level, configs.back(), deals)) continue;
            std::printf("A deal of level %zu can't be won\n", levels.size());
            return false;
        }
        std::printf("Chapter %d ends with %zu tiles and %d icons\n", chapter, levels.back().tilesData.size(),
                    levels.back().iconsCount);
        std::fflush(stdout);
    }
    auto fileOf = [&](const char* name) { return Format("{0}/{1}.bytes", folder, name); };
    SaveBytesAsResource(fileOf(LevelLoader2::binConfigFileFromResourcesPath), LevelConfigs::ToBytes(configs));
    SaveBytesAsResource(fileOf(LevelLoader2::binLevelsFileFromResourcesPath), LevelLoader2::ToBytes(levels));
    return true;
}

}  // namespace
}  // namespace lumidor::tile_match

int main(int count, char** arguments)
{
    if (count < 2) return std::puts("make_tile_match_levels FOLDER [DEALS]"), 2;
    return lumidor::tile_match::MakeFiles(arguments[1], count > 2 ? std::atoi(arguments[2]) : 100) ? 0 : 1;
}
