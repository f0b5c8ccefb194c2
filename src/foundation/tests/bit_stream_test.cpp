/*
 * Pins the byte layout of the value and bit streams and reads it back. Whole values are little
 * endian, texts carry a length in front, and bits fill a byte from its lowest end. Bits and whole
 * values can be mixed in one stream, as long as the reader asks for the same kinds and widths in
 * the same order as the writer.
 */
#include "foundation/save/bit_stream.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <random>

namespace lumidor {
namespace {

TEST(BinaryStream, WritesLittleEndianAndReadsBack)
{
    BinaryWriter writer;
    writer.WriteUInt16(0xAFAA);
    writer.WriteByte(3);
    writer.WriteInt32(-2);
    writer.WriteText("Zoë");
    writer.WriteChar(U'€');
    // Stored as a half: -2 is 0xC000, so the bytes are 00 C0.
    writer.WriteUsingTwoBytes(-2);
    writer.WriteText(std::string(300, 'x'));
    writer.WriteDouble(0.1);

    Bytes bytes = writer.Finish();
    EXPECT_EQ(Bytes(bytes.begin(), bytes.begin() + 17),
              (Bytes{0xAA, 0xAF, 3, 0xFE, 0xFF, 0xFF, 0xFF, 4, 'Z', 'o', 0xC3, 0xAB, 0xE2, 0x82, 0xAC, 0x00,
                     0xC0}));

    BinaryReader reader(bytes);
    EXPECT_EQ(reader.ReadUInt16(), 0xAFAA);
    EXPECT_EQ(reader.ReadByte(), 3);
    EXPECT_EQ(reader.ReadInt32(), -2);
    EXPECT_EQ(reader.ReadText(), "Zoë");
    EXPECT_EQ(reader.ReadChar(), U'€');
    EXPECT_EQ(reader.ReadFloatUsingTwoBytes(), -2);
    EXPECT_EQ(reader.ReadText().size(), 300u);
    EXPECT_EQ(reader.ReadDouble(), 0.1);
    EXPECT_TRUE(reader.Finished());
    EXPECT_THROW(reader.ReadByte(), EndOfStreamError);
}

TEST(BinaryStream, DamagedLengthsAreRefused)
{
    // The length has seven bits per byte, lowest first, and a high bit that says more follow: 0x85
    // 0x01 is 5 + 128 = 133, but one byte is left.
    EXPECT_THROW(BinaryReader({0x85, 0x01, 'a'}).ReadText(), EndOfStreamError);
    // Here each byte says that another follows, so the length never ends.
    EXPECT_THROW(BinaryReader(Bytes(9, 0xFF)).ReadText(), std::runtime_error);
}

TEST(Half, RoundsHalvesAwayFromZero)
{
    float infinity = std::numeric_limits<float>::infinity();
    // 65504 is the largest finite half. 65520 lies midway between it and 65536 and so becomes
    // infinity. 2049 lies midway between 2048 (0x6800) and 2050 (0x6801) and goes to the larger
    // one.
    for (auto [value, bits] : {std::pair{1.f, 0x3C00},
                               {-2.f, 0xC000},
                               {65504.f, 0x7BFF},
                               {65520.f, 0x7C00},
                               {1e10f, 0x7C00},
                               {-infinity, 0xFC00},
                               {0x1p-24f, 0x0001},
                               {0x1p-14f, 0x0400},
                               {2049.f, 0x6801},
                               {-2049.f, 0xE801},
                               {-0.f, 0x8000}})
        EXPECT_EQ(Half(value).bits, bits) << value;
    EXPECT_TRUE(std::isnan(Half(std::nanf(""))));

    // Every half is a float that gives the half again.
    for (int bits = 0; bits < 0x10000; ++bits) {
        float value = Half::FromBits(std::uint16_t(bits));
        ASSERT_TRUE(std::isnan(value) || Half(value).bits == bits) << bits;
    }
}

TEST(BitStream, BitsFillBytesFromTheLowest)
{
    BitWriter writer;
    writer.WriteBits(5, 3);
    // Lands above the first three bits: 5 + (1 << 3) = 0x0D.
    writer.WriteBits(1, 3);
    EXPECT_EQ(writer.Finish(), Bytes{0x0D});

    // Finish has left the writer empty, so these nine bits start a new byte.
    for (int i = 0; i < 9; ++i) writer.WriteBit(true);
    EXPECT_EQ(writer.Finish(), (Bytes{0xFF, 0x01}));
    writer.Flush();
    EXPECT_EQ(writer.Size(), 0u);
}

TEST(BitStream, WholeValuesGoPastTheBits)
{
    BitWriter writer;
    writer.WriteBits(3, 2);
    // Goes out at once, while the two bits wait in their unfinished byte until Finish. That is why
    // 3 comes last.
    writer.WriteUInt16(0x1234);
    Bytes bytes = writer.Finish();
    EXPECT_EQ(bytes, (Bytes{0x34, 0x12, 3}));

    // The first byte serves both bit reads: 7 gives 3 from its lowest two bits and 1 from the next
    // two. The whole value between them comes from the bytes behind it.
    BitReader reader({7, 0x34, 0x12, 9});
    EXPECT_EQ(reader.ReadBits(2), 3);
    EXPECT_EQ(reader.ReadUInt16(), 0x1234);
    EXPECT_EQ(reader.ReadBits(2), 1);  // still of the first byte
    // Drops the four unread bits of the first byte, so that the next read begins with the 9.
    reader.Flush();
    EXPECT_EQ(reader.ReadBits(8), 9);
    EXPECT_THROW(reader.ReadBit(), EndOfStreamError);
    EXPECT_THROW(reader.ReadBit(), EndOfStreamError);
}

TEST(BitStream, RandomFieldsComeBack)
{
    std::mt19937 random(1);
    std::vector<std::pair<std::uint32_t, int>> fields(2000);
    BitWriter writer;
    for (auto& [value, width] : fields) {
        width = int(random() % 32) + 1;
        // The width is 1 to 32, so the shift stays within 0 to 31 and leaves a value that fits its
        // width.
        value = random() >> (32 - width);
        writer.WriteBits(value, width);
    }
    BitReader reader(writer.Finish());
    for (auto& [value, width] : fields) ASSERT_EQ(std::uint32_t(reader.ReadBits(width)), value);
}

}  // namespace
}  // namespace lumidor
