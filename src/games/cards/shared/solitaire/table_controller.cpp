/*
 * Turns touches into moves and runs the timed steps of a game, from the deal to the finish. A
 * press grabs a run and fills `drag_`, later touches move the held cards and renew the drop, and
 * the end of the touch either passes a move to the game's MoveCards or sends the cards back. The
 * derived game supplies the rules through virtual methods. UseTable has to come first, as OnFrame
 * does nothing without a view.
 */
#include "games/cards/shared/solitaire/table_controller.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/draw/screen.h"
#include "platform/input/pointer.h"
#include "platform/scene/time.h"

namespace lumidor::cards {
namespace {

constexpr float longestTap = 0.2f, farthestTap = 50;  // seconds and canvas pixels
constexpr float resumeQuestionDelay = 0.3f;

constexpr const char* moveToTargetSound = "card_home";
// A major scale from the ace to the king.
constexpr float pitches[king] = {1, 1.122f, 1.26f, 1.335f, 1.498f, 1.682f, 1.888f,
                                 2, 2.245f, 2.52f, 2.67f,  2.997f, 3.364f};

}  // namespace

void TableController::UseTable(CardTable& table)
{
    // The scene must have set its references before this call, since the undo button is
    // dereferenced here.
    view = table;
    table.myCamera = myCamera;
    table.undoButton = undoButton->object;
}

void TableController::OnFrame()
{
    if (!view) return;
    // Done before the question of taps, so that the layout also follows the screen while touches
    // are blocked.
    AdjustYOffset(*layoutParent, View().AllPiles().front()->Position().y, CloseButtonWorldPosBottomY(),
                  maxSpaceAtTopOfScreen);
    if (canTap()) return dragManager_.CheckForTouch2([this](const Touch& touch) { return OnTouch(touch); });
    // Tapping can become forbidden in the middle of a drag. Both the manager's drag and the held
    // cards are then given up, or the run would stay in the air.
    dragManager_.EndAnyDrag();
    if (IsDragging()) ReturnCards();
}

// --- touches ----------------------------------------------------------------------------------------

bool TableController::OnTouch(const Touch& touch)
{
    if (!dragManager_.AlreadyDragging()) return OnClick(touch);
    // `drag_` is also cleared elsewhere, as by DealCo, so a touch that is still being followed may
    // have no cards left.
    if (!IsDragging()) return false;
    if (touch.phase == TouchPhase::Canceled) {
        ReturnCards();
        return false;
    }
    Vec2 at = View().FromScreen(touch.position) + drag_->deltaTouch;
    View().MoveHeldTo(at);
    // The drop is renewed before the end of the touch is handled, so EndDrag decides by the
    // finger's last position.
    drag_->drop = GetAvailablePile(drag_->run, drag_->origin, at);
    // The origin isn't lit, because a drop there is just a return.
    View().HighlightOnly(drag_->drop.pile != drag_->origin ? drag_->drop.pile : std::nullopt);
    if (touch.phase == TouchPhase::Ended) EndDrag(touch);
    return true;
}

bool TableController::OnClick(const Touch& touch)
{
    Vec2 point = View().FromScreen(touch.position);
    // OnPress is asked before a card is looked up, so the game can claim a press even where a card
    // lies.
    if (Pointer::IsOverWidget(touch.position) || OnPress(point)) return false;
    CardBase* card = View().CardAt(point);
    if (!card || IsLocked(*card->currentPile)) return false;
    CardList run = Grab(card->Info());
    if (run.empty()) return false;
    // Keeps the card's offset from the finger, so it doesn't jump when picked up: a card at (1, 2)
    // pressed at (1.1, 1.8) gives (-0.1, 0.2), which OnTouch adds to each new position. The drop
    // stays empty until then.
    drag_ = {run, *card->currentPile, card->object.At().xy() - point, Time::Now(), touch.position};
    View().Hold(run);
    return true;
}

void TableController::EndDrag(const Touch& touch)
{
    // A tap has to be both short and nearly still. The distance is scaled from canvas to screen
    // pixels: at a scale of 2 the finger may stray up to 100 of them.
    bool wasClicked = Time::Now() - drag_->clickTime < longestTap &&
                      Distance(touch.position, drag_->clickPosition) < farthestTap * Screen::CanvasScale();
    // A tap lets the game choose the destination and ignores the pile under the finger. If there
    // is none, tapped cards are shaken, while dragged ones go back after the player has been told
    // why, if the drop has something to tell.
    auto destination = wasClicked ? OnCardsTapped(drag_->run) : drag_->drop.pile;
    if (!wasClicked && !destination && drag_->drop.callIfEndDragWithThis) drag_->drop.callIfEndDragWithThis();
    if (!destination && wasClicked) return RefuseCards();
    if (!destination || destination == drag_->origin) return ReturnCards();
    // Asks only for the game's own lock, not locked(), so cards still flying to the pile don't
    // prevent another move there.
    if (View()[*destination].locke.Locked()) {
        Log::Warning(
            Format("MoveCards - destPile ({0}) is locked (presumably as auto-moving involving it), "
                   "so can't do move, so setting destPile to null!",
                   *destination));
        return ReturnCards();
    }

    // The move copies the run before `drag_` is emptied, and MoveCards thus runs with no drag in
    // progress. The sound comes last because it depends on how far the card is from its new place.
    Move move{drag_->run, drag_->origin, *destination};
    drag_.reset();
    View().Release();
    MoveCards(move);
    PlayMoveSoundOf(move);
}

void TableController::ReturnCards()
{
    // Needs a drag in progress. Taking it out first means that OnReturn already sees none, while
    // the run and origin remain at hand here.
    Drag drag = *std::exchange(drag_, std::nullopt);
    View().Release();
    View().Show(GetTable());
    PlayMoveSound(View().GetCard(drag.run.front()).IsFarFromItsPlace());
    OnReturn(drag.origin);
}

void TableController::RefuseCards()
{
    // A copy, since ReturnCards empties `drag_`.
    CardList run = drag_->run;
    ReturnCards();
    for (CardInfo card : run) View().GetCard(card).Jiggle();
}

// --- steps of a game --------------------------------------------------------------------------------

Routine TableController::DealCo()
{
    Block(Dealing);
    drag_.reset();
    isEnding = false;
    winEffect->object.SetActive(false);
    sounds.Stop();
    sounds.PlayCardMoveSfx(deckSize);
    co_await Seconds(View().Deal(GetTable()));
    // The time Deal returns may pass before the last card has settled, so touches stay blocked
    // until the view is at rest too.
    co_await Until([this] { return View().IsAtRest(); });
    Unblock(Dealing);
}

Routine TableController::AskToResumeCo()
{
    Block(BeforeResumeQuestion);
    co_await Seconds(resumeQuestionDelay);
    OnDidLoad();
    Unblock(BeforeResumeQuestion);
}

// The move is taken by value because the coroutine goes on after its caller's argument may be
// gone.
Routine TableController::LandingCo(Move move)
{
    CardBase* card = &View().GetCard(move.movedCards.front());
    co_await Until([card] { return !card->locked; });
    // The card may have been sent elsewhere during the wait, so its present pile is checked as
    // well. A five takes entry 5 - 1 = 4, a pitch of 1.498.
    if (move.destinationPile.IsTargetPile() && card->currentPile == move.destinationPile)
        PlayAudio(moveToTargetSound, {.pitch = pitches[card->Info().number - ace]});
}

Routine TableController::FinishCo(float delay)
{
    co_await Seconds(delay);
    co_await Until([this] { return !IsHeldByApp(); });
    GameFinishedSingle(GameFinishedState::SINGLE_WIN);
}

void TableController::ShowWinEffect()
{
    PlayEffect(*winEffect);
    PlayAudio(winGameSound);
}

void TableController::PlayMoveSound(bool far)
{
    if (far) PlayAudio(moveCardSound);
}

void TableController::PlayMoveSoundOf(const Move& move)
{
    PlayMoveSound(View().GetCard(move.movedCards.front()).IsFarFromItsPlace());
}

ConfusedInput TableController::Highlighting(CardList cards, std::vector<PileId> piles) const
{
    // These functions run later, so they own copies of the cards and piles, and check that the
    // table still exists.
    auto glow = [table = view, cards, piles](bool state) {
        if (table) table->HighlightBorders(cards, piles, state);
    };
    return {.onChoseToShow = [glow] { glow(true); }, .onHide = [glow] { glow(false); }};
}

std::vector<PileId> TableController::IdsOf(std::span<const Pile> piles)
{
    std::vector<PileId> ids;
    for (auto& pile : piles) ids.push_back(pile.id);
    return ids;
}

}  // namespace lumidor::cards
