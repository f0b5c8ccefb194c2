// The pattern of squares that sweeps over the board before a game, and goes again.
#pragma once
#include <array>

#include "games/blocks/block_burst/search/board.h"
#include "platform/draw/canvas.h"

namespace lumidor::block_burst {

class IntroFakeGridController : public Component {
public:
    IntroFakeGridController();

    Routine ShowAllAnimated();

private:
    std::array<Ref<Group>, boardSize> rows_;
};

}  // namespace lumidor::block_burst
