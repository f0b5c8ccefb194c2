/*
 * Packs a game into bits and reads it back in the same order: for each column its height and then
 * its discs from the bottom up, and last the player to move. Both directions share the field
 * widths, so changing one breaks saves already stored.
 */
#include "games/board/four_in_a_row/saved_game.h"

#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"

namespace lumidor::four_in_a_row {
namespace {

constexpr int heightBits = 3, playerBits = 2;

Player ReadPlayer(Base64Reader& reader)
{
    return reader.ReadInt(playerBits) == int(Player::RED) ? Player::RED : Player::BLUE;
}

}  // namespace

std::string SerializeState(const Connect4LoadedData& game)
{
    Base64Writer writer;
    for (auto& [pieces] : game.board.GetColumnsData()) {
        writer.Add(pieces.size(), heightBits);
        for (Player piece : pieces) writer.Add(piece, playerBits);
    }
    writer.Add(game.currentPlayer, playerBits);
    return writer.OutputToString();
}

Connect4LoadedData DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    Connect4LoadedData game;
    // Three bits can say seven but a column holds six, so DropCoin refuses the seventh disc and
    // Require throws.
    for (int column = 0; column < Connect4Board::Columns; ++column)
        for (int left = reader.ReadInt(heightBits); left > 0; --left)
            Require(game.board.DropCoin(ReadPlayer(reader), column), "A column holds too many discs");
    game.currentPlayer = ReadPlayer(reader);
    return game;
}

}  // namespace lumidor::four_in_a_row
