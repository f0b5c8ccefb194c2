// The base of both boards: scaling to the available space, the line being drawn, and the circle under the
// finger.
//
// Inside the board a cell is always `pitch` wide; the whole object is scaled to fit.
#pragma once
#include "collections/flex_grid.h"
#include "framework/tween/anim_utils.h"
#include "games/paths/shared/cells.h"
#include "platform/draw/line.h"
#include "platform/draw/shape.h"
#include "ui/touch/line_sequencer.h"

namespace lumidor::paths {

inline constexpr float pitch = 100;
enum DrawingOrder { ofTiles, ofLines, ofFinger, ofDots, ofEffects };

// How lines and dots swell when a level is solved.
inline constexpr float endBulgeAmount = 1.22f, endBulgeTimeMultiplier = 2, endBulgePauseTimeMultiplier = 0.6f;
inline constexpr BulgeOptions endBulge{.timeMultiplier = endBulgeTimeMultiplier,
                                       .bulgeAmount = endBulgeAmount,
                                       .pauseTimeMultiplier = endBulgePauseTimeMultiplier,
                                       .easeGrowPart = true};

class BoardView : public Component {
public:
    using Sequencer = LineSequencer<Vec2i>;

    Sequencer& sequencer;

    explicit BoardView(Vec2 room);

    const Path& AllCells() const { return cells_; }  // row by row
    Vec2 PlaceOf(Vec2i cell) const;                  // in the parent's pixels, from the board's middle
    Vec2 FingerAt(Vec2 world) const;                 // in cells
    float GetLineThickness() const { return lineThickness_; }

    void SetRoom(Vec2 room);             // the board fills it, as far as its cells don't become too large
    void SetDrawingColour(Tint colour);  // of the line under the finger, and of its circle
    void UpdateFingerCircle();           // once in every frame

protected:
    template<class Tile>
    FlexGrid<Tile>& AddTiles()
    {
        auto& rows = object.Add("Rows");
        rows.With<Column>();
        rows.Build(
            "Row",
            [](SceneObject& row) {
                row.With<Row>();
                row.Build("Tile", [](SceneObject& tile) { tile.With<Tile>(); }, {.size = {pitch, pitch}});
            },
            {.size = {pitch, pitch}});
        return rows.With<FlexGrid<Tile>>();
    }
    Line& AddLine();
    void Resize(int width, int height);  // also cancels the board's tweens
    Vec2 CentreOf(Vec2i cell) const;     // inside the board
    void Draw(Line& renderer, const Path& cells, Tint colour) const;

private:
    void FitIntoRoom();

    Vec2 room_;
    Vec2i size_;
    Path cells_;
    float lineThickness_ = 0;
    Shape& fingerCircle_;
};

// A disc in the middle of a tile, as large as that share of it.
Shape& AddDisc(SceneObject& tile, std::string name, float share, int order);

}  // namespace lumidor::paths
