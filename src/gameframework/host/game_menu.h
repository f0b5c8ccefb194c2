// What the host of games asks of the menu around it. The shell's main menu fills it in.
#pragma once
#include <functional>
#include <string>

#include "foundation/difficulty.h"
#include "foundation/time/timers.h"
#include "gameframework/player.h"
#include "platform/base/ref.h"
#include "platform/scene/routine.h"

namespace lumidor {

struct GameInfo;

class GameMenu {
public:
    static inline Ref<GameMenu> instance;
    virtual ~GameMenu() = default;

    static std::string GetBuildFlags() { return "RELEASE_BUILD, DISABLE_AD_NETWORK, DISABLE_KELVAR_ADS, "; }

    virtual void Home() = 0;  // the list of games

    // A play or a level is over and the next one is due. Now a rating prompt or an ad may come.
    struct NextPlay {
        std::string gameId;
        bool triggerRateApp = false;
        std::function<Routine(bool goHome)>
            doTeardown;                        // ends the running game; behind the cover with `goHome`
        bool onlyEndIfNeeded = false;          // the game goes on unless something must be shown
        std::function<void()> doIfContinuing;  // how the same game goes on; without it, it is started anew
        std::function<void()> doIfNotQuittingPriorToAd;
        bool doingInGameInterstitial = false, doingInBetweenLevelsAd = false;
    };
    virtual Routine PlayAgainCo(NextPlay next) = 0;
    virtual Routine ReturnFromGameCo(bool triggerRateApp) = 0;  // the game is gone already

    // The cover hides the screen while games come and go.
    virtual Routine FadeInCoverCo() = 0;
    virtual Routine FadeOutCoverCo() = 0;
    virtual void ShowBaseCamera(bool show) = 0;  // off while a game brings its own

    // Popups of the menu that also open over a game.
    virtual void ShowHouseAd(int countdownSeconds, RewardedAdReason reward,
                             std::function<void()> onClosed) = 0;
    virtual void OpenStatistics(const GameInfo& game, Difficulty difficulty,
                                std::function<void()> onClosed) = 0;
    virtual void ReportWord(const std::string& word, const std::string& gameId, const std::string& language,
                            std::function<void()> onReported) = 0;

    virtual bool ShowingTokensPopup() const = 0;  // whether tokens are offered now, rather than only a video

    // What a plain tap on the exit button does in a game for two people; holding it always closes.
    enum class ExitButtonBehaviour { Default, ShowToast, AcceptDoubleTap, AcceptTripleTap };
    ExitButtonBehaviour exitButtonBehaviour = ExitButtonBehaviour::AcceptDoubleTap;
    // What a tap on a tutorial's disabled buttons does.
    enum class TutorialButtonBehaviour { Default, ShowToast, ShowToastLessAggressive, AlwaysAllowOk };
    TutorialButtonBehaviour tutorialButtonBehaviour = TutorialButtonBehaviour::Default;
    float adFrequencyMultiplier = 1;
    bool FasterHouseAds = false;  // 3 s instead of 15, where an ad provider has no video ready
    TimerExAppPauses rewardedAdLastShow;
    // Set by the game that asks for a break.
    float delayBeforeAdBreakPopup = 0, delayDuringAdBreakPopup = 1.5f;
};

}  // namespace lumidor
