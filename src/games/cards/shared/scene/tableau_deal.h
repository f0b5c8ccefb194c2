// The order in which a solitaire's columns are dealt.
#pragma once
#include <span>
#include <vector>

namespace lumidor::cards {

// The column of each card in turn: passes from left to right until every column lacks only its last card, the
// one that will lie face up, and then one more pass.
std::vector<int> TableauDealOrder(std::span<const int> targetPileCounts, int numDecks);

// Deals from the end of `pile`, as long as it has cards.
template<class T>
std::vector<std::vector<T>> DealTableau(std::vector<T>& pile, std::span<const int> targetPileCounts,
                                        int numDecks)
{
    std::vector<std::vector<T>> columns(targetPileCounts.size());
    for (int column : TableauDealOrder(targetPileCounts, numDecks)) {
        if (pile.empty()) break;
        columns[column].push_back(pile.back());
        pile.pop_back();
    }
    return columns;
}

}  // namespace lumidor::cards
