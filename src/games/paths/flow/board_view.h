// The board's view: tiles and dots, the committed lines, and their effects.
#pragma once
#include "framework/pool.h"
#include "games/paths/flow/round.h"
#include "games/paths/flow/tile.h"
#include "games/paths/shared/board_view.h"

namespace lumidor::flow {

// A ring that spreads from a dot and fades.
class ScoreEffect : public Component {
public:
    ScoreEffect();
    void Show(Tint colour);

private:
    Shape& ring_;
};

class FlowGrid : public paths::BoardView {
public:
    explicit FlowGrid(Vec2 room);

    void LoadLevel(const Round& round);
    void UpdateLines(const Round& round, bool justGaveHint = false);
    // A faint preview of the segment that would close the dragged line if the finger lifted now.
    void UpdateTemporaryClosingLine(const Round& round, const Path& selection);

    void BulgeOther(const FlowLevel& level, Vec2i startTile);  // the dot that a line has to reach
    void AnimateLineComplete(const FlowLevel& level, const Path& line);
    void BulgeAllLinesAndDots(const FlowLevel& level);

private:
    Tile& GetTile(Vec2i cell) const { return *tiles_.GetTile(cell); }
    void DoScoreEffect(Vec2i dot, Tint colour);

    Shape& card_;
    FlexGrid<Tile>& tiles_;
    std::vector<lumidor::Line*> lineRenderers_;  // by colour
    lumidor::Line& temporaryClosingRenderer_;
    Pool<ScoreEffect> scoreEffectPool_{*this, [](SceneObject& effect) { effect.With<ScoreEffect>(); }};
};

Tint ColourAt(const FlowLevel& level, Vec2i cell);

}  // namespace lumidor::flow
