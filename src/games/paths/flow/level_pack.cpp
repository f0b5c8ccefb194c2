/*
 * Names the level files and converts levels to and from bytes. Packs and older lists share one
 * record layout, handled by ReadLevels and WriteLevels, and differ only in the width of the count
 * in front. The two functions have to change together, because a record holds no field names or
 * length of its own.
 */
#include "games/paths/flow/level_pack.h"

#include "games/paths/shared/level_chooser.h"

namespace lumidor::flow {
namespace {

std::vector<FlowLevel> ReadLevels(BinaryReader& reader, int count)
{
    std::vector<FlowLevel> levels;
    for (int i = 0; i < count; ++i) {
        auto& level = levels.emplace_back();
        // Each declarator is finished before the next one starts, so the width is read first, as
        // WriteLevels stores it.
        int width = reader.ReadByte(), height = reader.ReadByte();
        level.nPieces = reader.ReadByte();
        level.difficulty = reader.ReadUInt32();
        level.isAlt = reader.ReadBool();
        level.grid = Grid2D<int>(width, height);
        // The grid needs its size before the cells are read, as the size decides how many bytes
        // belong to this record. The id is not stored and stays 0 here.
        for (auto [cell, x, y] : level.grid) level.grid.Set(x, y, reader.ReadByte());
    }
    return levels;
}

Bytes WriteLevels(BinaryWriter& writer, std::span<const FlowLevel> levels)
{
    for (auto& level : levels) {
        for (int value : {level.width(), level.height(), level.nPieces})
            writer.WriteByte(std::uint8_t(value));
        writer.WriteUInt32(level.difficulty);
        writer.WriteBool(level.isAlt);
        // A byte is enough: the highest cell of a level with 16 pieces is 64 + 15 = 79.
        for (auto [cell, x, y] : level.grid) writer.WriteByte(std::uint8_t(cell));
    }
    return writer.Finish();
}

}  // namespace

std::string LevelSet::PackName(int section) const
{
    return Format("92_FLOW/levels_all{0}_{1}", paths::AltDiffSuffix(altDiffN), section);
}

std::string LevelSet::RangesName(Difficulty difficulty, int curve) const
{
    return Format("92_FLOW/levels{0}_{1}_{2}", paths::AltDiffSuffix(altDiffN),
                  paths::LowerCaseName(difficulty), curve);
}

std::string OldListName(Difficulty difficulty, int curve)
{
    return Format("92_FLOW/levels_{0}_{1}", paths::LowerCaseName(difficulty), curve);
}

std::string OldAltEasyListName(int altEasyN)
{
    return Format("92_FLOW/levels_easy_alt_{0}", altEasyN);
}

std::vector<FlowLevel> ReadPack(BinaryReader reader)
{
    // The count is read while the arguments are evaluated, so the reader already stands at the
    // first record when ReadLevels begins.
    return ReadLevels(reader, reader.ReadUInt16());
}

std::vector<FlowLevel> ReadOldList(BinaryReader reader)
{
    return ReadLevels(reader, reader.ReadInt32());
}

Bytes WritePack(std::span<const FlowLevel> levels)
{
    BinaryWriter writer;
    // The cast would cut off a count above 65535; the whole set of 23191 levels stays below that.
    writer.WriteUInt16(std::uint16_t(levels.size()));
    return WriteLevels(writer, levels);
}

Bytes WriteOldList(std::span<const FlowLevel> levels)
{
    BinaryWriter writer;
    writer.WriteInt32(int(levels.size()));
    return WriteLevels(writer, levels);
}

}  // namespace lumidor::flow
