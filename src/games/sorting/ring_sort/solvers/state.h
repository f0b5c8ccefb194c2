// A position as the hint solvers see it: one 32-bit word for each bolt.
#pragma once
#include <array>
#include <bit>
#include <compare>
#include <cstdint>
#include <span>
#include <string>

namespace lumidor::ring_sort::solver_new3 {

// The lowest byte is the bolt's index on the board; six slots of four bits follow, the bottom nut first. A
// slot holds 0 when empty, else its colour + 1.
class Bottle {
public:
    static constexpr int BITS_FOR_ORDER = 8, BITS_PER_SLOT = 4, maxCapacity = 6;
    static constexpr std::uint32_t ORDER_MASK = 0xFF, SLOT_MASK = 0xF, CONTENT_MASK = 0xFFFFFF00;

    explicit Bottle(int order = 0) : _data(order) {}

    std::uint32_t Word() const { return _data; }
    int Order() const { return int(_data & ORDER_MASK); }
    std::uint32_t ContentBits() const { return _data & CONTENT_MASK; }
    bool Empty() const { return ContentBits() == 0; }
    int Count() const
    {
        return int(std::bit_width(_data >> BITS_FOR_ORDER) + BITS_PER_SLOT - 1) / BITS_PER_SLOT;
    }
    bool IsFull(int numPerBottle) const { return Count() >= numPerBottle; }
    int GetColor(int position) const { return int(_data >> Shift(position) & SLOT_MASK); }
    int Last() const { return GetColor(Count() - 1); }
    // How often a nut lies on one of another colour.
    int ComputeTransitions() const
    {
        int changes = 0;
        for (auto slots = _data >> BITS_FOR_ORDER; slots > SLOT_MASK; slots >>= BITS_PER_SLOT)
            changes += ((slots ^ slots >> BITS_PER_SLOT) & SLOT_MASK) != 0;
        return changes;
    }

    bool Add(int color)
    {
        if (IsFull(maxCapacity)) return false;
        _data |= std::uint32_t(color) << Shift(Count());
        return true;
    }
    void RemoveLast() { _data &= ~(SLOT_MASK << Shift(Count() - 1)); }

    friend auto operator<=>(Bottle, Bottle) = default;  // by contents, then by index
    std::string ToString(int numPerBottle) const;       // "[3,3,_,_]"

private:
    static int Shift(int position) { return BITS_FOR_ORDER + BITS_PER_SLOT * position; }

    std::uint32_t _data;
};

class State {
public:
    static constexpr int maxBottles = 32;

    int NumPerBottle = 0;
    int NumUnlockedInLastBottle = 0;  // fewer than NumPerBottle make the last one the "partial bolt"

    State() = default;
    // Throws std::invalid_argument for more than six nuts on a bolt.
    State(int bottleCount, int bottleCapacity, int numUnlockedInLastBottle);
    // The reverse of ToString.
    static State ParseStateFromStringMinimal(std::string_view text);

    int Count() const { return count_; }
    Bottle& operator[](int index) { return _bottles[index]; }
    Bottle operator[](int index) const { return _bottles[index]; }
    std::span<const Bottle> Bottles() const { return std::span(_bottles).first(count_); }
    int NumSlotsIn(int index) const { return index == count_ - 1 ? NumUnlockedInLastBottle : NumPerBottle; }
    int NumWholeBottles() const { return NumUnlockedInLastBottle == NumPerBottle ? count_ : count_ - 1; }
    int EmptyBottles() const;

    bool AddColor(int idx, int colorIndex);
    // Moves as much of the top run as fits, whatever it lands on, and tells how many nuts that were.
    int DoMove(int from, int to);
    // Calls `visit(from, to)` for each legal move, by ascending source and then target.
    void ForEachMove(auto visit) const
    {
        std::array<int, maxBottles> open;
        int numOpen = 0;
        for (int i = 0; i < count_; ++i)
            if (!_bottles[i].IsFull(NumSlotsIn(i))) open[numOpen++] = i;
        for (int from = 0; from < count_; ++from) {
            if (_bottles[from].Empty()) continue;
            for (int top = _bottles[from].Last(); int to : std::span(open).first(numOpen))
                if (to != from && (_bottles[to].Empty() || _bottles[to].Last() == top)) visit(from, to);
        }
    }

    // Positions that differ only in the order of their whole bolts are equal, and hash alike.
    void Sort();
    void RestoreOrder();  // undoes Sort
    bool Equals(const State& other) const;
    std::int32_t GetHashCode() const { return std::int32_t(GetHashCode64()); }
    std::int64_t GetHashCode64() const;
    std::int64_t HashOfContents() const;     // the same, for a position that is sorted already
    std::int64_t GetHashCodeNoSort() const;  // of the whole words as they stand

    std::string ToString() const;

private:
    std::array<Bottle, maxBottles> _bottles;
    int count_ = 0;
};

// A lower bound on the moves that are left; 0 exactly when the position is solved. It counts the changes of
// colour on each bolt, the bolts that a colour has at its bottom beyond those that it fills, and every run on
// the partial bolt, which must end up empty.
class Heuristic {
public:
    explicit Heuristic(const State& start) { CalculateColorCountArrs(start); }

    // Also takes note of the bottom colours, for UpdateH.
    int ComputeH(const State& state);
    // The value after one move, from the two bolts that it changed. With `update` the move counts as made;
    // without, moving a whole bolt to an empty one may come out 1 too high.
    int UpdateH(int prevH, const State& before, const State& after, int from, int to, bool update);

private:
    void CalculateColorCountArrs(const State& start);
    int GetPenaltyForColor(int color, int count) const
    {
        return std::max(0, count - _colorBottlesNeededArr[color]);
    }

    std::array<int, 16> _colorBottlesNeededArr{}, _colorBottomCounts{};  // by slot value
};

}  // namespace lumidor::ring_sort::solver_new3
