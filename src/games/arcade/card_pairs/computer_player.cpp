/*
 * Chooses two cards for the computer, by chance or from the cards it has memorized. A known pair
 * comes first, then a known match for a random card, then two random cards.
 */
#include "games/arcade/card_pairs/computer_player.h"

namespace lumidor::card_pairs {

void MemoryBot::AddAllCards(TwoCards cards)
{
    for (int card : cards)
        if (std::ranges::count(memorizedCards_, card) == 0) memorizedCards_.push_back(card);
}

void MemoryBot::RemoveAll(TwoCards cards)
{
    for (int card : cards) std::erase(memorizedCards_, card);
}

TwoCards MemoryBot::GetBotCards(const Table& table, Random& random) const
{
    int count = int(table.cards.size()), place = random.Int(0, count);
    // A step of at least 1 and less than count keeps the two cards different: of 12 cards, place
    // 10 and step 5 give place 15 % 12 = 3.
    int first = table.cards[place], second = table.cards[(place + random.Int(1, count)) % count];

    float draw = random.Value();
    // With the easy window a draw of 0.5 leaves the choice to chance, which may still hit a pair.
    if (draw < difficulty_.x || draw > difficulty_.y) return {first, second};
    if (auto pair = GetMemorizedPair(table)) return *pair;
    return {first, SearchMatchingCard(table, first).value_or(second)};
}

std::optional<TwoCards> MemoryBot::GetMemorizedPair(const Table& table) const
{
    for (int card : memorizedCards_)
        if (auto match = SearchMatchingCard(table, card)) return TwoCards{card, *match};
    return std::nullopt;
}

std::optional<int> MemoryBot::SearchMatchingCard(const Table& table, int card) const
{
    for (int other : memorizedCards_)
        if (table.IsPair({card, other})) return other;
    return std::nullopt;
}

}  // namespace lumidor::card_pairs
