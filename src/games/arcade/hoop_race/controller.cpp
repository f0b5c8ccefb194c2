#include "games/arcade/hoop_race/controller.h"

#include "foundation/text/format.h"
#include "platform/scene/time.h"

namespace lumidor::hoop_race {
namespace {

using Effects = hoops::HoopFlyerParticlesManager;

constexpr hoops::BallData ballConfigs{.MaxBallHeight = 3};
constexpr float hoopsSize[] = {1.35f, 1.28f, 1.25f};
constexpr float distanceBetweenHoops[] = {6, 6.5f, 6.3f};
constexpr float victoryScreenDelay = 0.8f;
constexpr Player players[] = {Player::RED, Player::BLUE};

enum Channel { Jumps, Bumps, Points };

}  // namespace

void ControllerHoopFlyer::OnStart()
{
    scoreToWin = hoopsToWin;
    LevelControllerExt::OnStart();
    SetupGame();
}

void ControllerHoopFlyer::SetupGame()
{
    if (!isVsComputer) {
        SetDifficulty(0.5f);
        difficultySetting = Difficulty::Medium;
    }
    for (auto& lane : lanes) {
        lane->ball->Init(ballConfigs, ballConfigs.Speed[GetCurrentDifficulty()]);
        lane->ball->onBump.Add(*this, [this](bool againstHoop) { OnBump(againstHoop); });
        lane->ball->onPassed.Add(*this, [this, lane](Hoop& hoop) { OnPassed(*lane, hoop); });
    }
    int setting = SelectByDifficulty(0, 1, 2);
    hoopsManager->Init({lanes[0]->ball, lanes[1]->ball}, distanceBetweenHoops[setting],
                       [this] { return hoopsSize[GetCurrentDifficulty()]; });
    if (isVsComputer) computer_.emplace(setting, Random::Current());
    hoopsManager->SpawnHoopBatch();
}

int ControllerHoopFlyer::GetCurrentDifficulty() const
{
    if (difficultyCalculated() < difficultyInvervalEasy.y) return 0;
    return difficultyCalculated() > difficultyInvervalHard.x ? 2 : 1;
}

void ControllerHoopFlyer::OnFrame()
{
    if (IsHeldByApp() != isHeld_) {
        isHeld_ = !isHeld_;
        hoops::HoldStill(object, isHeld_);
    }
    if (computer_ && IsRacing()) FlyComputer(*lanes[1]);
}

void ControllerHoopFlyer::InputJump(int playerId)
{
    if (!IsComputer(players[playerId])) Jump(*lanes[playerId]);
}

void ControllerHoopFlyer::Jump(Lane& lane)
{
    if (!IsRacing() || !lane.ball->Jump()) return;
    lane.particles->SpawnParticle(Effects::JumpParticle, lane.ball->Position(), lane.ball->VelocityAngle());
    PlayAudio(Clips{"hoop_flap", {"hoop_flap", 1, 0.9f}, {"hoop_flap", 1, 1.1f}},
              {.channel = Jumps, .playOnEmptyChannel = false});
}

void ControllerHoopFlyer::FlyComputer(Lane& lane)
{
    auto& ball = *lane.ball;
    if (!ball.Rigidbody().simulated) {
        ball.Rigidbody().simulated = true;
        Jump(lane);
    }
    AIController::Sight sight{.ball = ball.Position(), .difficulty = GetCurrentDifficulty()};
    if (auto* hoop = hoopsManager->NextHoop(ball.Id())) sight.hoop = {hoop->Position(), hoop->Angle()};
    if (computer_->WantsToJump(sight, Time::Delta())) Jump(lane);
}

void ControllerHoopFlyer::OnBump(bool againstHoop)
{
    PlayAudio(againstHoop ? Clips{"hoop_rim"} : Clips{"bounce", {"bounce", 1, 1.15f}},
              {.channel = Bumps, .playOnEmptyChannel = false});
}

void ControllerHoopFlyer::OnPassed(Lane& lane, Hoop& hoop)
{
    if (gameWon()) return;
    Player player = players[lane.ball->Id()];
    hoopsManager->DespawnHoop(hoop);
    lane.particles->SpawnParticle(Effects::ScoreParticle, hoop.Position(), hoop.Angle());
    IncreasePlayerScore(player, 1, {.victoryScreenDelay = victoryScreenDelay});
    lane.ShowScore(int(GetPlayerScore(player)));
    PlayAudio("hoop_swish", {.channel = Points, .playOnEmptyChannel = false});
}

std::string ControllerHoopFlyer::DescribeState()
{
    auto state = Format("{0} : {1}", GetPlayerScore(Player::RED), GetPlayerScore(Player::BLUE));
    for (auto& lane : lanes) {
        auto& ball = *lane->ball;
        state += Format("\n{0} ball {1} {2}", players[ball.Id()], ball.Position().x, ball.Position().y);
        if (auto* hoop = hoopsManager->NextHoop(ball.Id()))
            state += Format(", hoop {0} {1}", hoop->Position().x, hoop->Position().y);
    }
    return state;
}

}  // namespace lumidor::hoop_race
