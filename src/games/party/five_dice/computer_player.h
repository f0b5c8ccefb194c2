// The computer's whole turn, worked out before it is shown.
#pragma once
#include "games/party/five_dice/game_state.h"
#include "games/party/five_dice/variants.h"

namespace lumidor::five_dice {

struct BotTurn {
    struct Roll {
        Dice dice;
        Holds holds;  // after the roll
    };
    std::vector<Roll> rolls;
    Score box{};
};

// Rolls, holds and chooses by the values of YazyBotLogic.
BotTurn PlayTurn(const Column& column, Odds odds, Random& random);

// The other logic: ranks all that three rolls could give, and aims at the outcome at this share of the
// ranking.
BotTurn PlanTurn(const Column& column, float rank, Random& random);
float RankFor(Difficulty difficulty, float strength);  // both from 0 to 1

}  // namespace lumidor::five_dice
