// What one bolt or bottle holds, and how colours go from one to another.
#pragma once
#include <string>
#include <vector>

namespace lumidor::sorting {

struct Move {
    int from = 0, to = 0;
    int amount = 0;          // 0: the pour was refused
    int amountRevealed = 0;  // hidden colours of the source that it uncovered

    friend bool operator==(const Move&, const Move&) = default;
    std::string ToString() const;
};

struct Pile {
    static constexpr int maxColors = 15;

    int id = 0;                       // its index on the board
    std::vector<int> bottleColorIds;  // from the bottom up
    int numberOfColorsHidden = 0;     // the lowest so many
    int numPerBottle = 4;
    int numUnlockedSegments = 4;  // usable slots, from the bottom

    friend bool operator==(const Pile&, const Pile&) = default;

    int NumberOfColorsInBottle() const { return int(bottleColorIds.size()); }
    int NumEmptySlots() const { return numUnlockedSegments - NumberOfColorsInBottle(); }
    int TopColorId() const { return IsEmpty() ? -1 : bottleColorIds.back(); }
    int NumberOfTopColorLayers() const;  // the visible run of the top colour
    int GetNumTopSameColorIgnoringHidden() const;

    bool IsEmpty() const { return bottleColorIds.empty(); }
    bool IsFull() const { return NumberOfColorsInBottle() == numPerBottle; }
    bool IsAllSameColor() const { return GetNumTopSameColorIgnoringHidden() == NumberOfColorsInBottle(); }
    bool IsFullWithOneColor() const { return IsFull() && IsAllSameColor(); }
    bool IsFullyLocked() const { return numUnlockedSegments == 0; }
    bool IsFullyOrPartiallyLocked() const { return numUnlockedSegments < numPerBottle; }
    bool IsOnlyPartiallyLocked() const { return !IsFullyLocked() && IsFullyOrPartiallyLocked(); }
    bool IsDoneRevealing() const { return numberOfColorsHidden < std::max(1, NumberOfColorsInBottle()); }
    bool CanPourIntoBottle(int colorIndex) const;  // asked of the destination

    void AddColor(int colorId);  // reports a full pile and leaves it as it is
    void HideColors();           // all but the top one

    std::string ToString() const;
};

// All piles of a level. The last one is the extra one, which begins locked.
using Board = std::vector<Pile>;

// A word for each pile, its colours from the bottom up; "-" is an empty one. The last is the extra pile, with
// so many slots unlocked.
Board BoardOf(std::string_view words, int unlocked = 0, int numPerBottle = 4);

// Moves as much of the visible top run as fits, without asking whether it may. A hidden colour that comes to
// the top is revealed, with all of its colour right below it.
Move Pour(Pile& src, Pile& dst);
void Undo(Pile& src, Pile& dst, const Move& move);
bool IsSolved(const Board& board);
bool HasUsefulPour(const Board& board);  // one that does more than move a pile of one colour elsewhere

// These report what is wrong.
bool CheckCanUndo(const Board& board, const Move& lastMove, const std::vector<Move>& moves);
bool CheckStateOk(const Board& board, const std::vector<Move>& moves);

// A line for each pile, such as "Bolt2: 4? 0 0 _": colours from the bottom, "?" hidden, "_" free, "#" locked.
std::string Describe(const Board& board, std::string_view kind);

// The piles that can be used, in one of the solvers' forms. Hidden colours count as known.
template<class S>
S ToSolverState(const Board& board, bool ignoreUnlocked = false)
{
    const Pile& last = board.back();
    bool withLast = !ignoreUnlocked && !last.IsFullyLocked();
    int count = int(board.size()) - (withLast ? 0 : 1);
    S state(count, last.numPerBottle, withLast ? last.numUnlockedSegments : last.numPerBottle);
    for (int i = 0; i < count; ++i)
        for (int color : board[i].bottleColorIds) state.AddColor(i, color);
    return state;
}

}  // namespace lumidor::sorting
