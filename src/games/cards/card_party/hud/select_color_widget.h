// The four buttons with which the person names the colour of a wild card.
#pragma once
#include <array>

#include "games/cards/card_party/cards/card_settings.h"

namespace lumidor::card_party {

class CardPartySelectColorWidget : public Component {
public:
    // `onChosen` gets the colour's name.
    CardPartySelectColorWidget(const CardPartyCardSettings& settings,
                               std::function<void(const std::string&)> onChosen);

    void Show();
    // The other buttons take the chosen colour one after the other first. Answers the seconds it takes.
    float Hide(std::optional<CpSuit> suit, CpPlayDirection direction);
    void SwitchOff();

private:
    template<class T>
    using ByColor = std::array<T, ColorWheel::NColors>;

    void AddButton(int index, Tint color, std::function<void()> onTap);
    void PlayColorFx(int index);

    float colorTweenDuration_ = 0.5f, buttonSequenceDelay_ = 0.25f, colorFxDuration_ = 5.2f;
    SceneObject& panel_;  // the effect outlasts it
    SceneObject& selectColorFx_;
    WTransition& transition_;
    ByColor<Tint> topColors_, botColors_;
    ByColor<Ref<Graphic>> topImages_, botImages_;  // a button's face and its lower edge
};

}  // namespace lumidor::card_party
