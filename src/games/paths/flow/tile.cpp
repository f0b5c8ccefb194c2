/*
 * Draws one cell as a background with a dot on it, and the ring and sign as children of that dot.
 * Init readies the tile for a level and undoes what earlier play left behind; after that the other
 * methods tint the background, fade the ring in or make the dot swell.
 */
#include "games/paths/flow/tile.h"

#include <cmath>

#include "games/paths/shared/board_view.h"

namespace lumidor::flow {
namespace {

// A cell is 100 wide.
constexpr Vec2 faceSize{95, 95}, signSize{42, 42};
// Both shares are of the whole cell, as AddDisc multiplies each by the cell width: the dot is 77
// wide and the ring in it 68.
constexpr float corner = 16, dotShare = 0.77f, innerShare = 0.68f, innerWidth = 4;
constexpr float lineCompleteBulgeTime = 0.15f, lineCompleteBulgePauseTime = 0.03f, bulgeAmount = 1.24f;

// Light colours are mixed in less than dark ones.
Color CompletedBackground(Color plain, Color line)
{
    // Black gives a share of 0.34 and white about 0.11. The divisor 3.1 is above the largest sum,
    // 2.75, which keeps the root's argument positive.
    float share = std::min(1.f, 0.34f * std::sqrt(1 - (line.r + line.g + 0.75f * line.b) / 3.1f));
    return plain.Mixed({0.5f, 0.5f, 0.5f}, 0.11f).Mixed(line, share);
}

}  // namespace

Tile::Tile()
    : background(object.Add("Background", {.size = faceSize}).With<Shape>(Palette::emptyCell, corner)),
      circle(paths::AddDisc(object, "Dot", dotShare, paths::ofDots)),
      innerCircle_(paths::AddDisc(circle.object, "InnerCircle", innerShare, paths::ofDots)),
      sign_(circle.object.Add("Sign", {.size = signSize}).With<Image>(pieceLooks[0].sign))
{
    innerCircle_.outline = innerWidth;
    sign_.order = paths::ofEffects;
}

void Tile::Init(Vec2i gridPos, const PieceLook* dot)
{
    background.object.name = paths::NameOf(gridPos);
    ResetBackground();
    HideInnerCircle();
    circle.object.SetActive(dot != nullptr);
    // A bulge that was cancelled halfway would otherwise leave the dot too large.
    circle.object.SetScale(1);
    if (!dot) return;
    circle.tint = dot->colour;
    sign_.picture = dot->sign;
    sign_.tint = dot->ink;
}

void Tile::SetBackgroundForCompletedLine(Tint lineColour)
{
    background.tint = {CompletedBackground(Palette::emptyCell.light, lineColour.light),
                       CompletedBackground(Palette::emptyCell.dark, lineColour.dark)};
}

void Tile::ResetBackground()
{
    background.tint = Palette::emptyCell;
}

void Tile::ShowInnerCircle(float delay, float fadeInTime)
{
    // A ring already showing is left alone, so a second call doesn't start its fade again.
    if (innerCircle_.object.IsActiveSelf()) return;
    innerCircle_.object.SetActive(true);
    innerCircle_.alpha = 0;
    GameTween::Alpha(innerCircle_, 1, fadeInTime).SetDelay(delay);
}

void Tile::HideInnerCircle()
{
    innerCircle_.object.SetActive(false);
}

void Tile::Bulge()
{
    // The swelling takes 0.33 seconds in all and ends at scale 1, whatever scale it began from.
    Sequence(circle)
        .Append(GameTween::Scale(circle, bulgeAmount, lineCompleteBulgeTime))
        .Wait(lineCompleteBulgePauseTime)
        .Append(GameTween::Scale(circle, 1, lineCompleteBulgeTime));
}

}  // namespace lumidor::flow
