// A column filled by the computer alone.
#pragma once
#include "games/party/five_dice/computer_player.h"

namespace lumidor::five_dice {

template<class Play>
int TotalOfCard(Play play)
{
    Column column;
    for (int i = 0; i < numBoxes; ++i) {
        BotTurn turn = play(column);
        column[turn.box] = GetScoreValueForDices(turn.box, turn.rolls.back().dice);
    }
    return column.Total();
}

}  // namespace lumidor::five_dice
