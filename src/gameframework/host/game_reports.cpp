/*
 * Turns one game into a begin report, suspend reports and at most one end report. The start
 * captures the game, language and level number for the later reports, so it has to come first.
 * Extra properties gather in one JSON object: the end sends and empties it, while a suspend sends
 * it and keeps it for the next report.
 */
#include "gameframework/host/game_reports.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "gameframework/game_info.h"
#include "gameframework/widgets/language_select.h"
#include "models/game_user.h"
#include "models/global_ab_settings.h"
#include "services/session_tracking.h"

namespace lumidor {

void GameReports::TrackGameStart(const GameInfo& game, Difficulty difficulty, bool againstBot)
{
    // Only the address is kept, so the GameInfo must outlive the reports that follow.
    game_ = &game;
    difficulty_ = EnumName(difficulty);
    againstBot_ = againstBot;
    gameStartedWithLanguage_ = LanguageSelect::GetLanguage();
    levelNumberOnGameStart_ = GameUser::FindOrInitialize(game.id).levelNumber;
    gameStartedAt_ = SessionTracking::activeSecondsSinceStartup();
    gameTimeSinceLastReported_.Reset();
    alreadyTrackedGameEnd_ = false;
    // Anything noted before the start is dropped here.
    extraTrackingInf_ = Json(Json::Object());
    AddContext();
    Tracking::TrackLevelBegin(game.id, difficulty_, levelNumberOnGameStart_, extraTrackingInf_);
}

bool GameReports::TrackGameEnd(bool reachedAResult)
{
    // The flag starts out true, so an end without a start returns here, before the null game_ is
    // used.
    if (std::exchange(alreadyTrackedGameEnd_, true)) return false;
    CheckHaveEndReason();
    AddContext();
    auto track = reachedAResult ? Tracking::TrackLevelFinished : Tracking::TrackLevelQuit;
    track(game_->id, difficulty_, levelNumberOnGameStart_, TakeTimes(), extraTrackingInf_);
    extraTrackingInf_ = Json(Json::Object());
    return true;
}

void GameReports::TrackGameSuspend()
{
    if (!game_) return Log::Info("TrackGameSuspend() - no game was played yet");
    AddContext();
    Tracking::TrackLevelSuspend(game_->id, difficulty_, TakeTimes(), extraTrackingInf_);
}

void GameReports::NoteAll(const Json& object)
{
    for (auto& member : object.AsObject()) extraTrackingInf_.Set(member.name, member.value);
}

double GameReports::PlayTime() const
{
    return SessionTracking::activeSecondsSinceStartup() - gameStartedAt_;
}

void GameReports::CheckHaveEndReason() const
{
    Enforce::True(extraTrackingInf_.Find("end_reason") != nullptr,
                  [this] { return "no end_reason set in extraTrackingInf:" + extraTrackingInf_.Text(); });
}

void GameReports::NoteWhetherPvp()
{
    if (game_->isTwoPlayer) extraTrackingInf_.Set("playing_vs_bot", againstBot_);
}

void GameReports::AddContext()
{
    if (game_->hasLanguage) extraTrackingInf_.Set("lang", gameStartedWithLanguage_);
    NoteWhetherPvp();
    GlobalAbSettings::Instance().AddGlobalAbSettings(extraTrackingInf_);
}

Tracking::PlayTime GameReports::TakeTimes()
{
    // Read before the reset. With a suspend at 40 s and the end at 100 s, the reports carry {40,
    // 40} and then {100, 60}.
    float last = float(gameTimeSinceLastReported_.Seconds());
    gameTimeSinceLastReported_.Reset();
    return {float(PlayTime()), last};
}

}  // namespace lumidor
