// Gives the layers below what they want to know of the player.
#pragma once

namespace lumidor {

void ConnectModels();  // once, at the start

}  // namespace lumidor
