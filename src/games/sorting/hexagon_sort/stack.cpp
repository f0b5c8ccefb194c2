/*
 * Measures the run of one colour on top of a stack and moves it whole to another stack; it also
 * opens score locks and prints a cell.
 */
#include "games/sorting/hexagon_sort/stack.h"

#include <algorithm>

namespace lumidor::hexagon_sort {

int GetTopSequence(const Pieces& pieces)
{
    // An empty stack gives 0 without a call of the lambda, which needs a last piece. "0022" gives
    // 2.
    auto other =
        std::find_if(pieces.rbegin(), pieces.rend(), [&](auto piece) { return piece != pieces.back(); });
    return int(other - pieces.rbegin());
}

int HexagonSortStack::TransferFromStack(HexagonSortStack& other)
{
    // The other stack must have pieces. From "100" onto "0" leaves "1" and "000".
    int count = other.GetTopSequence();
    Stack.insert(Stack.end(), count, other.TopPiece());
    other.Stack.resize(other.Stack.size() - count);
    return count;
}

bool HexagonSortStack::TryToRemoveScoreLock(int score)
{
    if (Status != TileState::LockedScore || AmountToUnlock > score) return false;
    *this = {};
    return true;
}

std::string HexagonSortStack::ToString() const
{
    if (Status == TileState::Hidden) return "-";
    if (Status == TileState::LockedRv) return "$";
    if (Status == TileState::LockedScore) return "#" + std::to_string(AmountToUnlock);
    std::string text;
    for (auto piece : Stack) text += char('0' + int(piece));
    return text.empty() ? "." : text;
}

}  // namespace lumidor::hexagon_sort
