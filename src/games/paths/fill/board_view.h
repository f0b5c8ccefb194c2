// The board as it is seen: tiles, the line that stands, and the celebration of a solved level.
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
    // `selection` is the line in the finger's hands, which the sequencer draws.
    void UpdateLine(const Path& line, const Path& selection = {});

    // A star at the line's end, and flashes that run along it. Answers how long they take.
    float Celebrate(const Path& line);
    void BulgeAllLinesAndDots(const Path& line);

private:
    FlexGrid<FillTile>& tiles_;
    Line& lineRenderer_;
    Shape& head_;  // shows where the line goes on
};

}  // namespace lumidor::fill
