/*
 * Gives a scene card its classic face and passes highlighting on to both the face and the base
 * class. The constructor wires the parts of CardBaseProperties into the base card once; Initialize
 * then runs for each card value it is to show.
 */
#include "games/cards/shared/classic/classic_scene_card.h"

namespace lumidor::cards {

std::optional<std::string> ClassicCardSettings::FaceCardIllustrationByIndex(int index) const
{
    if (index < 0 || index >= int(faceCardIllustrations.size())) return {};
    return faceCardIllustrations[index];
}

ClassicSceneCard::ClassicSceneCard(Tint dimTint) : cardProps(object.With<CardBaseProperties>())
{
    front = cardProps.front;
    back = cardProps.back;
    CardSortingGroup = cardProps.group;
    coverTransition = cardProps.AddCover(dimTint);
}

void ClassicSceneCard::Initialize(const ClassicCard& card, const CardSettings* settings)
{
    SceneCard::Initialize(card, settings);
    // PooledCardPile initializes cards that come from a pool, so the state of a former use is
    // reset here.
    SetHighlighted(false);
    SetRevealed(false);
    SetCanInteract(false);

    CardInfo info = card.Info();
    if (!CardBaseProperties::useModernLook) return cardProps.Show(info.number, info.suit);
    std::optional<std::string> illustration;
    // Null settings or settings of another type give null here, which leaves the suit picture.
    auto* classic = dynamic_cast<const ClassicCardSettings*>(settings);
    if (classic && !classic->alwaysUseSuitIconForIllustration)
        illustration = classic->FaceCardIllustrationByIndex(info.number - jack);
    // Ranks below the jack gave a negative index and so no illustration; they show their suit too.
    cardProps.Show(info.number, info.suit, illustration.value_or(SuitPicture(info.suit)));
}

void ClassicSceneCard::SetHighlighted(bool isHighlighted)
{
    cardProps.Highlight(isHighlighted);
    SceneCard::SetHighlighted(isHighlighted);
}

}  // namespace lumidor::cards
