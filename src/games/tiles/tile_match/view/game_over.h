// Opens when the stack is full, and offers to complete a triple for a token or a video.
#pragma once
#include <functional>

#include "foundation/time/timers.h"
#include "gameframework/host/game_popup.h"
#include "gameframework/widgets/power_button.h"

namespace lumidor::tile_match {

class TapMatchGameOver : public GamePopup {
public:
    // On an object that fills the screen and is switched off. One of the two is called for each opening.
    TapMatchGameOver(std::function<void()> onContinue, std::function<void()> onClose);

    void Open();
    bool Decline();  // tells whether there was something to decline

private:
    bool TakesAnswers() const;
    void SaveMePressed();
    void SaveMeRewarded(bool success);
    void Close(const std::function<void()>& then);

    std::function<void()> onContinue_, onClose_;
    Ref<PowerButton> powerButtonExtraLife_;
    Ref<Text> descriptionText_;
    Ref<SceneObject> card_;
    Timer timeSinceOpen_;
};

}  // namespace lumidor::tile_match
