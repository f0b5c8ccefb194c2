// A long pile of which only the top shows. The cards below go back to a pool, and a card that is taken from
// among them comes out of the pool.
#pragma once
#include "framework/pool.h"
#include "games/cards/shared/scene/card_pile.h"

namespace lumidor::cards {

template<class TCard>
class PooledCardPile : public ArrangedPile<TCard> {
public:
    using Cards = typename ICardPlacement<TCard>::Cards;

    int keepActiveCount = 3;  // scene cards that stay once a placement has come to rest

    // The pool and the settings must last as long as the pile.
    virtual void Initialize(Pool<SceneCard<TCard>>& pool, const CardSettings* settings,
                            CardAnimator& cardAnimator)
    {
        cardPool = &pool;
        cardSettings = settings;
        this->animator = cardAnimator;
    }
    virtual void DestroyExistingCards() { Trim(0, int(this->sceneCards.size())); }

    // Never null. The rest stays where it is.
    SceneCard<TCard>* TakeSceneCard(const TCard& card) override { return &Take(card); }
    Cards TakeSceneCards(const std::vector<TCard>& cardIds) override
    {
        Cards taken;
        for (auto& card : cardIds) taken.push_back(&Take(card));
        return taken;
    }

    float PlaceSceneCard(SceneCard<TCard>& placedCard, float delay = 0) override
    {
        this->Append({&placedCard});
        auto transitions = TransitionsOf(this->sceneCards);
        transitions.back().animationDelay = delay;
        Arrange(transitions);
        return MoveAndTrim(transitions, 1);
    }
    // The stagger counts the cards that lie there already too.
    float PlaceSceneCards(const Cards& placedCards, float delay = 0) override
    {
        this->Append(placedCards);
        auto transitions = TransitionsOf(this->sceneCards);
        Arrange(transitions);
        for (int i = 0; i < int(transitions.size()); ++i)
            transitions[i].animationDelay = delay + i * this->dealStaggerSeconds;
        return MoveAndTrim(transitions, std::numeric_limits<int>::max());
    }

protected:
    virtual void Arrange(std::span<CardTransition> transitions) { this->layout->Arrange(transitions); }

private:
    SceneCard<TCard>& Take(const TCard& card)
    {
        if (auto* shown = this->RemoveSceneCard(card)) return *shown;
        auto& made = cardPool->Instantiate();
        made.Initialize(card, cardSettings);
        CardTransition transition = CardTransition::FromSceneCard(made);
        Arrange({&transition, 1});
        this->animator->TeleportCard(transition);
        return made;
    }
    float MoveAndTrim(std::span<const CardTransition> transitions, int maxRemoved)
    {
        float seconds = this->animator->MoveCards(transitions);
        GameTween::DelayedCall(
            *this, [this, maxRemoved] { Trim(keepActiveCount, maxRemoved); }, seconds);
        return seconds;
    }
    void Trim(int keep, int maxRemoved)
    {
        for (; maxRemoved > 0 && int(this->sceneCards.size()) > keep; --maxRemoved) {
            auto* bottom = this->RemoveSceneCardAt(0);
            GameTween::Cancel(*bottom);  // or its tweens would move the card that it becomes next
            if (cardPool) cardPool->Destroy(*bottom);
        }
    }

    Pool<SceneCard<TCard>>* cardPool = nullptr;
    const CardSettings* cardSettings = nullptr;
};

}  // namespace lumidor::cards
