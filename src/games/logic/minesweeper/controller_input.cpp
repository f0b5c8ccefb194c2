// Touches become digs, flags and chords; and the hints for a player who struggles with flags.
#include "foundation/random_pick.h"
#include "framework/haptic.h"
#include "gameframework/widgets/icon_switch.h"
#include "games/logic/minesweeper/board_view.h"
#include "games/logic/minesweeper/controller.h"
#include "platform/draw/camera.h"
#include "ui/localization.h"
#include "ui/touch/touchable.h"

namespace lumidor::minesweeper {
namespace {

constexpr double secondsBeforeUnflagToast = 4.5;

}  // namespace

// --- the board --------------------------------------------------------------------------------------

Cell Minesweeper::GetCellForMousePos(const WTouch& touch)
{
    auto* camera = touch.GetTouchable().GetCamera();
    if (camera) return BoardState().GetCell(board->CellAt(camera->ScreenToWorld(touch.posizionePixel)));
    PrefixedLog("GetCellForMousePos()").Warning("The main camera is missing");
    return {.position = {-1, -1}};
}

void Minesweeper::OnTap(const WTouch& touch)
{
    if (!TakesInput() || ToastIsShowing()) return;
    Cell cell = GetCellForMousePos(touch);
    if (cell.type == Cell::Type::Invalid) return;
    if (cell.revealed) {
        if (variants_.chording == ChordingSetting::OnTapAndRelease) Chord(cell.position);
    } else if (flagging_) {
        Flag(cell.position, true);
    } else {
        if (variants_.haptic.onAnyDig && cell.IsSafe()) Haptic::LightFeedback();
        if (cell.flagged) cantTapFlagToast_.OnConfusedInputEvent({.allowFinalCaseAfterCorrectEvents = true});
        Reveal(cell.position);
    }
    UpdateHintButton();
}

void Minesweeper::OnLongTap(const WTouch& touch)
{
    if (!TakesInput()) return;
    Cell cell = GetCellForMousePos(touch);
    if (cell.type == Cell::Type::Invalid) return;
    if (!cell.revealed) return Flag(cell.position, true);
    if (variants_.chording == ChordingSetting::OnTapHold) return Chord(cell.position);
    if (!variants_.PreviewChording()) return;
    cellToChordPos_ = cell.position;
    ShowChordPreviews(cell.position);
}

void Minesweeper::OnDrag(const WTouch& touch)
{
    if (!TakesInput() || !cellToChordPos_) return;
    Cell cell = GetCellForMousePos(touch);
    if (!cell.revealed || cell.position != *cellToChordPos_) OnCancel();
}

// The previews are hidden in any case: a popup may have opened while the finger was down.
void Minesweeper::OnRelease(const WTouch& touch)
{
    Cell cell = GetCellForMousePos(touch);
    if (TakesInput() && cell.revealed && cell.position == cellToChordPos_) Chord(cell.position);
    OnCancel();
}

// When the player leaves with a finger down, the board goes before the touch.
void Minesweeper::OnCancel()
{
    if (std::exchange(cellToChordPos_, {}) && board) HideAnyChordPreviews();
}

// --- chords -----------------------------------------------------------------------------------------

// It doesn't stop at a mine: beside a wrong flag, all the squares are still dug. But mines come first, since
// the others may clear the board, and a chord that digs a mine wins nothing.
void Minesweeper::Chord(Vec2i at)
{
    auto squares = Shuffled(BoardState().SquaresToChord(at), Random::Effects());
    auto isMine = [this](Vec2i square) { return BoardState().Get(square).IsMine(); };
    auto safe = std::ranges::partition(squares, isMine);
    if (variants_.haptic.onAnyDig && !safe.empty()) Haptic::LightFeedback();
    for (Vec2i square : squares) Reveal(square);
}

void Minesweeper::ShowChordPreviews(Vec2i at)
{
    auto squares = BoardState().SquaresToChord(at);
    if (squares.empty()) return;
    for (Vec2i square : squares) BoardState().Get(square).previewingChord = true;
    Redraw();
    if (variants_.haptic.onChordingReadyToApply) Haptic::LightFeedback();
}

void Minesweeper::HideAnyChordPreviews()
{
    for (Vec2i square : BoardState().Where(&Cell::previewingChord))
        BoardState().Get(square).previewingChord = false;
    Redraw();
}

// --- flags ------------------------------------------------------------------------------------------

void Minesweeper::OnFlagTapped()
{
    if (!canTap() || flagging_) return;
    SetFlagging(true);
    Haptic::LightFeedback();
    PlayAudio(flagSound, {.pitch = 0.8f});
}

void Minesweeper::OnShovelTapped()
{
    if (!canTap() || !flagging_) return;
    SetFlagging(false);
    Haptic::LightFeedback();
    PlayAudio(numberSound);
}

void Minesweeper::SetFlagging(bool newValue)
{
    flagging_ = newValue;
    modeSwitch->Choose(flagging_);
}

// Every covered square has a flag and the board is not won, so some flags are wrong.
void Minesweeper::CheckForNeedToUnflagToast()
{
    int wrongFlags = BoardState().NumLeftToClear();
    if (State().gameIsFinished || wrongFlags == 0 || !BoardState().Where(&Cell::CanBeDug).empty()) return;
    if (!needToUnflagTimer_) needToUnflagTimer_.emplace();
    if (needToUnflagTimer_->Seconds() <= secondsBeforeUnflagToast) return;

    LocalizedString text =
        wrongFlags == 1
            ? "There is still one tile remaining to be cleared, so one of your flags must be on a tile that "
              "isn't a mine!\nTry to work out which flag is wrong and remove it (e.g. by long-pressing it)!"
            : "There are still {0} tiles remaining to be cleared, so some of your flags must be on tiles "
              "without mines!\nTry to work out which flags are wrong and remove them (e.g. by long-pressing "
              "on them)";
    needToUnflagToast_.OnConfusedInputEvent(
        {.textOverride = text.FormatString(wrongFlags), .maxShowsPerGame = 1, .preventAutoTranslate = true});
}

}  // namespace lumidor::minesweeper
