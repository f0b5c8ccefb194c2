// The host of a running game, as its controller sees it.
//
// A controller reads `GameView::instance` anew at each use and never keeps it. The app's host is
// `LumidorGameView`; tests may set one of their own that only records the calls.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "foundation/difficulty.h"
#include "gameframework/scores.h"
#include "platform/scene/component.h"

namespace lumidor {

class GameJoystickView;
class GameTurnView;
class JoystickMobile;

class GameView : public Component {
public:
    static Ref<GameView> instance;

    Difficulty difficulty = Difficulty::Medium;
    bool playingTeamMatch = false;
    bool playingAgainstBot = false;
    bool finished = false;
    int playersCount = 1;
    Scores scores;

    void OnCreate() override;  // becomes the instance
    void OnTeardown() override;

    virtual std::string gameId() const;
    virtual Player GetNextPlayerInTurnCycle(Player player) const;
    // The next one in the given order who plays; the player itself comes last.
    Player GetNextPlayerInTurnCycle(const std::vector<Player>& order, Player player) const;
    virtual bool IsPlayerBot(Player player) const;
    virtual bool IsPlayerPlaying(Player player) const;
    std::vector<Player> GetPlayersPlaying() const;
    virtual Player GetNextStartingPlayer();
    virtual void ShowPlayerStartSelection(std::function<void(Player)> onPlayerSelect);

    virtual void ShowBannerAd();
    virtual bool IsRewardedAdReady();
    virtual void ShowRewardedAd(std::function<void(bool rewarded, std::string error)> callback);
    virtual void ShowHouseAd(int countdownSeconds, std::function<void()> callback);

    virtual void ShowCloseButton(bool show);
    // Calls `initialize` exactly once, when the game may begin.
    virtual void ShowCountdown(float gameRotation, std::function<void()> initialize);
    virtual void StopCountdown();
    virtual void MakeCountdownClickThrough();
    virtual void ShowVictoryScreen();
    virtual void ShowVictoryScreenSinglePlayer(GameFinishedState state);
    virtual void Exit();

    virtual void UpdateScore(Player player, double score);
    virtual void UpdateScoreSingle(double score);
    virtual void InitTurnView(GameTurnView& turnView);
    virtual void ChangeTurn(Player player);
    virtual void StartTurnTimer(Player player, float duration, std::function<void()> onCompleted);
    virtual void StopTurnTimer();
    virtual void PrepareTurnTimer();
    virtual void PlaceUIExitAtTop();
    virtual void PlaceUIExitAtBottom();
    virtual void PlaceUIExitAtBottomCenter();
    virtual void PlaceUIScoreAtTop();
    virtual void PlaceUIScoreAtTopCenter();
    virtual void PlaceUIScoreAtBottom();
    virtual void ShowUIScore(bool show);

    virtual void SetJoystickActive(Player player, bool active);
    virtual void InitGameJoystickView(GameJoystickView& joystickView);
    virtual JoystickMobile* GetJoystickMobile(Player player);

protected:
    void LogNotImplemented(const char* operation) const;
};

}  // namespace lumidor
