// The table's scene: where everything lies, in canvas pixels from the middle of the screen.
#pragma once
#include "games/cards/card_party/cards/card_controller.h"
#include "games/cards/card_party/hud/hud_controller.h"

namespace lumidor::card_party {

inline constexpr Vec2 tableCentre{0, 138}, drawPileAt = tableCentre + Vec2{-106, 0}, userHandAt{0, -530};
inline constexpr Vec2 choicesAt{0, -160}, playButtonAt{270, -210}, drawButtonAt{0, -280},
    colorButtonsAt{0, -215};

struct Table {
    CardPartyHudController& hud;
    CardPartyCardController& cards;
};

// The parent must still be switched off.
Table AddTable(SceneObject& parent, const Place& place = {});

}  // namespace lumidor::card_party
