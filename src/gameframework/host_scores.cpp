// Scores, streaks and high scores.
#include "gameframework/lumidor_game_view.h"

namespace lumidor {

void LumidorGameView::UpdateScore(Player player, double score)
{
    GameView::UpdateScore(player, score);
}

void LumidorGameView::UpdateScoreSingle(double score)
{
    GameView::UpdateScoreSingle(score);
}

void LumidorGameView::ResetStreak() {}
void LumidorGameView::UpdateScorePostStart() {}
void LumidorGameView::LoadTemporalHighScores() {}
void LumidorGameView::LoadStreak() {}

}  // namespace lumidor
