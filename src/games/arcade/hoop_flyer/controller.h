// Plays the hoop flyer: taps make the ball hop, hoops give points, and one mistake ends the flight.
#pragma once
#include <array>

#include "games/arcade/hoop_flyer/arena.h"
#include "games/arcade/hoop_flyer/ball.h"
#include "games/arcade/hoop_flyer/hoop.h"
#include "games/arcade/hoop_flyer/labels.h"
#include "games/arcade/shared/hoops/controller.h"

namespace lumidor::hoop_flyer {

class HoopFlyerController : public hoops::HoopsController, public HoopListener {
public:
    // Set by the scene.
    Ref<HoopFlyerBall> ball;
    std::array<Ref<HoopFlyerHoop>, numHoops> rings;
    Ref<Arena> arena;
    Ref<hoops::HoopFlyerParticlesManager> effects;
    Ref<Labels> labels;

    void OnStart() override;
    bool CanRestart() override { return true; }
    void Restart() override { StartGame(false); }
    void OnResumeYes() override;
    void GameIsAboutToExit() override { StopHoops(); }
    bool GameHasDoneSomething() override { return GetScore() > 0; }
    std::string DescribeState() override;

    bool CheckInputs();  // a tap; false when it is refused
    void OnWallLimitHit();
    void OnHoopHit(bool hasHazards, bool isFirstHit) override;
    void OnPointDone(HoopFlyerHoop& hoop, bool isSwish, bool addShield) override;
    void OnHoopMiss() override;
    void OnInvalidDirection(HoopFlyerHoop& hoop) override;
    void OnHoopDespawned(HoopFlyerHoop& hoop) override { SpawnHoop(hoop); }

    bool IsGameOver() const { return isGameOver_; }

private:
    void StartGame(bool extraLife);
    void SpawnHoop(HoopFlyerHoop& hoop);
    void SetSwishMultiplier(int multiplier);
    bool CanTapNow() const { return CanFly() && !isGameOver_; }
    void EnableFireHoops(bool enable);
    void StopHoops();
    void UpdateUI();
    void SpawnJumpParticle(Vec2 position);
    void SpawnScoreParticle(const HoopFlyerHoop& hoop, int swishMultiplier);
    bool UseShield();
    bool Survives() { return UseShield() || ball->IsInvincible(); }
    void Crash();
    void EndGame();
    void GameEndAnimationFlow();
    void OnExtraLifeAnswer(bool gotLife);

    // Of its own, so that the course does not depend on the frame in which a hoop is placed.
    std::optional<Random> courseRandom_;
    std::optional<Course> course_;
    int swishMultiplier_ = 1;
    bool isWaitingForStart_ = true, isGameOver_ = false;
};

}  // namespace lumidor::hoop_flyer
