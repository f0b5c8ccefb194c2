// The pattern of squares that covers the board row by row before a game, and fades out again.
#pragma once
#include <array>

#include "games/blocks/block_burst/search/board.h"
#include "platform/draw/canvas.h"

namespace lumidor::block_burst {

class IntroFakeGridController : public Component {
public:
    IntroFakeGridController();

    Routine ShowAllAnimated();
    void ShowAll();  // every row at the same time
    void HideAll();

private:
    void IntroIn(Group& row);
    void IntroOut(Group& row);

    std::array<Ref<Group>, boardSize> rows_;
};

}  // namespace lumidor::block_burst
