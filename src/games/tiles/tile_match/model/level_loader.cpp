/*
 * Finds a level's layout, builds the level and has it dealt. The list of levels is read once, on
 * first use; layouts come from a second file, in runs of up to ten, each replacing the run before.
 * LoadLevel passes errors on, while LoadLevelOrNextBest goes on to the following layouts and in
 * the end to a built-in one. Both finish in Build.
 */
#include "games/tiles/tile_match/model/level_loader.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/base/report.h"
#include "platform/store/resources.h"

namespace lumidor::tile_match {
namespace {

constexpr int levelsToPreload = 10, layoutsToTry = 3;

Bytes LoadFile(const char* name)
{
    auto bytes = Resources::Load(name);
    if (!bytes) throw std::runtime_error(Format("No file {0}", name));
    return *std::move(bytes);
}

// 54 tiles in three layers.
UsefulLevelData PlainPyramid()
{
    constexpr Vec2i sizes[] = {{6, 5}, {5, 4}, {2, 2}};
    UsefulLevelData data{.iconsCount = 8};
    for (int layer = 0; layer < int(std::size(sizes)); ++layer) {
        auto [columns, rows] = sizes[layer];
        // The difference in tiles, used as fine cells, comes to half a tile for each tile less and
        // so centres the layer: 5 by 4 on 6 by 5 starts at 1, 1.
        Vec2i corner = sizes[0] - sizes[layer];
        for (int i = 0; i < columns * rows; ++i)
            data.tilesData.push_back(
                {layer, corner.x + i % columns * TILE_SIZE, corner.y + i / columns * TILE_SIZE});
    }
    return data;
}

}  // namespace

Bytes LevelLoader2::ToBytes(const std::vector<UsefulLevelData>& levels)
{
    BinaryWriter file, records;
    file.WriteInt32(int(levels.size()));
    for (auto& level : levels) {
        // Offsets count from the end of this table. A first level of 54 tiles without forced icons
        // takes 2 + 108 bytes, so the second one starts at 110.
        file.WriteInt32(int(records.Size()));
        level.Write(records);
    }
    file.WriteBytes(records.Finish());
    return file.Finish();
}

LevelLoader2& LevelLoader2::Instance()
{
    static LevelLoader2 loader;
    return loader;
}

const LevelConfigs& LevelLoader2::levelConfigs()
{
    if (!levelConfigs_) {
        // The empty list goes in first: if reading fails it stays, and later calls don't read
        // again.
        levelConfigs_.emplace();
        bool wasRead = Guarded("Reading the list of levels", [this] {
            levelConfigs_ = LevelConfigs::LoadFromBytes(LoadFile(binConfigFileFromResourcesPath));
        });
        if (!wasRead) Log::Error("No Levels.json");
    }
    return *levelConfigs_;
}

const LevelConfig* LevelLoader2::FindConfig(int levelNumber)
{
    auto& configs = levelConfigs();
    const LevelConfig* config = nullptr;
    Guarded("Finding a level", [&] { config = configs.GetLevelConfig(configs.GetLevelPath(levelNumber)); });
    return config;
}

bool LevelLoader2::TryLoadLevelFromResources(int levelNumber)
{
    preloadedLevelData_.clear();
    BinaryReader reader(LoadFile(binLevelsFileFromResourcesPath));
    int count = reader.ReadInt32();
    std::uint32_t offset = 0;
    // Runs through the whole table even after a match, since the records begin right behind it.
    for (int number = 1; number <= count; ++number)
        if (auto each = reader.ReadUInt32(); number == levelNumber) offset = each;
    if (levelNumber < 1 || levelNumber > count) return false;
    reader.ReadBytes(offset);
    // Records lie in order without gaps, so asking for level 5 of 8 reads 5 to 8 in one go.
    for (int number = levelNumber; number <= count && number < levelNumber + levelsToPreload; ++number)
        preloadedLevelData_.emplace(number, UsefulLevelData::LoadFromBytes(reader));
    return true;
}

const UsefulLevelData& LevelLoader2::DataOf(int levelNumber)
{
    if (!preloadedLevelData_.contains(levelNumber) && !TryLoadLevelFromResources(levelNumber))
        throw std::out_of_range(Format("Invalid level number: {0}", levelNumber));
    // The reference is good until a level outside the cache is asked for, which clears it.
    return preloadedLevelData_.at(levelNumber);
}

std::unique_ptr<Level> LevelLoader2::Build(const UsefulLevelData& data, int levelNumber,
                                           LevelInitializer& levelInitializer)
{
    auto level = GetLevelFromUsefulLevelData(data);
    level->number = levelNumber;
    if (auto* config = FindConfig(levelNumber)) level->path = config->path;
    levelInitializer.Initialize(*level);
    return level;
}

std::unique_ptr<Level> LevelLoader2::LoadLevel(int levelNumber, LevelInitializer& levelInitializer)
{
    if (levelNumber < 1) return nullptr;
    return Build(DataOf(levelNumber), levelNumber, levelInitializer);
}

std::unique_ptr<Level> LevelLoader2::LoadLevelOrNextBest(int levelNumber, LevelInitializer& levelInitializer)
{
    std::unique_ptr<Level> level;
    // The level keeps the number that was asked for even when it gets a later one's layout, so its
    // path and progress still fit the player's place.
    for (int i = 0; i < layoutsToTry && !level; ++i)
        Guarded("Loading a level",
                [&] { level = Build(DataOf(levelNumber + i), levelNumber, levelInitializer); });
    return level ? std::move(level) : Build(PlainPyramid(), levelNumber, levelInitializer);
}

}  // namespace lumidor::tile_match
