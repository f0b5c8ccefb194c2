/*
 * Shows a round without keeping its line: the caller passes the line, and the selection during a
 * drag, and UpdateLine sets the stroke, the head and every cell's highlight from them. LoadLevel
 * must come first, as it sizes the board and sets up the tiles. Celebrate and BulgeAllLinesAndDots
 * animate a finished line, which must not be empty.
 */
#include "games/paths/fill/board_view.h"

#include "collections/list_extensions.h"

namespace lumidor::fill {
namespace {

constexpr float headShare = 0.57f;
// The flashes of a long line follow each other faster.
constexpr float winEffectDelayPerTile = 0.1f, winEffectReductionPerNTiles = 0.1f;

}  // namespace

FillGrid::FillGrid(Vec2 room)
    : BoardView(room),
      tiles_(AddTiles<FillTile>()),
      lineRenderer_(AddLine()),
      head_(paths::AddDisc(object, "Head", headShare, paths::ofLines))
{}

void FillGrid::LoadLevel(const FillLevel& level, const ColorSet& colors)
{
    Resize(level.width, level.height);
    tiles_.SetNumTiles(level.width, level.height, true);
    for (Vec2i cell : AllCells())
        GetTile(cell).Init(cell, !level.IsPresent(cell), cell == level.startSq, colors);
    // UpdateLine draws with the head's tint, so the tint is set before the call below, which
    // clears the last level's line and hides the head.
    head_.tint = colors.lineColour;
    SetDrawingColour(colors.lineColour);
    UpdateLine({});
}

void FillGrid::UpdateLine(const Path& line, const Path& selection)
{
    Draw(lineRenderer_, line, head_.tint);
    const Path& shown = selection.empty() ? line : selection;
    head_.object.SetActive(!shown.empty());
    if (!shown.empty()) head_.object.SetAt(CentreOf(shown.back()));
    for (Vec2i cell : AllCells()) {
        bool isSelected = Contains(selection, cell);
        if (isSelected || Contains(line, cell))
            GetTile(cell).SetHighlighted(isSelected);
        else
            GetTile(cell).SetUnhighlighted();
    }
}

float FillGrid::Celebrate(const Path& line)
{
    // 10 cells give 0.1 / (0.1 * 10 + 1) = 0.05 seconds between flashes and 0.5 in all. The total
    // stays below 1 second for any length.
    float length = float(line.size()),
          delay = winEffectDelayPerTile / (winEffectReductionPerNTiles * length + 1);
    GetTile(line.back()).DoEndTileEffect();
    for (int i = 0; Vec2i cell : line) {
        auto& tile = GetTile(cell);
        GameTween::DelayedCall(
            tile, [&tile] { tile.ShowWinEffect(); }, delay * float(i++));
    }
    return delay * length;
}

void FillGrid::BulgeAllLinesAndDots(const Path& line)
{
    FillTile &first = GetTile(line.front()), &last = GetTile(line.back());
    first.ShowInnerCircle();
    for (auto* disc : {&first.circle, &first.innerCircle, &last.circle})
        AnimUtils::Bulge(disc->object, paths::endBulge);
    // Each step sets the width from the line's normal thickness, so bulges don't add up.
    AnimUtils::Bulge(
        *this, [this](float bulge) { lineRenderer_.width = GetLineThickness() * bulge; }, paths::endBulge);
}

}  // namespace lumidor::fill
