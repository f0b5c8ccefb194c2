/*
 * Builds the squares once, then keeps a grid of piece views that mirrors the board. Show compares
 * a whole position with that grid and replaces what differs, while Play carries out a single move
 * in it with animation. The other methods find their pieces through the same grid, so it has to
 * match the position whenever squares are passed in. Highlights hang under an object of their own
 * and can be wiped without touching the pieces.
 */
#include "games/board/draughts/board_view.h"

#include "collections/list_extensions.h"
#include "games/board/shared/board_look.h"
#include "games/board/shared/touch_area.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::draughts {
namespace {

constexpr float pitch = 120, margin = 20, squareRadius = 10;
constexpr Vec2 squareSize{pitch - 2, pitch - 2};
constexpr Tint lightSquare = Palette::Pair(0xF1F5EC, 0x6A8076),
               darkSquare = Palette::Pair(0xB4D0B0, 0x3A5047);

}  // namespace

Vec2 BoardView::PlaceOf(Vec2i square)
{
    // The middle of the board is the origin, between squares 3 and 4. Square (0, 0) lands at
    // (-420, -420) and (7, 7) at (420, 420).
    return (Vec2(square) - Vec2{3.5f, 3.5f}) * pitch;
}

BoardView::BoardView(std::function<void(Vec2i)> onTap)
{
    board::MakePanel(object, Vec2{1, 1} * (boardSize * pitch + 2 * margin), 40);
    for (auto [piece, x, y] : pieces_) {
        Vec2i square{x, y};
        auto& cell = object.Add(SquareName(square), {.at = PlaceOf(square), .size = squareSize});
        // An even sum is dark, in agreement with darkSquares: (0, 0) and (1, 1) both carry pieces.
        cell.With<Shape>((x + y) % 2 ? lightSquare : darkSquare, squareRadius);
        // Without a callback the squares get no touch area, and the board is for display alone.
        if (onTap) cell.With<board::TouchArea>(object, [onTap, square] { onTap(square); });
    }
    highlights_ = object.Add("Highlights");
    piecesParent_ = object.Add("Pieces");
}

void BoardView::Show(const Board& position)
{
    RemoveHighlightedBoxes();
    RemoveMandatoryMarkers();
    for (auto square : darkSquares) {
        auto& shown = pieces_.Get(square);
        auto wanted = position[square].pezzoSopra;
        // A piece that changed side or was crowned is removed here. KillPiece empties the slot
        // that `shown` refers to, so the next test sees it empty and creates the replacement.
        if (shown && shown->Shown() != wanted) KillPiece(square);
        if (!shown && wanted) GeneratePiece(square, *wanted);
    }
}

void BoardView::GeneratePiece(Vec2i square, Piece piece)
{
    auto& shown = piecesParent_->Add("Piece", {.at = PlaceOf(square)});
    pieces_.Get(square) = shown.With<PezzoDama>(piece);
    board::PopIn(shown);
}

void BoardView::KillPiece(Vec2i square)
{
    // The slot is emptied at once, so later lookups do not find a piece that is still popping out.
    // The square must hold one.
    board::PopOut(std::exchange(pieces_.Get(square), {})->object);
}

SceneObject& BoardView::Highlight(Vec2i square, float opacity)
{
    auto& highlight = highlights_->Add("Highlight", {.at = PlaceOf(square), .size = squareSize});
    highlight.With<Shape>(Palette::honey.WithAlpha(opacity), squareRadius);
    return highlight;
}

void BoardView::Select(Vec2i piece, const std::vector<Vec2i>& targets)
{
    RemoveHighlightedBoxes();
    Highlight(piece, 1);
    GameTween::Punch(pieces_.Get(piece), 1.2f, 1, 0.15f);
    HighlightBoxes(targets);
}

void BoardView::HighlightBoxes(const std::vector<Vec2i>& targets)
{
    for (auto target : targets) {
        // The dot is a child of its highlight and is deleted with it. Both radii are half the
        // size, giving circles with a white ring 9 wide.
        auto& dot = Highlight(target, 0.45f).Add("Target", {.size = {66, 66}});
        dot.With<Shape>(Palette::white, 33.f);
        dot.Add("Middle", {.size = {48, 48}}).With<Shape>(Palette::honey, 24.f);
        board::PopIn(dot);
    }
}

void BoardView::RemoveHighlightedBoxes()
{
    highlights_->DeleteAllChildren();
}

void BoardView::MarkAsMandatory(const std::vector<Vec2i>& pieces)
{
    for (auto square : darkSquares) {
        // A listed square must hold a piece, since it is used unchecked. Going through the dark
        // squares also takes old marks off the rest, so an empty list clears them.
        if (Contains(pieces, square))
            pieces_.Get(square)->MarkAsMandatory();
        else if (auto piece = pieces_.Get(square))
            piece->RemoveMandatoryMark();
    }
}

void BoardView::PointOut(const std::vector<Vec2i>& pieces)
{
    for (auto square : pieces)
        if (auto piece = pieces_.Get(square)) GameTween::Punch(piece, 1.333f, 1, 0.3f).SetDelay(0.45f);
}

void BoardView::Play(Move move, bool promoted)
{
    RemoveHighlightedBoxes();
    RemoveMandatoryMarkers();
    if (move.IsJump()) KillPiece(move.GetBoxInMiddle());
    // The grid changes before the glide starts and describes the new position while the piece is
    // still on its way.
    auto piece = pieces_.Get(move.to) = std::exchange(pieces_.Get(move.from), {});
    piece->object.SetLast();
    constexpr float seconds = 0.4f;
    // A glide still running would pull the piece towards its previous target.
    GameTween::Cancel(piece, TweenKind::Move);
    GameTween::Move(piece, PlaceOf(move.to), seconds).SetLocalCoordinate().SetCurve(Ease::OutQuad);
    GameTween::Punch(piece, 1.18f, 1, seconds);
    if (promoted) piece->Promote();
}

}  // namespace lumidor::draughts
