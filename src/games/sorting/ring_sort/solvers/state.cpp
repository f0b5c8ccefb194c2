/*
 * Changes, compares and hashes positions, and estimates how many moves are left. Sorting the whole
 * bolts brings positions that differ only in bolt order into one form, and the index in each
 * word's lowest byte lets that be undone. A heuristic belongs to the start it was made from, which
 * fixes how many bolts each colour needs. Its ComputeH must run before UpdateH, which builds on
 * the bottom counts noted there.
 */
#include "games/sorting/ring_sort/solvers/state.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/log/enforce.h"
#include "games/sorting/ring_sort/bolt_lists.h"

namespace lumidor::ring_sort::solver_new3 {
namespace {

// What a bolt adds to the heuristic by itself.
int MovesToClear(const State& state, int index)
{
    // On the partial bolt every run has to leave, and there is one run more than there are colour
    // changes: [1,1,2] has 1 change and counts 2.
    bool mustBeEmptied = index >= state.NumWholeBottles() && !state[index].Empty();
    return state[index].ComputeTransitions() + (mustBeEmptied ? 1 : 0);
}

std::int64_t HashOf(std::span<const Bottle> bottles, std::uint32_t mask)
{
    std::uint64_t hash = 17;
    for (Bottle bottle : bottles) hash = hash * 31 + (bottle.Word() & mask);
    return std::int64_t(hash);
}

}  // namespace

std::string Bottle::ToString(int numPerBottle) const
{
    std::vector<int> slots;
    for (int i = 0; i < numPerBottle; ++i) slots.push_back(GetColor(i));
    return WriteBoltList(slots);
}

State::State(int bottleCount, int bottleCapacity, int numUnlockedInLastBottle)
    : NumPerBottle(bottleCapacity), NumUnlockedInLastBottle(numUnlockedInLastBottle), count_(bottleCount)
{
    if (bottleCapacity > Bottle::maxCapacity)
        throw std::invalid_argument("Bottle capacity cannot exceed 6 with this implementation");
    for (int i = 0; i < bottleCount; ++i) _bottles.at(i) = Bottle(i);
}

State State::ParseStateFromStringMinimal(std::string_view text)
{
    auto bolts = ReadBoltLists(text);
    State state(int(bolts.size()), int(bolts.at(0).size()), int(bolts.back().size()));
    for (int i = 0; i < state.Count(); ++i)
        for (int value : bolts[i])
            if (value != 0) state.AddColor(i, value - 1);
    return state;
}

int State::EmptyBottles() const
{
    return int(std::ranges::count_if(Bottles(), &Bottle::Empty));
}

bool State::AddColor(int idx, int colorIndex)
{
    Enforce::LessThan(_bottles[idx].Count(), NumSlotsIn(idx));
    return _bottles[idx].Add(colorIndex + 1);
}

int State::DoMove(int from, int to)
{
    Bottle &source = _bottles[from], &target = _bottles[to];
    int moved = 0;
    // The first nut moves unchecked, so the source must hold one and the target must have room.
    // From [2,1,1,1] onto [3,3,1,_] one nut moves, and two of the run stay behind.
    do {
        target.Add(source.Last());
        source.RemoveLast();
        ++moved;
    } while (!source.Empty() && !target.IsFull(NumSlotsIn(to)) && source.Last() == target.Last());
    return moved;
}

// An insertion sort: in a search only the two bolts of the last move are out of place.
void State::Sort()
{
    // The partial bolt is left out of the sorting, because its place at the end is what tells it
    // apart.
    for (int i = 1, count = NumWholeBottles(); i < count; ++i)
        for (int k = i; k > 0 && _bottles[k] < _bottles[k - 1]; --k) std::swap(_bottles[k], _bottles[k - 1]);
}

void State::RestoreOrder()
{
    // Reads from a copy, since writing in place would overwrite bolts not yet read.
    for (State sorted = *this; Bottle bottle : sorted.Bottles()) _bottles[bottle.Order()] = bottle;
}

bool State::Equals(const State& other) const
{
    State sortedA = *this, sortedB = other;
    sortedA.Sort();
    sortedB.Sort();
    return std::ranges::equal(sortedA.Bottles(), sortedB.Bottles(), {}, &Bottle::ContentBits,
                              &Bottle::ContentBits);
}

std::int64_t State::GetHashCode64() const
{
    State sorted = *this;
    sorted.Sort();
    return sorted.HashOfContents();
}

std::int64_t State::HashOfContents() const
{
    return HashOf(Bottles(), Bottle::CONTENT_MASK);
}

std::int64_t State::GetHashCodeNoSort() const
{
    return HashOf(Bottles(), Bottle::CONTENT_MASK | Bottle::ORDER_MASK);
}

std::string State::ToString() const
{
    std::string text =
        Format("N:{0}, npb:{1}, lastBottle:{2}", count_, NumPerBottle, NumUnlockedInLastBottle);
    for (int i = 0; i < count_; ++i) text += "\n   " + _bottles[i].ToString(NumSlotsIn(i));
    return text;
}

void Heuristic::CalculateColorCountArrs(const State& start)
{
    std::array<int, 16> units{};
    for (Bottle bottle : start.Bottles())
        for (int i = 0; i < bottle.Count(); ++i) ++units[bottle.GetColor(i)];
    // Rounds up: 5 nuts of a colour on bolts of 4 need 2 bolts.
    for (int color = 1; color < int(units.size()); ++color)
        _colorBottlesNeededArr[color] = (units[color] + start.NumPerBottle - 1) / start.NumPerBottle;
}

int Heuristic::ComputeH(const State& state)
{
    _colorBottomCounts = {};
    int h = 0;
    for (int i = 0; i < state.Count(); ++i) h += MovesToClear(state, i);
    // Empty bolts count under 0, which the next loop skips. A colour that needs one bolt but lies
    // at the bottom of three adds 2.
    for (int i = 0; i < state.NumWholeBottles(); ++i) ++_colorBottomCounts[state[i].GetColor(0)];
    for (int color = 1; color < int(_colorBottomCounts.size()); ++color)
        h += GetPenaltyForColor(color, _colorBottomCounts[color]);
    return h;
}

int Heuristic::UpdateH(int prevH, const State& before, const State& after, int from, int to, bool update)
{
    // One colour serves both bolts: the source loses its bottom nut only if the moved run was all
    // it held, and the target gains one only if it was empty.
    int h = prevH, color = before[from].Last();
    for (int index : {from, to}) {
        h += MovesToClear(after, index) - MovesToClear(before, index);
        if (index >= after.NumWholeBottles()) continue;
        int& bottoms = _colorBottomCounts[color];
        int newBottoms = bottoms + int(before[index].Empty()) - int(after[index].Empty());
        h += GetPenaltyForColor(color, newBottoms) - GetPenaltyForColor(color, bottoms);
        // When a whole bolt moves to an empty one, with 1 bottom and 1 needed, the count goes 1,
        // 0, 1 and no penalty arises. Left at 1 after the source, it would charge the target for
        // 2.
        if (update) bottoms = newBottoms;
    }
    return h;
}

}  // namespace lumidor::ring_sort::solver_new3
