#include "games/paths/flow/making/cover_counter.h"

namespace lumidor::flow {
namespace {

// One slot for each column's downward edge, and the last for the edge to the right of the cell just done. A
// slot is 0 without a line, 1 + p for a line from a dot of piece p, or a label from 16 on that the two ends
// of a line without a dot share.
class Frontier {
public:
    static constexpr int side = 11, firstLabel = 16, newLabel = 31;

    std::uint64_t bits = 0;

    int Get(int slot) const { return int(bits >> 5 * slot & 31); }
    Frontier With(int slot, int end) const { return {bits ^ std::uint64_t(Get(slot) ^ end) << 5 * slot}; }
    // Joins two ends that are no longer in their slots. Nothing for a loop and for two colours.
    std::optional<Frontier> Joined(int a, int b) const
    {
        if (a > b) std::swap(a, b);
        if (b < firstLabel) return a == b ? std::optional(*this) : std::nullopt;
        for (int slot = 0; slot <= side; ++slot)
            if (Get(slot) == b) return With(slot, a);
        return {};
    }
    // Labels in the order of their first use, so that equal frontiers have equal bits.
    Frontier Relabelled() const
    {
        Frontier result = *this;
        int labels[32] = {}, next = firstLabel;
        for (int slot = 0; slot <= side; ++slot) {
            int end = Get(slot);
            if (end < firstLabel) continue;
            if (!labels[end]) labels[end] = next++;
            result = result.With(slot, labels[end]);
        }
        return result;
    }
};

// Hands every way through the cell to `emit`. A dot brings one line end of its own.
template<class Emit>
void Advance(const FlowLevel& level, Vec2i cell, Frontier from, Emit emit)
{
    int ends[3], count = 0;
    for (int end :
         {from.Get(cell.x), from.Get(Frontier::side), level.IsDot(cell) ? level.PieceAt(cell) + 1 : 0})
        if (end) ends[count++] = end;
    Frontier rest = from.With(cell.x, 0).With(Frontier::side, 0);
    bool canGoDown = cell.y + 1 < level.height(), canGoRight = cell.x + 1 < level.width();

    if (count == 0 && canGoDown && canGoRight)
        emit(rest.With(cell.x, Frontier::newLabel).With(Frontier::side, Frontier::newLabel));
    if (count == 1 && canGoDown) emit(rest.With(cell.x, ends[0]));
    if (count == 1 && canGoRight) emit(rest.With(Frontier::side, ends[0]));
    if (count == 2)
        if (auto joined = rest.Joined(ends[0], ends[1])) emit(*joined);
}

}  // namespace

std::optional<CoverCount> CountCovers(const FlowLevel& level, int maxFrontiers)
{
    // Sorted. A frontier that is reached in several ways stands there twice.
    std::vector<std::uint64_t> frontiers{0}, next;
    CoverCount count;
    for (auto [cell, x, y] : level.grid) {
        next.clear();
        for (auto bits : frontiers)
            Advance(level, {x, y}, {bits}, [&](Frontier to) { next.push_back(to.Relabelled().bits); });
        std::ranges::sort(next);
        frontiers.clear();
        for (int i = 0; i < std::ssize(next); ++i)
            if (i < 2 || next[i] != next[i - 2]) frontiers.push_back(next[i]);
        count.frontiers += int(frontiers.size());
        if (count.frontiers > maxFrontiers) return {};
    }
    count.covers = int(frontiers.size());
    return count;
}

}  // namespace lumidor::flow
