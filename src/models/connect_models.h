// Connects the lower layers' hooks to the player's settings and A/B values.
#pragma once

namespace lumidor {

void ConnectModels();  // once, at the start

}  // namespace lumidor
