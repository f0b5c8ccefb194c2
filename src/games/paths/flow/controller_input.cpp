// Touch input. When a drag begins, the touched line becomes the selection; when it ends, the selection is
// committed. Lines that the drag runs into are cut, and stay cut.
#include "framework/haptic.h"
#include "games/paths/flow/controller.h"
#include "ui/smart_toast.h"
#include "ui/sound_ascender.h"

namespace lumidor::flow {
namespace {

// Of a finger that keeps moving on a dot of another colour.
constexpr int bulgeAfterMs = 850, toastAfterMs = 1000;
constexpr double secondsBetweenBulges = 2.5;

}  // namespace

void Flow::CheckTouches()
{
    grid->sequencer.CheckTouches(grid->AllCells());
}

bool Flow::IsTouching(Vec2i tile, Vec2 finger)
{
    using enum TouchRules::Verdict;
    auto [verdict, inBetween] = touchRules_.IsTouching(CurrentRound(), Selection(), tile, finger);
    if (verdict == WrongDot)
        OnWrongDotTouched();
    else if (verdict != Missed && !Selection().empty() && touchingWrongColorDotTimer_.IsStarted())
        touchingWrongColorDotTimer_.Reset();
    for (Vec2i cell : inBetween) grid->sequencer.AddObjectToLine(cell);
    return verdict == Counts;
}

void Flow::OnWrongDotTouched()
{
    auto& timer = touchingWrongColorDotTimer_;
    if (timer.IsNull()) return timer.Reset();
    if (timer.Ms() > bulgeAfterMs && lastBulgeOtherTimer_.IsNotStartedOrTimeSince(secondsBetweenBulges)) {
        grid->BulgeOther(CurrentLevel(), Selection().front());
        lastBulgeOtherTimer_.Reset();
    }
    if (timer.Ms() > toastAfterMs) {
        dotDifferentColorToast_->OnConfusedInputEvent();
        timer.Reset();
    }
}

void Flow::OnSelected(Vec2i tile)
{
    auto& round = CurrentRound();
    if (Selection().size() == 1) {
        grid->sequencer.SetSelectedObjs(round.TakeLineAt(tile));
        grid->SetDrawingColour(ColourAt(round.level, Selection().front()));
        if (round.level.IsDot(tile)) grid->BulgeOther(round.level, tile);
    } else {
        round.CutOff(tile);
    }
    grid->UpdateLines(round);
}

void Flow::OnSelectionChanged()
{
    grid->UpdateTemporaryClosingLine(CurrentRound(), Selection());
    PlayNote();
}

bool Flow::OnTouchEndedInner(const Path& selection)
{
    if (selection.empty()) return false;
    auto& round = CurrentRound();
    const Path& line = round.Commit(selection).tiles;
    grid->UpdateLines(round);
    grid->UpdateTemporaryClosingLine(round, {});
    CheckForLineComplete(line);
    return false;
}

void Flow::CheckForLineComplete(const Path& line, bool animate)
{
    if (!CurrentRound().IsJoined(line)) return;

    // A player who has joined two dots needs no more advice on how to do it.
    auto wasLast = [this](Ref<SmartToast> toast) { return lastShownToastKey == toast->toast.Key(); };
    if (wasLast(dotDifferentColorToast_)) {
        DoAfterDelay(0.7f, [this, wasLast] {
            if (wasLast(dotDifferentColorToast_) || wasLast(dragToast)) HideToast();
        });
    }
    dotDifferentColorToast_->OnCorrectEvent();
    if (!animate) return;
    PlayChord();
    grid->AnimateLineComplete(CurrentLevel(), line);
    Haptic::MediumFeedback();
}

void Flow::PlayChord()
{
    for (int note : {0, 2, 4}) PlayPianoSound(note);
}

void Flow::PlayPianoSound(int note)
{
    PlayAudio(pianoSound, {.pitch = SoundAscender::GetPitch(note), .volume = 0.5f});
}

}  // namespace lumidor::flow
