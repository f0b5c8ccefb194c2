// The computer fires at a random fleet until it is sunk.
#pragma once
#include "games/party/naval_battle/computer_player.h"
#include "games/party/naval_battle/settings.h"

namespace lumidor::naval_battle {

// Ships placed early can leave no room for a later one, so an incomplete board is dropped and a
// new one begun.
inline BattleshipBoard RandomFleet(Random& random)
{
    for (;;) {
        BattleshipBoard board({9, 7}, true);
        for (auto kind : fleet) board.PlaceShipRandom(kind, random);
        if (board.HasWholeFleet()) return board;
    }
}

// Over so many fleets, at the strength of an even score.
inline float ShareOfHits(Difficulty difficulty, int fleets, Random& random)
{
    Vec2 aim = difficulty == Difficulty::Easy     ? aimOnEasy
               : difficulty == Difficulty::Medium ? aimOnMedium
                                                  : aimOnHard;
    float strength = (aim.x + aim.y) / 2;
    int shots = 0, hits = 0;
    for (int i = 0; i < fleets; ++i) {
        auto board = RandomFleet(random);
        // Each fleet meets a new computer, so nothing noted about one board leaks into the next.
        for (ComputerPlayer computer(difficulty); !board.IsFleetSunk(); ++shots) {
            Vec2i cell = computer.ChooseCell(board, strength, random);
            // A repeated cell would count as a shot and distort the share, so it ends the run.
            if (board.Cell(cell).hasBeenHit) throw std::logic_error("a second shot at one cell");
            Shot shot = board.Fire(cell);
            // Noted before the next choice, which builds on the result.
            computer.Note(shot);
            hits += shot.isHit;
        }
    }
    // Needs at least one fleet, as 0 / 0 is not a number.
    return float(hits) / float(shots);
}

}  // namespace lumidor::naval_battle
