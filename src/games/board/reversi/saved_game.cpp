/*
 * Packs a game into text as fields of fixed width and rebuilds it. No field carries a label, so
 * writer and reader must keep the same widths and order: side to move, disc counts, squares,
 * seats.
 */
#include "games/board/reversi/saved_game.h"

#include "games/board/shared/saved_fields.h"

namespace lumidor::reversi {
namespace {

// Two bits can also hold 3, and four bits go up to 15, so owners and coordinates are checked on
// reading.
constexpr int playerBits = 2, countBits = 7, coordinateBits = 4;

ReversiPlayer ReadOwner(Base64Reader& reader)
{
    auto owner = ReversiPlayer(reader.ReadInt(playerBits));
    Require(owner <= ReversiPlayer::White, "A disc is neither black nor white");
    return owner;
}

Squares ReadBoard(Base64Reader& reader)
{
    int black = reader.ReadInt(countBits), white = reader.ReadInt(countBits);
    Squares board;
    for (int left = reader.ReadInt(countBits); left > 0; --left) {
        // Braces evaluate from left to right, so the row is read before the column, as written.
        Position pos{reader.ReadInt(coordinateBits), reader.ReadInt(coordinateBits)};
        Require(IsInsideBoard(pos), "A square lies outside the board");
        board[pos] = ReadOwner(reader);
    }
    Require(board.DiscCount(ReversiPlayer::Black) == black && board.DiscCount(ReversiPlayer::White) == white,
            "The counts don't fit the board");
    return board;
}

// Older texts end before it.
std::optional<ReversiPlayer> ReadBotPlayer(Base64Reader& reader)
{
    try {
        return ReadOwner(reader);
    } catch (const std::out_of_range&) {
        return {};
    }
}

}  // namespace

std::string SerializeState(const LoadedGameState& state)
{
    auto& board = state.game.Board;
    Base64Writer writer;
    writer.Add(state.game.CurrentPlayer, playerBits);
    writer.Add(board.DiscCount(ReversiPlayer::Black), countBits);
    writer.Add(board.DiscCount(ReversiPlayer::White), countBits);
    writer.Add(allSquares.size(), countBits);
    for (auto pos : allSquares) {
        writer.Add(pos.Row, coordinateBits);
        writer.Add(pos.Col, coordinateBits);
        writer.Add(board[pos], playerBits);
    }
    writer.Add(state.startingPlayer, playerBits);
    writer.Add(state.botPlayer, playerBits);
    return writer.OutputToString();
}

LoadedGameState DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    LoadedGameState state;
    state.game.CurrentPlayer = ReadOwner(reader);
    state.game.Board = ReadBoard(reader);
    // This refuses a finished game too: None has no legal moves.
    Require(!state.game.LegalMoves().empty(), "The side to move has no move");
    Player startingPlayer = board::ReadSide(reader, playerBits);
    auto botPlayer = ReadBotPlayer(reader);
    // Without the last field the seats keep their defaults, and the starting player just read is
    // dropped.
    if (!botPlayer) return state;

    state.startingPlayer = startingPlayer;
    state.botPlayer = *botPlayer;
    // ColorOfBlue reads startingPlayer, so that has to be set first. If RED starts, BLUE is White
    // and a black computer is refused.
    Require(botPlayer == ReversiPlayer::None || botPlayer == state.ColorOfBlue(), "The computer is not BLUE");
    return state;
}

}  // namespace lumidor::reversi
