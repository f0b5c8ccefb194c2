/*
 * Sets up the race and scores it. OnStart prepares both balls, wires their events, lays the course
 * and holds the start until both balls have appeared. People's presses come through InputJump and
 * the computer's hops straight through Jump, where both meet the same checks. A pass runs the
 * other way, from the ball's event to OnPassed, which removes the hoop, adds the point and updates
 * the lane's score.
 */
#include "games/arcade/hoop_race/controller.h"

#include "foundation/text/format.h"
#include "games/arcade/hoop_race/ai_controller.h"

namespace lumidor::hoop_race {
namespace {

using Effects = hoops::HoopFlyerParticlesManager;

constexpr hoops::BallData ballConfigs{.MaxBallHeight = 1};  // a hop from there stays below the bar
// Beginners win on Easy, and Medium is an even race.
constexpr AIData aiConfigs{.ChanceToJumpOut = {0.7f, 0.4f, 0}};
// Looked up for each new hoop by the present difficulty, while the gaps below are chosen once by
// the setting.
constexpr float hoopsSize[] = {1.35f, 1.28f, 1.25f};
constexpr float distanceBetweenHoops[] = {6, 6.5f, 6.3f};
constexpr float delayBeforeResult = 1.2f;
constexpr Player players[] = {Player::RED, Player::BLUE};

enum Channel { Jumps, Bumps, Points };

struct GameAudio {
    LevelControllerExt::Clips Jump{"hoop_flap", {"hoop_flap", 1, 0.9f}, {"hoop_flap", 1, 1.1f}};
    LevelControllerExt::Clips Score{"hoop_swish"}, Bounce{"bounce", {"bounce", 1, 1.15f}}, Ring{"hoop_rim"};
};
const GameAudio audio;

}  // namespace

void ControllerHoopFlyer::OnStart()
{
    // The same constant gives the number of pips, so a win fills the row.
    scoreToWin = hoopsToWin;
    LevelControllerExt::OnStart();
    SetupGame();
}

void ControllerHoopFlyer::SetupGame()
{
    if (!isVsComputer) {
        // Fixed before the ball speed, the gaps and the hoop size are read below.
        SetDifficulty(0.5f);
        difficultySetting = Difficulty::Medium;
    }
    for (auto& lane : lanes) {
        lane->ball->Init(ballConfigs, GetBallSpeed());
        lane->ball->onBump.Add(*this, [this](bool againstHoop) { OnBump(againstHoop); });
        lane->ball->onPassed.Add(*this, [this, lane](Hoop& hoop) { OnPassed(*lane, hoop); });
    }
    int setting = SelectByDifficulty(0, 1, 2);
    hoopsManager->Init({lanes[0]->ball, lanes[1]->ball}, distanceBetweenHoops[setting],
                       [this] { return HoopsSize(); });
    camerasManager.Init(*lanes[0]->ball, *lanes[1]->ball, [this](int id) { InputJump(id); });
    if (isVsComputer) {
        lanes[0]->ShowName("You");
        lanes[1]->ShowName("Bot");
        lanes[1]->ball->object.With<AIController>().Init(*this, aiConfigs);
    }
    // After the computer's Init: its list is fed by the spawn event, so it would never learn of
    // hoops placed earlier.
    hoopsManager->SpawnHoopBatch();
    StartRoutine(BallsAppearCo());
}

// Nobody hops before both can.
Routine ControllerHoopFlyer::BallsAppearCo()
{
    Block(BallsAppear);
    for (auto& lane : lanes) co_await Until([lane] { return lane->ball->Rigidbody().simulated; });
    Unblock(BallsAppear);
}

int ControllerHoopFlyer::GetCurrentDifficulty() const
{
    if (difficultyCalculated() < difficultyInvervalEasy.y) return 0;
    return difficultyCalculated() > difficultyInvervalHard.x ? 2 : 1;
}

Vec2 ControllerHoopFlyer::GetBallSpeed() const
{
    return ballConfigs.Speed[GetCurrentDifficulty()];
}

float ControllerHoopFlyer::HoopsSize() const
{
    return hoopsSize[GetCurrentDifficulty()];
}

void ControllerHoopFlyer::Initialize()
{
    LevelControllerExt::Initialize();
    StartGame();
}

void ControllerHoopFlyer::GameFinished(float victoryScreenDelay)
{
    LevelControllerExt::GameFinished(victoryScreenDelay);
    EndGame();
}

void ControllerHoopFlyer::InputJump(int playerId)
{
    // The computer's half is touchable too, but presses there are dropped.
    if (!IsComputer(players[playerId])) Jump(playerId);
}

void ControllerHoopFlyer::Jump(int playerId)
{
    auto& ball = *lanes[playerId]->ball;
    // IsRacing is asked first, so that no ball hops after the win. A refused hop gives no
    // particles and no sound.
    if (!IsRacing() || !ball.Jump()) return;
    lanes[playerId]->particlesManager->SpawnParticle(Effects::JumpParticle, ball.Position(),
                                                     ball.VelocityAngle());
    PlayOn(Jumps, audio.Jump);
}

void ControllerHoopFlyer::OnBump(bool againstHoop)
{
    PlayOn(Bumps, againstHoop ? audio.Ring : audio.Bounce);
}

void ControllerHoopFlyer::OnPassed(Lane& lane, Hoop& hoop)
{
    // A ball may still go through a hoop while the result is delayed; that earns nothing.
    if (gameWon()) return;
    hoopsManager->DespawnHoop(hoop);
    lane.particlesManager->SpawnParticle(Effects::ScoreParticle, hoop.Position(), hoop.Angle());
    AddPoint(lane.ball->Id(), 1);
    PlayOn(Points, audio.Score);
}

void ControllerHoopFlyer::AddPoint(int playerId, int points)
{
    IncreasePlayerScore(players[playerId], points, {.victoryScreenDelay = delayBeforeResult});
    // Capped because ShowScore punches pip score - 1: an 11 would reach past the ten pips.
    lanes[playerId]->ShowScore(std::min(int(GetPlayerScore(players[playerId])), hoopsToWin));
}

void ControllerHoopFlyer::PlayOn(int channel, const Clips& oneAtRandom)
{
    PlayAudio(oneAtRandom, {.channel = channel, .playOnEmptyChannel = false});
}

std::string ControllerHoopFlyer::DescribeState()
{
    auto state = Format("{0} : {1}", GetPlayerScore(Player::RED), GetPlayerScore(Player::BLUE));
    for (auto& lane : lanes) {
        auto& ball = *lane->ball;
        state += Format("\n{0} ball {1} {2}", players[ball.Id()], ball.Position().x, ball.Position().y);
        // Null when the racer has no hoop left to score in; its line then ends after the ball.
        if (auto* hoop = hoopsManager->NextHoop(ball.Id()))
            state += Format(", hoop {0} {1}", hoop->Position().x, hoop->Position().y);
    }
    return state;
}

}  // namespace lumidor::hoop_race
