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
constexpr float softLandingSoundPitch = 1.1f, softLandingSoundVol = 0.4f;

}  // namespace

void NumberDropController::OnStart()
{
    DisposableTimer timer("NumberDropController.Start()");
    LevelControllerExt::OnStart();
    InitSettings();
    ActivateRestartButton();
    if (!LoadState()) return Restart();
    ShowRound();
    if (round_.state == Phase::Dropping) NoteState();
    awaitingResume_ = round_.Blocks().size() + (round_.inFlight != 0) > 1;
    if (awaitingResume_)
        OnDidLoad();
    else
        DoResume();
}

void NumberDropController::InitSettings()
{
    InitAbSettings({4, 11, 5, 3, 7, 9, 11, 11, 11, 9, 4, 3, 3},
                   {.deprecated = {Progression, ExtraRange, OnlyEndWhenNoMergePossible, Undos}});
    abSettings()->OverrideValue(AutoFallCopy, MinigameSettings::NumberDropAutoFallAbValue());
    abSettings()->ReduceRange(FasterProgress, 2, 5, AbSettings::UserSet::OnlyNewUsers);
    tuning_ = Tuning::Of(*this, MinigameSettings::Instance().NumberDropAutoFall);
    view->animationTimeFactor = 1 / tuning_.animationSpeedFactor;
    undoButton->object.SetActive(tuning_.allowUndos);
}

bool NumberDropController::LoadState()
{
    auto write = [this](const Round& round) { return SavedGame{round, numUndosRemaining_}.SerializeState(); };
    auto read = [this](const std::string& text) {
        SavedGame game = SavedGame::DeserializeState(text, tuning_.rules);
        game.round.UpdatePreviewBlocks(Random::Current());
        return game;
    };
    return KeepSaved({
        .key = Format("numberDrop_{0}_{1}", difficultySetting, int(tuning_.rules.autoFall)),
        .write = [this, write] { return write(round_); },
        .read =
            [this, read](const std::string& text) {
                SavedGame game = read(text);
                round_ = game.round;
                numUndosRemaining_ = game.numUndosRemaining;
            },
        .write2 = [this, write] { return undoHistory_.size() < 2 ? "" : write(undoHistory_.end()[-2]); },
        .read2 =
            [this, read](const std::string& text) {
                if (!text.empty()) undoHistory_ = {read(text).round};
            },
    });
}

void NumberDropController::Restart()
{
    round_ = Round(tuning_.rules);
    undoHistory_.clear();
    numUndosRemaining_ = tuning_.freeUndoEachGame;
    awaitingResume_ = false;
    ShowRound();
    StartNewDrop();
    ShowBannerAd();
}

// Each difficulty has its own rows and its own saved game.
void NumberDropController::ChangeDifficulty()
{
    Log::Warning("Restarting, as difficulty was changed!");
    tuning_ = Tuning::Of(*this, tuning_.rules.autoFall);
    LoadState();
    DoRestart();
}

void NumberDropController::ShowRound()
{
    EndDrags();
    view->Show(round_);
    comboText->FadeOut();
    UpdateHighestMarkings();
    SetScore(round_.score);
    UpdateUndoButton();
}

void NumberDropController::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    if (std::exchange(awaitingResume_, false)) DoResume();
}

void NumberDropController::DoResume()
{
    if (round_.state == Phase::Dropped) view->EnableTrail();
    if (round_.state == Phase::Merging) StartRoutine(ChainCo(true));
    ShowBannerAd();
}

// --- drops ------------------------------------------------------------------------------------------

void NumberDropController::OnFrame()
{
    if (CheckForDifficultyChange()) return ChangeDifficulty();
    if (awaitingResume_ || !canTap()) return EndDrags();
    CheckTouches();
    if (round_.state != Phase::Dropping && round_.state != Phase::Dropped) return;
    MoveBlock();
    if (round_.flightRow > round_.LandingRow(round_.lastDropCol)) return HandleLanding();
    if (round_.AreWeStuck(round_.inFlight)) Lose();
}

void NumberDropController::StartNewDrop()
{
    round_.StartNewDrop(Random::Current());
    if (round_.state == Phase::Lose) return Lose();
    view->ShowNewDrop(round_);
    view->UpdateTopWarning(round_);
    timeSinceDropStart_.Reset();
    NoteState();
    Save();
}

void NumberDropController::Lose()
{
    round_.state = Phase::Lose;
    view->UpdateTopWarning(round_);
    view->ShowGameOver();
    PlayAudio("game_over");
    GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER, secondsBeforeResult);
}

void NumberDropController::HandleLanding()
{
    view->ShowLanding(round_.Land());
    if (!pellamHaptics) Haptic::LightFeedback();
    Save();
    StartRoutine(ChainCo(false));
}

// --- the chain --------------------------------------------------------------------------------------

// A chain that was saved may have been cut off before its sweep or its gravity, so its first pass does both.
Routine NumberDropController::ChainCo(bool justLoaded)
{
    const float time = view->animationTimeFactor;
    bool blocksFell = false, playedNewHigh = false;
    int pass = 0;
    for (; pass < maxPasses; ++pass) {
        std::optional<Merge> merge = round_.FindMerge();
        if (!merge && !(justLoaded && pass == 0)) break;
        if (merge) {
            PlayPull(*merge);
            co_await Seconds{0.19f * time};
            PlayMerge(*merge);
        }
        std::optional<NewHigh> high = round_.CheckForNewHigh();
        playedNewHigh = high && PlayNewHigh(*high);
        if (!high) UpdateHighestMarkings();
        bool hasSmall = round_.HasBlocksBelowMinimum();
        if (hasSmall || (high && high->raisedMinimum)) {
            float extra = hasSmall ? 0.1f : 0;
            co_await Seconds{0.8f + extra};
            view->ShowSweep(round_, round_.RemoveBlocksBelowMinimum(Random::Current()));
            PlayAudio("sweep");
            co_await Seconds{0.1f + extra};
        }
        std::vector<Fall> falls = round_.DropBlocks();
        view->ShowFalls(falls);
        view->UpdateTopWarning(round_);
        blocksFell = !falls.empty();
        float rest = blocksFell ? 0.15f * time : 0.08f;
        co_await Seconds{rest};
    }
    EndChain(pass > 0, blocksFell, playedNewHigh);
}

void NumberDropController::PlayPull(const Merge& merge)
{
    int n = round_.mergeSequenceNumber;
    view->ShowPull(merge);
    PlayAudio("pull", {.pitch = SoundAscender::GetChromaticPitch(n), .volume = float(std::pow(0.99, n))});
}

void NumberDropController::PlayMerge(const Merge& merge)
{
    int n = round_.mergeSequenceNumber;
    round_.Apply(merge);
    view->ShowMerged(merge, round_[merge.centre]);
    PlayAudio("merge",
              {.pitch = SoundAscender::GetChromaticPitch(n - 2), .volume = float(std::pow(0.98, n))});
    Haptic::MediumFeedback();
    SetScore(round_.score);
    Save();
}

// Answers whether there was something to see.
bool NumberDropController::PlayNewHigh(const NewHigh& high)
{
    Haptic::MediumFeedback();
    if (round_.highestBlockPower < tuning_.minPowerToHighlight) return high.raisedMinimum;
    view->At(high.cell).Play(PowerTile::Effect::NewHigh);
    PlayAudio("record", {.delay = 0.2f});
    DoAfterDelay(0.1f, [this] { UpdateHighestMarkings(); });
    return true;
}

void NumberDropController::UpdateHighestMarkings()
{
    if (round_.highestBlockPower >= tuning_.minPowerToHighlight) view->MarkHighest(round_.highestBlockPower);
}

void NumberDropController::EndChain(bool hasMerged, bool blocksFell, bool playedNewHigh)
{
    if (!hasMerged) PlayAudio("land");
    if (blocksFell) PlayAudio("land", {.pitch = softLandingSoundPitch, .volume = softLandingSoundVol});
    if (pellamHaptics && (!hasMerged || blocksFell)) Haptic::LightFeedback();
    if (round_.EndChain()) {
        SetScore(round_.score);
        DoAfterDelay(playedNewHigh ? 0.5f : 0.08f,
                     [this, playedNewHigh, merges = round_.mergeSequenceNumber] {
                         comboText->Text().SetText(Format("x{0}!", merges));
                         comboText->PopUp(Palette::plum);
                         comboText->FadeOut(comboSeconds);
                         PlayAudio("combo", {.delay = playedNewHigh ? 0.17f : 0.1f});
                     });
    }
    StartNewDrop();
}

// --- undo -------------------------------------------------------------------------------------------

void NumberDropController::NoteState()
{
    if (std::ssize(undoHistory_) >= maxUndoHistory) undoHistory_.pop_front();
    undoHistory_.push_back(round_);
    UpdateUndoButton();
}

void NumberDropController::OnUndoButtonTapped()
{
    if (round_.state != Phase::Dropping || !canTap() || awaitingResume_ || undoHistory_.size() < 2 ||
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
    EndRound();
    undoHistory_.pop_back();
    round_ = undoHistory_.back();
    ShowRound();
    DoResume();
    PlayAudio("undo");
    timeSinceDropStart_.Reset();
    Block(afterUndo);
    DoAfterDelay(0.1f, [this] { Unblock(afterUndo); });
}

void NumberDropController::UpdateUndoButton()
{
    undoButton->SetNumber(numUndosRemaining_);
    undoButton->SetInactive(undoHistory_.size() < 2);
}

std::string NumberDropController::DescribeState()
{
    auto label = [](int power) { return power ? PowerTile::Label(power) : "none"; };
    return Format("score {0}, drop {1}, free undos {2}, in flight {3}, next {4}\n{5}", round_.score,
                  round_.round, numUndosRemaining_, label(round_.inFlight), label(round_.preview.at(0)),
                  round_.ToString());
}

}  // namespace lumidor::number_drop
