// Asks at the start whether ads may be personalised, in the countries that want the player asked.
#pragma once
#include "models/popups/popup_view.h"

namespace lumidor {

class TargetedAdsPopupView : public MarlowenPopupView {
public:
    TargetedAdsPopupView();
    void Open() override;
    void AcceptPressed() { Answer(true); }
    void RejectPressed() { Answer(false); }
    void CloseStarted() override;  // the back key closes it without an answer

private:
    void Answer(bool targetedAds);

    bool closing_ = false;  // only the first answer counts
};

}  // namespace lumidor
