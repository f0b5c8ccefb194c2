// A person's turn: rolling, holding and choosing, and the hint for who doesn't know how to go on.
#include "games/party/five_dice/controller.h"
#include "platform/input/touch.h"

namespace lumidor::five_dice {
namespace {

constexpr double idleAfterOneTap = 5, idleWithoutRolls = 15;  // seconds before the hint

}  // namespace

// Opens the turn, at its start and after each roll. Input is unblocked last, when card, dice and
// buttons already show what may be done.
void YazyController::AwaitPerson()
{
    timesTappedPlayWhenCant_ = 0;
    timeSinceTappedSomething_.Reset();
    table_.buttons.Appear();
    ShowChoices();
    Unblock(Busy);
}

void YazyController::ShowChoices(bool isBusy)
{
    table_.card.Show(state_, lastInteractedRow_, isAllFieldsOnDisplayedMode_);
    table_.dice.ShowHolds(state_.holds);
    table_.buttons.UpdateButtons(state_, lastInteractedRow_.has_value(), isBusy);
}

void YazyController::RollDices()
{
    if (canTap() && state_.CanRoll()) RollDicesInternal();
}

void YazyController::RollDicesInternal()
{
    Block(Busy);
    // A box selected for the old dice no longer applies to the new ones.
    lastInteractedRow_.reset();
    table_.card.FreezeTurn(state_);
    // Copied before the state rolls, because the animation needs the holds from before it.
    Holds holds = state_.holds;
    state_.Roll(RandomDice(Random::Current()), isVsComputer);
    // Saved before the animation, so leaving the game while the dice roll doesn't take the roll
    // back.
    Save();
    table_.buttons.UpdateButtons(state_, false, true);
    StartRoutine(PersonsRollRoutine(holds));
}

Routine YazyController::PersonsRollRoutine(Holds holds)
{
    co_await RollDicesRoutine(holds);
    AwaitPerson();
}

void YazyController::OnBonusRollButtonClick()
{
    if (!canTap() || !CanTakeBonusRoll()) return;
    OnPowerUpButtonClick({.button = table_.buttons.BonusRollButton(),
                          .reason = RewardedAdReason::Shuffle,
                          .givePowerUp = [this](PowerUpUse::Consume consume) { RollBonusDices(consume); },
                          .freeUses = &state_.numOfBonusRolls,
                          .autoHideAndShowBanners = true});
}

void YazyController::RollBonusDices(const PowerUpUse::Consume& onGaveBonusRoll)
{
    // Asked again, because the roll may be granted well after the tap and the state may have moved
    // on. Returning before the consume call means that a roll not given isn't used up.
    if (!CanTakeBonusRoll()) return;
    onGaveBonusRoll();
    state_.GrantBonusRoll();
    RollDicesInternal();
}

void YazyController::ToggleHold(int die)
{
    if (!canTap() || !state_.CanHold()) return;
    // Flips one bit: with holds 00101, die 2 gives 00101 ^ 00100 = 00001 and is free again. The
    // sound goes by the result.
    state_.holds ^= 1 << die;
    PlayAudio(IsHeld(state_.holds, die) ? selectDiceSound : unselectDiceSound);
    ShowChoices();
}

void YazyController::Select(Player side, Score box)
{
    // A second tap on the selected box does nothing; it doesn't take the selection back.
    if (!canTap() || side != state_.currentPlayer || !state_.CanChoose(box) || box == lastInteractedRow_)
        return;
    SetLastInteractedRowElement(box);
    PlayAudio(clickOptionSound);
}

void YazyController::SetLastInteractedRowElement(Score box)
{
    lastInteractedRow_ = box;
    ShowChoices();
}

void YazyController::OnPlayButtonClickEvenWhenInactive()
{
    if (!canTap()) return;
    if (lastInteractedRow_)
        OnPlayButtonClick();
    else
        ++timesTappedPlayWhenCant_;
}

void YazyController::OnPlayButtonClick()
{
    // Both are copied first: Record passes the turn on and clears the selected box.
    Player side = state_.currentPlayer;
    Score box = *lastInteractedRow_;
    Record(box);
    StartRoutine(ForceInteract(side, box));
}

void YazyController::ConsiderToast()
{
    if (state_.currentPlayer != Player::RED || !state_.HasRolledOnTurn() || lastInteractedRow_) return;
    double idle = timeSinceTappedSomething_.Seconds();
    // Two taps on Play without a box bring the hint at once, a single one after more than 5 idle
    // seconds. While turns is 0, more than 15 idle seconds are enough without a tap.
    bool isLost = timesTappedPlayWhenCant_ > 1 || (timesTappedPlayWhenCant_ == 1 && idle > idleAfterOneTap) ||
                  (state_.turns == 0 && idle > idleWithoutRolls);
    if (!isLost || needToSelectAFieldToast_.NumShows() > 1) return;
    needToSelectAFieldToast_.OnConfusedInputEvent();
    // Both signs start over, so the next hint needs new taps or a new wait.
    timesTappedPlayWhenCant_ = 0;
    timeSinceTappedSomething_.Reset();
}

}  // namespace lumidor::five_dice
