// Offers another life to a player who has just lost: for a token, or for watching a video.
//
// Built below an object that fills the screen and is switched off. The answer goes to the callback of `Show`,
// and the host hides it.
#pragma once
#include <functional>

#include "foundation/time/timers.h"
#include "gameframework/host/game_popup.h"

namespace lumidor {

class LocalizedRichText;
class PowerButton;

// Makes a row of a card, 170 high, into the button that takes a life and shows what it costs.
PowerButton& AddSaveMe(SceneObject& row, std::function<void()> onTap);

class GameOverExtraLife : public GamePopup {
public:
    static constexpr int minTimeBeforeAcceptTap = 700;  // ms, for a player who still taps at the game

    GameOverExtraLife();

    void Show(bool gameIsScoreBased, std::function<void(bool saveMe)> completionCallback);
    // Takes one answer for each showing. Where no life came of it the player may choose again.
    void ShowAgain();
    void OnSaveMeClick() { Answer(true); }
    void OnHomeClick() { Answer(false); }  // also the back key
    void UpdatePowerButtonTokenCount(bool doIncreaseAnimation);

private:
    void SetDescription(bool gameIsScoreBased);
    void Answer(bool saveMe);

    Ref<LocalizedRichText> description_;
    Ref<PowerButton> powerButtonExtraLife_;
    Timer timeSinceShow_;
    bool hasAnswered_ = false;
    std::function<void(bool)> onCompletionCallback_;
};

}  // namespace lumidor
