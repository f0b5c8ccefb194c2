#include "games/numbers/number_sums/level.h"

#include <stdexcept>

#include "foundation/hashes.h"
#include "foundation/seeded_random.h"

namespace lumidor::number_sums {
namespace {

constexpr int sideBits = 4, seedBits = 23, stateBits = 2, strategyBits = 11;

NumberSumsLevel ReadLevel(BitReader& reader)
{
    int rows = reader.ReadBits(sideBits), columns = reader.ReadBits(sideBits);
    if (rows != columns || rows < minSide || rows > maxSide) throw std::runtime_error("Bad size of a level");
    auto level = NumberSumsLevel::GetRandomPuzzle(rows, columns, 1, 9, reader.ReadBits(seedBits));
    for (int r = 0; r < rows; ++r)
        for (int c = 0; c < columns; ++c) level.solution[r][c] = State(reader.ReadBits(stateBits));
    level.strategies = reader.ReadBits(strategyBits);
    reader.Flush();
    for (float* part : {&level.difficulty, &level.diffPart1, &level.diffPart2, &level.diffPart3})
        *part = reader.ReadFloat();
    level.removeSteps = reader.ReadInt32();
    level.removeBeg = reader.ReadInt32();
    return level;
}

void WriteLevel(BitWriter& writer, const NumberSumsLevel& level)
{
    writer.WriteBits(level.n_rows, sideBits);
    writer.WriteBits(level.n_cols, sideBits);
    writer.WriteBits(level.seed, seedBits);
    for (int r = 0; r < level.n_rows; ++r)
        for (int c = 0; c < level.n_cols; ++c) writer.WriteBits(int(level.solution[r][c]), stateBits);
    writer.WriteBits(level.strategies, strategyBits);
    writer.Flush();
    for (float part : {level.difficulty, level.diffPart1, level.diffPart2, level.diffPart3})
        writer.WriteFloat(part);
    writer.WriteInt32(level.removeSteps);
    writer.WriteInt32(level.removeBeg);
}

}  // namespace

NumberSumsLevel NumberSumsLevel::GetRandomPuzzle(int n_rows, int n_cols, int lower_bound, int upper_bound,
                                                 int seed)
{
    NumberSumsLevel level{.n_rows = n_rows, .n_cols = n_cols, .seed = seed};
    SeededRandom random(seed);
    for (int r = 0; r < n_rows; ++r)
        for (int c = 0; c < n_cols; ++c)
            level.grid[r][c] = std::uint8_t(random.Next(lower_bound, upper_bound + 1));
    for (int r = 0; r < n_rows; ++r) {
        for (int c = 0; c < n_cols; ++c) {
            if (random.Next(2) != 1) continue;
            level.row_targets[r] += level.grid[r][c];
            level.col_targets[c] += level.grid[r][c];
        }
    }
    return level;
}

std::int64_t NumberSumsLevel::Hash() const
{
    Hash64Gen generator;
    generator.Add(n_rows);
    generator.Add(n_cols);
    for (int r = 0; r < n_rows; ++r)
        for (int c = 0; c < n_cols; ++c) generator.Add(int(grid[r][c]));
    for (int r = 0; r < n_rows; ++r) generator.Add(int(row_targets[r]));
    for (int c = 0; c < n_cols; ++c) generator.Add(int(col_targets[c]));
    return generator.hash;
}

std::string PackName(int pack)
{
    return "111_NUMBERSUMS/levels_all_" + std::to_string(pack);
}

std::vector<NumberSumsLevel> ReadPack(BitReader& reader, int pack)
{
    std::vector<NumberSumsLevel> levels(reader.ReadUInt16());
    for (int id = pack * levelsPerPack; auto& level : levels) {
        level = ReadLevel(reader);
        level.LevelID = id++;
    }
    return levels;
}

Bytes WritePack(std::span<const NumberSumsLevel> levels)
{
    BitWriter writer;
    writer.WriteUInt16(std::uint16_t(levels.size()));
    for (auto& level : levels) WriteLevel(writer, level);
    return writer.Finish();
}

}  // namespace lumidor::number_sums
