/*
 * Builds the move lists and keeps the memories that sort them. Captures are ranked by the pieces
 * involved, quiet moves by how they fared earlier in the search.
 */
#include "games/chess/shared/second_engine/move_order.h"

namespace lumidor::chess::second {
namespace {

MoveList Sorted(MoveList list)
{
    std::ranges::sort(list, std::greater(), &SortedMove::Priority);
    return list;
}

}  // namespace

void KillerMoves::Expand(int depth)
{
    // Get and Add count from the back, so growing at the back keeps the root's slots first: index
    // 4 - 4 and then 5 - 5.
    moves_.resize(std::max<std::size_t>(moves_.size(), depth));
}

void KillerMoves::Add(Move move, int depth)
{
    Slots& slots = moves_[moves_.size() - depth];
    // The last slot is left out of the search, so an unknown move pushes it out. From A B C D,
    // adding C gives C A B D and adding E gives E A B C.
    auto replaced = std::find(slots.begin(), slots.end() - 1, move);
    std::shift_right(slots.begin(), replaced + 1, 1);
    slots[0] = move;
}

float History::Value(const Board& position, Move move) const
{
    auto [good, bad] = tallies_[Index(position, move)];
    // The 1 avoids a division by zero and gives an untried move 0.
    return float(good) / float(good + bad + 1);
}

void History::Scale()
{
    for (Tally& tally : tallies_) tally = {tally.Positive / 2, tally.Negative / 2};
}

MoveList MoveList::SortedCaptures(const Board& position)
{
    MoveList list;
    position.CollectCaptures([&](Move move) {
        // A pawn taking a queen gets 6 * 5 - 1 = 29, a queen taking a queen 25. En passant finds
        // its target empty and gets -1.
        list.push_back(
            {float(MaxOrder * Order(position[move.ToSquare]) - Order(position[move.FromSquare])), move});
    });
    return Sorted(std::move(list));
}

MoveList MoveList::SortedQuiets(const Board& position, const History& history)
{
    MoveList list = Quiets(position);
    for (auto& [priority, move] : list) priority = history.Value(position, move);
    return Sorted(std::move(list));
}

MoveList MoveList::Quiets(const Board& position)
{
    MoveList list;
    list.reserve(48);
    position.CollectQuiets([&](Move move) { list.push_back({0, move}); });
    return list;
}

}  // namespace lumidor::chess::second
