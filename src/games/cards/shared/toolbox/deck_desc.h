// A deck, described by how often it has each card.
//
//     auto spades = ClassicCardDeckDesc::Builder().AddCardForEachRankOfSuit(ClassicSuit::Spades, 4).Build();
//     ClassicCards deck = spades.CreateDeck();
#pragma once
#include <optional>
#include <ranges>

#include "games/cards/shared/classic/classic_card.h"

namespace lumidor::cards {

class ClassicCardDeckDesc {
    struct CardCount {
        ClassicSuit suit;
        ClassicRank rank;
        int count;
    };
    using CardCounts = std::vector<CardCount>;  // in the order in which they were first added

public:
    // Good for one deck: after Build everything throws std::logic_error.
    class Builder {
    public:
        Builder& AddCard(ClassicSuit suit, ClassicRank rank, int count);  // std::out_of_range below 1
        Builder& AddCardForEachRankOfSuit(ClassicSuit suit, int count);
        Builder& AddClassic52(int count);
        ClassicCardDeckDesc Build();
        bool IsBuilt() const { return !cardCounts; }

    private:
        CardCounts& Counts();
        std::optional<CardCounts> cardCounts = CardCounts();
    };

    static ClassicCardDeckDesc CreateStandard() { return Builder().AddClassic52(1).Build(); }
    static ClassicCardDeckDesc CreateDouble() { return Builder().AddClassic52(2).Build(); }

    ClassicCards CreateDeck() const;  // each card's place in the list is its deckIndex
    // The same cards, each made when it is asked for.
    auto GetCards() const
    {
        return std::views::iota(0, CountCards()) |
               std::views::transform([deck = *this](int index) { return deck.CardAt(index); });
    }
    int CountCards() const;

private:
    explicit ClassicCardDeckDesc(CardCounts counts) : counts_(std::move(counts)) {}
    ClassicCard CardAt(int index) const;

    CardCounts counts_;
};

}  // namespace lumidor::cards
