// Turns touches into picks. A tile is taken when the finger is lifted over the tile on which it went down.
#pragma once
#include "games/tiles/tile_match/view/level_stack_controller.h"
#include "platform/input/touch.h"

namespace lumidor::tile_match {

class GameLevelTouchHandler {
public:
    explicit GameLevelTouchHandler(LevelStackController& stackController);

    void Process(bool inputBlocked);  // once a frame

private:
    Tile* TileUnder(const Touch& touch) const;
    void OnStart(const Touch& touch);
    void OnReleased(const Touch& touch);
    void OnCancelled(int finger);

    LevelStackController& stackController_;
    LevelView& levelView_;
    std::map<int, Tile*> touches_;  // by finger
};

}  // namespace lumidor::tile_match
