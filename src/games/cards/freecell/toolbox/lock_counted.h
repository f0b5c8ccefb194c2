// A lock that may be taken several times, and is open again once it was given back as often.
#pragma once
#include "foundation/log/enforce.h"

namespace lumidor::freecell {

class ScopedLockCounted;

class LockCounted {
public:
    bool Locked() const { return lockCounter > 0; }
    int Count() const { return lockCounter; }

    void AddLock(bool enforceNotLockedAlready = false)
    {
        if (enforceNotLockedAlready) Enforce::Equal(lockCounter, 0);
        ++lockCounter;
    }
    void RemoveLock()
    {
        if (Enforce::GreaterThan(lockCounter, 0)) --lockCounter;
    }
    [[nodiscard]] ScopedLockCounted GetScopedLock(bool enforceNotLockedAlready = false);

private:
    int lockCounter = 0;
};

// Holds the lock until the end of the scope.
class ScopedLockCounted {
public:
    ScopedLockCounted(LockCounted& lock, bool enforceNotLockedAlready) : myLock(lock)
    {
        myLock.AddLock(enforceNotLockedAlready);
    }
    ScopedLockCounted(const ScopedLockCounted&) = delete;
    ~ScopedLockCounted()
    {
        if (locked) Unlock();
    }

    void Unlock()
    {
        if (Enforce::True(locked)) myLock.RemoveLock();
        locked = false;
    }

private:
    LockCounted& myLock;
    bool locked = true;
};

inline ScopedLockCounted LockCounted::GetScopedLock(bool enforceNotLockedAlready)
{
    return {*this, enforceNotLockedAlready};
}

}  // namespace lumidor::freecell
