// A hint makes one correct move. One that only sets or removes a flag may bring a second one for free.
#include "foundation/log/enforce.h"
#include "gameframework/widgets/power_button.h"
#include "games/logic/minesweeper/board_view.h"
#include "games/logic/minesweeper/controller.h"

namespace lumidor::minesweeper {
namespace {

constexpr int secondHintPending = 1;  // a reason why the game takes no input
constexpr float secondsBeforeSecondHint = 1.1f, secondsAfterSecondHint = 0.15f;

}  // namespace

void Minesweeper::OnHintClick()
{
    if (!canTap()) return;
    // The mines are placed only by the first dig, so before it there is nothing to deduce, and the
    // click uses up no hint.
    if (State().moveN == 0) return firstMoveHintToast_.OnConfusedInputEvent();
    if (State().gameIsFinished) return;
    firstMoveHintToast_.OnCorrectEvent();
    OnPowerUpButtonClick({
        .button = hintButton,
        .reason = RewardedAdReason::Hint,
        .givePowerUp = [this](auto onGaveHint) { GiveHint(onGaveHint); },
        .freeUses = &State().numHintsRemaining,
    });
}

// Runs as the `givePowerUp` callback of OnHintClick. The use is consumed through `onGaveHint` only
// once a move was really made, so a failed search leaves the count as it was.
void Minesweeper::GiveHint(const PowerUpUse::Consume& onGaveHint)
{
    auto hint = GiveHintInternal();
    if (!hint) {
        PrefixedLog("GiveHint").Warning("Unable to give the user any hint, so won't count it against them.");
        return UpdateHintButton();
    }
    // The second hint goes straight to GiveHintInternal, so it neither calls `onGaveHint` nor adds
    // to `hintsUsed`. That is what makes it free.
    if (BringsSecondHint(hint->operation)) StartRoutine(SecondHintCo());
    onGaveHint();
    ++State().hintsUsed;
    UpdateHintButton();
}

bool Minesweeper::BringsSecondHint(NodeOperation first)
{
    // A dig is progress enough. With AfterRemovedFlag, a hint that sets a flag brings nothing
    // more, but one that takes a flag away does.
    if (first == NodeOperation::Reveal) return false;
    return variants_.secondHint == SecondHint::AfterAnyFlag ||
           (variants_.secondHint == SecondHint::AfterRemovedFlag && first == NodeOperation::RemoveFlag);
}

Routine Minesweeper::SecondHintCo()
{
    // Input stays blocked through both waits, so the player can't change the board between the two
    // hints. Both branches below must reach Unblock.
    Block(secondHintPending);
    co_await Seconds(secondsBeforeSecondHint);
    co_await Until([this] { return !IsHeldByApp(); });
    if (GiveHintInternal())
        co_await Seconds(secondsAfterSecondHint);
    else
        PrefixedLog("GiveHint").Warning("Unable to give the user their second hint.");
    Unblock(secondHintPending);
}

std::optional<Hint> Minesweeper::GiveHintInternal()
{
    // The solver can't read a flood that still spreads.
    BoardState().FinishFloods();
    Redraw();
    // Finishing the floods may have opened the last safe square. The game is then won, and no hint
    // is due.
    CheckWinCondition();
    if (gameover_) return {};

    auto hint = BoardState().FindHint(State().firstMove, Random::Current());
    if (!hint) {
        PrefixedLog("GiveHintInternal").Error("Unable to calculate a hint!? - board:" + State().DumpState());
        return {};
    }
    // Flag toggles, so the same call serves for setting and for removing. Passing false keeps the
    // hint from counting as the player's own flagging.
    if (hint->operation == NodeOperation::Reveal)
        Reveal(hint->position);
    else
        Flag(hint->position, false);
    board->DoHintEffect(hint->position);
    return hint;
}

void Minesweeper::UpdateHintButton(bool justGotAHint)
{
    hintButton->SetNumber(State().numHintsRemaining, justGotAHint);
    hintButton->SetInactive(State().moveN == 0);
}

}  // namespace lumidor::minesweeper
