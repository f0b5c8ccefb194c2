// What the app's statistics are told about each game.
#include "gameframework/level_controller_ext.h"
#include "gameframework/lumidor_game_view.h"
#include "platform/base/clock.h"

namespace lumidor {

void LumidorGameView::NoteEndReason(const std::string& reason)
{
    extraTrackingInf_.Set("end_reason", reason);
}

void LumidorGameView::SetExtraTrackingInf(const Json& inf)
{
    for (auto& member : inf.AsObject()) extraTrackingInf_.Set(member.name, member.value);
    lastExtraTrackingInf_ = inf;
}

double LumidorGameView::PlayTime() const
{
    return Clock::Foreground() - gameStartedAt_;
}

void LumidorGameView::TrackGameStart()
{
    gameStartedAt_ = Clock::Foreground();
    extraTrackingInf_ = Json(Json::Object());
    alreadyTrackedGameEnd_ = false;
}

void LumidorGameView::TrackGameEnd()
{
    if (std::exchange(alreadyTrackedGameEnd_, true)) return;
    extraTrackingInf_ = Json(Json::Object());
    if (auto* controller = GetLevelControllerExt()) controller->OnClearTrackingInf();
}

void LumidorGameView::TrackGameSuspend() {}

}  // namespace lumidor
