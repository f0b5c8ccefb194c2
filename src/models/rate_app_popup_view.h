// Two ways to ask the player to rate the app; the menu uses the second. When it is time to ask is decided by
// RateApp.
#pragma once
#include <array>

#include "models/popups/popup_view.h"

namespace lumidor {

// Five stars to choose from.
class RateAppPopupView : public MarlowenPopupView {
public:
    float starAppearDuration = 0.25f, starDisappearDuration = 0.2f, starDelay = 0.12f, closeDelay = 0.6f;

    RateAppPopupView();
    void Open() override;
    void StarPressed(int number);  // 1 to 5; only the first counts
    void YesPressed();             // thanks, and on to the store
    void DislikePressed();         // the question never comes again
    void LaterPressed() { Close(); }

private:
    Routine StarCo(int number);
    void ShowStar(int number, bool show);

    std::array<Ref<SceneObject>, 5> stars_;  // the filled ones
    bool pressed_ = false;
};

// Five stars or not.
class RateAppV5PopupView : public DarkModeSupportingPopupView {
public:
    RateAppV5PopupView();
    void Open() override;
    void FivePressed();                   // thanks, and on to the store
    void OneToFourPressed() { Close(); }  // nothing is noted: the question may come again
};

}  // namespace lumidor
