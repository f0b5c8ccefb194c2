// Plays pool: a person against the computer, or two people on one device.
#pragma once
#include <optional>

#include "foundation/state_loader.h"
#include "framework/tween/tween.h"
#include "gameframework/level_controller_ext.h"
#include "games/arcade/pool/aim_view.h"
#include "games/arcade/pool/round.h"
#include "games/arcade/pool/table_view.h"
#include "ui/smart_toast.h"
#include "ui/touch/drag_manager.h"

namespace lumidor {
class Camera;
}  // namespace lumidor

namespace lumidor::pool {

class ControllerPool : public LevelControllerExt {
public:
    static constexpr float cameraSize = 22;  // while nobody aims

    // Set by the scene.
    Ref<Camera> telecamera;  // its ground shows whose turn it is
    Ref<TableView> tableView;
    Ref<AimView> aimView;

    ControllerPool();
    void OnStart() override;
    void Initialize() override;
    void OnFrame() override;
    void OnResumeYes() override;
    bool GameHasDoneSomething() override { return doneSomething_; }
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return round_.currentPlayerTurn == Player::RED; }
    void Restart() override;
    void GameIsAboutToPause() override { drags_.GameIsAboutToPause(); }
    std::string DescribeState() override;

private:
    bool cpuIsPlaying() const { return isVsComputer && round_.currentPlayerTurn == Player::BLUE; }
    Vec2 White() const { return round_.White().position; }

    void StartFreshGame();
    bool LoadState(const std::string& text);
    void SaveState();
    void Show(Round round);
    void ShowScores();
    void BeginTurn();
    void PrepareShot();

    // The player's aim.
    bool FollowTouch(const Touch& touch);
    void OnKeep(Vec2 pull);
    void OnRelease(Vec2 pull);
    void ClearDraggingVisuals();

    Routine CpuMoveCo();

    // The running shot.
    void Shoot(Vec2 pull);
    void RollOn();
    void Play(const std::vector<TableEvent>& events);
    void PlayHit(const char* sound, float speed);
    void OnFirstBilliardHit(const TableEvent& hit);
    void BilliardInPocket(const TableEvent& drop);
    void PlayerMoveCompleted();

    Round round_;
    std::optional<StateLoader> slot_;
    bool doneSomething_ = false;

    GuideType guideType_ = GuideType::None;
    DragManager drags_;
    Vec2 dragStart_, lastPull_;  // in screen pixels; in table units
    bool hasNewAimStarted_ = false, hittingABall_ = false;
    Aim aim_;
    Tween zoom_;
    RoutineHandle botPlayingRoutine_;

    bool isRolling_ = false, whiteHasHit_ = false;
    float rollTime_ = 0;  // not yet rolled

    SmartToast& pullToast_ = CreateSmartToast(
        "pullBack", "**PULL** your finger back, away from where the ball should go,\nand let go!", 5);
};

}  // namespace lumidor::pool
