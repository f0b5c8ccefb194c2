/*
 * Runs the game around the throws: loading or starting it, passing the turn, and counting and
 * showing what a dart scored. ChangePlayer begins a turn and has a dart set up; once that has
 * flown, OnDartLanded updates the round, saves it, and after a pause asks for another dart or
 * calls NextPlayer. The round holds the rests and the last thrower, from which a loaded game finds
 * whose turn it is. Delays that must stand still under the restart question go through After.
 */
#include "games/party/darts/controller.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "games/party/darts/sounds.h"
#include "models/experiment.h"

namespace lumidor::darts {
namespace {

constexpr float victoryScreenDelay = 1;

// The width and the place of the range from which the computer's scatter comes.
using enum ControllerDarts::AbIndexes;
const ExperimentSet experiments{NumberExperiment{DiffRangeEasy, 11},   NumberExperiment{DiffStartEasy, 9},
                                NumberExperiment{DiffRangeMedium, 11}, NumberExperiment{DiffStartMedium, 9},
                                NumberExperiment{DiffRangeHard, 11},   NumberExperiment{DiffStartHard, 9}};

}  // namespace

// --- games ------------------------------------------------------------------------------------------

void ControllerDarts::OnStart()
{
    LevelControllerExt::OnStart();
    InitAbSettings(experiments);
    EnableAbTestingDifficultyRange({DiffRangeEasy, DiffStartEasy}, {DiffRangeMedium, DiffStartMedium},
                                   {DiffRangeHard, DiffStartHard});
    // Each difficulty has a saved game of its own, and games between two people use another. This
    // comes before GameSetup, which needs the loaded round and hasLoadedState_.
    hasLoadedState_ = KeepSaved({
        .key = isVsComputer ? Format("darts_{0}", difficultySetting) : "darts_2p",
        .write = [this] { return SerializeState(round_, stateWriter_); },
        .read = [this](auto& text) { round_ = DeserializeState(text); },
        .isOver = [this] { return !round_.lastThrower; },  // nothing to come back to before the first throw
    });
    if (isVsComputer) ActivateRestartButton();
    gameView()->PlaceUIExitAtTop();
    gameView()->PlaceUIScoreAtBottom();
    MakeChangeTurnNotBlockInput();
    GameSetup();
}

void ControllerDarts::GameSetup()
{
    Block(noDartIsReady);
    sight->HideSliders();
    ShowScores();
    if (!hasLoadedState_) return;
    // A loaded game needs its lastThrower here; the turn goes to the player after that one.
    currentPlayer_ = gameView()->GetNextPlayerInTurnCycle(*round_.lastThrower);
    OnDidLoad();
}

void ControllerDarts::Initialize()
{
    LevelControllerExt::Initialize();
    if (isRestarted_ || !firstPlayer_) return;  // the question about the saved game has been answered already
    Init(hasLoadedState_ ? currentPlayer_ : gameView()->GetNextStartingPlayer());
}

void ControllerDarts::Init(Player player)
{
    currentPlayer_ = player;
    ShowScores();
    // With a loaded game the first turn waits for OnResumeYes; otherwise it starts here.
    if (!hasLoadedState_) ChangePlayer();
}

void ControllerDarts::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    ChangePlayer();
}

void ControllerDarts::Restart()
{
    // The bot stops first, so that a routine still waiting for a slider cannot tap into the new
    // game.
    bot->StopAllBotRoutines();
    if (currentDart_) currentDart_->Reset();
    currentDart_ = {};
    while (!darts_.empty()) HideOldestDart();
    SetZoomedIn(false);
    // This has to follow SetZoomedIn(false), which switches the aim helper on.
    for (auto* shown : {&zoomInButton->object, sight->aimHelper.get(), botsTurnText.get()})
        shown->SetActive(false);

    round_ = {};
    // isRestarted_ keeps a later Initialize from starting a second first turn, and firstPlayer_
    // keeps the new game's first dart silent.
    isRestarted_ = firstPlayer_ = true;
    hasLoadedState_ = wasHorizontalSliderMoving_ = wasVerticalSliderMoving_ = false;
    dartsThrownCount_ = 0;
    x_ = y_ = std::nullopt;
    // The round and hasLoadedState_ are reset by now: GameSetup shows the rests, and Init starts
    // the turn because nothing counts as loaded.
    GameSetup();
    Init(gameView()->GetNextStartingPlayer());
}

void ControllerDarts::OnRestartDialogOpen()
{
    LevelControllerExt::OnRestartDialogOpen();
    // Both states are read before the sliders stop, since closing the dialog restarts just those
    // that were moving. A locked slider thus stays where it is.
    wasHorizontalSliderMoving_ = sight->horizontalSlider->IsPlaying();
    wasVerticalSliderMoving_ = sight->verticalSlider->IsPlaying();
    sight->horizontalSlider->StopMoving();
    sight->verticalSlider->StopMoving();
    // Pauses the object's tweens, and with them the delays made by After.
    GameTween::Pause(object);
}

void ControllerDarts::OnRestartDialogClose()
{
    LevelControllerExt::OnRestartDialogClose();
    if (std::exchange(wasHorizontalSliderMoving_, false)) sight->horizontalSlider->StartMoving();
    if (std::exchange(wasVerticalSliderMoving_, false)) sight->verticalSlider->StartMoving();
    GameTween::Resume(object);
}

// Unlike DoAfterDelay, this stands still under the restart question.
void ControllerDarts::After(float seconds, Tween::Action action)
{
    GameTween::DelayedCall(object, std::move(action), seconds);
}

// --- turns ------------------------------------------------------------------------------------------

void ControllerDarts::ShowScores()
{
    for (auto player : gameView()->GetPlayersPlaying())
        UpdatePlayerScore(player, round_.Rest(player), {.callVictoryCallbackAutomatically = false});
}

void ControllerDarts::ChangePlayer()
{
    if (DidShutdown())
        return Log::Warning(
            "Looks like we've been called after the game was quit - this can sometimes happen if the user "
            "taps restart then quits immediately after");
    // Taps stay blocked until StartAiming, when the dart is in hand and the slider runs.
    Block(noDartIsReady);
    ShowTurn(currentPlayer_, 0.5f);
    // In the bot's turn the camera keeps its side, so the person goes on seeing the board upright.
    if (!IsBotsTurn()) camera->TurnTo(currentPlayer_);
    ZoomOutButtonClicked();
    SetupNewDart();
}

void ControllerDarts::NextPlayer()
{
    // ChangePlayer does not reset the count, so without this the next player would start with the
    // last one's darts.
    dartsThrownCount_ = 0;
    currentPlayer_ = gameView()->GetNextPlayerInTurnCycle(currentPlayer_);
    ChangePlayer();
}

// --- results ----------------------------------------------------------------------------------------

void ControllerDarts::OnDartLanded(Vec2 point)
{
    // The round takes the throw first; the shown score, the win and the save all follow from its
    // result.
    auto result = round_.Throw(currentPlayer_, point);
    if (result.counts) DecreasePlayerScore(currentPlayer_, result.score);
    ShowResult(result);
    if (result.wins) Win(target->GetTargetPoint(point));
    Save();

    // With one dart a turn the count is 1 by now, 1 < 1 fails, and the turn passes on. A win is
    // checked when the delay ends, so a finished game gets no new dart.
    After(delayAfterThrow + (result.IsSpecial() ? secondsOfRingWord : 0), [this] {
        if (gameWon()) return;
        if (dartsThrownCount_ < dartsPerPlayer)
            SetupNewDart();
        else
            NextPlayer();
    });
}

void ControllerDarts::ShowResult(const ThrowResult& result)
{
    Vec3 at = target->GetTargetPoint(result.point);
    resultView->PlayLanding(result, at);
    // This call also makes the area flash, so it is needed for darts that score nothing, which end
    // here.
    if (target->GetScore(result.point, true) == 0) return;

    // The result and the place are copied, because after a ring word this runs when ShowResult has
    // long returned.
    auto showScore = [this, result, at] { resultView->ShowScore(result, at, currentPlayer_); };
    if (!result.IsSpecial()) return showScore();
    resultView->ShowRingWord(result, at, currentPlayer_);
    After(secondsOfRingWord, showScore);
}

// The host takes the higher score for the winner's, so it is told the points scored instead of the rests.
void ControllerDarts::Win(Vec3 at)
{
    PlayAudio(DartsSounds::Victory);
    for (auto player : gameView()->GetPlayersPlaying()) {
        resultView->PlayWin(at);
        // If targetScore were 301, a rest of 40 would be reported as 261.
        scores().Set(player, Round::targetScore - round_.Rest(player));
    }
    GameFinished(victoryScreenDelay);
}

std::string ControllerDarts::DescribeState()
{
    // Before the first throw there is no last thrower to go by, so the current player is named.
    Player next = round_.lastThrower ? PlayerMethods::Invert(*round_.lastThrower) : currentPlayer_;
    return Format("{0} to throw, {1} : {2}", next, round_.redRest, round_.blueRest);
}

}  // namespace lumidor::darts
