// Binary streams in memory: little-endian numbers, texts with their length in front.
//
// Each width has a name of its own, so that a changed variable type never changes a saved format.
#pragma once
#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "foundation/save/half.h"

namespace lumidor {

using Bytes = std::vector<std::uint8_t>;
// Append and Take copy a number's memory as it is, so the format is little-endian only because the
// processor is. On any other processor the build stops here.
static_assert(std::endian::native == std::endian::little);

class BinaryWriter {
public:
    void WriteBool(bool value) { WriteByte(value); }
    void WriteByte(std::uint8_t value) { data_.push_back(value); }
    void WriteSByte(std::int8_t value) { WriteByte(std::uint8_t(value)); }
    void WriteInt16(std::int16_t value) { Append(value); }
    void WriteUInt16(std::uint16_t value) { Append(value); }
    void WriteInt32(std::int32_t value) { Append(value); }
    void WriteUInt32(std::uint32_t value) { Append(value); }
    void WriteInt64(std::int64_t value) { Append(value); }
    void WriteUInt64(std::uint64_t value) { Append(value); }
    void WriteFloat(float value) { Append(value); }
    void WriteDouble(double value) { Append(value); }
    // Half the size of WriteFloat, but it loses precision, and 65520 or more becomes infinity.
    // Read it back with ReadFloatUsingTwoBytes or ReadHalf.
    void WriteUsingTwoBytes(float value) { Append(Half(value).bits); }
    void WriteChar(char32_t value);  // 1 to 4 bytes, as UTF-8
    void WriteText(std::string_view value);
    void WriteBytes(std::span<const std::uint8_t> bytes);

    std::size_t Size() const { return data_.size(); }
    // Returns what was written and starts again.
    Bytes Finish() { return std::exchange(data_, {}); }

private:
    // Copies the number's memory, lowest byte first: 258 as a 16-bit number becomes the bytes 2,
    // 1. The size comes from T, so each caller must pass exactly the type its name promises.
    template<class T>
    void Append(T value)
    {
        std::uint8_t bytes[sizeof value];
        std::memcpy(bytes, &value, sizeof value);
        WriteBytes(bytes);
    }

    Bytes data_;
};

struct EndOfStreamError : std::runtime_error {
    using runtime_error::runtime_error;
};

// Every read is checked and throws EndOfStreamError where the bytes end.
class BinaryReader {
public:
    explicit BinaryReader(Bytes data) : data_(std::move(data)) {}

    // Any byte but 0 counts as true, not only the 1 that WriteBool writes.
    bool ReadBool() { return ReadByte() != 0; }
    std::uint8_t ReadByte() { return Take<std::uint8_t>(); }
    std::int8_t ReadSByte() { return Take<std::int8_t>(); }
    std::int16_t ReadInt16() { return Take<std::int16_t>(); }
    std::uint16_t ReadUInt16() { return Take<std::uint16_t>(); }
    std::int32_t ReadInt32() { return Take<std::int32_t>(); }
    std::uint32_t ReadUInt32() { return Take<std::uint32_t>(); }
    std::int64_t ReadInt64() { return Take<std::int64_t>(); }
    std::uint64_t ReadUInt64() { return Take<std::uint64_t>(); }
    float ReadFloat() { return Take<float>(); }
    float ReadSingle() { return ReadFloat(); }
    double ReadDouble() { return Take<double>(); }
    Half ReadHalf() { return Half::FromBits(ReadUInt16()); }
    float ReadFloatUsingTwoBytes() { return ReadHalf(); }
    char32_t ReadChar();
    std::string ReadText();
    Bytes ReadBytes(std::size_t count);

    bool Finished() const { return position_ == data_.size(); }
    // Can't wrap below zero: position_ never passes the size, because Advance checks before it
    // moves.
    std::size_t BytesLeft() const { return data_.size() - position_; }

private:
    template<class T>
    T Take()
    {
        T value;
        // Copied rather than read through a cast pointer, because a number may start at any
        // offset, even one that its type's alignment forbids.
        std::memcpy(&value, Advance(sizeof value), sizeof value);
        return value;
    }
    // Steps over the bytes and returns where they begin: at position 4, a count of 2 moves to 6
    // and returns the address of byte 4. When it throws, the position is unchanged.
    const std::uint8_t* Advance(std::size_t count)
    {
        // Compares with what is left, since position_ + count could overflow for a huge count.
        if (count > BytesLeft()) throw EndOfStreamError("Unable to read beyond the end of the stream.");
        position_ += count;
        return data_.data() + position_ - count;
    }

    Bytes data_;
    std::size_t position_ = 0;
};

}  // namespace lumidor
