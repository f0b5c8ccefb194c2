// The two power-ups: undo takes back a drop, and sweep clears away the small fruits.
#include "foundation/log/timed_log.h"
#include "framework/haptic.h"
#include "framework/tween/tween.h"
#include "games/arcade/fruit_merge/controller.h"

namespace lumidor::fruit_merge {
namespace {

// The 21st drop pushes out the oldest entry.
constexpr std::size_t longestHistory = 20;
constexpr int maxSweepsPerGame = 99999;
const ConfusedInput tellEveryTime{.limitForSecondCase = 999999, .limitForSecondCasePerGame = 999999};
// The sweep time is the whole beat for one fruit, with the shrinking included.
constexpr float undoDuration = 0.15f, sweepFruitsDelayPerFruit = 0.3f;

}  // namespace

// Has to run before the click handlers and SuggestSweep, which use these toasts without a null
// check.
void WatermelonGame::CreateToasts()
{
    undoNotPossibleToast_ = CreateSmartToast("undoNotPossible", "No undo is possible right now!", 5);
    sweepNotPossibleToast_ = CreateSmartToast(
        "sweepNotPossible", "You've used the maximum number of sweeps you can do this game!", 5);
    sweepSuggestToast_ = CreateSmartToast(
        "sweepSuggest",
        "If you're stuck, try using the **SWEEP** button to clear away all the small fruits from the board!",
        9, {.extendHeight = 20});
    sweepSuggestToast_->PointAt(sweepButton.get(), PointDir::UpLeft);
    noPointSweepingToast_ = &CreateToast(
        "noPointSweeping",
        "Use the sweep button to sweep away all the small fruits from the board when it's getting fuller!", 9,
        {.extendHeight = 20});
}

// Call it after each change to the history or to the counts of undos and sweeps, since the buttons
// show copies of them.
void WatermelonGame::UpdateButtons()
{
    undoButton->object.SetActive(pile->settings.showUndoButton);
    undoButton->SetNumber(extra_.numUndosRemaining);
    undoButton->SetInactive(fullHistory_.empty());
    sweepButton->SetNumber(persistentInfo_.numSweepsRemaining);
    sweepButton->SetInactive(!CanSweep());
}

// --- undo -------------------------------------------------------------------------------------------

void WatermelonGame::AddToHistory(float dropX)
{
    // Captures the position as it is now, so it belongs before Dropper::DropFruit, which replaces
    // the waiting fruit with the next preview.
    fullHistory_.push_back({SerializeStateCore(dropper->Capture()), dropX});
    if (fullHistory_.size() > longestHistory) fullHistory_.pop_front();
    UpdateButtons();
}

void WatermelonGame::OnUndoButtonClick()
{
    PrefixedLog log("OnUndoButtonClick()");
    if (IsHeldByApp()) return;  // also in the moment between a video and its reward
    if (doingUndo_) return log.Error("Doing undo already, so not doing undo!?!? (shouldn't be possible?)");
    if (sweeping_) return log.Warning("Doing sweep already, so not doing undo!");
    if (!CanTakeInput()) return;
    if (fullHistory_.empty()) {
        log.Warning("no history, so returning.");
        return undoNotPossibleToast_->OnConfusedInputEvent(tellEveryTime);
    }
    // Set before the request goes out, because both DoUndo and onClose clear it; set afterwards,
    // it would stay true if either had run at once.
    doingUndo_ = true;
    undoNotPossibleToast_->OnCorrectEvent();
    OnPowerUpButtonClick({.button = undoButton,
                          .reason = RewardedAdReason::Undo,
                          .givePowerUp = [this](auto consume) { DoUndo(consume); },
                          .freeUses = &extra_.numUndosRemaining,
                          .onClose = [this] { doingUndo_ = false; },
                          .onShowPopup = [this] { HideBannerAd(); }});
}

void WatermelonGame::DoUndo(const PowerUpUse::Consume& onDidUndo)
{
    doingUndo_ = false;  // nothing can come between here and the end
    // Time may have passed since the click, so the history is tested again; on this way out
    // onDidUndo isn't called.
    if (fullHistory_.empty() || gameWon()) return;
    Position before = DeserializeStateCore(fullHistory_.back().state);
    fullHistory_.pop_back();
    // Forgets the older positions too, so the next undo needs a new drop first.
    if (pile->settings.limitUndosToOne) fullHistory_.clear();

    // Read before Restore, which destroys the waiting fruit and refills the pile. If the dropped
    // fruit hasn't hit anything yet, the flight starts from the waiting fruit's place.
    Vec2 landed = pile->lastDropFruitCollisionPoint.value_or(dropper->CurrentPos());
    dropper->Restore(before);
    pile->HoldIfAsleep();
    dropper->FlyBack(landed, undoDuration);
    SetScore(pile->score);
    numWatermelonsCreated_ = 0;
    // Input and physics stay off for the 0.15 seconds that FlyBack takes, so nothing can be
    // dropped or swept while the fruit is on its way.
    physicsDisabled_ = true;
    Block(Undoing);
    DoAfterDelay(undoDuration, [this] {
        physicsDisabled_ = false;
        Unblock(Undoing);
    });

    ++extra_.numUndos;
    onDidUndo();
    PlayAudio("undo");
    UpdateButtons();
}

// --- sweep ------------------------------------------------------------------------------------------

bool WatermelonGame::CanSweep() const
{
    return extra_.numSweeps < maxSweepsPerGame;
}

bool WatermelonGame::IsSweepPointless() const
{
    int small = pile->CountSmall(), all = int(pile->allBalls.size());
    bool hasHuge = std::ranges::any_of(pile->allBalls, [](auto& fruit) { return fruit->index >= 8; });
    // With 2 small fruits among 3 a sweep is refused, among 4 it is allowed. A single small fruit
    // among 5 counts only if one of index 8 or more lies there too; among 6 it is enough by
    // itself.
    return small == 0 || all <= 3 || (small == 1 && all <= 5 && !hasHuge);
}

// Unlike a drop it may come while a fruit is still falling.
void WatermelonGame::OnSweepSmallFruitsClick()
{
    PrefixedLog log("OnSweepSmallFruitsClick()");
    if (IsHeldByApp()) return;
    if (sweeping_) return log.Warning("Not doing anything, as already sweeping!");
    if (doingUndo_) return log.Error("Not doing anything, as already sweeping!?!? (shouldn't be possible?)");
    // CanTakeInput would also refuse while justDropped_ is set, so only this part of it is tested.
    if (physicsDisabled_) return;
    // Comes before the power-up request, so that no use is spent on a sweep that would hardly
    // help.
    if (IsSweepPointless()) {
        noPointSweepingToast_->Show();
        return;
    }
    if (!CanSweep()) return sweepNotPossibleToast_->OnConfusedInputEvent(tellEveryTime);
    sweepNotPossibleToast_->OnCorrectEvent();
    Save();
    awaitingBuyTokens_ = true;
    // Two ways lead on from here: SweepSmallFruits begins at once, while StartRewardedSweep plays
    // a sound first and begins after a pause.
    OnPowerUpButtonClick({.button = sweepButton,
                          .reason = RewardedAdReason::RemoveObjects,
                          .givePowerUp = [this](auto consume) { SweepSmallFruits(consume); },
                          .freeUses = &persistentInfo_.numSweepsRemaining,
                          .onClose = [this] { awaitingBuyTokens_ = false; },
                          .callbackDelayFollowingRV = 0.1f,
                          .givePowerUpWhenGotReward = [this](auto consume) { StartRewardedSweep(consume); },
                          .onShowPopup = [this] { HideBannerAd(); }});
}

void WatermelonGame::StartRewardedSweep(const PowerUpUse::Consume& onDidSweep)
{
    // Set already here, so that neither a second sweep nor an undo can slip into the 0.9 seconds
    // before the first fruit goes. SweepSmallFruits sets it again, which changes nothing.
    SetSweeping(true);
    Save();
    PlayAudio("whoosh", {}, 0.15f);
    // The callback is captured by value, as the reference may no longer be valid when the delay
    // ends.
    DoAfterDelay(0.9f, [this, onDidSweep] { SweepSmallFruits(onDidSweep); });
}

// The sweep is counted and consumed before the routine starts, however many fruits it then finds.
void WatermelonGame::SweepSmallFruits(const PowerUpUse::Consume& onDidSweep)
{
    SetSweeping(true);
    ++extra_.numSweeps;
    onDidSweep();
    UpdateButtons();
    StartRoutine(SweepSmallFruitsCo());
}

// Asks the pile anew for its smallest fruit on each pass, because fruits can merge during the
// waits. It ends when no small one is left, including those that came up meanwhile.
Routine WatermelonGame::SweepSmallFruitsCo()
{
    PrefixedLog log("SweepSmallFruitsCo");
    log.Info("doing sweep....");
    bool skipped = false;
    while (pile->CountSmall() > 0) {
        Ref<Fruit> fruit = pile->Smallest();
        // Fruits are pooled, so after the wait the same object may be another fruit with deleted
        // false again; only the id tells them apart.
        int prevBallId = fruit->ballId;
        // After a skip the pop has already sounded, so the next fruit goes without another pop or
        // wait.
        if (!skipped) {
            PlayAudio("pop");
            co_await Seconds(0.03);
        }
        skipped = fruit->deleted || fruit->ballId != prevBallId;  // it has merged meanwhile
        if (skipped)
            log.Warning(Format("fruit deleted already! (this is ok - can happen) (prevBallId:{0}, f:{1})",
                               prevBallId, *fruit));
        else
            co_await SweepAwayCo(fruit);
    }
    if (pile->allBalls.empty()) log.Warning("no fruits left!?");
    // Fruit::Step kept these clocks running during the sweep; cleared, they carry none of that
    // time over.
    for (auto& fruit : pile->allBalls) fruit->timeOutOfBounds.reset();
    SetSweeping(false);
    Save();
}

Routine WatermelonGame::SweepAwayCo(Ref<Fruit> fruit)
{
    constexpr float shrinkTime = 0.1f, goneAfter = 0.11f;
    pile->DoDeleteEffect(*fruit);
    // Ends a growth or fade still under way, which would otherwise work against the shrinking.
    fruit->StopTweens();
    GameTween::Scale(fruit->picture, 0.f, shrinkTime);
    // The body leaves the simulation at once, so neighbours can move into the gap while the
    // picture still shrinks.
    fruit->DisablePhysics();
    pile->DidDropOrMerge();
    Haptic::MediumFeedback();
    // Slightly longer than the shrinking, so the fruit is deleted only when its picture is gone.
    // The wait below fills up the beat: 0.11 + 0.19 = 0.3 seconds.
    co_await Seconds(goneAfter);
    pile->DeleteFruit(*fruit);
    co_await Seconds(sweepFruitsDelayPerFruit - goneAfter);
}

void WatermelonGame::SetSweeping(bool sweeping)
{
    // Cleared both at the start and at the end, since the request is settled once a sweep begins.
    awaitingBuyTokens_ = false;
    sweeping_ = sweeping;
    SetCanTapForIndex(Sweeping, !sweeping);
}

// The higher the pile and the more small fruits in it, the sooner a waiting player gets the hint.
void WatermelonGame::SuggestSweep()
{
    // The timer lets the pile be measured at most four times a second.
    if (persistentInfo_.numSweepsRemaining < 1 || stuckCheckTimer_.Ms() < 250) return;
    if (!CanSweep()) return;
    stuckCheckTimer_.Reset();
    float top = pile->Top();
    int small = pile->CountSmall();
    if (top <= 4 || small < 11) return;
    // With top 6 and 15 small fruits this gives 1 - 0.3 - 0.1 = 0.6; from 20 small fruits and a
    // top of 6.5 on it is the full 1.
    sweepSuggestToast_->OnTickForStuckConsideration(1 - 0.06f * std::max(20 - small, 0) -
                                                    0.2f * std::max(6.5f - top, 0.f));
}

}  // namespace lumidor::fruit_merge
