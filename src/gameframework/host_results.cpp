// Who won, and what comes next.
#include "foundation/format.h"
#include "foundation/log.h"
#include "gameframework/confirmation_popup_view.h"
#include "gameframework/lumidor_game_view.h"

namespace lumidor {

void LumidorGameView::ShowVictoryScreen()
{
    // Noted before the scores are compared, so a draw is reported as finished too.
    NoteEndReason("finished");
    double red = scores.GetAsDouble(Player::RED), blue = scores.GetAsDouble(Player::BLUE);
    // An empty winner stands for a draw: 12 to 12 passes {}, 12 to 9 passes RED.
    if (red == blue) return ShowVictory({});
    ShowVictory(red > blue ? Player::RED : Player::BLUE);
}

void LumidorGameView::ShowVictory(std::optional<Player> winner)
{
    // The exchange sets the flag and returns its old value, so a second call only logs and leaves
    // the first result standing. ShowVictoryScreenSinglePlayer uses the same flag.
    if (std::exchange(animatingGameFinished_, true))
        return Log::Error(Format("Duplicate Victory from game {0}", gameId()));
    // Cleared before the result appears. A press left over from an earlier game would otherwise
    // make both of its buttons dead.
    homeOrPlayAgainPressedAlready_ = false;
    // Between two humans the outcome doesn't matter. Otherwise only a win of RED counts, so a draw
    // or a loss leaves this false.
    shouldTriggerRateApp_ = PlayingVsHuman() || winner == Player::RED;
    ShowPlainResult(!winner ? "Draw" : winner == Player::RED ? "You won!" : "You lost");
}

void LumidorGameView::ShowVictoryScreenSinglePlayer(GameFinishedState state)
{
    finished = true;
    NoteEndReason("finished");
    // Anything but SINGLE_LOSE counts as won here, while GameOverCo writes "Solved!" for
    // SINGLE_WIN alone.
    lastGameWon_ = state != GameFinishedState::SINGLE_LOSE;
    if (std::exchange(animatingGameFinished_, true))
        return Log::Error("Duplicate ShowVictoryScreenSinglePlayer() called from game " + gameId());
    StartRoutine(GameOverCo(state));
}

Routine LumidorGameView::GameOverCo(GameFinishedState state)
{
    // The final board stays in view for a second. The flag that stops duplicates is already set,
    // so no second routine can start meanwhile.
    co_await Seconds(1);
    // The end reason was noted before this routine started, so it is in place when the end is
    // tracked.
    TrackGameEnd();
    HideBannerAd();
    homeOrPlayAgainPressedAlready_ = false;
    shouldTriggerRateApp_ = lastGameWon_;
    ShowPlainResult(state == GameFinishedState::SINGLE_WIN ? "Solved!" : "Game over");
}

void LumidorGameView::ShowPlainResult(const std::string& title)
{
    ui.plainResult->AdjustTitle(title);
    ui.plainResult->Show();
}

void LumidorGameView::HideResults()
{
    // Only hides the popup. The flags that stop duplicate results and presses stay as they are.
    if (ui.plainResult) ui.plainResult->object.SetActive(false);
}

void LumidorGameView::OnVictoryHomePressed()
{
    // Home and Play again share this flag: the first press wins, and a double tap can't end the
    // game twice.
    if (std::exchange(homeOrPlayAgainPressedAlready_, true)) return;
    DoEndOrRestart(false, false, shouldTriggerRateApp_);
}

void LumidorGameView::OnVictoryPlayAgainPressed()
{
    if (std::exchange(homeOrPlayAgainPressedAlready_, true)) return;
    DoEndOrRestart(true, false, shouldTriggerRateApp_);
}

void LumidorGameView::OnVictoryStatisticsPressed() {}

void LumidorGameView::SetPlayerPosition(int position)
{
    // The position is kept twice, for the game and for tracking; both have to change together.
    playerPosition_ = position;
    extraTrackingInf_.Set("player_pos", position);
}

void LumidorGameView::SetGameOverFailWord(const std::string&, const std::string&, bool) {}
void LumidorGameView::SetGameOverSuccessWord(const std::string&, const std::string&, bool) {}

}  // namespace lumidor
