/*
 * Plans a deal by counting down a copy of the wanted pile sizes and noting a column for each card.
 */
#include "games/cards/shared/scene/tableau_deal.h"

#include "foundation/log/enforce.h"

namespace lumidor::cards {

std::vector<int> TableauDealOrder(std::span<const int> targetPileCounts, int numDecks)
{
    constexpr int maxRepeats = 20;
    std::vector<int> order, remaining(targetPileCounts.begin(), targetPileCounts.end());
    auto pass = [&](int keep) {
        std::size_t before = order.size();
        for (int column = 0; column < int(remaining.size()); ++column) {
            if (remaining[column] <= keep) continue;
            order.push_back(column);
            --remaining[column];
        }
        return order.size() > before;
    };

    // Sizes 1, 2, 3 give columns 1, 2 and then 2 here; the last pass adds 0, 1, 2. A pass that
    // deals nothing ends the loop.
    for (int repeat = 0; pass(1); ++repeat)
        if (!Enforce::LessThan(repeat, maxRepeats, "Infinite looping!?")) break;
    for (int count : remaining) Enforce::InRange(count, numDecks == 2 ? 1 : 0, 2);
    pass(0);
    return order;
}

}  // namespace lumidor::cards
