/*
 * Holds the levels by chapter and position, by path, and as one run numbered from 1. The
 * constructor fills the first two and then derives the run from them, after which the lookups only
 * read. ToBytes and LoadFromBytes mirror each other field for field and must change together.
 */
#include "games/tiles/tile_match/model/level_configs.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::tile_match {

std::string LevelConfig::trackingId() const
{
    return Format("{0:D2}-{1:D2}", chapterNumber, position);
}

LevelConfigs::LevelConfigs(const std::vector<LevelConfig>& levels)
{
    for (auto& level : levels) {
        FindOrInitialize(level.chapterNumber, level.position).path = level.path;
        levelConfigsByPath_[level.path] = level;
    }
    NumberLevels();
}

LevelConfig& LevelConfigs::FindOrInitialize(int chapterNumber, int position)
{
    // Position 3 in an empty chapter adds placeholders 1 to 3 and returns the third; position 0
    // throws from at(). The reference holds only until the chapter grows again.
    auto& configs = levelConfigsByChapter_[chapterNumber];
    while (int(configs.size()) < position) configs.push_back({chapterNumber, int(configs.size()) + 1});
    return configs.at(position - 1);
}

// Placeholders get no number, nor does what lies beyond a chapter's length.
void LevelConfigs::NumberLevels()
{
    for (int chapter = 1; chapter <= Chapter::CHAPTERS_COUNT; ++chapter) {
        for (int room = Chapter::levelsCount(chapter); auto& config : levelConfigsByChapter_[chapter]) {
            // The placeholder test comes first, so a placeholder uses up no room. Chapter 1 has
            // room for 10: with a gap at position 4, position 5 becomes level 4 and position 11
            // still becomes level 10.
            if (config.path.empty() || room-- <= 0) continue;
            linearLevelConfigs_.push_back(config);
            levelNumbersByPath_[config.path] = int(linearLevelConfigs_.size());
        }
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
    if (levelNumber < 1 || levelNumber > int(linearLevelConfigs_.size()))
        throw std::out_of_range(Format("Invalid level number: {0}", levelNumber));
    return linearLevelConfigs_[levelNumber - 1].path;
}

int LevelConfigs::GetLevelNumber(const std::string& path) const
{
    // A level beyond its chapter's length has no number either, though GetLevelConfig finds it.
    if (auto found = levelNumbersByPath_.find(path); found != levelNumbersByPath_.end()) return found->second;
    Log::Error(path + " is not part of linear levels.");
    return 0;
}

const LevelConfig* LevelConfigs::GetLevelConfig(const std::string& path) const
{
    auto found = levelConfigsByPath_.find(path);
    // The pointer leads into this object's map and must not outlive it.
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
