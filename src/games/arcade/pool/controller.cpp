/*
 * Runs a game of pool from turn to turn. OnStart loads or creates the round and Initialize begins
 * the first turn. A shot, from the cue or from the computer's routine, goes through
 * PlayerMoveStarted and ShootBilliardWhite; OnFrame then steps the table and plays its events
 * until everything rests, and PlayerMoveCompleted settles the turn. The flag isInputReady_
 * separates the two phases: while it is false no input is followed and the game does not count as
 * at rest for saving.
 */
#include "games/arcade/pool/controller.h"

#include "foundation/test_helper.h"
#include "foundation/text/format.h"
#include "framework/audio_manager.h"
#include "gameframework/effects/vfx_manager.h"
#include "games/arcade/pool/computer_player.h"
#include "games/arcade/pool/saved_game.h"
#include "models/ab_settings.h"
#include "models/experiment.h"
#include "models/minigame_settings.h"
#include "platform/scene/time.h"
#include "ui/toast_model.h"

namespace lumidor::pool {
namespace {

// Stored by number: never reorder. Both hold the options' own values.
LUMIDOR_ENUM(AbIndexes, UseGuideline, UseNewStyle);
constexpr NumberExperiment useGuideline{AbIndexes::UseGuideline, 5}, useNewStyle{AbIndexes::UseNewStyle, 2};

constexpr float secondsOfThought = 1, secondsOfAiming = 1;  // of the computer
constexpr float shortestShot = 1;                           // seconds

constexpr float softestHit = 0.3f, hardestHit = 30;  // speeds between silence and the full sound
constexpr float velocityThreshold = 5;               // the first hit of a faster white ball is seen too
constexpr const char* suonoPallaInBuca = "pocket";
constexpr int pocketChannel = 5;  // of several balls that fall at once, one is heard

}  // namespace

// --- games and turns --------------------------------------------------------------------------------

void ControllerPool::OnStart()
{
    LevelControllerExt::OnStart();
    UseTestHelper(*this, &ControllerPool::OnTestLevelChanged);
    auto& options = MinigameSettings::Instance();
    InitAbSettings(ExperimentSet(useGuideline, useNewStyle));
    abSettings()->OverrideValue(AbIndexes::UseGuideline, options.PoolUseGuidelineAbValue());
    abSettings()->OverrideValue(AbIndexes::UseNewStyle, options.PoolUseNewStyleAbValue());
    cueInput->guideType = options.PoolUseGuideline ? GuideType::TargetLine : GuideType::None;
    // The cue reports only the pull. Both calls are needed, as in the computer's routine: the
    // first opens the running shot, the second sets the white ball in motion.
    cueInput->onShot = [this](Vec2 pull) {
        PlayerMoveStarted();
        ShootBilliardWhite(pull);
    };
    if (isVsComputer) ActivateRestartButton();
    MakeChangeTurnNotBlockInput();

    // Each difficulty has a save of its own, and two people share another. A running shot counts
    // as not at rest, so half-rolled tables are kept out of the save.
    bool stateLoaded = KeepSaved({
        .key = isVsComputer ? Format("pool_{0}", difficultySetting) : "pool_2p",
        .write = [this] { return SerializeState(round_); },
        .read = [this](auto& text) { ResetPool(DeserializeState(text)); },
        .isAtRest = [this] { return isInputReady_; },
    });
    if (!stateLoaded)
        StartFreshGame();
    else if (!isVsComputer && round_.HasBegun())
        OnDidLoad();
    PaintBackground(round_.currentPlayerTurn);
}

void ControllerPool::StartFreshGame()
{
    // The rack is made in the callback, since who begins must be known first.
    gameView()->ShowPlayerStartSelection(
        [this](Player player) { ResetPool(Round::ConfigureNewGameBilliards(player, Random::Current())); });
}

// The common way in for fresh, loaded and test rounds. The round is replaced first because White
// and ShowScores read from it. Stopping the routine keeps a computer that is already aiming from
// shooting into the new round. The turn itself is begun by the callers.
void ControllerPool::ResetPool(Round round)
{
    round_ = std::move(round);
    doneSomething_ = false;
    isInputReady_ = true;
    botPlayingRoutine_.Stop();
    cueInput->LetGo();
    aimView->ClearDraggingVisuals();
    aimView->HideInputFeedback();
    aimView->PutInputFeedbackAt(White());
    tableView->Show(round_.table);
    ShowScores();
}

void ControllerPool::ShowScores()
{
    // Scores are only shown here. The winner is decided in PlayerMoveCompleted, after the balls
    // have come to rest, so reaching a score must not end the game by itself.
    for (auto player : {Player::RED, Player::BLUE})
        UpdatePlayerScore(player, round_.Score(player), {.callVictoryCallbackAutomatically = false});
}

void ControllerPool::Initialize()
{
    LevelControllerExt::Initialize();
    BeginTurn();
}

void ControllerPool::Restart()
{
    StartFreshGame();
    BeginTurn();
}

void ControllerPool::OnTestLevelChanged(const PoolTestData& testData)
{
    if (gameWon()) return;
    EndRound();
    ResetPool(Round::RetoreGameState(testData.currentPlayer, testData.billiards));
    BeginTurn();
}

// Expects a round that is already set up, as it reads whose turn it is. The computer gets its move
// scheduled, a person gets the inviting disc.
void ControllerPool::BeginTurn()
{
    ShowTurn(round_.currentPlayerTurn);
    if (cpuIsPlaying())
        ScheduleCpuMove();
    else
        aimView->AnimateInputFeedback();
}

void ControllerPool::OnFrame()
{
    if (gameWon()) return;
    // A running shot rolls on whether or not tapping is allowed. When a person may not aim, the
    // cue is let go, so no half-made pull survives a block or the computer's turn.
    if (!isInputReady_)
        RollOn();
    else if (canTap() && !cpuIsPlaying())
        cueInput->Follow(round_);
    else
        cueInput->LetGo();
}

// --- the computer's shot ----------------------------------------------------------------------------

void ControllerPool::ScheduleCpuMove()
{
    DoAfterDelay(secondsOfThought, [this] { CpuMoveStarted(); });
}

void ControllerPool::CpuMoveStarted()
{
    // Must come before the routine starts, which reads the result through difficultyCalculated.
    CalculateDifficulty();
    botPlayingRoutine_ = StartRoutine(StartPerformingBotShot());
}

Routine ControllerPool::StartPerformingBotShot()
{
    // The pull is chosen once, before the waiting, so the shot goes exactly where the aim was
    // shown.
    Vec2 pull = ChooseShot(round_, difficultyCalculated(), Random::Current());
    // The way ahead of the white ball is drawn up to where it is blocked; if nothing is met, the
    // length of the pull serves instead.
    float distance = FreeDistance(round_.table, pull.Normalized()).value_or(pull.Length());
    aimView->AimTrajectorytLine(White(), White() + pull.Normalized() * distance, true);
    // The aim stays visible for at least a second, and longer while the app holds the game, so the
    // shot is not made during a pause.
    co_await Seconds(secondsOfAiming);
    while (IsHeldByApp()) co_await NextFrame();
    aimView->ClearDraggingVisuals();
    PlayerMoveStarted();
    ShootBilliardWhite(pull);
}

// --- the running shot -------------------------------------------------------------------------------

void ControllerPool::PlayerMoveStarted()
{
    doneSomething_ = true;
    // Reset for every shot: input closes, the shot may not end yet, and the first touch is still
    // to come.
    isInputReady_ = checkPlayOver_ = whiteHasHit_ = false;
    rollTime_ = 0;
    // Keeps a shot from being completed in its first second, even if the table already rests.
    DoAfterDelay(shortestShot, [this] { checkPlayOver_ = true; });
}

void ControllerPool::ShootBilliardWhite(Vec2 pull)
{
    aimView->HideInputFeedback();
    round_.ShootBilliardWhite(ShotVelocity(pull));
    // The softest shot is still heard at a volume of 0.2, and the sum is capped at 1.
    PlayAudio("cue", {.volume = std::min(1.f, 0.2f + pull.Length() / potenzaMassima)});
}

void ControllerPool::RollOn()
{
    // The table moves only in steps of fixed length, so its course does not depend on the frame
    // rate. If a step were 0.01 seconds, a total of 0.025 would run two steps and carry 0.005 over
    // to the next frame.
    for (rollTime_ += Time::Delta(); rollTime_ >= Table::stepSeconds; rollTime_ -= Table::stepSeconds)
        Play(round_.Step());
    // The balls are drawn ahead of the last step by the time left over, which keeps the motion
    // smooth between steps.
    tableView->RollOn(round_.table.After(rollTime_));
    // The tweens are waited for too, so that a ball is seen to vanish in its pocket before the
    // turn goes on.
    if (checkPlayOver_ && round_.table.IsAtRest() && !tableView->IsBilliardTweening()) PlayerMoveCompleted();
}

// Of many balls that meet in one frame, the hardest hit is heard.
void ControllerPool::Play(const std::vector<TableEvent>& events)
{
    float touch = 0, bounce = 0;
    for (auto& event : events) {
        switch (event.kind) {
            case TableEvent::Kind::Touch:
                // The exchange sets the flag and returns its old value, so only the first touch of
                // a shot gets the effect.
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
    // The root lifts soft hits: a speed of 7.5 gives a strength of 0.25, but a volume of 0.5 and a
    // pitch of 0.965.
    float strength = std::min(1.f, speed / hardestHit);
    PlayAudio(sound, {.pitch = 0.94f + 0.1f * strength, .randomPitch = 0.03f, .volume = std::sqrt(strength)});
}

void ControllerPool::OnFirstBilliardHit(const TableEvent& hit)
{
    if (hit.velocity.Length() <= velocityThreshold) return;
    // The effect points against the motion, in degrees. A velocity of (0, 6) gives -90.
    float backwards = std::atan2(-hit.velocity.y, -hit.velocity.x) * 180 / pi;
    VFXManager::Esplosione(tableView->object, {.tipo = TipoImpatto::RadialePiccolo,
                                               .at = tableView->object.ToWorld(hit.position),
                                               .direction = backwards,
                                               .colore = Color{0, 0, 0},
                                               .dimensione = 0.4f,
                                               .orderLayer = 250});
}

void ControllerPool::BilliardInPocket(const TableEvent& drop)
{
    AudioManager::Play(suonoPallaInBuca, {.channel = pocketChannel, .waitForComplete = true});
    tableView->BilliardInPocket(drop.billiard, drop.other);
    ShowScores();
    // Told at the moment of the drop, while the loss itself waits until the shot is over.
    if (drop.billiard == Round::black && round_.BlackCameTooEarly())
        ShowToast("blackTooEarly", "The black ball comes last.", 3, {});
}

void ControllerPool::PlayerMoveCompleted()
{
    isInputReady_ = true;
    // Read before the round settles the shot, which may change it. BringBack then takes the white
    // ball's position from the settled round.
    bool whiteDropped = round_.billiardWhite().isScored;
    auto end = round_.PlayerMoveCompleted();
    if (end.winner) {
        ShowScores();
        return GameFinished(round_.BlackCameTooEarly() ? 2 : 0);  // a toast tells why it is lost
    }
    if (whiteDropped) tableView->BringBack(Round::white, White());
    // Someone who keeps the turn needs no new announcement, but the disc and the computer's next
    // move below are due in either case.
    if (!end.keepsTurn) ShowTurn(round_.currentPlayerTurn);
    aimView->PutInputFeedbackAt(White());
    aimView->AnimateInputFeedback(!cpuIsPlaying());
    // Comes after the input flag is set and the round is settled, so the table counts as at rest
    // and the save holds the next player's turn.
    Save();
    if (cpuIsPlaying()) ScheduleCpuMove();
}

// --- for scripts ------------------------------------------------------------------------------------

// Places are canvas pixels of the 9:16 screen from the upper left, as scripts use them.
std::string ControllerPool::DescribeState()
{
    std::string text =
        Format("{0} to shoot, {1} : {2}, {3}", round_.currentPlayerTurn, round_.Score(Player::RED),
               round_.Score(Player::BLUE), isInputReady_ ? "balls rest" : "balls roll");
    for (auto& billiard : round_.table.billiards) {
        // Potted balls are left out, so the number of lines shrinks during a game.
        if (billiard.isScored) continue;
        Vec2 place = tableView->object.ToWorld(billiard.position).xy() / Table::pixel;
        // World coordinates start in the middle of the screen with y upwards, and the text counts
        // from the upper left downwards. A ball 100 pixels above the middle is written as 540 860.
        text += Format("\n{0} {1:0} {2:0}", billiard.type, 540 + place.x, 960 - place.y);
    }
    return text;
}

}  // namespace lumidor::pool
