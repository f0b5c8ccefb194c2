/*
 * Checks levels and reads or writes them as binary records. A level is a flat list of values, four
 * to a bottle, with 0 for an empty slot. Reading ends with HasSoundVals(), so a damaged record
 * throws instead of reaching the board.
 */
#include "games/sorting/water_sort/level.h"

#include <algorithm>

#include "foundation/save/require.h"

namespace lumidor::water_sort {
namespace {

// The bottles whose four slots are alike: all empty, or all of one colour.
int CountUniform(const Bytes& vals, bool empty)
{
    int count = 0;
    // Steps a whole bottle at a time, so the number of values must be a multiple of four.
    for (auto top = vals.begin(); top != vals.end(); top += numSegments)
        count += (*top == 0) == empty && std::count(top, top + numSegments, *top) == numSegments;
    return count;
}

}  // namespace

int WaterSortLevel::NumEmpty() const
{
    return CountUniform(vals, true);
}

bool WaterSortLevel::AnyBottleFull() const
{
    return CountUniform(vals, false) > 0;
}

bool WaterSortLevel::HasSoundVals() const
{
    std::array<int, sorting::Pile::maxColors + 1> counts{};
    for (auto value : vals) {
        if (value >= counts.size()) return false;
        ++counts[value];
    }
    auto isWhole = [](int count) { return count == 0 || count == numSegments; };
    // The division is tested first because NumEmpty() relies on it. Comparing the zeros with the
    // empty bottles rules out half-filled ones: 8 zeros need two empty bottles.
    return vals.size() % numSegments == 0 && N() >= 3 && N() <= mostBottles &&
           counts[0] == NumEmpty() * numSegments && std::all_of(counts.begin() + 1, counts.end(), isWhole);
}

WaterSortLevel WaterSortLevel::Read(BinaryReader& reader)
{
    WaterSortLevel level;
    level.vals = reader.ReadBytes(reader.ReadByte() * numSegments);
    level.difficulty = reader.ReadFloat();
    level.percentSolvable = reader.ReadHalf();
    level.solutionMinDepth = reader.ReadInt16();
    level.bestFirstMoveFrom = reader.ReadByte();
    level.bestFirstMoveTo = reader.ReadByte();
    Require(level.HasSoundVals(), "Impossible level");
    return level;
}

void WaterSortLevel::Write(BinaryWriter& writer) const
{
    // Order and widths must match Read(), which takes the half float from the same 16 bits.
    writer.WriteByte(std::uint8_t(N()));
    writer.WriteBytes(vals);
    writer.WriteFloat(difficulty);
    writer.WriteUInt16(percentSolvable.bits);
    writer.WriteInt16(std::int16_t(solutionMinDepth));
    writer.WriteByte(std::uint8_t(bestFirstMoveFrom));
    writer.WriteByte(std::uint8_t(bestFirstMoveTo));
}

}  // namespace lumidor::water_sort
