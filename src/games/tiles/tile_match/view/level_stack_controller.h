// Moves tiles from the board into the stack. The level changes at once; the pictures follow, several at a
// time.
#pragma once
#include "games/tiles/tile_match/view/level_stack_view.h"
#include "games/tiles/tile_match/view/level_view.h"

namespace lumidor::tile_match {

class LevelStackController : public Component {
public:
    static constexpr float DISTANCE_DURATION_FACTOR = 0.035f;  // seconds for the width of a tile

    LevelView& levelView;
    Event<Tile&> OnTileStacked;  // when it has landed in its slot
    Event<> TilesSolved;         // when a triple has gone

    // Builds board and stack below its object, at these places in canvas pixels.
    LevelStackController(Vec2 boardAt, Vec2 stackAt);

    LevelStackView& stackView() const { return stackView_; }
    void PerformStacked(Tile& tile, bool triggeredByPower = false, float duration = 0);  // 0: by the distance
    void UpdateTilePositions();  // those that are not in flight move to their slots

private:
    Routine PerformStackedAnimateCo(Tile* tile, bool triggeredByPower, float duration, Tiles solved);
    Routine StackTileCo(Tile* tile, bool playTilesSolvedAnimation, float duration);
    Routine SolveTilesCo(Tiles solved);
    Routine SolveTileCo(Tile* tile);
    Vec2 SlotOf(const Tile& tile) const;

    LevelStackView& stackView_;
};

}  // namespace lumidor::tile_match
