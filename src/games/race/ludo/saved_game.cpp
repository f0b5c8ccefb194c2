/*
 * Packs a round into bits written as base64 text, and rebuilds it. Both directions must go through
 * the fields in the same order and with the same widths, as the text names no fields: side, stage,
 * roll, sixes, three counters, the moving piece if the stage is PlayerMoving, then the pieces of
 * both sides. Reading checks ranges on the way and decides last whether the turn can go on or
 * passes to the other side.
 */
#include "games/race/ludo/saved_game.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"

namespace lumidor::ludo {
namespace {

// Signed fields need room for -1: 4 bits hold a roll from -1 to 6, and 3 bits a piece from -1 to
// 3. Changing a width makes texts saved before unreadable.
constexpr int stageBits = 2, rollBits = 4, sequenceBits = 3, counterBits = 24, pieceBits = 3, countBits = 4,
              indexBits = 8;

int InRange(int value, int min, int maxExclusive)
{
    Require(Enforce::InRange(value, min, maxExclusive));
    return value;
}

Square SquareAt(Player player, int index)
{
    // Index -1 stands for the yard, which the board knows as an empty Square.
    return InRange(index, -1, pathLength) < 0 ? Square() : Slot::OnPath(player, index);
}

void ReadPieces(Base64Reader& reader, Player player, Board& board)
{
    // The range holds a single number, so a text with another count of pieces is refused.
    InRange(reader.ReadInt(countBits), piecesPerSide, piecesPerSide + 1);
    for (Piece piece : GetPieces(player)) {
        bool isLocked = reader.ReadBool();
        int index = reader.ReadSignedInt(indexBits);
        // The lock bit repeats what index -1 says, so a disagreement betrays a damaged text.
        Require(isLocked == (index == -1),
                Format("piece is locked slotIdx mismatch - slot:{0}, slotIdx:{1}", piece.index, index));
        board.SetSlot(piece, SquareAt(player, index));
    }
}

// A saved move is made again from its start square. Without a valid one, the side rolls again.
void RewindMove(Round& round, Piece piece, int startIndex)
{
    // Checked without Require, so a bad start square costs only the roll, while the piece stays
    // where the list of pieces put it.
    if (Enforce::InRange(startIndex, -1, pathLength, "#TURN_STATE - startSlotIdx out of range")) {
        round.currentMovingPiece = piece;
        round.board.SetSlot(piece, SquareAt(piece.player, startIndex));
    } else {
        round.stage = TurnStage::PlayersTurn;
        round.lastDiceRoll = Round::noRoll;
    }
}

bool CanGoOn(const Round& round)
{
    // Comes first, as a third six ends the turn even when a piece could move by it.
    if (round.IsThirdSix()) return false;
    if (round.stage == TurnStage::PlayersTurn) return true;
    if (round.stage == TurnStage::PlayerRolledAwaitingChoosePiece) return !round.Movable().empty();
    // A piece in the yard with a roll of 3, for example, has no square to go to, so the turn
    // passes.
    return round.currentMovingPiece &&
           round.board.GetSlotAfterMove(*round.currentMovingPiece, round.lastDiceRoll);
}

}  // namespace

std::string SerializeState(const Round& round)
{
    PrefixedLogWithTimer log("Ludo.SerializeState()");
    Base64Writer writer;
    writer.Add(round.currentPlayer == Player::RED);
    writer.Add(round.stage, stageBits);
    writer.AddSigned(round.lastDiceRoll, rollBits);
    writer.Add(round.sequenceOf6, sequenceBits);
    for (int counter : {round.turnNumber, round.turnsWithout6Blue, round.turnsWithout6Red})
        writer.Add(counter, counterBits);
    if (round.stage == TurnStage::PlayerMoving) {
        auto moving = round.currentMovingPiece;
        // A missing piece is expected only when the roll moves nothing; it is then saved as -1.
        Enforce::True(moving || round.Movable().empty(),
                      "SerializeState() #TURN_STATE - currentMovingPiece null, but not all pieces locked!?");
        writer.AddSigned(moving ? moving->index : -1, pieceBits);
        writer.AddSigned(GetSlotIdx(round.currentMovingPieceStartSlot(), round.currentPlayer), indexBits);
    }
    for (Player side : sides) {
        writer.Add(piecesPerSide, countBits);
        for (Piece piece : GetPieces(side)) {
            writer.Add(!round.board.SlotOf(piece));
            writer.AddSigned(GetSlotIdx(round.board.SlotOf(piece), side), indexBits);
        }
    }
    return writer.OutputToString();
}

Round DeserializeState(const std::string& serializedStateString)
{
    PrefixedLogWithTimer log("Ludo.DeserializeState()");
    Base64Reader reader(serializedStateString);
    Round round;
    round.currentPlayer = reader.ReadBool() ? Player::RED : Player::BLUE;
    round.stage = TurnStage(InRange(reader.ReadInt(stageBits), 0, 3));
    round.lastDiceRoll = InRange(reader.ReadSignedInt(rollBits), Round::noRoll, six + 1);
    round.sequenceOf6 = InRange(reader.ReadInt(sequenceBits), 0, 4);
    for (int* counter : {&round.turnNumber, &round.turnsWithout6Blue, &round.turnsWithout6Red})
        *counter = reader.ReadInt(counterBits);
    int moving = -1, startIndex = -1;
    if (round.stage == TurnStage::PlayerMoving) {
        moving = reader.ReadSignedInt(pieceBits);
        startIndex = reader.ReadSignedInt(indexBits);
    }
    for (Player side : sides) ReadPieces(reader, side, round.board);

    // Has to wait for ReadPieces(), which would overwrite the square set here. In PlayerMoving, -1
    // leaves the moving piece empty, and CanGoOn() then refuses the round.
    if (moving >= 0) RewindMove(round, {round.currentPlayer, moving}, startIndex);
    if (!CanGoOn(round)) round.ChangeTurn();
    return round;
}

}  // namespace lumidor::ludo
