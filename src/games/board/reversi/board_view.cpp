/*
 * Draws the reversi board and its discs. The constructor lays out the fixed squares; after that
 * the caller shows a whole position, or adds one disc and flips others. The view knows no rules
 * and keeps only references to its tiles and discs, both indexed by square.
 */
#include "games/board/reversi/board_view.h"

#include "foundation/text/format.h"
#include "games/board/shared/board_look.h"
#include "games/board/shared/touch_area.h"
#include "platform/scene/object.h"

namespace lumidor::reversi {
namespace {

constexpr float tileSize = 120, dotSize = 0.2f * tileSize;
constexpr Tint gridLines = felt.Shaded(0.14f);
constexpr float secondsBetweenFlips = 1 / 60.f;

Vec2 Square(float side)
{
    return {side, side};
}

}  // namespace

// Row 0 is at the top, though y grows upwards: {0, 0} lies at (-420, 420) and {7, 7} at (420,
// -420).
Vec2 BoardView::PlaceOf(Position pos)
{
    return Vec2{pos.Col - 3.5f, 3.5f - pos.Row} * tileSize;
}

BoardView::BoardView(std::function<void(Position)> onTap)
{
    board::MakePanel(object, Square(Cols * tileSize + 40), 40);
    // Tiles are 4 units smaller than their pitch, so this shape shows between them as the grid
    // lines.
    object.Add("Background", {.size = Square(Cols * tileSize + 8)}).With<Shape>(gridLines, 22.f);
    GenerateGrid(onTap);
}

void BoardView::GenerateGrid(const std::function<void(Position)>& onTap)
{
    for (auto pos : allSquares) {
        auto& tile = object.Add(Format("Tile_{0}_{1}", pos.Row, pos.Col),
                                {.at = PlaceOf(pos), .size = Square(tileSize - 4)});
        tiles_[pos.Index()] = tile.With<Tile>();
        // Without a callback the squares take no taps. The callback is copied, as the reference
        // ends with the constructor.
        if (onTap) tile.With<board::TouchArea>(object, [onTap, pos] { onTap(pos); });
    }
    for (Vec2 corner : {Vec2{-2, 2}, {2, 2}, {-2, -2}, {2, -2}})
        object.Add("Dot", {.at = corner * tileSize, .size = Square(dotSize)})
            .With<Shape>(gridLines, dotSize / 2);
}

void BoardView::Show(const Squares& position)
{
    HideLegalMoves();
    // Empties the array first, because SpawnDisc fills only the occupied squares and the rest must
    // not keep old discs.
    for (auto disc : std::exchange(discs_, {}))
        if (disc) board::PopOut(disc->object);
    for (auto pos : position.OccupiedPositions()) SpawnDisc(position[pos], pos);
}

void BoardView::ShowLegalMoves(const std::vector<Position>& moves)
{
    HideLegalMoves();
    for (auto pos : moves) tiles_[pos.Index()]->HighlightTile();
}

void BoardView::HideLegalMoves()
{
    for (auto tile : tiles_) tile->RestoreTile();
}

// Overwrites the reference without removing a disc that was there, so the square must be empty.
void BoardView::SpawnDisc(ReversiPlayer player, Position pos)
{
    auto& disc = object.Add("Disc", {.at = PlaceOf(pos)}).With<Disc>(player);
    disc.Spawn();
    discs_[pos.Index()] = disc;
}

float BoardView::FlipDiscs(const std::vector<Position>& positions)
{
    float delay = 0;
    // Each square needs a disc. The first one turns after 1/60 s, and of three the last after 0.05
    // s; an empty list returns 0.
    for (auto pos : positions) discs_[pos.Index()]->Flip(delay += secondsBetweenFlips);
    return delay;
}

}  // namespace lumidor::reversi
