/*
 * Draws a Round on the board and plays its effects. LoadLevel must come first for a new level: it
 * sizes the board, the card and the tiles, then calls both update methods. UpdateLines clears and
 * redraws from the round, so no copy of the lines is kept here and it has to be called after each
 * change to them.
 */
#include "games/paths/flow/board_view.h"

namespace lumidor::flow {
namespace {

constexpr float cardMargin = 12, cardCorner = 40, cardEdge = 10;  // canvas pixels
// A ring has faded out after 0.6 s, long before the pool takes it back at 5 s.
constexpr float effectReach = 1.7f, effectTime = 0.6f, effectLife = 5;

}  // namespace

Tint ColourAt(const FlowLevel& level, Vec2i cell)
{
    return pieceLooks[level.PieceAt(cell)].colour;
}

ScoreEffect::ScoreEffect() : ring_(paths::AddDisc(object, "Ring", effectReach, paths::ofFinger))
{
    ring_.radius = effectReach * paths::pitch;
    ring_.outline = 16;
}

void ScoreEffect::Show(Tint colour)
{
    // All start values are set again here, since a ring that has finished is left at full scale
    // and alpha 0.
    ring_.tint = colour;
    ring_.alpha = 0.8f;
    ring_.object.SetScale(0.3f);
    GameTween::Scale(ring_, 1, effectTime).SetCurve(Ease::OutCubic);
    GameTween::Alpha(ring_, 0, effectTime);
}

FlowGrid::FlowGrid(Vec2 room)
    : BoardView(room),
      card_(object.Add("Card").With<Shape>(Palette::card, 0.f)),
      tiles_(AddTiles<Tile>()),
      temporaryClosingRenderer_(AddLine())
{
    // One renderer for each possible colour is made up front, so UpdateLines can index by colour
    // without a bounds problem.
    for (int i = 0; i < FlowLevel::maxPieces; ++i) lineRenderers_.push_back(&AddLine());
}

void FlowGrid::LoadLevel(const Round& round)
{
    auto& level = round.level;
    Resize(level.width(), level.height());
    scoreEffectPool_.DestroyAllActive();
    // One canvas pixel in the board's own units, taken after Resize so that it fits the new board.
    // At a scale of 0.5 it is 2, so the margin of 12 becomes 24 units on each side and looks the
    // same on a board of any size.
    float pixel = 1 / object.Scale().x;
    card_.object.SetSize(object.Size() + Vec2{2, 2} * cardMargin * pixel);
    card_.radius = cardCorner * pixel;
    card_.edge = cardEdge * pixel;

    tiles_.SetNumTiles(level.width(), level.height(), true);
    for (Vec2i cell : AllCells())
        GetTile(cell).Init(cell, level.IsDot(cell) ? &pieceLooks[level.PieceAt(cell)] : nullptr);
    UpdateLines(round);
    UpdateTemporaryClosingLine(round, {});
}

void FlowGrid::UpdateLines(const Round& round, bool justGaveHint)
{
    // Every renderer is emptied, as a colour whose line has gone gets no Draw call below to
    // replace its points.
    for (auto* renderer : lineRenderers_) renderer->points.clear();
    for (auto& [tiles, cameFromHint] : round.lines)
        Draw(*lineRenderers_[round.ColourOf(tiles)], tiles, ColourAt(round.level, tiles[0]));

    for (Vec2i cell : AllCells()) {
        auto& tile = GetTile(cell);
        auto* line = round.GetLineForTile(cell);
        if (line && round.IsJoined(line->tiles))
            tile.SetBackgroundForCompletedLine(ColourAt(round.level, line->tiles[0]));
        else
            tile.ResetBackground();
        // The inner circle marks the dots of hinted lines. It is hidden on the rest, so the mark
        // goes when a hinted line is removed.
        if (!line || !line->cameFromHint || !round.level.IsDot(cell))
            tile.HideInnerCircle();
        else if (justGaveHint)
            tile.ShowInnerCircle(0.3f, 0.2f);
        else
            tile.ShowInnerCircle(0.1f, 0);
    }
}

void FlowGrid::UpdateTemporaryClosingLine(const Round& round, const Path& selection)
{
    temporaryClosingRenderer_.points.clear();
    auto dot = round.ClosingTile(selection);
    // The selection may be empty, as in LoadLevel. The check of `dot` comes first and relies on
    // ClosingTile finding nothing then, because back() needs at least one cell. A line that
    // already ends on a dot needs no preview.
    if (dot && !round.level.IsDot(selection.back()))
        Draw(temporaryClosingRenderer_, {selection.back(), *dot},
             ColourAt(round.level, *dot).WithAlpha(0.5f));
}

// --- effects ----------------------------------------------------------------------------------------

void FlowGrid::BulgeOther(const FlowLevel& level, Vec2i startTile)
{
    for (Vec2i dot : level.AllDots())
        if (dot != startTile && level.PieceAt(dot) == level.PieceAt(startTile)) GetTile(dot).Bulge();
}

void FlowGrid::AnimateLineComplete(const FlowLevel& level, const Path& line)
{
    Tint colour = ColourAt(level, line[0]);
    // For a hint this runs 0.1 s before UpdateLines draws the line, so the cells take their colour
    // here.
    for (Vec2i cell : line) GetTile(cell).SetBackgroundForCompletedLine(colour);
    for (Vec2i dot : {line.back(), line.front()}) {
        GetTile(dot).Bulge();
        DoScoreEffect(dot, colour);
    }
}

void FlowGrid::DoScoreEffect(Vec2i dot, Tint colour)
{
    scoreEffectPool_.Instantiate({.at = CentreOf(dot), .useLocalPos = true, .autoDestroyAfter = effectLife})
        .Show(colour);
}

void FlowGrid::BulgeAllLinesAndDots(const FlowLevel& level)
{
    for (Vec2i dot : level.AllDots()) {
        GetTile(dot).ShowInnerCircle(0.2f, 0.4f);
        AnimUtils::Bulge(GetTile(dot).circle.object, paths::endBulge);
    }
    auto swell = [this](float bulge) {
        // Works from the base thickness at each step, not from the current width, so the factors
        // don't pile up.
        for (auto* renderer : lineRenderers_) renderer->width = GetLineThickness() * bulge;
    };
    AnimUtils::Bulge(*this, swell, paths::endBulge);
}

}  // namespace lumidor::flow
