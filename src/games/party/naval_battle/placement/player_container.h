// One side's panel while it places its fleet: the tray, the buttons, the timer and the messages.
#pragma once
#include "framework/button.h"
#include "platform/draw/text.h"

namespace lumidor::naval_battle {

struct PlacementButtons {
    std::function<void()> ok, random, clear;
};

class BattleshipPlayerContainer : public Component {
public:
    using Callback = std::function<void()>;

    explicit BattleshipPlayerContainer(
        const PlacementButtons& buttons);  // on an object that fills the canvas

    const std::vector<Ref<SceneObject>>& ShipSlots() const { return shipSlots_; }  // by the ship's id
    void SetShipsContainerEnabled(bool enabled);                                   // the tray
    void SetOkButtonEnabled(bool enabled) { okButton_->SetActive(enabled); }
    void SetRandomButtonInteractable(bool interactable) { randomButton_->interactable = interactable; }
    void SetTimerText(std::string text);
    void SetBotMessageActive(bool active);

    void ShowTimeOutMessage() { timeOutMessage_->Appear(); }
    void SetAllSetText(bool isFirstPlayer);
    void ShowAllSetMessage() { allSetMessage_->Appear(); }
    // These two hand the device over. They take the place of all else until their button is pressed.
    void Show1stPlayerMessage(Callback callback) { ShowHandOver(*firstPlayerMessage_, std::move(callback)); }
    void Show2ndPlayerMessage(Callback callback) { ShowHandOver(*secondPlayerMessage_, std::move(callback)); }

private:
    void AddTray();
    void AddButtons(const PlacementButtons& buttons);
    SceneObject& AddHandOver(const char* face, const char* title, const char* text);
    void ShowHandOver(SceneObject& message, Callback callback);
    void SkipButtonClicked(SceneObject& message);

    Ref<SceneObject> controls_, title_, trayHint_, buttons_, okButton_, botMessage_, firstPlayerMessage_,
        secondPlayerMessage_;
    Ref<WButton> randomButton_;
    Ref<Text> timerText_;
    Ref<WTransition> shipsContainer_, timeOutMessage_, allSetMessage_;
    std::vector<Ref<SceneObject>> shipSlots_;
    Callback messageCallback_;
};

}  // namespace lumidor::naval_battle
