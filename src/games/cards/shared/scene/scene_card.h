// A card on screen, bound to a card value of a game's rules, and where it shall come to rest.
//
// A game derives its card from SceneCard<Value>; the constructor builds the parts and sets `front`, `back`
// and the object's size. Layouts and the animator need no value and work on SceneCardBase.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "foundation/text/format.h"
#include "framework/transition.h"
#include "platform/draw/graphic.h"

namespace lumidor::cards {

class SceneCardBase;

// Piles make one for each card, a layout fills it in, and the animator takes the card there.
struct CardTransition {
    SceneCardBase* sceneCard = nullptr;
    Vec3 position;       // in the world
    float rotation = 0;  // in the world: degrees about z
    float scale = 0;     // 1 is the card's base scale
    int sortingOrder = 0;
    bool isRevealed = false, canInteract = false, isDimmed = false;
    bool isStandout = false;  // raised out of a hand
    float animationDelay = 0;
    int animatingSortingOrderBoost = 0;  // drawn so much higher while it travels
    float swelling = 0;                  // and grown by up to this share

    static CardTransition FromSceneCard(SceneCardBase& sceneCard) { return {.sceneCard = &sceneCard}; }
    std::string ToString() const;
};

// What a game hands to each of its cards, such as colours or pictures.
struct CardSettings {
    virtual ~CardSettings() = default;
};

class SceneCardBase : public Component {
public:
    // Any of the parts may be absent.
    Ref<SceneObject> front, back;
    Ref<WTransition> coverTransition;
    Ref<SortingGroup> CardSortingGroup;
    float baseScale = 0.017f;                      // the object's scale that counts as 1
    std::optional<CardTransition> lastTransition;  // of the animator's latest move

    // Identifies the card's tweens: no two cards on screen may share it.
    virtual int CardId() const { return 0; }
    virtual std::string ToString() const = 0;

    float CardWidth() const { return object.Size().x * baseScale; }  // in the parent's units, at scale 1
    float CardHeight() const { return object.Size().y * baseScale; }
    float BaseScale() const { return baseScale; }
    float Scale() const { return object.Scale().x / baseScale; }
    void SetScale(float scale) { object.SetScale(baseScale * scale); }

    bool IsRevealed() const { return front && front->IsActiveSelf(); }
    void SetRevealed(bool isRevealed);
    void SetRevealedIn(bool isRevealed, float delay);  // cancelled with the card's other tweens
    // Degrees about its own upright axis: 0 lies face up, 180 face down, 90 shows only the edge.
    float Flip() const { return flip_; }
    void SetFlip(float degrees);
    // By what share it is larger than its scale tells.
    float Swelling() const { return swelling_; }
    void SetSwelling(float share);

    bool CanInteract() const { return canInteract_; }
    void SetCanInteract(bool canInteract) { canInteract_ = canInteract; }
    bool Contains(Vec3 worldPoint) const;

    bool IsDimmed() const;
    void SetDimmed(bool isDimmed);
    bool IsHighlighted() const { return isHighlighted_; }
    virtual void SetHighlighted(bool isHighlighted) { isHighlighted_ = isHighlighted; }
    int SortingOrder() const { return CardSortingGroup ? CardSortingGroup->order : 0; }
    void SetSortingOrder(int order);

private:
    void ScaleSides();

    float flip_ = 180, swelling_ = 0;
    bool canInteract_ = false, isHighlighted_ = false;
};

// Of the cards below `root` that can be touched at this point, the one drawn on top.
SceneCardBase* TouchableCardAt(const SceneObject& root, Vec3 worldPoint);

template<class TCard>
class SceneCard : public SceneCardBase {
public:
    const TCard& Card() const { return card_; }
    // A game's card calls this and then paints itself.
    virtual void Initialize(const TCard& card, const CardSettings* settings)
    {
        (void)settings;
        card_ = card;
    }
    std::string ToString() const override { return TextOf(card_); }

private:
    TCard card_{};
};

// Whatever cards can be taken from and put on. Placing returns the seconds until all cards have arrived.
template<class TCard>
class ICardPlacement {
public:
    using Cards = std::vector<SceneCard<TCard>*>;

    virtual ~ICardPlacement() = default;
    virtual SceneCard<TCard>* TakeSceneCard(const TCard& cardId) = 0;
    virtual Cards TakeSceneCards(const std::vector<TCard>& cardIds) = 0;
    virtual float PlaceSceneCard(SceneCard<TCard>& placedCard, float delay = 0) = 0;
    virtual float PlaceSceneCards(const Cards& placedCards, float delay = 0) = 0;
};

template<class TCard>
std::vector<CardTransition> TransitionsOf(const std::vector<SceneCard<TCard>*>& cards)
{
    std::vector<CardTransition> transitions;
    for (auto* card : cards) transitions.push_back(CardTransition::FromSceneCard(*card));
    return transitions;
}

}  // namespace lumidor::cards
