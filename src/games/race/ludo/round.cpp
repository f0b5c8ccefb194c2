#include "games/race/ludo/round.h"

#include "foundation/text/format.h"

namespace lumidor::ludo {

bool Round::HasWon(Player player, bool requireFourToEndToWin) const
{
    return board.NumFinished(player) >= (requireFourToEndToWin ? piecesPerSide : 1);
}

bool Round::HasBegun() const
{
    return stage != TurnStage::PlayersTurn || board != Board();
}

void Round::NoteRoll(int value)
{
    lastDiceRoll = value;
    stage = TurnStage::PlayerRolledAwaitingChoosePiece;
    if (value == six) ++sequenceOf6;
}

void Round::NotePieceSelected(std::optional<Piece> piece)
{
    currentMovingPiece = piece;
    stage = TurnStage::PlayerMoving;
}

bool Round::MovePiece()
{
    bool hasCaptured = !board.Move(currentMovingPiece.value(), lastDiceRoll).empty();
    currentMovingPiece.reset();
    stage = TurnStage::PlayersTurn;
    if (lastDiceRoll != six) sequenceOf6 = 0;
    return hasCaptured || lastDiceRoll == six;
}

void Round::ChangeTurn()
{
    currentPlayer = PlayerMethods::Invert(currentPlayer);
    stage = TurnStage::PlayersTurn;
    lastDiceRoll = noRoll;
    sequenceOf6 = 0;
    currentMovingPiece.reset();
}

std::string Round::CurrentTurnState() const
{
    int moving = currentMovingPiece ? currentMovingPiece->index : -1;
    int startSlot = currentMovingPiece ? GetSlotIdx(board.SlotOf(*currentMovingPiece), currentPlayer) : -1;
    return Format("stage:{0}, cp:{1}, seqOf6:{2}, lastRoll:{3}, curMovingP:{4}, startSlot:{5}", stage,
                  currentPlayer, sequenceOf6, lastDiceRoll, moving, startSlot);
}

}  // namespace lumidor::ludo
