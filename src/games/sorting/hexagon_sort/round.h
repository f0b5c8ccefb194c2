// One game of hexagon sort: the board, the hand and the score.
//
// After a drop, call `NextStep` until it has nothing left. Each step is complete in here before the views
// begin to show it, so the round can be saved, and another stack dropped, at any moment.
#pragma once
#include <deque>
#include <optional>

#include "games/sorting/hexagon_sort/grid.h"
#include "games/sorting/hexagon_sort/hand.h"

namespace lumidor::hexagon_sort {

struct Transfer {
    Vec2i sender, receiver;
    int count = 0;
    friend bool operator==(const Transfer&, const Transfer&) = default;
};

struct Removal {
    Vec2i cell;
    int count = 0, points = 0;
};

// Either runs that go from stack to stack one after the other, or completed runs that leave together.
struct Step {
    std::vector<Transfer> transfers;
    std::vector<Removal> removals;
};

struct Round {
    static constexpr int completeRun = 10;

    Grid grid;
    std::vector<Pieces> hand;
    int handCount = 0;  // hands dealt, other than by Refresh
    int score = 0;
    std::deque<Vec2i> stacksToCheck;  // their neighbours are still to be looked at
    bool hasFreeHammer = true, hasFreeGrab = true, hasFreeRefresh = true;
    bool hasStartedToPlay = false;
    bool isGrabActive = false;  // what a grabbed stack sets off scores nothing

    friend bool operator==(const Round&, const Round&) = default;

    void FillHand(Difficulty difficulty, bool isPower, Random& random);
    bool IsHandEmpty() const;

    // The target must be free.
    void PlaceHand(int slot, Vec2i target);
    void Grab(Vec2i from, Vec2i target);
    void Hammer(Vec2i cell) { grid.Get(cell).Stack.clear(); }
    void RemoveRVLock(Vec2i cell) { grid.Get(cell) = {}; }

    std::optional<Step> NextStep();
    void Settle();  // all steps at once

    std::vector<Vec2i> GetFilledStacks() const;
    bool HasMovements() const;  // a cell is free
    bool IsEmptyGrid() const { return GetFilledStacks().empty(); }
    std::string ToString() const;

private:
    void OnStackPlaced(Pieces& from, Vec2i target);
    std::vector<Transfer> CheckForTransfers();
    std::vector<Transfer> CheckNeighborhood(Vec2i source);
    const HexagonSortStack* GetStackByCoord(Vec2i cell) const;  // null outside the grid
    std::vector<Vec2i> GetNeighborsWithPieces(Vec2i cell, HexaPieceType top) const;
    std::vector<Transfer> ReceiveStackFromOthers(Vec2i receiver, const std::vector<Vec2i>& others,
                                                 std::optional<Vec2i> avoid);
    Transfer TransferBetweenStacks(Vec2i receiver, Vec2i sender);
    std::vector<Removal> CheckAllGrid();
    std::optional<Removal> CheckSequenceCompleted(Vec2i source);
    void OnScorePoints(int points);
};

}  // namespace lumidor::hexagon_sort
