// Touch input. When a drag begins, the committed line becomes the selection; when it ends, the selection is
// committed.
#include "games/paths/fill/controller.h"
#include "ui/smart_toast.h"

namespace lumidor::fill {

void FillController::CheckTouches()
{
    auto& round = CurrentRound();
    grid->sequencer.CheckTouches(grid->AllCells(),
                                 {.numPermanentTiles = round.HasHints() ? round.hintedUpToMove + 1 : -1});
}

bool FillController::IsTouching(Vec2i tile, Vec2 finger)
{
    using enum TouchRules::Verdict;
    auto& round = CurrentRound();
    auto [verdict, inBetween] = touchRules_.IsTouching(round, Selection(), tile, finger);
    if (verdict == Missed) return false;
    if (verdict == Hinted) OnHintedMoveTouched(tile);
    if (round.HasHints() && tile != round.level.startSq && paths::IndexIn(round.line, tile) < 0)
        hadNonConfusedNotRemovingHintedMovesEvent_ = true;
    for (Vec2i cell : inBetween) grid->sequencer.AddObjectToLine(cell);
    return verdict == Counts;
}

// A touch on the start removes all moves that didn't come from hints. Any other shows at once that they stay,
// and where the line goes on.
void FillController::OnHintedMoveTouched(Vec2i tile)
{
    auto& round = CurrentRound();
    if (tile == round.level.startSq && std::ssize(round.line) > round.hintedUpToMove + 1) {
        round.Restart();
        UpdateLine();
        hadNonConfusedNotRemovingHintedMovesEvent_ = true;
    } else {
        ShowHintedMoves();
        grid->BulgeHead();
        hadConfusedNotRemovingHintedMovesEvent_ = true;
    }
}

void FillController::OnSelected(Vec2i tile)
{
    if (Selection().size() == 1) grid->sequencer.SetSelectedObjs(CurrentRound().TakeLineAt(tile));
}

void FillController::OnSelectionChanged()
{
    UpdateLine();
    notes_.PlayNote(int(Selection().size()) - 1);
}

bool FillController::OnTouchEndedInner(const Path& selection)
{
    if (!selection.empty()) CurrentRound().line = selection;
    UpdateLine();
    if (selection.size() > 1) notRemovingHintWhenRestartToast_->OnCorrectEvent();

    bool wasConfused = std::exchange(hadConfusedNotRemovingHintedMovesEvent_, false);
    bool wasNotConfused = std::exchange(hadNonConfusedNotRemovingHintedMovesEvent_, false);
    if (wasNotConfused)
        notRemovingHintedMovesToast_->OnCorrectEvent();
    else if (wasConfused)
        notRemovingHintedMovesToast_->OnConfusedInputEvent();
    return wasConfused || wasNotConfused;
}

}  // namespace lumidor::fill
