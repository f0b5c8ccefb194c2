// A set of 64-bit hashes in one flat table: a search puts in up to a million of them.
#pragma once
#include <cstdint>
#include <utility>
#include <vector>

namespace lumidor::sorting {

class HashSet {
public:
    // Whether it is new.
    bool Add(std::uint64_t hash)
    {
        auto& slot = slots_[Find(hash)];
        if (slot != free) return false;
        slot = Stored(hash);
        if (++count_ * 2 > slots_.size()) Grow();
        return true;
    }
    int Count() const { return int(count_); }

private:
    static constexpr std::uint64_t free = 0;

    static std::uint64_t Stored(std::uint64_t hash) { return hash == free ? 1 : hash; }
    std::size_t Find(std::uint64_t hash) const
    {
        std::size_t mask = slots_.size() - 1, at = Stored(hash) * 0x9E3779B97F4A7C15 >> 32 & mask;
        while (slots_[at] != free && slots_[at] != Stored(hash)) at = (at + 1) & mask;
        return at;
    }
    void Grow()
    {
        for (auto hash : std::exchange(slots_, std::vector<std::uint64_t>(slots_.size() * 4)))
            if (hash != free) slots_[Find(hash)] = hash;
    }

    std::vector<std::uint64_t> slots_ = std::vector<std::uint64_t>(256);
    std::size_t count_ = 0;
};

}  // namespace lumidor::sorting
