/*
 * Ties a PowerButton to one power: it shows the free uses left, greys out when isActiveCheck says
 * no, and passes taps on to be charged. The count lives outside, behind a pointer in Feature, so
 * Initialize must come before the count is read or set. The grey state is asked anew each frame,
 * as it can change without a tap.
 */
#include "games/blocks/block_burst/view/feature_button_controller.h"

#include "framework/button.h"

namespace lumidor::block_burst {

FeatureButtonController::FeatureButtonController() : powerButton_(*object.Get<PowerButton>())
{
    powerButton_.inactiveLabelColor = Palette::white.WithAlpha(0.4f);
    powerButton_.button->callback.onTap.AddPersistentListener([this] { HandleHammerPowerButtonTap(); });
}

void FeatureButtonController::Initialize(LevelControllerExt& powerUpper, Feature feature)
{
    powerUpper_ = powerUpper;
    feature_ = std::move(feature);
    UpdateButtonVisuals(false);
}

void FeatureButtonController::SetFreeUsesRemaining(int amount, bool animated)
{
    *feature_.freeUsesRemaining = amount;
    UpdateButtonVisuals(animated);
}

void FeatureButtonController::UpdateButtonVisuals(bool animated)
{
    powerButton_.SetNumber(FreeUsesRemaining(), animated && IsActive());
    RefreshButtonBG();
}

void FeatureButtonController::RefreshButtonBG()
{
    if (feature_.isActiveCheck) powerButton_.SetInactive(!feature_.isActiveCheck());
}

void FeatureButtonController::HandleHammerPowerButtonTap()
{
    if (!powerUpper_ || !feature_.canTap()) return;
    // Runs before the power is requested, so a refused tap takes no free use, token or video.
    if (feature_.checkBeforeCharge && !feature_.checkBeforeCharge()) return;
    // Charging is left to consume, which runs only after the handler reports that it did
    // something.
    auto give = [this](auto consume) {
        if (feature_.featureHandler()) consume();
    };
    powerUpper_->OnPowerUpButtonClick({.button = powerButton_,
                                       .reason = feature_.featureType,
                                       .givePowerUp = give,
                                       .freeUses = feature_.freeUsesRemaining,
                                       .autoHideAndShowBanners = true});
}

}  // namespace lumidor::block_burst
