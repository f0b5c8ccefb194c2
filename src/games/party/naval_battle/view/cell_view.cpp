/*
 * Builds the layers of one board cell and switches them as the battle goes on. The constructor
 * creates everything up front with just the tile visible. A shot then swaps the crosshair for one
 * of two marks, and losing the tile uncovers the water. Fire and smoke are started and stopped as
 * particles, while the sink and uncover effects play by having their objects switched on.
 */
#include "games/party/naval_battle/view/cell_view.h"

#include "games/party/naval_battle/view/effects.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::naval_battle {
namespace {

constexpr Tint cellColors[] = {Palette::Pair(0xD7E5FB, 0x435F94), Palette::Pair(0xC6D9F8, 0x3B5688)};
constexpr Tint waterColor = Palette::Pair(0xF0F5FE, 0x2B3652);
constexpr float gap = 4;
constexpr int markOrder = 2;  // above the ships

Shape& AddDisc(SceneObject& cell, const char* name, float share)
{
    // In a cell 100 wide a share of 0.28 gives a disc 28 across with radius 14, round as long as
    // the cell is square.
    auto& disc = cell.Add(name, {.size = cell.Size() * share, .active = false});
    disc.With<SortingGroup>(markOrder);
    disc.With<WTransition>(Looks::Pop());
    return disc.With<Shape>(Palette::white, disc.Size().x / 2);
}

void SetPlaying(Particles& particles, bool isPlaying)
{
    // Cleared before the object is switched on, or activation alone would start particles that are
    // meant to be stopped.
    particles.playsAtOnce = false;
    particles.object.SetActive(true);
    if (isPlaying)
        particles.Play();
    else
        particles.Stop();
}

}  // namespace

// The colours alternate like a chessboard: (2, 3) sums to 5 and takes the second. A negative odd
// sum would index outside the array.
CellView::CellView(Vec2i position) : cellColor_(cellColors[(position.x + position.y) % 2])
{
    Vec2 size = object.Size();
    auto addTile = [&](const char* name, Tint tint, bool active) -> Shape& {
        return object.Add(name, {.size = size - Vec2{gap, gap}, .active = active})
            .With<Shape>(tint, size.x * 0.14f);
    };
    water_ = addTile("Water", waterColor, false);
    tile_ = addTile("Tile", cellColor_, true);
    fadeTransition_ = tile_->object.With<WTransition>(Looks::Fade());

    SceneObject& crosshair = addTile("Crosshair", Palette::honey, false).object;
    crosshair.Add("Sight", {.size = size}).With<Image>("naval_battle/crosshair");
    crosshair_ = crosshair.With<WTransition>(Looks::Pop());

    hitMarkWater_ = AddDisc(object, "Miss", 0.28f);
    hitMark_ = AddDisc(object, "Hit", 0.56f);
    hitMark_->object.Add("Cross", {.size = size * 0.42f}).With<Image>("shell/cross");

    hitMarkFire_ = AddEffect(object, Effect::Fire, {.at = {0, size.y * 0.25f}});
    hitMarkSmoke_ = AddEffect(object, Effect::Smoke);
    shipSinkEffect_ = AddEffect(object, Effect::Sink);
    uncoverEffect_ = AddEffect(object, Effect::Uncover);
}

void CellView::SetGraphicsEnabled(bool enabled)
{
    if (enabled) return fadeTransition_->Appear();
    // The water goes on before the tile fades, so that it shows through during the fade.
    water_->object.SetActive(true);
    fadeTransition_->Disappear();
    GameTween::Alpha(*hitMark_, 0, 0.2f);  // on a sunk ship the cross alone stays
}

void CellView::ShowHitMark(Tint color, bool isEmpty)
{
    auto& mark = isEmpty ? *hitMarkWater_ : *hitMark_;
    mark.tint = color;
    Appear(mark.object);
    crosshair_->Disappear();
}

void CellView::SetFireEnabled(bool enabled)
{
    SetPlaying(*hitMarkFire_, enabled);
}

void CellView::SetSmokeEnabled(bool enabled)
{
    SetPlaying(*hitMarkSmoke_, enabled);
}

}  // namespace lumidor::naval_battle
