/*
 * Exercises two sets of flags and a lock that several reasons can hold at once. Both sets wrap an
 * index that is out of range, but at different widths.
 */
#include "foundation/bit_array.h"

#include <gtest/gtest.h>

#include "foundation/toolbox/bit_array8.h"
#include "report_lines.h"

namespace lumidor {
namespace {

TEST(BitArray64, CountsItsFlagsModulo64)
{
    BitArray64 flags;
    // 65 wraps to 1 and -1 to 63.
    flags.SetBit(65);
    flags.SetBit(-1);
    EXPECT_TRUE(flags[1] && flags[63] && !flags[0]);
    EXPECT_EQ(flags.NumSetBits(), 2);
    flags.UnsetBit(127);
    EXPECT_EQ(flags, BitArray64{2});
    EXPECT_EQ(BitArray64{5}.ToString(), "BitArray64{" + std::string(61, '0') + "101}");
    EXPECT_EQ(BitArray64::CountCommonSetBits({0b1011}, {0b0110}), 1);
}

TEST(BitArray8, CountsItsFlagsModulo32ButHoldsEight)
{
    BitArray8 flags;
    // The index counts modulo 32, so 33 means 1 and -25 means 7. Indexes 8 to 31 name no stored
    // bit and leave 129 as it was.
    for (auto [index, bits] : {std::pair{0, 1}, {7, 129}, {8, 129}, {31, 129}, {33, 131}, {-25, 131}}) {
        flags.Set(index);
        EXPECT_EQ(flags.Bits, bits) << index;
        EXPECT_EQ(flags[index], (index & 31) < 8) << index;
    }
    // 32 wraps to 0, which turns 131 into 130. 9 has no bit to clear.
    flags.Set(32, false);
    flags.Unset(9);
    EXPECT_EQ(flags.Bits, 130);
}

TEST(LockMulti, StaysLockedWhileAnyReasonHolds)
{
    LockMulti lock;
    lock.AddLock(3);
    lock.SetLocked(true);
    EXPECT_EQ(lock.Count(), 2);
    lock.SetLocked(false);
    EXPECT_TRUE(lock.Locked());
    lock.RemoveLock(3);
    EXPECT_FALSE(lock.Locked());
}

TEST(LockMulti, ScopeHoldsOneReason)
{
    ReportLines written;
    LockMulti lock;
    lock.AddLock(3);
    {
        auto scoped = lock.GetScopedLock(5);
        EXPECT_TRUE(lock.IsIndexLocked(5));
    }
    EXPECT_FALSE(lock.IsIndexLocked(5));
    EXPECT_TRUE(lock.IsIndexLocked(3));

    auto scoped = lock.GetScopedLock(5);
    scoped.Unlock();
    lock.AddLock(5);  // somebody else's
    // The scope has already given up its hold, so this call only writes a report line and leaves
    // the other holder's lock on 5.
    scoped.Unlock();
    EXPECT_TRUE(lock.IsIndexLocked(5));
    EXPECT_EQ(written.size(), 1u);
}

}  // namespace
}  // namespace lumidor
