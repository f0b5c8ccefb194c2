/*
 * Builds a tile's picture from layered shapes and animates it. Play scales content_ while slot
 * moves act on the object, so a tile can change size and travel at the same time. PerformUpdate
 * does nothing until performUpdate is set; after that it starts fading or hiding when the tile's
 * state differs from the one remembered.
 */
#include "games/tiles/tile_match/view/tile_view.h"

#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"

namespace lumidor::tile_match {
namespace {

constexpr float width = 0.965f, edge = 0.09f, corner = 0.2f;
constexpr Tint face = Palette::Pair(0xFFFFFF, 0xF0EEE8);
constexpr float veilAlpha = 0.5f;  // of a dark tone of the background: leaves two thirds of the brightness
constexpr float secondsToDim = 0.2f, secondsBeforeHiding = 2, secondsPerUnitInStack = 0.1f;

}  // namespace

TileView::TileView(Tile& tile, const TileSetView& tileSetView) : tile(tile), content_(object.Add("Content"))
{
    object.SetSize({1, 1});
    object.With<SortingGroup>();
    Tint shade = tileSetView.background.Shaded(0.25f);
    content_.Add("Shadow", {.at = {0, -0.04f}, .size = {width + 0.06f, width + 0.06f}})
        .With<Shape>(shade.Shaded(0.5f).WithAlpha(0.2f), corner + 0.03f);
    // The face is 0.965 - 0.09 = 0.875 high and raised by 0.045. Its top is then at 0.4825, half
    // the width, and 0.09 stays free below for the edge.
    auto& top = content_.Add("Face", {.at = {0, edge / 2}, .size = {width, width - edge}});
    top.With<Shape>(face, corner, edge).edgeTint = tileSetView.background.light.Mixed(face.dark, 0.75f);
    top.Add("Icon", {.size = {0.74f, 0.74f}}).With<Image>(tileSetView.PictureOf(tile.iconNumber));
    veil_ = content_.Add("Veil", {.size = {width, width}}).With<Shape>(shade, corner);
    // Starts clear to match wasAccessible_, which begins as true; a tile that is covered from the
    // start then fades on its first update.
    veil_->alpha = 0;
}

float TileView::Play(State state)
{
    // Indexed by State, so the rows must keep the order of the enum.
    static const struct {
        float scale, seconds;
        Ease ease;
    } states[] = {
        {1.14f, 0.1f, Ease::OutQuad},  // Tile_Active
        {1, 0.12f, Ease::OutQuad},     // Tile_Inactive
        {1, 0.2f, Ease::BackOut},      // Tile_Fly
        {0, 0.25f, Ease::InBack(3)},   // Tile_Solve
    };
    auto& [scale, seconds, ease] = states[state];
    object.Get<SortingGroup>()->order = state == Tile_Active;
    GameTween::Cancel(content_);
    GameTween::Scale(content_, scale, seconds).SetCurve(ease);
    return seconds;
}

void TileView::PerformUpdate()
{
    if (!performUpdate) return;
    // An uncovered tile is shown at once, while a newly covered one stays visible for two more
    // seconds.
    if (tile.isFullyCovered() != wasFullyCovered_) {
        wasFullyCovered_ = !wasFullyCovered_;
        object.SetActive(true);
        if (wasFullyCovered_) StartRoutine(HideWhenStillCoveredCo());
    }
    SetAccessibleState(tile.isAccessible());
    object.tag = tile.isAccessible() ? "Playable" : "";
}

Routine TileView::HideWhenStillCoveredCo()
{
    co_await Seconds(secondsBeforeHiding);
    // Asked again, because either may have changed during the wait.
    if (performUpdate && tile.isFullyCovered()) object.SetActive(false);
}

void TileView::SetAccessibleState(bool isAccessible)
{
    // The exchange stores the new value and yields the old one, so a repeated call leaves a
    // running fade alone.
    if (isAccessible == std::exchange(wasAccessible_, isAccessible)) return;
    GameTween::Alpha(*veil_, isAccessible ? 0 : veilAlpha, secondsToDim).SetReplacesSimilar();
}

void TileView::MoveToSlotPosition(Vec2 slot)
{
    // A repeated request for the same slot lets the running tween go on instead of starting it
    // anew.
    if (slot == movingToSlotPosition_) return;
    StopMoving();
    movingToSlotPosition_ = slot;
    if (slot == object.At().xy()) return;
    // Speed is constant on average: 3 units take 0.3 s.
    GameTween::Move(object, slot, secondsPerUnitInStack * Distance(slot, object.At().xy()))
        .SetLocalCoordinate()
        .SetCurve(Ease::InOutCubic);
}

void TileView::StopMoving()
{
    GameTween::Cancel(object);
    // Forgotten so that a later request for the same slot isn't mistaken for a move under way.
    movingToSlotPosition_.reset();
}

}  // namespace lumidor::tile_match
