/*
 * Turns ranges into compact bytes and back, with positions and difficulties kept as steps from
 * running sums. The plain layout has one pair of sums for the whole file; the block layout starts
 * new sums in each block, so that one can be unpacked alone. The bytes don't tell which format or
 * number of two-byte positions was used, so reader and writer must be given the same.
 */
#include "gameframework/loaders/level_ranges.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/save/brotli.h"

namespace lumidor {
namespace {

constexpr int fewestRanges = 301;  // fewer would mean that the file is another one

// What is added to a sum that starts at 0, in steps of one or two bytes.
class PositionSteps {
public:
    std::uint16_t Read(BinaryReader& reader, bool isShort)
    {
        // The sum wraps at 65,536, which lets a two-byte step lead backwards: from 500 to 300 the
        // step is 65,336, and adding it gives 300 again.
        return sum_ = std::uint16_t(sum_ + (isShort ? reader.ReadUInt16() : reader.ReadByte()));
    }
    void Write(BinaryWriter& writer, std::uint16_t pos, bool isShort)
    {
        auto step = std::uint16_t(pos - sum_);
        // A backward step wraps to a large number, so in one byte it is usually refused here as
        // well.
        if (!isShort && step > 255)
            throw std::out_of_range("A range starts more than 255 levels after the one before");
        if (isShort)
            writer.WriteUInt16(step);
        else
            writer.WriteByte(std::uint8_t(step));
        sum_ = pos;
    }

private:
    std::uint16_t sum_ = 0;
};

class DifficultySteps {
public:
    float Read(BinaryReader& reader)
    {
        float step = reader.ReadFloatUsingTwoBytes();
        // Remembered for good, because the reader of a block stops reading difficulties after the
        // first negative step.
        ledDown_ |= step < 0;
        return sum_ += step;
    }
    bool HasLedDown() const { return ledDown_; }
    // The next step corrects the rounding error of this one. None is below 0, which would end the list.
    void Write(BinaryWriter& writer, float difficulty)
    {
        Half step(std::max(0.f, difficulty - sum_));
        writer.WriteUInt16(step.bits);
        // Adds the rounded step, not the wanted one, so this sum stays equal to the reader's. A
        // difficulty below the sum is stored as step 0: 1.5 after 2 reads back as 2.
        sum_ += step;
    }

private:
    float sum_ = 0;
    bool ledDown_ = false;
};

// A block can be read without those before it, so its first position is a whole one.
bool IsShortInBlock(int index, int numShortsAtStart)
{
    // With 4 shorts at the start, the positions 0 to 3, 600, 1200 and so on take two bytes.
    return index < numShortsAtStart || (index > 0 && index % RangeBlocks::numPerRangeBucket == 0);
}

}  // namespace

std::vector<Range> ReadRanges(BinaryReader& reader, const RangeFormat& format)
{
    int count = reader.ReadInt32();
    // Checked before the loop, so a negative count from a wrong file ends here too.
    if (count < fewestRanges) throw std::out_of_range("Too few ranges: " + std::to_string(count));
    std::vector<Range> ranges;
    PositionSteps positions;
    DifficultySteps difficulties;
    for (int i = 0; i < count; ++i) {
        Range range;
        range.pos = format.usingDeltasForPos ? positions.Read(reader, i < format.numShortsAtStart)
                                             : reader.ReadUInt16();
        // Just one of the two fields is stored; the other keeps its default of 0.
        if (!format.doingNewWay)
            range.nCandidates = reader.ReadByte();
        else
            range.endDiff = format.usingHalfDeltasForEndDiff ? difficulties.Read(reader) : reader.ReadFloat();
        ranges.push_back(range);
    }
    return ranges;
}

Bytes WriteRanges(std::span<const Range> ranges, const RangeFormat& format)
{
    BinaryWriter writer;
    writer.WriteInt32(int(ranges.size()));
    PositionSteps positions;
    DifficultySteps difficulties;
    for (int i = 0; auto& range : ranges) {
        // `i` advances in this branch alone, the only one that uses it.
        if (format.usingDeltasForPos)
            positions.Write(writer, range.pos, i++ < format.numShortsAtStart);
        else
            writer.WriteUInt16(range.pos);
        if (!format.doingNewWay)
            writer.WriteByte(range.nCandidates);
        else if (format.usingHalfDeltasForEndDiff)
            difficulties.Write(writer, range.endDiff);
        else
            writer.WriteFloat(range.endDiff);
    }
    return writer.Finish();
}

// --- in blocks ----------------------------------------------------------------------------------------

std::vector<Range> RangeBlocks::Read(BinaryReader& reader, int first, int count, int numShortsAtStart)
{
    std::vector<Range> ranges;
    PositionSteps positions;
    DifficultySteps difficulties;
    // The last block may be short: of 1300 ranges, the third block holds 1200 to 1299.
    for (int i = first; i < std::min(first + numPerRangeBucket, count); ++i) {
        Range range;
        range.pos = positions.Read(reader, IsShortInBlock(i, numShortsAtStart));
        // A step down is the last one that is stored.
        if (!difficulties.HasLedDown()) range.endDiff = difficulties.Read(reader);
        // Ranges after the step down still have a stored position, but keep an `endDiff` of 0.
        ranges.push_back(range);
    }
    return ranges;
}

// Their number, where each block ends, and the blocks.
Bytes RangeBlocks::WriteFile(std::span<const Range> ranges, int numShortsAtStart)
{
    // Rounded up, so 1300 ranges make 3 blocks.
    int count = int(ranges.size()), blocks = (count + numPerRangeBucket - 1) / numPerRangeBucket;
    BinaryWriter header, packed;
    header.WriteUInt16(std::uint16_t(count));
    for (int first = 0; first < count; first += numPerRangeBucket) {
        BinaryWriter block;
        PositionSteps positions;
        DifficultySteps difficulties;
        for (int i = first; i < std::min(first + numPerRangeBucket, count); ++i) {
            positions.Write(block, ranges[i].pos, IsShortInBlock(i, numShortsAtStart));
            difficulties.Write(block, ranges[i].endDiff);
        }
        packed.WriteBytes(BrotliPack(block.Finish()));
        // Ends count from the start of the file, header included. With 3 blocks the header takes 8
        // bytes, so a first block of 100 packed bytes ends at 108, where the second starts.
        std::size_t end = std::size_t(2 + 2 * blocks) + packed.Size();
        if (end > 0xFFFF) throw std::length_error("The ranges need more than 65,535 bytes");
        header.WriteUInt16(std::uint16_t(end));
    }
    // Appended last, since the ends of all blocks have to stand before the first one.
    header.WriteBytes(packed.Finish());
    return header.Finish();
}

}  // namespace lumidor
