/*
 * Takes each drop from its start through the landing and the chain of merges to the next drop,
 * with sound, score, saving and undo alongside. OnFrame moves the block only while the state is
 * Dropping or Dropped; after HandleLanding the coroutine MergeIfNecessary takes over, until
 * EndChain starts the next drop. Merges, falls and sweeps change round_ first and then play the
 * result in the view. The undo history holds whole copies of round_, taken as a drop starts, with
 * the current drop last.
 */
#include "games/numbers/number_drop/controller.h"

#include <cmath>

#include "foundation/log/log.h"
#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "gameframework/widgets/popup_words.h"
#include "gameframework/widgets/power_button.h"
#include "games/numbers/number_drop/saved_game.h"
#include "models/ab_settings.h"
#include "models/minigame_settings.h"
#include "ui/sound_ascender.h"

namespace lumidor::number_drop {
namespace {

constexpr int maxUndoHistory = 63, maxPasses = 50;
constexpr int afterUndo = 1;  // a reason to block input
constexpr float secondsBeforeResult = 1.25f, comboSeconds = 3;
// The view pulls for 0.25 s and falls 0.15 s a row, so a merge cuts in before its pull has ended,
// and the rest covers one row.
constexpr float pullSeconds = 0.19f, restAfterFall = 0.15f, restAfterMerge = 0.08f;
constexpr float secondsBeforeSweep = 0.8f, secondsAfterSweep = 0.1f;
constexpr float extraAroundSweep = 0.1f;  // on both, when there is something to sweep
constexpr float softLandingSoundPitch = 1.1f, softLandingSoundVol = 0.4f;

constexpr const char *preMergeSound = "pull", *mergeSound = "merge", *landingSound = "land",
                     *comboSound = "combo", *newHighSound = "record", *eliminationSound = "sweep",
                     *undoSound = "undo", *gameOverSound = "game_over";

SavedGame ReadWithPreview(const std::string& text, const Settings& rules)
{
    SavedGame game = SavedGame::DeserializeState(text, rules);
    game.round.UpdatePreviewBlocks(Random::Current());
    return game;
}

}  // namespace

void NumberDropController::OnStart()
{
    PrefixedLogWithTimer log("NumberDropController.Start()");
    DisposableTimer parts("NumberDropController.Start()_parts");
    log.Debug([] { return "calling base.Start()..."; });
    LevelControllerExt::OnStart();
    parts.CheckElapsedTime("10", true);
    InitSettings();
    parts.CheckElapsedTime("20", true);
    ActivateRestartButton();
    parts.CheckElapsedTime("30", true);
    bool isLoaded = LoadState();
    parts.CheckElapsedTime("40", true);
    if (isLoaded)
        ShowLoadedGame();
    else
        Restart();
    parts.CheckElapsedTime("50");
}

void NumberDropController::ShowLoadedGame()
{
    ShowRound();
    // The save holds just the drop before this one, so adding the loaded round makes the pair that
    // an undo needs.
    if (round_.state == GameState::Dropping) NoteState();
    // A single block in flight over an empty board counts 1 and goes on at once. With one more on
    // the board it is 2, and the game waits for OnResumeYes.
    awaitingResume_ = round_.Blocks().size() + (round_.currentBlockThatDropping != 0) > 1;
    if (awaitingResume_)
        OnDidLoad();
    else
        DoResume();
}

void NumberDropController::InitSettings()
{
    InitAbSettings(Variants::experiments);
    abSettings()->OverrideValue(AbIndexes::AutoFallCopy, MinigameSettings::NumberDropAutoFallAbValue());
    abSettings()->ReduceRange(AbIndexes::FasterProgress, 2, 5, AbSettings::UserSet::OnlyNewUsers);
    // Comes after the override and the reduced range, as it reads the values that these change.
    ReadVariants(MinigameSettings::Instance().NumberDropAutoFall);
    // Turns speed into time: a speed factor of 2 halves the view's durations.
    view->animationTimeFactor = 1 / variants_.animationSpeedFactor;
    undoButton->object.SetActive(variants_.allowUndos);
}

void NumberDropController::ReadVariants(bool autoFall)
{
    variants_ = Variants(abSettings()->Values(), SelectByDifficulty(8, 7, 6), autoFall);
}

bool NumberDropController::LoadState()
{
    // Difficulty and autoFall are in the key, so each combination has its own save. The variants
    // must have been read before this.
    return KeepSaved({
        .key = Format("numberDrop_{0}_{1}", difficultySetting, int(variants_.rules.autoFall)),
        .write = [this] { return SerializeState(round_); },
        .read = [this](auto& text) { DeserializeState(text); },
        .write2 = [this] { return SerializeStateHistory(); },
        .read2 = [this](auto& text) { DeserializeStateHistory(text); },
    });
}

std::string NumberDropController::SerializeState(const Round& round) const
{
    return SavedGame{round, numUndosRemaining_}.SerializeState();
}

std::string NumberDropController::SerializeStateHistory() const
{
    // One step back is saved. The last entry is the current drop, so [-2] is the one before it;
    // this relies on CanUndo() being false for a shorter history.
    return CanUndo() ? SerializeState(undoHistory_.end()[-2]) : "";
}

void NumberDropController::DeserializeState(const std::string& text)
{
    SavedGame game = ReadWithPreview(text, variants_.rules);
    round_ = game.round;
    numUndosRemaining_ = game.numUndosRemaining;
}

void NumberDropController::DeserializeStateHistory(const std::string& text)
{
    if (text.empty()) return;
    // The assignment comes only after the whole text is read, so a read that throws leaves the
    // history as it was.
    Guarded("Loading the undo", [&] { undoHistory_ = {ReadWithPreview(text, variants_.rules).round}; });
}

void NumberDropController::Restart()
{
    round_ = Round(variants_.rules);
    // Emptied before StartNewDrop, which notes the first state of the new game.
    undoHistory_.clear();
    numUndosRemaining_ = variants_.freeUndoEachGame;
    awaitingResume_ = false;
    ShowRound();
    StartNewDrop();
    ShowBannerAd();
}

// Each difficulty has its own rows and its own saved game.
void NumberDropController::ChangeDifficulty()
{
    Log::Warning("Restarting, as difficulty was changed!");
    // LoadState reads with these rules, so they have to be in place first.
    ReadVariants(variants_.rules.autoFall);
    LoadState();
    DoRestart();
}

void NumberDropController::ShowRound()
{
    EndDrags();
    view->Show(round_);
    comboText->FadeOut();
    // Show has just made new blocks without marks, so this has to follow it.
    UpdateHighestMarkings();
    SetScore(round_.score);
    UpdateUndoButton();
}

void NumberDropController::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    // The exchange makes sure that a second yes doesn't start the chain twice.
    if (std::exchange(awaitingResume_, false)) DoResume();
}

void NumberDropController::DoResume()
{
    // Show builds the block without its trail, so a block that was already let go gets it back
    // here.
    if (round_.state == GameState::Dropped) view->EnableTrail();
    // The game is saved after the landing and after each merge, so it may come back in the middle
    // of a chain.
    if (round_.state == GameState::Merging) StartRoutine(MergeIfNecessary(true));
    ShowBannerAd();
}

// --- drops ------------------------------------------------------------------------------------------

void NumberDropController::OnFrame()
{
    if (CheckForDifficultyChange()) return ChangeDifficulty();
    if (awaitingResume_ || !canTap()) return EndDrags();
    CheckTouches();
    if (round_.state != GameState::Dropping && round_.state != GameState::Dropped) return;
    MoveBlock();
    // Rows grow downwards: with a landing row of 5, the block lands as soon as flightRow is beyond
    // 5.
    if (round_.flightRow > round_.LandingRow(round_.lastDropCol)) return HandleLanding();
    if (!round_.AreWeStuck(round_.currentBlockThatDropping)) return;
    // The player has steered away from the full column, whose top block would have merged.
    if (round_.settings.autoFall && round_.LandingRow(round_.lastDropCol) >= 0)
        Log::Info(Format("AreWeStuck - No block for node at: {0},0 - grid:{1}", round_.lastDropCol, round_));
    Lose();
}

void NumberDropController::StartNewDrop()
{
    round_.StartNewDrop(Random::Current());
    // Returns before NoteState, so a lost round never enters the undo history from here.
    if (round_.state == GameState::Lose) return Lose();
    view->ShowNewDrop(round_);
    view->UpdateTopWarning(round_);
    timeSinceDropStart_.Reset();
    // Noted before saving, because the saved history is the entry before the last.
    NoteState();
    Save();
}

void NumberDropController::Lose()
{
    // Set first, as UpdateTopWarning reads it to choose the game over look.
    round_.state = GameState::Lose;
    view->UpdateTopWarning(round_);
    view->ShowGameOver();
    UpdateUndoButton();
    PlayAudio(gameOverSound);
    GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER, secondsBeforeResult);
}

void NumberDropController::HandleLanding()
{
    // Asked before Land() puts the block into the column.
    if (round_.flightRow > 0 && round_.LandingRow(round_.lastDropCol) < 0) ReportFallIntoFullColumn();
    view->ShowLanding(round_.Land());
    // With pellamHaptics the feedback is left to EndChain, when the chain is over.
    if (!pellamHaptics) Haptic::LightFeedback();
    Save();
    StartRoutine(MergeIfNecessary(false));
}

// --- the chain --------------------------------------------------------------------------------------

// A chain that was saved may have been cut off before its sweep or its gravity, so its first pass does both.
Routine NumberDropController::MergeIfNecessary(bool justLoaded)
{
    chain_ = {};
    // The cap ends the chain even if FindMerge keeps finding more.
    for (; chain_.numPasses < maxPasses; ++chain_.numPasses) {
        std::optional<Merge> merge = round_.FindMerge();
        // A landing that matches nothing leaves here with numPasses 0; one merge and then nothing
        // leaves with 1. A loaded game goes on through pass 0 without a merge, so it also ends
        // with 1 and EndChain plays no plain landing.
        if (!merge && !(justLoaded && chain_.numPasses == 0)) break;
        if (merge) {
            PlayPull(*merge);
            co_await Seconds{pullSeconds * view->animationTimeFactor};
            PlayMerge(*merge);
        }
        co_await CheckForNewHigh();
        co_await DropBlocks(merge.has_value());
    }
    EndChain();
}

Routine NumberDropController::CheckForNewHigh()
{
    std::optional<NewHigh> high = round_.CheckForNewHigh();
    // Set anew in each pass, so the combo hears only of the last pass that ran.
    chain_.playedNewHigh = high && PlayNewHigh(*high);
    // With a new high, PlayNewHigh moves the marks itself, a moment later.
    if (!high) UpdateHighestMarkings();
    bool hasSmall = round_.HasBlocksBelowMinimum();
    // A raised minimum goes on even with nothing to sweep, as the preview may now be below it.
    if (!hasSmall && !(high && high->raisedMinimum)) co_return;

    // The waits are 0.9 and 0.2 s with small blocks on the board, 0.8 and 0.1 s without.
    float extra = hasSmall ? extraAroundSweep : 0;
    co_await Seconds{secondsBeforeSweep + extra};
    // The blocks are removed before ShowSweep is entered, so the view gets the round as it is
    // afterwards, along with the cells that were cleared.
    view->ShowSweep(round_, round_.RemoveBlocksWithPower(Random::Current()));
    PlayAudio(eliminationSound);
    co_await Seconds{secondsAfterSweep + extra};
}

Routine NumberDropController::DropBlocks(bool justMerged)
{
    std::vector<Fall> falls = round_.DropBlocks();
    view->ShowFalls(falls);
    view->UpdateTopWarning(round_);
    // Also set anew in each pass: EndChain plays the soft landing only if the last pass made
    // something fall.
    chain_.blocksFell = !falls.empty();
    if (chain_.blocksFell)
        co_await Seconds{restAfterFall * view->animationTimeFactor};
    else if (justMerged)
        co_await Seconds{restAfterMerge};
}

void NumberDropController::PlayPull(const Merge& merge)
{
    int n = round_.mergeSequenceNumber;
    view->ShowPull(merge);
    PlayAudio(preMergeSound,
              {.pitch = SoundAscender::GetChromaticPitch(n), .volume = float(std::pow(0.99, n))});
}

void NumberDropController::PlayMerge(const Merge& merge)
{
    // Read before Apply, so that it equals the number PlayPull used, even if Apply moves it on.
    // The merge sounds two steps below the pull.
    int n = round_.mergeSequenceNumber;
    round_.Apply(merge);
    view->ShowMerged(merge, round_[merge.centre]);
    PlayAudio(mergeSound,
              {.pitch = SoundAscender::GetChromaticPitch(n - 2), .volume = float(std::pow(0.98, n))});
    Haptic::MediumFeedback();
    SetScore(round_.score);
    // Saved after each merge, so a chain that is cut off can go on from here.
    Save();
}

// Returns whether there was something to see.
bool NumberDropController::PlayNewHigh(const NewHigh& high)
{
    Haptic::MediumFeedback();
    // Too low to be highlighted, but a raised minimum is still worth reporting, as the sweep
    // follows it.
    if (round_.highestBlockPower < variants_.minPowerToHighlight) return high.raisedMinimum;
    view->At(high.cell).Play(PowerTile::Effect::NewHigh);
    PlayAudio(newHighSound, {}, 0.2f);
    DoAfterDelay(0.1f, [this] { UpdateHighestMarkings(); });
    return true;
}

void NumberDropController::UpdateHighestMarkings()
{
    if (round_.highestBlockPower >= variants_.minPowerToHighlight)
        view->MarkHighest(round_.highestBlockPower);
}

void NumberDropController::EndChain()
{
    bool onlyLanded = chain_.numPasses == 0;
    if (onlyLanded) PlayAudio(landingSound);
    if (chain_.blocksFell)
        PlayAudio(landingSound, {.pitch = softLandingSoundPitch, .volume = softLandingSoundVol});
    if (pellamHaptics && (onlyLanded || chain_.blocksFell)) Haptic::LightFeedback();
    if (round_.EndChain()) {
        SetScore(round_.score);
        // Both values are passed before StartNewDrop changes the round. The combo isn't waited
        // for, so it plays over the new drop.
        StartRoutine(ShowCombo(round_.mergeSequenceNumber, chain_.playedNewHigh));
    }
    StartNewDrop();
}

// After a new high it waits, so that the two don't compete.
Routine NumberDropController::ShowCombo(int numMerges, bool playedNewHigh)
{
    float delay = playedNewHigh ? 0.5f : 0.08f;
    co_await Seconds{delay};
    comboText->Text().SetText(Format("x{0}!", numMerges));
    comboText->PopUp(Palette::plum);
    comboText->FadeOut(comboSeconds);
    PlayAudio(comboSound, {}, playedNewHigh ? 0.17f : 0.1f);
}

// --- undo -------------------------------------------------------------------------------------------

void NumberDropController::NoteState()
{
    // Making room before the push keeps the history at 63 entries or fewer.
    if (std::ssize(undoHistory_) >= maxUndoHistory) undoHistory_.pop_front();
    undoHistory_.push_back(round_);
    UpdateUndoButton();
}

void NumberDropController::OnUndoButtonTapped()
{
    // Dropping is the only state that allows an undo, so it can't replace the round under a
    // running chain.
    if (round_.state != GameState::Dropping || !canTap() || awaitingResume_ || !CanUndo() ||
        dragManager_.AlreadyDragging())
        return;
    OnPowerUpButtonClick({.button = undoButton,
                          .reason = RewardedAdReason::Undo,
                          .givePowerUp =
                              [this](auto onGaveUndo) {
                                  DoUndo();
                                  onGaveUndo();
                              },
                          .freeUses = &numUndosRemaining_,
                          .autoHideAndShowBanners = true});
}

void NumberDropController::DoUndo()
{
    Log::Info("DoUndo()");
    // The last entry is the current drop. With A, B and C noted, C goes and B is restored, staying
    // in the list as the current one. The number of undos left isn't part of Round, so it isn't
    // wound back.
    undoHistory_.pop_back();
    RestoreState(undoHistory_.back());
    PlayAudio(undoSound);
}

void NumberDropController::RestoreState(const Round& round)
{
    Log::Info("RestoreState()");
    EndRound();
    round_ = round;
    ShowRound();
    DoResume();
    timeSinceDropStart_.Reset();
    // Keeps input shut for 0.1 s, so a tap right after the undo doesn't act on the restored block.
    Block(afterUndo);
    DoAfterDelay(0.1f, [this] { Unblock(afterUndo); });
}

void NumberDropController::UpdateUndoButton()
{
    undoButton->SetNumber(numUndosRemaining_);
    undoButton->SetInactive(!CanUndo());
}

std::string NumberDropController::DescribeState()
{
    // Power 0 stands for no block, so it isn't passed to Label.
    auto label = [](int power) { return power ? PowerTile::Label(power) : "none"; };
    return Format("score {0}, drop {1}, free undos {2}, in flight {3}, next {4}\n{5}", round_.score,
                  round_.round, numUndosRemaining_, label(round_.currentBlockThatDropping),
                  label(round_.nextPreviewBlocks.at(0)), round_.ToString());
}

}  // namespace lumidor::number_drop
