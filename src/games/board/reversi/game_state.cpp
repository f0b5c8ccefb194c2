/*
 * Runs a game forward from whichever side is to move: MakeMove applies a legal move, then settles
 * who plays next.
 */
#include "games/board/reversi/game_state.h"

namespace lumidor::reversi {

ReversiPlayer GameState::FindWinner() const
{
    int lead = Board.DiscCount(ReversiPlayer::Black) - Board.DiscCount(ReversiPlayer::White);
    if (lead == 0) return ReversiPlayer::None;
    return lead > 0 ? ReversiPlayer::Black : ReversiPlayer::White;
}

std::vector<Position> GameState::LegalMoves() const
{
    return Board.FindLegalMoves(CurrentPlayer);
}

std::optional<MoveInformation> GameState::MakeMove(Position pos)
{
    if (!Board.IsMoveLegal(pos, CurrentPlayer)) return {};
    // The discs must be listed before Place recolours them.
    MoveInformation move{CurrentPlayer, pos, Board.Outflanked(pos, CurrentPlayer)};
    Board.Place(pos, CurrentPlayer);
    PassTurn();
    return move;
}

void GameState::PassTurn()
{
    ChangePlayer();
    // If the opponent is stuck, this second change gives the mover another turn.
    if (!Board.HaveValidMoves(CurrentPlayer)) ChangePlayer();
    if (!Board.HaveValidMoves(CurrentPlayer)) CurrentPlayer = ReversiPlayer::None;
}

}  // namespace lumidor::reversi
