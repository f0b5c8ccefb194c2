/*
 * Tests base-64 for whole byte strings and single numbers, and the records that pack fields of any
 * width bit by bit. A record holds no names or widths, so the tests read the fields back in the
 * order in which they were written, with matching widths. Expected texts fix the format itself,
 * while round trips cover extremes, random widths and timers.
 */
#include "foundation/save/base64.h"

#include <gtest/gtest.h>

#include <limits>
#include <random>

#include "foundation/save/base64_record.h"
#include "foundation/tests/bytes_of.h"
#include "platform/base/clock.h"

namespace lumidor {
namespace {

TEST(Base64, PaddedTexts)
{
    // The lengths from 0 to 6 go twice through the three endings: two padding signs, one, and
    // none.
    for (auto [plain, text] : {std::pair{"", ""},
                               {"f", "Zg=="},
                               {"fo", "Zm8="},
                               {"foo", "Zm9v"},
                               {"foob", "Zm9vYg=="},
                               {"fooba", "Zm9vYmE="},
                               {"foobar", "Zm9vYmFy"}}) {
        EXPECT_EQ(Base64::Encode(BytesOf(plain)), text);
        EXPECT_EQ(Base64::Decode(text), BytesOf(plain));
    }
    // In turn: a length that is no multiple of four, one character with too few bits for a byte,
    // padding in the middle, and a space.
    for (auto damaged : {"Zg=", "Z===", "Zg==Zg==", "Zm 9"})
        EXPECT_THROW(Base64::Decode(damaged), std::invalid_argument);
}

TEST(Base64, NumbersInFiveCharacters)
{
    EXPECT_EQ(Base64::UIntToBase64String(0), "AAAAA");
    // Five characters hold 30 bits, and 987654321 is below 2^30 = 1073741824.
    EXPECT_EQ(Base64::Base64ToUInt32(Base64::UIntToBase64String(987654321)), 987654321u);
    try {
        Base64::Base64ToUInt32("AA AA");
        FAIL();
    } catch (const std::invalid_argument& error) {
        // The refused character is itself a space, hence the double gap; 32 is its code.
        EXPECT_STREQ(error.what(), "Invalid base-64 character:  (32)");
    }
}

TEST(Base64Record, PacksSixBitsACharacterFromTheLowest)
{
    Base64Writer writer;
    EXPECT_EQ(writer.OutputToString(), "");
    writer.Add(5, 3);
    writer.Add(1, 3);
    // The 5 fills the lowest three bits and the 1 the next three: 5 + 1 * 8 = 13, which is N.
    EXPECT_EQ(writer.OutputToString(), "N");
    writer.Reset();
    writer.Add(5, 3);
    EXPECT_EQ(writer.OutputToString(), "F");
    // Asking again gives the same text, so output doesn't use up the pending bits.
    EXPECT_EQ(writer.OutputToString(), "F");
    writer.Reset();
    writer.AddSignedFloat(1);
    // The bit pattern of 1.0f in IEEE 754: without a scale, the float is stored bit for bit.
    EXPECT_EQ(Base64Reader(writer.OutputToString()).ReadUInt(32), 0x3F800000u);
}

TEST(Base64Record, SignedNumbersKeepTheirWidths)
{
    Base64Writer writer;
    writer.AddSigned(-5, 8);
    writer.AddSigned(0, 8);
    // The magnitude 2147483648 takes 32 bits and the sign one more.
    writer.AddSigned(std::numeric_limits<int>::min(), 33);
    std::int64_t extremes[] = {std::numeric_limits<std::int64_t>::min(),
                               std::numeric_limits<std::int64_t>::max(), -1};
    // Here the width leaves out the sign, while ReadSignedLong counts it, hence 64 now and 65
    // below.
    for (auto value : extremes) writer.AddSignedLong(value, 64);
    writer.AddSignedFloat(-1.25f, 2, 8);  // -2.5 goes to the even neighbour
    // Only the low four bits are kept, so this reads back as 15.
    writer.Add(-1, 4);

    Base64Reader reader(writer.OutputToString());
    EXPECT_EQ(reader.ReadSignedInt(8), -5);
    EXPECT_EQ(reader.ReadSignedInt(8), 0);
    EXPECT_EQ(reader.ReadSignedInt(33), std::numeric_limits<int>::min());
    for (auto value : extremes) EXPECT_EQ(reader.ReadSignedLong(65), value);
    // -1.25 * 2 = -2.5 was rounded to -2, and -2 / 2 is -1.
    EXPECT_EQ(reader.ReadSignedFloat(2, 8), -1);
    EXPECT_EQ(reader.ReadInt(4), 15);
}

TEST(Base64Record, RandomRecordsComeBack)
{
    // The fixed seed gives the same fields in each run.
    std::mt19937_64 random(2);
    std::vector<std::pair<std::uint64_t, int>> fields(2000);
    Base64Writer writer;
    for (auto& [value, width] : fields) {
        width = int(random() % 64) + 1;
        // Leaves at most `width` bits. The shift is between 0 and 63, as shifting by 64 would be
        // undefined.
        value = random() >> (64 - width);
        writer.Add(value, width);
    }
    writer.Add(std::optional(Vec3(1, -2, 0.1f)));
    writer.Add(std::optional<Vec2>());
    writer.Add(Vec4{1, 2, 3, 4});
    writer.AddSignedDouble(-0.1);

    Base64Reader reader(writer.OutputToString());
    // Stops at the first difference, since a reader that has lost its place would fail on the
    // fields after it too.
    for (auto& [value, width] : fields) ASSERT_EQ(reader.ReadULong(width), value);
    EXPECT_EQ(reader.ReadNullableVector3(), Vec3(1, -2, 0.1f));
    EXPECT_EQ(reader.ReadNullableVector2(), std::nullopt);
    EXPECT_EQ(reader.ReadQuaternion(), (Vec4{1, 2, 3, 4}));
    EXPECT_EQ(reader.ReadSignedDouble(), -0.1);
}

TEST(Base64Record, TimersGoOnWhereTheyWere)
{
    Clock::SetByHand();
    TimerExcludingAppPauses turn;
    NullableTimerExAppPauses hint, unused;
    hint.Reset();
    Clock::Advance(2.5);
    Base64Writer writer;
    writer.Add(turn);
    writer.Add(hint);
    writer.Add(unused);

    // This time passes between writing and reading and must not count: both running timers still
    // show 2500 ms.
    Clock::Advance(100);
    Base64Reader reader(writer.OutputToString());
    EXPECT_EQ(reader.ReadTimerExcludingAppPauses()->Ms(), 2500);
    EXPECT_EQ(reader.ReadNullableTimerExAppPauses().GetMs(), 2500);
    EXPECT_TRUE(reader.ReadNullableTimerExAppPauses().IsNull());
    // The clock is shared with other tests, so it is handed back.
    Clock::FollowMachine();
}

TEST(Base64Record, DamagedTextsThrowOrReadAsOnes)
{
    Base64Reader reader("A*");
    EXPECT_EQ(reader.ReadULong(6), 0u);
    // The asterisk isn't in the alphabet and reads as six ones, which is 63. After these 12 bits
    // nothing is left, so the next read throws.
    EXPECT_EQ(reader.ReadULong(6), 63u);
    EXPECT_THROW(reader.ReadBool(), std::out_of_range);
    EXPECT_THROW(Base64Reader("é").ReadBool(), std::out_of_range);
}

TEST(Base64Record, AnAbsentTimerTakesOneBit)
{
    Base64Writer writer(std::string("v1"));
    writer.Add(std::optional<TimerExcludingAppPauses>());
    writer.Add(9, 5);
    std::string text = writer.OutputToString();
    // The absent timer is a 0 in the lowest bit, and 9 above it makes 18, which is S. The writer
    // started with "v1", which the reader below has to skip.
    EXPECT_EQ(text, "v1S");
    Base64Reader reader(text.substr(2));
    EXPECT_FALSE(reader.ReadTimerExcludingAppPauses());
    int bits = 0;
    // Asks for 32 bits but gets the five that are left of the character, and `bits` tells how many
    // came.
    EXPECT_EQ(reader.ReadChunk(32, bits), 9u);
    EXPECT_EQ(bits, 5);
}

}  // namespace
}  // namespace lumidor
