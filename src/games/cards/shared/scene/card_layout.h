// Decides where the cards of one pile rest. It sits on the pile's object and counts in that object's units.
#pragma once
#include <span>

#include "games/cards/shared/scene/scene_card.h"

namespace lumidor::cards {

class CardLayout : public Component {
public:
    enum class LayoutKind {
        Stack,                  // all in one place
        Horizontal,             // a centred row
        HorizontalInteractive,  // a hand, in which cards that can be touched show more of themselves
        DiscardStack,           // the top three fan upwards
        StaggerStack,           // each takes the next of `staggerPositions`
        TableauColumn,          // a solitaire's column
    };

    LayoutKind kind;
    float cardScale = 1;
    int baseSortingOrder = 0;
    int animatingSortingOrderBoost = 0;
    bool sort = true;                  // by CardId, instead of the pile's order
    bool revealed = false;             // all kinds but the column
    bool allCardsInteractive = false;  // all kinds but the hand and the column
    float cardOffset = 0.3f;           // row and discard stack
    float zOffset = 0.05f;             // hand and column

    float layoutWidth = 5, standoutOffset = 0.5f;  // the hand
    float minCardVisibleRatio = 0.2f, maxCardVisibleRatio = 0.5f;

    std::vector<Ref<SceneObject>> staggerPositions;
    int staggerFirstCard = 0;  // the bottom card's slot

    float maxColumnHeight = 5;  // the column
    float faceDownCardOffset = 0.12f, minFaceUpCardOffset = 0.2f, maxTopSequenceCardOffset = 0.27f;

    explicit CardLayout(LayoutKind kind = LayoutKind::Stack) : kind(kind) {}

    // The hand reads `canInteract` and `isStandout`, the column `isRevealed` and `canInteract`.
    void Arrange(std::span<CardTransition> transitions) const;

private:
    void ArrangeSimple(std::span<CardTransition> transitions) const;
    void ArrangeHorizontalInteractive(std::span<CardTransition> transitions) const;
    void ArrangeTableauColumn(std::span<CardTransition> transitions) const;
    float BuriedCardOffset(std::span<const CardTransition> transitions, float overflow) const;
    void Put(CardTransition& transition, int index, Vec3 local) const;
};

}  // namespace lumidor::cards
