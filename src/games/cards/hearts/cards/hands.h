// The hands: a straight row for a computer player, and for the person a fan that gives playable cards more
// room.
#pragma once
#include "games/cards/hearts/cards/placements.h"
#include "games/cards/hearts/core/rules.h"

namespace lumidor::hearts {

class HeartsPlayerHand : public HeartsCardPlacement {
public:
    float cardOffset = 34, standOutOffset = 50;
    Ref<SceneObject> discardLoc;  // where the tricks go that it wins
    HsCards StandOutCards;

    using HeartsCardPlacement::HeartsCardPlacement;
    void Clear() override;
    void AddStandOut(HsPassCards passCards);
    float AdjustCardsAnimated() { return AnimateCardsToPlacement(Cards, 0, true); }
    // The cards that it sends are moved by the hand that receives them.
    float PassCardsAnimated(HsPassCards sending, HsPassCards receiving, float delay);
    float AnimateDiscards(const HsCards& cardIds, float delay);

protected:
    void SortCards() override;
    float AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool simultaneous) override;
    virtual float AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool simultaneous,
                                          const std::vector<int>& sortingOrders);
    virtual std::vector<float> CardCentres(const HsCards& cardIds) const;  // along the hand

private:
    std::vector<int> OrdersFor(const HsCards& cardIds) const;
    float AnimateDiscard(HeartsCard& card, float delay);
};

class HeartsUserHand : public HeartsPlayerHand {
public:
    struct CardLayout {
        bool isEnabled = true;   // not dimmed
        float visibleSpace = 0;  // of its width, before the next card covers it
    };
    struct Layout {
        float usedVisibleSpace = 0, CardWidth = 0;
        std::vector<CardLayout> Cards;
    };

    float layoutWidth = 1000, sideMargin = 15;  // the whole fan stays within the width, less the margins
    float minCardVisibleRatio = 0.2f, maxCardVisibleRatio = 0.8f;
    int heartsSortValue = 3, spadesSortValue = 2, diamondsSortValue = 1, clubsSortValue = 0;

    using HeartsPlayerHand::HeartsPlayerHand;
    void SetLayoutWidth(float width);  // the cards follow at once
    // Cards that can't be picked are dimmed.
    void SetAllCanInteract(bool canInteract);
    void SetValidPlayCardsCanInteract(const HsGame& game);
    int SuitSortValue(HsSuit suit) const;

protected:
    void SortCards() override;
    using HeartsPlayerHand::AnimateCardsToPlacement;
    float AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool simultaneous,
                                  const std::vector<int>& sortingOrders) override;
    std::vector<float> CardCentres(const HsCards& cardIds) const override;

private:
    void SetCanInteract(HsCardId cardId, bool canInteract);
    void Spread(Layout& layout, bool enabledCards) const;
};

}  // namespace lumidor::hearts
