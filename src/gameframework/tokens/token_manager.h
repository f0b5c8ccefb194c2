// The player's tokens: one balance for the whole app. A token pays for a hint, an undo or another life.
#pragma once
#include "foundation/save/model.h"
#include "foundation/time/timers.h"
#include "framework/singleton.h"
#include "gameframework/player.h"

namespace lumidor {

class TokenManager : public SingletonIstanziabile<TokenManager> {
public:
    static constexpr char objectName[] = "TokenManager";

    int TokenCount() const { return tokenCount_; }
    void SetTokenCount(int count);  // saved at once
    void SpendToken(RewardedAdReason reason);

    // Whether the app may leave the popup out from now on. Spending the last token offers it again.
    bool shownTokensPopupThisSession = false;
    TimerExAppPauses lastIncreaseSound;  // of any power button

    void OnCreate() override;

private:
    Model model_{"QK_TokenManager"};
    int tokenCount_ = 0;
};

}  // namespace lumidor
