// Makes the 52 cards once, as children of its object, and moves them. Places are given in that object's
// pixels, so a card in flight stays on course when the whole table is moved or scaled.
#pragma once
#include "games/cards/hearts/cards/card.h"
#include "games/cards/shared/card_sound_fx.h"

namespace lumidor::hearts {

class HeartsSfxSubsystem : public cards::CardSoundFx {
public:
    void Initialize(const HeartsFxSettings& fxSettings);
};

struct CardPose {
    Vec2 position;
    float rotation = 0;  // degrees
};

class HeartsCardManager : public Component {
public:
    static constexpr float CardWidth = cards::cardSize.x;
    HeartsFxSettings fxSettings;
    float TOfHalfMoveByDistance = 0.5f;  // the share of a move's time at which the card is half way

    void Initialize(CardPose pile);
    void Deinitialize();
    const std::vector<Ref<HeartsCard>>& Deck() const { return deck_; }
    HeartsCard* GetCardById(HsCardId cardId) const
    {
        return deck_.empty() ? nullptr : deck_[cardId.Index()].get();
    }
    CardPose PoseOf(const SceneObject& spot, Vec2 offset = {}) const;  // the offset turns with the spot

    // The card turns over half way. Answers the seconds until it has arrived.
    float MoveRotateScaleReveal(HeartsCard& card, CardPose pose, float scale, bool revealed, float delay,
                                std::optional<Ease> curve = {}) const;
    static Tween MoveCard(HeartsCard& card, Vec2 position, float duration, const Ease& curve);
    static Tween RotateCard(HeartsCard& card, float rotation, float duration, const Ease& curve);
    static Tween ScaleCard(HeartsCard& card, float scale, float duration, const Ease& curve);
    static void ScaleCardImmediate(HeartsCard& card, float scale) { card.SetScale(scale); }
    static void CancelAnimations(HeartsCard& card) { GameTween::Cancel(card.object); }
    void LayoutCards(Vec2 center, int columns, int rows, float columnSpacing,
                     float rowSpacing) const;  // as a grid
    void PlayMoveCardsSfx(int nCards) const;

private:
    Ref<HeartsSfxSubsystem> sfxSubsystem_;
    std::vector<Ref<HeartsCard>> deck_;  // by index
};

}  // namespace lumidor::hearts
