// Pouring, taking moves back, and unlocking the extra vessel.
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/text_forms.h"
#include "framework/haptic.h"
#include "gameframework/tokens/token_manager.h"
#include "games/sorting/shared/sort_controller.h"
#include "platform/draw/camera.h"

namespace lumidor::sorting {
namespace {

// Seconds from a pour that leaves no useful move to the advice to undo.
constexpr float undoToastDelay = 1;

}  // namespace

bool SortController::AnyBottleBusy() const
{
    return std::ranges::any_of(allBottles, [](auto& vessel) { return vessel->IsBusy(); });
}

// The stricter of the two tests: a vessel that is still appearing or uncovering its contents also
// counts. Hints, undo-all and restarts use this one.
bool SortController::AnyBottleBusyOrStillUnhidingOrInstantiating() const
{
    return AnyBottleBusy() || std::ranges::any_of(allBottles, [](auto& vessel) {
               return vessel->StillUnhiding() || vessel->StillInstantiating();
           });
}

void SortController::HapticOnButton() const
{
    if (behaviour.hapticOnButtons) Haptic::LightFeedback();
}

// --- pouring ------------------------------------------------------------------------------------------

Vessel* SortController::VesselTappedAt(Vec2 screen)
{
    Vec3 world = object.Find<Camera>()->ScreenToWorld(screen);
    // The button on the extra vessel answers its own taps.
    auto& button = unlockPowerButton->button->object;
    // A null result tells TapQueue that the tap is used up, so taps during a block or on the
    // button are dropped, not kept for later.
    if (!TakesInput() || (button.IsActive() && button.WorldRect().Contains(world.xy()))) return nullptr;
    Vessel* vessel = VesselAt(world);
    if (!vessel || !vessel->pile->IsFullyLocked()) return vessel;
    // A tap on a fully locked vessel asks for the unlock, and null keeps that vessel from being
    // selected.
    OnLockedVesselTapped();
    return nullptr;
}

// The path for the player's own pours. TapQueue lowers the source itself when this returns false.
bool SortController::PourAndNote(Vessel& src, Vessel& dst)
{
    if (!MakeMove(src, dst)) return false;
    ++State().numMoves;
    UpdateButtons();
    Save();
    if (IsStuck())
        DoAfterDelay(undoToastDelay, [this] {
            // Checked again after the delay, since by then the player may have undone a move or
            // unlocked space.
            if (TakesInput() && IsStuck()) toasts->undoToast.JustShowToast();
        });
    return true;
}

bool SortController::IsStuck()
{
    return !IsSolved(State().board) && !HasUsefulPour(State().board);
}

bool SortController::MakeMove(Vessel& src, Vessel& dst)
{
    // DoPour carries out the pour and says what moved. A move of 0 units is never recorded, so
    // each entry in the history is one that undo can reverse.
    Move move = src.DoPour(dst);
    if (!Enforce::GreaterThan(move.amount, 0,
                              [&] { return Format("Move nUnitsPoured is <= 0!?: {0}", move); }))
        return false;
    State().moves.push_back(move);
    OnMoveMade();
    return true;
}

// --- undo ---------------------------------------------------------------------------------------------

bool SortController::IsAnythingPreventingNextUndo()
{
    // False here doesn't promise that there is a move to take back; callers must check that
    // themselves, as DoUndoRoutine reads the last move unchecked.
    if (State().moves.empty()) return false;
    Vessel &src = *allBottles[State().moves.back().from], &dst = *allBottles[State().moves.back().to];
    // A queued action was chosen for the position as it stands, so it goes first. The destination
    // must also have received the whole pour before it can give it back.
    return taps->HasQueuedActions() || src.StillInstantiating() || dst.StillInstantiating() ||
           dst.IsReceiving();
}

// Needs at least one move in the history. The block covers only the wait for selected vessels to
// come down; after it, a normal undo runs through without another wait.
Routine SortController::DoUndoRoutine()
{
    Block(UNDO_CANTAP_ID);
    co_await taps->UnselectAnySelectedRoutine();
    Unblock(UNDO_CANTAP_ID);
    Move lastMove = State().moves.back();
    // Compares the board with the last move before touching anything. If they don't fit, undoing
    // would corrupt the piles further, so the level starts over instead.
    if (!CheckCanUndo(State().board, lastMove, State().moves)) {
        Log::Warning("Something wrong with state, so won't undo, rather will restart!!?! - moves:" +
                     AsString2(State().moves));
        co_await DoUndoAllRoutine();
        co_return;
    }
    // lastMove is a copy, so it stays valid when the history drops its last entry.
    allBottles[lastMove.from]->DoUndo(*allBottles[lastMove.to], lastMove);
    State().moves.pop_back();
    ++State().numUndos;
    OnMoveUndone();
    UpdateButtons();
    Save();
}

void SortController::OnUndoAllButtonTapped()
{
    if (!TakesInput() || AnyBottleBusyOrStillUnhidingOrInstantiating()) return;
    if (State().moves.empty()) return Log::Warning("Restart() - Nothing to do here, as moves empty!");
    HapticOnButton();
    StartRoutine(DoUndoAllRoutine());
}

Routine SortController::DoUndoAllRoutine()
{
    Block(UNDO_ALL_CANTAP_ID);
    // Selected and queued vessels are let go first, because the restart deals the board anew.
    co_await taps->UnselectAnySelectedRoutine();
    Restart();
    Save();
    Unblock(UNDO_ALL_CANTAP_ID);
}

void SortController::Restart()
{
    LoadLevel(Load::UndoingAll);
    // Counted after the level has loaded, on the state that is then in use.
    ++State().numUndoAlls;
    PlayAudio(undoSound);
}

// --- unlocking ----------------------------------------------------------------------------------------

void SortController::OnUnlockButtonTapped()
{
    // The vibration is tied to the button: UnlockBottle is also reached by tapping the locked
    // vessel, which gives none.
    if (TakesInput()) HapticOnButton();
    UnlockBottle();
}

void SortController::UnlockBottle()
{
    if (!TakesInput() || !MoreToUnlock() || IsSolved(State().board)) return;
    OnUnlockAsked();
    // The question is skipped where the variant has none, and also when the player has no token
    // and PowerButton reports its tokens popup. Otherwise the text names the price: with a token
    // and a full unlock it reads "Use a token to get an empty bottle".
    bool hasTokens = TokenManager::Instance().TokenCount() >= 1;
    if (!behaviour.showUnlockConfirmation || (!hasTokens && PowerButton::ShowingTokensPopup()))
        return ShowUnlockRV();
    unlockBottleConfirmation->AdjustDescription(Format(
        "{0} to get an {1}", hasTokens ? "Use a token" : "Watch a video",
        behaviour.partialUnlock ? "empty slot" + behaviour.unlockConfirmationTextEnding : "empty bottle"));
    unlockBottleConfirmation->Show();
}

void SortController::OnUnlockConfirmationYes()
{
    ShowUnlockRV();
}

void SortController::OnUnlockConfirmationNo()
{
    unlockBottleConfirmation->Hide();
}

// Unlocks have no stock of free uses.
void SortController::ShowUnlockRV()
{
    OnPowerUpButtonClick({.button = unlockPowerButton,
                          .reason = RewardedAdReason::UnlockBonusCell,
                          .givePowerUp = [this](Charge charge) { GiveUnlock(charge); }});
}

// Runs when the unlock is granted, which can be well after the tap, so it checks again that
// something is still locked. The charge follows the unlock, and a refused unlock costs nothing.
void SortController::GiveUnlock(const Charge& onGaveUnlock)
{
    if (!Enforce::True(MoreToUnlock())) return;
    if (behaviour.hapticOnButtons) Haptic::HeavyFeedback();
    allBottles.back()->UnlockOne(behaviour.partialUnlock);
    // The progress keeps its own count of unlocked segments, which hint reports read; it is taken
    // from the pile so that the two agree.
    State().unlockedLockedBottle = State().board.back().numUnlockedSegments;
    onGaveUnlock();
    UpdateButtons();
}

}  // namespace lumidor::sorting
