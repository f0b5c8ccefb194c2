// The base of the popups that lie over a game and that their owner shows and hides, without the popup
// manager. Each showing takes one answer: a popup that fades away reacts to no finger and no key.
#pragma once
#include "platform/scene/component.h"

namespace lumidor {

class WTransition;

class GamePopup : public Component {
public:
    void Show();
    void Hide();
    bool IsShown() const { return isShown_ && IsActive(); }
    bool IsFadingAway() const { return !isShown_ && IsActive(); }

protected:
    void FinishBuilding();  // once the PopupCard stands on the object

private:
    Ref<WTransition> fade_, pop_;  // of the whole, and of the card
    bool isShown_ = false;
};

}  // namespace lumidor
