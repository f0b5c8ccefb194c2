/*
 * Draws a position and its markers with objects that are built once or taken from pools. Squares
 * are numbered as in the engine; the perspective changes only where their tiles lie, and pieces,
 * highlights and targets take their places from the tiles. After a change of perspective,
 * SetBoardPieces therefore has to run again, followed by FlipPieces where pieces should face the
 * other way. Removed pieces fade out before their pool takes them back, so old and new ones
 * overlap for a moment.
 */
#include "games/chess/shared/view/board_view.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "framework/tween/anim_utils.h"
#include "platform/base/palette.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"

namespace lumidor::chess {
namespace {

// In squares.
constexpr Vec2 tileSize{0.984f, 0.984f}, dotSize{0.3f, 0.3f}, ringSize{0.94f, 0.94f};
constexpr float tileRadius = 0.083f, frameWidth = 1 / 6.f, frameRadius = 1 / 3.f;
// Highlights lie below the rings and dots of possible moves.
constexpr int highlightOrder = 5, targetOrder = 10;

// Created hidden and without a place; Highlight moves it to a square and switches it on.
SceneObject& AddHighlight(SceneObject& board, const std::string& name, Tint tint)
{
    auto& highlight = board.Add(name, {.size = tileSize, .active = false});
    highlight.With<Shape>(tint, tileRadius).order = highlightOrder;
    return highlight;
}

SceneObject& AddCheckWarning(SceneObject& board)
{
    auto& warning = board.Add("Check", {.size = ringSize, .active = false});
    // One step above the highlights, so that the warning still shows on a king's square that is
    // highlighted too.
    warning.With<Shape>(Palette::coral, 1).order = highlightOrder + 1;
    warning.Add("Sparks")
        .With<Particles>(Burst{.picture = "spark",
                               .tints = {Palette::coral},
                               .seconds = 0.8f,
                               .size = 0.22f,
                               .sizeSpread = 0.06f,
                               .speed = 0.9f,
                               .speedSpread = 0.2f,
                               .gravity = 0,
                               .drag = 0.5f,
                               .rate = 9})
        .order = highlightOrder + 1;
    return warning;
}

void BuildValidMove(SceneObject& marker)
{
    // No size is set here, since ShowTargets chooses between dot and ring at each use.
    marker.With<Shape>(Palette::honey, 1).order = targetOrder;
}

void BuildInvalidMove(SceneObject& marker)
{
    marker.SetSize(dotSize);
    // Above a resting piece, because an invalid target may be occupied.
    marker.With<Image>("cross", Palette::darkInk.WithAlpha(0.45f)).order = Chess2Piece::restingOrder + 1;
}

}  // namespace

std::string Chess2Square::ToString() const
{
    return Format("[coord:{0}={1},piecePos:{2}]", coordinate,
                  ConvertSquareToAlgebraic(ConvertXYToSquare(coordinate)), PiecePosition());
}

BoardView::BoardView(const BoardColors& colors)
    : playerMoveHighlight1_(AddHighlight(object, "PlayerFrom", Palette::honey.WithAlpha(0.65f))),
      playerMoveHighlight2_(AddHighlight(object, "PlayerTo", Palette::honey.WithAlpha(0.8f))),
      opponentMoveHighlight1_(AddHighlight(object, "OpponentFrom", Palette::coral.WithAlpha(0.55f))),
      opponentMoveHighlight2_(AddHighlight(object, "OpponentTo", Palette::coral.WithAlpha(0.75f))),
      hintHighlight_(AddHighlight(object, "HintedSquare", Palette::leaf.WithAlpha(0.85f))),
      avvertimentoScacco_(AddCheckWarning(object)),
      poolPieces_(*this, [](SceneObject& piece) { piece.With<Chess2Piece>(); }),
      poolValidMoves_(*this, BuildValidMove),
      poolInvalidMoves_(*this, BuildInvalidMove)
{
    object.With<SortingGroup>();
    // Centred on the board and a sixth of a square wider on each side, about 8.33 in all.
    auto& frame = object.Add("Frame", {.at = {4, 4}, .size = Vec2{8, 8} + Vec2{2, 2} * frameWidth});
    frame.With<Shape>(Palette::card, frameRadius, 0.1f).edgeTint = Color{0, 0, 0, 0.15f};
    for (int square = 0; square < 64; ++square) {
        board_[square].coordinate = ConvertSquareToXY(square);
        board_[square].tile = object.Add(ConvertSquareToAlgebraic(square), {.size = tileSize});
        // The file and rank of a1 add up to an even number, which makes it dark; b1 is odd and
        // light.
        board_[square].tile->With<Shape>((FileOf(square) + RankOf(square)) % 2 ? colors.light : colors.dark,
                                         tileRadius);
    }
    // The tiles have no place until this call.
    UpdatePerspective(false);
}

// Takes a point in the board's own space. From White's side 4.3, 3.7 is e4; from Black's, the same
// point is d5. The narrow gaps between tiles count as part of a square.
std::optional<int> BoardView::SquareAt(Vec2 point) const
{
    // Has to come before the conversion to int, which would round -0.5 to 0 and put it on the
    // board. Written as a negation, it also turns away NaN.
    if (!(point.x >= 0 && point.x < 8 && point.y >= 0 && point.y < 8)) return {};
    int square = ConvertXYToSquare({int(point.x), int(point.y)});
    return showBlackPerspective_ ? H8 - square : square;
}

// Turns the board by half a turn: seen from Black's side, a1 lies where h8 was, with its centre at
// 7.5, 7.5. The coordinate of each square stays that of the engine.
void BoardView::UpdatePerspective(bool showBlackPerspective)
{
    showBlackPerspective_ = showBlackPerspective;
    for (int square = 0; square < 64; ++square)
        board_[square].SetPiecePosition(ConvertSquareToXY(showBlackPerspective ? H8 - square : square));
}

// --- pieces ---

std::vector<Chess2Piece*> BoardView::GetPiecesOfPlayer(Player player) const
{
    // Goes by the squares, so a captured piece that is still fading is not among them.
    std::vector<Chess2Piece*> pieces;
    for (auto& square : board_)
        if (square.piece && square.piece->player == player) pieces.push_back(square.piece.get());
    return pieces;
}

void BoardView::SetBoardPieces(const Board& position)
{
    // Also one that was captured a moment ago and stands on no square.
    for (auto* piece : poolPieces_.AllActive()) RemovePiece(*piece, false);
    for (int square = 0; square < 64; ++square) {
        auto& view = board_[square];
        // Cleared for empty squares too, or they would keep pointing at a piece that has just been
        // removed.
        view.piece = nullptr;
        if (position.IsEmpty(square)) continue;
        view.piece = poolPieces_.Instantiate({.at = view.tile->At(), .useLocalPos = true});
        // A pooled piece may come back turned, lifted or promoted. Initialize undoes that and also
        // leaves it upright, so an earlier FlipPieces has no effect on the new pieces.
        view.piece->Initialize(position.squareToPiece[square]);
    }
}

void BoardView::RemovePiece(Chess2Piece& piece, bool withExplosion)
{
    piece.Die(withExplosion);
    // Returned to the pool only after the fade that Die has begun; at once, the piece would
    // vanish. The square's reference is not cleared here, so a caller that keeps the position has
    // to do it.
    poolPieces_.Destroy(piece, Chess2Piece::fadeSeconds);
}

void BoardView::FlipPieces(Player towards)
{
    for (Player player : {Player::RED, Player::BLUE})
        for (auto* piece : GetPiecesOfPlayer(player)) piece->Flip(towards);
}

// --- markers ---

SceneObject& BoardView::GetFirstHighlightObj(Player player)
{
    return player == PlayerAtBottom() ? playerMoveHighlight1_ : opponentMoveHighlight1_;
}

SceneObject& BoardView::GetSecondHighlightObj(Player player)
{
    return player == PlayerAtBottom() ? playerMoveHighlight2_ : opponentMoveHighlight2_;
}

void BoardView::Highlight(SceneObject& highlight, int square)
{
    // The place is copied, so a highlight that is already on does not follow a later change of
    // perspective.
    highlight.SetAt(board_[square].tile->At());
    highlight.SetActive(true);
}

void BoardView::HighlightMove(Player mover, int fromSquare, int toSquare)
{
    Highlight(GetFirstHighlightObj(mover), fromSquare);
    Highlight(GetSecondHighlightObj(mover), toSquare);
}

void BoardView::ShowHint(int square)
{
    // The lines below use the piece, so an empty square is reported and nothing is marked.
    if (board_[square].IsFree())
        return Log::Error(Format("HighlightSquare - No piece at square {0}!?", board_[square]));
    AnimUtils::Bulge(board_[square].piece->object);
    Highlight(hintHighlight_, square);
}

void BoardView::ResetHighlights()
{
    // The check warning and the target markers are not part of this; HideCheck and HideTargets end
    // those.
    for (auto* highlight : {&hintHighlight_, &playerMoveHighlight1_, &playerMoveHighlight2_,
                            &opponentMoveHighlight1_, &opponentMoveHighlight2_})
        highlight->SetActive(false);
}

// Adds to the markers already shown, so those of an earlier selection need HideTargets first.
void BoardView::ShowTargets(const std::vector<Chess2Move>& moves)
{
    for (auto [square, isValid] : moves) {
        PoolPlace place{.at = board_[square].tile->At(), .useLocalPos = true};
        if (!isValid) {
            poolInvalidMoves_.Instantiate(place);
            continue;
        }
        // A ring around a piece, which would hide a dot.
        auto& marker = *poolValidMoves_.Instantiate(place).object.Get<Shape>();
        // Set for each use, because a marker from the pool still has the size and outline of its
        // last one. An en-passant target is an empty square and gets a dot.
        marker.object.SetSize(board_[square].IsFree() ? dotSize : ringSize);
        marker.outline = board_[square].IsFree() ? 0 : 0.09f;
    }
}

void BoardView::HideTargets()
{
    poolValidMoves_.DestroyAllActive();
    poolInvalidMoves_.DestroyAllActive();
    // The player's first highlight may mark the selected piece, which is given up together with
    // its targets. The opponent's last move stays marked.
    playerMoveHighlight1_.SetActive(false);
    playerMoveHighlight2_.SetActive(false);
}

void BoardView::ShowCheck(const Board& position)
{
    // Done first, so that a position without check also clears the warning of the one before.
    HideCheck();
    if (position.IsInCheck(position.sideToMove))
        Highlight(avvertimentoScacco_, position.GetSquareOfKing(position.sideToMove));
}

void BoardView::HideCheck()
{
    avvertimentoScacco_.SetActive(false);
}

}  // namespace lumidor::chess
