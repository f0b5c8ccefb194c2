// The board's view: tiles, the committed line, and the win animation.
#pragma once
#include "games/paths/fill/level.h"
#include "games/paths/fill/tile.h"
#include "games/paths/shared/board_view.h"

namespace lumidor::fill {

class FillGrid : public paths::BoardView {
public:
    explicit FillGrid(Vec2 room);

    void LoadLevel(const FillLevel& level, const ColorSet& colors);
    FillTile& GetTile(Vec2i cell) const { return *tiles_.GetTile(cell); }
    // `selection` is the line being dragged, which the sequencer draws.
    void UpdateLine(const Path& line, const Path& selection = {});
    void BulgeHead() { headBulger_.Bulge(head_.object); }

    // A star at the line's end, and flashes that run along it. Returns their duration in seconds.
    float Celebrate(const Path& line);
    void BulgeAllLinesAndDots(const Path& line);

private:
    FlexGrid<FillTile>& tiles_;
    Line& lineRenderer_;
    Shape& head_;  // shows where the line goes on
    Bulger headBulger_;
};

}  // namespace lumidor::fill
