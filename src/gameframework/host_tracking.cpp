// What the app's statistics are told about each game.
#include "foundation/enforce.h"
#include "gameframework/level_controller_ext.h"
#include "gameframework/lumidor_game_view.h"
#include "gameframework/widgets/language_select.h"
#include "models/game_user.h"
#include "models/global_ab_settings.h"
#include "services/session_tracking.h"
#include "services/tracking.h"

namespace lumidor {

// Belongs between TrackGameStart and TrackGameEnd: both replace the collected object, and
// TrackGameEnd checks that a reason is in it.
void LumidorGameView::NoteEndReason(const std::string& reason)
{
    extraTrackingInf_.Set("end_reason", reason);
}

void LumidorGameView::SetExtraTrackingInf(const Json& inf)
{
    // The members are added to what is already collected, whereas `lastExtraTrackingInf_` holds
    // the latest argument alone.
    for (auto& member : inf.AsObject()) extraTrackingInf_.Set(member.name, member.value);
    lastExtraTrackingInf_ = inf;
}

// What goes along with every report.
void LumidorGameView::FillExtraTrackingInf()
{
    // The language noted at the start, so a switch during the game doesn't change what its later
    // reports say.
    if (gameInfo_->hasLanguage) extraTrackingInf_.Set("lang", startedWithLanguage_);
    if (gameInfo_->isTwoPlayer) extraTrackingInf_.Set("playing_vs_bot", playingAgainstBot);
    GlobalAbSettings::Instance().AddGlobalAbSettings(extraTrackingInf_);
}

double LumidorGameView::PlayTime() const
{
    return SessionTracking::activeSecondsSinceStartup() - gameStartedAt_;
}

void LumidorGameView::TrackGameStart()
{
    gameStartedAt_ = SessionTracking::activeSecondsSinceStartup();
    timeSinceLastReport_.Reset();
    startedWithLanguage_ = LanguageSelect::GetLanguage();
    levelNumberOnGameStart_ = GameUser::FindOrInitialize(gameId()).levelNumber;
    extraTrackingInf_ = Json(Json::Object());
    FillExtraTrackingInf();
    Tracking::TrackLevelBegin(gameId(), std::string(EnumName(difficulty)), levelNumberOnGameStart_,
                              extraTrackingInf_);
    alreadyTrackedGameEnd_ = false;
}

void LumidorGameView::TrackGameEnd()
{
    // The exchange sets the flag and returns its old value, so a second call ends here until
    // TrackGameStart clears the flag.
    if (std::exchange(alreadyTrackedGameEnd_, true)) return;
    Enforce::True(extraTrackingInf_.Find("end_reason") != nullptr, "no end_reason set in extraTrackingInf");
    FillExtraTrackingInf();
    auto track = finished ? Tracking::TrackLevelFinished : Tracking::TrackLevelQuit;
    track(gameId(), std::string(EnumName(difficulty)), levelNumberOnGameStart_, PlayTimes(),
          extraTrackingInf_);
    // This drops the end reason too, so the next game has to note its own.
    extraTrackingInf_ = Json(Json::Object());
    if (auto* controller = GetLevelControllerExt()) controller->OnClearTrackingInf();
}

void LumidorGameView::TrackGameSuspend()
{
    // FillExtraTrackingInf reads through `gameInfo_`, so without one there is no report.
    if (!gameInfo_) return;
    FillExtraTrackingInf();
    Tracking::TrackLevelSuspend(gameId(), std::string(EnumName(difficulty)), PlayTimes(), extraTrackingInf_);
}

// Reading restarts the timer, so call this once per report. In unbroken play, a suspend after 40
// seconds and an end 60 seconds later give 40 and 60 since the last report, beside totals of 40
// and 100.
Tracking::PlayTime LumidorGameView::PlayTimes()
{
    float sinceReport = float(timeSinceLastReport_.Seconds());
    timeSinceLastReport_.Reset();
    return {float(PlayTime()), sinceReport};
}

}  // namespace lumidor
