/*
 * Makes levels from seeds and converts them to and from their stored forms. GetRandomPuzzle
 * rebuilds digits and targets from a size and a seed, which is why the compacted form can stop
 * after the seed. ReadLevel and WriteLevel add the solution and the rating around that core, and
 * ReadPack and WritePack handle whole packs. Readers and writers must agree field by field, as the
 * stream carries no markers between the fields.
 */
#include "games/numbers/number_sums/level.h"

#include <algorithm>
#include <chrono>
#include <numeric>
#include <stdexcept>

#include "foundation/hashes.h"
#include "foundation/log/enforce.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/seeded_random.h"

namespace lumidor::number_sums {
namespace {

// Each width fits the largest value it must hold: side 8 needs four bits, and a target is at most
// 8 * 9 = 72. Seeds have to stay below 1 << 23 = 8388608.
constexpr int sideBits = 4, seedBits = 23, stateBits = 2, digitBits = 4, targetBits = 8;
// Fifteen full packs hold 18750 of the 19992 levels, which leaves 1242 for the last one, so this
// bound lets it pass.
constexpr int shortestPack = 1234;

// Digits, row targets and column targets, in the order in which they are stored and hashed.
void ForEachNumber(auto& level, auto visit)
{
    // Load, Save and Hash share this walk, so they can't disagree about the order. Changing it
    // changes the hashes and the full stored form.
    for (int r = 0; r < level.n_rows; ++r)
        for (int c = 0; c < level.n_cols; ++c) visit(level.grid[r][c], digitBits);
    for (int r = 0; r < level.n_rows; ++r) visit(level.row_targets[r], targetBits);
    for (int c = 0; c < level.n_cols; ++c) visit(level.col_targets[c], targetBits);
}

void WriteLevel(BitWriter& writer, const NumberSumsLevel& level)
{
    level.Save(writer, true);
    for (int r = 0; r < level.n_rows; ++r)
        for (int c = 0; c < level.n_cols; ++c) writer.WriteBits(int(level.solution[r][c]), stateBits);
    writer.WriteBits(level.strategies, strategyBits);
    // ReadLevel flushes at the same point, between the packed bits and the floats. Both sides must
    // do it or neither.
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
    if (seed == -1) seed = int(std::chrono::system_clock::now().time_since_epoch().count());
    NumberSumsLevel level{.n_rows = n_rows, .n_cols = n_cols, .seed = seed};
    SeededRandom random(seed);
    // Both bounds are included, hence the + 1: Load passes 1 and 9 to get the digits 1 to 9.
    for (int r = 0; r < n_rows; ++r)
        for (int c = 0; c < n_cols; ++c)
            level.grid[r][c] = std::uint8_t(random.Next(lower_bound, upper_bound + 1));
    for (int r = 0; r < n_rows; ++r) {
        for (int c = 0; c < n_cols; ++c) {
            // Uses up one draw for each digit, picked or not. A picked digit counts in its row and
            // its column, so both sets of targets have the same total. The picks aren't recorded:
            // `solution` stays at OUT here.
            if (random.Next(2) != 1) continue;
            level.row_targets[r] += level.grid[r][c];
            level.col_targets[c] += level.grid[r][c];
        }
    }
    return level;
}

std::int64_t NumberSumsLevel::Hash() const
{
    // Seed, id and solution are left out, so levels that are equal by Equals also have equal
    // hashes.
    Hash64Gen generator;
    generator.Add(n_rows);
    generator.Add(n_cols);
    ForEachNumber(*this, [&generator](int number, int) { generator.Add(number); });
    return generator.hash;
}

bool NumberSumsLevel::Equals(const NumberSumsLevel& other) const
{
    // Compares the full arrays, even beyond the level's size. That works because unused cells keep
    // their initial zero.
    auto areSame = [](auto& a, auto& b) { return std::ranges::equal(a, b); };
    return n_rows == other.n_rows && n_cols == other.n_cols && areSame(row_targets, other.row_targets) &&
           areSame(col_targets, other.col_targets) && std::ranges::equal(grid, other.grid, areSame);
}

int NumberSumsLevel::NMissing() const
{
    int count = 0;
    // A level read without extra information has OUT everywhere, so a 5x5 one gives 25.
    for (int r = 0; r < n_rows; ++r) count += int(std::count(solution[r], solution[r] + n_cols, State::OUT));
    return count;
}

double NumberSumsLevel::AvValue() const
{
    int sum = 0;
    for (int r = 0; r < n_rows; ++r) sum = std::accumulate(grid[r], grid[r] + n_cols, sum);
    return double(sum) / (n_rows * n_cols);
}

// --- stored forms -----------------------------------------------------------------------------------

NumberSumsLevel NumberSumsLevel::Load(BitReader& reader, bool compactedForm)
{
    int rows = reader.ReadBits(sideBits), columns = reader.ReadBits(sideBits);
    // Four bits can hold sides up to 15, but the arrays have room for 8. The loops that follow
    // rely on this check.
    if (rows != columns || rows < minSide || rows > maxSide) throw std::runtime_error("Bad size of a level");
    int seed = reader.ReadBits(seedBits);
    if (compactedForm) return GetRandomPuzzle(rows, columns, 1, 9, seed);
    NumberSumsLevel level{.n_rows = rows, .n_cols = columns, .seed = seed};
    ForEachNumber(
        level, [&reader](std::uint8_t& number, int bits) { number = std::uint8_t(reader.ReadBits(bits)); });
    return level;
}

void NumberSumsLevel::Save(BitWriter& writer, bool compactedForm) const
{
    writer.WriteBits(n_rows, sideBits);
    writer.WriteBits(n_cols, sideBits);
    writer.WriteBits(seed, seedBits);
    if (!compactedForm)
        ForEachNumber(*this, [&writer](int number, int bits) { writer.WriteBits(number, bits); });
}

NumberSumsLevel ReadLevel(BitReader& reader, bool hasExtraInfo, bool compactedForm)
{
    auto level = NumberSumsLevel::Load(reader, compactedForm);
    if (!hasExtraInfo) return level;
    for (int r = 0; r < level.n_rows; ++r)
        for (int c = 0; c < level.n_cols; ++c) level.solution[r][c] = State(reader.ReadBits(stateBits));
    level.strategies = reader.ReadBits(strategyBits);
    // Matches the flush in WriteLevel, before the first float.
    reader.Flush();
    for (float* part : {&level.difficulty, &level.diffPart1, &level.diffPart2, &level.diffPart3})
        *part = reader.ReadFloat();
    level.removeSteps = reader.ReadInt32();
    level.removeBeg = reader.ReadInt32();
    return level;
}

std::vector<NumberSumsLevel> LoadLevels(std::string_view filename, bool hasExtraInfo, bool compactedForm)
{
    BitReader reader = LoadFromBrotliFileToBitReader(filename);
    std::vector<NumberSumsLevel> levels;
    // The count has 32 bits here but 16 in a pack. LevelID isn't set and stays 0.
    for (int left = reader.ReadInt32(); left > 0; --left)
        levels.push_back(ReadLevel(reader, hasExtraInfo, compactedForm));
    return levels;
}

std::string PackName(int pack)
{
    return "111_NUMBERSUMS/levels_all_" + std::to_string(pack);
}

std::vector<NumberSumsLevel> ReadPack(BitReader& reader, int pack)
{
    std::vector<NumberSumsLevel> levels(reader.ReadUInt16());
    Enforce::InRange(int(levels.size()), shortestPack, levelsPerPack + 1);
    // Ids aren't stored but follow from the position: pack 3 starts with id 3750. The order within
    // a pack therefore matters to whoever writes it.
    for (int id = pack * levelsPerPack; auto& level : levels) {
        level = ReadLevel(reader, true, true);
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
