// Scores in the top bar, streaks of games won in a row, and high scores.
#include "foundation/format.h"
#include "foundation/log.h"
#include "foundation/model.h"
#include "foundation/scene_util.h"
#include "foundation/texts.h"
#include "gameframework/lumidor_game_view.h"
#include "gameframework/results/game_over.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/game_score.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "gameframework/widgets/language_select.h"
#include "models/minigame_settings.h"
#include "models/temporal_highscores.h"

namespace lumidor {
namespace {

Model Streaks()
{
    // Streaks and the flags for pending losses live in this one store, kept apart only by their
    // keys. A change is followed by Save() on the same object.
    return Model("ZQ_GameState");
}

// Word games are different games in each language.
std::string IdWithLanguage(const GameInfo& info)
{
    // An id "7_ABC" with a language named "EN" gives "7_ABC_en". Saved streaks and high scores are
    // found by this text, so another format would leave the old ones behind.
    if (!info.hasLanguage) return info.id;
    return info.id + "_" + ToLowerSafe(EnumName(LanguageSelect::GetLanguage()));
}

}  // namespace

void LumidorGameView::UpdateScore(Player player, double score)
{
    // The base class goes first, because the two-player display reads its number from scores and
    // not from the argument.
    GameView::UpdateScore(player, score);
    if (gameInfo_->hasTwoPlayerScore) return TwoPlayerScore().SetScore(scores.GetAsDouble(player), player);
    // A single-player display follows RED alone; a score for BLUE doesn't reach it.
    if (player == Player::RED && gameInfo_->hasSinglePlayerScoreWithHighScore) UpdateScoreUI(score, false);
}

void LumidorGameView::UpdateScoreSingle(double score)
{
    GameView::UpdateScoreSingle(score);
    UpdateScoreUI(score, false);
}

void LumidorGameView::UpdateScoreUI(double score, bool isOnStart)
{
    // A streak game shows its streak whatever score was passed, which is why the streak methods
    // below can call this with -1.
    if (gameInfo_->hasStreakAsScore)
        score = currentStreak_;
    else if (!gameInfo_->hasSinglePlayerScoreWithHighScore)
        return;
    ui.gameScore->SetScore(score);
    ui.gameScore->SetIsStreak(gameInfo_->hasStreakAsScore);
    ui.gameScore->SetDifficulty(difficulty);
    // Tracked before the bests are read, so that a new record can show in this same update.
    HighScores().TrackScore(score);

    auto best = CurrentBestScores();
    if (isOnStart) ui.gameScore->InitHighScores(best.today, best.thisWeek, best.allTime);
    // The next best score that can still be beaten.
    using Period = GameScoreSinglePlayer::Period;
    // With bests of 80 today, 120 this week and 300 of all time, a score of 50 shows 80, a score
    // of 80 shows 120 and a score of 120 shows 300. Equal bests take the longer period: if today
    // and the week are both 80, a score of 50 shows 80 as the week's.
    Period period = score >= best.today || best.thisWeek == best.today ? Period::ThisWeek : Period::Today;
    double shown = period == Period::ThisWeek ? best.thisWeek : best.today;
    if (score >= shown || best.allTime == shown) {
        period = Period::AllTime;
        shown = best.allTime;
    }
    ui.gameScore->SetHighScore(shown, period, isOnStart || scoreIsStarting_, score != previousScore_);
    // Stored only after the comparison in the call above; the other way round no score would ever
    // count as changed.
    previousScore_ = score;
}

void LumidorGameView::UpdateScorePostStart()
{
    if (!gameInfo_->hasStreakAsScore && !gameInfo_->hasSinglePlayerScoreWithHighScore) return;
    DoAfterDelay(*this, 0.1, [this, game = game_] {
        // Another game may have begun, or this one ended, during the delay. Two null games would
        // compare equal, hence the second check.
        if (game != game_ || !game) return;
        UpdateScoreUI(scores.GetAsDouble(Player::RED), true);
        scoreIsStarting_ = false;
    });
}

TemporalHighscores& LumidorGameView::HighScores() const
{
    std::string key = IdWithLanguage(*gameInfo_);
    // The blocks fall by themselves or not: two games.
    if (key == "115_NUMBERDROP") key += MinigameSettings::Instance().NumberDropAutoFall ? "_1" : "_0";
    // Each difficulty has its own table. It is looked up on every call, so a change of language or
    // difficulty takes effect without further steps.
    return TemporalHighscores::FindOrInitialize(key, int(difficulty));
}

BestScores LumidorGameView::CurrentBestScores() const
{
    auto& best = HighScores();
    return {best.GetTodayAsDouble(), best.GetWeekAsDouble(), best.GetAllTimeAsDouble()};
}

// --- streaks ----------------------------------------------------------------------------------------

std::string LumidorGameView::GetStreakKey() const
{
    return Format("{0}_{1}_streak", IdWithLanguage(*gameInfo_), EnumName(difficulty));
}

std::string LumidorGameView::GetPendingLevelFailedKey() const
{
    return Format("{0}_{1}_pendingLevelFailed", IdWithLanguage(*gameInfo_), EnumName(difficulty));
}

void LumidorGameView::LoadStreak()
{
    if (!gameInfo_->hasStreakAsScore) return;
    // The key is remembered so that SaveStreak writes back to where this streak came from, even if
    // language or difficulty have changed since.
    lastLoadedStreakKey_ = GetStreakKey();
    currentStreak_ = Streaks().GetInt(lastLoadedStreakKey_, 0);
    // The app ended while another life was offered: the game was lost.
    if (Streaks().GetBool(GetPendingLevelFailedKey(), false)) {
        // The streak ends before the flag is cleared. If the app stops in between, the next load
        // finds the flag still set and ends the streak again, which changes nothing.
        EndStreak();
        SetPendingLevelFailed(false);
    }
}

void LumidorGameView::SaveStreak()
{
    auto streaks = Streaks();
    streaks.SetInt(lastLoadedStreakKey_, currentStreak_);
    streaks.Save();
}

void LumidorGameView::EndStreak()
{
    // Statistics hear of the end only if there was a streak to lose. The count is zeroed first
    // because PutStreakInStats reads it.
    if (currentStreak_ != 0) {
        currentStreak_ = 0;
        PutStreakInStats();
    }
    SaveStreak();
}

void LumidorGameView::ResetStreak()
{
    // May be called before any game is set, and for games without a streak; both are left alone.
    if (!gameInfo_ || !gameInfo_->hasStreakAsScore) return;
    EndStreak();
    UpdateScoreUI(-1, false);
}

void LumidorGameView::NoteStreakResult(GameFinishedState state)
{
    // Every state other than SINGLE_WIN ends the streak. A loss is settled here, so the flag for a
    // pending one goes too.
    if (state == GameFinishedState::SINGLE_WIN) {
        ++currentStreak_;
        SaveStreak();
        PutStreakInStats();
    } else {
        EndStreak();
        SetPendingLevelFailed(false);
    }
    UpdateScoreUI(-1, false);
}

void LumidorGameView::PutStreakInStats()
{
    if (!gameInfo_->hasStatistics) return;
    // On a win this runs before UpdateScoreUI has tracked the new streak, so the stored best may
    // lag behind. With a stored best of 6 and a streak of 7 the maximum gives 7.
    int best = std::max(int(CurrentBestScores().allTime), currentStreak_);
    Statistics::UpdateStatistics(gameId(), difficulty,
                                 {{"Current streak", currentStreak_}, {"Best streak", best}}, false);
}

void LumidorGameView::SetPendingLevelFailed(bool pending)
{
    auto streaks = Streaks();
    // Saved at once, because the flag is there to be found by LoadStreak after the app has ended.
    streaks.SetBool(GetPendingLevelFailedKey(), pending);
    streaks.Save();
}

}  // namespace lumidor
