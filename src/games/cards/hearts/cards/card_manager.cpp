/*
 * Creates the deck and turns a wish such as "go there, face up, after this delay" into tweens.
 * Initialize has to come first: it measures the move curve, passes the sound settings on and fills
 * the deck that GetCardById reads. The tweens of one move share their duration and delay, so
 * place, turn, scale and flip finish together.
 */
#include "games/cards/hearts/cards/card_manager.h"

#include "games/cards/shared/scene/card_animator.h"

namespace lumidor::hearts {

void HeartsSfxSubsystem::Initialize(const HeartsFxSettings& fxSettings)
{
    cardMoveSfx = fxSettings.cardMoveSfx;
    maxConcurrentSounds = fxSettings.multiSfxSettings.maxSounds;
    concurrentSoundDelay = fxSettings.multiSfxSettings.delay;
    concurrentSoundVolumeWeight = fxSettings.multiSfxSettings.volumeWeight;
}

void HeartsCardManager::Initialize(CardPose pile)
{
    // Measured once, for the curve set at this moment. A later change of moveCardCurve would put
    // the change of face out of step with the flip.
    TOfHalfMoveByDistance = cards::FindMoveDistanceOnCurve(fxSettings.moveCardCurve, 0.5f, 10);
    sfxSubsystem_ = object.Add("HeartsSfxSubsystem").With<HeartsSfxSubsystem>();
    sfxSubsystem_->Initialize(fxSettings);
    for (HsCardId id : HsCardId::AllCardIds) {
        auto& card =
            object.Add(id.ToString(), {.at = pile.position, .turn = pile.rotation}).With<HeartsCard>();
        card.Initialize(id);
        // GetCardById takes the id's index as the position in this list, so AllCardIds has to run
        // in index order.
        deck_.push_back(card);
    }
}

void HeartsCardManager::Deinitialize()
{
    if (sfxSubsystem_) sfxSubsystem_->object.Destroy();
    // The list is emptied before the first card goes, so GetCardById answers null from here on.
    for (auto& card : std::exchange(deck_, {}))
        if (card) card->object.Destroy();
}

CardPose HeartsCardManager::PoseOf(const SceneObject& spot, Vec2 offset) const
{
    return {object.ToLocal(spot.ToWorld(offset)).xy(), spot.Turn()};
}

float HeartsCardManager::MoveRotateScaleReveal(HeartsCard& card, CardPose pose, float scale, bool revealed,
                                               float delay, std::optional<Ease> curve) const
{
    Ease ease = curve.value_or(fxSettings.moveCardCurve);
    float duration = fxSettings.moveCardDuration;
    MoveCard(card, pose.position, duration, ease).SetDelay(delay);
    RotateCard(card, pose.rotation, duration, ease).SetDelay(delay);
    ScaleCard(card, scale, duration, ease).SetDelay(delay);
    if (float flip = revealed ? 0 : 180; flip != card.Flip())
        GameTween::Value(card, card.Flip(), flip, duration)
            .SetCurve(fxSettings.moveCardCurve)  // edge-on just when its face changes
            .SetDelay(delay)
            .SetId(card.CardId())
            .SetOnUpdate([&card](float degrees) { card.SetFlip(degrees); });
    // OutCubic is half way after about 0.21 of its time, so a move of 0.5 s changes the face about
    // 0.1 s after the delay.
    card.SetRevealedIn(revealed, duration * TOfHalfMoveByDistance + delay);
    return duration + delay;
}

Tween HeartsCardManager::MoveCard(HeartsCard& card, Vec2 position, float duration, const Ease& curve)
{
    return GameTween::Move(card, position, duration)
        .SetLocalCoordinate()
        .SetCurve(curve)
        .SetId(card.CardId());
}

Tween HeartsCardManager::RotateCard(HeartsCard& card, float rotation, float duration, const Ease& curve)
{
    return GameTween::RotateZ(card, rotation, duration).SetCurve(curve).SetId(card.CardId());
}

Tween HeartsCardManager::ScaleCard(HeartsCard& card, float scale, float duration, const Ease& curve)
{
    return GameTween::Scale(card, card.baseScale * scale, duration).SetCurve(curve).SetId(card.CardId());
}

void HeartsCardManager::LayoutCards(Vec2 center, int columns, int rows, float columnSpacing,
                                    float rowSpacing) const
{
    for (int i = 0; i < std::min(columns * rows, int(deck_.size())); ++i) {
        // Fills column by column. With 13 columns and 4 rows, card 5 is in column 1, row 1, which
        // gives -5 column spacings and +0.5 row spacings from the center.
        Vec2 offset{(i / rows - (columns - 1) / 2.f) * columnSpacing,
                    ((rows - 1) / 2.f - i % rows) * rowSpacing};
        MoveCard(*deck_[i], center + offset, fxSettings.moveCardDuration, fxSettings.moveCardCurve);
    }
}

void HeartsCardManager::PlayMoveCardsSfx(int nCards) const
{
    if (sfxSubsystem_) sfxSubsystem_->PlayCardMoveSfx(nCards);
}

}  // namespace lumidor::hearts
