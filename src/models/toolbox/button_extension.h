// Extends a plain Button on the same object: a sound, a guard against double clicks, another look while it is
// greyed out, and lists of buttons that alone may be pressed for a while.
//
//     ButtonExtension::WhitelistButtons(hand);    // a tutorial's next step
//     ...
//     ButtonExtension::RestoreButtons();
#pragma once
#include "framework/audio_manager.h"
#include "platform/base/event.h"

namespace lumidor {

class Button;

class ButtonExtension : public Component {
public:
    Event<> OnPressed;
    AudioClipWithVolume clickSound;
    bool allowFastClicks = false;

    void OnCreate() override;
    void OnFrame() override;

    // Each call adds a rule that hides the one before, for all extended buttons. RestoreButtons takes it
    // back.
    static void DisableButtons() { rules_.push_back({}); }
    static void WhitelistButtons(SceneObject& parent) { rules_.push_back(parent); }  // those on and below it
    static void WhitelistButton(Component& button) { WhitelistButtons(button.object); }
    static void RestoreButtons();

private:
    void ButtonPressed();
    void ShowState();
    bool IsAllowed() const;

    Ref<Button> button_;
    bool wasInteractable_ = true;
    double blockedUntil_ = 0;  // game time
    static inline std::vector<Ref<SceneObject>> rules_;
};

}  // namespace lumidor
