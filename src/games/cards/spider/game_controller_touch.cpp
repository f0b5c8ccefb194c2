// A short touch is a tap. One that has travelled far enough after a moment drags the run under it.
#include "foundation/scene_util.h"
#include "games/cards/spider/game_controller.h"
#include "platform/draw/screen.h"

namespace lumidor::spider {
namespace {

// At the usual 100 dpi the finger has to travel 8 pixels, at 400 dpi 32.
constexpr float dragStartDistanceInch = 0.08f, dragStartDelay = 0.2f, usualDpi = 100;
constexpr int dragBaseSortingOrder = 2000;

}  // namespace

bool SpiderGameController::OnTouch(const Touch& touch)
{
    switch (touch.phase) {
        case TouchPhase::Began: return PressStart(touch.position);
        case TouchPhase::Moved:
        // A mouse may rest before the drag begins.
        case TouchPhase::Stationary: PressUpdate(touch.position); break;
        case TouchPhase::Ended: PressEnd(touch.position); break;
        case TouchPhase::Canceled: PressCancel(); break;
    }
    return press_.has_value();
}

bool SpiderGameController::PressStart(Vec2 position)
{
    // One press at a time: a second finger can't replace the first.
    if (press_ || round_.IsWon()) return false;
    Vec3 point = gameCamera->ScreenToWorld(position);
    SceneCardBase* card = TouchableCardAt(object, point);
    if (!card) card = table_.StockCardNear(point);
    if (!card || CardAnimator::IsAnimating(*card)) return false;
    press_ = {static_cast<ClassicSceneCard*>(card), position};
    return true;
}

void SpiderGameController::PressUpdate(Vec2 position)
{
    if (!press_) return;
    float dpi = Screen::Dpi() > 0 ? Screen::Dpi() : usualDpi;
    if (!press_->isDraggingCards && press_->pressStartTimer.Seconds() > dragStartDelay &&
        Distance(position, press_->pressStartPosition) >= dragStartDistanceInch * dpi)
        DragStart();
    // dragSrcColumn is empty for a card outside the columns, so there is no run to move.
    if (press_->dragSrcColumn) DragUpdate(position);
}

void SpiderGameController::PressEnd(Vec2 position)
{
    if (!press_) return;
    if (press_->dragSrcColumn) return DragEnd(position);
    Press press = TakePress();
    // A drag that began outside the columns has isDraggingCards set but no source, and so ends as
    // neither a drop nor a tap.
    if (!press.isDraggingCards) Tapped(*press.pressedCard);
}

void SpiderGameController::PressCancel()
{
    if (!press_) return;
    // The source column in the round still holds the dragged run, so arranging it puts the cards
    // back.
    if (auto source = TakePress().dragSrcColumn)
        AddTakeoverAnimationDuration(table_.tableauColumns[*source]->ArrangeAndReveal());
}

// Needs a press. Highlight and shadows are ended while press_ still names the column and the
// cards; then the caller gets the press and press_ is empty, so a move made from it finds nothing
// to cancel.
SpiderGameController::Press SpiderGameController::TakePress()
{
    SetDragHighlightColumn({});
    for (auto* card : press_->dragSequence) table_.CardOf(card->Card()).cardProps.SetLifted(false);
    return *std::exchange(press_, std::nullopt);
}

// --- taps -------------------------------------------------------------------------------------------

void SpiderGameController::Tapped(ClassicSceneCard& card)
{
    if (table_.IsInStockpile(card))
        Play(round_.DealFromStockpile());
    else if (auto column = round_.TableauColumnIndex(card.Card()))
        TryMoveColumnCard(*column, card);
    else
        table_.cardAnimator.JiggleCard(card);
}

void SpiderGameController::TryMoveColumnCard(int column, ClassicSceneCard& card)
{
    // A complete run goes home whichever card of its column was tapped; failing that another
    // column is looked for, and a card without a target jiggles.
    if (MoveToFoundationIfTopSequenceComplete(column)) return;
    if (auto best = round_.FindBestMove(column, card.Card())) return Play(round_.MoveRun(card.Card(), *best));
    cardSoundFx.PlayJiggleSfx();
    table_.cardAnimator.JiggleCard(card);
}

// --- drags ------------------------------------------------------------------------------------------

void SpiderGameController::DragStart()
{
    ClassicCard pressed = press_->pressedCard->Card();
    press_->isDraggingCards = true;
    press_->dragSrcColumn = round_.TableauColumnIndex(pressed);
    if (!press_->dragSrcColumn) return table_.cardAnimator.JiggleCard(*press_->pressedCard);

    press_->dragSequence = table_.CardsOf(round_.columns[*press_->dragSrcColumn].GetTopSubSequence(pressed));
    for (int order = dragBaseSortingOrder; auto* card : press_->dragSequence) {
        // Finishing the animation first makes the position stored below the card's resting place.
        CardAnimator::CompleteAnimations(*card);
        table_.CardOf(card->Card()).cardProps.SetLifted(true);
        card->SetCanInteract(false);
        // Rising orders from 2000 keep the cards of the run in sequence.
        card->SetSortingOrder(order++);
        press_->dragSequenceInitialPositions.push_back(card->object.Position());
    }
}

void SpiderGameController::DragUpdate(Vec2 position)
{
    Vec3 point = gameCamera->ScreenToWorld(position);
    // Added to the initial positions and not to the present ones, so that nothing accumulates from
    // frame to frame.
    Vec3 offset = point - gameCamera->ScreenToWorld(press_->pressStartPosition);
    for (std::size_t i = 0; i < press_->dragSequence.size(); ++i)
        press_->dragSequence[i]->object.SetPosition(press_->dragSequenceInitialPositions[i] + offset);
    // Over the foundation a complete run has no target column, so DragEnd never has to choose
    // between the two.
    SetDragHighlightColumn(IsOverFoundation(point) ? std::nullopt : DropColumnAt(point));
}

void SpiderGameController::DragEnd(Vec2 position)
{
    // The release may lie elsewhere than the last update, so the target is worked out anew.
    DragUpdate(position);
    auto target = press_->dragHighlightColumn;
    bool goesHome = IsOverFoundation(gameCamera->ScreenToWorld(position));
    if (!target && !goesHome) {
        cardSoundFx.PlayJiggleSfx();
        return PressCancel();
    }
    Press press = TakePress();
    if (target) return Play(round_.MoveRun(press.pressedCard->Card(), *target), MovedBy::Drag);

    ++round_.numMoves;
    // Covers the 0.08 s wait and the flight, so that PlaySequence does not send the same run home
    // in the meantime.
    AddTakeoverAnimationDuration(delayBeforeMoveCompletedSequenceToTop + table_.cardAnimator.MoveDuration());
    DoAfterDelay(*this, delayBeforeMoveCompletedSequenceToTop, [this, column = *press.dragSrcColumn] {
        // If the run is no longer complete by then, arranging the column settles its cards again.
        if (!MoveToFoundationIfTopSequenceComplete(column)) table_.tableauColumns[column]->ArrangeAndReveal();
    });
}

bool SpiderGameController::IsOverFoundation(Vec3 point) const
{
    return press_->dragSequence.size() == completeRun && table_.IsInFoundationDropArea(point);
}

// The column under the finger; failing that a neighbour, if only one of them takes the run.
std::optional<int> SpiderGameController::DropColumnAt(Vec3 point) const
{
    std::vector<int> matchingColumns;
    for (int i = 0; i < round_.NumActiveColumns(); ++i) {
        if (!round_.columns[i].CanPlace(press_->pressedCard->Card())) continue;
        // A direct hit wins at once, even if earlier columns matched leniently; with two lenient
        // matches and no hit the answer is empty.
        if (table_.tableauColumns[i]->IsWorldPointInDropArea(point)) return i;
        if (table_.tableauColumns[i]->IsWorldPointInDropAreaLenient(point)) matchingColumns.push_back(i);
    }
    if (matchingColumns.size() != 1) return {};
    return matchingColumns.front();
}

void SpiderGameController::SetDragHighlightColumn(std::optional<int> column)
{
    // The old column is cleared first, so that one that stays the target ends up highlighted.
    if (auto before = std::exchange(press_->dragHighlightColumn, column))
        table_.tableauColumns[*before]->Highlight(false);
    if (column) table_.tableauColumns[*column]->Highlight(true);
}

}  // namespace lumidor::spider
