// The base of a game's controller, with all that a game may ask of the app.
//
// What a game overrides comes first, what it calls after it. The host calls the rest.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "foundation/difficulty.h"
#include "foundation/save/json.h"
#include "foundation/text/language.h"
#include "framework/audio_manager.h"
#include "gameframework/controller/level_controller.h"
#include "gameframework/controller/power_up.h"
#include "gameframework/controller/saved_form.h"
#include "gameframework/game_info.h"
#include "platform/base/random.h"
#include "services/tracking.h"

namespace lumidor {

class AbSettings;
class CaptionText;
struct ExperimentSet;
class GameLevel;
class LanguageSelect;
class LumidorGameView;
class SmartToast;
class Statistic;
class Toast;
class ToastModel;
struct ToastOptions;
class WButton;

struct ThinkOptions {
    float atLeast = 0;  // seconds before the move is played, however fast it is found
};

class LevelControllerExt : public LevelController {
public:
    LevelControllerExt();
    ~LevelControllerExt() override;

    // --- what a game says and does; override what applies --------------------------------------------
    virtual bool CanRestart() { return false; }  // Restart works, so "play again" keeps the scene
    // The last move is made, and the result doesn't count yet: a game that is left now would be lost.
    virtual bool IsDecided() { return false; }
    virtual bool CanRestartRightNow() { return !IsDecided(); }
    virtual void Restart();  // a fresh game in the same scene; the old round has ended, see EndRound
    virtual bool CanCloseRightNow() { return !IsDecided(); }
    virtual bool OnBackKey() { return false; }  // true when it closed something of the game, which then stays
    virtual void GameIsAboutToExit() {}         // once, also when the app quits; the game is saved afterwards
    virtual void GameIsAboutToPause() {}        // saved afterwards too. Neither comes before OnStart
    virtual void OnResumeYes();                 // the player goes on with the saved game
    virtual void OnRestartDialogOpen() {}
    virtual void OnRestartDialogClose() {}
    virtual bool HasBanners() { return false; }  // then call ShowBannerAd, and see AboveBanner
    virtual void OnBannerHeightChanged(float height) { (void)height; }  // screen pixels
    virtual int Level();
    virtual Json GetGeneralTrackingInfo(bool isStart);  // an object
    virtual void FillTrackingInf(Json& inf) { (void)inf; }
    // What `--drive`'s command `state` prints: the board in words, so that a script can play.
    virtual std::string DescribeState() { return {}; }

    // --- input: allowed while no reason blocks it. Games use reasons 1 to 19 -------------------------
    struct CanTapIndex {
        enum {
            RestartPopupShowing = 20,
            CloseConfirmationPopupShowing = 21,
            ResumePopupShowing = 22,
            ConsideringShowingResumePopup = 23,
            OnLevelComplete = 24,
            RewardedAdShowing = 25,
            ExtraLifePopupShowing = 26,
            ShowInterstitialMaybe = 27,
            BuyTokensPopupShowing = 28,
            Paused = 29,
        };
    };
    void Block(int reason) { SetCanTapForIndex(reason, false); }
    void Unblock(int reason) { SetCanTapForIndex(reason, true); }
    void SetCanTapForIndex(int index, bool canTap);
    void UpdateCanTap(int index, bool canTap) { SetCanTapForIndex(index, canTap); }
    void SetCanTap(bool canTap) override;  // reason 0
    std::uint64_t BlockingReasons() const { return cantTapArr_; }
    bool IsHeldByApp() const;  // by a question, an offer or an ad: the game should not move by itself
    bool IsAnswerDue() const;  // the same, without the moment after the answer in which the player gets ready
    bool IsBusy() const;       // takes no input for a reason of its own, such as the computer's turn

    // --- the round ------------------------------------------------------------------------------------
    // Stops the routines, delays, delayed sounds and jobs of all the game's components, puts its GameTweens
    // at their ends without their callbacks, and lifts the reasons 1 to 19. Comes before every Restart; a
    // game may call it between levels too.
    void EndRound();
    bool IsComputer(Player player) const { return isVsComputer && player != Player::RED; }
    void ShowTurn(Player player, float seconds = 0.3f);  // the host's sign, and PaintBackground
    void PaintBackground(Player player, float seconds = 0);

    // The computer's turn. `search(Random&)` runs in the background on what it has captured by value, and
    // returns a move. `play(move)` is called once the app no longer blocks the game, and never after the
    // round's end or another Think. If the search throws, `fallback()` gives the move, on the main thread. A
    // routine may wait for the handle.
    template<class Search, class Fallback, class Play>
    RoutineHandle Think(Search search, Fallback fallback, Play play, ThinkOptions options = {})
    {
        auto move = std::make_shared<std::optional<std::invoke_result_t<Search&, Random&>>>();
        return StartThinking(
            [move, search = std::move(search)](Random& random) mutable { move->emplace(search(random)); },
            [move, fallback = std::move(fallback), play = std::move(play)]() mutable {
                if (!*move) move->emplace(fallback());
                play(**move);
            },
            options);
    }
    void StopThinking();

    // --- saving ---------------------------------------------------------------------------------------
    // From one of these two calls on, the game is saved at the end of this frame, at pause and exit, after a
    // restart, after a power-up is spent and when it ends. A later call replaces the earlier one.
    bool KeepSaved(SavedForm form);                // loads first, and tells whether there was a game
    void KeepSavedBy(std::function<void()> save);  // for a game with a GameState or another store of its own
    void Save();                                   // the game calls it when a move has come to rest
    // After loading a saved game: asks whether to resume. One that is decided goes on to its result.
    void OnDidLoad();

    // --- levels and language --------------------------------------------------------------------------
    void UpdateLevel(int newLevel, bool justWentUpALevel);
    void NoteLevel(int newLevel);
    void TriggerLevelUpAnimation();
    Language language{}, languageLoaded{};  // chosen in the top bar; of the data that is loaded
    bool LanguageChanged() const { return language != languageLoaded; }
    // Whether another difficulty, or language, was asked for. Games that allow it ask each frame.
    bool CheckForDifficultyChange();
    bool CheckForDifficultyOrLanguageChange();
    // Games with levels report the outcome of each.
    void Track(Tracking::LevelEventType type, const Json& extraInf = {}, bool isStart = false);
    void TrackLevelStart() { Track(Tracking::LevelEventType::LevelBegin, {}, true); }
    void TrackLevelResume() { Track(Tracking::LevelEventType::LevelResume); }
    void TrackLevelQuit() { Track(Tracking::LevelEventType::LevelQuit); }
    void TrackLevelSuccess() { Track(Tracking::LevelEventType::LevelFinish); }
    void SetExtraTrackingInf(const Json& inf);  // goes along with the report of the game's end
    void ReportStatistics(const std::vector<Statistic>& statistics);  // what the game's statistics list
    std::optional<Difficulty> _forceDifficulty;  // replaces the one that the player chose
    bool insideTestScene = false;                // the game runs without the app around it
    const GameInfo* GetGameInfo() const;

    // --- scores of one player -------------------------------------------------------------------------
    std::int64_t GetScore() const { return GetPlayerScore(Player::RED); }
    void SetScore(double score);
    bool IncreaseScore(double points, bool callVictoryCallbackAutomatically = false);

    // --- the end ---------------------------------------------------------------------------------------
    // Called at the last move, with the length of what is still to be seen: the result counts at once, and
    // shows after the delay.
    using LevelController::GameFinished;
    void GameFinished(float victoryScreenDelay = 0) override;
    void GameFinished(Player winner, float victoryScreenDelay = 0) override;
    void GameFinishedSingle(GameFinishedState state, float victoryScreenDelay = 0) override;
    void GameFinishedInPosition(int position, float victoryScreenDelay = 0);  // places 1 to 3 win
    void GameOverFail(float delay = 0, const std::string& word = {}, bool showReportButton = false);
    void GameOverSuccess(float delay = 0, const std::string& word = {}, bool showReportButton = false);
    // At the last move of a game that can't know how long it shows more before it calls one of these.
    void NoteWin();
    void NotePosition(int position);
    void NoteScores();          // of two players: the higher one wins
    bool ResultCounts() const;  // from the last move on, until the next round
    void ResetStreak();

    // --- between levels, videos, lives, power-ups ------------------------------------------------------
    void OnLevelComplete(std::function<void()> doIfContinuing, float delayForResumingCanTap,
                         std::function<void()> doIfNotQuittingPriorToAd = {});
    void ShowBetweenLevelsInterstitialMaybe(float delay, bool triggerLevelUpAnimation,
                                            std::function<void(bool)> setPopupWinBlocksInput = {});
    bool JustShowedBetweenLevelAd() const;
    void ShowInterstitialMaybe(bool meetsPreconditions = true, bool checkIfUserActive = true,
                               float delayBeforeAdBreakPop = 0, float delayDuringAdBreakPopup = 1.5f);
    void ShowRewardedAd(std::function<void()> callbackOnSuccess, RewardedAdReason reason,
                        float callbackDelay = 0.65f, std::function<void()> callbackOnFail = {});
    void ShowExtraLifePopup(std::function<void(bool gotLife)> callbackOnCompletion,
                            std::vector<Ref<PowerButton>> powerButtonsToUpdateOnTokenIncrease = {});
    void OnPowerUpButtonClick(PowerUpUse use);  // free use, then token, then video
    void ShowBannerAd();
    void HideBannerAd();

    // --- the game's own A/B values ----------------------------------------------------------------------
    struct AbOptions {
        bool randomizeIfNothingSaved = true;
        std::string keyPostfix;
    };
    void InitAbSettings(const ExperimentSet& experiments, const AbOptions& options);
    void InitAbSettings(const ExperimentSet& experiments) { InitAbSettings(experiments, {}); }
    int GetAbSetting(int index) const;  // -1 when unset
    template<class Enum>
    Enum GetAbSetting(int index) const
    {
        return Enum(GetAbSetting(index));
    }
    std::optional<int> TryGetAbSetting(int index) const;
    void EnableAbTestingDifficultyRange(std::pair<int, int> easy, std::pair<int, int> medium,
                                        std::pair<int, int> hard);
    std::pair<int, int> DiffRangeIndexes() const;  // the pair of the present difficulty
    int DiffRange() const { return GetAbSetting(DiffRangeIndexes().first); }
    int DiffStart() const { return GetAbSetting(DiffRangeIndexes().second); }
    Vec2 GetDifficultyInterval() override;
    bool PendingProgressReset(bool resetIfTrue = true);
    template<class T>
    T SelectByDifficulty(T easy, T medium, T hard) const
    {
        int index = DifficultyIndex(3);
        return index == 0 ? easy : index == 2 ? hard : medium;
    }
    template<class T>
    T SelectByDifficulty(T easy, T medium, T hard, T extraHard) const
    {
        int index = DifficultyIndex(4);
        return index == 0 ? easy : index == 2 ? hard : index == 3 ? extraHard : medium;
    }

    // --- toasts ------------------------------------------------------------------------------------------
    struct ToastLook {
        float extendHeight = 0, yOffset = 0, opacity = 1;
        bool trackNumCorrectEver = false, limitYOffsetToNotBeTooHigh = false;  // smart toasts only
    };
    Toast& CreateToast(const std::string& key, const std::string& message, float duration,
                       const ToastLook& look);
    SmartToast& CreateSmartToast(const std::string& key, const std::string& message, float duration,
                                 const ToastLook& look);
    SmartToast& CreateSmartToast(const std::string& key, const std::string& message, float duration)
    {
        return CreateSmartToast(key, message, duration, {});
    }
    bool ShowToast(const std::string& key, const std::string& message, float autoHideAfter,
                   const ToastOptions& options);
    void HideToast(bool instant = false);
    bool ToastIsShowing() const;
    std::optional<double> TimeSinceLastHidToast() const;  // seconds; nothing before the first was hidden
    std::string lastShownToastKey;

    // --- the top bar ---------------------------------------------------------------------------------------
    // Two lines in its middle, from OnStart on: SetCaption({"Round {0}", 3}, "Medium"). See caption_text.h.
    void SetCaption(const CaptionText& title, const CaptionText& small);
    void ActivatePauseButton(std::function<void()> onTap);
    void Pause();  // until the next press or key; meanwhile IsHeldByApp
    void ActivateRestartButton(std::function<void()> onRestartDeclined = {},
                               std::function<void()> onRestartTappedOverride = {},
                               std::function<void()> onInactiveRestartTapped = {});
    void SetRestartButtonGreyed(bool greyed);
    void ActivateStatisticsButton(std::function<void()> onStatisticsButtonTapped);
    WButton* RestartButton() const;  // null without the app's host
    float CloseButtonWorldPosBottomY() const;
    void MakeChangeTurnNotBlockInput();

    // --- sound and delays ----------------------------------------------------------------------------------
    void PlayAudio(const AudioClipWithVolume& clip, const SoundOptions& options = {}, float delay = 0);
    using Clips = std::vector<AudioClipWithVolume>;
    void PlayAudio(const Clips& oneAtRandom, const SoundOptions& options = {}, float delay = 0);
    // In game time; never once the round has ended. A delay of 0 waits one frame unless `atOnce`.
    void DoAfterDelay(float seconds, std::function<void()> callback, bool atOnce = false);

    // --- told by the host ----------------------------------------------------------------------------------
    void OnCreate() override;
    void OnStart() override;
    void OnTeardown() override;
    void OnAppQuit() override;
    void DoRestart();
    void OnClosingGame();
    void Abandon() { didShutdown_ = true; }  // it could not start: there is nothing worth saving
    void DoOnAppQuit();
    void DoOnAppPause();
    void OnValidTopBarTap();
    void OnBannerHeight(float height) { OnBannerHeightChanged(height); }
    void OnClearTrackingInf();
    void FillTrackingInf();
    bool DidShutdown() const { return didShutdown_; }

    // --- for games to come ---
    double GetScoreAsDouble() const { return GetPlayerScoreAsDouble(Player::RED); }
    WButton* InactiveRestartButton() const;
    void SetDiffRange(int value);  // these two override the present difficulty's variants
    void SetDiffStart(int value);
    void ResetCachedDifficultyInterval();
    void SetAbSettingsNames(auto&&...) {}  // these two for a debug panel, see DebugOptions
    void PinDebugOptions(auto&&...) {}

protected:
    ToastModel& toastModel() const;
    AbSettings* abSettings() const { return abSettings_.get(); }

private:
    bool CheckForDifficultyOrLanguageChangeInternal();
    int DifficultyIndex(int choices) const;
    LumidorGameView* Host() const;
    void Shutdown();  // once, at whichever comes first: close, the app's end, teardown
    bool IsTooLateFor(const char* operation) const;
    void OfferPowerUp(std::shared_ptr<PowerUpUse> use);
    void GiveReward(const PowerUpUse& use);
    PowerUpUse::Consume Paying(void (*spend)(const PowerUpUse&), const PowerUpUse& use);
    void DoHostStepAfter(float seconds, std::function<void()> step);
    void CountResult(std::optional<GameFinishedState> ofOnePlayer);
    void SaveSoon();  // at the end of the frame, when the game has applied all that belongs together
    void SaveOnce(std::function<bool()> isReady);
    Routine SaveCo(std::function<bool()> isReady);
    RoutineHandle StartThinking(std::function<void(Random&)> search, std::function<void()> play,
                                ThinkOptions options);
    Routine ThinkCo(std::function<void()> search, std::function<void()> play, ThinkOptions options);

    struct State;  // timers, toasts and counters that only the framework touches
    std::unique_ptr<State> state_;
    std::unique_ptr<AbSettings> abSettings_;
    std::uint64_t cantTapArr_ = 0;
    bool didStart_ = false, didShutdown_ = false;
};

}  // namespace lumidor
