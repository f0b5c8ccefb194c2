/*
 * Counts wins in a row, saves the count after each change and passes it to the high scores and
 * statistics. LoadStreak must come first: it sets the game, difficulty and high scores that the
 * other methods use, and keeps only pointers to the game and the scores, which must outlive their
 * use here.
 */
#include "gameframework/streak.h"

#include "foundation/save/model.h"
#include "foundation/text/format.h"
#include "gameframework/game_info.h"
#include "gameframework/high_scores.h"
#include "gameframework/statistics/statistics.h"
#include "models/temporal_highscores.h"

namespace lumidor {
namespace {

Model StoredStreaks()
{
    return Model("ZQ_GameState");
}

}  // namespace

std::string Streak::GetStreakKey() const
{
    return Format("{0}_{1}_streak", IdWithLanguage(*game_), EnumName(difficulty_));
}

std::string Streak::GetPendingLevelFailedKey() const
{
    return Format("{0}_{1}_pendingLevelFailed", game_->id, EnumName(difficulty_));
}

void Streak::LoadStreak(const GameInfo& game, Difficulty difficulty, TemporalHighscores& best)
{
    game_ = &game;
    difficulty_ = difficulty;
    best_ = &best;
    // Kept, so that later saves go to the same entry even if the language changes meanwhile.
    lastLoadedStreakKey_ = GetStreakKey();
    currentStreak_ = game.hasStreakAsScore ? StoredStreaks().GetInt(lastLoadedStreakKey_, 0) : 0;
    if (!StoredStreaks().GetBool(GetPendingLevelFailedKey(), false)) return;
    // The flag is cleared only after the reset, so that an interruption in between leaves the loss
    // to be applied at the next load.
    ResetStreak();
    SetPendingLevelFailed(false);
}

void Streak::Add()
{
    // Tracked before the statistics are written, as these read the all-time best from the same
    // object.
    best_->TrackScore(++currentStreak_);
    SaveStreak();
    PutStreakInStats();
}

void Streak::ResetStreak()
{
    // Nothing is written if the streak was already 0.
    if (std::exchange(currentStreak_, 0) == 0) return;
    SaveStreak();
    PutStreakInStats();
}

void Streak::SaveStreak()
{
    auto stored = StoredStreaks();
    stored.SetInt(lastLoadedStreakKey_, currentStreak_);
    stored.Save();
}

void Streak::PutStreakInStats()
{
    if (!game_->hasStatistics) return;
    Statistics::UpdateStatistics(game_->id, difficulty_,
                                 {{"Current streak", currentStreak_}, {"Best streak", best_->GetAllTime()}},
                                 false);
}

void Streak::SetPendingLevelFailed(bool pending)
{
    if (!game_->hasStreakAsScore) return;
    auto stored = StoredStreaks();
    stored.SetBool(GetPendingLevelFailedKey(), pending);
    stored.Save();
}

}  // namespace lumidor
