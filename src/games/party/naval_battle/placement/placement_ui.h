// The interface of the placement phase: a panel for each side, and the timer.
#pragma once
#include "games/party/naval_battle/placement/player_container.h"
#include "games/party/naval_battle/settings.h"

namespace lumidor::naval_battle {

class BattleshipPlacementUI : public Component {
public:
    std::function<bool()> isTimerPaused;
    std::function<void()> onTimeOut;

    void Initialize(const PlacementButtons& buttons);
    BattleshipPlayerContainer& GetPlayerContainer(Player player) const
    {
        return *containers_[GetPlayerIndex(player)];
    }
    void ChangePlayer(Player player, bool isBot);  // also stops the timer
    void StartTimer(Player player, float seconds);
    void StopTimer() { timer_.Stop(); }

private:
    Routine TimerCo(Player player, float seconds);

    Ref<BattleshipPlayerContainer> containers_[2];
    RoutineHandle timer_;
};

}  // namespace lumidor::naval_battle
