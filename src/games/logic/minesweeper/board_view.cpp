/*
 * Turns the cells of a minefield into coloured squares with signs and digits, and plays bursts and
 * tweens over them. Reset builds a tile for each square and has to come before the rest, which
 * relies on its grid and pitch. Apply then reduces each cell to a Tile, compares that with what
 * the square shows and repaints where they differ. Places are measured from the board's middle,
 * and PlaceOf and CellAt convert in opposite directions.
 */
#include "games/logic/minesweeper/board_view.h"

#include <cmath>

#include "foundation/text/format.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::minesweeper {
namespace {

using Palette::Pair;

constexpr float drawnPitch = 108;  // squares are drawn for this one, and scaled
// At the drawn pitch of 108 a square of 100 leaves a gap of 8. At a pitch of 54 all is halved: 50
// wide, 4 apart.
constexpr float squareSize = 100, rim = 14;

constexpr Tint covered = Pair(0x5A90E8, 0x4572C4), previewed = Pair(0xA9C7F3, 0x86A9E6),
               dug = Pair(0xF3F0E8, 0x343850);
// Indexed by number - 1, so there must be eight, for the numbers 1 to 8.
constexpr Tint digitColors[] = {Pair(0x3F7FE0, 0x7FADF5),
                                Pair(0x2C8A6E, 0x5CC7A7),
                                Pair(0xE0494D, 0xFF8587),
                                Pair(0x7A4BC7, 0xB894F0),
                                Pair(0xB5651D, 0xE9A65C),
                                Pair(0x1F8499, 0x5CC3D8),
                                Palette::ink,
                                Palette::softInk};

// How a Tile is painted; without a sign the picture is hidden. The table below must keep the order
// of the enum. Tile::None, the last, has no entry, because Show returns before looking it up.
struct Look {
    Tint face;
    float edge = 0;
    const char* sign = nullptr;
    Tint signTint = Palette::white;
};
// By Tile.
constexpr Look looks[] = {{covered, 7},
                          {Palette::coral, 7, "flag"},
                          {previewed},
                          {dug},
                          {dug, 0, "minesweeper/mine", Palette::ink},
                          {Palette::honey, 0, "minesweeper/mine", Palette::darkInk},
                          {dug}};

// Keeps a copy of the burst, since the one passed in is a temporary that is gone by the time an
// effect is built.
SceneObject::Builder Bursting(Burst burst)
{
    return [burst](SceneObject& effect) { effect.With<Particles>(burst); };
}

}  // namespace

// The pools take effects_ as their parent, so it must stay declared ahead of them. Being added
// after the tiles and apart from them, effects lie over the squares and are not deleted by Reset.
Board::Board()
    : tiles_(object.Add("Tiles")),
      effects_(object.Add("Effects")),
      digEffect_(*this,
                 Bursting({.count = 4,
                           .picture = "dot",
                           .tints = {covered},
                           .seconds = 0.4f,
                           .size = 26,
                           .speed = 260,
                           .area = {50, 50}}),
                 &effects_),
      setFlagEffect_(*this,
                     Bursting({.count = 7,
                               .picture = "dot",
                               .tints = {Palette::coral},
                               .seconds = 0.3f,
                               .size = 18,
                               .speed = 340,
                               .gravity = 0}),
                     &effects_),
      explodeEffect_(*this,
                     Bursting({.count = 22,
                               .picture = "dot",
                               .tints = {Palette::honey, Palette::coral, Palette::softInk},
                               .size = 34,
                               .speed = 560}),
                     &effects_)
{
    object.With<Shape>(Palette::card, 36.f, 10.f);
}

void Board::Reset(int width, int height, float pitch)
{
    pitch_ = pitch;
    // Nine squares at a pitch of 108 make 972, and the rim on both sides brings that to 1000.
    object.SetSize({width * pitch + 2 * rim, height * pitch + 2 * rim});
    // Deleting the tiles also clears away crosses and the flags that were shifted for them, which
    // Show would not undo.
    tiles_.DeleteAllChildren();
    squares_ = Grid2D<Square>(width, height);
    for (auto [square, x, y] : squares_) {
        auto& tile = tiles_.Add(
            Format("Square{0}", x + y * width),
            {.at = PlaceOf({x, y}), .size = {squareSize, squareSize}, .scale = pitch / drawnPitch});
        square.face = tile.With<Shape>(covered, 18.f);
        square.sign = tile.Add("Sign", {.size = {64, 64}}).With<Image>("flag");
        square.digit = tile.Add("Digit", {.size = {squareSize, squareSize}})
                           .With<Text>("", TextStyle{.size = 76, .weight = Weight::Bold});
        Show(square, Tile::Unknown, 0);
        // Stored once complete. Show has set its tile to Unknown, from which the next Apply starts
        // comparing.
        squares_.Set(x, y, square);
    }
}

void Board::Apply(const Minefield& state)
{
    for (auto [cell, x, y] : state) {
        auto& square = squares_.Get(x, y);
        Tile tile = GetTile(cell);
        // Skipping unchanged squares keeps their animation from starting again each time the board
        // is applied.
        if (tile == square.tile) continue;
        Show(square, tile, cell.number);
        // Show leaves at most one of the two active, and that one pops in. An empty or covered
        // square has neither, so it changes without a pop.
        for (auto* content : {&square.sign->object, &square.digit->object})
            if (content->IsActiveSelf())
                GameTween::Scale(*content, 1, 0.18f)
                    .SetFrom(0.4f)
                    .SetCurve(Ease::BackOut)
                    .SetReplacesSimilar();
    }
}

// The flag makes room for the cross below its cloth, so that both can be read.
void Board::CrossOut(Vec2i at)
{
    auto& square = squares_.Get(at);
    square.sign->object.SetAt({-10, 10});
    auto& cross = square.face->object.Add("Cross", {.at = {19, -16}, .size = {56, 56}});
    cross.With<Image>("cross", Palette::darkInk);
    GameTween::Scale(cross, 1, 0.25f).SetFrom(0.4f).SetCurve(Ease::BackOut);
}

Board::Tile Board::GetTile(const Cell& cell)
{
    // Revealed comes first, so a flag left on an open cell does not hide its content. A flag in
    // turn wins over the chord preview.
    if (cell.revealed) return GetRevealedTile(cell);
    return cell.flagged ? Tile::Flag : cell.previewingChord ? Tile::ChordPreview : Tile::Unknown;
}

Board::Tile Board::GetRevealedTile(const Cell& cell)
{
    switch (cell.type) {
        case Cell::Type::Empty: return Tile::Empty;
        case Cell::Type::Mine: return cell.exploded ? Tile::Exploded : Tile::Mine;
        // Numbers outside 1 to 8 become None, which hides the square and keeps Show from reading
        // past the digit colours.
        case Cell::Type::Number: return cell.number >= 1 && cell.number <= 8 ? Tile::Number : Tile::None;
        case Cell::Type::Invalid: break;
    }
    return Tile::None;
}

// Sets everything that depends on the tile, so a square can go from any look to any other. number
// matters for Tile::Number alone and must then be 1 to 8.
void Board::Show(Square& square, Tile tile, int number)
{
    square.tile = tile;
    square.face->object.SetActive(tile != Tile::None);
    if (tile == Tile::None) return;
    auto& look = looks[int(tile)];
    square.face->tint = look.face;
    square.face->edge = look.edge;
    square.sign->object.SetActive(look.sign);
    if (look.sign) square.sign->picture = look.sign;
    square.sign->tint = look.signTint;
    square.digit->object.SetActive(tile == Tile::Number);
    if (tile != Tile::Number) return;
    square.digit->Set(std::to_string(number));
    square.digit->tint = digitColors[number - 1];
}

// --- places and effects -----------------------------------------------------------------------------

Vec2 Board::PlaceOf(Vec2i at) const
{
    // With 9 columns and a pitch of 100, column 0 is at -400, column 4 at 0 and column 8 at 400.
    // With 8 columns the middle falls between two squares.
    return Vec2{at.x - (squares_.width - 1) / 2.f, at.y - (squares_.height - 1) / 2.f} * pitch_;
}

Vec2i Board::CellAt(Vec3 world) const
{
    // Undoes PlaceOf and rounds to the nearest square. At a pitch of 100, a point 130 right of the
    // first centre gives 1.3 and so column 1; one 60 left of it gives -1, so callers must check
    // the range.
    Vec2 steps = (object.ToLocal(world).xy() - PlaceOf({0, 0})) / pitch_;
    return {int(std::lround(steps.x)), int(std::lround(steps.y))};
}

void Board::DoDigEffect(Vec2i at)
{
    digEffect_.PlayEffect({.at = GetWorldCoordsForCell(at), .autoDestroyAfter = 3});
}

void Board::DoFlagEffect(Vec2i at)
{
    setFlagEffect_.PlayEffect({.at = GetWorldCoordsForCell(at), .autoDestroyAfter = 5});
}

// One after another, from the lower left to the upper right.
void Board::DoWinEffect(Vec2i at)
{
    constexpr float untilNext = 0.03f;
    // Squares on the same diagonal wave together: (0, 0) at once, (8, 8) after 0.48 seconds.
    GameTween::Punch(squares_.Get(at).sign, 1.5f, 1, 0.35f).SetDelay(untilNext * float(at.x + at.y));
}

void Board::DoExplodeEffect(Vec2i at)
{
    explodeEffect_.PlayEffect({.at = GetWorldCoordsForCell(at), .autoDestroyAfter = 5});
}

void Board::DoHintEffect(Vec2i at)
{
    // Reaches 6 beyond the square's pitch on each side, so the ring frames the square.
    auto& frame =
        effects_.Add("HintEffect", {.at = PlaceOf(at), .size = Vec2{pitch_, pitch_} + Vec2{12, 12}});
    auto& ring = frame.With<Shape>(Palette::honey, 26.f);
    ring.outline = 10;
    VespinTween::Scale(frame, 1, 0.3f).SetFrom(2).SetCurve(Ease::BackOut);
    VespinTween::Alpha(ring, 0, 0.5f).SetDelay(1.3f);
    // Later than the fade, which ends after 1.3 + 0.5 = 1.8 seconds.
    frame.DestroyAfter(3);
}

}  // namespace lumidor::minesweeper
