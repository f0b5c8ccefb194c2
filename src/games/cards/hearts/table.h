// The table's scene: where everything lies, in canvas pixels from the middle of the screen.
#pragma once
#include "games/cards/hearts/game_loop.h"

namespace lumidor::hearts {

inline constexpr Vec2 userHandAt{0, -520}, passButtonAt{0, -250};

// The parent must still be switched off.
HeartsShared& AddTable(SceneObject& parent, const Place& place = {});
void AddPopups(SceneObject& canvas, HeartsShared& shared);

}  // namespace lumidor::hearts
