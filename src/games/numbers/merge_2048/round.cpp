/*
 * Plays a round turn by turn: a move slides the board, brings one tile, adds the points and keeps
 * the turn for one undo. Save and Load carry a running round across sessions without that turn, so
 * a loaded round has nothing to take back.
 */
#include "games/numbers/merge_2048/round.h"

#include <algorithm>
#include <bit>

namespace lumidor::merge_2048 {

Round Round::Start(Z048GameLogic& logic, int numUndos)
{
    Round round;
    round.numUndosRemaining = numUndos;
    for (int i = 0; i < 2; ++i) PlaceTile(round.board, logic.PickNewTile(round.board));
    round.previousHigh = round.board.HighestTile();
    return round;
}

Turn Round::Move(Vec2i direction, Z048GameLogic& logic)
{
    Turn turn{.previousBoardState = board};
    turn.gained = board.DoMove(direction, &turn.moves).gained;
    // A slide that moves nothing brings no tile and leaves lastTurn alone, so the move before it
    // can still be undone.
    if (turn.moves.empty()) return turn;

    turn.newTile = logic.PickNewTile(board);
    PlaceTile(board, turn.newTile);
    score += turn.gained;
    hasMoved = true;
    // Asked after the new tile is down, because that tile can fill the last gap and lose the game.
    // previousHigh then stays as it was.
    if (int highest = board.HighestTile(); highest > previousHigh && !IsLost()) {
        previousHigh = highest;
        turn.newHigh = *std::find_if(allCells.begin(), allCells.end(),
                                     [&](Vec2i cell) { return board[cell] == highest; });
    }
    lastTurn = turn;
    return turn;
}

void Round::Undo()
{
    if (!canUndo()) return;
    // previousHigh isn't taken back, so making the same high tile again isn't reported twice.
    board = lastTurn->previousBoardState;
    score -= lastTurn->gained;
    lastTurn.reset();
}

StateForDiff Round::Save() const
{
    // The default state has gameIsFinished set, so Load refuses it.
    if (IsLost()) return {};
    StateForDiff state{.score = score,
                       .gameIsFinished = false,
                       .previousHigh = previousHigh,
                       .numUndosRemaining = numUndosRemaining};
    for (Vec2i cell : allCells)
        if (board[cell]) state.blocks.push_back({board[cell], cell.x, cell.y});
    return state;
}

std::optional<Round> Round::Load(const StateForDiff& state)
{
    if (state.gameIsFinished || state.blocks.empty()) return {};
    Round round{.previousHigh = state.previousHigh,
                .numUndosRemaining = std::max(state.numUndosRemaining, 0)};
    std::int64_t mostPoints = 0;  // a tile of 2^n made of 2s alone has brought (n - 1) * 2^n
    for (auto& block : state.blocks) {
        Vec2i cell{block.x, block.y};
        bool isTile = block.value >= 2 && block.value <= Board::highestTile &&
                      std::has_single_bit(unsigned(block.value));
        // IsInside must come before the board is read at that cell.
        if (!isTile || !IsInside(cell) || round.board[cell] != 0) return {};
        round.board[cell] = block.value;
        mostPoints += (std::countr_zero(unsigned(block.value)) - 1) * std::int64_t(block.value);
    }
    if (round.IsLost()) return {};
    // A 2 and an 8 allow at most 0 + 2 * 8 = 16 points.
    round.score = std::clamp<std::int64_t>(state.score, 0, mostPoints);
    return round;
}

}  // namespace lumidor::merge_2048
