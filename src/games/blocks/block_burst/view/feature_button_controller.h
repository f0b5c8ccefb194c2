// The button of one power, with its free uses. Beyond them the app asks for a token or a video.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/widgets/power_button.h"

namespace lumidor::block_burst {

class FeatureButtonController : public Component {
public:
    struct Feature {
        RewardedAdReason featureType;
        int* freeUsesRemaining;  // the controller keeps them: it saves once more when the buttons are gone
        std::function<bool()> canTap;
        std::function<bool()> checkBeforeCharge;  // optional; a no costs nothing
        std::function<bool()> featureHandler;     // whether it did anything: only then it costs
        std::function<bool()> isActiveCheck;      // optional; a no greys the button out
    };

    FeatureButtonController();  // beside a PowerButton
    void Initialize(LevelControllerExt& powerUpper, Feature feature);

    int FreeUsesRemaining() const { return *feature_.freeUsesRemaining; }
    void SetFreeUsesRemaining(int amount, bool animated = false);

    void OnFrame() override { RefreshButtonBG(); }

private:
    void HandleHammerPowerButtonTap();  // of any power
    void UpdateButtonVisuals(bool animated);
    void RefreshButtonBG();

    PowerButton& powerButton_;
    Ref<LevelControllerExt> powerUpper_;
    Feature feature_{};
};

}  // namespace lumidor::block_burst
