#include "gameframework/host/game_reports.h"

#include "foundation/log/enforce.h"
#include "gameframework/game_info.h"
#include "gameframework/widgets/language_select.h"
#include "models/game_user.h"
#include "models/global_ab_settings.h"
#include "services/session_tracking.h"

namespace lumidor {

void GameReports::Begin(const GameInfo& game, Difficulty difficulty, bool againstBot)
{
    game_ = &game;
    difficulty_ = EnumName(difficulty);
    againstBot_ = againstBot;
    language_ = LanguageSelect::GetLanguage();
    levelNumber_ = GameUser::FindOrInitialize(game.id).levelNumber;
    startedAt_ = SessionTracking::activeSecondsSinceStartup();
    sinceLastReport_.Reset();
    isOver_ = false;
    extra_ = Json(Json::Object());
    AddContext();
    Tracking::TrackLevelBegin(game.id, difficulty_, levelNumber_, extra_);
}

bool GameReports::End(bool reachedAResult)
{
    if (std::exchange(isOver_, true)) return false;
    Enforce::True(extra_.Find("end_reason") != nullptr, "A game ends without a reason");
    AddContext();
    auto track = reachedAResult ? Tracking::TrackLevelFinished : Tracking::TrackLevelQuit;
    track(game_->id, difficulty_, levelNumber_, TakeTimes(), extra_);
    extra_ = Json(Json::Object());
    return true;
}

void GameReports::Suspend()
{
    if (!game_) return;
    AddContext();
    Tracking::TrackLevelSuspend(game_->id, difficulty_, TakeTimes(), extra_);
}

void GameReports::NoteAll(const Json& object)
{
    for (auto& member : object.AsObject()) extra_.Set(member.name, member.value);
}

double GameReports::PlayTime() const
{
    return SessionTracking::activeSecondsSinceStartup() - startedAt_;
}

void GameReports::AddContext()
{
    if (game_->hasLanguage) extra_.Set("lang", language_);
    if (game_->isTwoPlayer) extra_.Set("playing_vs_bot", againstBot_);
    GlobalAbSettings::Instance().AddGlobalAbSettings(extra_);
}

Tracking::PlayTime GameReports::TakeTimes()
{
    float last = float(sinceLastReport_.Seconds());
    sinceLastReport_.Reset();
    return {float(PlayTime()), last};
}

}  // namespace lumidor
