/*
 * Packs values of any bit width into Base64 characters and unpacks them again. On the writing side
 * everything ends in AddBits, which fills a six-bit group and appends its character when full; on
 * the reading side everything ends in ReadChunk, which empties such a group. Signed numbers,
 * floats, vectors and timers are layouts on top of these two, so a change to one side's order or
 * widths needs the same change on the other, and makes stored texts unreadable.
 */
#include "foundation/save/base64_record.h"

#include <algorithm>
#include <array>
#include <bit>

#include "foundation/save/base64.h"

namespace lumidor {
namespace {

// Covers ASCII, which is all that a writer produces. Characters outside the alphabet read as ones.
constexpr auto base64ReverseLookup = [] {
    std::array<std::uint8_t, 128> values{};
    // 63 is six one bits.
    values.fill(63);
    for (std::uint8_t i = 0; i < Base64::base64Chars.size(); ++i) values[Base64::base64Chars[i]] = i;
    return values;
}();

template<class Unsigned, class Signed>
Unsigned MagnitudeOf(Signed value)
{
    // Negating in the unsigned type also works for the lowest value, whose magnitude the signed
    // type can't hold: -2^31 gives 2^31.
    return value < 0 ? Unsigned(0) - Unsigned(value) : Unsigned(value);
}

}  // namespace

void Base64Writer::AddBits(std::uint64_t value, int bits)
{
    // Each round moves as many bits as still fit in the group. 100 in 7 bits, starting on an empty
    // group, puts its low six bits (36, "k") in one character and the remaining 1 in the next.
    // Bits of the value above the width are dropped.
    while (bits > 0) {
        int taken = std::min(bits, 6 - groupBits_);
        group_ |= unsigned(value & ((1u << taken) - 1)) << groupBits_;
        groupBits_ += taken;
        bits -= taken;
        value >>= taken;
        if (groupBits_ == 6) EndGroup();
    }
}

void Base64Writer::EndGroup()
{
    text_ += Base64::base64Chars[group_];
    group_ = 0;
    groupBits_ = 0;
}

void Base64Writer::AddSigned(std::int32_t value, int bits)
{
    // Zero gets the same sign bit as a negative number, which is harmless since 0 - 0 is 0 when
    // read. The magnitude must be below 2^(bits - 1): -5 in 8 bits is a 0 bit, then 5 in seven
    // bits.
    Add(value > 0);
    AddBits(MagnitudeOf<std::uint32_t>(value), bits - 1);
}

void Base64Writer::AddSignedLong(std::int64_t value, int bits)
{
    Add(value > 0);
    AddBits(MagnitudeOf<std::uint64_t>(value), bits);
}

void Base64Writer::AddSignedFloat(float value)
{
    AddBits(std::bit_cast<std::uint32_t>(value), 32);
}

void Base64Writer::AddSignedDouble(double value)
{
    AddBits(std::bit_cast<std::uint64_t>(value), 64);
}

void Base64Writer::AddSignedFloat(float value, float multiplier, int bits)
{
    // The product must fit in 32 bits, and its rounded value in the width as for AddSigned. 1.25
    // with multiplier 100 is stored as 125, and the reader divides by the same multiplier.
    AddSigned(std::int32_t(std::nearbyint(value * multiplier)), bits);
}

void Base64Writer::Add(const Vec2& value)
{
    for (float part : {value.x, value.y}) AddSignedFloat(part);
}

void Base64Writer::Add(const Vec3& value)
{
    for (float part : {value.x, value.y, value.z}) AddSignedFloat(part);
}

void Base64Writer::Add(const Vec4& value)
{
    for (float part : {value.x, value.y, value.z, value.w}) AddSignedFloat(part);
}

void Base64Writer::Add(const std::optional<Vec2>& value)
{
    Add(value.has_value());
    if (value) Add(*value);
}

void Base64Writer::Add(const std::optional<Vec3>& value)
{
    Add(value.has_value());
    if (value) Add(*value);
}

void Base64Writer::Add(const TimerExcludingAppPauses& timer)
{
    // The flag is constant here, so that the layout equals that of the optional timer below and
    // one read method serves both.
    Add(true);
    AddSignedFloat(float(timer.Seconds()));
}

void Base64Writer::Add(const std::optional<TimerExcludingAppPauses>& timer)
{
    // The timer's own Add writes the true bit; writing has_value() first would store the flag
    // twice.
    if (timer)
        Add(*timer);
    else
        Add(false);
}

void Base64Writer::Add(const TimerExAppPauses& timer)
{
    Add(timer.IsStarted());
    if (timer.IsStarted()) AddSignedFloat(float(timer.Seconds()));
}

std::string Base64Writer::OutputToString()
{
    // The unused high bits of the last character stay zero. Whatever is added afterwards starts a
    // new character, where a reader would not expect it, so finish writing before calling this.
    if (groupBits_ > 0) EndGroup();
    return text_;
}

void Base64Writer::Reset()
{
    // Also drops a starting text given to the constructor.
    text_.clear();
    group_ = 0;
    groupBits_ = 0;
}

unsigned Base64Reader::ReadChunk(int max, int& nRead)
{
    // A character is fetched only when a bit of it is needed, so reading exactly what was written
    // does not run past the end. The initial position of 6 makes the first call fetch one.
    if (position_ == 6) {
        group_ = base64ReverseLookup.at(std::uint8_t(text_.ReadChar()));
        position_ = 0;
    }
    // With 4 bits of the group used and 5 wanted, this gives 2; the caller asks again for the
    // other 3.
    nRead = std::clamp(max, 0, 6 - position_);
    unsigned chunk = group_ >> position_ & ((1u << nRead) - 1);
    position_ += nRead;
    return chunk;
}

std::uint64_t Base64Reader::ReadULong(int bits)
{
    // Chunks are put together lowest first, mirroring AddBits: 36, then 1 << 6, make 100 again.
    // The width may be at most 64, and a width of 0 reads nothing.
    std::uint64_t result = 0;
    for (int shift = 0, taken = 0; shift < bits; shift += taken)
        result |= std::uint64_t(ReadChunk(bits - shift, taken)) << shift;
    return result;
}

std::int32_t Base64Reader::ReadSignedInt(int bits)
{
    bool positive = ReadBool();
    std::uint32_t magnitude = ReadUInt(bits - 1);
    // The subtraction wraps in unsigned arithmetic, and the conversion turns the result into the
    // negative number: magnitude 5 becomes 2^32 - 5, which is -5.
    return std::int32_t(positive ? magnitude : 0 - magnitude);
}

std::int64_t Base64Reader::ReadSignedLong(int bits)
{
    bool positive = ReadBool();
    std::uint64_t magnitude = ReadULong(bits - 1);
    return std::int64_t(positive ? magnitude : 0 - magnitude);
}

float Base64Reader::ReadSignedFloat()
{
    return std::bit_cast<float>(ReadUInt(32));
}

double Base64Reader::ReadSignedDouble()
{
    return std::bit_cast<double>(ReadULong(64));
}

float Base64Reader::ReadSignedFloat(float multiplier, int bits)
{
    return float(ReadSignedInt(bits)) / multiplier;
}

// The parts are read one by one, because the evaluation order of arguments is unspecified.
Vec2 Base64Reader::ReadVector2()
{
    Vec2 value;
    for (float* part : {&value.x, &value.y}) *part = ReadSignedFloat();
    return value;
}

Vec3 Base64Reader::ReadVector3()
{
    Vec3 value;
    for (float* part : {&value.x, &value.y, &value.z}) *part = ReadSignedFloat();
    return value;
}

Vec4 Base64Reader::ReadQuaternion()
{
    Vec4 value;
    for (float* part : {&value.x, &value.y, &value.z, &value.w}) *part = ReadSignedFloat();
    return value;
}

std::optional<Vec2> Base64Reader::ReadNullableVector2()
{
    if (!ReadBool()) return {};
    return ReadVector2();
}

std::optional<Vec3> Base64Reader::ReadNullableVector3()
{
    if (!ReadBool()) return {};
    return ReadVector3();
}

std::optional<TimerExcludingAppPauses> Base64Reader::ReadTimerExcludingAppPauses()
{
    if (!ReadBool()) return {};
    TimerExcludingAppPauses timer;
    timer.SetSeconds(ReadSignedFloat());
    return timer;
}

NullableTimerExAppPauses Base64Reader::ReadNullableTimerExAppPauses()
{
    // With a false flag the timer is returned as constructed, and no reading follows in the text.
    NullableTimerExAppPauses timer;
    if (!ReadBool()) return timer;
    timer.Reset();
    timer.SetSeconds(ReadSignedFloat());
    return timer;
}

}  // namespace lumidor
