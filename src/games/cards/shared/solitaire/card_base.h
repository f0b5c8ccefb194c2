// A card on the table of klondike or freecell.
#pragma once
#include "games/cards/shared/card_face.h"
#include "games/cards/shared/solitaire/table.h"

namespace lumidor::cards {

class CardBase : public Component {
public:
    CardBaseProperties& properties;
    std::optional<PileId> currentPile;  // none while it is off the table
    Vec2 restingPlace;
    int restingOrder = 0;
    float restingScale = object.Scale().x;  // of the pile it belongs to
    bool isHeld = false;                    // by the finger
    bool locked = false;                    // held, or on its way to a pile

    explicit CardBase(CardInfo info);

    CardInfo Info() const { return info; }
    std::string ToString() const { return info.ToString(); }

    void SetValues(Vec2 at, bool isRevealed);  // at once; whatever it was doing ends
    // These end what it was doing of their kind.
    void Move(Vec2 endPosition, float duration, float delay = 0);
    void Fly(Vec2 endPosition, float duration, float delay = 0);  // from pile to pile: it swells on its way
    void Jiggle();                                                // where it belongs: a refusal
    void Reveal(float delay = 0) { Turn(true, delay); }
    void Hide() { Turn(false, 0); }
    void StopMoving();
    bool IsMoving() const { return move_.IsTweening(); }
    bool IsFarFromItsPlace() const { return Distance(object.At().xy(), restingPlace) > 0.5f; }

    void Highlight(bool state) { properties.Highlight(state); }
    void HighlightBorder(bool state) { properties.HighlightBorder(state); }
    void SetSortingLayer(int order) { properties.SetSortingLayer(order); }

private:
    void Turn(bool isRevealed, float delay);
    void ShowSide(float side);

    CardInfo info;
    float side_ = -1;  // 1 is face up, -1 face down, and between them it stands on its edge
    Tween move_, swell_, turn_;
};

}  // namespace lumidor::cards
