// The piles of a solitaire with one deck, as plain values, and the rules that klondike and freecell share.
#pragma once
#include <optional>
#include <span>

#include "games/cards/shared/card_info.h"

namespace lumidor::cards {

enum class PileKind {
    GamePile,    // a column
    TargetPile,  // a foundation; its index is its suit
    FreePile,    // a free cell
    BigPile,     // stock and waste in one
};

struct PileId {
    PileKind kind = PileKind::GamePile;
    int index = 0;

    static constexpr PileId Column(int index) { return {PileKind::GamePile, index}; }
    static constexpr PileId Foundation(Suit suit) { return {PileKind::TargetPile, int(suit)}; }
    static constexpr PileId Cell(int index) { return {PileKind::FreePile, index}; }

    bool IsGamePile() const { return kind == PileKind::GamePile; }
    bool IsTargetPile() const { return kind == PileKind::TargetPile; }
    bool IsFreePile() const { return kind == PileKind::FreePile; }
    bool IsBigPile() const { return kind == PileKind::BigPile; }
    std::string ToString() const;  // for scripts: "Column1", "Foundation4", "Cell2", "Stock"
    friend bool operator==(PileId, PileId) = default;
};

struct Pile {
    PileId id;
    CardList cards;

    std::optional<CardInfo> PileEnd() const;  // the top card
    // The same once the card, if it lies here, has been picked up with all above it.
    std::optional<CardInfo> PileEndWithout(CardInfo card) const;
    CardList RunFrom(CardInfo card) const;  // the card and all above it; empty when it isn't here
    bool EndsWith(const CardList& run) const;
    int GetUnrevealedCount() const;
    friend bool operator==(const Pile&, const Pile&) = default;
};

struct Move {
    CardList movedCards;
    PileId sourcePile, destinationPile;

    std::string ToString() const;
    friend bool operator==(const Move&, const Move&) = default;
};

// Each card is one lower than the one below it, and of the other colour.
bool IsInOrder(std::span<const CardInfo> run);

class Table {
public:
    Table(int numColumns, PileKind otherKind, int numOthers);

    Pile& operator[](PileId id);  // throws std::out_of_range
    const Pile& operator[](PileId id) const { return const_cast<Table&>(*this)[id]; }
    // Foundations, columns, then the others: the order of saved games.
    std::span<Pile> AllPiles() { return piles_; }
    std::span<const Pile> AllPiles() const { return piles_; }
    std::span<const Pile> TargetPiles() const { return AllPiles().first(numSuits); }
    std::span<const Pile> GamePiles() const { return AllPiles().subspan(numSuits, numColumns_); }
    std::span<const Pile> OtherPiles() const { return AllPiles().subspan(numSuits + numColumns_); }
    const Pile& PileOf(CardInfo card) const;

    int HomeCount(Suit suit) const { return int(piles_[int(suit)].cards.size()); }
    bool CanGoHome(CardInfo card) const { return card.number == HomeCount(card.suit) + 1; }
    bool AllAreHome() const;
    // Takes the top cards of one pile to the top of another.
    void Shift(int count, PileId from, PileId to);

    // Throws unless each of the 52 cards is there once and the foundations are in order.
    void CheckAllCardsGood() const;
    std::string ToString() const;  // a line for each pile
    friend bool operator==(const Table&, const Table&) = default;

private:
    int numColumns_;
    std::vector<Pile> piles_;
};

}  // namespace lumidor::cards
