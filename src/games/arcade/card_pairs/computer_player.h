// The computer remembers every card that it has seen, but uses its memory only on a share of its turns.
#pragma once
#include <optional>

#include "games/arcade/card_pairs/table.h"

namespace lumidor::card_pairs {

// It plays from memory when a draw from 0 to 1 falls between x and y.
constexpr Vec2 easyWindow{0, 0.3f}, mediumWindow{0, 0.6f}, hardWindow{0, 0.95f};

class MemoryBot {
public:
    explicit MemoryBot(Vec2 difficulty) : difficulty_(difficulty) {}

    void AddAllCards(TwoCards cards);
    void RemoveAll(TwoCards cards);
    TwoCards GetBotCards(const Table& table, Random& random) const;

private:
    std::optional<TwoCards> GetMemorizedPair(const Table& table) const;
    std::optional<int> SearchMatchingCard(const Table& table, int card) const;

    Vec2 difficulty_;
    std::vector<int> memorizedCards_;  // in the order in which they were first seen
};

}  // namespace lumidor::card_pairs
