/*
 * Decides when the player is reminded to capture, to go on with a chain or to select a piece. The
 * handlers report to three smart toasts: a correct event when the player did what the toast asks,
 * a confused one when a reminder may be due. The toasts are created by the game controller and
 * held here by reference. The frame handler relies on the timer that selections and moves reset.
 */
#include "games/board/draughts/hints.h"

#include "gameframework/controller/level_controller_ext.h"
#include "games/board/draughts/board_view.h"
#include "ui/smart_toast.h"

namespace lumidor::draughts {
namespace {

constexpr auto mustTake =
    "You can capture a piece, so you have to make a capture!\n\n"
    "Note - you can change this rule in the settings for this game!";
constexpr auto mustTakeIt =
    "You can capture a piece, so you must capture it!\n\n"
    "**NOTE:** you can change this rule in the settings for this game!";
constexpr auto mustTakeOne =
    "You can capture a piece, so you must make a capture!\n\n"
    "**NOTE:** you can change this rule in the settings for this game!";
constexpr auto keepTaking = "It's still your move, as you can continue to capture another piece!";
constexpr auto selectPiece = "Tap the piece you wish to move to select it!";

constexpr int msBetweenReminders = 11000;

// Added to the offset of the longest toast, which would otherwise cover the pieces that it is about. Between
// two people the score lies just below it.
constexpr float belowBoard = -142;

// Empty where captures are optional, so callers need no separate check of that setting.
std::vector<Vec2i> PiecesThatMustTake(const Position& position)
{
    if (!position.board.takesForced) return {};
    return position.board.PiecesThatCanTake(position.turno);
}

}  // namespace

Hints::Hints(LevelControllerExt& game, BoardView& boardView, const Variants& variants)
    : haveToTakeToast_(game.CreateSmartToast(
          "mustTake", mustTake, 10,
          {.extendHeight = 40, .yOffset = belowBoard + variants.ToastYOffsets().mustTake})),
      haveToKeepTakingToast_(game.CreateSmartToast("keepTaking", keepTaking, 6,
                                                   {.yOffset = variants.ToastYOffsets().keepTaking})),
      selectPieceToMoveToast_(game.CreateSmartToast("selectPiece", selectPiece, 6, {.yOffset = -190})),
      boardView_(boardView),
      emptySquareVariant_(variants.EmptySquareHint())
{
    // Otherwise the limit stays empty and OnFrameInChain returns at once.
    if (variants.ShowHaveToKeepTakingToastWhenThinking(game.isVsComputer))
        thinkingLimit_ = variants.HaveToKeepTakingToastThinkingLimit();
}

std::function<void()> Hints::PointingOut(std::vector<Vec2i> pieces) const
{
    // The callback may run after this call has returned, so it owns its list of squares and holds
    // its own Ref to the view.
    return [view = boardView_, pieces = std::move(pieces)] { view->PointOut(pieces); };
}

void Hints::OnSelected(bool canCapture)
{
    if (canCapture) haveToTakeToast_.OnCorrectEvent();
    selectPieceToMoveToast_.OnCorrectEvent();
    timeSinceLastMove_.Reset();
}

void Hints::OnTapInChain(bool hitsTarget)
{
    if (hitsTarget)
        haveToKeepTakingToast_.OnCorrectEvent();
    else
        haveToKeepTakingToast_.OnConfusedInputEvent();
}

void Hints::OnPieceRefused(const Position& position)
{
    auto takers = PiecesThatMustTake(position);
    if (takers.empty()) return;
    // With one taker the text demands that very capture, with two or more just some capture.
    haveToTakeToast_.OnConfusedInputEvent({.textOverride = takers.size() == 1 ? mustTakeIt : mustTakeOne,
                                           .onChoseToShow = PointingOut(takers)});
}

void Hints::OnEmptySquare(const Position& position)
{
    // Zero or less switches this hint off, 1 gives it only when a capture is compulsory, and 2
    // also gives a plain one, with no pieces pointed out, when none is.
    if (emptySquareVariant_ <= 0) return;
    if (auto takers = PiecesThatMustTake(position); !takers.empty())
        selectPieceToMoveToast_.OnConfusedInputEvent(
            {.onChoseToShow = PointingOut(takers), .waitExtraNEventsBeforeConsider = 1});
    else if (emptySquareVariant_ == 2)
        selectPieceToMoveToast_.OnConfusedInputEvent();
}

void Hints::OnFrameInChain()
{
    if (!thinkingLimit_ || timeSinceLastMove_.Ms() <= *thinkingLimit_) return;
    // Keeps this reminder from following within 11 seconds of the toast's last showing, even if a
    // wrong tap caused that one.
    if (haveToKeepTakingToast_.toast.LastShowMsOrMax() <= msBetweenReminders) return;
    haveToKeepTakingToast_.OnConfusedInputEvent();
    // Another full limit of hesitation has to pass before the next report; without this the
    // following frames could each send one.
    timeSinceLastMove_.Reset();
}

}  // namespace lumidor::draughts
