// The spots of the table that hold a list of cards and know where these lie: the dealer's pile, the trick and
// the cards chosen to pass. All that moves cards answers the seconds until the last one has arrived.
#pragma once
#include "games/cards/hearts/cards/card_manager.h"

namespace lumidor::hearts {

// By itself a pile.
class HeartsCardPlacement : public Component {
public:
    bool isHandRevealed = false;
    int baseSortingOrder = 0;
    float cardScale = 1;
    HsCards Cards;  // as they are shown

    explicit HeartsCardPlacement(HeartsCardManager& cardManager) : cardManager(cardManager) {}

    virtual void Clear() { Cards.clear(); }  // no card moves
    float AddCardAnimated(HsCardId cardId);
    float AddCardsAnimated(const HsCards& cardIds, float delay = 0);
    void AddCardsTeleported(const HsCards& cardIds);

protected:
    virtual void SortCards() {}
    virtual float AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool simultaneous);
    float AnimateCardTo(HeartsCard& card, CardPose pose, float delay, std::optional<Ease> curve = {}) const;
    // The card takes its new drawing order about half way.
    float AnimateCardTo(HeartsCard& card, int sortingOrder, CardPose pose, float delay,
                        std::optional<Ease> curve = {}) const;
    HeartsCard& CardOf(HsCardId cardId) const { return *cardManager.GetCardById(cardId); }
    void Append(const HsCards& cardIds);  // and sorts

    HeartsCardManager& cardManager;

private:
    void TurnAsThePile(HeartsCard& card) const;
};

class HeartsTrickPlacement : public HeartsCardPlacement {
public:
    std::vector<Ref<SceneObject>> cardLocs;  // by seat

    using HeartsCardPlacement::HeartsCardPlacement;
    Vec3 CardPositionForPlayer(HsPlayerId player) const;  // in the world
    float AddPlayedCardAnimated(HsPlayerId player, HsCardId cardId);
    void DimAllExcept(HsCardId winningId);

private:
    const SceneObject* LocationOf(HsPlayerId player) const;
};

class HeartsPassPlacement : public HeartsCardPlacement {
public:
    std::vector<Ref<SceneObject>> cardLocs;

    using HeartsCardPlacement::HeartsCardPlacement;
    float SetPassCardsAnimated(HsPassCards pass, float delay);

protected:
    float AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool simultaneous) override;
};

class HeartsPassSelection : public HeartsPassPlacement {
public:
    using HeartsPassPlacement::HeartsPassPlacement;
    HsPassCards GetPassCards() const;  // only when exactly three are selected
};

}  // namespace lumidor::hearts
