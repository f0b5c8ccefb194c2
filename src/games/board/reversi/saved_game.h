// A game of reversi with who plays which colour, and the bit-packed text in which it is saved.
#pragma once
#include "gameframework/player.h"
#include "games/board/reversi/game_state.h"

namespace lumidor::reversi {

struct LoadedGameState {
    GameState game;
    Player startingPlayer = Player::RED;            // plays Black
    ReversiPlayer botPlayer = ReversiPlayer::None;  // None between two people

    ReversiPlayer ColorOfBlue() const
    {
        return startingPlayer == Player::BLUE ? ReversiPlayer::Black : ReversiPlayer::White;
    }
    friend bool operator==(const LoadedGameState&, const LoadedGameState&) = default;
};

std::string SerializeState(const LoadedGameState& state);
// Throws when the text is damaged. In an older text, which lacks the computer's colour, RED plays Black.
LoadedGameState DeserializeState(const std::string& text);

}  // namespace lumidor::reversi
