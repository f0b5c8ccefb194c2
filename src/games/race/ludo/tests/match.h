// Whole games without a scene.
#pragma once
#include <functional>
#include <stdexcept>

#include "foundation/random_pick.h"
#include "games/race/ludo/computer_player.h"

namespace lumidor::ludo {

constexpr int yard = -1, home = pathLength - 1;  // where a piece's way begins and ends

// Returns the piece that it would move.
inline std::optional<Piece> RollForComputer(const ComputerPlayer& computer, Round& round, Random& random)
{
    BotMove move = computer.GetBotMoveFixed(round, random);
    // The computer hands back its new count of rolls without a six; the round has to keep it for
    // the next roll.
    round.turnsWithout6Blue = move.turnsWithout6;
    round.NoteRoll(move.value);
    // Movable() needs the roll just noted. When nothing can move, the piece in the computer's
    // answer doesn't count.
    return round.Movable().empty() ? std::nullopt : move.piece;
}

// RED picks its pieces at random. Returns the winner.
inline Player PlayAgainstChance(const DiceOdds& odds, Random& random,
                                const std::function<void(const Round&)>& beforeMove = {})
{
    ComputerPlayer computer(odds);
    Round round;
    // The limit turns a game that never ends into an exception.
    for (int turn = 0; turn < 10'000; ++turn) {
        std::optional<Piece> piece;
        if (round.currentPlayer == Player::RED) {
            round.NoteRoll(odds.RollForPerson(round, random));
            if (!round.Movable().empty()) piece = GetRandomElement(round.Movable(), random);
        } else {
            piece = RollForComputer(computer, round, random);
        }
        bool rollsAgain = false;
        // A third six, or a roll that moves nothing, leaves rollsAgain false, so the turn passes
        // even after a six.
        if (piece && !round.IsThirdSix()) {
            round.NotePieceSelected(piece);
            // The hook sees the stage PlayerMoving, with the piece still on its old square.
            if (beforeMove) beforeMove(round);
            rollsAgain = round.MovePiece();
        }
        // Has to come before ChangeTurn(), while the side that just moved is still currentPlayer.
        if (round.HasWon(round.currentPlayer, odds.requireFourToEndToWin)) return round.currentPlayer;
        if (!rollsAgain) round.ChangeTurn();
    }
    throw std::runtime_error("nobody wins");
}

}  // namespace lumidor::ludo
