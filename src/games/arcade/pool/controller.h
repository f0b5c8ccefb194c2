// Plays pool: a person against the computer, or two people on one device.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/arcade/pool/cue_input.h"
#include "games/arcade/pool/round.h"
#include "games/arcade/pool/table_view.h"

namespace lumidor::pool {

// A position for developers to try things out in.
struct PoolTestData {
    Player currentPlayer = Player::RED;
    std::vector<Billiard> billiards;
};

class ControllerPool : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<TableView> tableView;
    Ref<AimView> aimView;
    Ref<CueInput> cueInput;

    void OnStart() override;
    void Initialize() override;
    void OnFrame() override;
    bool GameHasDoneSomething() override { return doneSomething_; }
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return round_.currentPlayerTurn == Player::RED; }
    void Restart() override;
    void OnTestLevelChanged(const PoolTestData& testData);
    std::string DescribeState() override;

private:
    bool cpuIsPlaying() const { return IsComputer(round_.currentPlayerTurn); }
    Vec2 White() const { return round_.billiardWhite().position; }

    void StartFreshGame();
    void ResetPool(Round round);
    void ShowScores();
    void BeginTurn();

    // The computer's.
    void ScheduleCpuMove();
    void CpuMoveStarted();
    Routine StartPerformingBotShot();

    // The running shot.
    void PlayerMoveStarted();
    void ShootBilliardWhite(Vec2 pull);
    void RollOn();
    void Play(const std::vector<TableEvent>& events);
    void PlayHit(const char* sound, float speed);
    void OnFirstBilliardHit(const TableEvent& hit);
    void BilliardInPocket(const TableEvent& drop);
    void PlayerMoveCompleted();

    Round round_;
    bool doneSomething_ = false;
    RoutineHandle botPlayingRoutine_;

    bool isInputReady_ = true;    // no shot is running
    bool checkPlayOver_ = false;  // it has run long enough to end
    bool whiteHasHit_ = false;
    float rollTime_ = 0;  // not yet rolled
};

}  // namespace lumidor::pool
