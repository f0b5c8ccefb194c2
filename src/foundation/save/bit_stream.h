// Bit streams: numbers of any width, mixed with whole values. Bits fill each byte from its lowest.
//
// Whole values bypass the bit buffer: written while a byte is partly filled, they land before that byte. So
// flush between a run of bits and the whole values behind it, when writing and when reading.
#pragma once
#include <cstdint>

#include "foundation/save/binary_stream.h"

namespace lumidor {

class BitWriter : public BinaryWriter {
public:
    void WriteBit(bool bit);
    // A value that doesn't fit is reported, and its low bits are written.
    void WriteBits(std::int32_t value, int bitCount);
    void WriteBits(std::uint32_t value, int bitCount);
    // Writes the byte that is partly filled, if there is one.
    void Flush();
    Bytes Finish()
    {
        Flush();
        return BinaryWriter::Finish();
    }

private:
    void AppendBits(std::uint32_t value, int bitCount);

    std::uint8_t currentByte_ = 0;
    int bitPosition_ = 0;  // bits already in it
};

class BitReader : public BinaryReader {
public:
    using BinaryReader::BinaryReader;

    bool ReadBit() { return ReadBits(1) != 0; }
    std::int32_t ReadBits(int bitCount);
    // Drops the rest of a partly read byte.
    void Flush() { bitPosition_ = 8; }

private:
    std::uint8_t currentByte_ = 0;
    int bitPosition_ = 8;  // the next bit in it
};

}  // namespace lumidor
