/*
 * Answers which pieces may move and where to, and packs a position into a short text and back.
 * Writer and reader go through the same fields in the same order: board, side, turn number, phase,
 * the chain piece where there is one, and the counter. Whether captures are compulsory is not in
 * the text, so the caller supplies it. Reading checks values as it goes, since later steps build
 * on earlier ones.
 */
#include "games/board/draughts/position.h"

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "games/board/shared/saved_fields.h"

namespace lumidor::draughts {
namespace {

// Without a chain a text takes 32 * 3 + 3 + 10 + 2 + 18 = 129 bits, which need 22 characters of 6
// bits; the chain piece adds 8 bits and makes it 23. Changing a width makes saved games
// unreadable.
constexpr int sideBits = 3, turnBits = 10, phaseBits = 2, coordinateBits = 4, counterBits = 18;

constexpr int piecesPerSide = 12;

// The phases of a turn: choosing a piece, holding it, moved, in a capture chain. A game is only saved in the
// first and the last.
enum StatoDelGioco { Scelta, PedinaInMano, Mosso, SceltaCatena };

void SerializeCasella(Base64Writer& writer, const Casella& square)
{
    for (bool bit : {square.IsEmpty(), square.IsRed(), square.IsKing()}) writer.Add(bit);
}

Casella DeserializeCell(Base64Reader& reader)
{
    // The declarators are evaluated from left to right, which matches the order in which
    // SerializeCasella writes.
    bool isFree = reader.ReadBool(), isRed = reader.ReadBool(), isKing = reader.ReadBool();
    Require(!(isFree && isKing), "An empty square holds a king");
    if (isFree) return {};
    return {Piece{isRed ? Player::RED : Player::BLUE, isKing}};
}

void SerializeBoard(Base64Writer& writer, const Board& board)
{
    for (auto square : darkSquares) SerializeCasella(writer, board[square]);
}

Board DeserializeBoard(Base64Reader& reader)
{
    Board board;
    for (auto square : darkSquares) board[square] = DeserializeCell(reader);
    for (auto side : {Player::RED, Player::BLUE}) {
        int count = int(board.GetPiecesForPlayer(side).size());
        Require(count > 0 && count <= piecesPerSide, "A side has no pieces, or too many");
    }
    return board;
}

Vec2i ReadChainPiece(Base64Reader& reader, const Position& position)
{
    Vec2i square{reader.ReadInt(coordinateBits), reader.ReadInt(coordinateBits)};
    // Four bits reach 15, which is beyond the board, so the bounds are checked before the square
    // is looked up.
    Require(InBounds(square) && position.board[square].Holds(position.turno) &&
                position.board.CanTakeSomething(square),
            "The piece of the chain can't capture");
    return square;
}

// Older texts end before it.
int ReadCounter(Base64Reader& reader)
{
    try {
        return reader.ReadInt(counterBits);
    } catch (const std::out_of_range& error) {
        Log::Warning(
            Format("DeserializeState - can't read movesSinceCapturedOrMovedNonKing - presumably "
                   "upgrading from pre-2.7 version - errMsg: {0}",
                   error.what()));
        return 0;
    }
}

}  // namespace

std::vector<Vec2i> Position::PiecesEligibleToMove() const
{
    return chainPiece ? std::vector{*chainPiece} : board.PiecesEligibleToMove(turno);
}

bool Position::CanPieceBeMoved(Vec2i piece) const
{
    return Contains(PiecesEligibleToMove(), piece);
}

std::vector<Vec2i> Position::Targets(Vec2i piece) const
{
    // In a chain the second argument is false, which leaves just the captures, even where they are
    // optional.
    return board.GetAllTilesThatPieceCanMoveTo(piece, !chainPiece);
}

// Side and number are those of the turn before.
std::string SerializeState(const Position& position)
{
    Base64Writer writer;
    SerializeBoard(writer, position.board);
    writer.Add(PlayerMethods::Invert(position.turno), sideBits);
    // Turn 1 is written as 0, and turns from 1024 on as 1023, so a very long game resumes at turn
    // 1024 instead of overflowing the 10 bits.
    writer.Add(std::min(position.turnNumber - 1, (1 << turnBits) - 1), turnBits);
    writer.Add(position.chainPiece ? SceltaCatena : Scelta, phaseBits);
    if (position.chainPiece) {
        writer.Add(position.chainPiece->x, coordinateBits);
        writer.Add(position.chainPiece->y, coordinateBits);
    }
    writer.Add(position.movesSinceCapturedOrMovedNonKing, counterBits);
    return writer.OutputToString();
}

Position DeserializeState(const std::string& text, bool takesForced)
{
    Base64Reader reader(text);
    Position position;
    position.board = DeserializeBoard(reader);
    // Must be set before the last check, because the pieces that may move depend on it.
    position.board.takesForced = takesForced;
    position.turno = PlayerMethods::Invert(board::ReadSide(reader, sideBits));
    position.turnNumber = reader.ReadInt(turnBits) + 1;
    int phase = reader.ReadInt(phaseBits);
    Require(phase == Scelta || phase == SceltaCatena, "No game is saved in this phase");
    // Needs the board and the side to move, both read above.
    if (phase == SceltaCatena) position.chainPiece = ReadChainPiece(reader, position);
    position.movesSinceCapturedOrMovedNonKing = ReadCounter(reader);
    Require(!position.PiecesEligibleToMove().empty(), "The side to move has no move");
    return position;
}

}  // namespace lumidor::draughts
