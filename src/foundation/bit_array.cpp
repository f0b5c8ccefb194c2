/*
 * Gives flag sets their text form and ties a lock's reason to a scope: the constructor adds it,
 * and Unlock or else the destructor removes it.
 */
#include "foundation/bit_array.h"

#include <bitset>

#include "foundation/log/enforce.h"

namespace lumidor {

std::string BitArray64::ToString() const
{
    return "BitArray64{" + std::bitset<64>(Bits).to_string() + "}";
}

ScopedLockMulti LockMulti::GetScopedLock(int index)
{
    return ScopedLockMulti(*this, index);
}

ScopedLockMulti::ScopedLockMulti(LockMulti& theLock, int index) : lock_(theLock), index_(index)
{
    lock_.AddLock(index);
}

ScopedLockMulti::~ScopedLockMulti()
{
    // After an early Unlock a second one would fail its check.
    if (locked_) Unlock();
}

void ScopedLockMulti::Unlock()
{
    // After the first time the reason may be somebody else's.
    if (!Enforce::True(locked_)) return;
    locked_ = false;
    lock_.RemoveLock(index_);
}

}  // namespace lumidor
