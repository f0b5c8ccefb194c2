// The picture of one tile, one unit wide: bright while it can be taken, dimmed while something lies on it.
#pragma once
#include "games/tiles/tile_match/view/tile_set_view.h"
#include "platform/draw/shape.h"

namespace lumidor::tile_match {

constexpr float tilePixels = 140;  // the unit of board and stack

class TileView : public Component {
public:
    enum State { Tile_Active, Tile_Inactive, Tile_Fly, Tile_Solve };

    Tile& tile;
    bool performUpdate = false;  // it has arrived on the board, and shows whether its tile is covered

    TileView(Tile& tile, const TileSetView& tileSetView);

    float Play(State state);  // returns how long it takes
    void PerformUpdate();
    void SetAccessibleState(bool isAccessible);
    void MoveToSlotPosition(Vec2 slot);
    void StopMoving();
    std::string ToString() const { return "TileView: " + tile.ToString(); }

private:
    Routine HideWhenStillCoveredCo();

    SceneObject& content_;
    Ref<Shape> veil_;
    bool wasAccessible_ = true, wasFullyCovered_ = false;
    std::optional<Vec2> movingToSlotPosition_;
};

}  // namespace lumidor::tile_match
