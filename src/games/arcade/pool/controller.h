// Plays pool: a person against the computer, or two people on one device.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/arcade/pool/cue_input.h"
#include "games/arcade/pool/round.h"
#include "games/arcade/pool/table_view.h"
#include "ui/smart_toast.h"

namespace lumidor::pool {

class ControllerPool : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<TableView> tableView;
    Ref<AimView> aimView;
    Ref<CueInput> cueInput;

    ControllerPool();
    void OnStart() override;
    void Initialize() override;
    void OnFrame() override;
    void OnResumeYes() override;
    bool GameHasDoneSomething() override { return doneSomething_; }
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return round_.currentPlayerTurn == Player::RED; }
    void Restart() override;
    std::string DescribeState() override;

private:
    bool cpuIsPlaying() const { return IsComputer(round_.currentPlayerTurn); }
    Vec2 White() const { return round_.White().position; }

    void StartFreshGame();
    void Show(Round round);
    void ShowScores();
    void BeginTurn();
    void PrepareShot();

    // The computer's.
    Routine CpuMoveCo(Vec2 pull);
    void ThinkOfShot();

    // The running shot.
    void Shoot(Vec2 pull);
    void RollOn();
    void Play(const std::vector<TableEvent>& events);
    void PlayHit(const char* sound, float speed);
    void OnFirstBilliardHit(const TableEvent& hit);
    void BilliardInPocket(const TableEvent& drop);
    void PlayerMoveCompleted();

    Round round_;
    bool doneSomething_ = false;

    bool isRolling_ = false, whiteHasHit_ = false;
    float rollTime_ = 0;  // not yet rolled

    SmartToast& pullToast_ = CreateSmartToast(
        "pullBack", "**PULL** your finger back, away from where the ball should go, and let go!", 5,
        {.yOffset = 260});  // beside the white ball's first place
};

}  // namespace lumidor::pool
