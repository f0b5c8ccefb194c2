// A game of reversi with who plays which colour, and the bit-packed text in which it is saved.
#pragma once
#include "gameframework/player.h"
#include "games/board/reversi/game_state.h"

namespace lumidor::reversi {

struct LoadedGameState {
    GameState game;
    Player startingPlayer = Player::RED;            // plays Black
    ReversiPlayer botPlayer = ReversiPlayer::None;  // None between two people

    friend bool operator==(const LoadedGameState&, const LoadedGameState&) = default;
};

std::string SerializeState(const LoadedGameState& state);
// Throws when the text is damaged. Where it names no colour for the computer, RED plays Black.
LoadedGameState DeserializeState(const std::string& text);

}  // namespace lumidor::reversi
