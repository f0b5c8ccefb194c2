// The computer's shots. It knows where the ships lie: before each shot it draws whether it wants a ship or
// water, and then picks a cell of that kind that a person might have tried too.
#pragma once
#include "foundation/difficulty.h"
#include "games/party/naval_battle/board.h"

namespace lumidor::naval_battle {

class ComputerPlayer {
public:
    std::optional<Vec2i> lastCellHit;
    Vec2i botDirection;  // in which it follows up its last hit; zero while none is locked

    explicit ComputerPlayer(Difficulty difficulty = Difficulty::Medium) : difficulty_(difficulty) {}

    // `strength` is the chance that it wants a ship. The board has a cell left.
    Vec2i ChooseCell(const BattleshipBoard& board, float strength, Random& random);
    void Note(const Shot& shot);  // each of its own
    // A cell that follows up the last hit; `empty` asks for water. With `singleDirection` it locks a
    // direction.
    std::optional<Vec2i> GetCellAdjacentToLastHit(const BattleshipBoard& board, bool empty,
                                                  bool singleDirection, Random& random);

private:
    std::optional<Vec2i> ChooseWantedCell(const BattleshipBoard& board, bool empty, Random& random);
    Vec2i GetBotDirection(const BattleshipBoard& board, bool empty, Random& random) const;

    Difficulty difficulty_;
};

// Whether a cell is worth a shot: it has had none, and the gap rule and the hits so far leave it possible.
bool ValidateBotHitPosition(const BattleshipBoard& board, Vec2i cell);

}  // namespace lumidor::naval_battle
