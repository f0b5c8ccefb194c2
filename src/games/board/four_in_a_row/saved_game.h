// A game of four in a row, and the bit-packed text in which it is saved.
#pragma once
#include "games/board/four_in_a_row/board.h"

namespace lumidor::four_in_a_row {

struct Connect4LoadedData {
    Connect4Board board;
    Player currentPlayer = Player::RED;

    friend bool operator==(const Connect4LoadedData&, const Connect4LoadedData&) = default;
};

std::string SerializeState(const Connect4LoadedData& game);
Connect4LoadedData DeserializeState(const std::string& text);  // throws when it is damaged

}  // namespace lumidor::four_in_a_row
