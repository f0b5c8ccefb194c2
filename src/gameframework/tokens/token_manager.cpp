/*
 * Keeps the balance in memory and in the model equal: OnCreate loads it, and spending goes through
 * SetTokenCount, which writes both.
 */
#include "gameframework/tokens/token_manager.h"

#include "foundation/log/enforce.h"
#include "services/tracking.h"

namespace lumidor {

void TokenManager::OnCreate()
{
    SingletonIstanziabile::OnCreate();
    tokenCount_ = model_.GetInt("tokenCount", 0);
}

void TokenManager::SetTokenCount(int count)
{
    tokenCount_ = count;
    model_.SetInt("tokenCount", count);
    model_.Save();
}

void TokenManager::SpendToken(RewardedAdReason reason)
{
    if (!Enforce::GreaterThan(tokenCount_, 0, "SpendToken - there is none")) return;
    SetTokenCount(tokenCount_ - 1);
    // Going from 1 to 0 clears the flag. With no token left, the check above returns before
    // anything is changed or tracked.
    if (tokenCount_ == 0) shownTokensPopupThisSession = false;
    Tracking::TrackTokenSpend(EnumName(reason));
}

}  // namespace lumidor
