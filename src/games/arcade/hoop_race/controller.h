// Runs the hoop race: a tap on a half makes its ball hop, and the first through ten hoops wins.
#pragma once
#include "games/arcade/hoop_race/hoops_manager.h"
#include "games/arcade/hoop_race/lane.h"
#include "games/arcade/shared/hoops/controller.h"

namespace lumidor::hoop_race {

class ControllerHoopFlyer : public hoops::HoopsController {
public:
    // Set by the scene.
    std::array<Ref<Lane>, 2> lanes;  // RED's and BLUE's
    Ref<HoopsManager> hoopsManager;
    CamerasManager camerasManager;

    Event<> OnGameStart, OnGameEnd;

    void OnStart() override;
    void Initialize() override;
    using LevelControllerExt::GameFinished;
    void GameFinished(float victoryScreenDelay) override;
    std::string DescribeState() override;

    void InputJump(int playerId);  // by a person
    void Jump(int playerId);
    void AddPoint(int playerId, int points);
    int GetCurrentDifficulty() const;  // 0 to 2; follows the score
    bool IsRacing() const { return CanFly() && !gameWon(); }

private:
    enum Reason { BallsAppear = 1 };

    void SetupGame();
    Routine BallsAppearCo();
    void StartGame() { OnGameStart(); }
    void EndGame() { OnGameEnd(); }
    Vec2 GetBallSpeed() const;
    float HoopsSize() const;
    void OnPassed(Lane& lane, Hoop& hoop);
    void OnBump(bool againstHoop);
    void PlayOn(int channel, const Clips& oneAtRandom);
};

}  // namespace lumidor::hoop_race
