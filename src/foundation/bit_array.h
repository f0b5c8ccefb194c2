// Sets of up to 64 flags, and sets of reasons why something is locked.
#pragma once
#include <bit>
#include <cstdint>
#include <functional>
#include <string>

namespace lumidor {

// Any index is allowed: it counts modulo 64.
struct BitArray64 {
    std::uint64_t Bits = 0;

    static constexpr int Length = 64;

    constexpr bool operator[](int index) const { return Bits >> (index & 63) & 1; }
    constexpr void SetBit(int index, bool value = true)
    {
        std::uint64_t bit = std::uint64_t(1) << (index & 63);
        Bits = value ? Bits | bit : Bits & ~bit;
    }
    constexpr void UnsetBit(int index) { SetBit(index, false); }
    constexpr bool AnyTrue() const { return Bits != 0; }
    constexpr int NumSetBits() const { return std::popcount(Bits); }

    // Several at once.
    constexpr std::uint64_t GetBits(std::uint64_t mask) const { return Bits & mask; }
    constexpr void SetBits(std::uint64_t mask) { Bits |= mask; }
    constexpr void UnsetBits(std::uint64_t mask) { Bits &= ~mask; }
    static constexpr int CountCommonSetBits(BitArray64 a, BitArray64 b)
    {
        return std::popcount(a.Bits & b.Bits);
    }

    friend constexpr bool operator==(BitArray64, BitArray64) = default;
    std::string ToString() const;  // "BitArray64{0…0101}", the highest bit first
};

class ScopedLockMulti;

// Locked while any of its reasons holds. Reasons are flags, not counters: one removal clears a reason that
// was added twice.
class LockMulti {
public:
    bool Locked() const { return reasons_.AnyTrue(); }
    void SetLocked(bool locked) { reasons_.SetBit(0, locked); }  // reason 0 only
    int Count() const { return reasons_.NumSetBits(); }
    bool IsIndexLocked(int index) const { return reasons_[index]; }
    void AddLock(int index) { reasons_.SetBit(index); }
    void RemoveLock(int index) { reasons_.UnsetBit(index); }
    // Holds the reason until the end of the scope.
    [[nodiscard]] ScopedLockMulti GetScopedLock(int index = 0);

private:
    BitArray64 reasons_;
};

class ScopedLockMulti {
public:
    explicit ScopedLockMulti(LockMulti& theLock, int index = 0);  // the lock must last longer
    ScopedLockMulti(const ScopedLockMulti&) = delete;
    ~ScopedLockMulti();
    void Unlock();  // before the end

private:
    LockMulti& lock_;
    int index_;
    bool locked_ = true;
};

}  // namespace lumidor

template<>
struct std::hash<lumidor::BitArray64> {
    std::size_t operator()(lumidor::BitArray64 array) const
    {
        return std::uint32_t(array.Bits ^ array.Bits >> 32);
    }
};
