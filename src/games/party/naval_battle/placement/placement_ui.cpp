/*
 * Shows one side's panel at a time and counts down its placing time. ChangePlayer stops the
 * countdown before it swaps the panels, so that an old one can't call onTimeOut during the next
 * side's turn.
 */
#include "games/party/naval_battle/placement/placement_ui.h"

#include "foundation/text/format.h"
#include "platform/scene/time.h"

namespace lumidor::naval_battle {

void BattleshipPlacementUI::Initialize(const PlacementButtons& buttons)
{
    for (auto& container : containers_)
        container = object.Add("Panel", {.anchor = Anchors::Fill, .active = false})
                        .With<BattleshipPlayerContainer>(buttons);
}

void BattleshipPlacementUI::ChangePlayer(Player player, bool isBot)
{
    StopTimer();
    for (Player side : players) {
        auto& container = GetPlayerContainer(side);
        container.object.SetActive(side == player);
        container.SetRandomButtonInteractable(false);
        container.SetBotMessageActive(isBot);
    }
}

void BattleshipPlacementUI::StartTimer(Player player, float seconds)
{
    StopTimer();
    timer_ = StartRoutine(TimerCo(player, seconds));
}

Routine BattleshipPlacementUI::TimerCo(Player player, float seconds)
{
    while (seconds > 0) {
        GetPlayerContainer(player).SetTimerText(Format("{0:00}s", std::lround(seconds)));
        co_await NextFrame();
        // A pause holds the time, while the loop goes on. Both callbacks must be set before the
        // timer starts, as an empty std::function throws when called.
        if (!isTimerPaused()) seconds -= Time::Delta();
    }
    onTimeOut();
}

}  // namespace lumidor::naval_battle
