// A game at the Online difficulty, under a host that has the turn timer which the app's host lacks.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/game_info.h"
#include "platform/draw/pictures.h"
#include "platform/sound/sounds.h"
#include "ui/tests/ui_test.h"

namespace lumidor::board {

// RED begins, and the game starts at once.
struct TimingHost : GameView {
    bool isTimerPrepared = false;
    std::optional<Player> timedPlayer, winner;

    void PrepareTurnTimer() override { isTimerPrepared = true; }
    void StartTurnTimer(Player player, float duration, std::function<void()> onCompleted) override
    {
        StopTurnTimer();
        timedPlayer = player;
        StartRoutine(TimerCo(duration, std::move(onCompleted)));
    }
    void StopTurnTimer() override
    {
        StopAllRoutines();
        timedPlayer.reset();
    }
    void ShowVictoryScreen() override
    {
        winner = scores.Get(Player::RED) > scores.Get(Player::BLUE) ? Player::RED : Player::BLUE;
    }

    std::string gameId() const override { return "TEST"; }
    bool IsPlayerPlaying(Player player) const override { return player <= Player::BLUE; }
    Player GetNextStartingPlayer() override { return Player::RED; }
    void ShowCountdown(float, std::function<void()> initialize) override
    {
        StartRoutine(TimerCo(0.1f, std::move(initialize)));
    }
    void ShowCloseButton(bool) override {}
    void ShowBannerAd() override {}
    void ChangeTurn(Player) override {}
    void PlaceUIScoreAtTopCenter() override {}
    void PlaceUIExitAtBottomCenter() override {}

private:
    static Routine TimerCo(float seconds, std::function<void()> onCompleted)
    {
        co_await Seconds(seconds);
        onCompleted();
    }
};

struct OnlineTest : UiTest {
    TimingHost& host = app->Scene().Add("Host").With<TimingHost>();

    // RED makes its first move by `move`. Each side is timed in its turn, and RED then loses by waiting.
    template<class Controller>
    void ExpectTimedTurns(const Game& game, std::function<void(Controller&)> move)
    {
        host.playingAgainstBot = true;
        host.difficulty = Difficulty::Online;
        Pictures::Load(game.bank);
        Sounds::LoadBank(game.bank);
        auto& controller = *app->Scene().Build("Game", game.scene).template Get<Controller>();
        app->RunFor(3);
        EXPECT_TRUE(host.isTimerPrepared);
        ASSERT_EQ(host.timedPlayer, Player::RED);

        move(controller);
        EXPECT_NE(host.timedPlayer, Player::RED);
        ASSERT_TRUE(RunUntil([&] { return host.timedPlayer == Player::BLUE; }));
        ASSERT_TRUE(RunUntil([&] { return host.timedPlayer == Player::RED; })) << "the computer answers";

        app->RunFor(controller.turnDuration - 1);
        EXPECT_TRUE(controller.canTap());
        app->RunFor(3);
        EXPECT_FALSE(controller.canTap());
        EXPECT_EQ(host.winner, Player::BLUE);
    }

private:
    bool RunUntil(const std::function<bool()>& condition)
    {
        for (int i = 0; i < 100 && !condition(); ++i) app->RunFor(0.1);
        return condition();
    }
};

}  // namespace lumidor::board
