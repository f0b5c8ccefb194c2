// The list of levels: 13 chapters of growing length, numbered through from 1.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "foundation/save/binary_stream.h"

namespace lumidor::tile_match {

namespace Chapter {

constexpr int CHAPTERS_COUNT = 13;

constexpr int levelsCount(int number)
{
    return std::min(100, 5 * number + 5);
}

constexpr int totalLevelsCount = [] {
    int total = 0;
    for (int number = 1; number <= CHAPTERS_COUNT; ++number) total += levelsCount(number);
    return total;
}();

}  // namespace Chapter

struct LevelConfig {
    int chapterNumber = 0, position = 0;  // both from 1
    std::string path;                     // empty for a placeholder

    std::string trackingId() const;  // "03-07"
};

class LevelConfigs {
public:
    LevelConfigs() = default;
    explicit LevelConfigs(const std::vector<LevelConfig>& levels);

    // The file: a count, then for each level a byte for the chapter, one for the position, and the path.
    static LevelConfigs LoadFromBytes(Bytes bytes);  // throws when it is damaged
    static Bytes ToBytes(const std::vector<LevelConfig>& levels);

    const std::string& GetLevelPath(int levelNumber) const;  // throws when there is no such level
    int GetLevelNumber(const std::string& path) const;       // 0, with an error, for an unknown one
    const LevelConfig* GetLevelConfig(const std::string& path) const;
    int GetChapterNumber(const std::string& path) const;
    std::string GetTrackingName(const std::string& path) const;

private:
    LevelConfig& FindOrInitialize(int chapterNumber, int position);  // fills gaps with placeholders
    void NumberLevels();

    std::map<int, std::vector<LevelConfig>> levelConfigsByChapter_;
    std::map<std::string, LevelConfig> levelConfigsByPath_;
    std::vector<LevelConfig> linearLevelConfigs_;
    std::map<std::string, int> levelNumbersByPath_;
};

}  // namespace lumidor::tile_match
