// The two power-ups: undo takes back a drop, and sweep clears away the small fruits.
#include "framework/haptic.h"
#include "framework/tween/tween.h"
#include "games/arcade/fruit_merge/controller.h"

namespace lumidor::fruit_merge {
namespace {

constexpr std::size_t longestHistory = 20;
constexpr int maxSweepsPerGame = 99999;
const ConfusedInput tellEveryTime{.limitForSecondCase = 999999, .limitForSecondCasePerGame = 999999};
constexpr float undoDuration = 0.15f, sweepFruitsDelayPerFruit = 0.3f;

}  // namespace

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

void WatermelonGame::UpdateButtons()
{
    undoButton->SetNumber(extra_.numUndosRemaining);
    undoButton->SetInactive(fullHistory_.empty());
    sweepButton->SetNumber(persistentInfo_.numSweepsRemaining);
    sweepButton->SetInactive(extra_.numSweeps >= maxSweepsPerGame);
}

// --- undo -------------------------------------------------------------------------------------------

void WatermelonGame::AddToHistory(float dropX)
{
    fullHistory_.push_back({SerializeStateCore(dropper->Capture()), dropX});
    if (fullHistory_.size() > longestHistory) fullHistory_.pop_front();
    UpdateButtons();
}

void WatermelonGame::OnUndoButtonClick()
{
    if (!CanTakeInput()) return;
    if (fullHistory_.empty()) return undoNotPossibleToast_->OnConfusedInputEvent(tellEveryTime);
    undoNotPossibleToast_->OnCorrectEvent();
    OnPowerUpButtonClick({.button = undoButton,
                          .reason = RewardedAdReason::Undo,
                          .givePowerUp = [this](auto consume) { DoUndo(consume); },
                          .freeUses = &extra_.numUndosRemaining});
}

void WatermelonGame::DoUndo(const PowerUpUse::Consume& onDidUndo)
{
    if (fullHistory_.empty() || gameIsFinished_) return;
    Position before = DeserializeStateCore(fullHistory_.back().state);
    fullHistory_.pop_back();
    if (pile->settings.limitUndosToOne) fullHistory_.clear();

    Vec2 landed = pile->lastDropFruitCollisionPoint.value_or(dropper->CurrentPos());
    dropper->Restore(before);
    dropper->FlyBack(landed, undoDuration);
    SetScore(pile->score);
    numWatermelonsCreated_ = 0;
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

bool WatermelonGame::IsSweepPointless() const
{
    int small = pile->CountSmall(), all = int(pile->allBalls.size());
    bool hasHuge = std::ranges::any_of(pile->allBalls, [](auto& fruit) { return fruit->index >= 8; });
    return small == 0 || all <= 3 || (small == 1 && all <= 5 && !hasHuge);
}

// Unlike a drop it may come while a fruit is still falling.
void WatermelonGame::OnSweepSmallFruitsClick()
{
    if (sweeping_ || physicsDisabled_ || IsHeldByApp()) return;
    if (IsSweepPointless()) {
        noPointSweepingToast_->Show();
        return;
    }
    if (extra_.numSweeps >= maxSweepsPerGame)
        return sweepNotPossibleToast_->OnConfusedInputEvent(tellEveryTime);
    sweepNotPossibleToast_->OnCorrectEvent();
    Save();
    OnPowerUpButtonClick({.button = sweepButton,
                          .reason = RewardedAdReason::RemoveObjects,
                          .givePowerUp = [this](auto consume) { SweepSmallFruits(consume); },
                          .freeUses = &persistentInfo_.numSweepsRemaining,
                          .callbackDelayFollowingRV = 0.1f,
                          .givePowerUpWhenGotReward = [this](auto consume) { StartRewardedSweep(consume); }});
}

void WatermelonGame::StartRewardedSweep(const PowerUpUse::Consume& onDidSweep)
{
    SetSweeping(true);
    Save();
    PlayAudio("whoosh", {.delay = 0.15f});
    DoAfterDelay(0.9f, [this, onDidSweep] { SweepSmallFruits(onDidSweep); });
}

void WatermelonGame::SweepSmallFruits(const PowerUpUse::Consume& onDidSweep)
{
    SetSweeping(true);
    ++extra_.numSweeps;
    onDidSweep();
    UpdateButtons();
    StartRoutine(SweepSmallFruitsCo());
}

Routine WatermelonGame::SweepSmallFruitsCo()
{
    constexpr float shrinkTime = 0.1f, goneAfter = 0.11f;
    while (pile->CountSmall() > 0) {
        Ref<Fruit> fruit = pile->Smallest();
        PlayAudio("pop");
        co_await Seconds(0.03);
        if (!fruit) continue;  // it has merged meanwhile
        Splash(*effects, fruit->index, fruit->Pos(), fruit->radius);
        GameTween::Scale(fruit->picture, 0.f, shrinkTime);
        fruit->physicsEnabled = false;
        fruit->timeToPhysics.reset();
        pile->DidDropOrMerge();
        Haptic::MediumFeedback();
        co_await Seconds(goneAfter);
        if (fruit) pile->DeleteFruit(*fruit);
        co_await Seconds(sweepFruitsDelayPerFruit - goneAfter);
    }
    for (auto& fruit : pile->allBalls) fruit->timeOutOfBounds.reset();
    SetSweeping(false);
    Save();
    savesAtRest_ = true;
}

void WatermelonGame::SetSweeping(bool sweeping)
{
    sweeping_ = sweeping;
    SetCanTapForIndex(Sweeping, !sweeping);
}

// The higher the pile and the more small fruits in it, the sooner a waiting player gets the hint.
void WatermelonGame::SuggestSweep()
{
    if (persistentInfo_.numSweepsRemaining < 1 || stuckCheckTimer_.Ms() < 250) return;
    if (extra_.numSweeps >= maxSweepsPerGame) return;
    stuckCheckTimer_.Reset();
    float top = pile->Top();
    int small = pile->CountSmall();
    if (top <= 4 || small < 11) return;
    sweepSuggestToast_->OnTickForStuckConsideration(1 - 0.06f * std::max(20 - small, 0) -
                                                    0.2f * std::max(6.5f - top, 0.f));
}

}  // namespace lumidor::fruit_merge
