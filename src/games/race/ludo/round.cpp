/*
 * Carries a turn through its stages: NoteRoll() stores the roll, NotePieceSelected() the choice,
 * MovePiece() plays it and ChangeTurn() hands over to the other side. MovePiece() reads the roll
 * and the piece that the two steps before it stored. Its result only tells that the same side
 * rolls again; when it is false, the caller has to call ChangeTurn(). The text methods describe
 * the same state for the log.
 */
#include "games/race/ludo/round.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::ludo {

bool Round::HasWon(Player player, bool requireFourToEndToWin) const
{
    return board.NumFinished(player) >= (requireFourToEndToWin ? piecesPerSide : 1);
}

bool Round::HasBegun() const
{
    // A first roll leaves the board as it was, so the stage has to count too.
    return stage != TurnStage::PlayersTurn || board != Board();
}

Square Round::currentMovingPieceStartSlot() const
{
    return currentMovingPiece ? board.SlotOf(*currentMovingPiece) : Square();
}

void Round::NoteRoll(int value)
{
    lastDiceRoll = value;
    stage = TurnStage::PlayerRolledAwaitingChoosePiece;
    // Counted before a piece is chosen, so IsThirdSix() already holds when the third six has just
    // been noted.
    if (value == six) ++sequenceOf6;
}

void Round::NotePieceSelected(std::optional<Piece> piece)
{
    if (!piece)
        Log::Warning(Format("NotePieceSelected() #TURN_STATE - piece is null!? (stage:{0}, player:{1})",
                            stage, currentPlayer));
    currentMovingPiece = piece;
    stage = TurnStage::PlayerMoving;
}

bool Round::MovePiece()
{
    // Move() returns the captured pieces. Without a selected piece, value() throws before anything
    // changes.
    bool hasCaptured = !board.Move(currentMovingPiece.value(), lastDiceRoll).empty();
    currentMovingPiece.reset();
    stage = TurnStage::PlayersTurn;
    // Only a six carries the count on; after a capture by a 3, the side rolls again but starts at
    // 0.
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
    int startSlot = GetSlotIdx(currentMovingPieceStartSlot(), currentPlayer);
    return Format("stage:{0}, cp:{1}, seqOf6:{2}, lastRoll:{3}, curMovingP:{4}, startSlot:{5}", stage,
                  currentPlayer, sequenceOf6, lastDiceRoll, moving, startSlot);
}

std::string Round::CurrentTurnStateExt() const
{
    auto movable = stage == TurnStage::PlayerRolledAwaitingChoosePiece ? Movable() : std::vector<Piece>();
    auto list = [&](Player side) {
        std::string text;
        for (Piece piece : GetPieces(side))
            text += board.ToString(piece, std::ranges::count(movable, piece) > 0);
        return text;
    };
    return Format("{0}, redPieces:{1}, bluePieces:{2}", CurrentTurnState(), list(Player::RED),
                  list(Player::BLUE));
}

}  // namespace lumidor::ludo
