#include "games/tiles/tile_match/model/level_configs.h"

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::tile_match {

std::string LevelConfig::trackingId() const
{
    return Format("{0:D2}-{1:D2}", chapterNumber, position);
}

// Gaps in a chapter get no number, nor does what lies beyond its length.
LevelConfigs::LevelConfigs(const std::vector<LevelConfig>& levels)
{
    std::map<int, std::map<int, std::string>> pathsByChapter;
    for (auto& level : levels) {
        levelConfigsByPath_[level.path] = level;
        if (!level.path.empty()) pathsByChapter[level.chapterNumber][level.position] = level.path;
    }
    for (int chapter = 1; chapter <= Chapter::CHAPTERS_COUNT; ++chapter) {
        int end = int(linearPaths_.size()) + Chapter::levelsCount(chapter);
        for (auto& [position, path] : pathsByChapter[chapter]) linearPaths_.push_back(path);
        Resize(linearPaths_, end);
    }
}

LevelConfigs LevelConfigs::LoadFromBytes(Bytes bytes)
{
    BinaryReader reader(std::move(bytes));
    std::vector<LevelConfig> levels;
    for (int left = reader.ReadInt32(); left > 0; --left) {
        auto& level = levels.emplace_back();
        level.chapterNumber = reader.ReadByte();
        level.position = reader.ReadByte();
        level.path = reader.ReadText();
    }
    return LevelConfigs(levels);
}

Bytes LevelConfigs::ToBytes(const std::vector<LevelConfig>& levels)
{
    BinaryWriter writer;
    writer.WriteInt32(int(levels.size()));
    for (auto& level : levels) {
        writer.WriteByte(level.chapterNumber);
        writer.WriteByte(level.position);
        writer.WriteText(level.path);
    }
    return writer.Finish();
}

const std::string& LevelConfigs::GetLevelPath(int levelNumber) const
{
    if (levelNumber < 1 || levelNumber > int(linearPaths_.size()))
        throw std::out_of_range(Format("Invalid level number: {0}", levelNumber));
    return linearPaths_[levelNumber - 1];
}

int LevelConfigs::GetLevelNumber(const std::string& path) const
{
    int number = 1 + IndexOf(linearPaths_, [&](auto& each) { return each == path; });
    if (number == 0) Log::Error(path + " is not part of linear levels.");
    return number;
}

const LevelConfig* LevelConfigs::GetLevelConfig(const std::string& path) const
{
    auto found = levelConfigsByPath_.find(path);
    return found == levelConfigsByPath_.end() ? nullptr : &found->second;
}

int LevelConfigs::GetChapterNumber(const std::string& path) const
{
    auto* config = GetLevelConfig(path);
    return config ? config->chapterNumber : 0;
}

std::string LevelConfigs::GetTrackingName(const std::string& path) const
{
    auto* config = GetLevelConfig(path);
    return config ? config->trackingId() : "N/A";
}

}  // namespace lumidor::tile_match
