/*
 * Turns levels into packed bits and back, and names the resources that hold them. WriteLevel and
 * ReadLevel mirror each other field by field, so a change to one needs the same change in the
 * other. A pack doesn't record which of the two formats it has: the caller must pass the flag that
 * fits, as LevelSet::NewFormat gives it for its own PackName.
 */
#include "games/paths/fill/level_pack.h"

#include <fstream>

#include "foundation/save/brotli.h"
#include "games/paths/shared/level_chooser.h"

namespace lumidor::fill {
namespace {

// The largest values that fit are 15 for a size or coordinate, 63 for turns and 4,194,303 for
// visited states.
constexpr int sizeBits = 4, moveBits = 2, numZigsBits = 6, numVisitedBits = 22;
// A stored move is an index into this list, so another order would change the solutions in
// existing packs.
const Path moves = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

void WriteLevel(BitWriter& writer, const FillLevel& level, bool newFormatWithNoSolution)
{
    for (int value : {level.width, level.height, level.startSq.x, level.startSq.y})
        writer.WriteBits(value, sizeBits);
    for (auto [cell, x, y] : level) writer.WriteBit(cell == CellState::Missing);
    if (newFormatWithNoSolution) {
        writer.WriteBits(level.NumZigs(), numZigsBits);
        writer.WriteBits(level.numVisited, numVisitedBits);
    } else {
        // The start is already stored, so only the steps follow: 22 cells take 21 moves, or 42
        // bits. The reader works out that number from the holes, so a solution must cover each
        // present cell once.
        for (int i = 1; i < std::ssize(level.solution); ++i)
            writer.WriteBits(paths::IndexIn(moves, level.solution[i] - level.solution[i - 1]), moveBits);
    }
    writer.Flush();
    writer.WriteFloat(level.difficulty);
    writer.WriteFloat(level.solutionProb);
    if (!newFormatWithNoSolution) writer.WriteUInt32(level.numVisited);
}

}  // namespace

std::string LevelSet::AltDiffSuffixForAllLevels() const
{
    // Alternative 2 shares the packs of 1, while RangesName lets 3 share the ranges of 1.
    return paths::AltDiffSuffix(altDiffN == 2 ? 1 : altDiffN);
}

std::string LevelSet::PackName(int section) const
{
    return Format("108_FILL/levels_all{0}_{1}", AltDiffSuffixForAllLevels(), section);
}

std::string LevelSet::RangesName(Difficulty difficulty, int curve) const
{
    return Format("108_FILL/levels{0}_{1}_{2}", paths::AltDiffSuffix(altDiffN == 3 ? 1 : altDiffN),
                  paths::LowerCaseName(difficulty), curve);
}

FillLevel ReadLevel(BitReader& reader, bool hasExtraInfo, bool newFormatWithNoSolution)
{
    int width = reader.ReadBits(sizeBits), height = reader.ReadBits(sizeBits);
    FillLevel level(width, height);
    level.startSq = {reader.ReadBits(sizeBits), reader.ReadBits(sizeBits)};
    for (auto [cell, x, y] : level)
        if (reader.ReadBit()) level.Set(x, y, CellState::Missing);
    if (!hasExtraInfo) return level;

    if (newFormatWithNoSolution) {
        level.SetNumZigs(reader.ReadBits(numZigsBits));
        level.numVisited = reader.ReadBits(numVisitedBits);
    } else {
        // NumEmpty keeps its first result, so it may be asked for only after the holes are set.
        level.solution.reserve(level.NumEmpty());
        level.solution.push_back(level.startSq);
        for (int i = 1; i < level.NumEmpty(); ++i)
            level.solution.push_back(level.solution.back() + moves[reader.ReadBits(moveBits)]);
    }
    reader.Flush();
    level.difficulty = reader.ReadFloat();
    level.solutionProb = reader.ReadFloat();
    if (!newFormatWithNoSolution) level.numVisited = reader.ReadUInt32();
    return level;
}

std::vector<FillLevel> ReadPack(BitReader& reader, bool newFormatWithNoSolution)
{
    std::vector<FillLevel> levels(reader.ReadUInt16());
    for (auto& level : levels) level = ReadLevel(reader, true, newFormatWithNoSolution);
    return levels;
}

std::vector<FillLevel> LoadLevels(const std::string& filename, bool hasExtraInfo, bool countIs16Bit)
{
    std::ifstream file(filename, std::ios::binary);
    BitReader reader(BrotliUnpack(Bytes(std::istreambuf_iterator<char>(file), {})));
    std::vector<FillLevel> levels;
    for (int left = countIs16Bit ? reader.ReadUInt16() : reader.ReadInt32(); left > 0; --left) {
        levels.push_back(ReadLevel(reader, hasExtraInfo, false));
        // Without extra info ReadLevel returns right after the hole bits, possibly inside a byte,
        // so the flush before the next record has to happen here.
        reader.Flush();
    }
    return levels;
}

Bytes WritePack(std::span<const FillLevel> levels, bool newFormatWithNoSolution)
{
    BitWriter writer;
    // The count has 16 bits, so one pack takes at most 65,535 levels.
    writer.WriteUInt16(std::uint16_t(levels.size()));
    for (auto& level : levels) WriteLevel(writer, level, newFormatWithNoSolution);
    return writer.Finish();
}

}  // namespace lumidor::fill
