// A game in progress as text, and back. Which dice are held is not kept.
#pragma once
#include "games/party/five_dice/game_state.h"

namespace lumidor::five_dice {

std::string SerializeState(const YazyGameState& state);
YazyGameState DeserializeState(const std::string& text);  // throws when it is damaged

}  // namespace lumidor::five_dice
