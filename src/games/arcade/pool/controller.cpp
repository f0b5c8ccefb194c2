#include "games/arcade/pool/controller.h"

#include "foundation/text/format.h"
#include "framework/audio_manager.h"
#include "framework/haptic.h"
#include "gameframework/effects/vfx_manager.h"
#include "games/arcade/pool/computer_player.h"
#include "games/arcade/pool/saved_game.h"
#include "models/ab_settings.h"
#include "models/minigame_settings.h"
#include "platform/scene/time.h"

namespace lumidor::pool {
namespace {

enum Experiment { UseGuideline, UseNewStyle };

constexpr float secondsOfThought = 1, secondsOfAiming = 1;  // of the computer
constexpr float secondsBeforeResult = 0.8f;

constexpr float softestHit = 0.3f, hardestHit = 30;  // speeds between silence and the full sound
constexpr float fastHit = 5;                         // the white ball's first one is then seen too
constexpr int pocketChannel = 5;                     // of several balls that fall at once, one is heard

}  // namespace

ControllerPool::ControllerPool()
{
    difficultyInvervalEasy = strengthWhenEasy;
    difficultyInvervalMedium = strengthWhenMedium;
    difficultyInvervalHard = strengthWhenHard;
}

// --- games and turns --------------------------------------------------------------------------------

void ControllerPool::OnStart()
{
    LevelControllerExt::OnStart();
    auto& options = MinigameSettings::Instance();
    InitAbSettings({5, 2});
    if (auto* ab = abSettings()) {
        ab->OverrideValue(UseGuideline, options.PoolUseGuidelineAbValue());
        ab->OverrideValue(UseNewStyle, options.PoolUseNewStyleAbValue());
    }
    cueInput->guideType = options.PoolUseGuideline ? GuideType::TargetLine : GuideType::None;
    cueInput->onShot = [this](Vec2 pull) {
        pullToast_.OnCorrectEvent();
        Shoot(pull);
    };
    cueInput->onTooShort = [this] { pullToast_.OnConfusedInputEvent(); };
    if (isVsComputer) ActivateRestartButton();
    MakeChangeTurnNotBlockInput();

    doneSomething_ = KeepSaved({
        .key = isVsComputer ? Format("pool_{0}", difficultySetting) : "pool_2p",
        .write = [this] { return SerializeState(round_); },
        .read = [this](auto& text) { Show(DeserializeState(text)); },
        .isOver = [this] { return !doneSomething_; },  // nothing to come back to before the first shot
        .isAtRest = [this] { return !isRolling_; },
    });
    if (doneSomething_)
        OnDidLoad();
    else
        StartFreshGame();
    PaintBackground(round_.currentPlayerTurn);
}

void ControllerPool::StartFreshGame()
{
    doneSomething_ = false;
    gameView()->ShowPlayerStartSelection(
        [this](Player player) { Show(Round::Fresh(player, Random::Current())); });
}

void ControllerPool::Show(Round round)
{
    round_ = std::move(round);
    isRolling_ = false;
    cueInput->LetGo();
    aimView->ClearDraggingVisuals();
    tableView->Show(round_.table);
    ShowScores();
}

void ControllerPool::ShowScores()
{
    for (auto player : {Player::RED, Player::BLUE})
        UpdatePlayerScore(player, round_.Score(player), {.callVictoryCallbackAutomatically = false});
}

void ControllerPool::Initialize()
{
    LevelControllerExt::Initialize();
    if (canTap()) BeginTurn();  // otherwise the player is still asked whether to go on
}

void ControllerPool::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    BeginTurn();
}

void ControllerPool::Restart()
{
    StartFreshGame();
    BeginTurn();
}

void ControllerPool::BeginTurn()
{
    ShowTurn(round_.currentPlayerTurn);
    PrepareShot();
}

void ControllerPool::OnFrame()
{
    if (isRolling_)
        RollOn();
    else if (canTap() && !cpuIsPlaying())
        cueInput->Follow(round_.table);
    else
        cueInput->LetGo();
}

void ControllerPool::PrepareShot()
{
    if (cpuIsPlaying())
        ThinkOfShot();
    else
        aimView->AnimateInputFeedback(White());
}

// --- the computer's shot ----------------------------------------------------------------------------

void ControllerPool::ThinkOfShot()
{
    CalculateDifficulty();
    auto search = [round = round_, strength = difficultyCalculated()](Random& random) {
        return ChooseShot(round, strength, random);
    };
    auto straightUp = [] { return Vec2{0, potenzaMassima / 2}; };
    Think(search, straightUp, [this](Vec2 pull) { StartRoutine(CpuMoveCo(pull)); },
          {.atLeast = secondsOfThought});
}

Routine ControllerPool::CpuMoveCo(Vec2 pull)
{
    Guide guide = FirstHitPrediction(round_.table, pull.Normalized(), GuideType::None);
    aimView->AimTrajectorytLine(White(), guide.ghost);
    co_await Seconds(secondsOfAiming);
    co_await Until([this] { return canTap(); });
    aimView->ClearDraggingVisuals();
    Shoot(pull);
}

// --- the running shot -------------------------------------------------------------------------------

void ControllerPool::Shoot(Vec2 pull)
{
    doneSomething_ = isRolling_ = true;
    whiteHasHit_ = false;
    rollTime_ = 0;
    aimView->HideInputFeedback();
    round_.ShootBilliardWhite(ShotVelocity(pull));
    PlayAudio("cue", {.volume = std::min(1.f, 0.2f + pull.Length() / potenzaMassima)});
    Haptic::LightFeedback();
}

void ControllerPool::RollOn()
{
    for (rollTime_ += Time::Delta(); rollTime_ >= Table::stepSeconds; rollTime_ -= Table::stepSeconds)
        Play(round_.Step());
    tableView->RollOn(round_.table.After(rollTime_));
    if (round_.table.IsAtRest() && !tableView->IsBilliardTweening()) PlayerMoveCompleted();
}

// Of many balls that meet in one frame, the hardest hit is heard.
void ControllerPool::Play(const std::vector<TableEvent>& events)
{
    float touch = 0, bounce = 0;
    for (auto& event : events) {
        switch (event.kind) {
            case TableEvent::Kind::Touch:
                if (!std::exchange(whiteHasHit_, true)) OnFirstBilliardHit(event);
                touch = std::max(touch, event.speed);
                break;
            case TableEvent::Kind::Bounce: bounce = std::max(bounce, event.speed); break;
            case TableEvent::Kind::Drop: BilliardInPocket(event); break;
        }
    }
    PlayHit("touch", touch);
    PlayHit("cushion", bounce);
}

void ControllerPool::PlayHit(const char* sound, float speed)
{
    if (speed < softestHit) return;
    float strength = std::min(1.f, speed / hardestHit);
    PlayAudio(sound, {.pitch = 0.94f + 0.1f * strength, .randomPitch = 0.03f, .volume = std::sqrt(strength)});
}

void ControllerPool::OnFirstBilliardHit(const TableEvent& hit)
{
    if (hit.speed <= fastHit) return;
    VFXManager::Esplosione(tableView->object, {.tipo = TipoImpatto::RadialePiccolo,
                                               .at = tableView->object.ToWorld(hit.position),
                                               .colore = Palette::white,
                                               .dimensione = 0.4f,
                                               .orderLayer = 250});
}

void ControllerPool::BilliardInPocket(const TableEvent& drop)
{
    AudioManager::Play("pocket", {.channel = pocketChannel, .waitForComplete = true});
    Haptic::MediumFeedback();
    tableView->BilliardInPocket(drop.billiard, drop.other);
    ShowScores();
}

void ControllerPool::PlayerMoveCompleted()
{
    isRolling_ = false;
    bool whiteDropped = round_.White().isScored;
    auto end = round_.EndShot();
    if (end.winner) {
        ShowScores();
        return GameFinished(secondsBeforeResult);
    }
    if (whiteDropped) tableView->BringBack(Round::white, White());
    Save();
    if (end.keepsTurn)
        PrepareShot();
    else
        BeginTurn();
}

// --- for scripts ------------------------------------------------------------------------------------

// Places are canvas pixels of the 9:16 screen from the upper left, as scripts use them.
std::string ControllerPool::DescribeState()
{
    std::string text =
        Format("{0} to shoot, {1} : {2}, {3}", round_.currentPlayerTurn, round_.Score(Player::RED),
               round_.Score(Player::BLUE), isRolling_ ? "balls roll" : "balls rest");
    for (auto& billiard : round_.table.billiards) {
        if (billiard.isScored) continue;
        Vec2 place = tableView->object.ToWorld(billiard.position).xy() / Table::pixel;
        text += Format("\n{0} {1:0} {2:0}", billiard.type, 540 + place.x, 960 - place.y);
    }
    return text;
}

}  // namespace lumidor::pool
