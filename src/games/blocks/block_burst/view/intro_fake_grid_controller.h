// The pattern of squares that covers the board row by row before a game, and fades out again.
#pragma once
#include <map>

#include "games/blocks/block_burst/search/board.h"
#include "platform/draw/canvas.h"

namespace lumidor::block_burst {

class IntroFakeGridController : public Component {
public:
    IntroFakeGridController();

    Routine ShowAllAnimated();
    void ShowAll();  // every square at the same time
    void HideAll();
    void ShowCell(Vec2i position);
    void HideCell(Vec2i position);

private:
    std::map<Vec2i, Ref<Group>> gridCells_;
};

}  // namespace lumidor::block_burst
