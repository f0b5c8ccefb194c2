// Hints, undos and other help: a free use, else a token, else a video.
#pragma once
#include <functional>

#include "gameframework/player.h"
#include "platform/base/ref.h"

namespace lumidor {

class PowerButton;

struct PowerUpUse {
    // Called by the game once the power-up has really been applied: only then it costs anything.
    using Consume = std::function<void()>;

    Ref<PowerButton> button;
    RewardedAdReason reason = RewardedAdReason::Hint;
    std::function<void(Consume)> givePowerUp;
    // Neither of these two where no use is free.
    int* freeUses = nullptr;  // the game's count, a member of its controller; the button's badge follows it
    std::function<void(int change)> adjustNumberOfHints;  // instead, where the count is no plain number
    std::function<void()> onClose;                        // the popup or video over the game has closed
    float callbackDelayFollowingRV = 0.65f;               // after a video
    std::function<bool()> canRedoHintForFree;
    std::function<void(Consume)> givePowerUpWhenGotReward;  // instead of givePowerUp after a video
    std::function<void()> onShowPopup;
    bool autoHideAndShowBanners = false;
};

}  // namespace lumidor
