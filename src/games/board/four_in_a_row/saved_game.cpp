#include "games/board/four_in_a_row/saved_game.h"

#include "games/board/shared/saved_fields.h"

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
    for (int column = 0; column < Connect4Board::Columns; ++column) {
        writer.Add(game.board.Height(column), heightBits);
        for (int height = 0; height < game.board.Height(column); ++height)
            writer.Add(*game.board.At(Connect4Board::CellAt(column, height)), playerBits);
    }
    writer.Add(game.currentPlayer, playerBits);
    return writer.OutputToString();
}

Connect4LoadedData DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    Connect4LoadedData game;
    for (int column = 0; column < Connect4Board::Columns; ++column)
        for (int left = reader.ReadInt(heightBits); left > 0; --left)
            board::Require(game.board.DropCoin(ReadPlayer(reader), column),
                           "a column holds six discs at most");
    game.currentPlayer = ReadPlayer(reader);
    return game;
}

}  // namespace lumidor::four_in_a_row
