// The four powers: which buttons the player has, their free uses, and what they do.
#include "games/blocks/block_burst/controller.h"
#include "games/blocks/block_burst/sounds.h"

namespace lumidor::block_burst {
namespace {

// Canvas pixels.
constexpr float powerButtonLayout2ButtonXPos = 150;          // of the outer buttons when there are two
constexpr float powerButtonLayout2ButtonXPosOriginal = 256;  // and when there are three
constexpr float powerButtonLayoutUIYposOriginal = -706;      // below the hand
constexpr float powerButtonLayoutUIYpos = 690;               // on top
constexpr float tableAboveButtons = 246, tableOtherwise = 70;

constexpr float autoMoveAnimationDuration = 0.45f;
// Seconds between two moves of a hint. The extras add up, so a move that raises the combo and
// empties the board waits 0.25 + 0.6 + 0.75 = 1.6.
constexpr float autoMoveBasicDelay = 0.25f, autoMoveComboExtraDelay = 0.6f, autoMoveEmptyExtraDelay = 0.75f;
constexpr float secondsBetweenHammerReminders = 6;

}  // namespace

// --- the buttons --------------------------------------------------------------------------------------

void BlockBurstController::ActivateUndoButton()
{
    // The button gets a pointer to the count and callbacks into this controller, so the controller
    // must outlive its use and stay in place.
    undoButtonCtrl->Initialize(*this, {.featureType = RewardedAdReason::Undo,
                                       .freeUsesRemaining = &freeUndoCount_,
                                       .canTap = [this] { return CanPerformUndo(); },
                                       .featureHandler = [this] { return HandleUndoRequested(); },
                                       .isActiveCheck = [this] { return model_->IsUndoActive(); }});
    undoForHintToast_.PointAt(undoButtonCtrl.get());
}

void BlockBurstController::ActivateRefreshButton()
{
    refreshBlocksButtonCtrl->Initialize(*this,
                                        {.featureType = RewardedAdReason::Shuffle,
                                         .freeUsesRemaining = &freeRefreshCount_,
                                         .canTap = [this] { return CanUsePower(); },
                                         .featureHandler = [this] { return HandleRefreshRequested(); }});
}

void BlockBurstController::ActivateHammerButton()
{
    hammerButtonCtrl->Initialize(*this, {.featureType = RewardedAdReason::RemoveObjects,
                                         .freeUsesRemaining = &freeHammerCount_,
                                         .canTap = [this] { return CanPerformHammering(); },
                                         .featureHandler = [this] { return HandleHammeringRequested(); }});
}

void BlockBurstController::ActivateHintButton()
{
    // The check before the charge leaves its move in currentHintData_, where the handler picks it
    // up.
    hintButtonCtrl->Initialize(*this, {.featureType = RewardedAdReason::Hint,
                                       .freeUsesRemaining = &freeHintCount_,
                                       .canTap = [this] { return CanUsePower(); },
                                       .checkBeforeCharge = [this] { return CheckForHintBeforeCharge(); },
                                       .featureHandler = [this] { return HandleHintRequested(); }});
}

void BlockBurstController::UpdatePowerButtonsLayout()
{
    auto undo = undoButtonCtrl, hammer = hammerButtonCtrl, refresh = refreshBlocksButtonCtrl,
         hint = hintButtonCtrl;
    using enum PowerButtonsAvailable;
    const std::map<PowerButtonsAvailable, std::vector<Ref<FeatureButtonController>>> rows{
        {None, {}},
        {UndoHammer, {undo, hammer}},
        {UndoRefresh, {undo, refresh}},
        {UndoHint, {undo, hint}},
        {UndoHammerRefresh, {undo, hammer, refresh}},
        {UndoHammerHint, {undo, hammer, hint}},
        {UndoRefreshHint, {undo, refresh, hint}},
    };
    // Throws for a value that has no row, so a new choice of buttons needs an entry above. None
    // has an empty row, and the loop below does nothing.
    auto& row = rows.at(variants_.PowerButtons());
    bool isOnTop = variants_.PowerButtonLayoutAB() == PowerButtonsLayout::OnTop;
    float outermost = row.size() == 2 ? powerButtonLayout2ButtonXPos : powerButtonLayout2ButtonXPosOriginal;
    float y = isOnTop ? powerButtonLayoutUIYpos : powerButtonLayoutUIYposOriginal;
    for (int i = 0, last = int(row.size()) - 1; i <= last; ++i) {
        // Spreads the row evenly about the middle: two buttons stand at -150 and 150, three at
        // -256, 0 and 256. A row needs at least two, because last is the divisor.
        row[i]->object.SetAt({Lerp(-outermost, outermost, float(i) / float(last)), y});
        row[i]->object.SetActive(true);
    }
}

// The canvas follows the camera, so it is the table that moves.
void BlockBurstController::AdjustCamera()
{
    bool hasButtonsBelow = variants_.PowerButtons() != PowerButtonsAvailable::None &&
                           variants_.PowerButtonLayoutAB() != PowerButtonsLayout::OnTop;
    // The table sits higher, at 246 instead of 70, to leave room for buttons below the hand.
    table->object.SetAt({0, hasButtonsBelow ? tableAboveButtons : tableOtherwise});
}

void BlockBurstController::GiveFreeSamples(bool takesOthersAway)
{
    for (auto [button, isUsed] : {std::pair{refreshBlocksButtonCtrl, persistentData_.usedFreeSampleRefresh},
                                  {hammerButtonCtrl, persistentData_.usedFreeSampleHammer},
                                  {hintButtonCtrl, persistentData_.usedFreeSampleHint}})
        if (!isUsed || takesOthersAway) button->SetFreeUsesRemaining(isUsed ? 0 : 1);
}

void BlockBurstController::GiveFreeUsesOfNewGame()
{
    auto give = [](FeatureButtonController& button) {
        // Only tops up an empty button: 0 becomes 1, but 3 stays 3.
        if (button.FreeUsesRemaining() == 0) button.SetFreeUsesRemaining(1, true);
    };
    give(*undoButtonCtrl);
    if (variants_.GiveFreeHintOnRestart()) give(*hintButtonCtrl);
}

// What was paid for before the app was left.
void BlockBurstController::ResumePowers()
{
    // Calls the handler directly, past the button, so that no new charge is made.
    if (isInHammerMode_) HandleHammeringRequested();
    // The flag is cleared before the search. If no move is found, HandleHintRequested returns
    // false and the flag stays off; otherwise HintCo sets it again.
    if (!std::exchange(isPerformingHint_, false)) return;
    currentHintData_ = model_->GetHintPlay();
    HandleHintRequested();
}

// --- undo and refresh ---------------------------------------------------------------------------------

bool BlockBurstController::HandleUndoRequested()
{
    // Asks again, although the button's canTap did, because the model may have changed by the time
    // the handler runs.
    if (!model_->IsUndoActive()) return false;
    PlayAudio(undoButtonAudioClip);
    model_->PerformUndo();
    return true;
}

bool BlockBurstController::HandleRefreshRequested()
{
    PlayAudio(refreshButtonAudioClip);
    // Set by every refresh, free or not, so the sample is offered only until the power is first
    // used.
    persistentData_.usedFreeSampleRefresh = true;
    model_->Refresh();
    return true;
}

// --- the hammer ---------------------------------------------------------------------------------------

void BlockBurstController::SelectHammer()
{
    // Needs variants_, so OnStart calls it after DoAbSettingsInit.
    if (variants_.HammerModeAB() == HammerMode::color)
        hammerToast_ = CreateSmartToast("hammer", "**Tap** a square to remove all with the same color", 5);
    else
        hammerToast_ = CreateSmartToast("hammer", "**Tap** a square to remove it", 4);
}

bool BlockBurstController::HandleHammeringRequested()
{
    PlayAudio(hammerButtonAudioClip);
    persistentData_.usedFreeSampleHammer = true;
    // Must be set before CheckForHammerToast, whose routine runs only as long as the flag is on.
    // ResumePowers comes here as well, so all of the armed state is set up again, even if the flag
    // was loaded as true.
    isInHammerMode_ = true;
    hammerView->Show(variants_.HammerModeAB());
    table->gridController.SetHammerMode(true);
    CheckForHammerToast();
    return true;
}

void BlockBurstController::CheckForHammerToast()
{
    // Stopping the routine skips its closing OnCorrectEvent, so that is made up for here.
    if (checkForHammerToastRoutine_.IsRunning()) hammerToast_->OnCorrectEvent();
    checkForHammerToastRoutine_.Stop();
    checkForHammerToastRoutine_ = StartRoutine(CheckForHammerToastCo());
}

void BlockBurstController::DisarmHammer()
{
    // The reminder routine isn't stopped. It sees the flag when it next wakes, at most about 6
    // seconds later, and then ends by itself.
    isInHammerMode_ = false;
    hammerView->Hide();
    table->gridController.SetHammerMode(false);
}

bool BlockBurstController::OnBackKey()
{
    // Without an armed hammer the key is left unused.
    if (!isInHammerMode_) return false;
    DisarmHammer();
    hammerButtonCtrl->SetFreeUsesRemaining(1, true);  // it has been paid for
    Save();
    return true;
}

Routine BlockBurstController::CheckForHammerToastCo()
{
    // Waits before the first reminder too, so a player who taps within 6 seconds sees none.
    co_await Seconds(secondsBetweenHammerReminders);
    while (isInHammerMode_) {
        hammerToast_->OnConfusedInputEvent();
        co_await Seconds(secondsBetweenHammerReminders);
    }
    hammerToast_->OnCorrectEvent();
}

// --- the hint -----------------------------------------------------------------------------------------

bool BlockBurstController::CheckForHintBeforeCharge()
{
    // Searches before anything is charged, so a hint that can't be given costs nothing.
    currentHintData_ = model_->GetHintPlay();
    if (currentHintData_) return true;
    (model_->WouldUndoHelpHint() ? undoForHintToast_ : noHintToast_).JustShowToast();
    return false;
}

bool BlockBurstController::HandleHintRequested()
{
    if (!currentHintData_) return false;
    auto [slot, position] = *currentHintData_;
    auto& block = model_->currentBlockOptions[slot];
    // The move was found earlier, so it is checked against the present hand and board before it is
    // played. A slot that is now empty or a place now taken ends in a log entry and false.
    if (!block || !model_->grid.CanDropAt(position, *block)) {
        Log::Error(Format("Could not play block {0} from hand pos {1} at {2}", block ? block->Id : -1, slot,
                          position));
        return false;
    }
    persistentData_.usedFreeSampleHint = true;
    StartRoutine(HintCo());
    return true;
}

Routine BlockBurstController::HintCo()
{
    Block(hintRunning);
    // On from the first flight, so a save made meanwhile lets ResumePowers go on with the hint.
    isPerformingHint_ = true;
    while (isPerformingHint_) {
        // A copy, because currentHintData_ is replaced before the loop comes round.
        HintData hint = *currentHintData_;
        // Read before the drop, which may change both.
        bool wasComboActive = model_->IsComboActive;
        int comboBefore = model_->CurrentComboLevel;
        table->FlyBlock(hint.handIndex, hint.gridPosition, autoMoveAnimationDuration);
        co_await Seconds(autoMoveAnimationDuration);
        // While the app holds the game, the drop waits, even if the flight time is over.
        co_await Until([this] { return !IsHeldByApp(); });
        model_->TryDrop(hint.handIndex, hint.gridPosition);

        // Goes on until the hand is used up. With a hand of three, the drops leave 2 and then 1,
        // and the third brings a new full hand, which ends the loop. Without the variant only one
        // block is played.
        bool hasBlockForHint = variants_.UseAllBlockOnHint() && model_->NumBlocksInHand() < handSize;
        currentHintData_ = hasBlockForHint ? model_->GetHintPlay() : std::nullopt;
        isPerformingHint_ = currentHintData_.has_value();
        // Saves after the flag is updated, so the state tells whether more moves are to come.
        Save();
        float delay = autoMoveBasicDelay;
        if (wasComboActive && model_->CurrentComboLevel > comboBefore) delay += autoMoveComboExtraDelay;
        if (model_->grid.IsEmpty()) delay += autoMoveEmptyExtraDelay;
        // No wait after the last move, so input comes back at once.
        if (isPerformingHint_) co_await Seconds(delay);
    }
    Unblock(hintRunning);
}

}  // namespace lumidor::block_burst
