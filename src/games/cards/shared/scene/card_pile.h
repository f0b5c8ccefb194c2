// A pile of scene cards. Every change arranges it anew with the CardLayout on its object and moves the cards
// that have to move.
//
//     auto& hand = table.Add("Hand");
//     hand.With<CardLayout>(CardLayout::LayoutKind::Horizontal).revealed = true;   // before the pile
//     auto& pile = hand.With<CardPile<MyCard>>();
//     pile.Initialize(animator);
//     co_await Seconds(pile.PlaceSceneCard(*deck.TakeSceneCard(card)));
#pragma once
#include <utility>

#include "collections/list_extensions.h"
#include "games/cards/shared/scene/card_animator.h"
#include "games/cards/shared/scene/card_layout.h"
#include "games/cards/shared/scene/tableau_deal.h"

namespace lumidor::cards {

// What plain and pooled piles have in common.
template<class TCard>
class ArrangedPile : public Component, public ICardPlacement<TCard> {
public:
    using Cards = typename ICardPlacement<TCard>::Cards;

    float dealStaggerSeconds = 0.1f;  // between the starts of cards that are placed together
    float swelling = 0;               // by what share they grow on their way
    Ref<CardLayout> layout = object.template Get<CardLayout>();

    const Cards& SceneCards() const { return sceneCards; }  // the bottom card first
    bool HasSceneCard(const TCard& card) const { return IndexOfCard(card) >= 0; }

protected:
    int IndexOfCard(const TCard& card) const
    {
        return IndexOf(sceneCards, [&](auto* each) { return card == each->Card(); });
    }
    // These two arrange nothing, and give null where there is no such card.
    SceneCard<TCard>* RemoveSceneCard(const TCard& card) { return RemoveSceneCardAt(IndexOfCard(card)); }
    SceneCard<TCard>* RemoveSceneCardAt(int index)
    {
        if (index < 0 || index >= int(sceneCards.size())) return nullptr;
        auto* card = sceneCards[index];
        sceneCards.erase(sceneCards.begin() + index);
        return card;
    }
    void Append(const Cards& cards)
    {
        for (auto* card : cards) {
            card->object.SetParent(object, Keep::World);
            sceneCards.push_back(card);
        }
    }

    Cards sceneCards;
    Ref<CardAnimator> animator;
};

template<class TCard>
class CardPile : public ArrangedPile<TCard> {
public:
    using Cards = typename ICardPlacement<TCard>::Cards;

    virtual void Initialize(CardAnimator& cardAnimator) { this->animator = cardAnimator; }

    // --- taking: the caller places the cards elsewhere. These two leave the rest where it is -----------
    virtual Cards TakeAllCards() { return std::exchange(this->sceneCards, {}); }
    virtual Cards PopCards(int count)
    {
        auto& all = this->sceneCards;
        if (count < 0 || count > int(all.size())) throw std::out_of_range("The pile has fewer cards");
        Cards top(all.end() - count, all.end());
        all.resize(all.size() - count);
        return top;
    }

    // --- these arrange what is left. Cards that the pile doesn't have are null, or left out -------------
    SceneCard<TCard>* TakeSceneCard(const TCard& card) override
    {
        return Arranged(this->RemoveSceneCard(card));
    }
    virtual SceneCard<TCard>* TakeSceneCardAt(int index) { return Arranged(this->RemoveSceneCardAt(index)); }
    Cards TakeSceneCards(const std::vector<TCard>& cards) override
    {
        Cards taken;
        for (auto& card : cards)
            if (auto* found = this->RemoveSceneCard(card)) taken.push_back(found);
        return Arranged(taken);
    }
    // Deals a solitaire's columns from the top.
    virtual std::vector<Cards> TakeSceneCards(std::span<const int> targetPileCounts, int numDecks)
    {
        return Arranged(DealTableau(this->sceneCards, targetPileCounts, numDecks));
    }

    // --- placing -----------------------------------------------------------------------------------------
    float PlaceSceneCard(SceneCard<TCard>& placedCard, float delay = 0) override
    {
        return PlaceSceneCards({&placedCard}, delay);
    }
    float PlaceSceneCards(const Cards& placedCards, float delay = 0) override
    {
        this->Append(placedCards);
        return ArrangeSceneCards(delay, placedCards);
    }
    virtual void TeleportSceneCards(const Cards& placedCards)
    {
        this->Append(placedCards);
        this->animator->TeleportCards(Transitions(0, {}));
    }
    // How long a placement that is still to be made will take.
    virtual float PlaceSceneCardsAnimationDuration(int nCards, float delay) const
    {
        return delay + this->animator->MoveDuration() + this->dealStaggerSeconds * std::max(nCards - 1, 0);
    }

protected:
    // `delayedCards` start one after the other from `initialDelay` on, all others at once.
    virtual float ArrangeSceneCards(float initialDelay, const Cards& delayedCards)
    {
        return this->animator->MoveCards(Transitions(initialDelay, delayedCards));
    }
    // Where each card belongs, and when it starts.
    virtual std::vector<CardTransition> Transitions(float initialDelay, const Cards& delayedCards) const
    {
        auto transitions = TransitionsOf(this->sceneCards);
        this->layout->Arrange(transitions);
        Stagger(transitions, initialDelay, delayedCards);
        return transitions;
    }
    void Stagger(std::span<CardTransition> transitions, float delay, const Cards& delayedCards) const
    {
        for (auto& transition : transitions) {
            if (!Contains(delayedCards, transition.sceneCard)) continue;
            transition.animationDelay = delay;
            transition.swelling = this->swelling;
            delay += this->dealStaggerSeconds;
        }
    }

private:
    template<class Taken>
    Taken Arranged(Taken taken)
    {
        ArrangeSceneCards(0, {});
        return taken;
    }
};

}  // namespace lumidor::cards
