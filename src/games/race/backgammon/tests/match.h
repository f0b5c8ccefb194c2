// Whole games without a scene.
#pragma once
#include <functional>
#include <stdexcept>

#include "games/race/backgammon/computer_player.h"

namespace lumidor::backgammon {

// RED picks its plays at random. Returns the winner.
inline Player PlayAgainstChance(
    const BackgammonCPU& cpu, Random& random,
    const std::function<void(const BackgammonBoard&, const Plays&)>& afterPlay = {})
{
    auto board = BackgammonBoard::Opening();
    // The cap turns a game that can't finish into an error. The turn passes even when the roll
    // allowed no play.
    for (int turn = 0; turn < 10'000; ++turn, board.ChangeTurn()) {
        board.dice = DicesState::Rolled(random);
        Plays made;
        // The plays are listed anew after each one, since the position and the dice left have
        // changed.
        for (auto plays = board.AllPlays(); !plays.empty(); plays = board.AllPlays()) {
            bool isRed = board.currentPlayer == Player::RED;
            made.push_back(isRed ? plays[random.Int(0, int(plays.size()))]
                                 : *cpu.SelectPlayForCPU(board, random));
            if (made.size() > 4) throw std::runtime_error("a turn never ends");
            board.Apply(made.back());
            // Leaves before `afterPlay`, so the callback never gets a won position, which
            // `DeserializeState` would refuse.
            if (board.IsBoardEmptyByPlayer(board.currentPlayer)) return board.currentPlayer;
            if (afterPlay) afterPlay(board, made);
        }
    }
    throw std::runtime_error("nobody wins");
}

}  // namespace lumidor::backgammon
