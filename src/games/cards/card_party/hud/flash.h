// A sign that comes up for a moment, in the colour in force: a skip, a reverse, cards to take.
#pragma once
#include "framework/transition.h"
#include "platform/draw/graphic.h"

namespace lumidor::card_party {

// Everything of the display that lies over the cards sorts here.
inline constexpr int overlayOrder = 5000;

// A disc of the object's size. The scene puts the sign on it.
class CardPartyFlash : public Component {
public:
    std::vector<Ref<Graphic>> ActiveColorImages;
    Ref<Graphic> sign;  // on the disc: white, or dark on yellow
    float ShowTime = 0.25f;

    explicit CardPartyFlash(const char* sound = nullptr);
    float Flash(Tint color);  // answers the seconds until it has gone

private:
    WTransition& transition_;
    RoutineHandle hiding_;
};

// Marks the object that holds the flashes of the action cards.
class CardPartyActionCardNotification : public Component {};

}  // namespace lumidor::card_party
