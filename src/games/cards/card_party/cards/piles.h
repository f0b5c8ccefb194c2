// The piles of the table. Each needs a CardPartyCardLayout on its object first.
#pragma once
#include "games/cards/card_party/cards/card_view.h"
#include "games/cards/shared/scene/pooled_card_pile.h"
#include "games/cards/shared/scene/user_hand.h"

namespace lumidor::card_party {

using CardPartyCardAnimator = cards::CardAnimator;
using CardPartyCardLayout = cards::CardLayout;
using SceneCard = cards::SceneCard<CpCard>;
using Transitions = std::vector<cards::CardTransition>;

// A computer player's hand, or a place where cards wait. A card that is alone in it glows.
class CardPartyCardPile : public cards::CardPile<CpCard> {
public:
    bool LastCardEffectEnabled = true;
    float maxCardOffset = 46, maxSpread = 260;  // a row closes up rather than grow beyond this

    Cards TakeAllCards() override;
    SceneCard* TakeSceneCard(const CpCard& card) override;
    using CardPile::TakeSceneCards;
    Cards TakeSceneCards(const CpCards& cards) override;
    float PlaceSceneCards(const Cards& placedCards, float delay = 0) override;
    void SetLastCardFx(bool show);

protected:
    float ArrangeSceneCards(float initialDelay, const Cards& delayedCards) override;
};

// The person's hand. When one row can't show every card's corner it goes on in another.
class CardPartyUserHand : public cards::UserHand<CpCard> {
public:
    void SetInteractive(bool interactive);  // shows with the next arrangement

protected:
    card_party::Transitions Transitions(float initialDelay, const Cards& delayedCards) const override;

private:
    void ArrangeRow(std::span<cards::CardTransition> row, float y, float scale, int firstOrder) const;
};

class CardPartyDiscardPile : public cards::PooledCardPile<CpCard> {
public:
    CardPartyCard* TopCard() const;
    float PlaceSceneCard(SceneCard& placedCard, float delay = 0) override;
    float PlaceSceneCards(const Cards& placedCards, float delay = 0) override;

protected:
    void Arrange(std::span<cards::CardTransition> transitions) override;

private:
    void AdvanceStagger();
};

// It makes a card when one is taken. What lies there is a stack of plain backs.
class CardPartyDrawPile : public cards::PooledCardPile<CpCard> {
public:
    static constexpr const char* stackName = "DrawPileCard";  // how the names of its touchable parts begin

    CardPartyDrawPile();
    int CardCount() const { return cardCount_; }
    void SetCardCount(int count);
    SceneObject* PartAt(Vec3 worldPoint) const;  // an empty pile can be touched too

    SceneCard* TakeSceneCard(const CpCard& card) override { return TakeSceneCards({card}).front(); }
    Cards TakeSceneCards(const CpCards& cards) override;
    float PlaceSceneCard(SceneCard& placedCard, float delay = 0) override;
    float PlaceSceneCards(const Cards& placedCards, float delay = 0) override;

private:
    float GrowAfter(float seconds, int numCards);
    void UpdateStack();

    int sortOrderAnimationBoost_ = 1000;
    Ref<SceneObject> well_;
    std::vector<Ref<SceneObject>> pileCards_;
    int cardCount_ = 0;
};

}  // namespace lumidor::card_party
