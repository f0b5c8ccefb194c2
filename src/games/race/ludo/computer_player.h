// The computer plays BLUE. It decides its roll and its piece together, and may roll again to be weaker.
#pragma once
#include "games/race/ludo/dice_odds.h"
#include "games/race/ludo/move_score.h"

namespace lumidor::ludo {

struct BotMove {
    int value = 1;
    std::optional<Piece> piece;  // when nothing can move: none, or one in the yard
    int turnsWithout6 = 0;       // BLUE's count after this roll
};

class ComputerPlayer {
public:
    explicit ComputerPlayer(DiceOdds odds) : odds_(std::move(odds)) {}

    BotMove GetBotMoveFixed(const Round& round, Random& random) const;
    // The best move, or one found by walking down the ranking. Some piece must be able to move.
    MoveInf GetBotMoveFixedInternal(const Round& round, int roll, bool justTakeBestMove,
                                    Random& random) const;

private:
    int Level() const;  // 0 for Easy to 2 for Hard
    BotMove RollWhenBlocked(const Round& round, Random& random) const;
    std::optional<BotMove> TryRoll(const Round& round, bool mayRollAgain, Random& random) const;
    int BestChoiceOddsAbVal() const;
    float ChoiceOdds() const;
    float WorseRollOddsWin(const Round& round) const;

    DiceOdds odds_;
};

}  // namespace lumidor::ludo
