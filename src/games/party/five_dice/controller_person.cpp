// A person's turn: rolling, holding and choosing, and the hint for who doesn't know how to go on.
#include "games/party/five_dice/controller.h"
#include "platform/input/touch.h"

namespace lumidor::five_dice {
namespace {

constexpr double idleAfterOneTap = 5, idleWithoutRolls = 15;  // seconds before the hint

}  // namespace

void YazyController::AwaitPerson()
{
    timesTappedPlayWhenCant_ = 0;
    timeSinceTappedSomething_.Reset();
    table_.buttons.object.SetActive(true);
    ShowChoices();
    Unblock(Busy);
}

void YazyController::ShowChoices(bool isBusy)
{
    table_.card.Show(state_, selected_, isAllFieldsOnDisplayedMode_);
    table_.dice.ShowHolds(state_.holds);
    table_.buttons.Show(state_, selected_.has_value(), isBusy);
}

void YazyController::RollDices()
{
    if (canTap() && state_.CanRoll()) RollDicesInternal();
}

void YazyController::RollDicesInternal()
{
    Block(Busy);
    selected_.reset();
    table_.card.Show({.red = state_.red, .blue = state_.blue}, {}, false);
    Holds holds = state_.holds;
    state_.Roll(RandomDice(Random::Current()), isVsComputer);
    Save();
    table_.buttons.Show(state_, false, true);
    StartRoutine(PersonsRollRoutine(holds));
}

Routine YazyController::PersonsRollRoutine(Holds holds)
{
    co_await RollDicesRoutine(holds);
    AwaitPerson();
}

void YazyController::OnBonusRollButtonClick()
{
    auto canRoll = [this] { return state_.OffersBonusRoll() && state_.holds != allHeld; };
    if (!canTap() || !canRoll()) return;
    auto rollBonusDices = [this, canRoll](PowerUpUse::Consume consume) {
        if (!canRoll()) return;
        consume();
        state_.GrantBonusRoll();
        RollDicesInternal();
    };
    OnPowerUpButtonClick({.button = table_.buttons.BonusRollButton(),
                          .reason = RewardedAdReason::Shuffle,
                          .givePowerUp = rollBonusDices,
                          .freeUses = &state_.numOfBonusRolls,
                          .autoHideAndShowBanners = true});
}

void YazyController::ToggleHold(int die)
{
    if (!canTap() || !state_.CanHold()) return;
    state_.holds ^= 1 << die;
    PlayAudio(IsHeld(state_.holds, die) ? "hold_die" : "free_die");
    ShowChoices();
}

void YazyController::Select(Player side, Score box)
{
    if (!canTap() || side != state_.currentPlayer || !state_.CanChoose(box) || box == selected_) return;
    selected_ = box;
    PlayAudio("choose_box");
    ShowChoices();
}

void YazyController::OnPlayButtonClick()
{
    if (!canTap()) return;
    if (selected_)
        StartRoutine(CommitRoutine(*selected_));
    else
        ++timesTappedPlayWhenCant_;
}

void YazyController::OnFrame()
{
    if (!canTap() || gameWon() || !Input::Touches().empty())
        timeSinceTappedSomething_.Reset();
    else
        ConsiderToast();
}

void YazyController::ConsiderToast()
{
    if (state_.currentPlayer != Player::RED || !state_.HasRolledOnTurn() || selected_) return;
    double idle = timeSinceTappedSomething_.Seconds();
    bool isLost = timesTappedPlayWhenCant_ > 1 || (timesTappedPlayWhenCant_ == 1 && idle > idleAfterOneTap) ||
                  (state_.turns == 0 && idle > idleWithoutRolls);
    if (!isLost || needToSelectAFieldToast_.NumShows() > 1) return;
    needToSelectAFieldToast_.OnConfusedInputEvent();
    timesTappedPlayWhenCant_ = 0;
    timeSinceTappedSomething_.Reset();
}

}  // namespace lumidor::five_dice
