// What the readers of the board games' saved texts have in common.
#pragma once
#include <stdexcept>
#include <string>

#include "foundation/save/base64_record.h"
#include "gameframework/player.h"

namespace lumidor::board {

// Refuses the whole saved game unless the fact holds.
inline void Require(bool holds, const char* fact)
{
    if (!holds) throw std::runtime_error(std::string("Damaged saved game, expected that ") + fact);
}

inline Player ReadSide(Base64Reader& reader, int bits)
{
    auto side = Player(reader.ReadInt(bits));
    Require(side == Player::RED || side == Player::BLUE, "the side is RED or BLUE");
    return side;
}

}  // namespace lumidor::board
