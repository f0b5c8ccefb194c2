// Presses on the die and on pieces, and the hints that they may bring.
#include <algorithm>

#include "gameframework/widgets/die.h"
#include "games/race/ludo/controller.h"
#include "games/race/ludo/geometry.h"
#include "platform/draw/camera.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::ludo {
namespace {

// Measured in the board's own units and widened by the variant: an adjustment of 0.2 makes it 156.
constexpr float diceRadius = 130;     // of a press
constexpr float lowOnTheBoard = 400;  // there a toast has to point down

// The tap radius. A much larger one on the ring would make a press on one of two neighbours ambiguous.
float RadiusOf(const Board& board, Piece piece)
{
    // Squares next to each other lie 64 apart, so two circles of 40 overlap on the ring, which
    // PieceChosenAt has to sort out. Places in a yard are 160 apart, and circles of 64 stay clear
    // of each other.
    return board.SlotOf(piece) ? 40 : 64;
}

}  // namespace

void LudoController::OnFrame()
{
    // A debugging aid.
    if (LUMIDOR_DEVELOPMENT && Input::LetterWentDown('j'))
        for (Player side : sides)
            for (Piece piece : GetPieces(side)) boardView->PlayWinParticle(piece);

    for (auto& touch : Input::Touches()) {
        // Only the start of a touch counts, so a held finger presses once. Touches over the UI are
        // left to it: the roll button calls ButtonTakeTurn itself, and the same tap handled here
        // too would ask twice.
        if (touch.phase != TouchPhase::Began || !canTap() || IsBot() || TouchExtensions::IsOverUI(touch))
            continue;
        // The point is brought into the board's local space, the one in which PlaceOf and the
        // die's position are given.
        OnPress(boardView->object.ToLocal(object.Find<Camera>()->ScreenToWorld(touch.position)).xy());
    }
}

void LudoController::OnPress(Vec2 at)
{
    auto& die = boardView->dice().object;
    // The die is tested before the flags, so a tap on it after the roll still reaches
    // ButtonTakeTurn, which may then hint that a piece is to be chosen.
    if (die.IsActiveSelf() &&
        Distance(at, die.At().xy()) < diceRadius * (1 + variants().GetDistAdj(DiceTapRadius)))
        return ButtonTakeTurn();
    if (canTapToRoll_) return ConsiderRollToast(at);

    auto piece = isChoosingPiece_ ? PieceChosenAt(at) : std::nullopt;
    if (!piece) return;
    // Cleared before the move starts, so that a second press during the hops cannot start another
    // one.
    isChoosingPiece_ = false;
    selectPieceToast_.OnCorrectEvent();
    // MovePiece reads the chosen piece from round_, so it has to be noted first.
    round_.NotePieceSelected(piece);
    StartRoutine(MovePiece());
}

std::vector<Piece> LudoController::PiecesByDistance(Vec2 at) const
{
    auto own = GetPieces(round_.currentPlayer);
    // Being stable, the sort keeps pieces at equal distance, such as those sharing a square, in
    // the order of GetPieces.
    std::ranges::stable_sort(own, {},
                             [&](Piece piece) { return Distance(at, PlaceOf(round_.board, piece)); });
    return {own.begin(), own.end()};
}

// A press that is also near a piece on another square chooses nothing.
std::optional<Piece> LudoController::PieceChosenAt(Vec2 at) const
{
    auto& board = round_.board;
    auto pieces = PiecesByDistance(at);
    Piece closest = pieces.front();
    // Pieces on the closest one's square are no rivals, since moving either comes to the same.
    // Locked pieces all have an empty slot and so count as one place too.
    auto second = std::ranges::find_if(
        pieces, [&](Piece piece) { return board.SlotOf(piece) != board.SlotOf(closest); });
    float growth = variants().GetDistAdj(PieceTapRadius);
    // Without a widened tap radius the rival's circle is halved: on the ring a press must be
    // within 20 of it to be ambiguous, otherwise within 40.
    bool isAmbiguous = second != pieces.end() && Distance(at, PlaceOf(board, *second)) <
                                                     RadiusOf(board, *second) / (growth > 0 ? 1 : 2);
    bool isHit = Distance(at, PlaceOf(board, closest)) < RadiusOf(board, closest) * (1 + growth);
    // A refused press leaves isChoosingPiece_ set, so the person can simply press again.
    if (isAmbiguous || !isHit || !board.GetSlotAfterMove(closest, round_.lastDiceRoll)) return {};
    return closest;
}

void LudoController::ConsiderRollToast(Vec2 at)
{
    int variant = rollToast.In(variants().values);
    Piece closest = PiecesByDistance(at).front();
    // A variant below 1 turns the hint off, and a press away from the person's pieces is not taken
    // as an attempt to move one.
    if (variant < 1 || Distance(at, PlaceOf(round_.board, closest)) >= RadiusOf(round_.board, closest))
        return;
    rollToast_.PointAt(&boardView->DicePlace(round_.currentPlayer), PointDir::DownLeft);
    rollToast_.OnConfusedInputEvent({.waitExtraNEventsBeforeConsider = variant == 2});
}

// The toast is shown only once: it explains why a piece captured nothing.
void LudoController::ConsiderSafeNoCaptureToastShow(Slot slot)
{
    // This looks at the board before the move, and the answer is only queued, because the toast is
    // to point at the piece where it lands.
    bool isSpared = slot.isSafePlace() && round_.board.HoldsOpponentOf(slot, round_.currentPlayer);
    if (isSpared && variants().SecondsOfSafeSquareToast() > 0 && safeNoCaptureToast_.NumShows() == 0)
        queuedSafeNoCaptureToastShowSlot_ = slot;
}

Routine LudoController::ShowAnyQueuedToastNowThatMoved(Piece piece)
{
    // Taking the square empties the queue, so one landing cannot bring the toast twice.
    Square slot = std::exchange(queuedSafeNoCaptureToastShowSlot_, {});
    if (!slot) co_return;

    // With two people BLUE looks from the opposite side, so the place is turned by half: (-200,
    // 450) is seen as (200, -450), which is low and to the right.
    bool sitsAtTheTop = piece.player == Player::BLUE && !isVsComputer;
    Vec2 seen = PlaceOf(*slot) * (sitsAtTheTop ? -1 : 1);
    bool isLow = seen.y < -lowOnTheBoard, isLeft = seen.x < 0;
    auto direction = isLow ? (isLeft ? PointDir::DownLeft : PointDir::DownRight)
                           : (isLeft ? PointDir::UpLeft : PointDir::UpRight);
    safeNoCaptureToast_.PointAt(&boardView->ObjectOf(piece), direction);
    // The toast may outlast the controller, hence the reference that is tested before use.
    auto onHide = [self = Ref(*this)] {
        if (self) self->isToastHidden_ = true;
    };
    // A toast that was not shown counts as hidden at once, and the wait below is skipped.
    isToastHidden_ =
        !safeNoCaptureToast_.JustShowToast({.onHide = onHide, .yOffsetOverride = isLow ? 10 : -140});
    // Waiting in steps of a second lets the game go on within about a second of the toast's
    // hiding. MovePiece awaits this routine, so captures and the next turn are held back
    // meanwhile.
    for (int second = 0; second < variants().SecondsOfSafeSquareToast() && !isToastHidden_; ++second)
        co_await Seconds(1);
}

}  // namespace lumidor::ludo
