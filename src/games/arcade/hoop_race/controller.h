// Runs the hoop race: a tap on a half makes its ball hop, and the first through ten hoops wins.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/arcade/hoop_race/computer_player.h"
#include "games/arcade/hoop_race/hoops_manager.h"
#include "games/arcade/hoop_race/lane.h"

namespace lumidor::hoop_race {

class ControllerHoopFlyer : public LevelControllerExt {
public:
    // Set by the scene.
    std::array<Ref<Lane>, 2> lanes;  // RED's and BLUE's
    Ref<HoopsManager> hoopsManager;

    void OnStart() override;
    void OnFrame() override;
    std::string DescribeState() override;

    void InputJump(int playerId);

private:
    void SetupGame();
    int GetCurrentDifficulty() const;  // 0 to 2; follows the score
    bool IsRacing() const { return canTap() && !gameWon() && !isHeld_; }
    void Jump(Lane& lane);
    void FlyComputer(Lane& lane);
    void OnPassed(Lane& lane, Hoop& hoop);
    void OnBump(bool againstHoop);

    std::optional<AIController> computer_;
    bool isHeld_ = false;
};

}  // namespace lumidor::hoop_race
