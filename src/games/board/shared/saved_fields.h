// What the readers of the board games' saved texts have in common.
#pragma once
#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"
#include "gameframework/player.h"

namespace lumidor::board {

inline Player ReadSide(Base64Reader& reader, int bits)
{
    auto side = Player(reader.ReadInt(bits));
    Require(side == Player::RED || side == Player::BLUE, "The side is neither RED nor BLUE");
    return side;
}

}  // namespace lumidor::board
