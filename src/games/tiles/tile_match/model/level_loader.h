// Reads the two level files and builds levels from them.
#pragma once
#include "games/tiles/tile_match/model/level_configs.h"
#include "games/tiles/tile_match/model/level_data.h"
#include "games/tiles/tile_match/model/level_initializer.h"

namespace lumidor::tile_match {

class LevelLoader2 {
public:
    static constexpr const char* binConfigFileFromResourcesPath = "64_TAPMATCH/bin/config";
    // A count, an offset for each level, then the levels one after the other.
    static constexpr const char* binLevelsFileFromResourcesPath = "64_TAPMATCH/bin/levels";
    static Bytes ToBytes(const std::vector<UsefulLevelData>& levels);

    static LevelLoader2& Instance();  // keeps what it has read from play to play

    const LevelConfigs& levelConfigs();  // empty, with an error, when the file can't be read
    const LevelConfig* FindConfig(int levelNumber);
    int GetLevelNumber(const std::string& path) { return levelConfigs().GetLevelNumber(path); }
    std::string GetTrackingName(const std::string& path) { return levelConfigs().GetTrackingName(path); }

    // Null for a number below 1. Throws when the level can't be read.
    std::unique_ptr<Level> LoadLevel(int levelNumber, LevelInitializer& levelInitializer);
    // After an error it has the layout of one of the next levels, or a plain one.
    std::unique_ptr<Level> LoadLevelOrNextBest(int levelNumber, LevelInitializer& levelInitializer);

private:
    bool TryLoadLevelFromResources(int levelNumber);  // and the nine after it
    std::unique_ptr<Level> Build(const UsefulLevelData& data, int levelNumber,
                                 LevelInitializer& levelInitializer);
    const UsefulLevelData& DataOf(int levelNumber);

    std::optional<LevelConfigs> levelConfigs_;
    std::map<int, UsefulLevelData> preloadedLevelData_;
};

}  // namespace lumidor::tile_match
