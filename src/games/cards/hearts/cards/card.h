// One of the 52 cards on the table, and the settings of its motion.
#pragma once
#include "games/cards/hearts/core/card.h"
#include "games/cards/shared/card_face.h"
#include "games/cards/shared/scene/scene_card.h"

namespace lumidor::hearts {

struct MultiSfxSettings {
    int maxSounds = 12;
    float delay = 0.05f;        // between two
    float volumeWeight = 0.8f;  // of all but the first
};

struct HeartsFxSettings {
    float dealDuration = 1.325f, delayBetweenPlayerDeal = 0.015f;
    Ease moveCardCurve = Ease::OutCubic;
    float moveCardDuration = 0.5f;
    Ease discardCurve = Ease::InOutCubic;
    WTransition::SoundParameters cardMoveSfx{.sound = {"card_move"}, .randomPitch = 0.08f};
    MultiSfxSettings multiSfxSettings;

    // Between two cards of one hand.
    float DelayBetweenCardDeal() const
    {
        return (dealDuration - moveCardDuration - (HsLib::PlayerCount - 1) * delayBetweenPlayerDeal) /
               HsLib::TricksPerRound;
    }
};

class HeartsCard : public cards::SceneCard<HsCardId> {
public:
    static constexpr int SortingOrdersUsed = 4;
    bool alwaysUseSuitIconForIllustration = true;  // otherwise jack, queen and king show their figures

    HeartsCard();
    void Initialize(const HsCardId& cardId, const cards::CardSettings* settings = nullptr) override;
    int CardId() const override { return Card().Index(); }
    void SetSortingOrderIn(int baseSortingOrder, float delay);  // cancelled with the card's other tweens

private:
    cards::CardBaseProperties& cardProps_;
};

}  // namespace lumidor::hearts
