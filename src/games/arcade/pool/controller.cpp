#include "games/arcade/pool/controller.h"

#include "foundation/text/format.h"
#include "framework/audio_manager.h"
#include "framework/haptic.h"
#include "gameframework/effects/vfx_manager.h"
#include "games/arcade/pool/computer_player.h"
#include "games/arcade/pool/saved_round.h"
#include "models/ab_settings.h"
#include "models/minigame_settings.h"
#include "platform/base/jobs.h"
#include "platform/draw/camera.h"
#include "platform/scene/time.h"

namespace lumidor::pool {
namespace {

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
        ab->OverrideValue(0, options.PoolUseGuidelineAbValue());
        ab->OverrideValue(1, options.PoolUseNewStyleAbValue());
    }
    cueInput->guideType = options.PoolUseGuideline ? GuideType::TargetLine : GuideType::None;
    cueInput->onShot = [this](Vec2 pull) {
        pullToast_.OnCorrectEvent();
        Shoot(pull);
    };
    cueInput->onTooShort = [this] { pullToast_.OnConfusedInputEvent(); };
    if (isVsComputer) ActivateRestartButton();
    MakeChangeTurnNotBlockInput();

    slot_.emplace(isVsComputer ? Format("pool_{0}", EnumName(difficultySetting)) : "pool_2p");
    if (slot_->LoadState([this](auto& text) { return LoadState(text); }))
        OnDidLoad();
    else
        StartFreshGame();
    telecamera->background = PlayerMethods::GetBackgroundColor(round_.currentPlayerTurn);
}

bool ControllerPool::LoadState(const std::string& text)
{
    auto round = DeserializeState(text);
    if (!round) return false;
    doneSomething_ = true;
    Show(*round);
    return true;
}

// Before the first shot there is nothing to come back to.
void ControllerPool::SaveState()
{
    slot_->SaveState([this] { return SerializeState(round_); }, gameWon() || !doneSomething_);
}

void ControllerPool::StartFreshGame()
{
    doneSomething_ = false;
    gameView()->ShowPlayerStartSelection(
        [this](Player player) { Show(Round::Fresh(player, Random::Current())); });
    SaveState();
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
    VespinTween::Cancel(telecamera);
    VespinTween::Value(telecamera, telecamera->background,
                       PlayerMethods::GetBackgroundColor(round_.currentPlayerTurn), 0.3f)
        .SetOnUpdate([eye = telecamera](const TweenValue& ground) { eye->background = ground; });
    gameView()->ChangeTurn(round_.currentPlayerTurn);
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
    botPlayingRoutine_.Stop();
    Jobs::DropOf(*this);
    if (cpuIsPlaying())
        botPlayingRoutine_ = StartRoutine(CpuMoveCo());
    else
        aimView->AnimateInputFeedback(White());
}

// --- the computer's shot ----------------------------------------------------------------------------

Routine ControllerPool::CpuMoveCo()
{
    ThinkOfShot();
    co_await Seconds(secondsOfThought);
    co_await Until([this] { return botPull_ && canTap(); });
    Guide guide = FirstHitPrediction(round_.table, botPull_->Normalized(), GuideType::None);
    aimView->AimTrajectorytLine(White(), guide.ghost);
    co_await Seconds(secondsOfAiming);
    co_await Until([this] { return canTap(); });
    aimView->ClearDraggingVisuals();
    Shoot(*botPull_);
}

void ControllerPool::ThinkOfShot()
{
    CalculateDifficulty();
    botPull_.reset();
    Random random(Random::Current().Bits());
    auto think = [round = round_, strength = difficultyCalculated(), random]() mutable {
        return ChooseShot(round, strength, random);
    };
    Jobs::Run(*this, think, [this](Vec2 pull) { botPull_ = pull; });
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
        GameFinished(secondsBeforeResult);
        return SaveState();
    }
    if (whiteDropped) tableView->BringBack(Round::white, White());
    SaveState();
    end.keepsTurn ? PrepareShot() : BeginTurn();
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
