// After a puzzle: stepping back and forth through its moves, and going on to the next.
#include "framework/tween/anim_utils.h"
#include "gameframework/widgets/power_button.h"
#include "games/chess/chess_puzzles/controller.h"
#include "platform/input/touch.h"
#include "ui/smart_toast.h"

namespace lumidor::chess_puzzles {
namespace {

// The first reminder comes after 5000 ms, and each one adds 2500 ms to the next wait: 5000, 7500,
// 10000.
constexpr int firstSuggestionMs = 5000, suggestionStepMs = 2500;
// The highlight waits longer than the step buttons stay blocked, so another step can come in
// between; OnPrevMoveClick checks for that.
constexpr float stepPause = 0.1f, highlightDelay = 0.15f, inputDelay = 0.2f;

}  // namespace

void ChessPuzzles::SwitchButtons(bool showPostSolve)
{
    postSolveButtons->SetActive(showPostSolve);
    hintButton->object.SetActive(!showPostSolve);
    viewSolutionButton->SetActive(!showPostSolve);
    if (showPostSolve)
        Disappear(whoToMoveText);
    else
        Appear(whoToMoveText);
    canTapButtons_ = true;
    // The old timer goes in both directions, so no reminder can appear during a puzzle; only the
    // review buttons start a new one.
    postSolveTimer_.reset();
    if (!showPostSolve) return;
    UpdatePrevNextEnabled();
    BulgeNextPuzzleButton();
    postSolveTimer_.emplace(firstSuggestionMs);
}

void ChessPuzzles::UpdatePrevNextEnabled()
{
    nextMoveButton->SetActive(attempt_.NextMove().has_value());
    prevMoveButton->SetActive(attempt_.CanTakeBack());
}

// A button that is greyed out in the middle of its tap would stay pressed.
void ChessPuzzles::SafelyDisable()
{
    // The flag blocks further steps at once, while the buttons keep their look until the pause is
    // over and UpdatePrevNextEnabled runs.
    canTapButtons_ = false;
    DoAfterDelay(stepPause, [this] {
        canTapButtons_ = true;
        UpdatePrevNextEnabled();
    });
}

void ChessPuzzles::OnNextMoveClick()
{
    if (!OkToReview()) return;
    // With no move left nothing is played, but the pause below still refreshes both buttons.
    if (attempt_.NextMove()) MakeNextMove();
    SafelyDisable();
}

void ChessPuzzles::OnPrevMoveClick()
{
    if (!OkToReview() || !attempt_.CanTakeBack()) return;
    topTexts->ClearTopTexts(textFadeSeconds);
    // The attempt steps back first, because the position, the move number and the last move used
    // below are all read from it.
    attempt_.TakeBack();
    chessCore->SetPosition(attempt_.Position());
    chessCore->UpdateInCheckAnimation();
    SafelyDisable();
    DoAfterDelay(highlightDelay, [this, moveN = attempt_.MoveN()] {
        // Skips the highlight when the player has stepped on or picked up a piece during the
        // delay, as it would mark a move that no longer fits the board.
        if (attempt_.MoveN() != moveN || chessCore->SelectedSquare()) return;
        auto [from, to] = attempt_.LastMove();
        // The last move was made by the side that is not to move now, hence the inverted player.
        chessCore->view.HighlightMove(PlayerMethods::Invert(getPlayer()), from, to);
    });
}

void ChessPuzzles::OnNextPuzzleClick()
{
    if (!OkToReview()) return;
    nextPuzzleToast_->OnCorrectEvent();
    chessCore->DeselectPiece();
    SwitchButtons(false);
    OnLevelComplete([this] { LoadNextPuzzle(true); }, inputDelay);
}

void ChessPuzzles::BulgeNextPuzzleButton()
{
    AnimUtils::Bulge(*nextPuzzleButton, {.delay = 0.1f, .timeMultiplier = 1.1f, .bulgeAmount = 1.2f});
}

// Reminds a player who touches nothing after a puzzle, at growing intervals.
void ChessPuzzles::SuggestNextPuzzle()
{
    if (!postSolveTimer_) return;
    // A finger on the screen restarts the wait, so it counts from the last touch.
    if (!Input::Touches().empty()) postSolveTimer_->Reset();
    if (!postSolveTimer_->Finished()) return;
    postSolveTimer_->Reset(postSolveTimer_->Limit() + suggestionStepMs);
    nextPuzzleToast_->OnConfusedInputEvent(
        {.limitForSecondCase = 3,
         .limitForSecondCasePerGame = 1,
         .onChoseToShow = [this] { BulgeNextPuzzleButton(); },
         .onChoseNotToShow =
             [this] {
                 // std::exchange returns the old value, so only the first unshown toast leads to a
                 // bulge.
                 if (!std::exchange(bulgedNextPuzzleSuggestivelyThisSession_, true)) BulgeNextPuzzleButton();
             }});
}

}  // namespace lumidor::chess_puzzles
