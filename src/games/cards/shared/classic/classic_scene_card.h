// The scene card with a classic face.
#pragma once
#include "games/cards/shared/card_face.h"
#include "games/cards/shared/classic/classic_card.h"
#include "games/cards/shared/scene/scene_card.h"

namespace lumidor::cards {

struct ClassicCardSettings : CardSettings {
    // In the modern look: otherwise jack, queen and king show their illustration in the middle.
    bool alwaysUseSuitIconForIllustration = true;
    std::vector<std::string> faceCardIllustrations;  // white art

    std::optional<std::string> FaceCardIllustrationByIndex(int index) const;  // 0 is the jack
};

class ClassicSceneCard : public SceneCard<ClassicCard> {
public:
    CardBaseProperties& cardProps;

    // `dimTint` covers the card while it is dimmed.
    explicit ClassicSceneCard(Tint dimTint = Palette::darkInk.WithAlpha(0.3f));

    void Initialize(const ClassicCard& card, const CardSettings* settings) override;  // face down
    void SetHighlighted(bool isHighlighted) override;
    int CardId() const override { return Card().deckIndex; }
};

}  // namespace lumidor::cards
