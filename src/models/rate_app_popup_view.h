// Asks the player to rate the app. When it is time to ask is decided by RateApp.
#pragma once
#include "models/popups/popup_view.h"

namespace lumidor {

class RateAppV5PopupView : public DarkModeSupportingPopupView {
public:
    RateAppV5PopupView();

    void FivePressed();       // thanks, and on to the store
    void OneToFourPressed();  // nothing is noted: the question may come again
};

}  // namespace lumidor
