// For games whose background follows the side to move frame by frame. Others fade it with PaintBackground.
//
//     BlendBackground(camera, currentPlayer, changeColorSpeed * Time::Delta());
#pragma once
#include <algorithm>

#include "gameframework/player.h"
#include "platform/draw/camera.h"

namespace lumidor {

// Goes that share of the way that is left to the player's colour.
inline void BlendBackground(Camera& camera, Player player, float share)
{
    Tint now = camera.background, wanted = PlayerMethods::GetBackgroundColor(player);
    share = std::min(share, 1.f);
    camera.background = {now.light.Mixed(wanted.light, share), now.dark.Mixed(wanted.dark, share)};
}

}  // namespace lumidor
