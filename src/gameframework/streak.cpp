#include "gameframework/streak.h"

#include "foundation/save/model.h"
#include "foundation/text/format.h"
#include "gameframework/game_info.h"
#include "gameframework/high_scores.h"
#include "gameframework/statistics/statistics.h"
#include "models/temporal_highscores.h"

namespace lumidor {
namespace {

Model Stored()
{
    return Model("ZQ_GameState");
}

}  // namespace

void Streak::Load(const GameInfo& game, Difficulty difficulty)
{
    game_ = &game;
    difficulty_ = difficulty;
    key_ = Format("{0}_{1}", IdWithLanguage(game), EnumName(difficulty));
    count_ = game.hasStreakAsScore ? Stored().GetInt(key_ + "_streak", 0) : 0;
    if (!Stored().GetBool(key_ + "_pendingLevelFailed", false)) return;
    End();
    SetAtRisk(false);
}

void Streak::Add()
{
    ++count_;
    Save();
}

void Streak::End()
{
    if (std::exchange(count_, 0) != 0) Save();
}

void Streak::Save()
{
    auto stored = Stored();
    stored.SetInt(key_ + "_streak", count_);
    stored.Save();
    if (!game_->hasStatistics) return;
    int best = std::max(HighScoresOf(*game_, difficulty_).GetAllTime(), count_);
    Statistics::UpdateStatistics(game_->id, difficulty_, {{"Current streak", count_}, {"Best streak", best}},
                                 false);
}

void Streak::SetAtRisk(bool atRisk)
{
    if (!game_->hasStreakAsScore) return;
    auto stored = Stored();
    stored.SetBool(key_ + "_pendingLevelFailed", atRisk);
    stored.Save();
}

}  // namespace lumidor
