// The touches on the board: selecting, dragging, and those that came before the player's turn.
#include "games/chess/shared/view/chess_shared_core.h"
#include "games/chess/shared/view/sounds.h"
#include "models/debug_options.h"
#include "ui/touch/touchable.h"

namespace lumidor::chess {
namespace {

constexpr int oldestPremoveMs = 999;
constexpr float shakeSeconds = 0.8f, shakeMagnitude = 0.15f;

}  // namespace

void TakeTouches(ChessSharedCore& core)
{
    // In squares: centre 4 and size 8 cover the board from 0 to 8 both ways.
    auto& touches = core.object.Add("Touches", {.at = {4, 4}, .size = {8, 8}}).With<WTouchable>();
    touches.tapTimeThreshold = 60;  // a finger may rest on a piece while its player thinks
    // Hands may rest on the screen. One finger at a time plays: the first on the board, until it is lifted.
    touches.maximumTouchesAllowed = touches.maximumTouchesAllowedOnThisTouchable = 10;
    // The handler itself remembers the playing finger from press to press. Another finger is
    // turned down until that touch is destroyed.
    touches.touchEvents.onPress.Add([playing = Ref<WTouch>()](WTouch& touch) mutable {
        touch.objectPressed = !playing || playing->isDestroyed;
        if (touch.objectPressed) playing = touch;
    });
    auto bind = [&core](WTouchable::TouchEvent& event, InputType type, Vec3 WTouch::*where) {
        event.Add([&core, type, where](WTouch& touch) {
            Vec3 point = core.object.ToLocal(touch.*where);
            core.HandleInput({point.x, point.y}, type);
        });
    };
    // A quick drag has left its square by the time it counts as one.
    bind(touches.touchEvents.onBeginDrag, InputType::DragBegin, &WTouch::initialPositionWorld);
    bind(touches.touchEvents.onDrag, InputType::Drag, &WTouch::positionWorld);
    bind(touches.touchEvents.onRelease, InputType::Release, &WTouch::positionWorld);
    bind(touches.touchEvents.onTap, InputType::Tap, &WTouch::positionWorld);
    touches.touchEvents.onCancel.Add([&core](WTouch&) { core.CancelDrag(); });
}

void ChessSharedCore::HandleInput(Vec2 point, InputType inputType)
{
    if (!parent_ || DebugOptions::IsDebugPanelVisible) return;
    if (!parent_->getCanTap()) {
        // A drag that was under way when input went off is undone, so its piece does not hang in
        // the air. The touch is queued as it came and goes through HandleInput again later.
        CancelDrag();
        return QueuePremove(point, inputType);
    }
    premoves_.clear();  // overtaken by this touch
    auto square = view.SquareAt(point);
    switch (inputType) {
        case InputType::Drag:
            // Drag and Release count only after a DragBegin that picked up a piece. The release
            // that belongs to a tap therefore does nothing.
            if (inDrag_) DragOver(square, point);
            return;
        case InputType::Release:
            if (inDrag_) MoveOrRefuse(square);
            return;
        case InputType::DragBegin:
        case InputType::Tap:
            if (square) Touch(*square, point, inputType == InputType::DragBegin);
            return;
    }
}

void ChessSharedCore::Touch(int square, Vec2 point, bool beginsDrag)
{
    CancelDrag();
    // Targets are tested before pieces, since a square to capture on holds an opponent's piece,
    // which would otherwise count as the wrong colour. A candidate that is not valid ends in a
    // shake.
    if (CandidateAt(square)) return MoveOrRefuse(square);
    Chess2Piece* piece = view.GetSquare(square).piece.get();
    if (!piece) {
        if (selected_) DeselectPiece();
        return;
    }
    if (piece->player != parent_->getPlayer()) {
        if (!selected_) parent_->OnWrongColorTapped();
        return;
    }
    // An empty selection equals no square. A second tap on the selected piece puts it down, while
    // a drag from it keeps the selection.
    if (square == selected_ && !beginsDrag) {
        DeselectPiece();
        return Play({suonoSelezionato}, {.pitch = 0.7f, .volume = 0.25f});
    }

    // Read now, because SelectPieceOnSquare fills selected_.
    bool isFirst = !selected_;
    if (square != selected_)
        SelectPieceOnSquare(square);
    else
        piece->ResetPosition(view.GetSquare(square).PiecePosition());  // it may still be shaking
    inDrag_ = beginsDrag;
    if (beginsDrag) {
        piece->SetLifted(true);
        piece->object.SetAt(point);
    }
    if (isFirst) parent_->OnRightColorTapped();
}

void ChessSharedCore::SelectPieceOnSquare(int square)
{
    // The former piece is lowered while selected_ still names its square.
    if (selected_) DeselectPiece();
    selected_ = square;
    possibleMoves_ = chessEngine_->GetPossibleMoves(square);
    Play({suonoSelezionato}, {.volume = 0.5f});
    Chess2Piece& piece = SelectedPiece();
    GameTween::Punch(piece.object);
    piece.SetRaised(true);
    view.Highlight(view.GetFirstHighlightObj(piece.player), square);
    view.GetSecondHighlightObj(piece.player).SetActive(false);
    view.ShowTargets(possibleMoves_);
}

void ChessSharedCore::DeselectPiece()
{
    // The drag is undone first, as CancelDrag finds the piece through selected_.
    CancelDrag();
    if (selected_) {
        SelectedPiece().SetRaised(false);
        view.GetFirstHighlightObj(SelectedPiece().player).SetActive(false);
    }
    selected_.reset();
    possibleMoves_.clear();
    view.HideTargets();
}

const Chess2Move* ChessSharedCore::CandidateAt(std::optional<int> square) const
{
    // A point off the board gives an empty square, which equals no move's square, so the result is
    // null.
    auto found = std::ranges::find_if(possibleMoves_, [&](auto& move) { return move.square == square; });
    return found == possibleMoves_.end() ? nullptr : &*found;
}

void ChessSharedCore::DragOver(std::optional<int> square, Vec2 point)
{
    SelectedPiece().object.SetAt(point);
    auto& highlight = view.GetSecondHighlightObj(SelectedPiece().player);
    // Candidates include moves that are not valid; those get no highlight under the finger.
    if (auto* move = CandidateAt(square); move && move->isValid)
        view.Highlight(highlight, *square);
    else
        highlight.SetActive(false);
}

void ChessSharedCore::MoveOrRefuse(std::optional<int> square)
{
    // Cleared before the move is made. PlayUserMove deselects, and CancelDrag would otherwise set
    // the piece back on its old square before it travels.
    inDrag_ = false;
    Chess2Piece& piece = SelectedPiece();
    piece.SetLifted(false);
    // From here the move belongs to the game, and PlayUserMove clears the selection, so nothing
    // below may run.
    if (auto* move = CandidateAt(square); move && move->isValid) return parent_->MoveSelectedPieceTo(*square);
    piece.ResetPosition(view.GetSquare(*selected_).PiecePosition());
    view.GetSecondHighlightObj(piece.player).SetActive(false);
    GameTween::Shake(piece.object, shakeSeconds, shakeMagnitude);
}

void ChessSharedCore::CancelDrag()
{
    // At the game's end the pieces go before the touch.
    if (!std::exchange(inDrag_, false) || !view.GetSquare(*selected_).piece) return;
    SelectedPiece().SetLifted(false);
    SelectedPiece().ResetPosition(view.GetSquare(*selected_).PiecePosition());
    view.GetSecondHighlightObj(SelectedPiece().player).SetActive(false);
}

// --- early touches ---

void ChessSharedCore::QueuePremove(Vec2 point, InputType inputType)
{
    // Age is counted from the first touch in the queue, whose timer starts when it is added. Once
    // that one is too old, ReplayPremoves would discard the whole queue, so nothing more is added.
    bool isTooOld = !premoves_.empty() && premoves_[0].timer.Ms() > oldestPremoveMs;
    if (allowPreMoves && !isTooOld) premoves_.push_back({point, inputType});
}

// They count if the first of them came within a second before the piece landed.
void ChessSharedCore::ReplayPremoves()
{
    // The queue is moved out first because HandleInput clears premoves_, which would break the
    // loop. With touches at 0 and 700 ms, a landing at 900 ms replays both; one at 1100 ms drops
    // both, although the second is only 400 ms old.
    auto touches = std::exchange(premoves_, {});
    if (touches.empty() || touches[0].timer.Ms() > oldestPremoveMs) return;
    // Those behind a whole move are dropped.
    for (auto& touch : touches)
        if (parent_->getCanTap()) HandleInput(touch.point, touch.inputType);
}

}  // namespace lumidor::chess
