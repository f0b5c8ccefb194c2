/*
 * Runs a freecell round from loading or dealing to its end, along with its score, statistics and
 * saved state. Initialize restores a round or deals a new one, and both ways lead through
 * InitCardsRoutine, which resets the flags, deals the cards and then starts automatic moves or
 * asks whether to resume. The end comes in two steps: CheckIfWon counts the win as soon as the
 * outcome is certain, and CheckIfGameEnded starts the closing animation once the cards are home.
 * The round holds the state that is saved, while the flags for animations and automatic moves
 * belong to the controller.
 */
#include "games/cards/freecell/controller.h"

#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"
#include "framework/haptic.h"
#include "games/cards/freecell/deal.h"
#include "games/cards/freecell/saved_game.h"
#include "games/cards/shared/solitaire/board_statistics.h"
#include "models/debug_options.h"
#include "models/minigame_settings.h"

namespace lumidor::freecell {
namespace {

constexpr int movesOfASeriousTry = 5;  // a game that is given up after more makes the next deals easier
constexpr float delayOfFirstAutoMove = 0.6f;
constexpr int stuckCheckMs = 250;

}  // namespace

void FreecellController::Initialize()
{
    PrefixedLogWithTimer log("FreecellController.Start()");
    LevelControllerExt::Initialize();
    InitAbValues();
    // The rules must be in place before LoadState, which reads the saved text with them, and the
    // piles are built from the round only after that.
    round_ = Round(Rules::For(difficultySetting));
    bool wasRestored = LoadState();
    log.CheckElapsedTime("10. loaded state done");
    SetupPiles();
    log.CheckElapsedTime("20. SetupPiles done.");
    hints_.emplace(*this, int(round_.FreePiles().size()));
    hints_->undoToast.PointAt(undoButton.get());
    // Undo and automatic moves would change the same round, so the button rests while the latter
    // run.
    undoButton->restsWhile = [this] { return isDoingAutoMoves; };
    RegisterDebugOptions();
    ActivateRestartButton();
    if (!wasRestored) return DealNewGame();
    StartRoutine(InitCardsRoutine(true));
}

void FreecellController::InitAbValues()
{
    auto& options = MinigameSettings::Instance();
    // The overrides come after the settings are set up, so that the chosen options have the last
    // word.
    InitAbSettings(experiments);
    abSettings()->OverrideValue(CardsLook, options.AbSettingValForCardsLook());
    abSettings()->OverrideValue(EnableXHard, options.FreecellEnableXHardAbValue());
}

void FreecellController::SetupPiles()
{
    CardBaseProperties::useModernLook = MinigameSettings::Instance().FreecellUseModernLook;
    UseTable(BuildTable(*layoutParent, round_.rules));
    if (round_.rules.addOneLockedFreePile)
        cellLock_ =
            View()[round_.FreePiles().back().id].object.With<CellLock>([this] { OnUnlockButtonTapped(); });
}

void FreecellController::RegisterDebugOptions()
{
    DebugOptions::CreateCategory("Settings").Add(unlimitedUndos, stillAutoFinishWhenNotAutoMoving);
    DebugOptions::CreateCategory("Debug").Add(chooser.forceLoadExtraEasy, chooser.forceLoadExtraHard,
                                              chooser.levelNToLoad);
    BaseStatistics::AddDebugOptionsCategory().Add(statistics);
}

bool FreecellController::LoadState()
{
    auto write = [this] {
        // Called for its side effect: it adds the time since the last reading to the round, so
        // that the saved text has it.
        PlayingTimeMs();
        return SerializeState(round_);
    };
    return KeepSaved({
        .key = Format("freecell_{0}", difficultySetting),
        .write = write,
        .read = [this](auto& text) { round_ = DeserializeState(text, round_.rules); },
        .extra = &statistics,
    });
}

void FreecellController::Restart()
{
    // Giving up a round counts as a loss. Once isEnding is set, CheckIfWon has already counted the
    // win, and a second result would be wrong.
    if (!isEnding) {
        auto& history = chooser.history;
        // Five moves leave the history alone, the sixth makes the round count.
        if (round_.numMoves > movesOfASeriousTry)
            history.UpdateLevelsSinceSuccess(history.LevelsSinceSuccess() + 1);
        UpdateStats(false);
    }
    DealNewGame();
}

void FreecellController::DealNewGame()
{
    auto choice =
        chooser.LoadRandomLevel({difficultySetting, abSettings()->Values(), statistics.totalSuccesses});
    // Without a choice a shuffled deck is dealt, and the level fields keep the values of a new
    // Round. The rules are carried over from the old one.
    round_ = Round(round_.rules, choice ? NumberedDeal(choice->level.index) : Shuffled(NewDeck(true)));
    if (choice) {
        round_.loadedLevel = choice->level.index;
        round_.loadedLevelWasFullyRandom = choice->wasFullyRandom;
    }
    StartRoutine(InitCardsRoutine(false));
}

Routine FreecellController::InitCardsRoutine(bool wasRestored)
{
    isDoingAutoMoves = playedEndSoundAndEffectAlready = isShowingEnd_ = false;
    // Taps on undo that were still waiting belong to the former round.
    undosQueued_ = 0;
    if (auto level = chooser.Find(round_.loadedLevel))
        Log::Debug([&] { return "Playing deal " + level->ToString(); });
    puzzleTimer.Reset();
    if (cellLock_) cellLock_->SetLockedRequiringRV(!round_.haveUnlockedExtraFreePile);
    // The button is brought up to date while the cards are being dealt; what follows the co_await
    // needs them on the table.
    RoutineHandle dealing = StartRoutine(DealCo());
    UpdateUndoButton();
    co_await dealing;
    hints_->undoToast.OnLevelStartForStuckConsideration();
    CheckIfWon();
    // A restored round with moves waits for the player's answer, and OnResumeYes then starts the
    // automatic moves. A fresh or untouched one starts them here.
    if (wasRestored && round_.numMoves > 0 && !isEnding)
        co_await AskToResumeCo();
    else
        co_await CheckAutoMovesRoutine(delayOfFirstAutoMove);
}

void FreecellController::OnResumeYes()
{
    TableController::OnResumeYes();
    StartRoutine(CheckAutoMovesRoutine(delayOfFirstAutoMove));
}

void FreecellController::OnFrame()
{
    TableController::OnFrame();
    // The hints don't exist before Initialize has made them. The timer limits the check to once in
    // 250 ms, and isn't reset while tapping is barred, so the check comes soon after.
    if (!hints_ || !canTap() || stuckCheckTimer.Ms() < stuckCheckMs) return;
    stuckCheckTimer.Reset();
    hints_->undoToast.OnTickForStuckConsideration(round_.Stuckness());
}

void FreecellController::ShowRound()
{
    View().Show(round_.table);
    UpdateUndoButton();
}

void FreecellController::UpdateUndoButton()
{
    undoButton->SetInactive(isEnding || round_.lastMoves.empty());
    if (unlimitedUndos)
        undoButton->SetNoNumberAsAlwaysCanDoForFree();
    else
        undoButton->SetNumber(numUndosRemaining);
}

// Undone moves count too, so no points come from going back and forth.
void FreecellController::ScoreMove(PileId from, PileId to)
{
    // The difference of the two bools is 1 for a card going home, -1 for one coming back and 0
    // otherwise. With 10 points, a move home gives 10 and its undo, called with the piles swapped,
    // takes 10.
    AddToScore(reachTargetPile * (to.IsTargetPile() - from.IsTargetPile()));
}

void FreecellController::AddToScore(int value)
{
    if (value == 0) return;
    // The score stops at 0: 5 points less 10 leave 0, not -5.
    score = std::max(0, score + value);
    gameView()->UpdateScoreSingle(score);
}

// Also brings the round's own count up to date.
std::int64_t FreecellController::PlayingTimeMs()
{
    // Reading resets the timer, so two calls in a row don't count the same time twice.
    return round_.timeSoFarOnThisPuzzleMs += puzzleTimer.GetMsAndReset();
}

void FreecellController::FillTrackingInf(Json& inf)
{
    // The id packs three facts into one number: level 123 without the size limit and fully random
    // becomes 123 + 10000 + 100000 = 110123. The range check keeps a level from running into the
    // digits of the flags.
    constexpr int withoutSizeLimit = 10000, fullyRandom = 100000;
    Enforce::InRange(round_.loadedLevel, -1, withoutSizeLimit - 1);
    inf.Set("deck_id", round_.loadedLevel + (round_.rules.applyDragPileSizeLimit ? 0 : withoutSizeLimit) +
                           (round_.loadedLevelWasFullyRandom ? fullyRandom : 0));
    TrackEffort(inf, round_.numMoves, round_.numUndos, PlayingTimeMs(), round_.haveUnlockedExtraFreePile);
}

void FreecellController::OnUnlockButtonTapped()
{
    constexpr float hapticDelay = 0.35f;
    if (!canTap() || IsDragging() || round_.haveUnlockedExtraFreePile) return;
    auto give = [this](auto onGaveUnlock) {
        // The flag in the round makes the unlock part of the saved state and bars a second one.
        // The callback comes last, when the cell is already open.
        round_.haveUnlockedExtraFreePile = true;
        cellLock_->PlayUnlock();
        PlayAudio(unlockSound);
        hints_->unlockedFreePileToast.Show();
        DoAfterDelay(hapticDelay, Haptic::HeavyFeedback);
        onGaveUnlock();
    };
    OnPowerUpButtonClick({.button = cellLock_->unlockPowerButton,
                          .reason = RewardedAdReason::UnlockBonusCell,
                          .givePowerUp = give});
}

// --- the end ----------------------------------------------------------------------------------------

// Whether the cards that are left go home without the player.
bool FreecellController::IsWon() const
{
    // Otherwise taking back a move could at once count as a win, although the player wants to go
    // on from there.
    if (round_.wasJustUndone) return false;
    if (MinigameSettings::Instance().FreecellAutoMove) return round_.AutoMovesFinish();
    return stillAutoFinishWhenNotAutoMoving ? round_.ColumnsAreInOrder() : round_.table.AllAreHome();
}

// The win counts before the last cards are on their way: the game may be left meanwhile.
void FreecellController::CheckIfWon()
{
    // isEnding makes sure that a round is counted once, however often this is called.
    if (isEnding || !IsWon()) return;
    isEnding = true;
    Block(Ending);
    UpdateUndoButton();
    chooser.history.UpdateLevelsSinceSuccess(0);
    NoteWin();
    UpdateStats(true);
}

void FreecellController::CheckIfGameEnded()
{
    // Separate from isEnding, which may be set while cards are still on the columns. This flag
    // keeps the animation from starting twice.
    if (isShowingEnd_ || !round_.table.AllAreHome()) return;
    isShowingEnd_ = true;
    StartRoutine(EndAnimationRoutine());
}

Routine FreecellController::EndAnimationRoutine()
{
    constexpr float savedByAutoFinish = 0.5f;
    // If the celebration ran before an automatic finish, the player has waited already: a delay of
    // 2 seconds becomes 1.5.
    float delay = winAnimationDelay - (playedEndSoundAndEffectAlready ? savedByAutoFinish : 0);
    if (!playedEndSoundAndEffectAlready) Celebrate();
    co_await FinishCo(delay);
}

void FreecellController::Celebrate()
{
    playedEndSoundAndEffectAlready = true;
    ShowWinEffect();
    Haptic::HeavyFeedback();
}

void FreecellController::UpdateStats(bool succeeded)
{
    statistics.AddResult(succeeded);
    ReportStatistics(BoardStatistics(statistics));
}

}  // namespace lumidor::freecell
