// Opens when a power-up is tapped and neither a free use nor a token is left: shows what a token buys, and
// offers a video for one free use. The menu opens it too, to tell what tokens are for.
#pragma once
#include <functional>
#include <optional>

#include "gameframework/player.h"
#include "models/popups/popup_view.h"
#include "ui/button_guard.h"

namespace lumidor {

struct GameInfo;
class LocalizedRichText;
class TokenPowerExchange;

class BuyTokensPopupView : public DarkModeSupportingPopupView {
public:
    BuyTokensPopupView();

    // `showRewardedAd` shows the video, at once where the app offers no tokens now. `onClose` is called once,
    // however the popup closes.
    static void ShowBuyTokensPopupForReason(RewardedAdReason reason, const GameInfo* gameInfo,
                                            std::function<void()> showRewardedAd,
                                            std::function<void()> onClose);
    static void ShowBuyTokensPopup();

    void CloseStarted() override;

private:
    void Prepare(std::optional<RewardedAdReason> reason, const GameInfo* gameInfo);
    static std::string GetWatchVideoText(const std::string& reasonStr);
    void WatchRVPressed();

    Ref<LocalizedRichText> title_, watchVideoButtonText_;
    Ref<TokenPowerExchange> tokenPowerExchange_;
    Ref<SceneObject> itemFree_;  // the offer of a video
    ButtonGuard buttonGuard_;
    std::function<void()> showRewardedAd_, onClose_;
};

}  // namespace lumidor
