/*
 * Builds checkpoints from writer callbacks and pins their bytes, the way back through Base64 and
 * Restore, the sizes at which they are logged and what failures give.
 */
#include "foundation/save/binary_checkpoint.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "report_lines.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(BinaryCheckPoint, GoesThroughText)
{
    auto checkpoint = BinaryCheckPoint::Create([](BitWriter& writer) {
        writer.WriteUInt16(7);
        // 300 is 1 0010 1100 in binary. After 07 00 for the 7 come its low eight bits as 2C and
        // the ninth as 01, which Base64 writes as BwAsAQ==.
        writer.WriteBits(300, 9);
    });
    ASSERT_TRUE(checkpoint);
    EXPECT_EQ(checkpoint->ToBase64String(), "BwAsAQ==");
    EXPECT_TRUE(BinaryCheckPoint::FromBase64String("BwAsAQ==").Restore([](BitReader& reader) {
        return reader.ReadUInt16() == 7 && reader.ReadBits(9) == 300;
    }));
    EXPECT_EQ(BinaryCheckPoint::Create([](BinaryWriter&) {})->ToBase64String(), "");
}

TEST(BinaryCheckPoint, ReportsWhatIsLarge)
{
    auto ofValues = [](int size) {
        return BinaryCheckPoint::Create([&](BinaryWriter& writer) { writer.WriteBytes(Bytes(size)); });
    };
    auto ofBits = [](int size) {
        return BinaryCheckPoint::Create([&](BitWriter& writer) { writer.WriteBytes(Bytes(size)); });
    };
    ReportLines log;
    EXPECT_TRUE(ofValues(512) && ofBits(2048));
    EXPECT_THAT(log, IsEmpty());
    // One byte over the largest silent sizes, which differ by writer: 512 for values, 2048 for
    // bits.
    EXPECT_TRUE(ofValues(513) && ofBits(2049));
    EXPECT_THAT(log, ElementsAre("warning: Checkpoint written. size=513 bytes",
                                 "error: BinaryCheckpoint really large, size: 2049 bytes!"));
}

TEST(BinaryCheckPoint, FailuresAreLoggedAndGiveNothing)
{
    ReportLines log;
    EXPECT_FALSE(BinaryCheckPoint::Create([](BitWriter&) { throw std::runtime_error("no cards"); }));
    // One byte cannot fill the four that ReadInt32 takes. The read throws, and Restore logs it and
    // returns false.
    EXPECT_FALSE(BinaryCheckPoint({1}).Restore([](BinaryReader& reader) { return reader.ReadInt32() == 1; }));
    EXPECT_THAT(log, ElementsAre(HasSubstr("no cards"), HasSubstr("end of the stream")));
}

}  // namespace
}  // namespace lumidor
