/*
 * Packs numbers into as few bits as the caller asks for, and takes them apart again. Writing fills
 * a one-byte buffer that goes to the base stream when full; reading refills its buffer the same
 * way. Widths aren't stored, so the reader must ask for the same ones in the same order.
 */
#include "foundation/save/bit_stream.h"

#include <algorithm>

#include "foundation/log/enforce.h"

namespace lumidor {

void BitWriter::WriteBit(bool bit)
{
    AppendBits(bit, 1);
}

void BitWriter::WriteBits(std::int32_t value, int bitCount)
{
    // The limit is computed in 64 bits, because for a bitCount of 32 it is one more than 32 bits
    // can hold.
    Enforce::InRange(value, 0, std::int64_t(1) << bitCount, {}, "WriteBits", 98);
    AppendBits(std::uint32_t(value), bitCount);
}

void BitWriter::WriteBits(std::uint32_t value, int bitCount)
{
    Enforce::LessThan(value, std::int64_t(1) << bitCount, {}, "WriteBits", 106);
    AppendBits(value, bitCount);
}

// Splits the value at byte borders, low bits first. Writing 22 (10110) in 5 bits at bitPosition_ 6
// puts 10 into bits 6 and 7, flushes, and puts the remaining 101 into bits 0 to 2 of the next
// byte.
void BitWriter::AppendBits(std::uint32_t value, int bitCount)
{
    while (bitCount > 0) {
        int taken = std::min(bitCount, 8 - bitPosition_);
        currentByte_ |= std::uint8_t((value & ((1u << taken) - 1)) << bitPosition_);
        bitPosition_ += taken;
        bitCount -= taken;
        value >>= taken;
        if (bitPosition_ == 8) Flush();
    }
}

void BitWriter::Flush()
{
    // Without this, a flush on a byte border would add a zero byte that the reader doesn't expect.
    if (bitPosition_ == 0) return;
    WriteByte(currentByte_);
    currentByte_ = 0;
    bitPosition_ = 0;
}

std::int32_t BitReader::ReadBits(int bitCount)
{
    std::uint32_t value = 0;
    for (int done = 0; done < bitCount;) {
        // A byte is fetched only when another bit is needed, so reading exactly up to the last bit
        // doesn't throw.
        if (bitPosition_ == 8) {
            if (Finished()) throw EndOfStreamError("No more bits to read.");
            currentByte_ = ReadByte();
            bitPosition_ = 0;
        }
        int taken = std::min(bitCount - done, 8 - bitPosition_);
        value |= (std::uint32_t(currentByte_) >> bitPosition_ & ((1u << taken) - 1)) << done;
        bitPosition_ += taken;
        done += taken;
    }
    // With 32 bits the highest one becomes the sign; a cast back to unsigned restores the number.
    return std::int32_t(value);
}

}  // namespace lumidor
