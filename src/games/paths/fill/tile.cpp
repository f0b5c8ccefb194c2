/*
 * Builds the layered shapes of one board cell, then recolours, shows and hides them. The
 * constructor makes each layer once, and Init fits them to a level's cell. Init can run again on
 * the same tile, so it puts back what the effects change: the dot's alpha and the visibility of
 * the star, the flash and the inner circle.
 */
#include "games/paths/fill/tile.h"

#include "games/paths/shared/board_view.h"
#include "platform/draw/image.h"

namespace lumidor::fill {
namespace {

// A cell is 100 wide.
constexpr Vec2 faceSize{93, 93}, starSize{50, 50};
constexpr float corner = 19, edge = 5;
constexpr Tint edgeTint = Palette::Pair(0xC4BBA9, 0x272A3A);
constexpr float dotShare = 0.74f, innerShare = 0.29f;
constexpr float winAlpha = 0.4313726f, hoverAlpha = 0.25f, fadeInTime = 0.2f;

}  // namespace

FillTile::FillTile()
    : background(AddSquare("Background")),
      circle(paths::AddDisc(object, "Dot", dotShare, paths::ofDots)),
      innerCircle(paths::AddDisc(object, "InnerCircle", innerShare, paths::ofDots)),
      winEffect_(AddSquare("WinEffect")),
      hoverEffect_(AddSquare("HoverEffect")),
      starEffect_(
          object.Add("Star", {.size = starSize, .active = false}).With<WTransition>(Looks::Pop(0.35f)))
{
    background.edgeTint = edgeTint;
    starEffect_.object.With<Image>("signs/star", Palette::white).order = paths::ofEffects;
    winEffect_.object.With<WTransition>(Looks::Pop());
    hoverEffect_.object.With<WTransition>(Looks::Pop(0.2f));
}

Shape& FillTile::AddSquare(std::string name)
{
    return object.Add(std::move(name), {.size = faceSize}).With<Shape>(Tint(), corner);
}

// Keeps the address of `colors`, so the set must outlive the tile's use of it. The last call reads
// both colors_ and isDot_, which is why they are stored first.
void FillTile::Init(Vec2i gridPos, bool isMissing, bool hasDot, const ColorSet& colors)
{
    colors_ = &colors;
    isDot_ = hasDot;
    background.object.name = paths::NameOf(gridPos);
    background.object.SetActive(!isMissing);
    HideStarAndWinEffect();
    innerCircle.object.SetActive(false);
    winEffect_.tint = colors.lineColour.WithAlpha(winAlpha);
    hoverEffect_.tint = colors.lineColour.WithAlpha(hoverAlpha);
    circle.tint = colors.lineColour;
    circle.alpha = 1;
    circle.object.SetActive(hasDot);
    circle.object.SetScale(1);
    innerCircle.object.SetScale(1);
    SetUnhighlighted();
}

void FillTile::HideStarAndWinEffect()
{
    starEffect_.object.SetActive(false);
    winEffect_.object.SetActive(false);
}

void FillTile::SetUnhighlighted()
{
    if (isDot_) return SetHighlighted(false);
    background.tint = colors_->tileBackgroundColour;
    background.edge = edge;
    hoverEffect_.object.SetActive(false);
}

void FillTile::SetHighlighted(bool animate)
{
    background.tint = colors_->highlightedTileBackgroundColour;
    background.edge = 0;
    if (!animate)
        hoverEffect_.object.SetActive(false);
    else if (!hoverEffect_.object.IsActiveSelf())
        Appear(hoverEffect_.object);
}

void FillTile::ShowWinEffect()
{
    // Switched off first, so the flash starts from hidden even if it is already showing.
    winEffect_.object.SetActive(false);
    Appear(winEffect_.object);
}

void FillTile::ShowInnerCircle()
{
    innerCircle.object.SetActive(true);
    innerCircle.alpha = 0;
    // With the delay, the circle is fully visible 0.25 s after the call.
    GameTween::Alpha(innerCircle, 1, fadeInTime).SetDelay(0.05f);
}

void FillTile::DoEndTileEffect()
{
    starEffect_.Appear();
    // Init switched this circle off if the cell had no dot, so it is turned on at alpha 0 and
    // faded in.
    circle.object.SetActive(true);
    circle.alpha = 0;
    GameTween::Alpha(circle, 1, fadeInTime);
}

}  // namespace lumidor::fill
