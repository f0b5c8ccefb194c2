// Bit-packed records as Base64 text. Most games keep a game in progress in one.
//
//     Base64Writer writer;                       Base64Reader reader(text);
//     writer.Add(level, 16);                     int level = reader.ReadInt(16);
//     writer.AddSigned(score, 20);               int score = reader.ReadSignedInt(20);
//     std::string text = writer.OutputToString();
//
// Six bits a character, lowest first. The text holds no names and no length: read the same fields in the same
// order with the same widths.
#pragma once
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <type_traits>

#include "foundation/log/enforce.h"
#include "foundation/text/string_reader.h"
#include "foundation/time/timers.h"
#include "foundation/vec4.h"
#include "platform/base/math.h"

namespace lumidor {

class Base64Writer {
public:
    Base64Writer() = default;
    explicit Base64Writer(std::string start) : text_(std::move(start)) {}  // appends to this text
    explicit Base64Writer(int capacity) { text_.reserve(capacity); }

    // One bit. Only a real bool is taken, so that a forgotten width doesn't compile.
    template<std::same_as<bool> T>
    void Add(T value)
    {
        AddBits(value, 1);
    }
    // The low bits of a number or an enumeration's value.
    template<class T>
    requires(std::integral<T> || std::is_enum_v<T>) void Add(T value, int bits)
    {
        AddBits(std::uint64_t(value), bits);
    }

    // The sign takes one of the bits...
    void AddSigned(std::int32_t value, int bits);
    // ...but here it comes on top: a number written with n bits is read by ReadSignedLong(n + 1).
    void AddSignedLong(std::int64_t value, int bits);
    void AddSigned(std::int64_t value, int bits) = delete;  // choose one of the two

    // All 32 or 64 bits of the number.
    void AddSignedFloat(float value);
    void AddSignedDouble(double value);
    // The whole number nearest to value * multiplier, as AddSigned.
    void AddSignedFloat(float value, float multiplier, int bits);

    void Add(const Vec2& value);
    void Add(const Vec3& value);
    void Add(const Vec4& value);
    // A bit tells whether there is one.
    void Add(const std::optional<Vec2>& value);
    void Add(const std::optional<Vec3>& value);
    // Whether it was started, and its reading.
    void Add(const TimerExcludingAppPauses& timer);
    void Add(const std::optional<TimerExcludingAppPauses>& timer);
    void Add(const TimerExAppPauses& timer);

    std::string OutputToString();
    void Reset();

private:
    void AddBits(std::uint64_t value, int bits);
    void EndGroup();

    std::string text_;
    unsigned group_ = 0;  // the character being filled
    int groupBits_ = 0;   // bits already in it
};

// Throws std::out_of_range where the text ends. Damaged characters read as ones.
class Base64Reader {
public:
    explicit Base64Reader(std::string text) : text_(std::move(text)) {}

    bool ReadBool() { return ReadULong(1) != 0; }
    bool ReadBit() { return ReadBool(); }
    // Up to `max` bits, but only those left in the current character; `nRead` tells how many.
    unsigned ReadChunk(int max, int& nRead);
    std::uint64_t ReadULong(int bits);
    // The same bits in a smaller type; never negative unless all its bits are read.
    std::int64_t ReadLong(int bits) { return std::int64_t(ReadULong(bits)); }
    std::uint32_t ReadUInt(int bits) { return std::uint32_t(ReadULong(bits)); }
    std::int32_t ReadInt(int bits) { return std::int32_t(ReadULong(bits)); }
    std::uint16_t ReadUShort(int bits) { return std::uint16_t(ReadULong(bits)); }
    std::uint8_t ReadByte(int bits) { return std::uint8_t(ReadULong(bits)); }

    std::int32_t ReadSignedInt(int bits);
    std::int64_t ReadSignedLong(int bits);
    float ReadSignedFloat();
    double ReadSignedDouble();
    float ReadSignedFloat(float multiplier, int bits);

    Vec2 ReadVector2();
    Vec3 ReadVector3();
    Vec4 ReadQuaternion();
    std::optional<Vec2> ReadNullableVector2();
    std::optional<Vec3> ReadNullableVector3();
    std::optional<TimerExcludingAppPauses> ReadTimerExcludingAppPauses();
    NullableTimerExAppPauses ReadNullableTimerExAppPauses();
    void ReadNullableTimerExAppPauses(TimerExAppPauses& timer) { timer = ReadNullableTimerExAppPauses(); }

private:
    MyStringReader text_;
    unsigned group_ = 0;
    int position_ = 6;  // bits of the group already read
};

// Keeps its memory between saves, for games that save after every move.
class Base64ReusableWriter {
public:
    // Optional, and only before the first use.
    void Allocate(int capacity)
    {
        if (Enforce::Null(writer_)) writer_.emplace(capacity);
    }

    Base64Writer& GetAndResetWriter()
    {
        if (!writer_) writer_.emplace();
        writer_->Reset();
        return *writer_;
    }

private:
    std::optional<Base64Writer> writer_;
};

}  // namespace lumidor
