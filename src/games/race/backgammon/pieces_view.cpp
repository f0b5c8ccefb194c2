/*
 * Draws the pieces and keeps them where a BackgammonBoard says they are. SpotOf turns a board and
 * a piece into a position, a level and a tray flag; Show applies that at once, while Move and
 * UpdatePiecesPositions animate towards it. Each piece remembers its latest target in spot, which
 * tells the update who still has to move. The board passed in must already contain the move that
 * is to be shown. A deal puts the pieces back first and then runs one routine per side, which
 * sends them out with Move.
 */
#include "games/race/backgammon/pieces_view.h"

#include "foundation/text/format.h"
#include "gameframework/effects/vfx_manager.h"
#include "gameframework/widgets/pieces.h"
#include "games/race/backgammon/geometry.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::backgammon {
namespace {

// A lying piece has its level as its order, at most 14 on a point. The counts at 29 are above
// those, and a travelling piece at 30 is above the counts.
constexpr int travellingOrder = 2 * piecesPerSide, countOrder = travellingOrder - 1;
constexpr Vec3 flat{1, 1, 1}, onEdge{0.4f, 0.68f, 1};  // scales; a piece in its tray stands on edge
constexpr float secondsToMakeRoom = 0.15f;

// In seconds: between runs from one start to the next, not from an arrival. With 0.25 and 0.1, up
// to three pieces of a side are under way at once.
struct Timing {
    float move, between;
};
constexpr Timing opening{0.25f, 0.1f}, loadingPilons{0.1f, 0.05f}, loadingBar{0.2f, 0.2f};
constexpr float secondsIntoTrayOnLoad = 0.25f;

template<class Visit>
void ForEachPiece(Visit visit)
{
    for (Player side : sides)
        for (int index = 0; index < piecesPerSide; ++index) visit(BackgammonPiece{side, index});
}

// Degrees, for an arrow that points up at rest. At the left end the track turns to the other row.
float DirectionOfTravel(Player player, int pilon)
{
    // RED goes from 0 up to 23, so left along the top and right along the bottom, and BLUE the
    // other way round; 90 points left, -90 right. At the left end RED on 11 turns down and BLUE on
    // 12 turns up.
    bool isRed = player == Player::RED;
    if (pilon == (isRed ? 11 : 12)) return isRed ? 180 : 0;
    return (Inwards(pilon) > 0) == isRed ? -90 : 90;
}

}  // namespace

PiecesView::PiecesView()
{
    // The pieces get no position here; Show or a deal has to place them.
    ForEachPiece([this](BackgammonPiece id) {
        auto& piece = Of(id);
        piece.object = object.Add(Format("Piece{0}{1}", id.PiecePlayer, id.PieceIndex));
        piece.object->With<SortingGroup>();
        piece.pieceSelected =
            piece.object->Add("Selected", {.at = {0, -2}, .size = {96, 96}, .active = false});
        piece.pieceSelected->With<Shape>(Palette::honey, 48.f);
        DrawAsDisc(piece.object->Add("Disc", {.size = {pieceSize, pieceSize}}), id.PiecePlayer);
        // The highlight of a selectable piece is an arrow in its direction of travel.
        piece.pieceHighlight = piece.object->Add("Highlight", {.size = {50, 50}, .active = false});
        piece.pieceHighlight->With<Shape>(PlayerMethods::GetColor(id.PiecePlayer), 25.f);
        piece.pieceHighlight->Add("Arrow", {.size = {44, 44}}).With<Image>("up", Palette::white);
    });
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) {
        auto& badge = object.Add("Count", {.at = PlaceOnPilon(pilon, 34), .size = {52, 52}, .active = false});
        badge.With<SortingGroup>(countOrder);
        badge.With<Shape>(Palette::white, 26.f);
        // Only the number is kept. ShowCounts reaches the badge as its parent.
        counts_[pilon] =
            badge.Add("Number", {.size = {48, 44}})
                .With<Text>("", TextStyle{.size = 34, .tint = Palette::darkInk, .weight = Weight::Bold});
    }
}

// Searches the points, then the bar. A piece found on neither has to be in its side's tray, or
// value() throws.
PiecesView::Spot PiecesView::SpotOf(const BackgammonBoard& board, BackgammonPiece piece)
{
    // Gives the size of the list if the piece is not in it, hence the tests for level < count.
    auto levelIn = [&](const Pieces& pieces) {
        return int(std::ranges::find(pieces, piece) - pieces.begin());
    };
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) {
        int count = board.Pilons[pilon].NumberOfPieces(), level = levelIn(board.Pilons[pilon].PiecesOnPilon);
        // The spot depends on the count too: up to five pieces lie 72 apart, but seven share the
        // 324 pixels from 40 to 364 and lie 54 apart. One piece coming or going can thus shift the
        // others.
        if (level < count) return {GetPiecePositionOnPilon(pilon, level, count), level};
    }
    auto& bar = board.boardCenter.pieces;
    if (int count = int(bar.size()), level = levelIn(bar); level < count)
        return {PlaceOnBar(level, count), level};
    int place = board.SlotOf(piece.PiecePlayer).PlaceOf(piece.PieceIndex).value();
    return {PlaceInTray(piece.PiecePlayer, place), 0, true};
}

Tween PiecesView::AnimatePieceToPosition(Piece& piece, Spot to, float seconds, float delay)
{
    // Set when the animation is ordered, not on arrival, so that UpdatePiecesPositions does not
    // start it again.
    piece.spot = to;
    auto& moved = *piece.object;
    // An earlier animation would otherwise go on pulling the piece to its old target.
    GameTween::Cancel(moved);
    moved.Get<SortingGroup>()->order = to.level;
    GameTween::Scale(moved, to.isInTray ? onEdge : flat, seconds).SetDelay(delay).SetCurve(Ease::Smooth);
    // Only the movement is returned, for callers to attach their callbacks; the scaling runs
    // beside it with the same timing.
    return GameTween::Move(moved, to.at, seconds).SetLocalCoordinate().SetDelay(delay).SetCurve(Ease::Smooth);
}

void PiecesView::Show(const BackgammonBoard& board)
{
    ForEachPiece([&](BackgammonPiece id) {
        Spot spot = Of(id).spot = SpotOf(board, id);
        auto& shown = *Of(id).object;
        // A tween still running would overwrite the position set below.
        GameTween::Cancel(shown);
        shown.Get<SortingGroup>()->order = spot.level;
        shown.SetAt(spot.at);
        shown.SetScale(spot.isInTray ? onEdge : flat);
    });
    ShowCounts(board);
}

void PiecesView::Move(const BackgammonBoard& board, BackgammonPiece piece, float seconds, float delay)
{
    Spot to = SpotOf(board, piece);
    bool goesToBar = std::ranges::count(board.boardCenter.pieces, piece) > 0;
    auto& sorting = *Of(piece).object->Get<SortingGroup>();
    // The piece is raised above the others when it sets off, after the delay, and gets its level
    // back on arrival. The burst also waits for the start, when the piece still lies where it was
    // hit.
    AnimatePieceToPosition(Of(piece), to, seconds, delay)
        .SetOnStart([this, piece, goesToBar, &sorting] {
            sorting.order = travellingOrder;
            if (goesToBar) ShowImpact(piece);
        })
        .SetOnComplete([&sorting, to] { sorting.order = to.level; });
}

void PiecesView::UpdatePiecesPositions(const BackgammonBoard& board)
{
    ForEachPiece([&](BackgammonPiece piece) {
        // A piece just sent off by Move already has its new spot, so it is skipped and its flight
        // is not cut short by the quicker animation.
        if (Spot spot = SpotOf(board, piece); spot != Of(piece).spot)
            AnimatePieceToPosition(Of(piece), spot, secondsToMakeRoom);
    });
    ShowCounts(board);
}

void PiecesView::ShowCounts(const BackgammonBoard& board)
{
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) {
        // Shown from the sixth piece on, when the pieces begin to overlap.
        counts_[pilon]->object.Parent()->SetActive(board.Pilons[pilon].NumberOfPieces() >
                                                   piecesWithoutOverlap);
        counts_[pilon]->Set(std::to_string(board.Pilons[pilon].NumberOfPieces()));
    }
}

void PiecesView::ShowImpact(BackgammonPiece piece)
{
    VFXManager::Esplosione(object, {.tipo = TipoImpatto::RadialePiccolo,
                                    .at = Of(piece).object->Position(),
                                    .colore = PlayerMethods::GetColor(piece.PiecePlayer),
                                    .dimensione = 20,
                                    .orderLayer = 250});
}

void PiecesView::HighlightPiece(BackgammonPiece piece, int pilon)
{
    Of(piece).pieceHighlight->SetActive(true);
    // The piece does not know its point, so the caller has to pass the one it lies on.
    Of(piece).pieceHighlight->SetTurn(DirectionOfTravel(piece.PiecePlayer, pilon));
}

void PiecesView::ClearMarks()
{
    ForEachPiece([this](BackgammonPiece piece) {
        Of(piece).pieceSelected->SetActive(false);
        Of(piece).pieceHighlight->SetActive(false);
    });
}

// --- dealing ----------------------------------------------------------------------------------------

void PiecesView::CreatePiecesAtStart(const BackgammonBoard& board)
{
    Deal(&PiecesView::MovePieceFromSlotToPilonsRoutine, board);
}

void PiecesView::LoadState(const BackgammonBoard& board)
{
    Deal(&PiecesView::MovePieceFromSlotToPilonsOnLoadRoutine, board);
}

// Both sides at the same time.
void PiecesView::Deal(Routine (PiecesView::*dealSide)(BackgammonBoard, Player), const BackgammonBoard& board)
{
    // Also cancels what an interrupted deal left in flight.
    Show(BackgammonBoard::Of({}));
    for (Player side : sides) {
        // Otherwise an old deal would go on sending the same pieces to the spots of its own board.
        dealing_[side == Player::BLUE].Stop();
        dealing_[side == Player::BLUE] = StartRoutine((this->*dealSide)(board, side));
    }
}

Routine PiecesView::MovePieceFromSlotToPilonsRoutine(BackgammonBoard board, Player side)
{
    for (int index = 0; index < piecesPerSide; ++index) {
        Move(board, {side, index}, opening.move);
        co_await Seconds(opening.between);
    }
}

Routine PiecesView::MovePieceFromSlotToPilonsOnLoadRoutine(BackgammonBoard board, Player side)
{
    // Targets come from the complete board, so each piece flies straight to its final spot, even
    // if its neighbours have not set off yet.
    for (auto& pilon : board.Pilons) {
        if (!pilon.Holds(side)) continue;
        for (auto piece : pilon.PiecesOnPilon) {
            Move(board, piece, loadingPilons.move);
            co_await Seconds(loadingPilons.between);
        }
    }
    // The tray is left until the last piece for the bar has had its time.
    co_await MovePieceFromSlotToCenterOnLoadRoutine(board, side);
    RestorePiecesAlreadyRemovedOnLoad(board, side);
    ShowCounts(board);
}

Routine PiecesView::MovePieceFromSlotToCenterOnLoadRoutine(BackgammonBoard board, Player side)
{
    for (int index : board.boardCenter.GetAllPiecesIndexOnCenter(side)) {
        Move(board, {side, index}, loadingBar.move);
        co_await Seconds(loadingBar.between);
    }
}

// Those that stay in the tray close up.
void PiecesView::RestorePiecesAlreadyRemovedOnLoad(const BackgammonBoard& board, Player side)
{
    // Empty places are skipped. The others all start at the same moment, with no wait between
    // them.
    for (auto index : board.SlotOf(side).slotsWithPieces)
        if (index) Move(board, {side, *index}, secondsIntoTrayOnLoad);
}

}  // namespace lumidor::backgammon
