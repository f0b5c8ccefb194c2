/*
 * Deals a table by drawing random pictures and laying two of each in random order.
 */
#include "games/arcade/card_pairs/table.h"

#include <numeric>

#include "foundation/random_pick.h"

namespace lumidor::card_pairs {

Table Table::Dealt(int numCards, Random& random)
{
    std::vector<int> pool(pictureNames.size());
    std::iota(pool.begin(), pool.end(), 0);
    Shuffle(pool, random);

    Table table;
    for (int card = 0; card < numCards; ++card) {
        table.cards.push_back(card);
        // Cards 2 and 3 both take pool[1], so numCards should be even and at most 24.
        table.pictures.push_back(pool[card / 2]);
    }
    Shuffle(table.pictures, random);
    return table;
}

}  // namespace lumidor::card_pairs
