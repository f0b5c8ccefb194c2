/*
 * Plays the rules directly on the grid and reports each change as a step that can be shown. A
 * placed stack's cell goes into `stacksToCheck`; `NextStep` works off that queue with transfers,
 * and only when it yields none looks over the grid for completed runs. A removal queues its cell
 * again, so the next call may find new transfers. The chain ends when neither search finds
 * anything, and that also ends a grab.
 */
#include "games/sorting/hexagon_sort/round.h"

#include <algorithm>

#include "foundation/text/format.h"

namespace lumidor::hexagon_sort {

// --- what the player does -----------------------------------------------------------------------------

void Round::FillHand(Difficulty difficulty, bool isPower, Random& random)
{
    // A power deals at the same count, so it doesn't bring the next stage of settings nearer.
    if (!isPower) ++handCount;
    hand = DealHand(GetHandSettings(HandSettingsFor(difficulty), handCount), random);
}

bool Round::IsHandEmpty() const
{
    return std::ranges::all_of(hand, &Pieces::empty);
}

void Round::PlaceHand(int slot, Vec2i target)
{
    OnStackPlaced(hand.at(slot), target);
}

void Round::Grab(Vec2i from, Vec2i target)
{
    // Stays set until `NextStep` finds nothing more, so runs completed by stacks dropped in the
    // meantime score nothing either.
    isGrabActive = true;
    hasFreeGrab = false;
    OnStackPlaced(grid.Get(from).Stack, target);
}

void Round::OnStackPlaced(Pieces& from, Vec2i target)
{
    // The exchange empties the hand slot or the old cell but keeps the slot itself, so the other
    // slots keep their numbers. A stack still on the target would be overwritten.
    grid.Get(target).Stack = std::exchange(from, {});
    hasStartedToPlay = true;
    stacksToCheck.push_back(target);
}

// --- what follows from it -----------------------------------------------------------------------------

std::optional<Step> Round::NextStep()
{
    // Transfers come before removals: a placed run of 10 beside a matching run of 4 first grows to
    // 14 and then leaves as one.
    if (auto transfers = CheckForTransfers(); !transfers.empty()) return Step{.transfers = transfers};
    if (auto removals = CheckAllGrid(); !removals.empty()) return Step{.removals = removals};
    isGrabActive = false;
    return {};
}

void Round::Settle()
{
    while (NextStep()) {
    }
}

// A stack that gained or lost pieces stays first in line.
std::vector<Transfer> Round::CheckForTransfers()
{
    for (; !stacksToCheck.empty(); stacksToCheck.pop_front())
        if (auto transfers = CheckNeighborhood(stacksToCheck.front()); !transfers.empty()) return transfers;
    return {};
}

// The source gathers its neighbours' runs. If it has other colours below and one neighbour has none, it hands
// them all on to that one.
std::vector<Transfer> Round::CheckNeighborhood(Vec2i source)
{
    const HexagonSortStack& stack = grid.Get(source);
    // A queued cell may have been emptied since, and `TopPiece` needs a piece.
    if (!stack.HasPieces()) return {};
    std::vector<Vec2i> candidates = GetNeighborsWithPieces(source, stack.TopPiece());
    std::optional<Vec2i> receiver;
    for (Vec2i candidate : candidates)
        if (!receiver && stack.HasMultipleTypes() && !grid.Get(candidate).HasMultipleTypes())
            receiver = candidate;

    std::vector<Transfer> transfers = ReceiveStackFromOthers(source, candidates, receiver);
    // Comes last so that the gathered pieces go along. With "00", "20" and "100" in a row, the
    // middle takes 2 from the right and then passes 3 to the left.
    if (receiver) transfers.push_back(TransferBetweenStacks(*receiver, source));
    return transfers;
}

std::vector<Transfer> Round::ReceiveStackFromOthers(Vec2i receiver, const std::vector<Vec2i>& others,
                                                    std::optional<Vec2i> avoid)
{
    std::vector<Transfer> transfers;
    for (Vec2i other : others)
        if (other != avoid) transfers.push_back(TransferBetweenStacks(receiver, other));
    return transfers;
}

const HexagonSortStack* Round::GetStackByCoord(Vec2i cell) const
{
    return grid.InBounds(cell) ? &grid.Get(cell) : nullptr;
}

std::vector<Vec2i> Round::GetNeighborsWithPieces(Vec2i cell, HexaPieceType top) const
{
    std::vector<Vec2i> found;
    for (Vec2i other : Neighbours(cell))
        if (auto* stack = GetStackByCoord(other); stack && stack->HasPieces() && stack->TopPiece() == top)
            found.push_back(other);
    return found;
}

Transfer Round::TransferBetweenStacks(Vec2i receiver, Vec2i sender)
{
    // The receiver's top colour stays the same, but the sender may now show another one, so it is
    // the sender that needs a new look.
    stacksToCheck.push_back(sender);
    return {sender, receiver, grid.Get(receiver).TransferFromStack(grid.Get(sender))};
}

std::vector<Removal> Round::CheckAllGrid()
{
    std::vector<Removal> completedStacks;
    // The list is a copy, so emptying cells on the way doesn't disturb the loop.
    for (Vec2i cell : GetFilledStacks())
        if (auto removal = CheckSequenceCompleted(cell)) completedStacks.push_back(*removal);
    return completedStacks;
}

std::optional<Removal> Round::CheckSequenceCompleted(Vec2i source)
{
    Pieces& pieces = grid.Get(source).Stack;
    int run = GetTopSequence(pieces), points = isGrabActive ? 0 : run;
    if (run < completeRun) return {};
    // The whole run leaves, not just `completeRun` pieces, and outside a grab each piece gives a
    // point. Pieces lie from the bottom up, so shortening the vector takes them off the top.
    pieces.resize(pieces.size() - run);
    stacksToCheck.push_back(source);
    OnScorePoints(points);
    return Removal{source, run, points};
}

void Round::OnScorePoints(int points)
{
    score += points;
    // Locks open within the step that scored, before any view has shown the points.
    for (Vec2i cell : AllCoords(grid)) grid.Get(cell).TryToRemoveScoreLock(score);
}

// --- questions ----------------------------------------------------------------------------------------

std::vector<Vec2i> Round::GetFilledStacks() const
{
    std::vector<Vec2i> cells = AllCoords(grid);
    std::erase_if(cells, [this](Vec2i cell) { return !grid.Get(cell).HasPieces(); });
    return cells;
}

bool Round::HasMovements() const
{
    // Locked and hidden cells have no pieces either, but don't count as room.
    return std::ranges::any_of(AllCoords(grid), [this](Vec2i cell) { return grid.Get(cell).IsFree(); });
}

std::string Round::ToString() const
{
    std::string text = Format("score {0}, hand {1}, free: hammer {2}, grab {3}, refresh {4}\n", score,
                              handCount, int(hasFreeHammer), int(hasFreeGrab), int(hasFreeRefresh));
    // The row with the highest y is printed first.
    for (int y = grid.height - 1; y >= 0; --y) {
        text += Format("row {0}:", y);
        for (int x = 0; x < grid.width; ++x) text += " " + grid.Get(x, y).ToString();
        text += "\n";
    }
    text += "in hand:";
    for (auto& pieces : hand) text += " " + HexagonSortStack{.Stack = pieces}.ToString();
    return text;
}

}  // namespace lumidor::hexagon_sort
