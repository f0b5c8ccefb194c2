/*
 * Draws a round as three rows of three tiles with the hearts above them, and passes on taps as
 * tile indices. The constructor makes all objects once and keeps them in index order; Show then
 * repaints them from a Round, which must hold all nine numbers. PointOut colours one tile until
 * the next Show paints over it.
 */
#include "games/dev/sample/board_view.h"

#include "foundation/text/format.h"
#include "framework/button.h"
#include "framework/tween/tween.h"

namespace lumidor::sample {
namespace {

constexpr int columns = 3;
constexpr float tileSize = 256, pitch = 280, heartsLine = 470;  // canvas pixels

}  // namespace

BoardView::BoardView(const std::function<void(int)>& onTap)
{
    for (int i = 0; i < Round::size; ++i) {
        auto& tile = object.Add(Format("Tile{0}", i), {.at = PlaceOf(i), .size = {tileSize, tileSize}});
        faces_.push_back(tile.With<Shape>(Palette::card, 36.f, 12.f));
        auto& number = tile.Add("Number", {.size = {200, 160}});
        numbers_.push_back(number.With<Text>("", TextStyle{.size = 140, .weight = Weight::Bold}));
        // Copies onTap and i, since the constructor's reference may be gone when the tap comes.
        if (onTap) tile.With<WButton>([onTap, i] { onTap(i); }).sound = {};  // the game answers
    }
    for (int i = 0; i < Round::heartsAtStart; ++i) {
        auto& heart = object.Add("Heart", {.at = {90.f * (i - 1), heartsLine}, .size = {72, 72}});
        hearts_.push_back(heart.With<Image>("heart", Palette::coral));
    }
}

Vec2 BoardView::PlaceOf(int tile)
{
    // The middle tile is at zero and y grows upwards: tile 0 goes to (-280, 280), tile 5 to (280,
    // 0).
    return {pitch * (tile % columns - 1), pitch * (1 - tile / columns)};
}

void BoardView::Show(const Round& round)
{
    for (int i = 0; i < Round::size; ++i) {
        faces_[i]->tint = round.IsTapped(i) ? Palette::leaf : Palette::card;
        numbers_[i]->Set(std::to_string(round.tiles[i]));
    }
    // Hearts fade from the right: with one left, the second and third are dim.
    for (int i = 0; i < Round::heartsAtStart; ++i) hearts_[i]->alpha = i < round.hearts ? 1 : 0.2f;
}

void BoardView::PointOut(int tile)
{
    faces_[tile]->tint = Palette::honey;
    GameTween::Punch(numbers_[tile]);
}

}  // namespace lumidor::sample
