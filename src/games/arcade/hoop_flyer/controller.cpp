/*
 * Runs a flight from the first tap to the extra life question. Each hoop is filled with the next
 * plan of the course, and once it has faded it calls back to be filled again, so the course
 * advances one hoop at a time. Taps become jumps, and what the hoops and the ball report becomes
 * points, a combo, a spent shield or the end. Mistakes that are not survived lead to EndGame, and
 * the flag set there holds back taps and points until StartGame clears it.
 */
#include "games/arcade/hoop_flyer/controller.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"

namespace lumidor::hoop_flyer {
namespace {

using Effects = hoops::HoopFlyerParticlesManager;

// Indexed by difficulty, from Easy to Hard; only the first number of the pairs rises.
constexpr hoops::BallData ballConfigs{.Speed = {{{3, 7}, {3.5f, 7}, {4, 7}}}};
constexpr float showGameOverDelay = 1.2f;
constexpr const char *audioSwish = "hoop_swish", *audioShield = "shield", *audioRingHit = "hoop_rim",
                     *audioLevelEnds = "crash";
const LevelControllerExt::Clips audioJumps{"hoop_flap", {"hoop_flap", 1, 0.9f}, {"hoop_flap", 1, 1.1f}};

}  // namespace

void HoopFlyerController::OnStart()
{
    LevelControllerExt::OnStart();
    ActivateRestartButton();
    int difficulty = SelectByDifficulty(0, 1, 2);
    ball->Init(ballConfigs.Speed[difficulty], ballConfigs.Size);
    // The course keeps a reference to the generator, so courseRandom_ is filled first, inside the
    // argument, and has to live as long as course_.
    course_.emplace(DifficultyConfig(difficulty), courseRandom_.emplace(Random::Current().Bits()));
    StartGame(false);
}

void HoopFlyerController::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    StartGame(false);
}

void HoopFlyerController::StartGame(bool extraLife)
{
    isWaitingForStart_ = true;
    isGameOver_ = false;
    // Has to come before the course starts, which measures the first hoop's place from the ball.
    ball->ResetBall();
    if (!extraLife) SetScore(0);
    SetSwishMultiplier(1);
    course_->Start(ball->Position().x, extraLife);
    arena->ResetWalls(*course_);
    for (auto& hoop : rings) SpawnHoop(*hoop);
    course_->OnWallsOpen();  // the first hoops don't count for the walls' rest
    arena->UpdateBackground(GetScore());
    ShowBannerAd();
}

void HoopFlyerController::SpawnHoop(HoopFlyerHoop& hoop)
{
    auto plan = course_->Next(ball->HasShiled());
    hoop.Spawn(plan);
    // Only after Spawn, which clears isScored_: a scored hoop ignores this call.
    hoop.EnableFireEffect(swishMultiplier_ != 1);
    // A hoop that was fading as the flight ended is still placed anew, but must not set the walls
    // going then.
    if (plan.closesWalls && !isGameOver_) arena->StartShrinkWalls(*course_);
}

bool HoopFlyerController::CheckInputs()
{
    if (!CanTapNow()) return false;
    isWaitingForStart_ = false;
    ball->Jump();
    SpawnJumpParticle(ball->Position());
    PlayAudio(audioJumps);
    return true;
}

void HoopFlyerController::SetSwishMultiplier(int multiplier)
{
    // The combo is changed nowhere else, so the fire, the ball and the labels stay in step with
    // it.
    swishMultiplier_ = multiplier;
    EnableFireHoops(multiplier > 1);
    ball->SwishEffect(multiplier);
    UpdateUI();
}

void HoopFlyerController::EnableFireHoops(bool enable)
{
    for (auto& hoop : rings) hoop->EnableFireEffect(enable);
}

void HoopFlyerController::StopHoops()
{
    for (auto& hoop : rings)
        if (hoop) hoop->StopMoving();
}

void HoopFlyerController::UpdateUI()
{
    // StartGame comes through here by way of SetSwishMultiplier, and this takes away the cross of
    // the flight before.
    labels->ShowFailed(false);
    labels->ShowCombo(swishMultiplier_);
}

void HoopFlyerController::SpawnJumpParticle(Vec2 position)
{
    effects->SpawnParticle(Effects::JumpParticle, position, ball->VelocityAngle());
}

void HoopFlyerController::SpawnScoreParticle(const HoopFlyerHoop& hoop, int swishMultiplier)
{
    // The multiplier is the one already raised for this hoop: a first swish shows the effect for
    // 2, a second in a row the power effect.
    auto effect = swishMultiplier > 2    ? Effects::PowerSwishParticle
                  : swishMultiplier == 2 ? Effects::SwishParticle
                                         : Effects::ScoreParticle;
    effects->SpawnParticle(effect, hoop.Position(), hoop.Angle());
}

void HoopFlyerController::OnPointDone(HoopFlyerHoop& hoop, bool isSwish, bool addShield)
{
    if (isGameOver_) return;
    if (addShield) {
        labels->FlashShield();
        ball->EnableShield(true);
        PlayAudio(audioShield);
    }
    // Raised before the points are added, so a first swish gives 2 points and the next one 3. A
    // pass that touched the rim gives 1 and ends the combo.
    SetSwishMultiplier(isSwish ? swishMultiplier_ + 1 : 1);
    if (isSwish) {
        PlayAudio(audioSwish);
        Haptic::HeavyFeedback();
    }
    if (swishMultiplier_ > 2) arena->ShakeForSwish();
    IncreaseScore(swishMultiplier_);
    arena->UpdateBackground(GetScore());
    SpawnScoreParticle(hoop, swishMultiplier_);
}

void HoopFlyerController::OnHoopHit(bool hasHazards, bool isFirstHit)
{
    if (isGameOver_) return;
    // UseShield stands last because asking it spends the shield, which is thus kept while the ball
    // is invincible. A hazard hit that is survived goes on as a plain rim hit and ends the combo.
    if (hasHazards && !ball->IsInvincible() && !UseShield()) return Crash();
    SetSwishMultiplier(1);
    Haptic::LightFeedback();
    if (isFirstHit) PlayAudio(audioRingHit);
}

void HoopFlyerController::OnHoopMiss()
{
    if (isWaitingForStart_) return PrefixedLog("HOOP_FLYER").Error("Should not happen!");
    // Survives spends a shield if there is one, so it may be asked only once for each mistake.
    if (!Survives()) EndGame();
}

void HoopFlyerController::OnInvalidDirection(HoopFlyerHoop& hoop)
{
    if (Survives())
        hoop.Resolve();
    else
        EndGame();
}

void HoopFlyerController::OnWallLimitHit()
{
    if (!Survives()) Crash();
}

bool HoopFlyerController::UseShield()
{
    if (!ball->HasShiled()) return false;
    ball->LostShield();
    return true;
}

void HoopFlyerController::Crash()
{
    ball->OnDefeat();
    EndGame();
}

void HoopFlyerController::EndGame()
{
    // Misses and wall hits are still reported after the end, and without this the sound and the
    // question would come twice.
    if (isGameOver_) return;
    isGameOver_ = true;
    arena->StopShaking();
    labels->ShowFailed(true);
    StopHoops();
    HideBannerAd();
    PlayAudio(audioLevelEnds);
    Haptic::MediumFeedback();
    GameEndAnimationFlow();
}

void HoopFlyerController::GameEndAnimationFlow()
{
    auto offerLife = [this] {
        HideBannerAd();
        ShowExtraLifePopup([this](bool gotLife) { OnExtraLifeAnswer(gotLife); });
    };
    // A tween, so that it waits while a question lies above the game.
    GameTween::DelayedCall(*this, offerLife, showGameOverDelay);
}

void HoopFlyerController::OnExtraLifeAnswer(bool gotLife)
{
    // The new start keeps the score and the course's hoop count, so the flight goes on as hard as
    // it was, but with the combo back at 1.
    if (gotLife)
        StartGame(true);
    else
        GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER);
}

std::string HoopFlyerController::DescribeState()
{
    const char* phase = isGameOver_ ? "over" : isWaitingForStart_ ? "waiting" : "flying";
    auto state = Format("{0}, score {1}, combo {2}{3}\nball {4} {5}", phase, GetScore(), swishMultiplier_,
                        ball->HasShiled() ? ", shield" : "", ball->Position().x, ball->Position().y);
    for (auto& hoop : rings)
        if (hoop->CanScore())
            state += Format("\nhoop {0} {1} at {2}", hoop->Position().x, hoop->Position().y, hoop->Angle());
    return state;
}

}  // namespace lumidor::hoop_flyer
