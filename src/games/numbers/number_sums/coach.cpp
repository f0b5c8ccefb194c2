/*
 * Watches how long the player has gone without a move and then shows one of two kinds of toast:
 * the rule behind the next move, or the one action left to finish the level. The controller
 * reports new boards, actions and tool changes, and the board must be up to date by then, because
 * the next move is worked out from it. OnFrame decides whether to show something; OnLateFrame
 * decides whether a released touch closes it. The list of highlighted cells doubles as the sign
 * that advice is open: it is empty when there is none.
 */
#include "games/numbers/number_sums/coach.h"

#include "framework/tween/tween.h"
#include "platform/input/touch.h"

namespace lumidor::number_sums {
namespace {

constexpr const char* circleTheRest = "To finish the level, circle the remaining numbers!";
constexpr const char* eraseTheRest = "To finish the level, erase the remaining numbers!";
constexpr float untilDismissed = 99999, restAfterToast = 12;
constexpr float belowButtons = -445;  // a toast must hide neither the digits nor the tool that it is about

struct Advice {
    Strategy strategy;
    float extendHeight;
    const char* text;
};
// A strategy without an entry has no toast. The set of strategies in the rules must not include
// one, because the lookup by at() throws for a missing key.
constexpr Advice advices[] = {
    {REMOVE_BIG, 20,
     "**Hint!**\nStart by **removing** numbers that are bigger than their row/column totals!"},
    {TARGET_ZERO, 34,
     "**Hint!**\nTry **removing** the remaining numbers in rows/columns in which the circled numbers have "
     "reached the total already!"},
    {COMPLETE_ROW, 34,
     "**Hint!**\nYou can **circle** the cells in rows/columns in which the remaining numbers add to match "
     "the remaining total!"},
    {REMOVE_ODD, 34,
     "**Hint!**\nYou can **remove** cells that are the only odd number in a row/column which needs to sum to "
     "an even number total!"},
    {FIX_ODD, 34,
     "**Hint!**\nYou can **circle** cells that are the only odd number in a row/column which needs to sum to "
     "an odd number total!"},
    {FIX_BIG, 34,
     "**Hint!**\nYou can **circle** cells that are needed as without them the rest of the numbers in the "
     "row/column can't reach the total!"},
};

// Works on a copy and replaces the first match of either phrase; a text without the phrase is left
// as it is. For a row, "bigger than their row/column totals" becomes "bigger than their row
// totals".
std::string ForLine(std::string text, bool isRow)
{
    auto replace = [&text](std::string_view both, const char* one) {
        if (auto at = text.find(both); at != text.npos) text.replace(at, both.size(), one);
    };
    replace("rows/columns", isRow ? "rows" : "columns");
    replace("row/column", isRow ? "row" : "column");
    return text;
}

// Starts the timer if it isn't running.
double Waited(TimerExAppPauses& timer)
{
    if (!timer.IsStarted()) timer.Reset();
    return timer.Seconds();
}

}  // namespace

Coach::Coach(LevelControllerExt& game, const NumberSums& board, NumberCellsGridController& view,
             SceneObject& toggleHint, const Coaching& rules)
    : game_(game),
      board_(board),
      view_(view),
      toggleHint_(toggleHint),
      rules_(rules),
      markToCompleteToast_(
          game.CreateSmartToast("Finish", circleTheRest, rules.finishToastSeconds, {.yOffset = belowButtons}))
{
    for (auto& advice : advices)
        strategyToasts_[advice.strategy] =
            &game.CreateSmartToast(ShortName(advice.strategy), advice.text, untilDismissed,
                                   {.extendHeight = advice.extendHeight,
                                    .yOffset = belowButtons,
                                    .trackNumCorrectEver = true,
                                    .limitYOffsetToNotBeTooHigh = true});
}

// --- what the player does ---------------------------------------------------------------------------

void Coach::OnNewBoard()
{
    // Closes advice about the old board before the next move is looked up on the new one.
    ResetSomeThings();
    nextStrategyInfo_ = board_.GetNextStrategyToBeUsed();
}

void Coach::OnRightAction(Vec2i at, bool isHint)
{
    auto& move = nextStrategyInfo_;
    // Compares with the move that was expected before this action, so it has to come before the
    // new lookup. A hint doesn't show that the player knows the rule and earns no credit.
    if (!isHint && move && move->gridPosition == at && strategyToasts_.contains(move->strategy))
        strategyToasts_[move->strategy]->OnCorrectEvent();
    move = board_.GetNextStrategyToBeUsed();
    RestartTimers();
}

void Coach::HandleAutoWinPossible(NumberSumsAction action)
{
    // On the first report the remaining action is just noted. A later one means that the player
    // has gone on with it, which counts as understood.
    if (onlyLeft_) markToCompleteToast_.OnCorrectEvent();
    onlyLeft_ = action;
}

void Coach::HandleToggleChanged()
{
    toggleHint_.SetActive(false);
    // Changing the tool is no move, so the timers are shifted and not restarted as they are after
    // an action. One that isn't running is left alone.
    if (stuckTimer_.IsStarted()) stuckTimer_.Subtract(6);
    if (markToCompleteToastTimer_.IsStarted()) markToCompleteToastTimer_.Subtract(5);
    // The touch that worked the toggle is about to end as well, and must not close the advice that
    // sent the player there.
    ignoringThisTouchUp_ = true;
}

bool Coach::ShouldIgnoreAction(Vec2i at, NumberSumsAction action, bool isLongPress)
{
    if (std::ranges::count(showingStrategyToastForCells_, at) == 0) return false;
    ignoringThisTouchUp_ = true;
    // A long press already uses the tool that isn't selected, so a finger pointing to the toggle
    // would not help.
    if (isLongPress) return true;
    // The finger starts on the side of the tool in use: after a wrong Mark it moves from 120 to
    // -120, after a wrong Erase the other way.
    float from = action == NumberSumsAction::Mark ? 120 : -120;
    toggleHint_.SetActive(true);
    toggleHint_.SetAt({from, 0});
    // A repeated mistake would otherwise leave two movements pulling at the finger.
    GameTween::Cancel(toggleHint_);
    GameTween::Move(toggleHint_, Vec2{-from, 0}, 0.9f).SetLocalCoordinate().SetLoops(-1, false);
    return true;
}

void Coach::RestartTimers()
{
    for (auto* timer : {&stuckTimer_, &markToCompleteToastTimer_})
        if (timer->IsStarted()) timer->Reset();
}

void Coach::ResetSomeThings()
{
    onlyLeft_.reset();
    if (game_.ToastIsShowing()) game_.HideToast();
    // Needed even after HideToast, since a toast may not have been showing while a highlight or
    // the finger still has to go.
    EndAdvice();
    ignoringThisTouchUp_ = gotTouchDownForStrategyToast_ = false;
    stuckTimer_.SetNull();
    markToCompleteToastTimer_.SetNull();
}

// --- when to show a toast ---------------------------------------------------------------------------

void Coach::OnFrame()
{
    if (!game_.canTap()) {
        // Time during which the player cannot tap doesn't count as being stuck; the wait starts
        // from zero when taps are possible again.
        stuckTimer_.SetNull();
        return markToCompleteToastTimer_.SetNull();
    }
    ConsiderShowingMarkToCompleteToast();
    ConsiderShowingStrategyToast();
}

void Coach::ConsiderShowingMarkToCompleteToast()
{
    if (!onlyLeft_ || !rules_.tellsToCircle) return;
    // Comes a little before the other toast: if a player counts as stuck after 10 s, this one is
    // due after 8.
    if (Waited(markToCompleteToastTimer_) <= 0.8 * rules_.secondsUntilStuck) return;
    bool isErasing = onlyLeft_ == NumberSumsAction::Erase;
    if (!isErasing || rules_.tellsToErase)
        markToCompleteToast_.OnConfusedInputEvent({.textOverride = isErasing ? eraseTheRest : circleTheRest});
    // Restarted even if the text about erasing is turned off, so the next attempt is a full wait
    // away.
    markToCompleteToastTimer_.Reset();
}

// Each rule is explained once at most, and only to a player who hasn't found it.
bool Coach::IsWorthExplaining(const StrategyInfo& move) const
{
    // The strategy's number is the place of its bit, so strategy 3 is looked up in bit 3.
    if (!(rules_.strategies >> move.strategy & 1)) return false;
    // If no toast has been hidden yet, the rest counts as over.
    if (game_.TimeSinceLastHidToast().value_or(restAfterToast) < restAfterToast) return false;
    auto& toast = *strategyToasts_.at(move.strategy);
    if (toast.NumCorrectThisSession() > 0 || toast.NumCorrectEver() > 2 || toast.NumShows() > 0) return false;
    // Its text compares a digit with the whole target.
    return move.strategy != REMOVE_BIG || !(board_.HasRowOrColCellMarked(move.gridPosition) ||
                                            board_.HasRowOrColCellErased(move.gridPosition));
}

void Coach::ConsiderShowingStrategyToast()
{
    auto& move = nextStrategyInfo_;
    // Waited comes first in the test, so the timer starts even on a frame that has no move to
    // explain.
    if (Waited(stuckTimer_) < rules_.secondsUntilStuck || !move || !IsWorthExplaining(*move)) return;
    auto& toast = *strategyToasts_.at(move->strategy);
    // The toast may be hidden after the coach is gone, hence the reference that is checked before
    // use.
    auto onHide = [self = Ref(*this)] {
        if (self) self->EndAdvice();
    };
    if (!toast.JustShowToast({.textOverride = ForLine(toast.Text(), move->isForRow),
                              .onHide = onHide,
                              .userHidingDisabled = true}))
        return;
    showingStrategyToastForCells_ = board_.CellsToHighlight(*move);
    // A finger that was already down when the toast appeared must not close it by lifting; a new
    // touch has to begin first.
    gotTouchDownForStrategyToast_ = false;
    view_.Highlight(showingStrategyToastForCells_, move->isForRow);
}

// After the frame's taps, which may have claimed the touch.
void Coach::OnLateFrame()
{
    if (showingStrategyToastForCells_.empty()) {
        // Without advice there is nothing to protect. A flag left over from the toggle would
        // swallow the first release after the next toast.
        ignoringThisTouchUp_ = false;
        return;
    }
    for (auto& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) gotTouchDownForStrategyToast_ = true;
        if (touch.phase != TouchPhase::Ended) continue;
        // The flag covers a single release and is cleared by reading it.
        if (!std::exchange(ignoringThisTouchUp_, false) && gotTouchDownForStrategyToast_) game_.HideToast();
    }
}

// Reached through the toast's onHide as well as from ResetSomeThings, so it must do no harm when
// called twice.
void Coach::EndAdvice()
{
    showingStrategyToastForCells_.clear();
    toggleHint_.SetActive(false);
    view_.ClearHighlights();
}

}  // namespace lumidor::number_sums
