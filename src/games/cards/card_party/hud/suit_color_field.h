// The round field under the piles. It shows the colour in force, and that colour's sign.
#pragma once
#include "games/cards/card_party/cards/card_settings.h"
#include "platform/draw/image.h"

namespace lumidor::card_party {

class CardPartySuitColorField : public Component {
public:
    std::vector<Ref<Graphic>> alsoColored;

    explicit CardPartySuitColorField(const CardPartyCardSettings& settings);

    void ShowSuit(std::optional<CpSuit> suit);  // the old colour goes, then the new one comes
    float TotalChangeColorAnimationTime() const;

private:
    struct SuitColorPair {
        CpSuit Suit;
        Tint Color;
    };

    Routine ChangeColorCo();
    void Recolor();

    SceneObject& face_;  // a child, since routines would end when it is switched off
    Graphic& renderer_;
    WTransition& transition_;
    Ref<Image> sign_;
    std::vector<SuitColorPair> suitColors_;
    Tint defaultColor_ = Palette::softInk;
    std::optional<CpSuit> currentSuit_;
    RoutineHandle changing_;
};

}  // namespace lumidor::card_party
