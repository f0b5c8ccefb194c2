// Scores and streaks in the top bar, and the best scores to beat.
#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/scene_util.h"
#include "foundation/text/format.h"
#include "gameframework/high_scores.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/widgets/game_score.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "models/temporal_highscores.h"

namespace lumidor {
namespace {

// Keeps the score in the top bar and the stored best scores in step with the game. A two-player
// score goes straight to its widget, while a single-player one passes through UpdateScoreUI(),
// which tracks it, copies the best scores into round_.shownBest and lets ShowScore() choose which
// to display. In games with a streak, the streak replaces whatever score is passed in.
// LoadScores() has to run first, because it sets the highScores_ pointer that the rest relies on.
bool HasScores(const GameInfo& game)
{
    return game.hasTwoPlayerScore || game.hasSinglePlayerScoreWithHighScore || game.hasStreakAsScore;
}

}  // namespace

void LumidorGameView::LoadScores()
{
    highScores_ = &LoadTemporalHighScores(*gameInfo_, difficulty);
    // Comes second because the streak is loaded with the high scores that were just set.
    streak_.LoadStreak(*gameInfo_, difficulty, *highScores_);
}

void LumidorGameView::UpdateScore(Player player, double score)
{
    GameView::UpdateScore(player, score);
    // Normalized before it is used as a key, so the shown scores and the widgets see the same
    // player.
    player = PlayerMethods::Normalize(player);
    visit_.shownScores.Set(player, score);
    if (gameInfo_->hasTwoPlayerScore) return TwoPlayerScore().SetScore(scores.GetAsDouble(player), player);
    if (!gameInfo_->hasSinglePlayerScoreWithHighScore)
        return Log::Warning("UpdateScore called, but game has neither single-player score, nor PvE score!?");
    if (player == Player::RED) return UpdateScoreUI(score, false);
    Log::Warning(
        Format("UpdateScore called with score {0} for player {1}, but we're only have single-player score!?",
               score, player));
}

void LumidorGameView::UpdateScoreSingle(double score)
{
    GameView::UpdateScoreSingle(score);
    UpdateScoreUI(score, false);
}

void LumidorGameView::UpdateScoreUI(double score, bool isOnStart)
{
    if (gameInfo_->hasStreakAsScore)
        score = streak_.currentStreak();
    else if (!HasScores(*gameInfo_))
        return Log::Warning(
            "UpdateScoreUI #HIGH - gameInfo says this game doesn't have scores, so doing nothing.");
    // A snake has a length, and with it a score, from the start.
    bool isNewRound = isOnStart && (score == 0 || !GameHasDoneSomething());
    // Has to precede TrackScore(), or this round's own score could end up among those to beat. A
    // round resumed at 3 after some moves isn't new, while a snake that starts at 3 is.
    if (isNewRound) NoteScoresToBeat(*gameInfo_, difficulty, round_.scoresToBeat);
    highScores_->TrackScore(score);
    // Two-player games get this far through UpdateScorePostStart(), but don't use the widget set
    // up below.
    if (!gameInfo_->hasStreakAsScore && !gameInfo_->hasSinglePlayerScoreWithHighScore) return;
    ui.gameScore->SetIsStreak(gameInfo_->hasStreakAsScore);
    ui.gameScore->SetDifficulty(difficulty);

    auto& best = round_.shownBest = CurrentBestScores();
    if (isOnStart) ui.gameScore->InitHighScores(best.today, best.thisWeek, best.allTime);
    ShowScore(score, isOnStart);
}

void LumidorGameView::ShowScoreSoFar(double score)
{
    // Raises only the copy on display and stores nothing. With bests of 100, 150 and 300, a score
    // of 120 shows as 120, 150 and 300 until UpdateScoreUI() reads them afresh.
    auto& best = round_.shownBest;
    for (double* each : {&best.today, &best.thisWeek, &best.allTime}) *each = std::max(*each, score);
    ShowScore(score, false);
}

void LumidorGameView::ShowScore(double score, bool isOnStart)
{
    auto& best = round_.shownBest;
    ui.gameScore->SetScore(score);
    // The next best score that can still be beaten.
    using Period = GameScoreSinglePlayer::Period;
    // With bests of 100 today, 200 this week and 500 ever, a score of 50 shows 100, a score of 100
    // shows 200, and a score of 200 shows 500. Where two periods share a value, the longer one is
    // named.
    Period period = score >= best.today || best.thisWeek == best.today ? Period::ThisWeek : Period::Today;
    double shown = period == Period::ThisWeek ? best.thisWeek : best.today;
    if (score >= shown || best.allTime == shown) {
        period = Period::AllTime;
        shown = best.allTime;
    }
    // A streak grows when its game is over.
    bool isEarned = gameInfo_->hasStreakAsScore || GameHasDoneSomething();
    // A repeated update with the same score doesn't count as scoring, nor does a score that is
    // there before the first move.
    bool hasScored = isEarned && score != round_.previousScore;
    ui.gameScore->SetHighScore(shown, period, isOnStart || round_.scoreIsStarting, hasScored);
    round_.previousScore = score;
}

void LumidorGameView::UpdateScorePostStart()
{
    if (!HasScores(*gameInfo_)) return;
    // The game may be left or replaced during the delay, so the captured one is compared with the
    // current one before its score is shown.
    DoAfterDelay(*this, 0.1, [this, game = game_] {
        if (game != game_ || !game) return;
        UpdateScoreUI(scores.GetAsDouble(Player::RED), true);
        round_.scoreIsStarting = false;
    });
}

BestScores LumidorGameView::CurrentBestScores() const
{
    // An override above 0 wins even if it is lower than the stored score; 0 or less means there is
    // none.
    auto orStored = [](double forced, double stored) { return forced > 0 ? forced : stored; };
    return {orStored(dailyHighScoreOverride, highScores_->GetTodayAsDouble()),
            orStored(weeklyHighScoreOverride, highScores_->GetWeekAsDouble()),
            orStored(allTimeHighScoreOverride, highScores_->GetAllTimeAsDouble())};
}

void LumidorGameView::ResetStreak()
{
    // Can be called before a game is set, hence the check for null.
    if (!gameInfo_ || !gameInfo_->hasStreakAsScore) return;
    streak_.ResetStreak();
    UpdateScoreUI(-1, false);
}

void LumidorGameView::NoteSinglePlayerResult(GameFinishedState state)
{
    if (gameInfo_->hasSinglePlayerScoreWithHighScore)
        highScores_->TrackScore(scores.GetAsDouble(Player::RED));
    if (!gameInfo_->hasStreakAsScore) return;
    // A streak can only grow or end, so a mere game over would leave it undecided.
    Enforce::True(state == GameFinishedState::SINGLE_WIN || state == GameFinishedState::SINGLE_LOSE,
                  "Expected gameFinishedState to be single win/lose when game has streak as score!");
    if (state == GameFinishedState::SINGLE_WIN)
        streak_.Add();
    else
        streak_.ResetStreak();
    // Cleared once the result has been counted in the streak.
    streak_.SetPendingLevelFailed(false);
}

}  // namespace lumidor
