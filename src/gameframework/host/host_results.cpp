// Who won, and what comes next.
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "framework/audio_manager.h"
#include "framework/haptic.h"
#include "framework/transition.h"
#include "gameframework/high_scores.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/results/game_over.h"
#include "gameframework/results/game_over_extra_life.h"
#include "gameframework/results/two_player_result.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "gameframework/widgets/language_select.h"
#include "models/global_ab_settings.h"
#include "models/temporal_highscores.h"

namespace lumidor {
namespace {

// Ends a round and shows its result, by two separate paths. Games for two or four go through
// Victory(), which starts VictoryCo() to fill one result screen and then either leave it to its
// buttons or end the game after a short wait. Games for one go through
// ShowVictoryScreenSinglePlayer(), whose GameOverCo() waits a second, picks a GameOver screen and
// hands the player's answer to DoEndOrRestart(). Both paths set round_.isOver first, so a second
// result in the same round is logged and not shown. HideResults() takes the screens down and gives
// the borrowed score widget back to the top bar.
constexpr double secondsOfResultWithoutButtons = 2;

// Whether the top bar's score stays in sight over the result.
bool ShowsScoreOverResult(const GameInfo& game)
{
    // The setting has to reach the threshold that the game names: with a threshold of 2, a setting
    // of 1 gives false and 2 gives true.
    return GlobalAbSettings::Instance().ScoreOverGameOver() >= game.keepsScoreOverResultFrom;
}

// Not in darts, which counts down, or after a mate with fewer pieces: there it would read as a mistake.
bool ScoreTellsResult(std::optional<Player> winner, const Scores& scores)
{
    auto red = scores.Get(Player::RED), blue = scores.Get(Player::BLUE);
    // A draw needs equal scores and a win needs strictly more: red winning at 3 to 5 gives false,
    // and PrepareScreenFor() then hides the scores.
    if (!winner) return red == blue;
    return *winner == Player::RED ? red > blue : blue > red;
}

// Results fade above a game that goes on in place. With the game behind the cover they are gone at once.
template<class... Screens>
void Hide(const Ref<Screens>&... screens)
{
    // The screens have different types, so their objects are collected as plain pointers for one
    // loop. Each Ref is dereferenced unchecked, so the scene must be built before this runs.
    for (SceneObject* screen : {&screens->object...}) {
        if (screen->IsActive())
            Disappear(*screen);
        else
            screen->SetActive(false);
    }
}

}  // namespace

// --- games for two or four --------------------------------------------------------------------------

void LumidorGameView::ShowVictoryScreen()
{
    NoteEndReason("finished");
    Victory(Winner());
}

// Compares the two scores as they stand: 5 to 3 gives RED, 3 to 3 gives an empty optional, which
// stands for a draw throughout these methods.
std::optional<Player> LumidorGameView::Winner() const
{
    double red = scores.GetAsDouble(Player::RED), blue = scores.GetAsDouble(Player::BLUE);
    if (red == blue) return {};
    return red > blue ? Player::RED : Player::BLUE;
}

void LumidorGameView::Victory(std::optional<Player> winner)
{
    // std::exchange() sets the flag and returns its old value, so the first call passes and a
    // later one stops here.
    if (std::exchange(round_.isOver, true))
        return Log::Error(
            Format("Duplicate Victory({0}) from game {1}", winner ? EnumName(*winner) : "", gameId()));
    // With isOver already set, ShowToast() refuses new messages, so none can follow the one hidden
    // here.
    HideToast();
    StartRoutine(VictoryCo(winner));
}

Routine LumidorGameView::VictoryCo(std::optional<Player> winner)
{
    // Home and Play again share this flag and take one press between them. It has to be cleared
    // for each result, or the buttons would stay dead after the first one.
    homeOrPlayAgainPressedAlready_ = false;
    // Between two people any outcome counts, even a draw. Against the bot it takes a win by red,
    // and an empty winner doesn't equal RED.
    shouldTriggerRateApp_ = PlayingVsHuman() || winner == Player::RED;
    Enforce::True(gameInfo_->isTwoPlayer || gameInfo_->isFourPlayer,
                  "VictoryCo called on non 2p/4p game? - " + gameId());
    reports_.Note("winner", !winner ? "draw" : winner == Player::RED ? "red" : "blue");

    // The screen is filled while still inactive, so it appears with its title, buttons and scores
    // in place.
    auto& screen = PrepareScreenFor(winner);
    screen.object.SetActive(true);
    AudioManager::Play(!winner ? "draw" : PlayingVsHuman() || winner == Player::RED ? "win" : "lose");
    if (ShowsScoreOverResult(*gameInfo_)) KeepScoreOver(screen);
    // With buttons, the player's press carries on from here, in OnVictoryHomePressed() or
    // OnVictoryPlayAgainPressed().
    if (useVictoryScreensWithButtons) co_return;

    // Taken before the wait, because game_ may refer to another game afterwards. This Ref turns
    // empty when its own game is gone, and then there is nothing left to end.
    Ref<SceneObject> game = game_;
    co_await Seconds(secondsOfResultWithoutButtons);
    if (game) EndGame(shouldTriggerRateApp_, false);
}

TwoPlayerResult& LumidorGameView::PrepareScreenFor(std::optional<Player> winner)
{
    auto& screens = useVictoryScreensWithButtons ? ui.victoryScreensWithButtons : ui.victoryScreensOld;
    // The draw screen is the default and stays when there is no winner. With two people, each
    // winner has a screen of their own. Otherwise red gets the victory screen and another winner
    // the defeat screen.
    TwoPlayerResult* screen = screens.draw.get();
    if (PlayingVsHuman() && winner) {
        bool isRed = winner == Player::RED;
        auto& victory = isRed ? screens.victoryScreenRed : screens.victoryScreenBlue;
        victory->SetTitle((isRed ? visit_.red : visit_.blue).wins);
        screen = victory.get();
    } else if (winner == Player::RED) {
        screens.victory->SetPosition(visit_.place);
        screen = screens.victory.get();
    } else if (winner) {
        // Place 4 in a game for four is marked as last; place 2 or 3 gets the ordinary defeat.
        screens.defeat->SetLastOfFour(gameInfo_->isFourPlayer && visit_.place == 4);
        screen = screens.defeat.get();
    }
    screen->SetButtonsVisible(useVictoryScreensWithButtons);
    // The same condition as in NoteTwoPlayerResult(), so the button is offered where results are
    // being recorded.
    screen->SetStatsButtonVisible(useVictoryScreensWithButtons && !PlayingVsHuman() && KeepsTwoPlayerStats());
    // The scores go on the result unless the top bar's score already lies over it, which would
    // show them twice. Hiding them otherwise is needed too, as the screen is reused and may hold
    // those of an earlier round.
    if (gameInfo_->hasTwoPlayerScore && !ShowsScoreOverResult(*gameInfo_) &&
        ScoreTellsResult(winner, visit_.shownScores))
        screen->ShowScores(visit_.shownScores.Get(Player::RED), visit_.shownScores.Get(Player::BLUE));
    else
        screen->HideScores();
    return *screen;
}

void LumidorGameView::KeepScoreOver(TwoPlayerResult& screen)
{
    // The widget is only lent to the result screen. HideResults() has to reset its parent before
    // the next round.
    TwoPlayerScore().TemporarilyGiveNewParent(screen.object, screen.background);
}

bool LumidorGameView::KeepsTwoPlayerStats() const
{
    auto& info = *gameInfo_;
    if (!info.isTwoPlayer && !info.isFourPlayer) return false;
    // A game whose closing needs confirmation passes false here, even if it is marked as keeping
    // statistics.
    return GlobalAbSettings::Instance().Doing2pStats(info.keepsTwoPlayerStats &&
                                                     !info.closeNeedsConfirmation);
}

std::optional<double> LumidorGameView::ScoreForStatistics() const
{
    // An empty optional tells the statistics that there is no score to note, which differs from a
    // score of 0.
    if (!gameInfo_->noteScoreInStatsIfTwoPlayer) return {};
    return scores.GetAsDouble(Player::RED);
}

void LumidorGameView::NoteTwoPlayerResult()
{
    if (PlayingVsHuman() || !KeepsTwoPlayerStats()) return;
    // With four players the place is recorded, not a win or a loss, so SetPlayerPosition() must
    // have been called before.
    if (gameInfo_->isFourPlayer) return Statistics::NoteFourPlayerResult(gameId(), difficulty, visit_.place);
    auto winner = Winner();
    // The three functions share one signature, so the outcome picks a function pointer. The draw
    // is tested first, which leaves the last branch for blue.
    auto note = !winner                 ? Statistics::NoteTwoPlayerDraw
                : winner == Player::RED ? Statistics::NoteTwoPlayerWin
                                        : Statistics::NoteTwoPlayerLoss;
    note(gameId(), difficulty, ScoreForStatistics());
}

void LumidorGameView::SetPlayerPosition(int position)
{
    visit_.place = position;
    reports_.Note("player_pos", position);
}

void LumidorGameView::OnVictoryHomePressed()
{
    // After one press on either button the other is ignored as well, so a round can't be both left
    // and restarted.
    if (std::exchange(homeOrPlayAgainPressedAlready_, true))
        return Log::Warning("OnVictoryHomePressed() - ignoring as homeOrPlayAgainPressAlready true");
    DoEndOrRestart({.triggerRateApp = shouldTriggerRateApp_});
}

void LumidorGameView::OnVictoryPlayAgainPressed()
{
    if (std::exchange(homeOrPlayAgainPressedAlready_, true))
        return Log::Warning("OnVictoryPlayAgainPressed() - ignoring as homeOrPlayAgainPressAlready true");
    DoEndOrRestart({.playAgain = true, .triggerRateApp = shouldTriggerRateApp_});
}

void LumidorGameView::OnVictoryStatisticsPressed()
{
    // Leaves the flag for Home and Play again alone, so both still work after a look at the
    // statistics.
    GameMenu::instance->OpenStatistics(*gameInfo_, difficulty, [] {});
}

// --- games for one ----------------------------------------------------------------------------------

void LumidorGameView::ShowVictoryScreenSinglePlayer(GameFinishedState state)
{
    finished = true;
    NoteEndReason("finished");
    // SINGLE_GAME_OVER counts as won too. Only an explicit win or loss is reported as
    // "single_win", since a game that ends with a score has neither.
    round_.isWon = state != GameFinishedState::SINGLE_LOSE;
    if (state != GameFinishedState::SINGLE_GAME_OVER) reports_.Note("single_win", round_.isWon);
    if (gameInfo_->hasSinglePlayerScoreWithHighScore) reports_.Note("score", scores.GetAsDouble(Player::RED));
    if (std::exchange(round_.isOver, true))
        return Log::Error("Duplicate ShowVictoryScreenSinglePlayer() called from game " + gameId());
    HideToast();
    // The -1 is not displayed: for such games UpdateScoreUI() replaces it with the current streak.
    if (gameInfo_->hasStreakAsScore) UpdateScoreUI(-1, false);
    StartRoutine(GameOverCo(state));
}

Routine LumidorGameView::GameOverCo(GameFinishedState state)
{
    Ref<SceneObject> game = game_;
    co_await Seconds(1);
    if (!game) co_return;  // the player has left meanwhile
    double playTime = reports_.PlayTime();
    TrackGameEnd();
    HideBannerAd();
    ui.languageSelect->Fold();  // else its list would lie over the result

    // A first choice by outcome, replaced below by the screen with scores if the game keeps high
    // scores.
    Ref<GameOver> screen = round_.isWon ? ui.gameOverSuccess : ui.gameOverFail;
    if (gameInfo_->hasSinglePlayerScoreWithHighScore) {
        Enforce::Equal(int(state), int(GameFinishedState::SINGLE_GAME_OVER));
        double score = scores.GetAsDouble(Player::RED);
        // It may have been reached before midnight, and counts for the day that the result tells of too.
        highScores_->TrackScore(score);
        screen = ui.gameOverWithScore;
        // The best scores are read after TrackScore(), so this round's score has been taken into
        // account.
        screen->FillScores(score, CurrentBestScores(), ScoresToBeat(*gameInfo_, difficulty));
        Log::Info(Format("GameOverCo - showing gameOverWithScore, with score of {0}", score));
    } else {
        Log::Info("GameOverCo - showing gameOver screen");
        // Without a high score the game must end in a win or a loss. Another state is logged, but
        // the result still appears, so that the player isn't stuck.
        if (state == GameFinishedState::SINGLE_WIN)
            Haptic::HeavyFeedback();
        else if (state != GameFinishedState::SINGLE_LOSE)
            Log::Error(Format("GameOverCo - Unexpected gameFinishedState '{0}'", state));
        if (round_.isWon && !round_.wasResumed)
            screen->SetPlayTime(playTime);  // earlier sittings were not timed
    }
    // The screen calls back with the player's choice. Rating the app is suggested only if the
    // round was won.
    screen->Show(*gameInfo_, difficulty, [this](bool playAgain) {
        DoEndOrRestart({.playAgain = playAgain, .triggerRateApp = round_.isWon});
    });
}

void LumidorGameView::SetGameOverFailWord(const std::string& word, const std::string& language,
                                          bool showReportButton)
{
    ui.gameOverFail->SetCorrectWord(word, language, showReportButton);
}

void LumidorGameView::SetGameOverSuccessWord(const std::string& word, const std::string& language,
                                             bool showReportButton)
{
    ui.gameOverSuccess->SetLastWord(word, language, showReportButton);
}

void LumidorGameView::VictoryScreens::HideAll()
{
    Hide(victory, defeat, draw, victoryScreenRed, victoryScreenBlue);
}

void LumidorGameView::HideResults()
{
    // Comes before the screens are hidden: a score still lying below one of them would vanish with
    // it.
    ui.gameScorePvE->ResetParent();
    ui.gameScorePvP->ResetParent();
    ui.victoryScreensWithButtons.HideAll();
    ui.victoryScreensOld.HideAll();
    Hide(ui.gameOverSuccess, ui.gameOverFail, ui.gameOverWithScore, ui.gameOverExtraLife);
    ui.lifeGuard->SetActive(false);
    ui.gameOverFail->HideCorrectWord();
}

}  // namespace lumidor
