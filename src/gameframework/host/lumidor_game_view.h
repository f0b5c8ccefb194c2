// The app's host: runs one game at a time, from the menu until it is back there.
//
//     the menu starts a game -> it plays -> a result, a restart or the way out -> the menu decides what comes
//
// It lives for the whole run. Around the game it shows the top bar, the scores, questions and results; games
// reach most of it through their controller. The sections below name their .cpp files.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "foundation/rolling_window.h"
#include "foundation/time/timers.h"
#include "gameframework/game_info.h"
#include "gameframework/high_scores.h"
#include "gameframework/host/game_menu.h"
#include "gameframework/host/game_reports.h"
#include "gameframework/host/game_view.h"
#include "gameframework/streak.h"
#include "platform/base/random.h"

namespace lumidor {

class Bottone;
class Canvas;
class ConfirmationPopupView;
class DefeatOrDraw;
class FriendVictory;
class GameLevel;
class GameOver;
class GameOverExtraLife;
class GameScorePvE;
class GameScorePvP;
class GameScoreSinglePlayer;
class GameScoreTwoPlayer;
class GamePopup;
class LanguageSelect;
class LevelController;
class LevelControllerExt;
class PopupView;
class SmartToast;
class ToastHint;
class ToastModel;
struct ToastOptions;
class Turn;
class TwoPlayerResult;
class Victory;
class WButton;

class LumidorGameView : public GameView {
public:
    LumidorGameView();
    ~LumidorGameView() override;

    // Makes the host with all that it shows. Once, at the start of the app.
    static LumidorGameView& Build(SceneObject& scene);
    // Null when another host runs the games, as in some tests.
    static LumidorGameView* Instance();

    // --- starting and ending a game (lumidor_game_view.cpp) ----------------------------------------------
    // Ends when the game is on the screen. A game that can't be made leads back to the menu.
    Routine StartGameCo(std::string id, bool justShowedInGameInterstitial, bool justShowedBetweenLevelAd);
    void Exit() override;  // to the menu
    void EndGame(bool triggerRateApp, bool playAgain, std::function<void()> doOnCompletion = {});
    void OnLevelComplete(std::function<void()> doIfContinuing,
                         std::function<void()> doIfNotQuittingPriorToAd);
    // Leads back to the menu, or to the same game once more.
    struct EndOrRestart {
        bool playAgain = false;       // in place where the controller can, else made anew
        bool restartFirst = false;    // before the rating prompt and ads, not after them
        bool triggerRateApp = false;  // it was a good moment
    };
    void DoEndOrRestart(const EndOrRestart& how);

    SceneObject* CurrentGame() const { return game_.get(); }   // null while none runs
    const GameInfo* GetGameInfo() const { return gameInfo_; }  // of the last game too; null before the first
    LevelControllerExt* GetLevelControllerExt() const;
    LevelController* GetLevelController() const;
    bool PlayingVsHuman() const;
    bool UsingPvPLayout() const;
    bool JustShowedBetweenLevelAd() const { return visit_.followsAdBetweenLevels; }
    // Why the running game can't be played now, for scripts that play it: empty when it can, or has ended.
    std::string WhatBlocksPlaying() const;
    bool IsAnswerDue() const;  // something lies over the game and wants to be answered first

    std::string gameId() const override;
    Player GetNextPlayerInTurnCycle(Player player) const override;
    bool IsPlayerBot(Player player) const override;
    bool IsPlayerPlaying(Player player) const override;
    Player GetNextStartingPlayer() override;
    void ShowCountdown(float gameRotation, std::function<void()> initialize) override;
    void ShowCloseButton(bool show) override;
    void ShowUIScore(bool show) override;
    void ChangeTurn(Player player) override;
    void StopTurnTimer() override {}
    void PlaceUIExitAtTop() override {}
    void PlaceUIExitAtBottom() override {}
    void PlaceUIScoreAtTop() override {}
    void PlaceUIScoreAtBottom() override {}
    void MakeChangeTurnNotBlockInput();
    // What two people are called, in English keys. A game that starts finds them named Red and Blue.
    struct SideTexts {
        const char *name, *turn, *wins;
    };
    static constexpr SideTexts redTexts{"Red", "Red's turn", "Red wins!"},
        blueTexts{"Blue", "Blue's turn", "Blue wins!"}, whiteTexts{"White", "White's turn", "White wins!"},
        blackTexts{"Black", "Black's turn", "Black wins!"};
    void NameSides(const SideTexts& red, const SideTexts& blue);

    // --- the top bar and its questions (host_top_bar.cpp, host_questions.cpp) ------------------------
    void ActivateRestartButton(std::function<void()> onRestartDeclined,
                               std::function<void()> onRestartTappedOverride,
                               std::function<void()> onInactiveRestartTapped);
    void SetRestartButtonGreyed(bool greyed);
    void ActivatePauseButton(std::function<void()> onTap);
    void HidePauseButton();
    void ActivateStatisticsButton(std::function<void()> onTap);
    float CloseButtonWorldPosBottomY() const;
    void ShowResumePopup(bool asks);
    void WithdrawQuestions();
    void Pause();  // the game stands still until the next press or key, which does nothing else
    bool IsPaused() const;
    void OnLanguageChange();

    void OnCloseButtonTapped();
    void OnExitButtonTappedNotHeld();
    void OnRestartButtonTapped();
    void OnInactiveRestartButtonTapped();

    bool ShowToast(const std::string& message, float autoHideAfter, const ToastOptions& options);
    bool ToastIsShowing() const;
    const TimerExAppPauses& LastHidToastTimer() const;
    void HideToast(bool instant = false);

    // --- videos, lives and ad breaks (host_ads.cpp) -------------------------------------------------------
    using RewardCallback = std::function<void(bool rewarded, std::string info)>;
    bool IsRewardedAdReady() override;
    void ShowRewardedAd(RewardCallback callback) override;
    void ShowRewardedAd(RewardCallback callback, RewardedAdReason reason);
    void ShowHouseAd(int countdownSeconds, std::function<void()> callback) override;
    void ShowGameOverExtraLifePopup(std::function<void(bool gotLife)> callbackOnCompletion);
    // The second step of such an offer, for a player without tokens. Whoever gets no life may choose again.
    void OfferVideoForLife(std::function<void(bool gotLife)> onAnswer);
    void PlayGetLifeAnimation();
    void ShowInterstitialMaybe(std::function<void()> doIfContinuing);
    void ShowAdBreakPopup();
    void HideAdBreakPopup();

    // --- the banner; heights are screen pixels (host_banner.cpp) ------------------------------------------
    bool WantToShowBanners() const;
    void ShowBannerAd() override;
    void HideBannerAd();  // the game keeps its layout
    void OnBannerHeight(float height, bool justResetting = false, bool ignoreIfShowingAlready = false);
    void ResetBannerHeight() { OnBannerHeight(0, true); }
    void LayOutForBanner(float height);                   // whether or not one shows; also for tests
    float BannerHeight() const { return bannerHeight_; }  // for which the game is laid out
    float BaseBannerHeight();

    // --- results (host_results.cpp) -----------------------------------------------------------------------
    bool useVictoryScreensWithButtons = true;  // otherwise the menu comes back by itself
    void ShowVictoryScreen() override;
    void ShowVictoryScreenSinglePlayer(GameFinishedState state) override;
    void SetPlayerPosition(int position);
    void SetGameOverFailWord(const std::string& word, const std::string& language, bool showReportButton);
    void SetGameOverSuccessWord(const std::string& word, const std::string& language, bool showReportButton);
    void OnVictoryHomePressed();
    void OnVictoryPlayAgainPressed();
    void OnVictoryStatisticsPressed();

    // --- scores, streaks and high scores (host_scores.cpp) ------------------------------------------------
    void UpdateScore(Player player, double score) override;
    void UpdateScoreSingle(double score) override;
    // On the way to a score that counts already, when its last points are seen to come one by one.
    void ShowScoreSoFar(double score);
    void ResetStreak();
    // The controller tells these once a round, maybe before the result shows.
    void NoteSinglePlayerResult(GameFinishedState state);
    void NoteTwoPlayerResult();
    // Above 0 they are shown instead of the stored best scores.
    double dailyHighScoreOverride = 0, weeklyHighScoreOverride = 0, allTimeHighScoreOverride = 0;
    Tint altLevelTextColor = Palette::white;  // for a level's text on a dark background

    // Or of any other reason why nothing can be saved. Once, in the menu or in a game.
    bool hasToldOfFullDisk = false;

    // --- what is told about each game ----------------------------------------------------------------------
    void NoteEndReason(const std::string& reason) { reports_.Note("end_reason", reason); }
    void SetExtraTrackingInf(const Json& inf);
    const Json& lastExtraTrackingInf() const { return lastExtraTrackingInf_; }  // of the last game too

    // --- what it shows. Filled by host_scene.cpp ----------------------------------------------------------
    struct VictoryScreens {
        Ref<lumidor::Victory> victory;
        Ref<DefeatOrDraw> defeat, draw;
        Ref<FriendVictory> victoryScreenRed, victoryScreenBlue;
        void HideAll();
    };
    struct Scene {
        Ref<SceneObject> container;  // all of it, shown while a game runs
        Ref<Canvas> uiCanvas;
        Ref<SceneObject> topBar;
        Ref<Bottone> closeButton;
        Ref<WButton> restartButton, inactiveRestartButton, pauseButton, statisticsButton;
        Ref<LanguageSelect> languageSelect;
        Ref<GameLevel> gameLevel;
        Ref<GameScoreSinglePlayer> gameScore;
        Ref<GameScorePvE> gameScorePvE;
        Ref<GameScorePvP> gameScorePvP;
        Ref<Turn> turnBot, turnBlue, turnRed, turnBlueSmall, turnRedSmall;
        VictoryScreens victoryScreensWithButtons, victoryScreensOld;  // the old ones have no buttons
        Ref<GameOver> gameOverSuccess, gameOverFail, gameOverWithScore;
        Ref<GameOverExtraLife> gameOverExtraLife;
        Ref<SceneObject> lifeGuard;  // unseen, between the game and the offer, until that is decided
        Ref<ConfirmationPopupView> restartPopup, resumePopup, confirmClosePopup;
        Ref<ToastHint> toastHint;
        Ref<SceneObject> adBreakPopup, pauseSign;
    } ui;

    void OnStart() override;
    void OnFrame() override;
    void OnAppPause(bool paused) override;
    void OnAppQuit() override;

private:
    void BuildScene();
    void BuildTopBar(SceneObject& safe);
    void BuildTurns(SceneObject& safe);
    void BuildResults(SceneObject& container);
    void BuildQuestions(SceneObject& container);

    // starting and ending
    void MakeGame(const Game& game);
    void PrepareFor(const Game& game);
    void OnGameStartCommon();
    void Show(bool show);
    void BreakOff();  // a game that can't start
    Routine EndGameRoutine(bool triggerRateApp);
    Routine NextPlayRoutine(GameMenu::NextPlay next);
    Routine DoTeardown(bool goHome);  // with `goHome` behind the cover, which stays
    void DoMinimalCleanup();
    void RestartInPlace(bool restartedAlready);
    bool GameHasDoneSomething() const;
    bool HasSomethingToLose() const;  // whoever leaves or restarts now gives up a game

    // top bar
    void UpdateCanTap(int index, bool canTap, bool withDelay);
    bool TakesRestart();
    void GoOnAfter(int question);  // which was turned down
    void OnRestartYes();
    void OnRestartNo();
    void OnResumeYes();
    void OnResumeNo();
    const char* WarningBeforeClosing() const;
    void AskBeforeClosing();
    bool AskBeforeQuitting();
    bool IsAskingToQuit() const;
    void OnConfirmCloseYes();
    void OnConfirmCloseNo();
    void PauseWithoutPlayer();
    void EndPause();
    void NoteRestart();
    bool IsStreakAtStake() const;  // of puzzles solved
    std::optional<int> WinsAtStake() const;
    std::vector<GamePopup*> Popups() const;
    void OnBackKey();
    void Close();
    void NoteCloseForTracking();
    void ShowButton(Ref<WButton> button, std::function<void()> onTap);
    void HideTopBar();
    std::vector<Turn*> Turns() const;

    // results
    void HideResults();
    std::optional<Player> Winner() const;  // by the scores; nobody in a draw
    bool KeepsTwoPlayerStats() const;
    std::optional<double> ScoreForStatistics() const;
    GameScoreTwoPlayer& TwoPlayerScore() const;  // of the present layout
    BestScores CurrentBestScores() const;
    void Victory(std::optional<Player> winner);
    Routine VictoryCo(std::optional<Player> winner);
    TwoPlayerResult& PrepareScreenFor(std::optional<Player> winner);
    void KeepScoreOver(TwoPlayerResult& screen);
    Routine GameOverCo(GameFinishedState state);

    void ShowHouseAd(int countdownSeconds, RewardedAdReason reward, std::function<void()> callback);
    Routine ShowBannerWhenReadyCo();
    Routine OfferLifeCo(std::function<void(bool saveMe)> onAnswer);
    bool IsOfferingLife() const;
    void OnExtraLifeAnswer(bool saveMe, std::function<void(bool)> done);

    // scores
    void LoadScores();
    void UpdateScoreUI(double score, bool isOnStart);
    void ShowScore(double score, bool isOnStart);
    void UpdateScorePostStart();
    void TrackGameStart();
    void TrackGameEnd();
    void TrackGameRestart();

    // From the start of a game until it is gone, through all its rounds.
    struct Visit {
        bool followsAdInGame = false, followsAdBetweenLevels = false;
        bool isBroken = false, hasAnsweredResume = false;
        std::function<void()> onRestartDeclined, onRestartTapped, onInactiveRestartTapped;
        TimerExAppPauses sinceAdBetweenLevels;
        SideTexts red = redTexts, blue = blueTexts;
        int place = 1;       // of four players
        Scores shownScores;  // as in the top bar: naming a winner overwrites `scores` with 1 and 0
    } visit_;
    // Until the next restart.
    struct Round {
        bool isClosing = false;  // on the way to the menu or the next play, or asking before it
        TimerExAppPauses sinceAskedToQuit;
        bool wasResumed = false, isOver = false, isWon = false;
        bool scoreIsStarting = true;
        double previousScore = -1;
        BestScores scoresToBeat, shownBest;
    } round_;

    const GameInfo* gameInfo_ = nullptr;
    std::string bank_;  // of the running game
    Ref<SceneObject> game_;
    std::optional<Random> random_;  // the running game's own
    int gamesStarted_ = 0;
    bool starting_ = false;  // not initialised yet: a failure means that the game can't be played
    Player nextStartingPlayer_ = Player::RED, currentPlayer_ = Player::RED;

    TimerExAppPauses timeSinceLastExitButtonTap_;
    RollingWindow<Timer> recentExitTaps_{2};
    std::unique_ptr<ToastModel> toastModel_;
    std::unique_ptr<SmartToast> needToHoldToQuit_;
    Ref<PopupView> quitQuestion_;

    bool homeOrPlayAgainPressedAlready_ = false, shouldTriggerRateApp_ = false;

    bool showingBannerAlready_ = false;  // or waiting for it
    RoutineHandle bannerAttempts_;
    int bannerListener_ = 0;
    float bannerHeight_ = 0;
    std::optional<float> baseBannerHeight_;

    TemporalHighscores* highScores_ = nullptr;  // of the language played: another may be chosen meanwhile
    Streak streak_;

    GameReports reports_;
    Json lastExtraTrackingInf_;
};

}  // namespace lumidor
