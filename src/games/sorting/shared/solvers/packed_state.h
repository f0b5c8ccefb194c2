// A position with one machine word for each bottle or bolt: cheap to copy, sort and hash.
//
// Slot 0 is the top of a bottle and lies in the lowest bits. A slot holds 0 when empty, else its colour + 1.
#pragma once
#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <string>
#include <utility>

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::sorting {

template<class Word, int bitsPerSlot>
struct PackedState {
    static constexpr int maxBottles = 32, slotsPerWord = int(sizeof(Word)) * 8 / bitsPerSlot;

    std::array<Word, maxBottles> vals{};
    int N = 0;  // bottles
    int numPerBottle = 4;
    int numUnlockedInLastBottle = 4;  // its lowest so many slots can be used

    PackedState() = default;
    explicit PackedState(int nTubes, int numPerBottle = 4) : PackedState(nTubes, numPerBottle, numPerBottle)
    {}
    PackedState(int nTubes, int numPerBottle, int numUnlockedInLastBottle)
        : N(nTubes), numPerBottle(numPerBottle), numUnlockedInLastBottle(numUnlockedInLastBottle)
    {
        if (nTubes > maxBottles || numPerBottle > slotsPerWord) throw std::out_of_range("Too large a board");
    }

    // --- one bottle -----------------------------------------------------------------------------------
    int GetVal(int idx, int slot) const
    {
        if (slot < slotsPerWord && idx < N) return Slot(vals[idx], slot);
        Log::Error(Format("GetVal() - idx:{0}, slot:{1}, npb:{2}, numUnlockedInLast:{3}", idx, slot,
                          numPerBottle, numUnlockedInLastBottle));
        return 0;
    }
    void SetVal(int idx, int slot, int val)
    {
        int shift = slot * bitsPerSlot;
        vals[idx] = Word((vals[idx] & ~(slotMask << shift)) | (val & slotMask) << shift);
    }
    int TopVal(int idx) const { return Slot(vals[idx], 0); }
    int NumSlotsIn(int idx) const { return idx == N - 1 ? numUnlockedInLastBottle : numPerBottle; }
    int GetSize(int idx) const { return vals[idx] ? numPerBottle - TopSlot(idx) : 0; }
    int GetTopColor(int idx) const { return vals[idx] ? Slot(vals[idx], TopSlot(idx)) - 1 : -1; }
    std::pair<int, int> GetTopColorAndSize(int idx) const { return {GetTopColor(idx), GetSize(idx)}; }
    bool IsFull(int idx) const { return GetSize(idx) >= NumSlotsIn(idx); }
    bool IsFullWithAllSameColor(int idx) const { return TopVal(idx) != 0 && GetNumBlocks(idx) == 1; }
    bool IsUnfinished(int idx) const { return vals[idx] && !IsFullWithAllSameColor(idx); }
    bool AllColorsMatchTop(int idx) const { return GetNumBlocks(idx) <= 1; }
    // A block is a run of one colour.
    int GetNumBlocks(int idx) const
    {
        int blocks = 0;
        for (int slot = 0, above = 0; slot < numPerBottle; ++slot)
            blocks += std::exchange(above, Slot(vals[idx], slot)) != Slot(vals[idx], slot);
        return blocks;
    }

    // False when the bottle is full. Locked slots count as free.
    bool AddColor(int idx, int color)
    {
        int size = GetSize(idx);
        if (size < numPerBottle) SetVal(idx, numPerBottle - size - 1, color + 1);
        return size < numPerBottle;
    }
    // Moves as much of the top run as fits, whatever colour it lands on.
    void Pour(int src, int dst)
    {
        int color = GetTopColor(src);
        while (vals[src] && GetTopColor(src) == color && !IsFull(dst)) {
            SetVal(src, TopSlot(src), 0);
            AddColor(dst, color);
        }
    }

    // --- all of them ----------------------------------------------------------------------------------
    int GetNumBlocks() const
    {
        return Sum([this](int idx) { return GetNumBlocks(idx); });
    }
    // How many bottles are full in the end.
    int GetNumColours() const
    {
        return Sum([this](int idx) { return GetSize(idx); }) / numPerBottle;
    }
    bool Solved() const
    {
        return Sum([this](int idx) { return IsUnfinished(idx); }) == 0;
    }

    // The bottles that may change places: all but a partly locked last one.
    int NumSortable() const { return numUnlockedInLastBottle == numPerBottle ? N : N - 1; }
    // An insertion sort: after a pour only two words are out of place.
    void Sort()
    {
        for (int i = 1, count = NumSortable(); i < count; ++i)
            for (int k = i; k > 0 && vals[k] < vals[k - 1]; --k) std::swap(vals[k], vals[k - 1]);
    }
    std::uint64_t Hash64() const
    {
        std::uint64_t hash = 17;
        for (int i = 0; i < N; ++i) hash = hash * 486187739 + vals[i];
        return hash;
    }

    std::string ToString() const
    {
        std::string text;
        for (int i = 0; i < N; ++i) {
            text += i ? ", [" : "[";
            for (int slot = 0; slot < numPerBottle; ++slot)
                text += Format(slot ? ",{0}" : "{0}", GetVal(i, slot));
            text += "]";
        }
        return text;
    }

private:
    static constexpr unsigned slotMask = (1u << bitsPerSlot) - 1;

    static int Slot(Word word, int slot) { return int(word >> slot * bitsPerSlot & slotMask); }
    int TopSlot(int idx) const { return std::countr_zero(vals[idx]) / bitsPerSlot; }
    int Sum(auto ofBottle) const
    {
        int sum = 0;
        for (int i = 0; i < N; ++i) sum += ofBottle(i);
        return sum;
    }
};

using State = PackedState<std::uint32_t, 8>;          // four slots, up to 255 colours
using StateP = State;                                 // the same, with a partly locked last bottle
using StateP2_16Bit = PackedState<std::uint16_t, 4>;  // up to four slots and 15 colours
using StateP2_32Bit = PackedState<std::uint32_t, 4>;  // up to eight slots

// Calls `visit(from, to)` for each pour that can lead somewhere, by ascending source and then target.
template<class S>
void ForEachUsefulPour(const S& state, auto visit)
{
    std::array<int, S::maxBottles> top, open;
    int numOpen = 0;
    for (int i = 0; i < state.N; ++i) {
        top[i] = state.GetTopColor(i);
        if (!state.IsFull(i)) open[numOpen++] = i;
    }
    for (int from = 0; from < state.N; ++from) {
        if (top[from] < 0) continue;
        for (int k = 0; k < numOpen; ++k) {
            int to = open[k];
            if (to == from || (top[to] >= 0 && top[to] != top[from])) continue;
            // A single colour gains nothing in an empty bottle, unless that one has another size.
            if (state.AllColorsMatchTop(from)) {
                if (state.TopVal(from)) break;
                if (top[to] < 0 && state.NumSlotsIn(from) == state.NumSlotsIn(to)) continue;
            }
            visit(from, to);
        }
    }
}

}  // namespace lumidor::sorting
